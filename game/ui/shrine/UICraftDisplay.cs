namespace Stellan.Beta;

public readonly record struct UICraftRegistry(SceneObject Prefab, List<ItemCraftWrapper> data, Action? action) : IUICanvasRegistry
{
    public UICraftRegistry(SceneObject prefab, Action? action) : this(prefab, new List<AbstractWrapper>(), action) { }

    public UICraftRegistry(SceneObject prefab, AbstractWrapper wrapper, Action? action) : this(prefab, [wrapper], action) { }

    /// <summary>Takes the items out of what was granted.</summary>
    public UICraftRegistry(SceneObject prefab, List<AbstractWrapper> wrappers, Action? action) : this(prefab, [.. wrappers.OfType<ItemCraftWrapper>()], action) { }
}

/// <summary>Reveals new weapons and armour. Their tier is that of the character they are made for.</summary>
public sealed class UICraftDisplay : AbstractRevealDisplay<UICraftDisplay, UICraftRegistry, ItemCraftWrapper, UICraftDisplayItem>
{
    protected override IReadOnlyList<ItemCraftWrapper> Wrappers => Registry.data;

    protected override Action? OnClosed => Registry.action;

    public static bool IsSkippable(ItemCraftWrapper wrapper) => CanSkip(wrapper, LevelOf(wrapper));

    protected override int GetTierLevel(ItemCraftWrapper wrapper) => LevelOf(wrapper);

    private static int LevelOf(ItemCraftWrapper wrapper) => wrapper.definition?.owner?.tier?.level ?? 0;
}

/// <summary>The card of one tier.</summary>
public sealed class UICraftDisplayItem : AbstractDuplicableCard<ItemCraftWrapper>
{
    /// <summary>Shows the item to the card; the one on the same object when left out.</summary>
    [Authored] public ItemContextHolder? contextHolder;

    /// <summary>Says what a new one gives.</summary>
    [Authored(Required = true)] public SceneObject use;

    public ItemDefinition? Definition => contextHolder!.Definition;

    protected override void OnReset() => contextHolder ??= Get<ItemContextHolder>();

    /// <summary>A new one is the player's already and tells what it gives. A second one is shown as it came, not as what he has made of the first.</summary>
    protected override void SetContext(ItemCraftWrapper wrapper)
    {
        use.ActiveSelf = !wrapper.isDuplicate;
        if (!wrapper.isDuplicate && ItemFactory.Instance.Instances.TryGetValue(wrapper.definition!.Id, out var item)) contextHolder!.SetContext(item);
        else contextHolder!.SetContext(wrapper.definition, wrapper.grade, 0);
    }
}
