/*
 * Swaps two slots' parties by rewriting both from copied ids.
 */
namespace Corvane.Halcyte;

public static class GameSlotExtensions
{
    /// <summary>Exchanges the parties of two lanes.</summary>
    public static void SwapCharacters(this GameSlot slot, GameSlot otherSlot)
    {
        // Both copies are taken before the first write, since each slot's ids are overwritten
        // below.
        string?[] own = [.. slot.CharacterIds], others = [.. otherSlot.CharacterIds];
        slot.ResetCharacters();
        slot.SetCharacterIds(others);
        otherSlot.ResetCharacters();
        otherSlot.SetCharacterIds(own);
    }
}
