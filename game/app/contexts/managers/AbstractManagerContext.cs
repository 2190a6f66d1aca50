namespace Stellan.DataBind;

/// <summary>Flags and commands of a module, for menus and badges. Exists as long as the module.</summary>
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

    /// <summary>Adds the refresh to the module's change event.</summary>
    protected abstract void Follow(TModule module, Action refresh);
}
