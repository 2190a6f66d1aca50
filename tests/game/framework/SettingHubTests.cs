/*
 * Checks how the settings are loaded, in the background or on demand, and how a deep link is taken
 * apart. The loading tests listen to the log, because its lines tell which path was taken, and
 * compare them in exact order. Await keeps the frames running until the background work is done.
 */
using Tests;

namespace Game.Tests.UI;

public sealed class SettingHubTests : WorldTest, IPingReceiver
{
    private readonly List<string> _told = [];

    /// <summary>
    /// The event is static, so Dispose has to remove the handler. Otherwise, this instance would go
    /// on noting what later tests log.
    /// </summary>
    public SettingHubTests() => Log.Written += Note;

    [Fact]
    public void Loads_once_in_the_background()
    {
        var host = new Box();
        _ = new SceneObject("Host", null, new RectShape(), host);
        SettingHub.LoadAsync(host);
        // Neither a second call during loading nor a third one afterwards may load again or
        // replace the instance.
        SettingHub.LoadAsync(host);
        Await(static () => SettingHub.HasInstance);
        var hub = SettingHub.I;
        SettingHub.LoadAsync(host);
        Run();
        Assert.Same(hub, SettingHub.I);
        Assert.Same(SettingHub.Essential.ServerError, hub.ServerError);
        // Loading in the background doesn't log the creation of SettingHub itself, unlike the
        // direct access in the next test.
        Assert.Equal(["Singleton Created: SettingHubEssential"], _told);
    }

    [Fact]
    public void Who_needs_it_sooner_loads_it_at_once()
    {
        // Forgets what earlier tests have read. Otherwise, loading could end before the settings are needed.
        Content.Root = Content.Root;
        var host = new Box();
        _ = new SceneObject("Host", null, new RectShape(), host);
        SettingHub.LoadAsync(host);
        // Asking for the instance doesn't wait for the background. The load that was begun before
        // still finishes and logs that it came too late, which is the second line awaited here.
        var hub = SettingHub.I;
        Await(() => _told.Count == 2);
        Assert.Same(hub, SettingHub.I);
        Assert.Equal(["Singleton Created: SettingHub", "SettingHub already loaded"], _told);
    }

    [Theory]
    [InlineData("fablewick://open/shrine?tab=2&from=mail", "shrine")]
    [InlineData("shrine?tab=2&from=mail", "shrine")]
    public void A_link_names_a_screen_and_its_parameters(string link, string screen)
    {
        DeepLinkRequestedEvent? heard = null;
        PingSystem.Listen<DeepLinkRequestedEvent>(this, message =>
        {
            heard = message;
            return true;
        });
        SettingHub.Essential.OpenDeepLink(link);
        // The listener has been called by now, though no frame has run. Both forms of the link
        // must give the same screen and parameters.
        Assert.Equal((screen, "2", "mail"), (heard!.Value.Url, heard.Value.Queries["tab"], heard.Value.Queries["from"]));
    }

    protected override void Dispose(bool disposing) => Log.Written -= Note;

    /// <summary>Runs frames while the files are read in the background.</summary>
    private static void Await(Func<bool> isTrue) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // A frame runs before each check, because loading may need frames to finish. After 20
        // seconds of real time the test fails.
        Run();
        return isTrue();
    }, TimeSpan.FromSeconds(20)));

    private void Note(LogEntry entry)
    {
        // Other log lines are ignored, so they can't disturb the comparison with exact lists.
        if (entry.Message.StartsWith("Singleton Created", StringComparison.Ordinal) || entry.Message.StartsWith(nameof(SettingHub), StringComparison.Ordinal)) _told.Add(entry.Message);
    }
}
