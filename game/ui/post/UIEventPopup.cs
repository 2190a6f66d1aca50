namespace Stellan.Beta;

public readonly record struct UIEventPopupRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>What goes on, the newest first.</summary>
public sealed class UIEventPopup : AbstractUIPopupCanvas<UIEventPopup, UIEventPopupRegistry>
{
    /// <summary>Holds the list.</summary>
    [Authored(Required = true)] public SceneObject buttonContainer;

    /// <summary>An event in the list.</summary>
    [Authored(Required = true)] public UIEventPopupButton buttonTemplate;

    /// <summary>Gets whether the list stays away today.</summary>
    [Authored] public BindableEvent<bool> doNotDisturbTodaySetter { get; } = new();

    private static ProjectManager.ServerEventsModule Module => ProjectManager.I.ServerEvents;

    public void BuildButtons()
    {
        buttonContainer.DestroyChildren();
        foreach (var row in Module.Events) buttonTemplate.Copy(buttonContainer).Set(row);
    }

    public void SetDoNotDisturbToday(bool value) => Module.SetDoNotDisturbToday(value);

    /// <summary>A link leads away from here.</summary>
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

/// <summary>An event in the list, in one look or several.</summary>
public sealed class UIEventPopupButton : Component
{
    /// <summary>Each shows the same event in another look.</summary>
    [Authored(Required = true)] public UIEventView[] wraps = [];

    public void Set(ServerEventData row)
    {
        foreach (var view in wraps) view.Set(row);
    }
}

public readonly record struct UIEventDetailPopupRegistry(SceneObject Prefab, ServerEventData TargetEvent) : IUICanvasRegistry;

/// <summary>An event with all its text. It counts as read from now on.</summary>
public sealed class UIEventDetailPopup : AbstractUIPopupCanvas<UIEventDetailPopup, UIEventDetailPopupRegistry>
{
    /// <summary>Shows all that the event says.</summary>
    [Authored(Required = true)] public UIEventView content;

    public void Exit() => IsActive = false;

    protected override void ConstructPopup() => launchAction += () =>
    {
        content.Set(Registry.TargetEvent);
        Registry.TargetEvent.IsNew = false;
    };
}
