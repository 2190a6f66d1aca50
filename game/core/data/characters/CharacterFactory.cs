using Corvane.Halcyte.Components;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All characters of the player, and the settings that characters share.</summary>
public sealed class CharacterFactory : AbstractInstanceFactoryKeyValueBased<CharacterFactory, Character, CharacterDefinition>, IPingSender
{
    public const string StaticTableName = "Characters";

    /// <summary>All stats of characters, with their starting values.</summary>
    [Authored(Required = true)] public AbstractPropertyMatrix specBase;

    /// <summary>Calculates the stats and battle scores of the player's characters.</summary>
    [Authored(Required = true)] public AbstractPlayerCharacterSpecCalculator playerCharacterSpecCalculator;

    /// <summary>Calculates the stats of foes.</summary>
    [Authored(Required = true)] public AbstractCreepSpecCalculator creepSpecCalculator;

    /// <summary>Percentages that each level adds to stats.</summary>
    [Authored] public GamePropertyAssetData[] specBonusByLevel = [];

    /// <summary>Percentages that each grade adds to stats.</summary>
    [Authored] public GamePropertyAssetData[] specBonusByGrade = [];

    /// <summary>Layers on which fighters look for targets, as a bit mask.</summary>
    [Authored] public int targetingLayer = -1;

    /// <summary>Text key of the message when no character can be sent into battle.</summary>
    [Authored] public string deployableCharacterNotFoundMessageKey = "System.Character.DeployableNotFound";

    /// <summary>Template of the mark under each place of a party.</summary>
    [Authored] public Shadow? shadowTemplate;

    /// <summary>Template of the effect on fighters that gain a level.</summary>
    [Authored] public CharacterGameObjectLevelUpIndicator? levelUpLevelUpIndicatorTemplate;

    public override string TableName => StaticTableName;

    /// <summary>Whether a character could join a lane without leaving another place.</summary>
    public bool HasFree => Instances.Values.Any(static c => c.IsFree);

    protected override void FilterCreatedInstance(Character character)
    {
        character.Save();
        PingSystem.Ping(this, new CharacterCreatedEvent(character.Id, character.Level, character.Grade));
        PingSystem.Ping(this, new CollectibleStackAddRequest(character.Id));
    }

    protected override void FilterDisposingInstance(Character character) =>
        PingSystem.Ping(this, new CharacterDisposedEvent(character.Id, character.Level, character.Grade));
}
