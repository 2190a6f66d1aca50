namespace Stellan.Beta;

/// <summary>
/// The steps of "Raise all": as many as the player can pay for, in the order of the list. The question describes the plan, and after the
/// answer exactly these steps are carried out, even if the player has received more in the meantime.
/// </summary>
public sealed class RisePlan
{
    private readonly List<Step> _steps = [];

    /// <summary>The cost of the plan, and of what the player will need afterwards.</summary>
    private readonly RiseBill _purse = new();

    /// <summary>The cost of the plan.</summary>
    public RiseBill Bill { get; } = new();

    /// <summary>Returns a hero's battle score after the plan has been carried out. Null if the plan changes no scores.</summary>
    public Func<Character, int>? ScoreOf { get; set; }

    /// <summary>Adds one step for a hero or an item. Returns false if too little is left to pay for it.</summary>
    public bool TryAdd(IIdentifiable thing, Func<bool> raise, params (Currency? Currency, int Cost)[] prices)
    {
        if (!_purse.TryAdd(thing, prices)) return false;
        Bill.Add(thing, prices);
        _steps.Add(new Step(thing, raise, prices));
        return true;
    }

    /// <summary>
    /// Reserves the price of something that the player can buy for the hero or the item afterwards. Returns false if too little is left.
    /// </summary>
    public bool TryForesee(IIdentifiable thing, params (Currency? Currency, int Cost)[] prices) => _purse.TryAdd(thing, prices);

    /// <summary>Carries out the steps, and returns the heroes or items that have risen, with the number of their steps.</summary>
    public List<KeyValuePair<IIdentifiable, int>> CarryOut() => [.. _steps.Where(static s => s.Raise()).CountBy(static s => s.Thing)];

    /// <summary>
    /// Returns how much of the currency would be missing for another upgrade afterwards. 0 if the plan takes none of the currency, or
    /// includes that upgrade.
    /// </summary>
    public int CountLack(PartyRise other, Currency currency)
    {
        if (Bill.CountOf(currency) == 0) return 0;
        var same = _steps.Find(s => s.Thing == other.Thing && Array.TrueForAll(s.Prices, p => other.Bill.CountOf(p.Currency!) >= p.Cost));
        int paid = same?.Prices.Where(p => p.Currency == currency).Sum(static p => p.Cost) ?? 0;
        return Math.Max(0, other.Bill.CountOf(currency) - paid - (currency.Amount - Bill.CountOf(currency)));
    }

    private sealed record Step(IIdentifiable Thing, Func<bool> Raise, (Currency? Currency, int Cost)[] Prices);
}
