namespace Stellan.Beta;

/// <summary>Sets up the parties that defend in the arena.</summary>
public sealed class UIArenaRosterPopup
{
    /// <summary>The open one.</summary>
    public static UIArenaRosterPopup? Instance => null;

    /// <summary>Whether one of its parties has the character.</summary>
    public bool IsCharacterReserved(Character character) => false;

    public bool TryGetCharacterSlot(string characterId, out GameSlot? slot)
    {
        slot = null;
        return false;
    }
}
