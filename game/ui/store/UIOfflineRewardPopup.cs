using System.Text;
using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.UI.Views;

namespace Stellan.Beta;

public readonly record struct UIPopupOfflineRewardRegistry(SceneObject Prefab, int Minutes) : IUICanvasRegistry;

/// <summary>
/// Greets the player with what the lanes have earned meanwhile. This is paid as soon as the popup is open, and an advert pays it once more.
/// </summary>
public sealed class UIOfflineRewardPopup : AbstractUIPopupCanvas<UIOfflineRewardPopup, UIPopupOfflineRewardRegistry>
{
    /// <summary>Shows how long the player was away.</summary>
    [Authored(Required = true)] public Label timeSpanLabel;

    /// <summary>Text key for a time of less than an hour, with the minutes as {0}.</summary>
    [Authored, TextKey] public string timeSpanFormatKey = "";

    /// <summary>Text keys for longer times: with hours and minutes, and with whole hours.</summary>
    [Authored, TextKey] public string hoursFormatKey = "", wholeHoursFormatKey = "";

    /// <summary>Text key of the addition that no further minutes have counted.</summary>
    [Authored, TextKey] public string fullKey = "";

    /// <summary>Greets the player, by name if they have one.</summary>
    [Authored] public Label? title;

    /// <summary>Show one earned currency each. Those that aren't needed are hidden.</summary>
    [Authored] public RewardView[] unfilteredRewardViews = [];

    /// <summary>The rows, one for each lane that has earned something.</summary>
    [Authored] public UIOfflineRewardLane[] lanes = [];

    /// <summary>Raised if the player has to watch an advert for twice as much.</summary>
    [Authored] public BindableEvent onAdvertisementNotFreeEvent { get; } = new();

    /// <summary>Raised if the player gets twice as much without an advert.</summary>
    [Authored] public BindableEvent onAdvertisementFreeEvent { get; } = new();

    private List<CurrencyExpression> unfilteredRewards = [];
    private List<AbstractWrapper?> _list = [];
    private bool _isPaid, adPlaying;

    private static ProjectManager.OfflineRewardModule Module => ProjectManager.I.OfflineReward;

    private static ProjectManager.AdvertisementModule Adverts => ProjectManager.I.Advertisement;

    /// <summary>Pays the same amount once more.</summary>
    public void ReceiveUnfilteredRewards() => Receive();

    /// <summary>Shows an advert and pays twice as much.</summary>
    public void PlayAdvertisement()
    {
        if (adPlaying || !IsActive) return;
        adPlaying = true;
        Adverts.PlayRewardedAd(SettingHub.I.Advertisement.DefaultRewardedAdUnitId, () =>
        {
            PayOnce();
            Receive();
            OnExitClick();
        }, () => adPlaying = false);
    }

    public void Confirm() => OnExitClick();

    public override void OnExitClick()
    {
        if (!IsActive) return;
        PayOnce();
        BackEndTransactionManager.Instance.FlushAll();
        IsActive = false;
    }

    protected override void ConstructPopup()
    {
        var module = Module;
        Listen<LanguageChanged>(_ => ShowWords());
        launchAction += Refresh;
        deactivateAction += () => module?.EndOffer();
    }

    protected override void OnAnimationEvent(string eventName)
    {
        if (eventName == "Enter") PayOnce();
    }

    private void Refresh()
    {
        if (Registry.Minutes < 1)
        {
            Log.Error($"[UIOfflineRewardPopup.Open] invalid value; totalMinutes = {Registry.Minutes}");
            return;
        }
        var log = new StringBuilder("[UIOfflineRewardPopup.Refresh]").AppendLine();
        ShowWords();
        SettingHub.I.OfflineReward.formula!.BuildUnfilteredRewards(Registry.Minutes, out unfilteredRewards, log);
        unfilteredRewardViews.Set([.. unfilteredRewards.Where(IsShown)]);
        ShowLanes();
        Log.Info(log.ToString());
        if (unfilteredRewards.Count == 0) CallLater(OnExitClick, 0);
        (Adverts.IsAdvertisementFree ? onAdvertisementFreeEvent : onAdvertisementNotFreeEvent).Invoke();
    }

