namespace Stellan.DataBind;

/// <summary>
/// Hears what context its holder carries, from its creation to its end, also while its object is hidden: that is how a
/// hidden view comes back.
/// </summary>
public abstract class ContextFollower : Component
{
    /// <summary>Whose context is shown; the nearest holder above when left out.</summary>
    [Authored]
    protected internal ContextHolder? contextHolder;

    protected string HierarchyPath { get; private set; } = "";

    /// <summary>Finds the holder and takes its context; a subclass with work of its own calls it.</summary>
    protected override void OnCreate()
    {
        HierarchyPath = Owner.Path;
        contextHolder = HolderSearch.Find(this, contextHolder, HierarchyPath);
        if (contextHolder == null) return;
        contextHolder.OnContextSetAction += OnContextSet;
        contextHolder.OnContextRemoveAction += OnContextRemove;
        if (contextHolder.Context is { } context) OnContextSet(context);
    }

    /// <summary>Lets go of the context and the holder; a subclass with work of its own calls it.</summary>
    protected override void OnDestroy()
    {
        OnContextRemove(null);
        if (contextHolder is not { Exists: true }) return;
        contextHolder.OnContextSetAction -= OnContextSet;
        contextHolder.OnContextRemoveAction -= OnContextRemove;
    }

    protected abstract void OnContextSet(AbstractContext context);

    /// <summary>Comes with null at the end, also when there was no context.</summary>
    protected abstract void OnContextRemove(AbstractContext? context);
}
