namespace Stellan.Beta;

public readonly record struct UINoticePopupRegistry(SceneObject Prefab, ServerNoticeData? TargetNotice) : IUICanvasRegistry;

/// <summary>Shows the notices, one per page. A notice counts as read once it has been shown.</summary>
public sealed class UINoticePopup : AbstractUIPopupCanvas<UINoticePopup, UINoticePopupRegistry>
{
    /// <summary>Shows the current page's notice.</summary>
    [Authored(Required = true)] public UINoticeView content;

    /// <summary>Raised with whether notices stay closed for the rest of the day.</summary>
    [Authored] public BindableEvent<bool> doNotDisturbTodaySetter { get; } = new();

    private static ProjectManager.ServerNoticesModule Module => ProjectManager.I.ServerNotices;

    public void SetDoNotDisturbToday(bool value) => Module.SetDoNotDisturbToday(value);

    public void Exit() => IsActive = false;

    protected override void ConstructPopup()
    {
        Listen<ServerNoticeDownloadedEvent>(OnDownloaded);
        launchAction += () =>
        {
            // The notice may have been downloaded again since it was announced.
            content.Set(Module.Notices.FirstOrDefault(n => n.Uuid == Registry.TargetNotice?.Uuid) ?? Registry.TargetNotice);
            doNotDisturbTodaySetter.Invoke(Module.IsQuietToday);
        };
    }

    private bool OnDownloaded(ServerNoticeDownloadedEvent _)
    {
        // All notices are downloaded again every hour. The player stays on the same page, unless there is a newer notice.
        var shown = Module.Notices.FirstOrDefault(n => n.Uuid == content.TargetNotice?.Uuid);
        if (Module.TryGetNewNotice(out var notice) && (shown == null || notice.DateTime > shown.DateTime)) shown = notice;
        // If the page was empty until now, it begins with the newest notice.
        if (shown != null || content.TargetNotice == null) content.Set(shown);
        return true;
    }
}

/// <summary>Shows a notice and leads to the others. The texts come from a server, so they must be shown without markup.</summary>
public sealed class UINoticeView : Component
{
    /// <summary>Raised with whether there are notices.</summary>
    [Authored] public BindableEvent<bool> hasNoticeSetter { get; } = new();

    /// <summary>Raised with whether there are no notices.</summary>
    [Authored] public BindableEvent<bool> hasNoNoticeSetter { get; } = new();

    /// <summary>Raised with whether the player hadn't read the notice before.</summary>
    [Authored] public BindableEvent<bool> isNewSetter { get; } = new();

    /// <summary>Raised with the notice's ID on the server.</summary>
    [Authored] public BindableEvent<string> uuidSetter { get; } = new();

    /// <summary>Raised with the notice's heading.</summary>
    [Authored] public BindableEvent<string> titleSetter { get; } = new();

    /// <summary>Raised with the notice's full text.</summary>
    [Authored] public BindableEvent<string> contentsSetter { get; } = new();

    /// <summary>Raised with the date of publication.</summary>
    [Authored] public BindableEvent<string> dateTimeSetter { get; } = new();

    /// <summary>Raised with the path of the notice's picture.</summary>
    [Authored] public BindableEvent<string> imagePathSetter { get; } = new();

    /// <summary>Raised with whether the notice has a link.</summary>
    [Authored] public BindableEvent<bool> hasLinkSetter { get; } = new();

    /// <summary>Raised with the text of the link's button.</summary>
    [Authored] public BindableEvent<string> linkNameSetter { get; } = new();

    /// <summary>Raised with the number of the current page.</summary>
    [Authored] public BindableEvent<string> pageIndexCurrentSetter { get; } = new();

    /// <summary>Raised with the number of the last page.</summary>
    [Authored] public BindableEvent<string> pageIndexMaxSetter { get; } = new();

    /// <summary>Raised with whether there is a previous page.</summary>
    [Authored] public BindableEvent<bool> hasPrevSetter { get; } = new();

    /// <summary>Raised with whether there is a next page.</summary>
    [Authored] public BindableEvent<bool> hasNextSetter { get; } = new();

    public ServerNoticeData? TargetNotice { get; private set; }

    private static IReadOnlyList<ServerNoticeData> Notices => ProjectManager.I.ServerNotices.Notices;

    private int Index => Notices.ToList().IndexOf(TargetNotice!);

    /// <summary>Shows a notice.</summary>
    /// <param name="notice">The notice, or null for the newest one.</param>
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

    /// <summary>Opens the notice's link. The notices close, so that the player can see where the link has led.</summary>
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
        dateTimeSetter.Invoke(notice.DateTime.ToDisplay());
        imagePathSetter.Invoke(notice.ImagePath);
        hasLinkSetter.Invoke(notice.HasLink);
        if (notice.HasLink) linkNameSetter.Invoke(notice.ShownLinkName);
        notice.IsNew = false;
    }
}
