namespace Tests.Game.Store;

/// <summary>
/// Tests what lands pay for their foes, and for the time in which the game is closed. The command "income" of <c>autoplay</c> measures that
/// for an account.
/// </summary>
public sealed class LandPayTests : PlaygroundTest
{
    /// <summary>
    /// Wins per minute of a party that is as strong as its level recommends, and in the last level of a land that is won, for which the
    /// party has long been too strong.
    /// </summary>
    private const double WinsAMinute = 1.25, LastWinsAMinute = 3.2;

    private const int MinutesAnHour = 60, SecondsAnHour = 3600;

    /// <summary>The first two lands are won within an hour, so parties only stay in their last levels.</summary>
    [Theory]
    [InlineData("WhisperMeadow", true)]
    [InlineData("GlimmerHollow", true)]
    [InlineData("HushedPass", false)]
    [InlineData("AmberOrchard", false)]
    [InlineData("LanternWood", false)]
    [InlineData("EchoCanyon", false)]
    [InlineData("CinderCrown", false)]
    [InlineData("MoonlitMoor", false)]
    public void An_open_window_earns_at_most_twice_as_much_as_a_closed_game(string land, bool isLastOnly)
    {
        var stage = Stage(land).Definition;
        for (int i = isLastOnly ? stage.LevelLimit : 0; i <= stage.LevelLimit; i++)
        {
            var level = stage.GetLevel(i);
            // All other bosses are fought only once.
            if (level.BossVariantCount > 0 && i < stage.LevelLimit) continue;
            Assert.True(OpenPayOf(level) <= 2 * FreeLands.PayOf(level), $"{land} {i + 1}: {OpenPayOf(level):N0} an hour open, {FreeLands.PayOf(level):N0} closed");
        }
    }

    /// <summary>
    /// Places on the map pay only while the game runs. Their share is largest when a keeper has just been defeated, because the lanes earn
    /// more from week to week. The four best lands are then as far as a party of that strength gets.
    /// </summary>
    [Fact]
    public void It_earns_no_more_than_that_with_the_places_on_the_map()
    {
        double places = 0;
        foreach (var place in NodeHarvestMonitor.Instance.table)
        {
            // A hero who stays at the place doubles the amount.
            int pay = 2 * place.table.Where(static h => h.currency.Id == "Gold").Sum(static h => h.valueBase);
            places += pay * SecondsAnHour / NodeHarvestMonitor.Instance.Interval;
            Assert.True(RegionConquerTrialClearFlowMonitor.Instance.GetNodeConquerTrial(place.node.Id, out var keeper));
            var levels = SettingHub.I.GameStage.Lands.Select(l => FindLast(l.Definition, keeper!.RecommendedBattleScore)).OfType<GameStageLevel>();
            GameStageLevel[] lanes = [.. levels.OrderByDescending(FreeLands.PayOf).Take(GameSlotFactory.Instance.Tours.Count())];
            double open = lanes.Sum(OpenPayOf) + places, closed = lanes.Sum(FreeLands.PayOf);
            Assert.True(open <= 2 * closed, $"{place.node.Id}: {open:N0} an hour open, {closed:N0} closed");
        }
    }

    /// <summary>Returns the last level of a land in which a party of the given score would stay; null if it can't win there.</summary>
    private static GameStageLevel? FindLast(GameStageDefinition land, int score) =>
        Enumerable.Range(0, land.LevelLimit + 1).Select(land.GetLevel).LastOrDefault(l => l.RecommendedBattleScore <= score && (l.BossVariantCount == 0 || IsLast(l)));

    private static bool IsLast(GameStageLevel level) => level.StageLevel == level.GetStage()!.Definition.LevelLimit;

    /// <summary>Returns what a lane earns in an hour at the level while the window is open.</summary>
    private static double OpenPayOf(GameStageLevel level)
    {
        int win = level.Waves.Sum(static w => w.Count) * GoldOf(level.GetKillRewards(false)) + GoldOf(level.GetVictoryOnRetryRewards(false));
        return win * (IsLast(level) ? LastWinsAMinute : WinsAMinute) * MinutesAnHour;
    }

    private static int GoldOf(CurrencyExpression[]? rewards) => rewards!.First(static r => r.Currency.Id == "Gold").ValueFiltered;
}
