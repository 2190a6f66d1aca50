namespace Stellan.DataBind;

/// <summary>The part of a context that its collection uses.</summary>
public interface IInstanceContext<in TInstance>
{
    /// <summary>Shows the instance and follows its changes.</summary>
    void Initialize(TInstance instance);

    void Deinitialize();
}

/// <summary>A context for one of the player's objects.</summary>
public abstract class InstanceContext<TSelf, TInstance>(ContextTable<TSelf> table) : TableContext<TSelf>(table), IInstanceContext<TInstance>
    where TSelf : InstanceContext<TSelf, TInstance> where TInstance : class, IIdentifiable
{
    /// <summary>The object; null after <see cref="Deinitialize"/>, and if the player doesn't have the object.</summary>
    public TInstance? Instance { get; protected set; }

    public override string ID => Instance?.Id ?? "";

    /// <summary>The object, for entries that need one.</summary>
    protected internal TInstance Owned => Instance!;

    internal override bool IsStale(string key, out object? shown, out object? now)
    {
        shown = now = null;
        return Instance != null && base.IsStale(key, out shown, out now);
    }

    public abstract void Initialize(TInstance instance);

    public virtual void Deinitialize()
    {
        Unlisten();
        Instance = null;
    }
}