    private bool ShowWords()
    {
        var (hours, minutes) = (Registry.Minutes / 60, Registry.Minutes % 60);
        timeSpanLabel.Text = hours < 1 ? Localization.Get(timeSpanFormatKey, minutes) : Localization.Get(minutes < 1 ? wholeHoursFormatKey : hoursFormatKey, hours, minutes);
        if (Registry.Minutes >= SettingHub.I.OfflineReward.minutesMax) timeSpanLabel.Text += $" {Localization.Get(fullKey)}";
        if (title != null && App.Instance.AccountData is FablewickAccountData { HasNickname: true } account) title.SetKey("Away.TitleNamed", ForeignText.Literal(account.Nickname));
        return true;
    }

    private void ShowLanes()
    {
        var slots = GameSlotFactory.Instance.Tours.Where(static s => s is { IsUnlocked: true, HasStage: true }).ToArray();
        for (int i = 0; i < lanes.Length; i++) lanes[i].Set(i < slots.Length ? slots[i] : null, Registry.Minutes);
    }

    /// <summary>Pays the earnings and removes the recorded minutes at the same time, so that these can't be paid again.</summary>
    private void PayOnce()
    {
        if (_isPaid) return;
        _isPaid = true;
        Module.SettleMinutes(Registry.Minutes);
        Receive();
    }

    /// <summary>
    /// Gives the earnings at once. Their list opens when the popup closes, because it would cover the greeting. If an advert has paid them
    /// once more until then, it names the sum.
    /// </summary>
    private void Receive()
    {
        bool isListed = IsActive && _list.Count > 0;
        if (!isListed) _list = [];
        foreach (var reward in unfilteredRewards)
        {
            bool isShown = IsShown(reward);
            if (isListed || !isShown) reward.Currency.AddAmount(reward.ValueFiltered);
            if (isShown) _list.Merge(WrapperExtensions.ToWrapper(reward));
        }
        if (!isListed && _list.Count > 0) WrapperExtensions.Grant(_list, null, null, alwaysSaves: true, () => !IsActive);
    }

    /// <summary>Experience isn't shown at the highest account level, where it no longer counts.</summary>
    private static bool IsShown(CurrencyExpression reward) => !AccountLevelMonitor.Instance.IsLevelMax || reward.Currency != AccountLevelMonitor.Instance.ExpInstance;
}

/// <summary>Shows what a lane has earned, and why it doesn't get any further by itself.</summary>
public sealed class UIOfflineRewardLane : Component
{
    /// <summary>Shows the lane's land.</summary>
    [Authored(Required = true)] public GameStageContextHolder stage;

    /// <summary>Shows the lane's share of the first reward.</summary>
    [Authored(Required = true)] public RewardView reward;

    /// <summary>Says what the lane needs. Hidden while the lane gets on, or has nothing left to win.</summary>
    [Authored(Required = true)] public Label need;

    private readonly Ticker _looks = new(0.5);
    private GameSlot? _slot;

    public void Set(GameSlot? slot, int minutes)
    {
        _slot = slot;
        var earned = SettingHub.I.OfflineReward.GetEarnings(slot?.GetStageLevel(), minutes);
        Owner.ActiveSelf = earned != null;
        if (earned == null) return;
        stage.SetContext(slot!.GetStage());
        reward.Set(earned);
        DataHub.GameSlotContexts[slot.Id]!.LookForHelp();
        ShowNeed();
    }

    /// <summary>Updates the words, because the lane goes on fighting while the player reads.</summary>
    protected override void OnFrame()
    {
        if (_looks.Tick()) ShowNeed();
    }

    private void ShowNeed()
    {
        _looks.Restart();
        if (_slot == null) return;
        var lane = LaneProgress.Of(_slot)!;
        need.Owner.ActiveSelf = lane.IsTooWeak || lane.IsBossWaiting;
        int score = lane.ScoreAt(lane.Ahead), advised = lane.Ahead?.RecommendedBattleScore ?? 0;
        // If a better party is available, the words name this simple solution and not the lane's weakness.
        bool hasBetter = lane.Need == NeedKind.Party;
        string key = hasBetter ? "Tours.Advice.Party"
            : !lane.IsTooWeak ? "Away.Waits"
            : ScoreOutlook.IsHopeful(score, advised) ? "Away.Close"
            : "Away.TooWeak";
        need.SetKey(key, lane.Ahead?.StageLevel + 1 ?? 0, $"{score:N0}", $"{advised:N0}");
        need.Colour = hasBetter ? Palette.Find("Ink") : ScoreOutlook.ColourOf(score, advised, Palette.Find("TooWeak"));
    }
}
