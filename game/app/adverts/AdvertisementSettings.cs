namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public AdvertisementSettings Advertisement = new();
}

/// <summary>Rewarded adverts.</summary>
public sealed class AdvertisementSettings : AbstractAsset
{
    /// <summary>Off, what costs a look at an advert comes without one.</summary>
    [Authored] public bool enabledAdvertisement = true;

    /// <summary>Keeps whether the player sees them.</summary>
    [Authored(Required = true)] public UserDataDefinition saveData;

    /// <summary>Adverts come from one network only.</summary>
    [Authored] public bool disableMediation;

    /// <summary>The unit that adverts are asked for: here and on phones.</summary>
    [Authored] public string defaultRewardedAdUnitId = "rewarded", androidRewardedAdUnitId = "", iosRewardedAdUnitId = "";

    /// <summary>The longest wait for an advert, in real seconds.</summary>
    [Authored] public float reloadCooltime = 8;

    /// <summary>Text key: there is no advert now.</summary>
    [Authored, TextKey] public string notReadyMessageKey = "";

    /// <summary>Text keys of the alert about a missing consent.</summary>
    [Authored, TextKey] public string gdprNotAgreedTitleKey = "", gdprNotAgreedMessageKey = "";

    public override string ID => Id;

    public string DefaultRewardedAdUnitId => defaultRewardedAdUnitId;
}
