namespace Stellan.Beta;

/// <summary>Is there in one environment only.</summary>
public sealed class UIEnvironmentObjectController : Component
{
    /// <summary>Where it stays.</summary>
    [Authored] public Environments environment;

    protected override void OnStart()
    {
        if (SettingHub.I.App.environment != environment) Owner.Destroy();
    }
}

/// <summary>Chooses between objects by the server's state, once.</summary>
public sealed class UIServerStateObjectController : Component
{
    /// <summary>The state looked for.</summary>
    [Authored] public AppSettings.ServerStateType state;

    /// <summary>Stay in that state.</summary>
    [Authored] public SceneObject?[] activeOnTrue = [];

    /// <summary>Stay in every other state.</summary>
    [Authored] public SceneObject?[] activeOnFalse = [];

    protected override void OnStart()
    {
        bool isTrue = FablewickTitleDatabase.Instance.ServerState == state;
        foreach (var kept in isTrue ? activeOnTrue : activeOnFalse)
            if (kept != null) kept.ActiveSelf = true;
        foreach (var dropped in isTrue ? activeOnFalse : activeOnTrue) dropped?.Destroy();
    }
}

/// <summary>Shows what leads to the server's events while they are written in the player's language.</summary>
public sealed class UIEventManager : Component, IPingReceiver
{
    /// <summary>Lead to the events.</summary>
    [Authored] public SceneObject[] eventObjects = [];

    protected override void OnEnable()
    {
        Refresh();
        this.Listen<LanguageChanged>(OnLanguageChanged);
    }

    private void Refresh()
    {
        // No languages named: every one of them.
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
