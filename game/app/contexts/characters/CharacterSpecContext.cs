/*
 * Reads one stat of a character by its property id, and works out the same stat one grade lower
 * for comparison.
 */
namespace Stellan.DataBind;

/// <summary>A character's stat.</summary>
public sealed class CharacterSpecContext : SpecContext<CharacterSpecContext, Character>
{
    public void Initialize(CharacterDefinition definition, int index, IGameProperty property) => SetProperty(index, property);

    protected override void Follow()
    {
        Follow<CharacterSpecChangedEvent>(ID, static e => e.CharacterId, ValuePart);
        Follow<CharacterUpgradeEvent>(ID, static e => e.CharacterId, GradePart);
    }

    protected override int ReadValue() => Owned.Specs[Property.Id];

    protected override int WorkOutLowerGrade()
    {
        // Calculated on a snapshot, so the character keeps its grade. Grade 3 is reduced to 2;
        // grade 0 stays 0.
        var snapshot = CharacterSnapshot.Dummy;
        snapshot.Import(Owned);
        snapshot.Grade = Math.Max(0, snapshot.Grade - 1);
        return CharacterFactory.Instance.playerCharacterSpecCalculator.GetCharacterSpec(snapshot)[Property.Id];
    }
}
