namespace Stellan.Beta;

/// <summary>
/// Finds what brings a party past a level that it is too weak for or has lost: steps that the player can pay for, and steps for which
/// today's keys fetch what is missing. A step for which something was fetched already comes first. The others are sorted by their gain for
/// the price.
/// </summary>
public sealed class PartyOutlook
{
    private readonly GameStageLevel _level;
    private readonly Character[] _party;

    public PartyOutlook(GameStageLevel level, Character[] party)
    {
        (_level, _party) = (level, party);
        int score = PartyWorth.ScoreAt(level, party), advised = level.RecommendedBattleScore;
        IsClose = ScoreOutlook.IsHopeful(score, advised);
        IsEnough = score >= advised;
        Missing = Math.Max(0, (IsEnough ? ScoreOutlook.SureFrom(advised) : advised) - score);
        var steps = PartyRise.FindAll(level, party);
        // Two skills of a hero may lack the same currency.
        Steps = [.. PartyRise.Find(level, party).DistinctBy(static s => (s.Kind, s.Thing)).Concat(steps.Where(static s => s.Lack != null)).Where(static s => s.HelpsToday)
            .OrderByDescending(static s => s.Lack == null && FetchedSupplies.IsDoneFor(s)).ThenByDescending(s => s.YieldToday(Missing)).ThenByDescending(static s => s.Gain)
            .DistinctBy(static s => (s.Kind, s.Thing, s.Lack))];
        if (Steps.Count == 0) Other = FindOther(level, party);
        var needs = steps.Select(static s => new Need(s, s.Bill.FindSlowest())).Where(static n => n.Days > 0 && double.IsFinite(n.Days)).OrderByDescending(static n => n.Step.Gain / n.Days).ToList();
        // Players who only have gold grow faster by new heroes, so that no time is calculated for them. There is also none if the party may
        // win already, or will after everything affordable has been bought.
        if (!IsClose && needs.Exists(static n => n.Source != null))
        {
            int soon = Steps.Count == 0 ? 0 : SumUpSoon(score);
            if (!ScoreOutlook.IsHopeful(score + soon, advised)) Days = (int)Math.Ceiling((Missing - soon) / needs.GroupBy(static n => n.Source?.Sector).Sum(SumUpDay));
        }
        if (Steps.Count == 0 && Other == null && !IsEnough && Days <= 1) Next = needs.Find(static n => n.Lack > 0 && n.Source == null && n.Step.Helps)?.Step;
    }

    /// <summary>
    /// How many points the party's score is below the recommended one. For a party that has lost with the recommended score, below the one
    /// that wins each time.
    /// </summary>
    public int Missing { get; }

    /// <summary>Whether such fights are often won, so that the missing points may not matter.</summary>
    public bool IsClose { get; }

    /// <summary>Whether the party has the recommended score.</summary>
    public bool IsEnough { get; }

    /// <summary>The steps, the best first. Empty if enough is done for today.</summary>
    public List<PartyRise> Steps { get; }

    /// <summary>Another lane that what is left to do today helps more. Null if there is none.</summary>
    public GameSlot? Other { get; }

    /// <summary>
    /// The step for which the lanes earn the gold, if nothing else can be done and the party will soon be strong enough. Null if that would
    /// bring next to nothing.
    /// </summary>
    public PartyRise? Next { get; }

    /// <summary>
    /// Approximate number of days until the party is strong enough, if it buys what it can, and then gets everything that a day brings. 0
    /// if that can't be predicted, or if the party may win now.
    /// </summary>
    public int Days { get; }

    /// <summary>
    /// Returns the best step for which tomorrow's keys fetch everything that is missing, even without adverts. Null if there is none.
    /// </summary>
    public PartyRise? FindTomorrow() => PartyRise.FindTomorrow(_level, _party)
        .Where(static s => s.Helps && s.Source != null && s.Bill.Lacks.All(c => s.Bill.CountLack(c) <= DailySupply.CountTomorrow(c))).MaxBy(s => s.YieldFor(Missing));

    private static GameSlot? FindOther(GameStageLevel level, Character[] party) => PartyRise.FindUnshared(level, party).Where(static s => s.HelpsToday)
        .Select(s => LaneSupplies.FindOther(s, party.FirstOrDefault()?.Slot)).FirstOrDefault(static l => l != null);

    /// <summary>
    /// Returns how many points the party gains by everything that can be paid for now: levels for the gold, and steps that take no gold.
    /// </summary>
    private int SumUpSoon(int score)
    {
        var bill = new RiseBill();
        return PartyLevels.GetScore(_level, _party) - score
            + Steps.Where(s => s is { Gold: 0, IsLuck: false } && bill.TryAdd(s, [.. s.Bill.Currencies.Select(c => ((Currency?)c, s.Bill.CountOf(c)))])).Sum(static s => s.Gain);
    }

    /// <summary>
    /// Returns how many points the party gains in a day by what one place pays, or by gold, if the best steps are bought first.
    /// </summary>
    private static double SumUpDay(IEnumerable<Need> needs)
    {
        double gain = 0, left = 1;
        foreach (var need in needs)
        {
            double part = Math.Min(1, left / need.Days);
            gain += need.Step.Gain * part;
            left -= need.Days * part;
        }
        return gain;
    }

    private sealed record Need(PartyRise Step, (Currency Currency, double Days) Slowest)
    {
        public double Days => Slowest.Days;

        public int Lack => Step.Bill.CountLack(Slowest.Currency);

        public SupplySource? Source { get; } = DailySupply.FindSource(Slowest.Currency);
    }
}
