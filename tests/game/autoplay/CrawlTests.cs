using Autoplay;

namespace Tests.Autoplay;

/// <summary>A short walk from home. <c>autoplay</c> goes everywhere with "crawl 5000".</summary>
public sealed class CrawlTests : WorldTest
{
    private const int Taps = 60;

    private readonly string _folder = Directory.CreateTempSubdirectory("crawl").FullName;

    [Fact]
    public void What_home_leads_to_answers_and_lets_go_and_what_does_not_is_told()
    {
        using var game = new GameRun(_folder, seed: 1);
        var script = new Script(game.Host);
        script.Play(new StringReader("home\nwait 2"));
        Assert.EndsWith(" 0 findings", Assert.Single(Walk(game, script)));

        var home = World.Find<UIToursWindow>()!.Owner;
        _ = new SceneObject("Dead", home, new RectShape { Size = new(90, 90) }, new Panel(), new Button());
        _ = new SceneObject("Raw", home, new RectShape(), new Label { Text = "Menu.Nowhere", Wraps = false });
        Assert.Equal(["nothing happens: ToursWindow, ToursWindow/Dead", "raw text \"Menu.Nowhere\" (ToursWindow/Raw): ToursWindow"], Walk(game, script).SkipLast(1).Order());
    }

    private static List<string> Walk(GameRun game, Script script)
    {
        var report = new StringWriter();
        new Crawl(game.Host, script, report, "").Run(Taps);
        return [.. report.ToString().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries)];
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}
