/// <summary>Access to the grades of items, which cost a common currency, the item's own and its owner's.</summary>
public static class ItemGradeUpTools
{
    private static ItemGradeTable Table => ItemGradeTable.Instance;

    public static bool IsGradeMax(IItemSnapshot snapshot) => Table.IsGradeMax(snapshot.Grade);

    /// <summary>
    /// The snapshot isn't read and may be null. The two contextual currencies do depend on the
    /// item.
    /// </summary>
    public static bool GetStaticUpgradeCurrency(IItemSnapshot? snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetStaticPromotionCurrency(out currency);

    /// <summary>
    /// The grade alone decides this price, so items of the same grade share it.
    /// </summary>
    public static int GetStaticUpgradeCost(IItemSnapshot snapshot) => Table.GetStaticPromotionCost(snapshot.Grade);

    public static bool CheckStaticUpgradeCost(IItemSnapshot snapshot) => Table.CheckStaticPromotionCost(snapshot.Grade);

    /// <summary>
    /// The suffix 00 stands for the item's own currency and 01 for its owner's, as GetSteps shows.
    /// The same pairing holds for the prices and checks, so a currency must be combined with the
    /// price of the same suffix.
    /// </summary>
    public static bool GetContextualUpgradeCurrency00(IItemSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetContextualPromotionCurrency00(snapshot, out currency);

    public static int GetContextualUpgradeCost00(IItemSnapshot snapshot) => Table.GetContextualPromotionCost00(snapshot.Grade, snapshot);

    public static bool CheckContextualUpgradeCost00(IItemSnapshot snapshot) => Table.CheckContextualPromotionCost00(snapshot.Grade, snapshot);

    public static bool GetContextualUpgradeCurrency01(IItemSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetContextualPromotionCurrency01(snapshot, out currency);

    public static int GetContextualUpgradeCost01(IItemSnapshot snapshot) => Table.GetContextualPromotionCost01(snapshot.Grade, snapshot);

    public static bool CheckContextualUpgradeCost01(IItemSnapshot snapshot) => Table.CheckContextualPromotionCost01(snapshot.Grade, snapshot);

    /// <summary>Returns the prices of all steps from the current grade to the highest one.</summary>
    public static IEnumerable<(Currency? Currency, int Cost)[]> GetSteps(IItemSnapshot snapshot)
    {
        // Runs when a caller starts to enumerate, not when GetSteps is called. The currencies stay
        // the same for all steps and are therefore looked up once. The results are ignored, so an
        // entry can carry null for a currency that wasn't found, while its price is still listed.
        GetStaticUpgradeCurrency(snapshot, out var common);
        GetContextualUpgradeCurrency00(snapshot, out var own);
        GetContextualUpgradeCurrency01(snapshot, out var owners);
        // The price belongs to the grade being left: with 4 as the highest grade, an item of grade
        // 2 yields the steps for 2 and 3. At the highest grade nothing is yielded, so callers
        // can't count on a first element.
        for (int grade = snapshot.Grade; !Table.IsGradeMax(grade); grade++)
            yield return [(common, Table.GetStaticPromotionCost(grade)), (own, Table.GetContextualPromotionCost00(grade, snapshot)), (owners, Table.GetContextualPromotionCost01(grade, snapshot))];
    }

    /// <summary>
    /// All three currencies must pass, and the first refusal ends the evaluation. The result
    /// doesn't tell which one failed; the separate checks do.
    /// </summary>
    public static bool CanUpgrade(IItemSnapshot snapshot) =>
        Table.CanStaticPromote(snapshot.Grade) && Table.CanContextualPromote00(snapshot.Grade, snapshot) && Table.CanContextualPromote01(snapshot.Grade, snapshot);

    public static int GetSalvageAmount(IItemSnapshot snapshot) => Table.GetSalvageAmount(snapshot.Grade, snapshot);

    /// <summary>
    /// The given grade replaces the snapshot's, but the snapshot is still passed on because the
    /// amount depends on the item as well.
    /// </summary>
    public static int GetSalvageAmount(IItemSnapshot snapshot, int grade) => Table.GetSalvageAmount(grade, snapshot);

    public static string HasNoGradesMessageKey(ItemDefinition? definition) => Table.GetHasNoGradeMessageKey();

    public static string GradeMaxMessageKey(ItemDefinition? definition) => Table.GetGradeMaxMessageKey();

    /// <summary>
    /// Takes the item itself instead of a snapshot, because a successful upgrade changes it. A
    /// snapshot taken earlier may then show the old grade.
    /// </summary>
    public static bool TryUpgrade(Item item, out string message) => Table.TryPromote(item, out message);
}
