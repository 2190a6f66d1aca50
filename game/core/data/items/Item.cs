namespace Corvane.Halcyte.FactoryTypes;

public static class ItemSaveData
{
    public const string LevelKey = "l";
    public const string GradeKey = "g";
    public const string IsFavedKey = "f";
    public const string CollectibleStack = "cs";
    public const string CollectibleLevel = "cl";
    public const string LimitLevelKey = "ll";
    public const string OptionKey = "o";
}

/// <summary>State of an item that is never saved.</summary>
public sealed class ItemRuntimeData
{
    /// <summary>Whether the stats are outdated; they are then recalculated at the end of the frame.</summary>
    public bool IsSpecDirty { get; internal set; }
}

/// <summary>
/// A piece of equipment that the player owns. Its setters check nothing: the upgrade tools decide what is allowed and what it costs. The
/// setters send their events even if the value stays the same.
/// </summary>
public sealed class Item : AbstractInstanceKeyValueBased<ItemFactory, Item, ItemDefinition>, IItemSnapshot, IGamePropertyOwner, IPingSender
{
    private readonly List<ItemOption> _options = [];

    public bool StandalonePropertiesInitialized { get; private set; }
    public bool RelativePropertiesInitialized { get; private set; }
    public bool IsInitialized { get; private set; }

    public ItemRuntimeData RuntimeData { get; } = new();

    /// <inheritdoc cref="ItemRuntimeData.IsSpecDirty"/>
    public bool IsSpecDirty => RuntimeData.IsSpecDirty;

    public GamePropertyCollection Specs { get; } = [];

    /// <summary>Saved options, including empty entries.</summary>
    public OptionData OptionData { get; } = new();

    public override IContext? Context => Definition.Context;
    public override bool IsPersistent => true;
    public override ItemFactory Factory => ItemFactory.Instance;

    public ItemCategory Category => Definition.category;
    /// <summary>Character to which the item belongs.</summary>
    public new CharacterDefinition? Owner => Definition.owner;
    public Tier? Tier => Definition.owner?.tier;
    public Race? Race => Definition.owner?.race;
    public Job? Job => Definition.owner?.job;
    public Element? Element => Definition.owner?.element;

    public bool IsFaved => GetBool(ItemSaveData.IsFavedKey, false);
    public int Level => GetInt(ItemSaveData.LevelKey, 0);
    public int LimitLevel => GetInt(ItemSaveData.LimitLevelKey, 0);
    public int Grade => GetInt(ItemSaveData.GradeKey, 0);
    /// <summary>
    /// Meant for a codex that counts by item. This game's codex consists of <see cref="Collectible"/>s, so nothing changes the value.
    /// </summary>
    public int CollectibleStack => GetInt(ItemSaveData.CollectibleStack, 0);
    /// <inheritdoc cref="CollectibleStack"/>
    public int CollectibleLevel => GetInt(ItemSaveData.CollectibleLevel, 0);
    public string OptionString => GetString(ItemSaveData.OptionKey, "");

    /// <summary>Options that apply. Empty entries are left out, so the indices differ from the saved ones.</summary>
    public IReadOnlyList<ItemOption> Options => _options;

    public void SetLevel(int newLevel)
    {
        int change = Store(ItemSaveData.LevelKey, newLevel, true);
        Announce(new ItemLevelUpEvent(Definition.owner?.Id ?? "", Category, Id, newLevel, change));
        PingSystem.Ping(this, new ItemLevelUpSideEffectEvent(Id));
        if (newLevel == 0) PingSystem.Ping(this, new ItemLevelResetEvent(Id));
    }

    public void SetGrade(int newGrade)
    {
        Store(ItemSaveData.GradeKey, newGrade, true);
        Announce(new ItemUpgradeEvent(Id, newGrade));
        PingSystem.Ping(this, new ItemLevelUpSideEffectEvent(Id));
    }

    public void SetLimitLevel(int newLevelPotential)
    {
        int change = Store(ItemSaveData.LimitLevelKey, newLevelPotential);
        Announce(new ItemLimitLevelUpEvent(Id, newLevelPotential, change));
    }

    public void SetFaved(bool value)
    {
        SetBool(ItemSaveData.IsFavedKey, value);
        SetDirty();
        Announce(new ItemFavedEvent(Id, value));
    }

