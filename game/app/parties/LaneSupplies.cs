namespace Stellan.Beta;

/// <summary>
/// Books, sigils and the like that several lanes could use are kept for the one where they bring most, as long as it waits for them:
/// nobody is advised to take what was fetched for another. Gold is everybody's.
/// </summary>
internal static class LaneSupplies
{
    /// <summary>For what takes longer to fetch nobody else has to wait.</summary>
    private const double MostDays = 3;

    private static readonly Recent<Dictionary<Currency, (GameSlot Lane, double Yield, int Amount)>> Kept = new(Find);

    /// <summary>Of what is there and what keys still fetch, whoever raises that hero leaves so much to another lane. What was fetched for one already isn't fetched for it again.</summary>
    public static int CountKept(Character hero, Currency currency)
    {
        if (FetchedSupplies.FindHeir(currency) is var (heir, amount)) return heir == hero.Slot ? 0 : amount + DailySupply.CountLeft(currency);
        return Kept.Value.TryGetValue(currency, out var kept) && kept.Lane != hero.Slot ? kept.Amount : 0;
    }

    /// <summary>Another lane for which something is kept that the step would take.</summary>
    public static GameSlot? FindOther(PartyRise step, GameSlot? lane) => step.Takes.Select(static c => FetchedSupplies.FindHeir(c)?.Lane ?? Kept.Value.GetValueOrDefault(c).Lane).FirstOrDefault(l => l != null && l != lane);

    /// <summary>What each lane that is held up could buy today, however much of it there is now: else another one would want it as soon as it is fetched. Of two the one counts that gains more by each of them.</summary>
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
                    // What waits for something else, too, or for another day, can wait for this.
                    if (step.Bill.FindLack() != null && PartyWay.FindErrand(step) is not { IsForToday: true }) continue;
                    double yield = (double)step.Gain / level.RecommendedBattleScore / amount;
                    var kept = found.GetValueOrDefault(currency);
                    if (kept.Lane == lane) found[currency] = (lane, Math.Max(kept.Yield, yield), Math.Max(kept.Amount, amount));
                    else if (yield > kept.Yield) found[currency] = (lane, yield, amount);
                }
        }
        return found;
    }
}
