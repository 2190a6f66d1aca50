namespace Stellan.Beta;

/// <summary>Provides a part of another context to all objects below it. The other context owns the part.</summary>
public abstract class PartContextHolder<TContext> : ContextHolder<TContext> where TContext : AbstractContext
{
    public void SetContext(TContext? context)
    {
        if (context != null) Context = context;
    }

    public void RemoveContext()
    {
        if (Context != null) Context = null;
    }

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Provides a character's stat.</summary>
public sealed class CharacterSpecContextHolder : PartContextHolder<CharacterSpecContext>;

/// <summary>Provides an item's stat.</summary>
public sealed class ItemSpecContextHolder : PartContextHolder<ItemSpecContext>;

/// <summary>Provides an artifact's stat.</summary>
public sealed class ArtifactSpecContextHolder : PartContextHolder<ItemSpecContext>;

/// <summary>Provides a character's skill.</summary>
public sealed class CharacterSkillContextHolder : PartContextHolder<CharacterSkillContext>
{
    public void SetContext(CharacterContext? context, int index) => SetContext(context?.GetSkillContext(index));
}

/// <summary>Provides an item's random bonus.</summary>
public sealed class ItemOptionContextHolder : ContextHolder<ItemOptionContext>
{
    public void SetContext(Item? item, int index)
    {
        if (item == null) return;
        RemoveContext();
        var context = new ItemOptionContext();
        context.Initialize(item, index);
        Context = context;
    }

    public void RemoveContext()
    {
        var old = Context;
        if (old == null) return;
        Context = null;
        old.Deinitialize();
    }

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Provides a stage's special rule.</summary>
public sealed class ModifierContextHolder : ContextHolder<ModifierContext>
{
    public AbstractDamageModifier? Modifier { get; private set; }

    public void SetContext(AbstractDamageModifier? modifier)
    {
        if (modifier == null) return;
        RemoveContext();
        Modifier = modifier;
        var context = new ModifierContext();
        context.Initialize(modifier);
        Context = context;
    }

    public void RemoveContext()
    {
        var old = Context;
        if (old == null) return;
        (Context, Modifier) = (null, null);
        old.Deinitialize();
    }

    protected override void OnDestroy() => RemoveContext();
}
