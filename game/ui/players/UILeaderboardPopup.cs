using System.Numerics;
using Services;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Beta;

public readonly record struct UILeaderboardPopupRegistry(AbstractLeaderboardAsset Leaderboard, SceneObject Prefab) : IUICanvasRegistry;

/// <summary>One of the rankings that can be chosen by the page's tabs.</summary>
public sealed class LeaderboardTab
{
    /// <summary>The ranking that the tab shows.</summary>
    [Authored(Required = true)] public AbstractLeaderboardAsset leaderboard;

    /// <summary>Text key that says what is ranked.</summary>
    [Authored, TextKey] public string storyKey = "";

    /// <summary>Pictures of the building that stands for the ranking, and of its land.</summary>
    [Authored] public Sprite? house, land;

    /// <summary>Templates of a place in the ranking, and of the player's own place.</summary>
    [Authored(Required = true)] public UILeaderboardPopupListItem topRecordsListItemTemplate, myRecordsListItemTemplate;

    /// <summary>The rows that have been created so far.</summary>
    internal List<UILeaderboardPopupListItem> Best { get; } = [];
    internal List<UILeaderboardPopupListItem> TopRecords { get; } = [];
    internal List<UILeaderboardPopupListItem> MyRecords { get; } = [];
}

/// <summary>
/// Shows the rankings: the first three players, a page of those behind them, and the player's own place if it isn't among these.
/// </summary>
public sealed class UILeaderboardPopup : AbstractUIDisplayCanvas<UILeaderboardPopup, UILeaderboardPopupRegistry>
{
    /// <summary>Number of players who are shown above the rows, on every page.</summary>
    private const int Stands = 3;

    /// <summary>Lowest and greatest height of a row, in design units. The first page has fewer rows, which share the room.</summary>
    private const float LeastRow = 108, MostRow = 140;

    /// <summary>The rankings, in the order of the tabs.</summary>
    [Authored(Required = true)] public LeaderboardTab[] leaderboards = [];

    /// <summary>Chooses the ranking.</summary>
    [Authored(Required = true)] public TabGroup tabs;

    /// <summary>Contains the first three players: the second one on the left, and the third one on the right.</summary>
    [Authored(Required = true)] public SceneObject stands;

    /// <summary>Contain the page's rows and the player's own row.</summary>
    [Authored(Required = true)] public SceneObject topRecordsContainer, myRecordsContainer;

    /// <summary>Lets the rows scroll.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>Says what is ranked.</summary>
    [Authored(Required = true)] public Label story;

    /// <summary>Show the building that stands for the ranking, and its land.</summary>
    [Authored(Required = true)] public Image house, land;

    /// <summary>Counts down to the end of the season.</summary>
    [Authored(Required = true)] public Countdown season;

    /// <summary>Shown if the ranking has a season.</summary>
    [Authored(Required = true)] public SceneObject seasonMark;

    /// <summary>Show the number of the current page and of the last one.</summary>
    [Authored(Required = true)] public Label pageIndexCurrent, pageIndexMax;

    /// <summary>Buttons that lead to earlier and to later pages.</summary>
    [Authored(Required = true)] public Button[] waysBack = [], waysOn = [];

    /// <summary>Raised when the screen opens.</summary>
    [Authored] public BindableEvent onActivateEvent { get; } = new();

    /// <summary>Raised when the screen has closed.</summary>
    [Authored] public BindableEvent onDeactivateEvent { get; } = new();

    /// <summary>Raised if the page has rows.</summary>
    [Authored] public BindableEvent hasTopRecordsEvent { get; } = new();

    /// <summary>Raised if the page is empty.</summary>
    [Authored] public BindableEvent hasNoTopRecordsEvent { get; } = new();

    /// <summary>Raised if the player has a place.</summary>
    [Authored] public BindableEvent hasMyRecordsEvent { get; } = new();

    /// <summary>Raised if the player has no place yet.</summary>
    [Authored] public BindableEvent hasNoMyRecordsEvent { get; } = new();

