namespace Stellan.Beta;

/// <summary>
/// What the player fetches on advice, and for whom. Once it is there it belongs to that step, whatever else has become possible by it:
/// else what was fetched for one thing would send the player for another, and a third would take it.
/// </summary>
internal static class FetchedSupplies
{
    private static readonly Dictionary<Currency, Errand> Begun = [];

    static FetchedSupplies() => World.Resetting += Begun.Clear;

    /// <summary>The player sets out for what the step lacks.</summary>
    public static void Begin(PartyRise step, Currency currency)
    {
        if (step.Riser is { } hero) Begun[currency] = new Errand(hero, step.Thing, step.Bill.CountOf(currency));
    }

    /// <summary>What was fetched for this step is there.</summary>
    public static bool IsDoneFor(PartyRise step) => step.Takes.Any(c => FindDone(c) is { } errand && errand.Hero == step.Riser && errand.Thing == step.Thing);

    /// <summary>Whom the currency was fetched for, and how much; null where it wasn't, or where it was spent since.</summary>
    public static (Character Hero, int Amount)? FindHeir(Currency currency) => FindDone(currency) is { } errand ? (errand.Hero, errand.Amount) : null;

    private static Errand? FindDone(Currency currency)
    {
        if (!Begun.TryGetValue(currency, out var errand)) return null;
        bool isThere = currency.Amount >= errand.Amount;
        if (!isThere && errand.WasThere) Begun.Remove(currency);
        errand.WasThere |= isThere;
        return isThere ? errand : null;
    }

    private sealed record Errand(Character Hero, string Thing, int Amount)
    {
        public bool WasThere { get; set; }
    }
}
