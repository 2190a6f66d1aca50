namespace Stellan.Beta;

/// <summary>Shows an item's stats.</summary>
public sealed class ItemSpecsSetter : HolderContextSetter<ItemContext>
{
    /// <summary>The holders, one for each stat, in the item's order.</summary>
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
    /// <summary>The holders, one for each stat, in the artifact's order.</summary>
    [Authored] public ArtifactSpecContextHolder[] contextHolders = [];

    protected override bool Set(ArtifactContext context)
    {
        for (int i = 0; i < contextHolders.Length; i++) contextHolders[i].SetContext(context.GetSpecContext(i));
        return true;
    }

    protected override void Clear() => Array.ForEach(contextHolders, static h => h.RemoveContext());
}

/// <summary>Shows the character to whom an item belongs.</summary>
public sealed class ItemCharacterSetter : HolderContextSetter<ItemContext>, IPingReceiver
{
    /// <summary>Called after the characters' contexts have been created, because this component shows them.</summary>
    private const int ListenOrder = 100;

    /// <summary>The holder that provides the character.</summary>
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

/// <summary>Shows an item's random bonuses. Updated when they change.</summary>
public sealed class ItemOptionsSetter : HolderContextSetter<ItemContext>, IPingReceiver
{
    /// <summary>The holders, one for each bonus. Holders without a bonus stay empty.</summary>
    [Authored] public ItemOptionContextHolder[] contextHolders = [];

    private Item? instance;
    private bool isDirty;

    protected override void OnEnable()
    {
        // The bonuses may have changed while the object was hidden.
        isDirty = true;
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

    /// <summary>Marks the bonuses as changed. Even if they change a hundred times in a frame, they are shown only once.</summary>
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
