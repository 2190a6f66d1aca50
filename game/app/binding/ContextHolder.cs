namespace Stellan.DataBind;

/// <summary>Holds the context that the setters below it show.</summary>
public class ContextHolder : Component
{
    private AbstractContext? _context;

    public AbstractContext? Context
    {
        get => _context;
        set => SetContext(value);
    }

    /// <summary>Called after a context has been set, but not after it has been removed.</summary>
    public Action<AbstractContext>? OnContextSetAction { get; set; }

    /// <summary>Called before the current context is replaced or removed; <see cref="Context"/> still returns it.</summary>
    public Action<AbstractContext>? OnContextRemoveAction { get; set; }

    /// <summary>Sets the context. Setting the current one again makes all setters bind and show it anew.</summary>
    public void SetContext(AbstractContext? context)
    {
        if (_context != null) OnContextRemoveAction?.Invoke(_context);
        _context = context;
        if (context != null) OnContextSetAction?.Invoke(context);
    }
}

/// <summary>Holds a context of one kind. Subclasses set it when they are created.</summary>
public class ContextHolder<T> : ContextHolder where T : AbstractContext
{
    public new T? Context
    {
        get => (T?)base.Context;
        set => SetContext(value);
    }
}
