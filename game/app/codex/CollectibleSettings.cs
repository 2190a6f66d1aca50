namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public CollectibleSettings Collectible = new();
}

/// <summary>Settings of the codex.</summary>
public sealed class CollectibleSettings : AbstractAsset
{
    /// <summary>The races that have a tab in the codex.</summary>
    [Authored] public Race? human, elf, darkElf, orc, undead;

    public override string ID => nameof(CollectibleSettings);
}
