using Debug = Stellan.DataBind.Debug;

namespace Stellan.Beta;

/// <summary>It decides by itself whether its object is shown.</summary>
internal interface IShowsItself;

/// <summary>
/// Takes a context apart: hands its parts to holders further down, each time a holder above gets another context. Hides
/// its object when there is nothing to show.
/// </summary>
public abstract class ChildContextSetter<TContext> : Component, IShowsItself where TContext : AbstractContext
{
    private ContextHolder? _parent;

    protected TContext? Context => _parent?.Context as TContext;

    /// <summary>Hides already before the first context.</summary>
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

    /// <summary>Hands the parts out; false when there is nothing to show.</summary>
    protected abstract bool Set(TContext context);

    /// <summary>Takes all parts back.</summary>
    protected abstract void Clear();

    protected virtual void OnBound() { }

    private void OnContextSet(AbstractContext context)
    {
        var mine = context as TContext;
        if (mine == null) Debug.LogError($"ContextView: {Owner.Place()} has no {typeof(TContext).Name.Replace("AssetInstance", "", StringComparison.Ordinal)} in parent.");
        Owner.ActiveSelf = mine != null && Set(mine);
    }

    private void OnContextRemove(AbstractContext? _)
    {
        Clear();
        Owner.ActiveSelf = false;
    }
}

/// <summary>Takes apart the context of a holder that its template may name.</summary>
public abstract class HolderContextSetter<TContext> : ChildContextSetter<TContext> where TContext : AbstractContext
{
    /// <summary>Whose context is taken apart; the nearest holder above when left out.</summary>
    [Authored] public ContextHolder? contextHolder;

    protected override void OnReset() => contextHolder ??= Owner.GetAbove<ContextHolder>();

    protected override ContextHolder? FindParent() => contextHolder = HolderSearch.Find(this, contextHolder, Owner.Path);
}
