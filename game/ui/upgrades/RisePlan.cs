namespace Stellan.Beta;

/// <summary>What "Raise all" does: as many steps as the currencies pay for, in the list's order. The question tells of it, and after the answer nothing else rises, whatever has come in meanwhile.</summary>
public sealed class RisePlan
{
    private readonly List<Step> _steps = [];

    /// <summary>What it takes, and what the player will need after that.</summary>
    private readonly RiseBill _purse = new();

    /// <summary>All that it takes.</summary>
    public RiseBill Bill { get; } = new();

    /// <summary>What a hero is worth once it is done; null where that changes nobody's score.</summary>
    public Func<Character, int>? ScoreOf { get; set; }

    /// <summary>One more step of that hero or item; false when too little is left for it.</summary>
    public bool TryAdd(IIdentifiable thing, Func<bool> raise, params (Currency? Currency, int Cost)[] prices)
    {
        if (!_purse.TryAdd(thing, prices)) return false;
        Bill.Add(thing, prices);
        _steps.Add(new Step(thing, raise, prices));
        return true;
    }

    /// <summary>Something that the player can buy for that hero or item afterwards; false when too little is left.</summary>
    public bool TryForesee(IIdentifiable thing, params (Currency? Currency, int Cost)[] prices) => _purse.TryAdd(thing, prices);

    /// <summary>Answers who or what has risen.</summary>
    public List<IIdentifiable> CarryOut() => [.. _steps.Where(static s => s.Raise()).Select(static s => s.Thing).Distinct()];

    /// <summary>So much of the currency would be missing for another step afterwards; 0 when this takes none of it, or takes that very step.</summary>
    public int CountLack(PartyRise other, Currency currency)
    {
        if (Bill.CountOf(currency) == 0) return 0;
        var same = _steps.Find(s => other.Bill.HasRisen(s.NameKey) && Array.TrueForAll(s.Prices, p => other.Bill.CountOf(p.Currency!) >= p.Cost));
        int paid = same?.Prices.Where(p => p.Currency == currency).Sum(static p => p.Cost) ?? 0;
        return Math.Max(0, other.Bill.CountOf(currency) - paid - (currency.Amount - Bill.CountOf(currency)));
    }

    private sealed record Step(IIdentifiable Thing, Func<bool> Raise, (Currency? Currency, int Cost)[] Prices)
    {
        /// <summary>What other bills know it by.</summary>
        public string NameKey => Thing is Item item ? item.Definition.NameKey : ((Character)Thing).Definition.NameKey;
    }
}
