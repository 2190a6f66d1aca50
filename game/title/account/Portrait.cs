using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.Types;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Wendmoor.Fablewick;

// The player's portrait: a picture of a hero with a background and a frame.
public sealed partial class FablewickAccountData
{
    private const string PortraitBackgroundNameKey = "PortraitBackgroundName";
    private const string PortraitForegroundNameKey = "PortraitForegroundName";
    private const string PortraitIconNameKey = "PortraitIconName";

    /// <summary>Pictures from which the player can choose.</summary>
    [Authored] public PortraitIconAsset[] portraitIcons = [];

    /// <summary>Frames from which the player can choose.</summary>
    [Authored] public PortraitForegroundAsset[] portraitForegrounds = [];

    /// <summary>Backgrounds from which the player can choose.</summary>
    [Authored] public PortraitBackgroundAsset[] portraitBackgrounds = [];

    /// <summary>Picture of new players, which also replaces one that isn't in the list.</summary>
    [Authored(Required = true)] public PortraitIconAsset defaultPortraitIcon;

    /// <summary>Frame that replaces one that isn't in the list.</summary>
    [Authored(Required = true)] public PortraitForegroundAsset defaultPortraitForeground;

    /// <summary>Background that replaces one that isn't in the list.</summary>
    [Authored(Required = true)] public PortraitBackgroundAsset defaultPortraitBackground;

    public override IReadOnlyList<PortraitIconAsset> PortraitIcons => portraitIcons;
    public override IReadOnlyList<PortraitForegroundAsset> PortraitForegrounds => portraitForegrounds;
    public override IReadOnlyList<PortraitBackgroundAsset> PortraitBackgrounds => portraitBackgrounds;
    public override string LocalPlayerPortraitIconName => Storage.GetString(PortraitIconNameKey, defaultPortraitIcon.Id);
    public override string LocalPlayerPortraitBackgroundName => Storage.GetString(PortraitBackgroundNameKey, "");
    public override string LocalPlayerPortraitForegroundName => Storage.GetString(PortraitForegroundNameKey, "");

    string IAccountPortraitSnapshot.PortraitIconName => LocalPlayerPortraitIconName;
    string IAccountPortraitSnapshot.PortraitBackgroundName => LocalPlayerPortraitBackgroundName;
    string IAccountPortraitSnapshot.PortraitForegroundName => LocalPlayerPortraitForegroundName;

    public override Sprite? GetPortraitIcon(string assetName) => (Array.Find(portraitIcons, a => a.Id == assetName) ?? defaultPortraitIcon).image;

    public override Sprite? GetPortraitBackground(string assetName) => (Array.Find(portraitBackgrounds, a => a.Id == assetName) ?? defaultPortraitBackground).image;

    public override Sprite? GetPortraitForeground(string assetName) => (Array.Find(portraitForegrounds, a => a.Id == assetName) ?? defaultPortraitForeground).image;

    public override void SetLocalPlayerPortraitName(string value) => StorePortrait(PortraitIconNameKey, value);

    public override void SetLocalPlayerPortraitBackgroundName(string value) => StorePortrait(PortraitBackgroundNameKey, value);

    public override void SetLocalPlayerPortraitForegroundName(string value) => StorePortrait(PortraitForegroundNameKey, value);

    private void StorePortrait(string key, string assetName)
    {
        Storage.SetString(key, assetName);
        PingSystem.Ping(this, new AccountPortraitChanged(LocalPlayerPortraitBackgroundName, LocalPlayerPortraitForegroundName, LocalPlayerPortraitIconName));
        PingSystem.Ping(this, new AccountChangedEvent());
        BackEndTransactionManager.Instance.FlushAll();
    }
}
