using Autoplay;

namespace Tests.Autoplay;

/// <summary>
/// Players open and close screens all day, so whatever a screen left in memory would add up. <c>autoplay</c> counts a hundred openings with
/// "openings 100".
/// </summary>
public sealed class OpeningsTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("openings").FullName;

    [Fact]
    public void No_screen_leaves_anything_behind()
    {
        using var game = new GameRun(_folder, seed: 1);
        var script = new Script(game.Host);
        script.Play(new StringReader("home\nwait 2"));
        var left = new Openings(game.Host, script).Count(2).ToList();
        Assert.True(left.Count > 80);
        Assert.Empty(left.Where(static s => s.Left != default).Select(static s => $"{s.Screen}: {s.Left}"));
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}