    private LeaderboardTab? _tab;
    private int _pageIndexCache;

    /// <summary>Height to which the rows were last fitted. 0 if the rows have changed since then.</summary>
    private float _fittedHeight;

    private AbstractLeaderboardAsset Leaderboard => _tab!.leaderboard;

    private bool IsSeasonOver => season.Until <= ProjectManager.I.ServerTime.UtcNow;

    /// <summary>Shows a ranking. Called when its tab is chosen.</summary>
    public void Choose(int index)
    {
        if (_tab is { } former)
            foreach (var row in (IEnumerable<UILeaderboardPopupListItem>)[.. former.Best, .. former.TopRecords, .. former.MyRecords]) row.Owner.ActiveSelf = false;
        _tab = leaderboards[index];
        story.SetKey(_tab.storyKey);
        (house.Sprite, land.Sprite) = (_tab.house, _tab.land);
        ShowSeason();
        DownloadRecords(0);
    }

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
            stands.DestroyChildren();
            topRecordsContainer.DestroyChildren();
            myRecordsContainer.DestroyChildren();
            // Until the first answer, it isn't known whether there are further pages.
            foreach (var way in (IEnumerable<Button>)[.. waysBack, .. waysOn]) way.IsInteractable = false;
        };
        Listen<LeaderboardMyRecordsDownloadedEvent>(OnMyRecordsDownloaded);
        Listen<LeaderboardTopRecordsDownloadedEvent>(OnTopRecordsDownloaded);
        Listen<ServerTimeRefreshEvent>(OnTimeRefresh);
        // The player can change their name and portrait above this page.
        Listen<AccountNicknameChanged>(_ => ShowAgain());
        Listen<AccountPortraitChanged>(_ => ShowAgain());
        activateAction += () => onActivateEvent.Invoke();
        launchAction += () => tabs.Select(Array.FindIndex(leaderboards, t => t.leaderboard == Registry.Leaderboard));
        deactivateAction += () => onDeactivateEvent.Invoke();
    }

    protected override void OnLateFrame()
    {
        var places = scrollView.Owner.Parent!;
        float height = ((RectShape)places.Transform).Rect.Height;
        if (_tab == null || height == _fittedHeight) return;
        _fittedHeight = height;
        var rows = _tab.TopRecords.Concat(_tab.MyRecords).Where(static r => r.Owner.ActiveSelf).ToList();
        if (rows.Count == 0) return;
        float room = height - places.Get<VerticalGroup>()!.Spacing * (rows.Count - 1);
        var size = new Vector2(0, _pageIndexCache == 0 ? Math.Clamp(room / rows.Count, LeastRow, MostRow) : LeastRow);
        foreach (var row in rows) ((RectShape)row.Transform).Size = size;
    }

    private void DownloadRecords(int page)
    {
        ShowLoading(true);
        Leaderboard.DownloadRecords(page, () => ShowLoading(false), reply => SettingHub.Essential.ServerError.OpenConfirm(reply, () => DownloadRecords(page), () =>
        {
            ShowLoading(false);
            Dispose();
        }, "Answer.Back"), IsSeasonOver);
    }

    private void ShowLoading(bool isShown)
    {
        if (UILoadOverlay.I is { } overlay && overlay.IsActive == isShown) return;
        if (isShown) PingSystem.Ping(this, new UILoadActivateRequest(0));
        else PingSystem.Ping(this, new UILoadDeactivateRequest(0));
    }

    /// <summary>Loads the next season's places if the season has ended while the page was open.</summary>
    private bool OnTimeRefresh(ServerTimeRefreshEvent _)
    {
        if (!IsSeasonOver) return false;
        DownloadRecords(0);
        return true;
    }

    private bool OnTopRecordsDownloaded(LeaderboardTopRecordsDownloadedEvent e)
    {
        if (e.LeaderboardUuid != Leaderboard.Uuid) return false;
        _pageIndexCache = e.LeaderboardPageIndex;
        // The next season may have begun meanwhile.
        ShowSeason();
        ShowTopRecords();
        scrollView.NormalisedPosition = Vector2.UnitY;
        pageIndexCurrent.Text = (_pageIndexCache + 1).ToString(CultureInfo.InvariantCulture);
        pageIndexMax.Text = (Leaderboard.PageIndexMax + 1).ToString(CultureInfo.InvariantCulture);
        foreach (var way in waysBack) way.IsInteractable = _pageIndexCache > 0;
        foreach (var way in waysOn) way.IsInteractable = _pageIndexCache < Leaderboard.PageIndexMax;
        return true;
    }

    private void ShowSeason()
    {
        season.Until = Leaderboard.IsTitleDataBased ? Leaderboard.EndDateTime : null;
        seasonMark.ActiveSelf = season.Until != null;
    }

    private void ShowTopRecords()
    {
        var first = Leaderboard.TopRecords?.GetValueOrDefault(0);
        var records = Leaderboard.TopRecords?.GetValueOrDefault(_pageIndexCache);
        Show(first?.Take(Stands).ToList(), _tab!.Best, _tab.topRecordsListItemTemplate, stands);
        if (_tab.Best is [_, var second, ..]) second.Owner.SiblingIndex = 0;
        Show(records?.Skip(_pageIndexCache == 0 ? Stands : 0).ToList(), _tab.TopRecords, _tab.topRecordsListItemTemplate, topRecordsContainer);
        (records is { Count: > 0 } ? hasTopRecordsEvent : hasNoTopRecordsEvent).Invoke();
    }

    private bool OnMyRecordsDownloaded(LeaderboardMyRecordsDownloadedEvent e)
    {
        if (e.LeaderboardUuid != Leaderboard.Uuid) return false;
        ShowMyRecords();
        return true;
    }

    private void ShowMyRecords()
    {
        bool hasPlace = Leaderboard.MyRecords is { Count: > 0 };
        // A player without a place still has a row.
        Show(hasPlace ? Leaderboard.MyRecords : [null], _tab!.MyRecords, _tab.myRecordsListItemTemplate, myRecordsContainer);
        (hasPlace ? hasMyRecordsEvent : hasNoMyRecordsEvent).Invoke();
    }

    private bool ShowAgain()
    {
        if (_tab == null) return false;
        ShowTopRecords();
        ShowMyRecords();
        return true;
    }

    private void Show(IReadOnlyList<LeaderboardEntry?>? records, List<UILeaderboardPopupListItem> rows, UILeaderboardPopupListItem template, SceneObject container)
    {
        _fittedHeight = 0;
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
    /// <summary>Looks of the first ranks. The last one is for all other ranks.</summary>
    [Authored(Required = true)] public AbstractLeaderboardItemView[] views = [];

    /// <summary>Look of the player's own row, if their rank has no look of its own.</summary>
    [Authored(Required = true)] public AbstractLeaderboardItemView ownView;

    /// <summary>Whether the row shows the player.</summary>
    public bool IsOwn { get; private set; }

    /// <summary>Shows a place of a ranking.</summary>
    /// <param name="row">The place, or null for the player while they have none.</param>
    /// <param name="leaderboard">The ranking to which the place belongs.</param>
    public void Initialize(LeaderboardEntry? row, AbstractLeaderboardAsset leaderboard)
    {
        IsOwn = row != null && row.GamerInDate == GameServices.Backend.Account.InDate;
        var shown = int.TryParse(row?.Index, CultureInfo.InvariantCulture, out int rank) && rank >= 0 && rank < views.Length - 1 ? views[rank] : IsOwn ? ownView : views[^1];
        foreach (var view in views) view.Owner.ActiveSelf = view == shown;
        ownView.Owner.ActiveSelf = ownView == shown;
        if (shown.ownMark != null) shown.ownMark.ActiveSelf = IsOwn;
        shown.Set(row, leaderboard);
    }
}
