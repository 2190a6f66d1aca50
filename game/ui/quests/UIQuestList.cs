namespace Stellan.Beta;

/// <summary>
/// Lists quests, with claimable rewards at the top and finished quests at the bottom. The list follows the quests while it is open: after a
/// change, it scrolls to the top. A quest whose reward was just claimed is shown as done for a moment before its row moves down.
/// </summary>
public sealed class UIQuestList : Component, IPingReceiver
{
    private const double SecondsDone = 0.45, SecondsOfRest = 0.25;

    /// <summary>Contains a row for each quest.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>Lets presses through to the rows, except for a moment after a reward was claimed or the rows changed places.</summary>
    [Authored(Required = true)] public CanvasGroup group;

    /// <summary>The button that claims all rewards, and its disabled form for when there are none.</summary>
    [Authored(Required = true)] public SceneObject completeAllEnabledButton, completeAllDisabledButton;

    /// <summary>Shown above the button once all quests are done.</summary>
    [Authored(Required = true)] public RectShape allDone;

    private readonly List<Quest> _quests = [];
    private float _buttonRoom;
    private List<Quest> _claimable = [];
    private bool isDirty;
    private double _sortsAt, _restsUntil;

    /// <summary>Called after the list was updated, because a quest was achieved, claimed or reset, or the language changed.</summary>
    public Action? onRefresh;

    private static bool IsAdvertisementFree => ProjectManager.I.Advertisement.IsAdvertisementFree;

    public Quest this[int index] => _quests[index];

    /// <summary>Returns how many of the quests have a reward that can be claimed.</summary>
    public static int CountWaiting(List<Quest> quests) => quests.Count(static q => q.IsAchieved && !q.IsComplete);

    /// <summary>Lists the quests, and scrolls to the top.</summary>
    /// <param name="quests">The quests to list.</param>
    /// <param name="claimable">The quests whose rewards the button claims. By default, the listed ones.</param>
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
        double now = Clock.RealSeconds;
        if (isDirty && now >= _sortsAt)
        {
            Sort();
            scrollView.Length = _quests.Count;
            _restsUntil = now + SecondsOfRest;
        }
        group.BlocksInput = now >= _restsUntil;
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

    /// <summary>Updates the button that claims all rewards, and the note above it.</summary>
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

    /// <summary>Updates the list after a quest's reward was claimed, or its additional reward for an advert.</summary>
    private bool OnTaken(string questId)
    {
        if (!Note(questId)) return false;
        // The rows change places soon. Until then, they ignore presses, because a second one could hit another quest's button, which may
        // start an advert.
        group.BlocksInput = false;
        _sortsAt = _restsUntil = Clock.RealSeconds + SecondsDone;
        RefreshButtons();
        return true;
    }
}

/// <summary>A row of the list with one quest.</summary>
public sealed class UIQuestDisplayItem : InfiniteScrollViewItem
{
    /// <summary>Provides the quest to everything below it.</summary>
    [Authored] public QuestContextHolder? contextHolder;

    /// <summary>
    /// Shows the quest's place on the map while there is something to do there. For other quests, says how they are done. A quest whose
    /// reward can be claimed doesn't lead away, because the player may only have missed the button beside it.
    /// </summary>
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
