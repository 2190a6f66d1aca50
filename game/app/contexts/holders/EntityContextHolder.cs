namespace Stellan.DataBind;

/// <summary>
/// Puts the context of one of the game's things on a piece of screen: the one that all screens share, or one of its own
/// that it makes for a thing as it would be, and ends with it.
/// </summary>
public abstract class EntityContextHolder<TContext> : ContextHolder<TContext> where TContext : AbstractContext
{
    /// <summary>The context was made here.</summary>
    public bool isSpecificContext { get; private set; }

    /// <summary>What the template names.</summary>
    public abstract void SetContext();

    public void RemoveContext()
    {
        if (Context is not { } old) return;
        Context = null;
        if (isSpecificContext) Deinitialize(old);
        isSpecificContext = false;
        Forget();
    }

    protected abstract void Deinitialize(TContext context);

    /// <summary>Nothing is shown any more.</summary>
    protected abstract void Forget();

    protected void Attach(TContext? context, bool isSpecific)
    {
        isSpecificContext = isSpecific;
        Context = context;
    }

    protected override void OnCreate() => SetContext();

    protected override void OnDestroy() => RemoveContext();
}
