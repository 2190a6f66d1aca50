using Autoplay;
using Engine;
using Stellan.Beta;

namespace Tests.Start;

/// <summary>The real game from its first picture to the home screen.</summary>
public sealed class RoadTests : WorldTest
{
    /// <summary>What a new player does until the home screen is there.</summary>
    internal const string FirstStart = """
        until AgreementPopup 10
        tap All
        until LoginPopup 10
        tap Guest
        until ConfirmPopup 5
        tap Confirm
        until Touch 20
        tap Touch
        until Intro 5
        wait 1
        tap Skip
        until ToursWindow 10
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("road").FullName;

    [Fact]
    public void A_new_player_answers_once_and_is_home_at_once_from_then_on()
    {
        Play(FirstStart);
        double home = Play("""
            until Touch 20
            tap Touch
            until ToursWindow 10
            """);
        Assert.InRange(home, 1, 6);
        Assert.Equal(AccountLoginMethod.Guest, PlatformSettings.Active.LoginMethod);
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);

    /// <summary>A whole run of the program; gives its real seconds on the game's clock.</summary>
    private double Play(string script)
    {
        World.Reset();
        using var game = new GameRun(_folder, seed: 1);
        new Script(game.Host).Run(new StringReader(script));
        return Clock.RealSeconds;
    }
}
