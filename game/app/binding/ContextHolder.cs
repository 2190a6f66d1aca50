namespace Stellan.DataBind;

/// <summary>Carries the one context that the setters below it show.</summary>
public class ContextHolder : Component
{
    private AbstractContext? _context;

    public AbstractContext? Context
    {
        get => _context;
        set => SetContext(value);
    }

    /// <summary>After a context was set; never with null.</summary>
    public Action<AbstractContext>? OnContextSetAction { get; set; }

    /// <summary>Before the held context goes; <see cref="Context"/> still returns it.</summary>
    public Action<AbstractContext>? OnContextRemoveAction { get; set; }

    /// <summary>Setting the held context again makes every setter bind and draw anew.</summary>
    public void SetContext(AbstractContext? context)
    {
        if (_context != null) OnContextRemoveAction?.Invoke(_context);
        _context = context;
        if (context != null) OnContextSetAction?.Invoke(context);
    }
}

/// <summary>A holder of one kind of context. Subclasses decide at creation which one they carry.</summary>
public class ContextHolder<T> : ContextHolder where T : AbstractContext
{
    public new T? Context
    {
        get => (T?)base.Context;
        set => SetContext(value);
    }
}
