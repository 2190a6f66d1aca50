using System.ComponentModel;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>The game's own options in the developers' console.</summary>
public sealed class DebugOptions : INotifyPropertyChanged
{
    public sealed class DisplayNameAttribute(string name) : OptionNameAttribute(name);

    public sealed class IncrementAttribute(int step) : OptionStepAttribute(step);

    public sealed class NumberRangeAttribute(int least, int most) : OptionRangeAttribute(least, most);

    public sealed class SortAttribute(int order) : OptionOrderAttribute(order);

    static DebugOptions() => World.Resetting += static () => OverrideForceLocalTime = OverridePlayerPowerMax = OverridePlayerArmorMax = false;

    /// <summary>Raised with the sender and the option's name, before <see cref="PropertyChanged"/>.</summary>
    public event Action<object, string>? OptionsChanged;

    public event PropertyChangedEventHandler? PropertyChanged;

    public static DebugOptions Current { get; private set; } = new();

    /// <summary>Whether the player's heroes defeat a foe with each hit.</summary>
    public static bool OverridePlayerPowerMax { get; set; }

    /// <summary>Whether the player's heroes take no damage.</summary>
    public static bool OverridePlayerArmorMax { get; set; }

    /// <summary>Whether the device's clock is used instead of the server's.</summary>
    public static bool OverrideForceLocalTime { get; set; }

    /// <summary>The event whose world is shown after <see cref="Set"/>.</summary>
    [Category("Dimension"), NumberRange(10000, 10700), Increment(100), Sort(-1)] public int Index { get; set; } = 10000;

    [Category("OfflineReward")] public int TestOfflineAmount { get => Preferences.GetInt("TestOfflineAmount", 0); set => Preferences.SetInt("TestOfflineAmount", value); }
    [Category("Time")] public bool ForceLocalTime { get => OverrideForceLocalTime; set => OverrideForceLocalTime = value; }
    [Category("UserData_Characters")] public bool PlayerPowerMax { get => OverridePlayerPowerMax; set => OverridePlayerPowerMax = value; }
    [Category("UserData_Characters")] public bool PlayerArmorMax { get => OverridePlayerArmorMax; set => OverridePlayerArmorMax = value; }
    [Category("UserData_Stages")] public int TestStageLevel { get => Preferences.GetInt("TestStageLevel", 0); set => Preferences.SetInt("TestStageLevel", value); }
    [Category("UserData_Stages")] public string TestStageId { get => Preferences.GetString("TestStageId"); set => Preferences.SetString("TestStageId", value); }
    [Category("ZZZ")] public bool DisableSave { get => BackEndTransactionManager.DisableSave; set => BackEndTransactionManager.DisableSave = value; }

    private static UISettings Screens => SettingHub.I.UI;

    /// <summary>Creates new options for this run. Called after the first scene has been loaded.</summary>
    public static void Register() => DebugConsole.AddOptionContainer(Current = new());

    /// <summary>Called after an option was changed outside the page. The options themselves never call it.</summary>
    public void OnPropertyChanged(string name)
    {
        OptionsChanged?.Invoke(this, name);
        PropertyChanged?.Invoke(this, new(name));
    }

    [Category("Account")] public void OpenAgreementPopup() => Screens.OpenAgreementPopup();

    /// <summary>Also gives the player the price of a new name.</summary>
    [Category("Account")]
    public void OpenNicknamePopup()
    {
        if (App.Instance.AccountData is FablewickAccountData account) CurrencyTools.AddAmount(account.NicknameChangeFee, account.NicknameChangeCost);
        Screens.OpenNicknamePopup("");
    }

    [Category("Advertisement")]
    public void TestAdvertisement() => ProjectManager.I.Advertisement.PlayRewardedAd(SettingHub.I.Advertisement.DefaultRewardedAdUnitId,
        static () => UIMessageOverlay.ShowMessage(MessageType.System, "Ad Test Success.", ""), static () => UIMessageOverlay.ShowMessage(MessageType.System, "Ad Test Failed.", ""));

    [Category("Dimension")] public void Set() => ProjectManager.I.Dimension.SetDimensionOverride(Index);

    [Category("Dimension")] public void Reset() => ProjectManager.I.Dimension.SetDimensionOverride(-1);

    [Category("Localization")] public void SetPrevLanguage() => Localization.SetPrevLanguage();

    [Category("Localization")] public void SetNextLanguage() => Localization.SetNextLanguage();

    [Category("OfflineReward")]
    public void OpenOffline()
    {
        if (App.HasSingleton && App.Instance.IsPlaying && TestOfflineAmount > 0) Screens.OpenOfflineRewardPopup(TestOfflineAmount);
    }

    [Category("Platform")] public void OpenReviewPopup() => Screens.OpenReviewThisGamePopup();

    [Category("UserData_Currencies")]
    public void SetAllCurrenciesMax()
    {
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(currency.Definition.amountLimitHard is >= 1 and var limit ? limit : Currency.AmountMax);
    }

    /// <summary>Starts the first offer that has never been shown.</summary>
    [Category("UserData_Popups")] public void OpenPopup() => FindOffer(static p => p is { IsActive: false, IsPurchasable: true, ShowCount: 0 })?.Validate();

    /// <summary>Ends the first offer that is active for the first time.</summary>
    [Category("UserData_Popups")] public void FastForwardPopup() => FindOffer(static p => p is { IsActive: true, ShowCount: 1, Asset.type: PopupAsset.PopupType.Generic })?.FastForward();

    /// <summary>Starts the first offer again that has been shown once and has ended.</summary>
    [Category("UserData_Popups")] public void ReopenPopup() => FindOffer(static p => p is { IsActive: false, IsPurchasable: true, ShowCount: 1, Asset.type: PopupAsset.PopupType.Generic })?.Validate();

    [Category("UserData_Slots")]
    public void OpenAllSlots()
    {
        foreach (var slot in SettingHub.I.GameSlot.tours) GameSlotFactory.Instance.Instances[slot.Id].SetIsUnlocked(true);
    }

    /// <summary>Unlocks and opens the stage. Does nothing if there is no such stage or level.</summary>
    [Category("UserData_Stages")]
    public void OpenTestStage()
    {
        int level = TestStageLevel;
        if (!GameStageFactory.Instance.Instances.TryGetValue(TestStageId, out var stage) || level < 0 || stage.Definition.LevelLimit < level) return;
        stage.SetIsUnlocked(true);
        stage.SetLevelLock(level);
        stage.SetLevelIndex(level);
        DataHub.GameStageContexts[stage.Id]!.OpenTrialDetail();
    }

    private static PopupAssetInstance? FindOffer(Func<PopupAssetInstance, bool> isWanted) => DataHub.Popups.FirstOrDefault(isWanted);
}
