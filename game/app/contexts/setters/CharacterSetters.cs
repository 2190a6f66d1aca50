namespace Stellan.Beta;

/// <summary>Shows a character's stats.</summary>
public sealed class CharacterSpecsSetter : HolderContextSetter<CharacterContext>
{
    /// <summary>One a stat, in the order of all stats.</summary>
    [Authored] public CharacterSpecContextHolder[] contextHolders = [];

    protected override bool Set(CharacterContext context)
    {
        for (int i = 0; i < contextHolders.Length; i++) contextHolders[i].SetContext(context.GetSpecContext(i));
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows a character's skills.</summary>
public sealed class CharacterSkillsSetter : HolderContextSetter<CharacterContext>
{
    /// <summary>One a skill; those too many stay empty.</summary>
    [Authored] public CharacterSkillContextHolder[] contextHolders = [];

    protected override bool Set(CharacterContext context)
    {
        for (int i = 0; i < contextHolders.Length; i++)
        {
            if (i < context.SkillCount) contextHolders[i].SetContext(context, i);
            else contextHolders[i].RemoveContext();
        }
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows the equipment made for a character, whether the player has it or not, and follows what is made meanwhile.</summary>
public sealed class CharacterItemsSetter : HolderContextSetter<CharacterContext>, IPingReceiver
{
    /// <summary>After the items' contexts, which this shows.</summary>
    private const int ListenOrder = 100;

    /// <summary>One an item; those too many stay empty.</summary>
    [Authored] public ItemContextHolder[] contextHolders = [];

    protected override void OnBound() => this.Listen<ItemCreatedEvent>(OnItemCreated, ListenOrder);

    protected override bool Set(CharacterContext context)
    {
        var items = context.Definition.items ?? throw new NullReferenceException($"CharacterDefinition {context.Definition.Id} has no items.");
        for (int i = 0; i < contextHolders.Length; i++)
        {
            if (i >= items.Length) contextHolders[i].RemoveContext();
            else if (ItemFactory.Instance.Instances.TryGetValue(items[i].Id, out var item)) contextHolders[i].SetContext(item);
            else contextHolders[i].SetContext(items[i], 0, 0);
        }
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());

    private bool OnItemCreated(ItemCreatedEvent message)
    {
        if (Array.Find(contextHolders, h => h.Definition?.Id == message.ItemId) is not { } holder) return false;
        holder.SetContext(ItemFactory.Instance.Instances[message.ItemId]);
        return true;
    }
}

/// <summary>Shows the character that an entry of the collection book stands for.</summary>
public sealed class CollectibleCharacterSetter : ChildContextSetter<CollectibleContext>
{
    /// <summary>Shows the character to everything below it.</summary>
    [Authored] public CharacterContextHolder? contextHolder;

    protected override ContextHolder? FindParent() => HolderSearch.Above(this);

    protected override bool Set(CollectibleContext context)
    {
        if (context.Instance?.Definition.target is not CharacterDefinition target) return false;
        contextHolder!.SetContext(target, 0, 0);
        return true;
    }

    protected override void Clear() => contextHolder?.RemoveContext();
}

/// <summary>Shows the entries of one job in a race's part of the collection book, the best first.</summary>
public sealed class RaceCollectibleJobItemsSetter : HolderContextSetter<CollectibleCollectionContext>
{
    /// <summary>One an entry; those too many are hidden.</summary>
    [Authored] public CollectibleContextHolder[] contextHolders = [];

    /// <summary>Only entries of this job are shown.</summary>
    [Authored(Required = true)] public Job job;

    /// <summary>Leaves its place to others while there are no entries.</summary>
    [Authored] public LayoutItem? place;

    protected override bool Set(CollectibleCollectionContext context)
    {
        var found = context.Instance!.CharacterCollectibles.Where(c => c.Definition.target is CharacterDefinition target && target.job?.Id == job.Id)
            .OrderByDescending(static c => c.Definition.tier?.level ?? 0).ToArray();
        for (int i = 0; i < contextHolders.Length; i++)
        {
            if (i < found.Length) contextHolders[i].SetContext(found[i]);
            else contextHolders[i].RemoveContext();
            contextHolders[i].Owner.ActiveSelf = i < found.Length;
        }
        if (place != null) place.IsIgnored = found.Length == 0;
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows the character that a bound id names.</summary>
public sealed class CharacterDefinitionSetter : AbstractSetter
{
    /// <summary>Gets the character; the one on the same object when left out.</summary>
    [Authored] public CharacterContextHolder? reference;

    /// <summary>Shows it at a bound grade.</summary>
    [Authored] public bool setGrade;

    /// <summary>The entry with the grade.</summary>
    [Authored] public string gradeKey = "";

    protected override void OnReset() => reference ??= Get<CharacterContextHolder>();

    protected override void OnValueChanged(object? from, object? to)
    {
        int grade = setGrade && contextHolder!.Context?[gradeKey] is IProperty { Value: int value } ? value : 0;
        reference!.SetContext(CharacterFactory.Instance.Definitions[$"{to}"], grade, 0);
    }
}
