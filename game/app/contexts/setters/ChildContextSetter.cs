using Debug = Stellan.DataBind.Debug;

namespace Stellan.Beta;

/// <summary>Marks components that show and hide their own object.</summary>
internal interface IShowsItself;

/// <summary>
/// Passes the parts of a context on to holders further down whenever the context changes. Hides its object if there is nothing to show.
/// </summary>
public abstract class ChildContextSetter<TContext> : Component, IShowsItself where TContext : AbstractContext
{
    private ContextHolder? _parent;

    protected TContext? Context => _parent?.Context as TContext;

    /// <summary>Whether the object is hidden if there is nothing to show.</summary>
    protected virtual bool HidesItself => true;

    /// <summary>Whether the object is also hidden before there is a context.</summary>
    protected virtual bool HidesWithoutContext => false;

    protected sealed override void OnCreate()
    {
        _parent = FindParent();
        if (_parent == null) return;
        _parent.OnContextSetAction += OnContextSet;
        _parent.OnContextRemoveAction += OnContextRemove;
        OnBound();
        if (_parent.Context is { } context) OnContextSet(context);
        else if (HidesWithoutContext) OnContextRemove(null);
    }

    protected sealed override void OnDestroy()
    {
        Clear();
        if (_parent is not { Exists: true }) return;
        _parent.OnContextSetAction -= OnContextSet;
        _parent.OnContextRemoveAction -= OnContextRemove;
    }

    protected abstract ContextHolder? FindParent();

    /// <summary>Passes the parts on. Returns false if there is nothing to show.</summary>
    protected abstract bool Set(TContext context);

    /// <summary>Removes all parts from their holders.</summary>
    protected abstract void Clear();

    protected virtual void OnBound() { }

    private void OnContextSet(AbstractContext context)
    {
        var mine = context as TContext;
        if (mine == null) Debug.LogError($"ContextView: {Owner.Place()} has no {typeof(TContext).Name.Replace("AssetInstance", "", StringComparison.Ordinal)} in parent.");
        Show(mine != null && Set(mine));
    }

    private void OnContextRemove(AbstractContext? _)
    {
        Clear();
        Show(false);
    }

    private void Show(bool isShown)
    {
        if (HidesItself) Owner.ActiveSelf = isShown;
    }
}

/// <summary>Passes on the parts of a context whose holder can be named in the template.</summary>
public abstract class HolderContextSetter<TContext> : ChildContextSetter<TContext> where TContext : AbstractContext
{
    /// <summary>The holder of the context; the nearest one above if left out.</summary>
    [Authored] public ContextHolder? contextHolder;

    protected override void OnReset() => contextHolder ??= Owner.GetAbove<ContextHolder>();

    protected override ContextHolder? FindParent() => contextHolder = HolderSearch.Find(this, contextHolder, Owner.Path);
}
