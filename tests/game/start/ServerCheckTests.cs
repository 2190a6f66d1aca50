/*
 * Checks the questions that the game asks the server before sign-in: notice, status, version and
 * title data. The tests plant a prepared answer, a delay or a failure in `Faults` before the first
 * frame runs, because the start sends its requests by itself as soon as time moves. They then wait
 * for the popup, compare its text and tap it, and look at whether the game quits, stays or goes
 * on.
 */
using Services;

namespace Tests.Start;

public sealed class ServerCheckTests : GameTest
{
    /// <summary>
    /// A row holds the operation, its answer and the beginning of the alert. `TextOf` joins labels
    /// with "|", so "Server off|" pins down the whole title and leaves the body open. A status
    /// answer without a value counts as maintenance, like status 2.
    /// </summary>
    public static TheoryData<string, object, string> Refusals => new()
    {
        { nameof(IBackendServer.GetTemporaryNotice), new { isUse = true, contents = "System.Preparation.Body" }, "Maintenance|The gates are still closed." },
        { nameof(IBackendServer.GetTemporaryNotice), new { isUse = true, contents = "" }, "Maintenance|The server is being looked after." },
        { nameof(IBackendServer.GetServerStatus), new { serverStatus = 1 }, "Server off|" },
        { nameof(IBackendServer.GetServerStatus), new { serverStatus = 2 }, "Maintenance|" },
        { nameof(IBackendServer.GetServerStatus), new { }, "Maintenance|" },
    };

    [Fact]
    public void A_pointer_that_rests_on_the_title_finds_nothing_to_explain()
    {
        // The delay keeps the title on screen while the pointer rests at three heights for 1.2
        // seconds each, 3.6 of the 5 seconds.
        Faults.SlowNext(nameof(IBackendServer.GetServerStatus), 5);
        Until(static () => World.Find<UITitleWindow>() != null);
        foreach (float height in (float[])[0.15f, 0.5f, 0.8f])
        {
            InputQueue.Post(new InputEvent(InputKind.PointerMoved) { Position = Application.ScreenSize * new System.Numerics.Vector2(0.5f, height) });
            Run(1.2);
        }
        Assert.Null(CurrencyFactory.Instance);
    }

    [Theory, MemberData(nameof(Refusals))]
    public void A_closed_server_is_told_and_ends_the_game(string operation, object answer, string text)
    {
        Faults.AnswerNext(operation, answer);
        UntilOpen<UIAlertPopup>();
        Run(0.3);
        Assert.StartsWith(text, AlertText);
        Tap("Confirm");
        Assert.True(Application.IsQuitting);
        // The start must not have moved past the state with index 1 behind the alert.
        Assert.Equal(1, App.Instance.CurrentState!.Index);
        TakeErrors();
    }

    [Theory]
    [InlineData(nameof(IBackend.Initialize), "BackEnd Initialization Failed|lost")]
    [InlineData(nameof(IBackendServer.GetServerStatus), "Server")]
    [InlineData(nameof(IBackendServer.GetLatestVersion), "Server")]
    public void A_failed_check_ends_the_game_too(string operation, string text)
    {
        Faults.FailNext(operation, "500", "InternalServerError", "lost");
        UntilOpen<UIAlertPopup>();
        Run(0.3);
        Assert.StartsWith(text, AlertText);
        Tap("Confirm");
        Assert.True(Application.IsQuitting);
        Assert.NotEmpty(TakeErrors());
    }

    [Theory]
    [InlineData("v1.0.1", false)]
    [InlineData("1.0.10", false)]
    [InlineData("1.0", true)]
    [InlineData("v1.0.0", true)]
    [InlineData("soon", true)]
    public void Only_an_older_version_stays_outside(string latest, bool passes)
    {
        string? opened = null;
        // Catches the link, so that the test can compare it and no browser opens.
        Application.LinkOpener = link => opened = link.AbsoluteUri;
        Faults.AnswerNext(nameof(IBackendServer.GetLatestVersion), new { version = latest });
        // Waits for either outcome: the start gets past state 1, or the alert opens.
        Until(() => App.HasSingleton && App.Instance.CurrentState!.Index > 1 || World.Find<UIAlertPopup>() != null);
        Assert.Equal(passes, World.Find<UIAlertPopup>() == null);
        // 1.0 and v1.0.0 pass while v1.0.1 doesn't, so a leading v and a missing last number make
        // no difference. "soon" can't be read as a version and keeps nobody out.
        if (passes) return;
        Run(0.3);
        Assert.Contains(latest, AlertText);
        Tap("Confirm");
        Run(0.5);
        Assert.Equal("https://fablewick.example/download", opened);
        Assert.False(Application.IsQuitting);
        Popup<UIAlertPopup>();
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Title_data_is_tried_three_times_and_then_again_when_the_player_says_so()
    {
        // Three failures use up the first round and open the alert. After Confirm, two more fail
        // and the third try succeeds, which makes the five errors counted below.
        for (int i = 0; i < 5; i++) Faults.FailNext(nameof(IBackendServer.GetChart), "503", "Service Temporarily Unavailable");
        UntilOpen<UIAlertPopup>();
        Tap("Confirm");
        Play();
        Assert.Equal(5, TakeErrors().Count);
    }
}
