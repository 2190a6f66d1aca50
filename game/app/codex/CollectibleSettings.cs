namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public CollectibleSettings Collectible = new();
}

/// <summary>The races by which collectibles are gathered.</summary>
public sealed class CollectibleSettings : AbstractAsset
{
    /// <summary>The peoples by which the codex has its tabs; one that is left out has none.</summary>
    [Authored] public Race? human, elf, darkElf, orc, undead;

    public override string ID => nameof(CollectibleSettings);
}
