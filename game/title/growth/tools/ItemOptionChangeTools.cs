/// <summary>Access to the options of items and to the draw of new ones.</summary>
public static class ItemOptionChangeTools
{
    private static ItemOptionTable Table => ItemOptionTable.Instance;

    public static int MaxOptionCount(IItemSnapshot? snapshot) => Table.MaxOptionCount;

    public static bool GetOptionChangeCurrency(IItemSnapshot? snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetPromotionCurrency(out currency);

    /// <summary>Returns the number of places that the item's grade allows.</summary>
    public static int OptionCount(IItemSnapshot snapshot) => Table.GetOptionCount(snapshot.Grade);

    /// <summary>Returns the lowest grade with that number of places; 0 if there is none.</summary>
    public static int GetGradeFor(int optionCount) => Table.GetGradeFor(optionCount);

    public static string OptionsClosedMessageKey(IItemSnapshot? snapshot) => Table.GetOptionsClosedMessageKey();

    public static string OptionsClosedMessageKey(ItemDefinition? definition) => Table.GetOptionsClosedMessageKey();

    public static string OptionsLockedMessageKey(IItemSnapshot? snapshot) => Table.GetOptionsLockedMessageKey();

    public static string OptionsLockedMessageKey(ItemDefinition? definition) => Table.GetOptionsLockedMessageKey();

    public static int GetOptionChangeCost(Item item) => Table.GetPromotionCost(item);

    public static bool CheckOptionChangeCost(Item item) => Table.CheckPromotionCost(item);

    public static int ChangeableOptionCount(Item item) => Table.GetChangeableOptionCount(item);

    public static bool CanOptionChange(Item item) => Table.CanPromote(item);

    /// <summary>
    /// Returns whether the player can pay for a draw that fills only empty places, so that no option is replaced by a worse one.
    /// </summary>
    public static bool CanFillOptions(Item item) => CanOptionChange(item) && item.OptionData.Data.Take(OptionCount(item)).All(static o => o.isFaved || string.IsNullOrEmpty(o.id));

    public static bool TryOptionChange(Item item, out string message) => Table.TryPromote(item, out message);
}
