namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All equipment of the player, and the options that equipment can have.</summary>
public sealed class ItemFactory : AbstractInstanceFactoryKeyValueBased<ItemFactory, Item, ItemDefinition>, IPingSender
{
    /// <summary>Options that items can draw.</summary>
    [Authored] public ItemOption[] availableOptions = [];

    public override string TableName => "Items";

    public IReadOnlyList<int> AvailableOptionWeights { get; private set; } = [];

    /// <summary>Draws an option by its weight.</summary>
    public ItemOption? PickOption() => SimpleCollectionTools.Pick(availableOptions, AvailableOptionWeights);

    public bool TryFindOption(string id, out ItemOption? option) => (option = Array.Find(availableOptions, o => o.Id == id)) != null;

    /// <summary>
    /// Returns the stats that an item would have. Each step is rounded, so that previews show whole numbers; owned items round only once.
    /// </summary>
    public Dictionary<string, int> GetItemSpec(IItemSnapshot snapshot)
    {
        var spec = new Dictionary<string, int>(StringComparer.Ordinal);
        foreach (var entry in snapshot.Definition.specBase) spec[entry.PropertyId] = entry.value;
        if (snapshot.Level > 0) Grow(snapshot.Definition.specBonusOnLevelUp, snapshot.Level);
        if (snapshot.Grade > 0) Grow(snapshot.Definition.specBonusOnGradeUp, snapshot.Grade);
        return spec;

        void Grow(GamePropertyPromotionData[] bonuses, int times)
        {
            foreach (var bonus in bonuses)
                if (spec.TryGetValue(bonus.PropertyId, out int value)) spec[bonus.PropertyId] = value + times * ((int)MathF.Round(bonus.factor * value) - value);
        }
    }

    protected override void OnAwake() => AvailableOptionWeights = Array.ConvertAll(availableOptions, static o => o.weight);

    protected override void FilterCreatedInstance(Item item)
    {
        item.Save();
        if (item.Category == ItemCategory.Artifact) PingSystem.Ping(this, new ArtifactCreatedEvent(item.Id, item.Level));
        else PingSystem.Ping(this, new ItemCreatedEvent(item.Id, item.Level, item.Grade));
        PingSystem.Ping(this, new CollectibleStackAddRequest(item.Id));
    }

    protected override void FilterDisposingInstance(Item item)
    {
        if (item.Category == ItemCategory.Artifact) PingSystem.Ping(this, new ArtifactDisposedEvent(item.Id, item.Level));
        else PingSystem.Ping(this, new ItemDisposedEvent(item.Id, item.Level, item.Grade));
    }
}
