namespace Stellan.Beta;

public readonly record struct UINoticePopupRegistry(SceneObject Prefab, ServerNoticeData? TargetNotice) : IUICanvasRegistry;

/// <summary>The notices, one a page. What was shown counts as read.</summary>
public sealed class UINoticePopup : AbstractUIPopupCanvas<UINoticePopup, UINoticePopupRegistry>
{
    /// <summary>Shows the notice of the page.</summary>
    [Authored(Required = true)] public UINoticeView content;

    /// <summary>Gets whether notices stay away today.</summary>
    [Authored] public BindableEvent<bool> doNotDisturbTodaySetter { get; } = new();

    private static ProjectManager.ServerNoticesModule Module => ProjectManager.I.ServerNotices;

    public void SetDoNotDisturbToday(bool value) => Module.SetDoNotDisturbToday(value);

    public void Exit() => IsActive = false;

    protected override void ConstructPopup()
    {
        Listen<ServerNoticeDownloadedEvent>(OnDownloaded);
        launchAction += () =>
        {
            // It may have come again since somebody told of it.
            content.Set(Module.Notices.FirstOrDefault(n => n.Uuid == Registry.TargetNotice?.Uuid) ?? Registry.TargetNotice);
            doNotDisturbTodaySetter.Invoke(Module.IsQuietToday);
        };
    }

    private bool OnDownloaded(ServerNoticeDownloadedEvent _)
    {
        // All of them come again every few minutes: whoever reads keeps his page, unless there is something newer.
        var shown = Module.Notices.FirstOrDefault(n => n.Uuid == content.TargetNotice?.Uuid);
        if (Module.TryGetNewNotice(out var notice) && (shown == null || notice.DateTime > shown.DateTime)) shown = notice;
        if (shown != null) content.Set(shown);
        return true;
    }
}

/// <summary>What a notice says, and the ways to the others. A server wrote it: show it without markup.</summary>
public sealed class UINoticeView : Component
{
    /// <summary>Gets whether there are notices.</summary>
    [Authored] public BindableEvent<bool> hasNoticeSetter { get; } = new();

    /// <summary>Gets true while there is nothing to read.</summary>
    [Authored] public BindableEvent<bool> hasNoNoticeSetter { get; } = new();

    /// <summary>Gets whether nobody had read it.</summary>
    [Authored] public BindableEvent<bool> isNewSetter { get; } = new();

    /// <summary>Gets what the server calls the notice by.</summary>
    [Authored] public BindableEvent<string> uuidSetter { get; } = new();

    /// <summary>Gets the notice's heading.</summary>
    [Authored] public BindableEvent<string> titleSetter { get; } = new();

    /// <summary>Gets all that the notice says.</summary>
    [Authored] public BindableEvent<string> contentsSetter { get; } = new();

    /// <summary>Gets when it was published.</summary>
    [Authored] public BindableEvent<string> dateTimeSetter { get; } = new();

    /// <summary>Gets where its picture lies.</summary>
    [Authored] public BindableEvent<string> imagePathSetter { get; } = new();

    /// <summary>Gets whether it leads somewhere.</summary>
    [Authored] public BindableEvent<bool> hasLinkSetter { get; } = new();

    /// <summary>Gets the words of the button that leads on.</summary>
    [Authored] public BindableEvent<string> linkNameSetter { get; } = new();

    /// <summary>Gets the page's number.</summary>
    [Authored] public BindableEvent<string> pageIndexCurrentSetter { get; } = new();

    /// <summary>Gets the last page's number.</summary>
    [Authored] public BindableEvent<string> pageIndexMaxSetter { get; } = new();

    /// <summary>Gets whether there is one before it.</summary>
    [Authored] public BindableEvent<bool> hasPrevSetter { get; } = new();

    /// <summary>Gets whether there is one after it.</summary>
    [Authored] public BindableEvent<bool> hasNextSetter { get; } = new();

    public ServerNoticeData? TargetNotice { get; private set; }

    private static IReadOnlyList<ServerNoticeData> Notices => ProjectManager.I.ServerNotices.Notices;

    private int Index => Notices.ToList().IndexOf(TargetNotice!);

    /// <param name="notice">Null for the newest.</param>
    public void Set(ServerNoticeData? notice)
    {
        bool hasNotices = Notices.Count > 0;
        hasNoticeSetter.Invoke(hasNotices);
        hasNoNoticeSetter.Invoke(!hasNotices);
        if (hasNotices) Show(notice ?? Notices[0]);
        pageIndexCurrentSetter.Invoke($"{(hasNotices ? Index + 1 : 0)}");
        pageIndexMaxSetter.Invoke($"{Notices.Count}");
        hasPrevSetter.Invoke(hasNotices && Index > 0);
        hasNextSetter.Invoke(hasNotices && Index < Notices.Count - 1);
    }

    public void ShowFirstNotice() => ShowAt(0);

    public void ShowLastNotice() => ShowAt(Notices.Count - 1);

    public void ShowNextNotice() => ShowAt(Index + 1);

    public void ShowPrevNotice() => ShowAt(Index - 1);

    /// <summary>The notices close, so that the player sees where the link has led.</summary>
    public void OpenLink()
    {
        if (TargetNotice is not { LinkUrl: { Length: > 0 } url }) return;
        if (url.StartsWith("http", StringComparison.Ordinal)) Application.OpenLink(url);
        else ProjectManager.I.DeepLink.OpenDeepLink(url);
        World.Find<UINoticePopup>()?.Exit();
    }

    private void ShowAt(int index)
    {
        if (Notices.Count > 0) Set(Notices[Math.Clamp(index, 0, Notices.Count - 1)]);
    }

    private void Show(ServerNoticeData notice)
    {
        TargetNotice = notice;
        isNewSetter.Invoke(notice.IsNew);
        uuidSetter.Invoke(notice.Uuid);
        titleSetter.Invoke(notice.Title);
        contentsSetter.Invoke(notice.Contents);
        dateTimeSetter.Invoke(notice.DateTime.ToLocalTime().GetDatestamp());
        imagePathSetter.Invoke(notice.ImagePath);
        hasLinkSetter.Invoke(notice.HasLink);
        if (notice.HasLink) linkNameSetter.Invoke(notice.ShownLinkName);
        notice.IsNew = false;
    }
}
