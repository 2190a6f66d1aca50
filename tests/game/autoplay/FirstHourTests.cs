using Autoplay;
using Engine;

namespace Tests.Autoplay;

/// <summary>The real game, played by itself.</summary>
public sealed class FirstHourTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("hour").FullName;

    [Fact]
    public void A_new_player_summons_fills_the_party_levels_up_and_comes_further()
    {
        using var table = new StringWriter();
        using (var game = new GameRun(_folder, seed: 1)) new FirstHour(game.Host, table).Play(minutes: 2);
        string pace = table.ToString();
        Assert.Contains("Lane0 4", pace);
        Assert.Matches(@"\| .*\w+ [1-9]", pace);
        Assert.Matches("WhisperMeadow [1-9]", pace);
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}