    public void SetCollectibleStack(int value)
    {
        Store(ItemSaveData.CollectibleStack, value);
        Announce(new ItemCollectibleStackChangedEvent(Id, value));
    }

    public void SetCollectibleLevel(int newLevel)
    {
        int change = Store(ItemSaveData.CollectibleLevel, newLevel);
        Announce(new ItemCollectibleLevelUpEvent(Id, newLevel, change));
        PingSystem.Ping(this, new ItemCollectibleLevelUpSideEffectEvent(Id));
    }

    public void LevelUp(int amount = 1) => SetLevel(Level + amount);
    public void GradeUp(int amount = 1) => SetGrade(Grade + amount);
    public void LimitLevelUp(int amount = 1) => SetLimitLevel(LimitLevel + amount);
    public void CollectibleLevelUp(int amount = 1) => SetCollectibleLevel(CollectibleLevel + amount);

    /// <summary>Replaces the ids of the first entries. Favourite marks stay with their places.</summary>
    public void SetOptions(IReadOnlyList<string?> newOptionIds)
    {
        OptionData.Refresh(newOptionIds);
        SetString(ItemSaveData.OptionKey, OptionData.ToJson());
        RefreshOptions();
        SetDirty();
        Announce(new ItemOptionChangedEvent(Id));
    }

    public void SetOptionFav(int index, bool value)
    {
        if (index >= OptionData.Count) return;
        OptionData[index].isFaved = value;
        SetString(ItemSaveData.OptionKey, OptionData.ToJson());
        SetDirty();
        Announce(new ItemOptionFavedEvent(Id));
    }

    public void RefreshOptions()
    {
        _options.Clear();
        OptionData.FromJson(OptionString);
        foreach (var entry in OptionData.Data)
            if (!string.IsNullOrEmpty(entry.id) && ItemFactory.Instance.TryFindOption(entry.id, out var option)) _options.Add(option!);
    }

    public void RecalculateSpec()
    {
        Specs.Clear();
        foreach (var entry in Definition.specBase) Specs[entry.PropertyId] = GetSpecAt(entry, Level, Grade);
        RuntimeData.IsSpecDirty = false;
        PingSystem.Ping(this, new ItemRuntimeDataChangedEvent(Id));
    }

    public void SetSpecDirty() => RuntimeData.IsSpecDirty = true;

    /// <summary>Returns the value that a stat has at the given level and grade.</summary>
    public int GetSpecAt(GamePropertyAssetData entry, int level, int grade)
    {
        int atLevel = Grow(Definition.specBonusOnLevelUp, entry.PropertyId, entry.value, level);
        return Grow(Definition.specBonusOnGradeUp, entry.PropertyId, atLevel, grade);
    }

    public override void InitializeStandaloneProperties()
    {
        RefreshOptions();
        StandalonePropertiesInitialized = true;
    }

    public override void InitializeRelativeProperties() => RelativePropertiesInitialized = true;

    public override void CompleteProperties()
    {
        RecalculateSpec();
        IsInitialized = true;
    }

    protected override ItemDefinition GetDefinitionInternally(string definitionId) => ItemFactory.Instance.Definitions[definitionId];

    /// <summary>Recalculates outdated stats. Changed data isn't saved here, but with the storage at the next flush.</summary>
    protected override void OnLateFrame()
    {
        if (IsInitialized && IsSpecDirty) RecalculateSpec();
    }

    private static int Grow(GamePropertyPromotionData[] bonuses, string propertyId, int value, int times)
    {
        if (times <= 0) return value;
        foreach (var bonus in bonuses)
            if (bonus.PropertyId == propertyId) value = (int)MathF.Floor((bonus.factor * value - value) * times + value);
        return value;
    }

    /// <summary>Stores a value and returns by how much it has changed.</summary>
    private int Store(string key, int value, bool changesSpec = false)
    {
        int old = GetInt(key, 0);
        SetInt(key, value);
        if (changesSpec) RecalculateSpec();
        SetDirty();
        return value - old;
    }

    private void Announce<TEvent>(TEvent change)
    {
        PingSystem.Ping(this, change);
        PingSystem.Ping(this, new ItemSaveDataChangedEvent(Id));
    }
}
