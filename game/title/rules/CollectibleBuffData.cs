namespace Wendmoor.Fablewick;

/// <summary>What the level of a collectible adds to one stat of every character.</summary>
public sealed class CollectibleBuffData
{
    /// <summary>The codex entry whose level counts.</summary>
    [Authored(Required = true)] public CollectibleDefinition definition;

    /// <summary>The stat that it raises.</summary>
    [Authored(Required = true)] public GamePropertyAsset property;

    /// <summary>How much percent the first level adds.</summary>
    [Authored] public int factorBase;

    /// <summary>Percent that each further level adds.</summary>
    [Authored] public int factorLeveling;

    /// <summary>Multiplies both.</summary>
    [Authored] public float scale = 1;

    /// <summary>0.05 is a twentieth more.</summary>
    public float GetFactor(int level) => level < 1 ? 0 : scale * ((factorBase + (level - 1) * factorLeveling) * 0.01f);
}
