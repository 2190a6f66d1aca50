namespace Stellan.Beta;

/// <summary>Reckons beforehand what raising many things takes: each price is put aside before the next one is looked at.</summary>
public sealed class RiseBill
{
    private readonly Dictionary<Currency, int> _sums = [];
    private readonly HashSet<object> _risen = [];

    public IReadOnlyCollection<object> Risen => _risen;

    /// <summary>Of these it takes something, the largest amount first.</summary>
    public IEnumerable<Currency> Currencies => _sums.Where(static s => s.Value > 0).OrderByDescending(static s => s.Value).Select(static s => s.Key);

    /// <summary>What part of all that there is of a currency it takes: the largest, from 0 to 1. Gold and echoes have no other common measure.</summary>
    public double Share => _sums.Max(static s => (double)s.Value / Math.Max(s.Key.Amount, 1));

    public int CountOf(Currency currency) => _sums.GetValueOrDefault(currency);

    /// <summary>So much of the currency the player still has to get.</summary>
    public int CountLack(Currency currency) => Math.Max(0, CountOf(currency) - currency.Amount);

    /// <summary>Of these too little is there.</summary>
    public IEnumerable<Currency> Lacks => _sums.Keys.Where(c => CountLack(c) > 0);

    public bool HasRisen(object thing) => _risen.Contains(thing);

    /// <summary>The currency of which it takes most days' supply; endless where luck has to bring what lacks.</summary>
    public (Currency Currency, double Days) FindSlowest() => _sums.Keys.Select(c => (c, Days: CountDays(c))).MaxBy(static s => s.Days);

    /// <summary>The same of those that aren't there; null when nothing is missing.</summary>
    public Currency? FindLack() => Lacks.MaxBy(CountDays);

    /// <summary>One step of that thing; false when too little is left for it.</summary>
    public bool TryAdd(object thing, params (Currency? Currency, int Cost)[] prices)
    {
        return Array.TrueForAll(prices, p => p.Currency != null && CurrencyTools.IsConsumable(p.Currency, _sums.GetValueOrDefault(p.Currency) + p.Cost)) && Add(thing, prices);
    }

    /// <summary>The same, whether or not it can be paid; false for a currency that the game doesn't have.</summary>
    public bool Add(object thing, params (Currency? Currency, int Cost)[] prices)
    {
        if (Array.Exists(prices, static p => p.Currency == null)) return false;
        foreach (var (currency, cost) in prices) _sums[currency!] = _sums.GetValueOrDefault(currency!) + cost;
        _risen.Add(thing);
        return true;
    }

    /// <summary>The sums in the player's words, the largest first. No line breaks inside one of them.</summary>
    public override string ToString() => string.Join(", ", Currencies.Select(c => CurrencyWords.Write(c.Definition, _sums[c]).Replace(' ', '\u00A0')));

    private double CountDays(Currency currency) => DailySupply.Of(currency) is > 0 and var supply ? CountOf(currency) / supply : CountLack(currency) == 0 ? 0 : double.PositiveInfinity;
}
