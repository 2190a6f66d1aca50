namespace Stellan.DataBind;

/// <summary>
/// Follows the context of a holder for as long as the component exists. It also does so while its object is hidden, because a change of the
/// context may have to show the object again.
/// </summary>
public abstract class ContextFollower : Component
{
    /// <summary>The holder of the context; the nearest one above if left out.</summary>
    [Authored]
    protected internal ContextHolder? contextHolder;

    protected string HierarchyPath { get; private set; } = "";

    /// <summary>Finds the holder and follows its context. Overrides must call it.</summary>
    protected override void OnCreate()
    {
        HierarchyPath = Owner.Path;
        contextHolder = HolderSearch.Find(this, contextHolder, HierarchyPath);
        if (contextHolder == null) return;
        contextHolder.OnContextSetAction += OnContextSet;
        contextHolder.OnContextRemoveAction += OnContextRemove;
        if (contextHolder.Context is { } context) OnContextSet(context);
    }

    /// <summary>Stops following the context and the holder. Overrides must call it.</summary>
    protected override void OnDestroy()
    {
        OnContextRemove(null);
        if (contextHolder is not { Exists: true }) return;
        contextHolder.OnContextSetAction -= OnContextSet;
        contextHolder.OnContextRemoveAction -= OnContextRemove;
    }

    protected abstract void OnContextSet(AbstractContext context);

    /// <summary>
    /// Called before the context is replaced or removed. Also called with null when the component is destroyed, even if there was no
    /// context.
    /// </summary>
    protected abstract void OnContextRemove(AbstractContext? context);
}
