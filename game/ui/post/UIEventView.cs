namespace Stellan.Beta;

/// <summary>What an event says, and the ways on from it. A server wrote it: show it without markup.</summary>
public sealed class UIEventView : Component, IPingReceiver
{
    /// <summary>Gets whether there is an event.</summary>
    [Authored] public BindableEvent<bool> hasNoticeSetter { get; } = new();

    /// <summary>Gets whether it runs now.</summary>
    [Authored] public BindableEvent<bool> isLiveSetter { get; } = new();

    /// <summary>Gets the opposite, also before it begins.</summary>
    [Authored] public BindableEvent<bool> isExpiredSetter { get; } = new();

    /// <summary>Gets whether nobody has read it.</summary>
    [Authored] public BindableEvent<bool> isNewSetter { get; } = new();

    /// <summary>Gets what the server calls the event by.</summary>
    [Authored] public BindableEvent<string> uuidSetter { get; } = new();

    /// <summary>Gets when it was published.</summary>
    [Authored] public BindableEvent<string> dateTimeSetter { get; } = new();

    /// <summary>Gets when it begins.</summary>
    [Authored] public BindableEvent<string> startDateTimeSetter { get; } = new();

    /// <summary>Gets the day on which it ends.</summary>
    [Authored] public BindableEvent<string> endDateTimeSetter { get; } = new();

    /// <summary>Gets the event's heading.</summary>
    [Authored] public BindableEvent<string> titleSetter { get; } = new();

    /// <summary>Gets all that the event says, and that it opens later while the player can't go there yet.</summary>
    [Authored] public BindableEvent<string> contentsSetter { get; } = new();

    /// <summary>Gets where the picture for its text lies.</summary>
    [Authored] public BindableEvent<string> contentImagePathSetter { get; } = new();

    /// <summary>Gets where the picture for the list lies.</summary>
    [Authored] public BindableEvent<string> popupImagePathSetter { get; } = new();

    /// <summary>Gets whether it leads somewhere.</summary>
    [Authored] public BindableEvent<bool> hasLinkSetter { get; } = new();

    /// <summary>Gets the words of the button that leads on.</summary>
    [Authored] public BindableEvent<string> linkNameSetter { get; } = new();

    /// <summary>Counts down to its end while it runs.</summary>
    [Authored] public Countdown? timeLeft;

    private ServerEventData? _row;

    public void Set(ServerEventData? row)
    {
        _row = row;
        hasNoticeSetter.Invoke(row != null);
        if (row == null) return;
        var now = ProjectManager.I.ServerTime.UtcNow;
        bool isLive = row.StartDateTime < now && now < row.EndDateTime;
        isNewSetter.Invoke(row.Calls);
        isLiveSetter.Invoke(isLive);
        isExpiredSetter.Invoke(!isLive);
        if (timeLeft != null) timeLeft.Until = isLive ? row.EndDateTime : null;
        uuidSetter.Invoke(row.Uuid);
        dateTimeSetter.Invoke(row.DateTime.ToDisplay());
        startDateTimeSetter.Invoke(row.StartDateTime.ToDisplay());
        endDateTimeSetter.Invoke(row.EndDateTime.ToDisplay());
        titleSetter.Invoke(row.Title);
        contentsSetter.Invoke(row.IsAhead ? $"{row.Content}\n{Localization.Get("News.Ahead")}" : row.Content);
        contentImagePathSetter.Invoke(row.ContentImagePath);
        popupImagePathSetter.Invoke(row.PopUpImagePath);
        hasLinkSetter.Invoke(row.HasLink);
        if (row.HasLink) linkNameSetter.Invoke(row.ShownLinkName);
    }

    public void OpenEventDetail()
    {
        if (_row != null) SettingHub.I.UI.OpenEventDetailPopup(_row);
    }

    public void SetRead()
    {
        if (_row != null) _row.IsNew = false;
    }

    /// <summary>Both screens of events close, so that the player sees where the link has led.</summary>
    public void OpenLink()
    {
        if (_row is not { LinkUrl.Length: > 0 }) return;
        if (_row.LinkUrl.StartsWith(SettingHub.I.DeepLink.dummyUrl, StringComparison.Ordinal)) ProjectManager.I.DeepLink.OpenDeepLink(_row.LinkUrl);
        else Application.OpenLink(_row.LinkUrl);
        World.Find<UIEventPopup>()?.Exit();
        World.Find<UIEventDetailPopup>()?.Exit();
    }

    protected override void OnEnable() => this.Listen<ServerEventReadEvent>(OnServerEventRead);

    private bool OnServerEventRead(ServerEventReadEvent e)
    {
        if (_row?.Uuid != e.ServerEvent.Uuid) return false;
        isNewSetter.Invoke(e.ServerEvent.Calls);
        return true;
    }
}
