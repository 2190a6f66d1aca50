namespace Stellan.Beta;

/// <summary>Shows an event and opens its link. The texts come from a server, so they must be shown without markup.</summary>
public sealed class UIEventView : Component, IPingReceiver
{
    /// <summary>Raised with whether there is an event.</summary>
    [Authored] public BindableEvent<bool> hasNoticeSetter { get; } = new();

    /// <summary>Raised with whether the event is running.</summary>
    [Authored] public BindableEvent<bool> isLiveSetter { get; } = new();

    /// <summary>Raised with whether the event isn't running, because it has ended or hasn't begun yet.</summary>
    [Authored] public BindableEvent<bool> isExpiredSetter { get; } = new();

    /// <summary>Raised with whether the player hasn't read the event yet.</summary>
    [Authored] public BindableEvent<bool> isNewSetter { get; } = new();

    /// <summary>Raised with the event's ID on the server.</summary>
    [Authored] public BindableEvent<string> uuidSetter { get; } = new();

    /// <summary>Raised with the date of publication.</summary>
    [Authored] public BindableEvent<string> dateTimeSetter { get; } = new();

    /// <summary>Raised with the date on which the event begins.</summary>
    [Authored] public BindableEvent<string> startDateTimeSetter { get; } = new();

    /// <summary>Raised with the date on which the event ends.</summary>
    [Authored] public BindableEvent<string> endDateTimeSetter { get; } = new();

    /// <summary>Raised with the event's heading.</summary>
    [Authored] public BindableEvent<string> titleSetter { get; } = new();

    /// <summary>Raised with the event's full text. If the player can't go there yet, it also says that the event opens later.</summary>
    [Authored] public BindableEvent<string> contentsSetter { get; } = new();

    /// <summary>Raised with the path of the picture for the full text.</summary>
    [Authored] public BindableEvent<string> contentImagePathSetter { get; } = new();

    /// <summary>Raised with the path of the picture for the list.</summary>
    [Authored] public BindableEvent<string> popupImagePathSetter { get; } = new();

    /// <summary>Raised with whether the event has a link.</summary>
    [Authored] public BindableEvent<bool> hasLinkSetter { get; } = new();

    /// <summary>Raised with the text of the link's button.</summary>
    [Authored] public BindableEvent<string> linkNameSetter { get; } = new();

    /// <summary>Counts down to the event's end while it is running.</summary>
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

    /// <summary>Opens the event's link. Both screens of events close, so that the player can see where the link has led.</summary>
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
