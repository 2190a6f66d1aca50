namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Prices and limits of an item's grades. Each row is for one grade and one group of the owners' tiers.</summary>
public sealed class ItemGradeTable : RowTable<ItemGradeTable, ItemGradeTableRow>
{
    /// <summary>Currency that pays for each grade, in addition to the item's own currency and its owner's.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    /// <summary>Limits of each grade, starting with grade 0.</summary>
    [Authored] public ItemGradeDefinition[] definitions = [];

    /// <summary>Text key of the message for an item without grades.</summary>
    [Authored] public string hasNoGradeMessageKey = "System.Item.HasNoGrade";

    /// <summary>Text key of the message at the highest grade.</summary>
    [Authored] public string gradeMaxMessageKey = "System.Item.GradeMax";

    public string GetHasNoGradeMessageKey() => hasNoGradeMessageKey;

    public string GetGradeMaxMessageKey() => gradeMaxMessageKey;

    public int GetGradeMax() => definitions.Length - 1;

    public bool IsGradeMax(int grade) => grade >= GetGradeMax();

    public Sprite? GetIcon(int grade) => definitions[grade].Icon;

    public int GetLimitLevelLimit(int grade) => definitions[grade].LimitLevelLimit;

    public bool GetStaticPromotionCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(promotionCurrency, out currency);

    /// <summary>Finds the item's own currency.</summary>
    public bool GetContextualPromotionCurrency00(IItemSnapshot item, [NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(item.Definition.CurrencyEquivalent, out currency);

    /// <summary>Finds the currency of the item's owner.</summary>
    public bool GetContextualPromotionCurrency01(IItemSnapshot item, [NotNullWhen(true)] out Currency? currency) =>
        Payment.TryFindCurrency(item.Definition.owner?.CurrencyEquivalent, out currency);

    public int GetStaticPromotionCost(int grade) => SheetObjects.First(r => r.Grade == grade).StaticCost;

    public int GetContextualPromotionCost00(int grade, IItemSnapshot item) => FindRow(grade, item).ContextualCost_00;

    public int GetContextualPromotionCost01(int grade, IItemSnapshot item) => FindRow(grade, item).ContextualCost_01;

    /// <summary>Returns the sum of the prices for this grade and all higher ones, in the owner's currency.</summary>
    public int SumContextualPromotionCosts01(int grade, ItemDefinition item) =>
        SheetObjects.Where(r => r.Grade >= grade && r.TierGroupName == item.owner!.tier!.groupId).Sum(static r => r.ContextualCost_01);

    public bool CheckStaticPromotionCost(int grade) => GetStaticPromotionCurrency(out var currency) && CurrencyTools.IsConsumable(currency, GetStaticPromotionCost(grade));

    public bool CheckContextualPromotionCost00(int grade, IItemSnapshot item) =>
        GetContextualPromotionCurrency00(item, out var currency) && CurrencyTools.IsConsumable(currency, GetContextualPromotionCost00(grade, item));

    public bool CheckContextualPromotionCost01(int grade, IItemSnapshot item) =>
        GetContextualPromotionCurrency01(item, out var currency) && CurrencyTools.IsConsumable(currency, GetContextualPromotionCost01(grade, item));

    public bool CanStaticPromote(int grade) => !IsGradeMax(grade) && CheckStaticPromotionCost(grade);

    public bool CanContextualPromote00(int grade, IItemSnapshot item) => !IsGradeMax(grade) && CheckContextualPromotionCost00(grade, item);

    public bool CanContextualPromote01(int grade, IItemSnapshot item) => !IsGradeMax(grade) && CheckContextualPromotionCost01(grade, item);

    public bool TryPromote(Item item, out string message)
    {
        if (!GetStaticPromotionCurrency(out var common)) throw NotFound("static promotion currency", item);
        if (!GetContextualPromotionCurrency00(item, out var own)) throw NotFound("contextual promotion currency (item equivalent)", item);
        if (!GetContextualPromotionCurrency01(item, out var owners)) throw NotFound("contextual promotion currency (owner equivalent)", item);
        int grade = item.Grade;
        if (IsGradeMax(grade))
        {
            message = gradeMaxMessageKey;
            return false;
        }
        if (!Payment.TryPay(out message, (common, GetStaticPromotionCost(grade)), (own, GetContextualPromotionCost00(grade, item)), (owners, GetContextualPromotionCost01(grade, item)))) return false;
        item.GradeUp();
        return true;
    }

    /// <summary>Returns what a further copy with that grade is worth, in the item's own currency.</summary>
    public int GetSalvageAmount(int grade, IItemSnapshot item) => FindRow(grade, item).SalvageAmount;

    private static InvalidOperationException NotFound(string what, Item item) => new($"[ItemGradeTable.TryPromote] {what} not found; Item = {item.Id}");

    private ItemGradeTableRow FindRow(int grade, IItemSnapshot item) => SheetObjects.First(r => r.Grade == grade && r.TierGroupName == item.Definition.owner!.tier!.groupId);
}

/// <summary>The limits of one grade.</summary>
public sealed class ItemGradeDefinition
{
    /// <summary>Icon of the grade beside the item.</summary>
    [Authored] public Sprite? Icon;

    /// <summary>Highest limit level at this grade.</summary>
    [Authored] public int LimitLevelLimit;
}

public sealed class ItemGradeTableRow
{
    public int Grade;
    public string TierGroupName = "";
    public int StaticCost;
    public int ContextualCost_00;
    public int ContextualCost_01;
    public int SalvageAmount;
}
