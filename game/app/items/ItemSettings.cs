namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ItemSettings Item = new();
}

/// <summary>What the upgrades of items say and do by themselves.</summary>
public sealed class ItemSettings : AbstractAsset
{
    /// <summary>Automatic upgrades raise items too.</summary>
    [Authored] public bool includeInAutomation;

    /// <summary>Text keys of the question before a good option is changed.</summary>
    [Authored, TextKey] public string highTierChangeWarningTitleKey = "", highTierChangeWarningMsgKey = "";

    /// <summary>Text key: no item is chosen.</summary>
    [Authored, TextKey] public string notSelectedMsgKey = "";

    public override string ID => nameof(ItemSettings);
}
