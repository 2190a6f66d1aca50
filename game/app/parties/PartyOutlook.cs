namespace Stellan.Beta;

/// <summary>How a party gets past a level that it is too weak for: by a step that can be paid now, or by what today's keys fetch, and about how long that takes.</summary>
public sealed class PartyOutlook
{
    /// <summary>Part of what is missing: whoever needs more such steps grows for days.</summary>
    private const double Worthwhile = 0.05;

    /// <summary>Part of the advised score: less isn't worth a word.</summary>
    private const double Noticeable = 0.0005;

    /// <summary>New heroes come meanwhile: nobody can tell a longer time by the day.</summary>
    private const int MostDays = 14;

    private readonly (SectorType Sector, GameStageLevel Level) _source;

    public PartyOutlook(GameStageLevel level, Character[] party)
    {
        int score = PartyWorth.ScoreAt(level, party);
        IsClose = ScoreOutlook.IsHopeful(score, level.RecommendedBattleScore);
        Missing = Math.Max(0, level.RecommendedBattleScore - score);
        Steps = [.. PartyRise.Find(level, party).DistinctBy(static r => r.Name)];
        double noticeable = level.RecommendedBattleScore * Noticeable, worthwhile = Math.Max(Missing * Worthwhile, noticeable);
        Best = Steps.Find(s => s.IsWorthGold && s.Gain >= worthwhile);
        var ways = PartyRise.FindAll(level, party).Select(static s => new Way(s, s.Bill.FindSlowest()))
            .Where(static w => w.Days > 0 && double.IsFinite(w.Days)).OrderByDescending(static w => w.Step.Gain / w.Days).ToList();
        // What today's keys fetch stands beside what can be had at once.
        var errands = ways.Where(w => w.Step.Gain >= noticeable).Select(static w => Errand.Find(w.Step)).OfType<Errand>().ToList();
        var later = errands.Where(static e => e.Keys > 0 && e.Step.IsWorthGold && e.Step.Bill.LacksOnly(e.Currency)).MaxBy(e => e.YieldFor(Missing));
        if (Best != null && (later == null || later.Step.Gain < worthwhile || later.YieldFor(Missing) <= Best.YieldFor(Missing))) return;
        Best = null;
        later ??= errands.FirstOrDefault();
        if (later != null) (Later, Lack, IsLaterToday, _source) = (later.Step, (later.Currency.Definition, later.Lack), later.Keys > 0, (later.Sector, later.Level));
        Spare = Steps.Find(s => s.IsWorthGold && s.Gain >= noticeable);
        Next = ways.Find(static w => w.Lack > 0 && w.Source == null)?.Step;
        // Whoever only has gold yet grows by new heroes, and faster than by that. A fight that may be won already waits for nothing.
        if (!ScoreOutlook.IsHopeful(score, level.RecommendedBattleScore) && ways.Exists(static w => w.Source != null))
            Days = (int)Math.Ceiling(Missing / ways.GroupBy(static w => w.Source?.Sector).Sum(SumUpDay));
    }

    /// <summary>So much the party's score is below the advised one.</summary>
    public int Missing { get; }

    /// <summary>What is missing may not matter: such fights are often won.</summary>
    public bool IsClose { get; }

    /// <summary>What can be paid, the best first.</summary>
    public List<PartyRise> Steps { get; }

    /// <summary>The first of them that brings the party a good deal nearer, unless today's keys fetch something better. The others below are only looked for without it.</summary>
    public PartyRise? Best { get; }

    /// <summary>A small one.</summary>
    public PartyRise? Spare { get; }

    /// <summary>What brings most for today's keys.</summary>
    public PartyRise? Later { get; }

    /// <summary>What they fetch, and how much of it that step still lacks.</summary>
    public (CurrencyDefinition Currency, int Amount) Lack { get; }

    /// <summary>What the lanes earn the gold for.</summary>
    public PartyRise? Next { get; }

    /// <summary>About so many until the party is strong enough, if it gets all that a day brings; 0 when nobody can tell, or when it may win now.</summary>
    public int Days { get; }

    /// <summary>The same in words.</summary>
    public string Time => Localization.Get(Days > MostDays ? "Help.Weeks" : "Help.Days", Days);

    /// <summary>Today's keys fetch all that it lacks.</summary>
    public bool IsLaterToday { get; }

    /// <summary>The same, and it brings the party a good deal nearer.</summary>
    public bool IsLaterWorthwhile => Later?.Gain >= Missing * Worthwhile && IsLaterToday;

    /// <summary>To the level that pays what lacks, over the page that is open.</summary>
    public void OpenSource() => SettingHub.I.UI.OpenSectorDisplay(_source.Sector, _source.Level.StageLevel);

    /// <summary>What the party gains in a day by what one place pays, or by gold: it goes from the best step to the next.</summary>
    private static double SumUpDay(IEnumerable<Way> ways)
    {
        double gain = 0, left = 1;
        foreach (var way in ways)
        {
            double part = Math.Min(1, left / way.Days);
            gain += way.Step.Gain * part;
            left -= way.Days * part;
        }
        return gain;
    }

    private sealed record Way(PartyRise Step, (Currency Currency, double Days) Need)
    {
        public double Days => Need.Days;

        public int Lack => Step.Bill.CountLack(Need.Currency);

        public (SectorType Sector, GameStageLevel Level)? Source { get; } = DailySupply.FindSource(Need.Currency);
    }

    /// <summary>A step that waits for what is fetched with keys.</summary>
    private sealed record Errand(PartyRise Step, Currency Currency, SectorType Sector, GameStageLevel Level)
    {
        public int Lack { get; } = Step.Bill.CountLack(Currency);

        /// <summary>As many fetch it; 0 when today's don't.</summary>
        public int Keys => DailySupply.CountKeys(Level, Currency.Definition, Lack);

        public static Errand? Find(PartyRise step) =>
            step.Bill.FindLack() is { } currency && DailySupply.FindSource(currency) is var (sector, level) && TrialEntrance.HasKey(level) ? new Errand(step, currency, sector, level) : null;

        public double YieldFor(int missing) => Step.YieldFor(missing, Keys);
    }
}
