namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public AdvertisementSettings Advertisement = new();
}

/// <summary>Settings of adverts that give rewards.</summary>
public sealed class AdvertisementSettings : AbstractAsset
{
    /// <summary>Whether there are adverts. If not, the player gets their rewards without watching any.</summary>
    [Authored] public bool enabledAdvertisement = true;

    /// <summary>The storage in which the removal of adverts is saved.</summary>
    [Authored(Required = true)] public UserDataDefinition saveData;

    /// <summary>Whether all adverts come from a single network.</summary>
    [Authored] public bool disableMediation;

    /// <summary>Ids of the advertising unit on this platform and on phones.</summary>
    [Authored] public string defaultRewardedAdUnitId = "rewarded", androidRewardedAdUnitId = "", iosRewardedAdUnitId = "";

    /// <summary>Longest wait for an advert, in real seconds.</summary>
    [Authored] public float reloadCooltime = 8;

    /// <summary>Text key of the message that there is no advert now.</summary>
    [Authored, TextKey] public string notReadyMessageKey = "";

    /// <summary>Text keys of the alert that the player hasn't agreed to adverts.</summary>
    [Authored, TextKey] public string gdprNotAgreedTitleKey = "", gdprNotAgreedMessageKey = "";

    public override string ID => Id;

    public string DefaultRewardedAdUnitId => defaultRewardedAdUnitId;
}
