using Engine;
using Stellan.DataBind;
using Debug = Stellan.DataBind.Debug;

namespace Stellan.Beta;

/// <summary>
/// Takes the context of the holder above it apart: hands the parts to holders below. Hides its object when there is
/// nothing to show.
/// </summary>
public abstract class AbstractChildContextSetter<TContext> : Component where TContext : AbstractContext
{
    /// <summary>Whose context is taken apart; the nearest holder above when left out.</summary>
    [Authored] public ContextHolder? contextHolder;

    protected TContext? Parent => contextHolder?.Context as TContext;

    protected sealed override void OnCreate()
    {
        contextHolder ??= Owner.GetAbove<ContextHolder>();
        if (contextHolder == null)
        {
            Debug.LogError($"ContextView: {Place} has no ContextHolder in parent.");
            return;
        }
        contextHolder.OnContextSetAction += OnContextSet;
        contextHolder.OnContextRemoveAction += OnContextRemove;
        OnBound();
        if (contextHolder.Context is { } context) OnContextSet(context);
        else if (HidesWithoutContext) Remove();
    }

    protected sealed override void OnDestroy()
    {
        OnUnbinding();
        Clear();
        if (contextHolder is not { Exists: true }) return;
        contextHolder.OnContextSetAction -= OnContextSet;
        contextHolder.OnContextRemoveAction -= OnContextRemove;
    }

    protected virtual bool HidesWithoutContext => false;

    /// <summary>Hands the parts out. False when there is nothing to show.</summary>
    protected abstract bool Set(TContext context);

    protected abstract void Clear();

    protected virtual void OnBound() { }

    protected virtual void OnUnbinding() { }

    private string Place => $"{Owner.Root.Name}.{Owner.Parent?.Name}.{Name}";

    private void OnContextSet(AbstractContext context)
    {
        if (context is TContext mine) Owner.ActiveSelf = Set(mine);
        else
        {
            Debug.LogError($"ContextView: {Place} has no {typeof(TContext).Name} in parent.");
            Owner.ActiveSelf = false;
        }
    }

    private void OnContextRemove(AbstractContext _) => Remove();

    private void Remove()
    {
        Clear();
        Owner.ActiveSelf = false;
    }
}
