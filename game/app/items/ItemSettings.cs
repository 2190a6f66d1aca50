namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ItemSettings Item = new();
}

/// <summary>Settings of item upgrades.</summary>
public sealed class ItemSettings : AbstractAsset
{
    /// <summary>Whether the level-up button of the home screen also raises items.</summary>
    [Authored] public bool includeInAutomation;

    /// <summary>Text keys of the question before a good bonus is replaced.</summary>
    [Authored, TextKey] public string highTierChangeWarningTitleKey = "", highTierChangeWarningMsgKey = "";

    /// <summary>Text key of the message that no item is selected.</summary>
    [Authored, TextKey] public string notSelectedMsgKey = "";

    public override string ID => nameof(ItemSettings);
}
