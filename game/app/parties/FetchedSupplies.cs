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

    /// <summary>The lane for which the currency was fetched, and how much; null where it wasn't, where some of it was spent since, or where that lane gets on without it.</summary>
    public static (GameSlot Lane, int Amount)? FindHeir(Currency currency) =>
        FindDone(currency) is { Hero.Slot: { } lane } errand && LaneProgress.Of(lane) is { NeedsAdvice: true } ? (lane, errand.Amount) : null;

    private static Errand? FindDone(Currency currency)
    {
        if (!Begun.TryGetValue(currency, out var errand)) return null;
        // More may have been fetched than the step takes.
        if (errand.Seen >= errand.Amount && currency.Amount < errand.Seen)
        {
            Begun.Remove(currency);
            return null;
        }
        errand.Seen = currency.Amount;
        return errand.Seen >= errand.Amount ? errand : null;
    }

    private sealed record Errand(Character Hero, string Thing, int Amount)
    {
        /// <summary>So much was there at the last look.</summary>
        public int Seen { get; set; }
    }
}
