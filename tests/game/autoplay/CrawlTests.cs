/*
 * Lets a crawler tap its way from the home screen twice and compares its written report. The first
 * walk goes through the untouched game and must end with no findings. Then faulty objects are put
 * on the home window, and the second walk must name each fault in an exact sentence. Walk gives
 * each crawl its own report, so the second list holds nothing of the first.
 */
using Autoplay;

namespace Tests.Autoplay;

/// <summary>Tests a short crawl from home. <c>autoplay</c> goes everywhere with "crawl 5000".</summary>
public sealed class CrawlTests : WorldTest
{
    /// <summary>
    /// Both walks get this many taps. The second has to reach Dead and Faulty within them.
    /// </summary>
    private const int Taps = 30;

    private readonly string _folder = Directory.CreateTempSubdirectory("crawl").FullName;

    [Fact]
    public void What_home_leads_to_answers_and_lets_go_and_what_does_not_is_told()
    {
        using var game = new GameRun(_folder, seed: 2);
        var script = new Script(game.Host);
        // With enough gold for levels, no bar at home changes during the crawl.
        script.Play(new StringReader("home\ngive Gold 1000000\nwait 2"));
        // The report's last line is a summary. Being the only line here, it shows that no finding
        // was written above it.
        Assert.EndsWith(" 0 findings", Assert.Single(Walk(game, script)));

        var home = World.Find<UIToursWindow>()!.Owner;
        // This button has no click handler, so a tap on it changes nothing.
        _ = new SceneObject("Dead", home, new RectShape { Size = new(90, 90) }, new Panel(), new Button());
        var faulty = new Button();
        // The handler only writes to the log, so this one button must cause two findings: nothing
        // happens, and the warning itself.
        faulty.OnClick.Add(static () => Log.Warning("out of gold"));
        _ = new SceneObject("Faulty", home, new RectShape { Size = new(90, 90), Offset = new(0, 200) }, new Panel(), faulty);
        _ = new SceneObject("Raw", home, new RectShape(), new Label { Text = "Menu.Nowhere", Wraps = false });
        // Without wrapping, the text is wider than 60. It also has the same default place as Raw,
        // which brings the second finding about overlapping.
        _ = new SceneObject("Long", home, new RectShape { Size = new(60, 40) }, new Label { Text = "A long way home", Wraps = false });
        var card = new SceneObject("Card", home, new RectShape { Size = new(400, 90), Offset = new(0, -300) }, new Panel());
        // A label 300 wide, centred in a card 400 wide, has 50 to spare on each side, so an offset
        // of 120 pushes it over the edge.
        _ = new SceneObject("Out", card, new RectShape { Size = new(300, 60), Offset = new(120, 0) }, new Label { Text = "To the party that lost", Wraps = false });
        // SkipLast drops the summary. Sorting makes the order of the taps irrelevant, so new
        // expected lines must be put in ordinal order.
        Assert.Equal(
            [
                "\"A long way home\" has no room (ToursWindow/Long): ToursWindow", "\"Menu.Nowhere\" and \"A long way home\" lie on each other (ToursWindow/Long): ToursWindow",
                "\"To the party that lost\" reaches out of ToursWindow/Card (ToursWindow/Card/Out): ToursWindow",
                "nothing happens: ToursWindow, ToursWindow/Dead", "nothing happens: ToursWindow, ToursWindow/Faulty",
                "raw text \"Menu.Nowhere\" (ToursWindow/Raw): ToursWindow", "the log: ToursWindow, ToursWindow/Faulty: Warning: out of gold",
            ], Walk(game, script).SkipLast(1).Order(StringComparer.Ordinal));
    }

    private static List<string> Walk(GameRun game, Script script)
    {
        var report = new StringWriter();
        new Crawl(game.Host, script, report, "").Run(Taps);
        return [.. report.ToString().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries)];
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}
