namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public MembershipSettings Membership = new();
}

/// <summary>All levels of the membership tracks.</summary>
public sealed class MembershipSettings : AbstractAssetDictionaryAsset<MembershipSettings, MembershipAsset>
{
    /// <summary>Keeps the tracks; the first is an older storage that is only read.</summary>
    [Authored(Required = true)] public UserDataDefinition fallbackDataDefinition, activeDataDefinition;

    /// <summary>Text keys: a level is closed, not reached, done.</summary>
    [Authored, TextKey] public string lockedMsgKey = "", unachievedMsgKey = "", completeMsgKey = "";

    public override string ID => nameof(MembershipSettings);
}
