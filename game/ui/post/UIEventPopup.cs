namespace Stellan.Beta;

public readonly record struct UIEventPopupRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Lists the current events, beginning with the newest.</summary>
public sealed class UIEventPopup : AbstractUIPopupCanvas<UIEventPopup, UIEventPopupRegistry>
{
    /// <summary>Contains the list.</summary>
    [Authored(Required = true)] public SceneObject buttonContainer;

    /// <summary>Template of an event in the list.</summary>
    [Authored(Required = true)] public UIEventPopupButton buttonTemplate;

    /// <summary>Raised with whether the list stays closed for the rest of the day.</summary>
    [Authored] public BindableEvent<bool> doNotDisturbTodaySetter { get; } = new();

    private static ProjectManager.ServerEventsModule Module => ProjectManager.I.ServerEvents;

    public void BuildButtons()
    {
        buttonContainer.DestroyChildren();
        foreach (var row in Module.Events) buttonTemplate.Copy(buttonContainer).Set(row);
    }

    public void SetDoNotDisturbToday(bool value) => Module.SetDoNotDisturbToday(value);

    /// <summary>Closes the list, because a link leads to another screen.</summary>
    public void Exit() => IsActive = false;

    protected override void ConstructPopup()
    {
        Listen<ServerEventDownloadedEvent>(OnDownloaded);
        launchAction += () =>
        {
            BuildButtons();
            doNotDisturbTodaySetter.Invoke(Module.IsQuietToday);
        };
    }

    private bool OnDownloaded(ServerEventDownloadedEvent _)
    {
        if (Module.Events.Count > 0) BuildButtons();
        return true;
    }
}

/// <summary>An event in the list, in one or several looks.</summary>
public sealed class UIEventPopupButton : Component
{
    /// <summary>Views that show the event, each in another look.</summary>
    [Authored(Required = true)] public UIEventView[] wraps = [];

    public void Set(ServerEventData row)
    {
        foreach (var view in wraps) view.Set(row);
    }
}

public readonly record struct UIEventDetailPopupRegistry(SceneObject Prefab, ServerEventData TargetEvent) : IUICanvasRegistry;

/// <summary>Shows an event with its full text. The event counts as read from then on.</summary>
public sealed class UIEventDetailPopup : AbstractUIPopupCanvas<UIEventDetailPopup, UIEventDetailPopupRegistry>
{
    /// <summary>Shows the whole event.</summary>
    [Authored(Required = true)] public UIEventView content;

    public void Exit() => IsActive = false;

    protected override void ConstructPopup()
    {
        // The event may get new dates while it is shown. Its view can't listen itself: the list makes new views during this message, and
        // each of them would let the list hear it again.
        Listen<ServerEventDownloadedEvent>(_ => Show());
        launchAction += () => Show();
    }

    private bool Show()
    {
        var shown = ProjectManager.I.ServerEvents.Events.FirstOrDefault(e => e.Uuid == Registry.TargetEvent.Uuid) ?? Registry.TargetEvent;
        content.Set(shown);
        shown.IsNew = false;
        return true;
    }
}
