namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>
/// Draws the options of items anew. The item's grade opens places; locked places keep their option and make the draw dearer.
/// </summary>
public sealed class ItemOptionTable : Component
{
    /// <summary>Can't be paid.</summary>
    private const int Impossible = int.MaxValue;

    /// <summary>What drawing new options costs.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    /// <summary>Which grades open how many places.</summary>
    [Authored(Required = true)] public ItemOptionConditionData[] conditions = [];

    /// <summary>The price for no locked place, for one, and so on.</summary>
    [Authored] public ItemOptionCostData[] costs = [];

    /// <summary>Said when the grade opens no place.</summary>
    [Authored] public string isOptionsClosedMessageKey = "System.Item.OptionsClosed";

    /// <summary>Said when all open places are locked.</summary>
    [Authored] public string isOptionsLockedMessageKey = "System.Item.OptionsLocked";

    static ItemOptionTable() => World.Resetting += static () => Instance = null!;

    public static ItemOptionTable Instance { get; private set; } = null!;

    public int MaxOptionCount => conditions.Max(static c => c.count);

    public string GetOptionsClosedMessageKey() => isOptionsClosedMessageKey;

    public string GetOptionsLockedMessageKey() => isOptionsLockedMessageKey;

    public bool GetPromotionCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(promotionCurrency, out currency);

    public int GetOptionCount(int grade) => conditions.Where(c => c.grade <= grade).Select(static c => c.count).DefaultIfEmpty().Max();

    /// <summary>The lowest grade with that many places; 0 when there is none.</summary>
    public int GetGradeFor(int optionCount) => conditions.Where(c => c.count >= optionCount).Select(static c => c.grade).DefaultIfEmpty().Min();

    public int GetPromotionCost(Item item)
    {
        var (open, locked) = Count(item);
        return open == 0 ? 0 : locked >= open || locked >= costs.Length ? Impossible : costs[locked].Cost;
    }

    /// <summary>True without a currency: the draw itself says what is wrong.</summary>
    public bool CheckPromotionCost(Item item) => !GetPromotionCurrency(out var currency) || CurrencyTools.IsConsumable(currency, GetPromotionCost(item));

    public int GetChangeableOptionCount(Item item)
    {
        var (open, locked) = Count(item);
        return open - locked;
    }

    public bool CanPromote(Item item) => GetChangeableOptionCount(item) > 0 && CheckPromotionCost(item);

    public bool TryPromote(Item item, out string message)
    {
        if (!GetPromotionCurrency(out var currency)) throw new InvalidOperationException($"[ItemOptionTable.TryPromote] promotion currency not found; Item = {item.Id}");
        var (open, locked) = Count(item);
        message = open == 0 ? isOptionsClosedMessageKey : locked >= open ? isOptionsLockedMessageKey : "";
        if (message != "" || !Payment.TryPay(out message, (currency, GetPromotionCost(item)))) return false;
        string?[] ids = new string?[MaxOptionCount];
        for (int i = 0; i < open; i++) ids[i] = item.OptionData[i].isFaved ? item.OptionData[i].id : ItemFactory.Instance.PickOption()?.Id;
        item.SetOptions(ids);
        return true;
    }

    protected override void OnCreate() => Instance = this;

    /// <summary>Open and locked places. Gives the item its empty ones; these can't be locked.</summary>
    private (int Open, int Locked) Count(Item item)
    {
        for (int i = 0; i < MaxOptionCount; i++)
        {
            if (item.OptionData.Count <= i) item.OptionData.Add(new OptionData.Option());
            if (string.IsNullOrEmpty(item.OptionData[i].id)) item.OptionData[i].isFaved = false;
        }
        int open = GetOptionCount(item.Grade);
        return (open, item.OptionData.Data.Take(open).Count(static o => o.isFaved));
    }
}

/// <summary>From a grade on, so many places are open.</summary>
public sealed class ItemOptionConditionData
{
    /// <summary>The item's grade from which they are open.</summary>
    [Authored(Min = 0)] public int grade;

    /// <summary>How many options an item can have from then on.</summary>
    [Authored(Min = 0)] public int count;
}

/// <summary>The price of one draw.</summary>
public sealed class ItemOptionCostData
{
    /// <summary>A note of how many places are locked; the order of the entries counts.</summary>
    [Authored] public int OptionAmount;

    /// <summary>What one draw costs.</summary>
    [Authored(Min = 0)] public int Cost;
}
