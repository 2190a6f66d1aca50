/*
 * Closes the game or lets its start fail, and checks what is saved and what the player is told.
 * Faults delays or refuses chosen server calls, and the tests then act through close requests,
 * alerts and taps. Where the saved state matters, the test restarts the game and reads Gem again.
 * EndsAt serves the tests in which the start stops at a certain state.
 */
using Services;
using Tests.Start;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Saving;

/// <summary>Closing the game saves it. If something can't be loaded or saved, the player is told, and can always go on or leave.</summary>
public sealed class WayOutTests : GameTest
{
    /// <summary>
    /// Looked up anew at each use, because a restart makes new instances.
    /// </summary>
    private static Currency Gem => CurrencyFactory.Instance.Instances["Gem"];

    [Fact]
    public void Closing_the_window_saves_first_also_while_a_flush_is_on_its_way()
    {
        Play();
        Gem.SetAmount(501);
        Faults.SlowNext(nameof(IBackendTables.WriteTransaction), 1);
        BackEndTransactionManager.Instance.FlushAll();
        // The flush under way holds 501, so closing has to send another one for 502.
        Gem.SetAmount(502);
        Run(0.1);
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal(502, Gem.Amount);
    }

    [Fact]
    public void A_server_that_does_not_answer_holds_the_window_for_some_seconds_only()
    {
        Play();
        // The answer would take 60 seconds, but the window has to give up after three to six.
        Faults.SlowNext(nameof(IBackendTables.WriteTransaction), 60);
        double closedAt = Clock.RealSeconds;
        Application.RequestClose();
        Assert.False(Application.IsQuitting);
        Until(static () => Application.IsQuitting);
        Assert.InRange(Clock.RealSeconds - closedAt, 3, 6);
    }

    [Theory]
    [InlineData(6, false, true)]
    [InlineData(11, true, true)]
    [InlineData(60, true, false)]
    public void A_full_disk_is_told_before_the_window_closes(int failures, bool waitsForAnswer, bool hasRoomAfterAll)
    {
        Play();
        Gem.SetAmount(501);
        // Each failure uses up one attempt to write. Six or eleven run out while the game keeps
        // trying, so 501 is saved in the end; sixty outlast the wait, and the player leaves
        // without it.
        for (int i = 0; i < failures; i++) Faults.FailNext(nameof(IBackendTables.WriteTransaction), "507", "InsufficientStorage", restriction: BackendRestriction.DiskFull);
        Application.RequestClose();
        Run(0.5);
        // A player who closes the window twice is also told only once.
        Application.RequestClose();
        UntilOpen<UIAlertPopup>();
        Run(waitsForAnswer ? 8 : 0.2);
        Assert.Contains(Folder, AlertText);
        // The message stays until the player has read it.
        Assert.Equal((false, double.PositiveInfinity), (Application.IsQuitting, Application.CloseRequestedAt));
        if (waitsForAnswer) Tap("Confirm");
        Until(static () => Application.IsQuitting, 4);
        TakeErrors();
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal(hasRoomAfterAll, Gem.Amount == 501);
    }

    [Fact]
    public void Closing_before_play_ends_at_once_and_writes_nothing()
    {
        Until(static () => App.HasSingleton && App.Instance.IsReady);
        Application.RequestClose();
        Assert.True(Application.IsQuitting);
        Assert.False(BackEndTransactionManager.Instance.IsFlushing);
    }

    [Fact]
    public void A_save_that_fails_is_told_and_what_follows_is_not_written_over_newer_data()
    {
        Play();
        Gem.SetAmount(10);
        bool isAnswered = false;
        Faults.FailNext(nameof(IBackendTables.WriteTransaction), "401", "BadUnauthorizedException", "signed in elsewhere");
        BackEndTransactionManager.Instance.FlushAll(_ => isAnswered = true);
        UntilOpen<UIAlertPopup>();
        // Set after the refused write, so this value must not reach the account: closing ends at
        // once, and the flush gets no answer.
        Gem.SetAmount(999_999);
        Application.RequestClose();
        Assert.True(Application.IsQuitting);
        Assert.False(isAnswered);
        Assert.NotEmpty(TakeErrors());

        Restart(FirstDay.AddHours(1));
        Play();
        Assert.True(Gem.Amount < 999_999);
    }

    [Fact]
    public void A_message_that_ends_the_game_is_not_clicked_away_unread()
    {
        Play();
        Open();
        // The first alert only shows where the button will be, so that clicks can already fall
        // there before and after the second one opens.
        var button = Sight.PixelsOf(World.Find("AlertPopup/Window/Buttons/Confirm")!).Centre;
        Popup<UIAlertPopup>().Dispose();
        Click();
        Open();
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "Return" });
        // Eight clicks, each followed by 0.3 seconds, last 2.4 seconds and still don't confirm, so
        // elapsed time alone is not enough. Only after a quiet second does a click count.
        for (int i = 0; i < 8; i++) Click();
        Assert.False(Application.IsQuitting);
        Run(1);
        Click();
        Assert.True(Application.IsQuitting);

        static void Open()
        {
            SettingHub.Essential.OpenAlertPopup("", "Read this", App.Instance.Quit, false, false);
            Run(0.1);
        }

        void Click()
        {
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = button });
            Run(0.3);
        }
    }

    [Fact]
    public void Rows_that_do_not_come_end_the_start_with_an_alert()
    {
        Faults.FailNext(nameof(IBackendTables.Query), "503", "Service Temporarily Unavailable");
        EndsAt("LoadGameData");
    }

    [Fact]
    public void An_error_in_a_step_of_the_start_is_told_too()
    {
        PingSystem.Listen<LoadExtraDataEvent>(this, static _ => throw new InvalidOperationException("broken"));
        EndsAt("LoadExtraData");
    }

    [Fact]
    public void A_feature_that_fails_when_all_is_ready_keeps_nobody_from_playing()
    {
        // Both listeners throw, which must be reported as two errors while Play still gets
        // through.
        PingSystem.Listen<AppReadyEvent>(this, static _ => throw new InvalidOperationException("broken"), order: -1000);
        PingSystem.Listen<AppPlayingEvent>(this, static _ => throw new InvalidOperationException("broken too"), order: -1000);
        Play();
        Assert.Equal(2, TakeErrors().Count);
    }

    private void EndsAt(string state)
    {
        UntilOpen<UIAlertPopup>();
        // The extra second would let a start that ignored the error move on to another state.
        Run(1);
        Assert.Equal(state, App.Instance.CurrentState!.Id);
        Assert.NotEmpty(TakeErrors());
        Tap("Confirm");
        Assert.True(Application.IsQuitting);
    }
}
