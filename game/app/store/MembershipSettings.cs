namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public MembershipSettings Membership = new();
}

/// <summary>Settings of the passes.</summary>
public sealed class MembershipSettings : AbstractAssetDictionaryAsset<MembershipSettings, MembershipAsset>
{
    /// <summary>The storages of the passes. The first one is older and only read.</summary>
    [Authored(Required = true)] public UserDataDefinition fallbackDataDefinition, activeDataDefinition;

    /// <summary>Text keys of the messages that a level is locked, not reached or completed.</summary>
    [Authored, TextKey] public string lockedMsgKey = "", unachievedMsgKey = "", completeMsgKey = "";

    public override string ID => nameof(MembershipSettings);
}
