namespace Stellan.Beta;

/// <summary>
/// A list of quests: what waits to be taken stands above, what is done below. It follows the quests while it is open,
/// and what the reader sees stays where it is. What was just taken is seen done for a moment before it sinks.
/// </summary>
public sealed class UIQuestList : Component, IPingReceiver
{
    private const double SecondsDone = 0.45, SecondsOfRest = 0.7;

    /// <summary>Holds a row for each quest.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>Lets taps through to the rows.</summary>
    [Authored(Required = true)] public CanvasGroup group;

    /// <summary>The button that claims all: when something waits, and when nothing does.</summary>
    [Authored(Required = true)] public SceneObject completeAllEnabledButton, completeAllDisabledButton;

    /// <summary>Stands above the button once all are done.</summary>
    [Authored(Required = true)] public RectShape allDone;

    private readonly List<Quest> _quests = [];
    private float _buttonRoom;
    private List<Quest> _claimable = [];
    private bool isDirty;
    private double _sortsAt, _restsUntil;

    /// <summary>After something was achieved, taken or begun anew, and in a new language.</summary>
    public Action? onRefresh;

    private static bool IsAdvertisementFree => ProjectManager.I.Advertisement.IsAdvertisementFree;

    public Quest this[int index] => _quests[index];

    /// <summary>How many of them wait to be taken.</summary>
    public static int CountWaiting(List<Quest> quests) => quests.Count(static q => q.IsAchieved && !q.IsComplete);

    /// <summary>Begins at the top.</summary>
    /// <param name="quests">What is listed.</param>
    /// <param name="claimable">What the button claims; the same when left out.</param>
    public void Show(List<Quest> quests, List<Quest>? claimable = null)
    {
        _quests.Clear();
        _quests.AddRange(quests);
        _claimable = claimable ?? _quests;
        Sort();
        scrollView.Length = _quests.Count;
    }

    protected override void OnCreate() => _buttonRoom = scrollView.Rect.LowerLeftOffset.Y;

    protected override void OnEnable()
    {
        this.Listen<QuestAchieve>(e => Note(e.questId));
        this.Listen<QuestComplete>(e => OnTaken(e.questId));
        this.Listen<QuestAdvertisementComplete>(e => OnTaken(e.questId));
        this.Listen<QuestReset>(e => Note(e.questId));
        this.Listen<LanguageChanged>(_ => isDirty = true);
    }

    protected override void OnFrame()
    {
        group.BlocksInput = Clock.RealSeconds >= _restsUntil;
        if (!isDirty || Clock.RealSeconds < _sortsAt) return;
        Sort();
        scrollView.Refill(_quests.Count);
    }

    private static bool HasAdvertisementWaiting(Quest quest) => quest.IsAchieved && quest.HasAdvertisementReward && !quest.IsAdvertisementComplete;

    private void Sort()
    {
        isDirty = false;
        _quests.Sort(static (a, b) =>
            HasAdvertisementWaiting(b).CompareTo(HasAdvertisementWaiting(a)) is not 0 and var byAdvert ? byAdvert
            : a.IsComplete.CompareTo(b.IsComplete) is not 0 and var byComplete ? byComplete
            : b.IsAchieved.CompareTo(a.IsAchieved) is not 0 and var byAchieved ? byAchieved
            : a.IsClosed.CompareTo(b.IsClosed) is not 0 and var byClosed ? byClosed
            : a.Index.CompareTo(b.Index));
        RefreshButtons();
    }

    /// <summary>Once all are done, that stands above the button.</summary>
    private void RefreshButtons()
    {
        bool canClaim = CountWaiting(_claimable) > 0 || (IsAdvertisementFree && _claimable.Exists(HasAdvertisementWaiting));
        (completeAllEnabledButton.ActiveSelf, completeAllDisabledButton.ActiveSelf) = (canClaim, !canClaim);
        bool isAllDone = !canClaim && _quests.Count > 0 && _quests.TrueForAll(static q => q.IsComplete);
        allDone.Owner.ActiveSelf = isAllDone;
        scrollView.Rect.LowerLeftOffset = scrollView.Rect.LowerLeftOffset with { Y = _buttonRoom + (isAllDone ? allDone.Size.Y : 0) };
        onRefresh?.Invoke();
    }

    private bool Note(string questId) => _claimable.Exists(q => q.ID == questId) && (isDirty = true);

    /// <summary>A reward, or that of an advert: the next advert comes up to where the last one stood.</summary>
    private bool OnTaken(string questId)
    {
        if (!Note(questId)) return false;
        // Rows change places soon, and a second tap would meet another button: that of an advert, say.
        group.BlocksInput = false;
        (_sortsAt, _restsUntil) = (Clock.RealSeconds + SecondsDone, Clock.RealSeconds + SecondsOfRest);
        RefreshButtons();
        return true;
    }
}

/// <summary>One quest of a list.</summary>
public sealed class UIQuestDisplayItem : InfiniteScrollViewItem
{
    /// <summary>Shows the quest to everything below it.</summary>
    [Authored] public QuestContextHolder? contextHolder;

    /// <summary>To its place on the map while there is something to do; other quests say how they are done. Whoever misses the button beside it isn't led away from his reward.</summary>
    public void ShowWay()
    {
        if (contextHolder!.Context?.Instance is not { } quest) return;
        if (quest.asset.place == default || quest.IsClosed || quest.IsAchieved) quest.ShowError();
        else
        {
            PingSystem.Ping(null, new UICanvasDisposeRequest(CanvasType.Popup));
            PingSystem.Ping(null, new UICanvasDisposeRequest(CanvasType.Display));
            SettingHub.I.UI.OpenWorldWindow(0);
            UIWorldWindow.I?.MoveToUniqueNode(quest.asset.place);
        }
    }

    protected override void OnReset() => contextHolder ??= Get<QuestContextHolder>();

    protected override void OnSetItem() => contextHolder!.SetContext(Owner.GetAbove<UIQuestList>()![contentIndex]);
}
