namespace Stellan.Beta;

/// <summary>
/// Calculates what a day brings of the currencies that raise heroes and items: the gold of the lanes, and what a day's keys fetch from the
/// special places. Currencies that come only by luck have no such measure.
/// </summary>
internal static class DailySupply
{
    private const int HoursADay = 24;

    /// <summary>Largest number of currencies that a place pays in turn, one at each level.</summary>
    private const int MostTurns = 10;

    private static readonly Recent<Dictionary<Currency, (double Amount, SupplySource? Source)>> Known = new(static () => []);

    private static GameStageSettings Settings => SettingHub.I.GameStage;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    /// <summary>
    /// The special places that have keys of their own every day, and whether the player can go there. Their levels and keys are there from
    /// the start.
    /// </summary>
    private static (SectorType Sector, GameStageDefinition? Stage, bool IsUnlocked)[] Places =>
    [
        (SectorType.Sanctum, Settings.sanctum, Locks.IsSanctumUnlocked), (SectorType.Hall, Settings.hall, Locks.IsHallUnlocked), (SectorType.Mine, Settings.mine, Locks.IsMineUnlocked),
        (SectorType.SanctumNightmare, Settings.sanctumNightmare, Locks.IsSanctum2Unlocked), (SectorType.HallNightmare, Settings.hallNightmare, Locks.IsHall2Unlocked),
    ];

    /// <summary>
    /// Returns the daily amount of the currency, or 0 if it isn't known. The keys of a place fetch one of its currencies or another, not
    /// all of them.
    /// </summary>
    public static double Of(Currency currency) => Find(currency).Amount;

    /// <summary>Returns where a key fetches most of the currency, or null if no place pays it.</summary>
    public static SupplySource? FindSource(Currency currency) => Find(currency).Source;

    /// <summary>Returns how much of the currency today's remaining keys fetch if all of them are used for it.</summary>
    public static int CountLeft(Currency currency) => FindSource(currency) is { } source ? source.PayOf(CountKeys(source.Level)) : 0;

    /// <summary>Returns how much of the currency tomorrow's keys fetch if all of them are used for it. Adverts bring more.</summary>
    public static int CountTomorrow(Currency currency) => FindSource(currency) is { } source ? source.PayOf(Settings.sectorFeeLimit) : 0;

    /// <summary>
    /// Returns how many keys are needed to fetch the amount. If today's remaining keys aren't enough, returns their number.
    /// </summary>
    public static int CountKeys(Currency currency, int amount) =>
        FindSource(currency) is { } source ? Math.Min(1 + (int)Math.Ceiling(Math.Max(0, amount - source.First) / (double)source.Then), CountKeys(source.Level)) : 0;

    private static int CountKeys(GameStageLevel level)
    {
        int keys = level.GetEnteringCurrency() is { } key ? key.Amount / level.GetEnteringFee() : 0;
        return Settings.TryGetAdvertisementFee(level, out var advertKey) ? keys + CurrencyFactory.Instance.Instances[advertKey!.Id].Amount : keys;
    }

    private static (double Amount, SupplySource? Source) Find(Currency currency)
    {
        var known = Known.Value;
        if (!known.TryGetValue(currency, out var found)) known[currency] = found = LookFor(currency);
        return found;
    }

    private static (double Amount, SupplySource? Source) LookFor(Currency currency)
    {
        if (CharacterLevelUpTools.GetLevelUpCurrency(null, out var gold) && gold == currency)
            return (HoursADay * SettingHub.I.GameStage.Lands.Where(static l => l.HasSlot).Sum(static l => (double)FreeLands.PayOf(l.Slot!.GetStageLevel()!)), null);
        foreach (var (sector, stage, isUnlocked) in Places)
            if (isUnlocked && stage != null && FindSource(currency, sector, stage) is { } source) return (source.PayOf(Settings.sectorFeeLimit), source);
        return (0, null);
    }

    /// <summary>
    /// Returns the next level of the place, which pays more the first time, if the best party would win it. Otherwise, returns the highest
    /// level won that pays the currency.
    /// </summary>
    private static SupplySource? FindSource(Currency currency, SectorType sector, GameStageDefinition stage)
    {
        int won = GameStageFactory.Instance.Instances[stage.Id].LevelCleared;
        if (won < stage.LevelLimit && stage.GetLevel(won + 1) is var next && AmountIn(next.GetVictoryOnRetryRewards(true), currency) is > 0 and var then
            && TrialEntrance.IsOpen(next) && TrialFill.GetBestScore(next) >= next.RecommendedBattleScore)
            return new SupplySource(sector, next, Math.Max(then, AmountIn(next.GetVictoryOnFirstRewards(true), currency)), then);
        for (int i = won; i >= 0 && i > won - MostTurns; i--)
            if (stage.GetLevel(i) is var level && AmountIn(level.GetVictoryOnRetryRewards(true), currency) is > 0 and var amount) return new SupplySource(sector, level, amount, amount);
        return null;
    }

    private static int AmountIn(CurrencyExpression[]? pay, Currency currency) => pay?.Where(r => r.Currency == currency).Sum(static r => r.ValueFiltered) ?? 0;
}

/// <summary>A level of a special place that pays a currency.</summary>
/// <param name="Sector">The special place.</param>
/// <param name="Level">The level, which was won already or is the next one.</param>
/// <param name="First">The amount that the next key brings.</param>
/// <param name="Then">The amount that each further key brings.</param>
public sealed record SupplySource(SectorType Sector, GameStageLevel Level, int First, int Then)
{
    public int PayOf(int keys) => keys > 0 ? First + (keys - 1) * Then : 0;
}
