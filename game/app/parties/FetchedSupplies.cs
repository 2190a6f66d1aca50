namespace Stellan.Beta;

/// <summary>
/// Remembers what the player has fetched on advice, and for which step. It stays reserved for that step, even if it also makes other steps
/// possible. Otherwise, what was fetched for one step would lead to advice about a second one, and a third one would use it up.
/// </summary>
internal static class FetchedSupplies
{
    private static readonly Dictionary<Currency, Errand> Begun = [];

    static FetchedSupplies() => World.Resetting += Begun.Clear;

    /// <summary>Remembers that the player sets out to fetch what the step lacks, if there is a place that pays it.</summary>
    public static void Begin(PartyRise step)
    {
        if (step is { Riser: { } hero, Lack: var (currency, _), Source: not null }) Begun[currency] = new Errand(hero, step.Thing, step.Bill.CountOf(currency));
    }

    /// <summary>Returns whether a currency that the player set out to fetch for the step is there.</summary>
    public static bool IsDoneFor(PartyRise step) => step.Takes.Any(c => FindDone(c) is { } errand && errand.Hero == step.Riser && errand.Thing == step.Thing);

    /// <summary>
    /// Returns the lane for which the currency was fetched, and how much. Null if it wasn't fetched on advice, if some of it was spent
    /// since, or if the lane no longer needs advice.
    /// </summary>
    public static (GameSlot Lane, int Amount)? FindHeir(Currency currency) =>
        FindDone(currency) is { Hero.Slot: { } lane } errand && LaneProgress.Of(lane) is { NeedsAdvice: true } ? (lane, errand.Amount) : null;

    private static Errand? FindDone(Currency currency)
    {
        if (!Begun.TryGetValue(currency, out var errand)) return null;
        // More may have been fetched than the step takes, so that spending is noticed by comparing the amount with the last one seen.
        if (errand.Seen >= errand.Amount && currency.Amount < errand.Seen)
        {
            Begun.Remove(currency);
            return null;
        }
        errand.Seen = currency.Amount;
        return errand.Seen >= errand.Amount ? errand : null;
    }

    private sealed record Errand(Character Hero, IIdentifiable Thing, int Amount)
    {
        /// <summary>The player's amount of the currency at the last check.</summary>
        public int Seen { get; set; }
    }
}
