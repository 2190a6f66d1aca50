using Autoplay;

namespace Tests.Start;

/// <summary>The real game from its first picture to the home screen.</summary>
public sealed class RoadTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("road").FullName;

    [Fact]
    public void A_new_player_answers_once_and_is_home_at_once_from_then_on()
    {
        Play("stranger 3\nhome");
        double home = Play("""
            until Touch 20
            tap Touch
            until ToursWindow 10
            """);
        Assert.InRange(home, 1, 6);
        Assert.Equal(AccountLoginMethod.Guest, PlatformSettings.Active.LoginMethod);
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);

    /// <summary>Runs the program from its start to its end. Returns the real seconds on the game's clock.</summary>
    private double Play(string script)
    {
        World.Reset();
        using var game = new GameRun(_folder, seed: 1);
        new Script(game.Host).Run(new StringReader(script));
        return Clock.RealSeconds;
    }
}
