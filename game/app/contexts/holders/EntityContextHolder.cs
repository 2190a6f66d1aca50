namespace Stellan.DataBind;

/// <summary>
/// Provides the context of a game object to all objects below it: either the one that all screens share, or one that it creates itself for
/// a hypothetical state of the object and ends with it.
/// </summary>
public abstract class EntityContextHolder<TContext> : ContextHolder<TContext> where TContext : AbstractContext
{
    /// <summary>Whether the context was created by this holder.</summary>
    public bool isSpecificContext { get; private set; }

    /// <summary>Shows the object that the template names.</summary>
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

    /// <summary>Forgets the object that was shown.</summary>
    protected abstract void Forget();

    protected void Attach(TContext? context, bool isSpecific)
    {
        isSpecificContext = isSpecific;
        Context = context;
    }

    protected override void OnCreate() => SetContext();

    protected override void OnDestroy() => RemoveContext();
}
