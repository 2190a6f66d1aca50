namespace Stellan.DataBind;

/// <summary>A service's flags and commands, for menus and badges. It lives as long as its service.</summary>
public abstract class AbstractManagerContext<TSelf, TModule>(ContextTable<TSelf> table) : TableContext<TSelf>(table)
    where TSelf : AbstractManagerContext<TSelf, TModule> where TModule : class
{
    public override string ID => typeof(TModule).Name;

    protected internal TModule Module { get; private set; } = null!;

    public void Bind(TModule module)
    {
        Module = module;
        Follow(module, () => Refresh());
        Refresh();
    }

    /// <summary>Adds the refresh to what the service calls after each change.</summary>
    protected abstract void Follow(TModule module, Action refresh);
}
