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
        var rows = table.ToString().Split('\n');
        // A stage, a lane, the first hero and those of eleven summons, some of whom came twice.
        Assert.InRange(rows[1].Split(", ").Length, 8, 14);
        Assert.Matches(@" [2-9] to \d+ +WhisperMeadow [2-9]", rows[2]);
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}
