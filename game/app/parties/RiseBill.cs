namespace Stellan.Beta;

/// <summary>
/// Adds up what it costs to raise several things, before any of them is raised. Each price is reserved before the next one is checked.
/// </summary>
public sealed class RiseBill
{
    private readonly Dictionary<Currency, int> _sums = [];
    private readonly HashSet<object> _risen = [];

    public IReadOnlyCollection<object> Risen => _risen;

    /// <summary>The currencies that the bill takes, the largest amount first.</summary>
    public IEnumerable<Currency> Currencies => _sums.Where(static s => s.Value > 0).OrderByDescending(static s => s.Value).Select(static s => s.Key);

    /// <summary>
    /// The largest part that the bill takes of what the player has of a currency, where 1 stands for all of it. Gold and echoes have no
    /// other common measure.
    /// </summary>
    public double Share => _sums.Max(static s => (double)s.Value / Math.Max(s.Key.Amount, 1));

    public int CountOf(Currency currency) => _sums.GetValueOrDefault(currency);

    /// <summary>Returns how much of the currency the player still has to get.</summary>
    public int CountLack(Currency currency) => Math.Max(0, CountOf(currency) - currency.Amount);

    /// <summary>The currencies of which the player has too little.</summary>
    public IEnumerable<Currency> Lacks => _sums.Keys.Where(c => CountLack(c) > 0);

    public bool HasRisen(object thing) => _risen.Contains(thing);

    /// <summary>
    /// Returns the currency of which the bill takes the supply of most days, and the number of days. The number is infinite if something is
    /// missing that comes only by luck.
    /// </summary>
    public (Currency Currency, double Days) FindSlowest() => _sums.Keys.Select(c => (c, Days: CountDays(c))).MaxBy(static s => s.Days);

    /// <summary>Returns the missing currency that takes most days to collect, or null if nothing is missing.</summary>
    public Currency? FindLack() => Lacks.MaxBy(CountDays);

    /// <summary>Adds one step for the thing. Returns false if too little is left to pay for it.</summary>
    public bool TryAdd(object thing, params (Currency? Currency, int Cost)[] prices)
    {
        return Array.TrueForAll(prices, p => p.Currency != null && CurrencyTools.IsConsumable(p.Currency, _sums.GetValueOrDefault(p.Currency) + p.Cost)) && Add(thing, prices);
    }

    /// <summary>
    /// Adds one step for the thing, whether or not the player can pay for it. Returns false if the game doesn't have one of the currencies.
    /// </summary>
    public bool Add(object thing, params (Currency? Currency, int Cost)[] prices)
    {
        if (Array.Exists(prices, static p => p.Currency == null)) return false;
        foreach (var (currency, cost) in prices) _sums[currency!] = _sums.GetValueOrDefault(currency!) + cost;
        _risen.Add(thing);
        return true;
    }

    private double CountDays(Currency currency) => DailySupply.Of(currency) is > 0 and var supply ? CountOf(currency) / supply : CountLack(currency) == 0 ? 0 : double.PositiveInfinity;
}
