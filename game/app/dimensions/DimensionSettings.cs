namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public DimensionSettings Dimension = new();
}

/// <summary>Settings of all worlds: two permanent ones and those of events.</summary>
public sealed class DimensionSettings : AbstractAssetDictionaryAsset<DimensionSettings, DimensionAsset>
{
    /// <summary>The permanent worlds.</summary>
    [Authored] public DimensionAsset? world0000Dimension, world0001Dimension;

    /// <summary>The world that is shown for an unknown event.</summary>
    [Authored] public DimensionAsset? eventFallbackDimension;

    /// <summary>The world of special stages.</summary>
    [Authored] public DimensionAsset? specialDimension;

    /// <summary>The values to which the stages of a world are reset.</summary>
    [Authored] public GameStageSnapshot stageResetData = new();

    /// <summary>Text keys of the messages that a world of this type is locked.</summary>
    [Authored, TextKey] public string worldLockedMsgKey = "", eventLockedMsgKey = "", specialLockedMsgKey = "";

    public override string ID => nameof(DimensionSettings);
}
