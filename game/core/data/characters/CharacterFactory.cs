using Corvane.Halcyte.Components;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All characters, and what their battles have in common.</summary>
public sealed class CharacterFactory : AbstractInstanceFactoryKeyValueBased<CharacterFactory, Character, CharacterDefinition>, IPingSender
{
    public const string StaticTableName = "Characters";

    /// <summary>Every stat that characters have, with the value that it starts from.</summary>
    [Authored(Required = true)] public AbstractPropertyMatrix specBase;

    /// <summary>Computes stats and battle scores of the player's characters.</summary>
    [Authored(Required = true)] public AbstractPlayerCharacterSpecCalculator playerCharacterSpecCalculator;

    /// <summary>Computes the stats of foes.</summary>
    [Authored(Required = true)] public AbstractCreepSpecCalculator creepSpecCalculator;

    /// <summary>Percent that each level adds.</summary>
    [Authored] public GamePropertyAssetData[] specBonusByLevel = [];

    /// <summary>Percent that each grade adds.</summary>
    [Authored] public GamePropertyAssetData[] specBonusByGrade = [];

    /// <summary>Layers on which targets are looked for, as bits.</summary>
    [Authored] public int targetingLayer = -1;

    /// <summary>Said when nobody can be sent to battle.</summary>
    [Authored] public string deployableCharacterNotFoundMessageKey = "System.Character.DeployableNotFound";

    /// <summary>Lies under each place of a party.</summary>
    [Authored] public Shadow? shadowTemplate;

    /// <summary>Shines over fighters that rise in level.</summary>
    [Authored] public CharacterGameObjectLevelUpIndicator? levelUpLevelUpIndicatorTemplate;

    public override string TableName => StaticTableName;

    /// <summary>Somebody could be sent to a lane without leaving another place.</summary>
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
