namespace Stellan.Beta;

/// <summary>Shows a character's stats.</summary>
public sealed class CharacterSpecsSetter : HolderContextSetter<CharacterContext>
{
    /// <summary>The holders, one for each stat, in the order of all stats.</summary>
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
    /// <summary>The holders, one for each skill. Holders without a skill stay empty.</summary>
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

/// <summary>Shows the items that belong to a character, whether or not the player has them. Updated when such an item is made.</summary>
public sealed class CharacterItemsSetter : HolderContextSetter<CharacterContext>, IPingReceiver
{
    /// <summary>Called after the items' contexts have been created, because this component shows them.</summary>
    private const int ListenOrder = 100;

    /// <summary>The holders, one for each item. Holders without an item stay empty.</summary>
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

/// <summary>Shows the character to which an entry of the codex belongs.</summary>
public sealed class CollectibleCharacterSetter : ChildContextSetter<CollectibleContext>
{
    /// <summary>The holder that provides the character.</summary>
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

/// <summary>Shows a race's codex entries for one job, the highest tier first.</summary>
public sealed class RaceCollectibleJobItemsSetter : HolderContextSetter<CollectibleCollectionContext>
{
    /// <summary>The holders, one for each entry. Holders without an entry are hidden.</summary>
    [Authored] public CollectibleContextHolder[] contextHolders = [];

    /// <summary>The job whose entries are shown.</summary>
    [Authored(Required = true)] public Job job;

    /// <summary>The layout item that is ignored while there are no entries, so that others can use its space.</summary>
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

/// <summary>Shows the character with a bound id.</summary>
public sealed class CharacterDefinitionSetter : AbstractSetter
{
    /// <summary>The holder that provides the character; the one on the same object if left out.</summary>
    [Authored] public CharacterContextHolder? reference;

    /// <summary>Whether the character is shown at a bound grade.</summary>
    [Authored] public bool setGrade;

    /// <summary>Name of the entry with the grade.</summary>
    [Authored] public string gradeKey = "";

    protected override void OnReset() => reference ??= Get<CharacterContextHolder>();

    protected override void OnValueChanged(object? from, object? to)
    {
        int grade = setGrade && contextHolder!.Context?[gradeKey] is IProperty { Value: int value } ? value : 0;
        reference!.SetContext(CharacterFactory.Instance.Definitions[$"{to}"], grade, 0);
    }
}
