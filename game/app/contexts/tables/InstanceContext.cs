namespace Stellan.DataBind;

/// <summary>What a collection does with the contexts that it keeps.</summary>
public interface IInstanceContext<in TInstance>
{
    /// <summary>Follows the instance from now on.</summary>
    void Initialize(TInstance instance);

    void Deinitialize();
}

/// <summary>Shows one of the player's things.</summary>
public abstract class InstanceContext<TSelf, TInstance>(ContextTable<TSelf> table) : TableContext<TSelf>(table), IInstanceContext<TInstance>
    where TSelf : InstanceContext<TSelf, TInstance> where TInstance : class, IIdentifiable
{
    /// <summary>Null after the end, and for something that the player doesn't have.</summary>
    public TInstance? Instance { get; protected set; }

    public override string ID => Instance?.Id ?? "";

    /// <summary>The instance, where there must be one.</summary>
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
