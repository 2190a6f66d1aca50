namespace Stellan.Beta;

/// <summary>
/// Keeps books, sigils and similar currencies that several lanes could use for the lane in which they bring most, as long as it waits for
/// them. Otherwise, players would be advised to spend on one lane what they have fetched for another. Gold isn't kept.
/// </summary>
internal static class LaneSupplies
{
    /// <summary>Longest time in days to fetch a currency for which other lanes have to wait.</summary>
    private const double MostDays = 3;

    private static readonly Recent<Dictionary<Currency, (GameSlot Lane, double Yield, int Amount)>> Kept = new(Find);

    /// <summary>
    /// Returns how much of the currency has to be left to another lane when the hero is raised, out of what the player has and what keys
    /// can still fetch. What was fetched for a lane already isn't fetched for it again.
    /// </summary>
    public static int CountKept(Character hero, Currency currency)
    {
        if (FetchedSupplies.FindHeir(currency) is var (heir, amount)) return heir == hero.Slot ? 0 : amount + DailySupply.CountLeft(currency);
        return Kept.Value.TryGetValue(currency, out var kept) && kept.Lane != hero.Slot ? kept.Amount : 0;
    }

    /// <summary>Returns another lane for which something is kept that the step would take, or null.</summary>
    public static GameSlot? FindOther(PartyRise step, GameSlot? lane) =>
        step.Takes.Select(static c => FetchedSupplies.FindHeir(c)?.Lane ?? Kept.Value.GetValueOrDefault(c).Lane).FirstOrDefault(l => l != null && l != lane);

    /// <summary>
    /// Finds what each lane that is held up could buy today, however much of it the player has now. Otherwise, another lane would claim a
    /// currency as soon as it has been fetched. If several lanes need a currency, the one that gains most by each unit gets it.
    /// </summary>
    private static Dictionary<Currency, (GameSlot Lane, double Yield, int Amount)> Find()
    {
        Dictionary<Currency, (GameSlot Lane, double Yield, int Amount)> found = [];
        foreach (var lane in GameSlotFactory.Instance.Tours)
        {
            if (LaneProgress.Of(lane) is not { NeedsAdvice: true, Ahead: { } level }) continue;
            foreach (var step in PartyRise.FindUnshared(level, lane.GetParty()))
                foreach (var currency in step.Takes)
                {
                    int amount = step.Bill.CountOf(currency);
                    if (!step.Helps || amount > DailySupply.Of(currency) * MostDays) continue;
                    // A step that also waits for something else, or for another day, needs nothing to be kept.
                    if (!step.IsForToday) continue;
                    double yield = (double)step.Gain / level.RecommendedBattleScore / amount;
                    var kept = found.GetValueOrDefault(currency);
                    if (kept.Lane == lane) found[currency] = (lane, Math.Max(kept.Yield, yield), Math.Max(kept.Amount, amount));
                    else if (yield > kept.Yield) found[currency] = (lane, yield, amount);
                }
        }
        return found;
    }
}
