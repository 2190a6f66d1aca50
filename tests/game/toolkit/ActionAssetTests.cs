/*
 * Checks actions that are stored as assets, namely writing to the log and opening links, and also
 * loading resources in the background. The constructor hooks into the log and replaces the link
 * opener, so that results land in two lists instead of the outside world. The tests invoke an
 * action and then compare those lists, or what a callback received.
 */
using Corvane.EngineTools.Assets.ActionAssets;
using Corvane.EngineTools.GameObjectHelper;

namespace Tests.Toolkit;

public sealed class ActionAssetTests : WorldTest
{
    private readonly List<string> _log = [];
    private readonly List<string> _opened = [];

    public ActionAssetTests()
    {
        Log.Written += Note;
        // Records the address instead of starting a browser; an empty list afterwards means that
        // the link was refused.
        Application.LinkOpener = uri => _opened.Add(uri.AbsoluteUri);
    }

    [Fact]
    public void Log_actions_write_by_their_kind()
    {
        // Without a format, each argument is written on a line of its own, including a line break
        // after the last.
        new DebugLog2ActionAsset { logType = LogType.Warning }.Invoke(1, "x");
        // The format gets the arguments by position, so "{1} of {0}" with 1 and "x" gives "x of
        // 1".
        new DebugLog2ActionAsset { logType = LogType.Log, logFormat = "{1} of {0}" }.Invoke(1, "x");
        new DebugLog1ActionAsset { logType = LogType.Assert }.Invoke("silent");
        new DebugLog1ActionAsset { logType = LogType.Exception, logFormat = "broken {0}" }.Invoke(5);
        Assert.Equal("broken 5", Assert.Single(TakeErrors()).Exception!.Message);
        Assert.Equal([$"Warning: 1{Environment.NewLine}x{Environment.NewLine}", "Info: x of 1"], _log.Take(2));
        // Warning, log and exception make three entries; the assert kind writes nothing.
        Assert.Equal(3, _log.Count);
    }

    [Theory]
    [InlineData("https://example.org/help", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("mailto:a@example.org", false)]
    [InlineData("", false)]
    public void Only_web_pages_are_opened(string url, bool opens)
    {
        new OpenUrlAsset { url = url }.Invoke();
        Assert.Equal(opens ? [url] : [], _opened);
    }

    [Fact]
    public void Links_into_the_game_go_to_the_derived_class()
    {
        var asset = new GameLink { url = "game://open?shop" };
        asset.Invoke();
        Assert.Equal("game://open?shop", asset.Followed);
        Assert.Empty(_opened);
    }

    [Fact]
    public void A_load_in_the_background_always_answers()
    {
        // The manager has to be in the world before Instance is used below.
        new SceneObject("Loader").Add(new ResourceLoadManager());
        SceneObject? loaded = null;
        int answers = 0;
        ResourceLoadManager.Instance.LoadAsync<SceneObject>("DamageText", o => (loaded, answers) = (o, answers + 1));
        // A missing resource must answer with null. A wrong answer would add 10, so the sum of 2
        // is reached just when both callbacks have come once and as expected.
        ResourceLoadManager.Instance.LoadAsync<SceneObject>("No such thing", o => answers += o == null ? 1 : 10);
        // Reading from the disk takes real time.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Run();
            return answers == 2;
        }, TimeSpan.FromSeconds(20)));
        Assert.Equal("DamageText", loaded!.Name);
    }

    /// <summary>
    /// Undoes the subscription of the constructor, so that Note stops collecting once the test is
    /// over.
    /// </summary>
    protected override void Dispose(bool disposing) => Log.Written -= Note;

    private void Note(LogEntry entry) => _log.Add($"{entry.Level}: {entry.Message}");

    /// <summary>
    /// Stands in for a game's own link class: it notes the target, which shows that the link came
    /// here and not to the opener.
    /// </summary>
    private sealed class GameLink : OpenUrlAsset
    {
        public string Followed { get; private set; } = "";

        protected override string DeepLinkDummyUrl => "game://";

        public override void OpenDeepLink(string targetUrl) => Followed = targetUrl;
    }
}
