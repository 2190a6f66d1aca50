namespace Stellan.DataBind;

/// <summary>A place for a random bonus of an item. Created anew for each new bonus.</summary>
public sealed class ItemOptionContext() : InstanceContext<ItemOptionContext, Item>(Table)
{
    private static readonly ContextTable<ItemOptionContext> Table = new()
    {
        Constants =
        {
            { "NameKey", static c => c._option?.NameKey ?? "" },
            { "Value", static c => c._option?.Factor ?? 0 },
            { "TierLevel", static c => c._option?.tier?.level ?? 0 },
        },
        Values =
        {
            { "IsEmpty", static c => c._option == null },
            { "IsFaved", static c => c._option != null && c.Owned.OptionData[c.Index].isFaved },
        },
        Actions =
        {
            { "ToggleFaved", static c => c.Owned.SetOptionFav(c.Index, !c.Owned.OptionData[c.Index].isFaved) },
        },
    };

    private ItemOption? _option;

    public int Index { get; private set; } = -1;

    public void Initialize(Item item, int index)
    {
        Index = index;
        Initialize(item);
    }

    public override void Initialize(Item item)
    {
        Instance = item;
        // A bonus that no longer exists in the game is shown as an empty place.
        if (item.OptionData[Index].id is { Length: > 0 } id) ItemFactory.Instance.TryFindOption(id, out _option);
        Refresh();
        Follow<ItemOptionFavedEvent>(ID, static e => e.ItemId);
    }

    public override void Deinitialize()
    {
        base.Deinitialize();
        Index = -1;
    }
}
