namespace Stellan.Beta;

/// <summary>Shows a part of a larger context to everything below it; the part belongs to that context.</summary>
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

/// <summary>Shows one of a character's stats.</summary>
public sealed class CharacterSpecContextHolder : PartContextHolder<CharacterSpecContext>;

/// <summary>Shows one of an item's stats.</summary>
public sealed class ItemSpecContextHolder : PartContextHolder<ItemSpecContext>;

/// <summary>Shows one of an artifact's stats.</summary>
public sealed class ArtifactSpecContextHolder : PartContextHolder<ItemSpecContext>;

/// <summary>Shows one of a character's skills.</summary>
public sealed class CharacterSkillContextHolder : PartContextHolder<CharacterSkillContext>
{
    public void SetContext(CharacterContext? context, int index) => SetContext(context?.GetSkillContext(index));
}

/// <summary>Shows one of an item's rolled bonuses.</summary>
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

/// <summary>Shows a stage's rule.</summary>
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
