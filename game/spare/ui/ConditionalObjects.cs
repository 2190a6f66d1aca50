namespace Stellan.Beta;

/// <summary>Destroys its object unless the game runs in a certain environment.</summary>
public sealed class UIEnvironmentObjectController : Component
{
    /// <summary>The environment in which the object is kept.</summary>
    [Authored] public Environments environment;

    protected override void OnStart()
    {
        if (SettingHub.I.App.environment != environment) Owner.Destroy();
    }
}

/// <summary>Chooses at its start, by the server's state, which objects are shown.</summary>
public sealed class UIServerStateObjectController : Component
{
    /// <summary>The state that is compared with the server's.</summary>
    [Authored] public AppSettings.ServerStateType state;

    /// <summary>Objects that are shown in this state.</summary>
    [Authored] public SceneObject?[] activeOnTrue = [];

    /// <summary>Objects that are shown in all other states.</summary>
    [Authored] public SceneObject?[] activeOnFalse = [];

    protected override void OnStart()
    {
        bool isTrue = FablewickTitleDatabase.Instance.ServerState == state;
        foreach (var kept in isTrue ? activeOnTrue : activeOnFalse)
            if (kept != null) kept.ActiveSelf = true;
        foreach (var dropped in isTrue ? activeOnFalse : activeOnTrue) dropped?.Destroy();
    }
}

/// <summary>Shows the buttons that lead to the server's events, if the events are available in the player's language.</summary>
public sealed class UIEventManager : Component, IPingReceiver
{
    /// <summary>Objects that lead to the events.</summary>
    [Authored] public SceneObject[] eventObjects = [];

    protected override void OnEnable()
    {
        Refresh();
        this.Listen<LanguageChanged>(OnLanguageChanged);
    }

    private void Refresh()
    {
        // If no languages are listed, the events are available in all of them.
        var languages = SettingHub.I.ServerEvents.availableLanguages;
        bool isReadable = languages.Length == 0 || languages.Contains(Localization.Language);
        foreach (var leading in eventObjects) leading.ActiveSelf = isReadable;
    }

    private bool OnLanguageChanged(LanguageChanged message)
    {
        Refresh();
        return true;
    }
}
