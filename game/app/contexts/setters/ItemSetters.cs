namespace Stellan.Beta;

/// <summary>Shows an item's stats.</summary>
public sealed class ItemSpecsSetter : HolderContextSetter<ItemContext>
{
    /// <summary>Each gets one stat, in the item's order; those too many stay empty.</summary>
    [Authored] public ItemSpecContextHolder[] contextHolders = [];

    protected override bool Set(ItemContext context)
    {
        for (int i = 0; i < contextHolders.Length; i++) contextHolders[i].SetContext(context.GetSpecContext(i));
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows an artifact's stats.</summary>
public sealed class ArtifactSpecsSetter : HolderContextSetter<ArtifactContext>
{
    /// <summary>Each gets one stat, in the artifact's order; those too many stay empty.</summary>
    [Authored] public ArtifactSpecContextHolder[] contextHolders = [];

    protected override bool Set(ArtifactContext context)
    {
        for (int i = 0; i < contextHolders.Length; i++) contextHolders[i].SetContext(context.GetSpecContext(i));
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows whom an item is made for.</summary>
public sealed class ItemCharacterSetter : HolderContextSetter<ItemContext>, IPingReceiver
{
    /// <summary>After the characters' contexts, which this shows.</summary>
    private const int ListenOrder = 100;

    /// <summary>Shows the item's owner to everything below it.</summary>
    [Authored] public CharacterContextHolder? characterContextHolder;

    protected override void OnBound() => this.Listen<CharacterCreatedEvent>(OnCharacterCreated, ListenOrder);

    protected override bool Set(ItemContext context)
    {
        var owner = context.Definition.owner!;
        if (CharacterFactory.Instance.Instances.TryGetValue(owner.Id, out var character)) characterContextHolder!.SetContext(character);
        else characterContextHolder!.SetContext(owner, 0, 0);
        return true;
    }

    protected override void Clear() => characterContextHolder?.RemoveContext();

    private bool OnCharacterCreated(CharacterCreatedEvent message)
    {
        if (characterContextHolder?.Definition?.Id != message.CharacterId) return false;
        characterContextHolder.SetContext(CharacterFactory.Instance.Instances[message.CharacterId]);
        return true;
    }
}

/// <summary>Shows an item's rolled bonuses, also when they are rolled anew.</summary>
public sealed class ItemOptionsSetter : HolderContextSetter<ItemContext>, IPingReceiver
{
    /// <summary>One a bonus; those too many stay empty.</summary>
    [Authored] public ItemOptionContextHolder[] contextHolders = [];

    private Item? instance;
    private bool isDirty;

    protected override void OnEnable()
    {
        this.Listen<ItemUpgradeEvent>(OnUpgrade);
        this.Listen<ItemOptionChangedEvent>(OnOptionChanged);
    }

    protected override void OnFrame() => Refresh();

    protected override bool Set(ItemContext context)
    {
        (instance, isDirty) = (context.Instance, true);
        Refresh();
        return true;
    }

    protected override void Clear()
    {
        Array.ForEach(contextHolders, static h => h.RemoveContext());
        instance = null;
    }

    private bool OnUpgrade(ItemUpgradeEvent e) => OnChanged(e.ItemId);

    private bool OnOptionChanged(ItemOptionChangedEvent e) => OnChanged(e.ItemId);

    /// <summary>A hundred rolls in a frame are drawn once.</summary>
    private bool OnChanged(string itemId) => instance?.Id == itemId && (isDirty = true);

    private void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        if (instance == null) return;
        int count = ItemOptionChangeTools.OptionCount(instance);
        for (int i = 0; i < contextHolders.Length; i++)
        {
            if (i < count) contextHolders[i].SetContext(instance, i);
            else contextHolders[i].RemoveContext();
        }
    }
}
