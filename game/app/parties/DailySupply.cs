namespace Stellan.Beta;

/// <summary>What a day brings of the currencies that raise heroes and items: the lanes' gold, and what the keys of a day fetch from the special places. For what luck brings there is no such measure.</summary>
internal static class DailySupply
{
    private const int HoursADay = 24;

    /// <summary>No place pays more currencies in turn, one at each level.</summary>
    private const int MostTurns = 10;

    /// <summary>Levels are won now and then, and pages ask for many steps at once.</summary>
    private const double SecondsKept = 3;

    private static readonly Dictionary<Currency, (double Amount, (SectorType Sector, GameStageLevel Level)? Source)> Known = [];
    private static double _keptUntil;

    static DailySupply() => World.Resetting += Forget;

    private static GameStageSettings Settings => SettingHub.I.GameStage;

    /// <summary>The special places that have keys of their own every day.</summary>
    private static (SectorType Sector, GameStageDefinition? Stage)[] Places =>
    [
        (SectorType.Sanctum, Settings.sanctum), (SectorType.Hall, Settings.hall), (SectorType.Mine, Settings.mine),
        (SectorType.SanctumNightmare, Settings.sanctumNightmare), (SectorType.HallNightmare, Settings.hallNightmare),
    ];

    /// <summary>0 where nobody can tell. A place's keys fetch one currency or another, not all of them.</summary>
    public static double Of(Currency currency) => Find(currency).Amount;

    /// <summary>Where a key fetches most of it: the highest level won that pays it. Null for what no place pays.</summary>
    public static (SectorType Sector, GameStageLevel Level)? FindSource(Currency currency) => Find(currency).Source;

    /// <summary>So much of it the keys fetch that are left today, if all go there.</summary>
    public static int CountLeft(Currency currency) => FindSource(currency) is var (_, level) ? PayOf(level, currency) * CountKeys(level) : 0;

    /// <summary>How many keys fetch so much of it; all that are left today when these don't.</summary>
    public static int CountKeys(Currency currency, int amount) =>
        FindSource(currency) is var (_, level) ? (int)Math.Min(Math.Ceiling(amount / (double)PayOf(level, currency)), CountKeys(level)) : 0;

    private static int CountKeys(GameStageLevel level)
    {
        int keys = level.GetEnteringCurrency() is { } key ? key.Amount / level.GetEnteringFee() : 0;
        return Settings.TryGetAdvertisementFee(level, out var advertKey) ? keys + CurrencyFactory.Instance.Instances[advertKey!.Id].Amount : keys;
    }

    private static (double Amount, (SectorType Sector, GameStageLevel Level)? Source) Find(Currency currency)
    {
        if (Clock.RealSeconds >= _keptUntil)
        {
            Forget();
            _keptUntil = Clock.RealSeconds + SecondsKept;
        }
        if (!Known.TryGetValue(currency, out var found)) Known[currency] = found = LookFor(currency);
        return found;
    }

    private static (double Amount, (SectorType Sector, GameStageLevel Level)? Source) LookFor(Currency currency)
    {
        if (CharacterLevelUpTools.GetLevelUpCurrency(null, out var gold) && gold == currency)
            return (HoursADay * SettingHub.I.GameStage.Lands.Where(static l => l.HasSlot).Sum(static l => (double)FreeLands.PayOf(l.Slot!.GetStageLevel()!)), null);
        foreach (var (sector, stage) in Places)
        {
            int won = stage == null ? -1 : GameStageFactory.Instance.Instances[stage.Id].LevelCleared;
            for (int i = won; i >= 0 && i > won - MostTurns; i--)
                if (stage!.GetLevel(i) is var level && PayOf(level, currency) is > 0 and var amount) return (Settings.sectorFeeLimit * amount, (sector, level));
        }
        return (0, null);
    }

    private static int PayOf(GameStageLevel level, Currency currency) => level.GetVictoryOnRetryRewards(true)?.Where(r => r.Currency == currency).Sum(static r => r.ValueFiltered) ?? 0;

    private static void Forget()
    {
        Known.Clear();
        _keptUntil = 0;
    }
}
