namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public DimensionSettings Dimension = new();
}

/// <summary>The worlds beside each other: two that stay, and those of events.</summary>
public sealed class DimensionSettings : AbstractAssetDictionaryAsset<DimensionSettings, DimensionAsset>
{
    /// <summary>The worlds of the story.</summary>
    [Authored] public DimensionAsset? world0000Dimension, world0001Dimension;

    /// <summary>Stands in while there is no event.</summary>
    [Authored] public DimensionAsset? eventFallbackDimension;

    /// <summary>The one of special stages.</summary>
    [Authored] public DimensionAsset? specialDimension;

    /// <summary>What a world's stages begin with anew.</summary>
    [Authored] public GameStageSnapshot stageResetData = new();

    /// <summary>Text keys: a world of that kind is closed.</summary>
    [Authored, TextKey] public string worldLockedMsgKey = "", eventLockedMsgKey = "", specialLockedMsgKey = "";

    public override string ID => nameof(DimensionSettings);
}
