namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>
/// Draws new options for items. The item's grade determines the number of places. Locked places keep their options and make the draw more
/// expensive.
/// </summary>
public sealed class ItemOptionTable : Component
{
    /// <summary>Price that nobody can pay, for a draw that isn't possible.</summary>
    private const int Impossible = int.MaxValue;

    /// <summary>Currency that pays for new options.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    /// <summary>Number of places by grade.</summary>
    [Authored(Required = true)] public ItemOptionConditionData[] conditions = [];

    /// <summary>Prices by the number of locked places, starting with none.</summary>
    [Authored] public ItemOptionCostData[] costs = [];

    /// <summary>Text key of the message when the grade allows no options.</summary>
    [Authored] public string isOptionsClosedMessageKey = "System.Item.OptionsClosed";

    /// <summary>Text key of the message when all places are locked.</summary>
    [Authored] public string isOptionsLockedMessageKey = "System.Item.OptionsLocked";

    static ItemOptionTable() => World.Resetting += static () => Instance = null!;

    public static ItemOptionTable Instance { get; private set; } = null!;

    public int MaxOptionCount => conditions.Max(static c => c.count);

    public string GetOptionsClosedMessageKey() => isOptionsClosedMessageKey;

    public string GetOptionsLockedMessageKey() => isOptionsLockedMessageKey;

    public bool GetPromotionCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(promotionCurrency, out currency);

    public int GetOptionCount(int grade) => conditions.Where(c => c.grade <= grade).Select(static c => c.count).DefaultIfEmpty().Max();

    /// <summary>Returns the lowest grade with that number of places; 0 if there is none.</summary>
    public int GetGradeFor(int optionCount) => conditions.Where(c => c.count >= optionCount).Select(static c => c.grade).DefaultIfEmpty().Min();

    public int GetPromotionCost(Item item)
    {
        var (open, locked) = Count(item);
        return open == 0 ? 0 : locked >= open || locked >= costs.Length ? Impossible : costs[locked].Cost;
    }

    /// <summary>
    /// Returns whether the player can pay for a draw. Also true if there is no currency, because the draw itself then reports the error.
    /// </summary>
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

    /// <summary>
    /// Returns the number of open places and how many of them are locked. Adds missing places to the item and unlocks empty ones, which
    /// can't be locked.
    /// </summary>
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

/// <summary>The number of places from a grade on.</summary>
public sealed class ItemOptionConditionData
{
    /// <summary>Grade of the item from which the number applies.</summary>
    [Authored(Min = 0)] public int grade;

    /// <summary>Number of options that an item can have from that grade on.</summary>
    [Authored(Min = 0)] public int count;
}

/// <summary>The price of one draw.</summary>
public sealed class ItemOptionCostData
{
    /// <summary>Number of locked places, as a note for authors. Only the order of the entries counts.</summary>
    [Authored] public int OptionAmount;

    /// <summary>Price of one draw.</summary>
    [Authored(Min = 0)] public int Cost;
}
