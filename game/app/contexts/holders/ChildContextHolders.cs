using Corvane.Halcyte;
using Corvane.Halcyte.FactoryTypes;
using Stellan.DataBind;

namespace Stellan.Beta;

/// <summary>Shows one of a character's stats to everything below it.</summary>
public sealed class CharacterSpecContextHolder : ContextHolder<CharacterSpecContext>
{
    public void RemoveContext() => Context = null;
}

/// <summary>Shows one of an item's stats to everything below it.</summary>
public sealed class ItemSpecContextHolder : ContextHolder<ItemSpecContext>
{
    public void RemoveContext() => Context = null;
}

/// <summary>Shows one of an artifact's stats to everything below it.</summary>
public sealed class ArtifactSpecContextHolder : ContextHolder<ItemSpecContext>
{
    public void RemoveContext() => Context = null;
}

/// <summary>Shows one of a character's skills to everything below it.</summary>
public sealed class CharacterSkillContextHolder : ContextHolder<CharacterSkillContext>
{
    public void SetContext(CharacterContext context, int index) => Context = context.GetSkillContext(index);

    public void RemoveContext() => Context = null;
}

/// <summary>Shows one of an item's rolled bonuses to everything below it.</summary>
public sealed class ItemOptionContextHolder : ContextHolder<ItemOptionContext>
{
    public void SetContext(Item item, int index)
    {
        RemoveContext();
        var context = new ItemOptionContext();
        context.Initialize(item, index);
        Context = context;
    }

    public void RemoveContext()
    {
        if (Context is not { } old) return;
        Context = null;
        old.Deinitialize();
    }

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Shows a stage's rule to everything below it.</summary>
public sealed class ModifierContextHolder : ContextHolder<ModifierContext>
{
    public void SetContext(AbstractDamageModifier modifier)
    {
        var context = new ModifierContext();
        context.Initialize(modifier);
        Context = context;
    }

    public void RemoveContext() => Context = null;
}
