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
            int win = level.Waves.Sum(static w => w.Count) * GoldOf(level.GetKillRewards(false)) + GoldOf(level.GetVictoryOnRetryRewards(false));
            double open = win * (i == stage.LevelLimit ? LastWinsAMinute : WinsAMinute);
            Assert.True(open * 60 <= 2 * FreeLands.PayOf(level), $"{land} {i + 1}: {open * 60:N0} an hour open, {FreeLands.PayOf(level):N0} closed");
        }
    }

    private static int GoldOf(CurrencyExpression[]? rewards) => rewards!.First(static r => r.Currency.Id == "Gold").ValueFiltered;
}
