namespace Stellan.Beta;

/// <summary>The races by which collectibles are gathered.</summary>
public sealed class CollectibleSettings : AbstractAsset
{
    /// <summary>One race.</summary>
    [Authored] public Race? human, elf, darkElf, orc, undead;

    public override string ID => nameof(CollectibleSettings);
}
