namespace Stellan.Beta;

public readonly record struct UICraftRegistry(SceneObject Prefab, List<ItemCraftWrapper> data, Action? action) : IUICanvasRegistry
{
    public UICraftRegistry(SceneObject prefab, Action? action) : this(prefab, new List<AbstractWrapper>(), action) { }

    public UICraftRegistry(SceneObject prefab, AbstractWrapper wrapper, Action? action) : this(prefab, [wrapper], action) { }

    /// <summary>Creates the parameters from the items among the things that the player gets.</summary>
    public UICraftRegistry(SceneObject prefab, List<AbstractWrapper> wrappers, Action? action) : this(prefab, [.. wrappers.OfType<ItemCraftWrapper>()], action) { }
}

/// <summary>Reveals new weapons and armour. An item has the tier of the character for whom it is made.</summary>
public sealed class UICraftDisplay : AbstractRevealDisplay<UICraftDisplay, UICraftRegistry, ItemCraftWrapper, UICraftDisplayItem>
{
    protected override IReadOnlyList<ItemCraftWrapper> Wrappers => Registry.data;

    protected override Action? OnClosed => Registry.action;

    public static bool IsSkippable(ItemCraftWrapper wrapper) => CanSkip(wrapper, LevelOf(wrapper));

    protected override int GetTierLevel(ItemCraftWrapper wrapper) => LevelOf(wrapper);

    private static int LevelOf(ItemCraftWrapper wrapper) => wrapper.definition?.owner?.tier?.level ?? 0;
}

/// <summary>The card for items of one tier.</summary>
public sealed class UICraftDisplayItem : AbstractDuplicableCard<ItemCraftWrapper>
{
    /// <summary>Provides the item to the card. When left out, the one on the same object.</summary>
    [Authored] public ItemContextHolder? contextHolder;

    /// <summary>Says what a new item gives. Hidden for a second one.</summary>
    [Authored(Required = true)] public SceneObject use;

    public ItemDefinition? Definition => contextHolder!.Definition;

    protected override void OnReset() => contextHolder ??= Get<ItemContextHolder>();

    /// <summary>
    /// Shows the item. A new one already belongs to the player, and shows what it gives. A second one is shown as it was made, not with the
    /// player's upgrades of the first.
    /// </summary>
    protected override void SetContext(ItemCraftWrapper wrapper)
    {
        use.ActiveSelf = !wrapper.isDuplicate;
        if (!wrapper.isDuplicate && ItemFactory.Instance.Instances.TryGetValue(wrapper.definition!.Id, out var item)) contextHolder!.SetContext(item);
        else contextHolder!.SetContext(wrapper.definition, wrapper.grade, 0);
    }
}
