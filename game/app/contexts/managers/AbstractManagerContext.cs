namespace Stellan.DataBind;

/// <summary>A service's flags and commands, for menus and badges. It lives as long as its service.</summary>
public abstract class AbstractManagerContext<TModule> : AbstractContext where TModule : class
{
    protected TModule? Instance { get; private set; }

    public override string ID => typeof(TModule).Name;

    public void Bind(TModule module)
    {
        Instance = module;
        Follow(module, Refresh);
        Refresh();
    }

    /// <summary>Adds the refresh to what the service calls after each change.</summary>
    protected abstract void Follow(TModule module, Action refresh);

    protected abstract void Refresh();
}
