using Services;

namespace Stellan.Beta;

public readonly record struct UILeaderboardPopupRegistry(AbstractLeaderboardAsset Leaderboard, SceneObject Prefab) : IUICanvasRegistry;

/// <summary>A ranking: a page of the best, and the player's own place below it.</summary>
public sealed class UILeaderboardPopup : AbstractUIDisplayCanvas<UILeaderboardPopup, UILeaderboardPopupRegistry>, IPingSender, IPingReceiver
{
    /// <summary>Holds the page's rows, and the player's own.</summary>
    [Authored(Required = true)] public SceneObject? topRecordsContainer, myRecordsContainer;

    /// <summary>A row there.</summary>
    [Authored(Required = true)] public UILeaderboardPopupListItem? topRecordsListItemTemplate, myRecordsListItemTemplate;

    /// <summary>The page's number, and the last one's.</summary>
    [Authored(Required = true)] public Label? pageIndexCurrent, pageIndexMax;

    /// <summary>The screen opens.</summary>
    [Authored] public BindableEvent onActivateEvent { get; } = new();

    /// <summary>The screen has closed.</summary>
    [Authored] public BindableEvent onDeactivateEvent { get; } = new();

    /// <summary>The page has rows.</summary>
    [Authored] public BindableEvent hasTopRecordsEvent { get; } = new();

    /// <summary>Nobody is on the page.</summary>
    [Authored] public BindableEvent hasNoTopRecordsEvent { get; } = new();

    /// <summary>The player has a place.</summary>
    [Authored] public BindableEvent hasMyRecordsEvent { get; } = new();

    /// <summary>The player has no place yet.</summary>
    [Authored] public BindableEvent hasNoMyRecordsEvent { get; } = new();

    private readonly List<UILeaderboardPopupListItem> _topRecordsItems = [], _myRecordItems = [];
    private int _pageIndexCache;

    private AbstractLeaderboardAsset Leaderboard => Registry.Leaderboard;

    public void OnFirstPageClick() => DownloadRecords(0);

    public void OnPrevPageClick()
    {
        if (_pageIndexCache > 0) DownloadRecords(_pageIndexCache - 1);
    }

    public void OnNextPageClick()
    {
        if (_pageIndexCache < Leaderboard.PageIndexMax) DownloadRecords(_pageIndexCache + 1);
    }

    public void OnLastPageClick() => DownloadRecords(Leaderboard.PageIndexMax);

    protected override void ConstructDisplay()
    {
        initializeAction += () =>
        {
            topRecordsContainer!.DestroyChildren();
            myRecordsContainer!.DestroyChildren();
        };
        activateAction += () =>
        {
            PingSystem.Listen<LeaderboardMyRecordsDownloadedEvent>(this, OnMyRecordsDownloaded);
            PingSystem.Listen<LeaderboardTopRecordsDownloadedEvent>(this, OnTopRecordsDownloaded);
            onActivateEvent.Invoke();
        };
        launchAction += () => DownloadRecords(0);
        deactivateAction += () =>
        {
            PingSystem.Unlisten<LeaderboardMyRecordsDownloadedEvent>(this, OnMyRecordsDownloaded);
            PingSystem.Unlisten<LeaderboardTopRecordsDownloadedEvent>(this, OnTopRecordsDownloaded);
            onDeactivateEvent.Invoke();
        };
    }

    private void DownloadRecords(int page)
    {
        ShowLoading(true);
        Leaderboard.DownloadRecords(page, () => ShowLoading(false), reply =>
        {
            var errors = SettingHub.Essential.ServerError;
            errors.OpenConfirm(reply, Localization.Get(errors.reconnectMessageKey), () => DownloadRecords(page), () =>
            {
                ShowLoading(false);
                Dispose();
            });
        }, false);
    }

    private void ShowLoading(bool isShown)
    {
        if (UILoadOverlay.I is { } overlay && overlay.IsActive == isShown) return;
        if (isShown) PingSystem.Ping(this, new UILoadActivateRequest(0));
        else PingSystem.Ping(this, new UILoadDeactivateRequest(0));
    }

    private bool OnTopRecordsDownloaded(LeaderboardTopRecordsDownloadedEvent e)
    {
        if (e.LeaderboardUuid != Leaderboard.Uuid) return false;
        _pageIndexCache = e.LeaderboardPageIndex;
        var records = Leaderboard.TopRecords?.GetValueOrDefault(_pageIndexCache);
        Show(records, _topRecordsItems, topRecordsListItemTemplate!, topRecordsContainer!);
        (records is { Count: > 0 } ? hasTopRecordsEvent : hasNoTopRecordsEvent).Invoke();
        pageIndexCurrent!.Text = (_pageIndexCache + 1).ToString(CultureInfo.InvariantCulture);
        pageIndexMax!.Text = (Leaderboard.PageIndexMax + 1).ToString(CultureInfo.InvariantCulture);
        return true;
    }

    private bool OnMyRecordsDownloaded(LeaderboardMyRecordsDownloadedEvent e)
    {
        if (e.LeaderboardUuid != Leaderboard.Uuid) return false;
        bool hasPlace = Leaderboard.MyRecords is { Count: > 0 };
        // Without a place the player still sees himself, in one row.
        Show(hasPlace ? Leaderboard.MyRecords : [null], _myRecordItems, myRecordsListItemTemplate!, myRecordsContainer!);
        (hasPlace ? hasMyRecordsEvent : hasNoMyRecordsEvent).Invoke();
        return true;
    }

    private void Show(IReadOnlyList<LeaderboardEntry?>? records, List<UILeaderboardPopupListItem> rows, UILeaderboardPopupListItem template, SceneObject container)
    {
        int count = records?.Count ?? 0;
        while (rows.Count < count) rows.Add(template.Copy(container));
        for (int i = 0; i < rows.Count; i++)
        {
            rows[i].Owner.ActiveSelf = i < count;
            if (i < count) rows[i].Initialize(records![i], Leaderboard);
        }
    }
}

/// <summary>A row of a ranking. The first ranks may have looks of their own.</summary>
public sealed class UILeaderboardPopupListItem : Component
{
    /// <summary>The looks, by rank; the last one is everybody else's.</summary>
    [Authored(Required = true)] public AbstractLeaderboardItemView[] views = [];

    /// <param name="row">Null for the player himself while he has no place.</param>
    /// <param name="leaderboard">The ranking that it belongs to.</param>
    public void Initialize(LeaderboardEntry? row, AbstractLeaderboardAsset leaderboard)
    {
        var shown = int.TryParse(row?.Index, CultureInfo.InvariantCulture, out int rank) && rank >= 0 && rank < views.Length ? views[rank] : views[^1];
        foreach (var view in views) view.Owner.ActiveSelf = view == shown;
        shown.Set(row, leaderboard);
    }
}
