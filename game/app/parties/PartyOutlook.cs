namespace Stellan.Beta;

/// <summary>
/// What brings a party past a level that it is too weak for or has lost, what was fetched for it first, then the best for its price: steps that can be paid, and those for which today's keys
/// fetch what lacks.
/// </summary>
public sealed class PartyOutlook
{
    /// <summary>New heroes come meanwhile: nobody can tell a longer time by the day.</summary>
    private const int MostDays = 14;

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
        List<PartyWay> ways = [.. PartyRise.Find(level, party).DistinctBy(static s => s.Name).Select(static s => new PartyWay(s)), .. steps.Select(PartyWay.FindErrand).OfType<PartyWay>()];
        // A hero's two skills may ask for the same errand.
        Ways = [.. ways.Where(static w => w.HelpsToday).OrderByDescending(static w => w.Lack == null && FetchedSupplies.IsDoneFor(w.Step)).ThenByDescending(w => w.YieldFor(Missing)).ThenByDescending(static w => w.Step.Gain).DistinctBy(static w => (w.Step.Name, w.Lack))];
        if (Ways.Count == 0) Other = FindOther(level, party);
        var needs = steps.Select(static s => new Need(s, s.Bill.FindSlowest())).Where(static n => n.Days > 0 && double.IsFinite(n.Days)).OrderByDescending(static n => n.Step.Gain / n.Days).ToList();
        // Whoever only has gold yet grows by new heroes, and faster than by that. A fight that may be won already, or once all is bought that can be, waits for nothing.
        if (!IsClose && needs.Exists(static n => n.Source != null))
        {
            int soon = Ways.Count == 0 ? 0 : SumUpSoon(score);
            if (!ScoreOutlook.IsHopeful(score + soon, advised)) Days = (int)Math.Ceiling((Missing - soon) / needs.GroupBy(static n => n.Source?.Sector).Sum(SumUpDay));
        }
        if (Ways.Count == 0 && Other == null && !IsEnough && Days <= 1) Next = needs.Find(static n => n.Lack > 0 && n.Source == null && n.Step.Helps)?.Step;
    }

    /// <summary>So much the party's score is below the advised one; for a party that has lost with it, below the one that wins each time.</summary>
    public int Missing { get; }

    /// <summary>What is missing may not matter: such fights are often won.</summary>
    public bool IsClose { get; }

    /// <summary>The party has what is advised.</summary>
    public bool IsEnough { get; }

    /// <summary>None where enough is done for today.</summary>
    public List<PartyWay> Ways { get; }

    /// <summary>Nothing is left to do here today but what helps that lane more.</summary>
    public GameSlot? Other { get; }

    /// <summary>Where nothing else is to be done and the party soon is strong enough: what the lanes earn the gold for; null where that would bring next to nothing.</summary>
    public PartyRise? Next { get; }

    /// <summary>About so many until the party is strong enough, if it buys what it can and then gets all that a day brings; 0 when nobody can tell, or when it may win now.</summary>
    public int Days { get; }

    /// <summary>The same in words.</summary>
    public string Time => Localization.Get(Days > MostDays ? "Help.Weeks" : "Help.Days", Days);

    /// <summary>The best step for which tomorrow's keys fetch all that lacks, also without adverts; null where they don't.</summary>
    public PartyRise? FindTomorrow() => PartyRise.FindTomorrow(_level, _party)
        .Where(static s => s.Helps && PartyWay.FindSource(s) != null && s.Bill.Lacks.All(c => s.Bill.CountLack(c) <= DailySupply.CountTomorrow(c))).MaxBy(s => s.YieldFor(Missing));

    private static GameSlot? FindOther(GameStageLevel level, Character[] party) => PartyRise.FindUnshared(level, party)
        .Where(static s => s.Helps && (s.Bill.FindLack() == null || PartyWay.FindErrand(s) is { HelpsToday: true }))
        .Select(s => LaneSupplies.FindOther(s, party.FirstOrDefault()?.Slot)).FirstOrDefault(static l => l != null);

    /// <summary>What the party gains by all that can be paid now: levels for the gold, and what takes none.</summary>
    private int SumUpSoon(int score)
    {
        var bill = new RiseBill();
        return PartyLevels.GetScore(_level, _party) - score
            + Ways.Select(static w => w.Step).Where(s => s is { Gold: 0, IsLuck: false } && bill.TryAdd(s, [.. s.Bill.Currencies.Select(c => ((Currency?)c, s.Bill.CountOf(c)))])).Sum(static s => s.Gain);
    }

    /// <summary>What the party gains in a day by what one place pays, or by gold: it goes from the best step to the next.</summary>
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
