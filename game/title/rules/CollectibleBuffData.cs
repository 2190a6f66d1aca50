namespace Wendmoor.Fablewick;

/// <summary>The bonus that a collectible's level gives to one stat of all characters.</summary>
public sealed class CollectibleBuffData
{
    /// <summary>Collectible whose level counts.</summary>
    [Authored(Required = true)] public CollectibleDefinition definition;

    /// <summary>Stat that is raised.</summary>
    [Authored(Required = true)] public GamePropertyAsset property;

    /// <summary>Percentage that the first level adds.</summary>
    [Authored] public int factorBase;

    /// <summary>Percentage that each further level adds.</summary>
    [Authored] public int factorLeveling;

    /// <summary>Factor of both percentages.</summary>
    [Authored] public float scale = 1;

    /// <summary>Returns the bonus as a part of the stat: 0.05 adds a twentieth.</summary>
    public float GetFactor(int level) => level < 1 ? 0 : scale * ((factorBase + (level - 1) * factorLeveling) * 0.01f);
}
