/*
 * Checks the rules that hold across screens: the popup queue, the turns on the Floor, the back
 * key, loading, idleness and resizing. The tests start with Play, then queue pages through Module
 * or ask the Floor for a turn, and let time pass with Run. OpenReview supplies a simple popup, and
 * Press sends a key through the InputQueue. Exceptions from queued functions don't reach the test
 * directly but are collected with TakeErrors.
 */
using Scenes.Game;
using Tests.Start;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Screens;

public sealed class HousekeepingTests : GameTest
{
    /// <summary>
    /// Read from ProjectManager.I at each use, so it follows the current instance.
    /// </summary>
    private static ProjectManager.UIModule Module => ProjectManager.I.UI;

    [Fact]
    public void Popups_of_the_queue_open_one_after_another()
    {
        Play();
        for (int i = 0; i < 3; i++) Module.AddCanvasToBuffer(OpenReview);
        for (int i = 0; i < 3; i++)
        {
            // This also holds in the third round, when only the last popup is left.
            Assert.True(Module.HasBufferedCanvas);
            var popup = Popup<UIReviewThisGamePopup>();
            // Another screen that closes doesn't move the queue.
            SettingHub.I.UI.OpenAlertPopup("", "", null, true, false);
            Run(0.4);
            Press("Escape");
            Run(0.4);
            // The first Escape went to the alert on top, so this must still be the same object.
            // The second Escape closes it and lets the next one come.
            Assert.Same(popup, Popup<UIReviewThisGamePopup>());
            Press("Escape");
            Run(0.4);
        }
        Assert.Empty(World.FindAll<UIReviewThisGamePopup>());
        Assert.False(Module.HasBufferedCanvas);

        // Pages that don't open must not block the next one.
        Module.AddCanvasToBuffer(OpenReview);
        Module.AddCanvasToBuffer(static () => null);
        Module.AddCanvasToBuffer(static () => throw new InvalidOperationException("torn"));
        Module.AddCanvasToBuffer(Turn.Reward, static () => null, static () => throw new InvalidOperationException("lost"));
        Module.AddCanvasToBuffer(OpenReview);
        Run(0.4);
        Press("Escape");
        Run(0.4);
        Assert.NotNull(Popup<UIReviewThisGamePopup>());
        // Both exceptions are reported in the order of the queue, and the popup queued behind them
        // has opened nevertheless.
        Assert.Collection(TakeErrors(), static e => Assert.Contains("torn", e.ToString()), static e => Assert.Contains("lost", e.ToString()));
        Press("Escape");
        Run(0.4);
        Assert.False(Module.HasBufferedCanvas);

        // Nor must a period whose end can't be determined.
        Floor.Take(Turn.Reward, static () => throw new InvalidOperationException("blurred"));
        Module.AddCanvasToBuffer(OpenReview);
        Run(0.4);
        // Many frames have passed, but the failure is reported only once, and the popup has
        // opened, since Escape then empties the queue.
        Assert.Contains("blurred", Assert.Single(TakeErrors()).ToString());
        Press("Escape");
        Run(0.4);
        Assert.False(Module.HasBufferedCanvas);

        // The same is true for a page that is closed before it has opened.
        World.Find<UIToursWindow>()!.CallLater(static () =>
        {
            for (int i = 0; i < 2; i++) Module.AddCanvasToBuffer(OpenReview);
            // The request comes in the same callback as the two pages, so no frame has passed in
            // which the first could open fully.
            PingSystem.Ping(null, new UICanvasDisposeRequest(CanvasType.Popup));
        }, 0.1);
        Run(0.5);
        Assert.True(Popup<UIReviewThisGamePopup>().IsActive);
        Press("Escape");
        Run(0.4);
        // A single Escape was enough, so the request has used up the other of the two pages.
        Assert.False(Module.HasBufferedCanvas);
    }

    [Fact]
    public void What_can_wait_leaves_the_player_a_moment()
    {
        Play();
        Run(10);
        // These turns wait after each popup that has opened by itself, even if they were requested before it.
        Assert.All([Turn.Gift, Turn.Line, Turn.LineAside, Turn.Review], static turn =>
        {
            Module.AddCanvasToBuffer(OpenReview);
            // The popup is queued before the turn is requested, stays for three seconds and is
            // then closed. The turn must still be waiting half a second later.
            AssertWaits(turn, static () =>
            {
                Run(3);
                Press("Escape");
                Until(static () => World.Find<UIReviewThisGamePopup>() == null);
            });
        });

        // The function passed to Ask only notes that the turn has come and opens nothing. Hurry at
        // the end proves that the turn was merely waiting and not lost.
        static void AssertWaits(Turn turn, Action? meanwhile = null)
        {
            bool hasBegun = false;
            Floor.Ask(turn, () =>
            {
                hasBegun = true;
                return null;
            });
            meanwhile?.Invoke();
            Run(0.5);
            Assert.False(hasBegun);
            Floor.Hurry(turn);
            Run(0.1);
            Assert.True(hasBegun);
        }
    }

    [Fact]
    public void Nobody_speaks_over_a_lanes_first_fight_with_a_boss_also_when_it_begins_anew()
    {
        Play();
        Run(10);
        var lane = GameSlotFactory.Instance.Instances["Lane0"];
        var trial = GameStageFactory.Instance.Instances["WhisperMeadow"].Definition.GetLevel(5);
        // Stopping doesn't clear the level, so the second round is again a first fight and must
        // silence the gift in the same way.
        for (int i = 0; i < 2; i++)
        {
            lane.Play(trial);
            // Declared within the loop, so a late call from the first round can't count for the
            // second.
            bool hasGift = false;
            Floor.Ask(Turn.Gift, () =>
            {
                hasGift = true;
                return null;
            });
            Run(5);
            Assert.Equal((true, false), (Floor.IsWantedBy(Turn.Fight), hasGift));
            // The lane stops, as it does when another fight needs the screen.
            lane.Stop();
            Run(5);
            Assert.Equal((false, true), (Floor.IsWantedBy(Turn.Fight), hasGift));
        }
        // Once level 5 is cleared, the same trial is no first fight any more and claims no turn.
        trial.GetStage()!.SetLevelCleared(5, true);
        lane.Play(trial);
        Run(1);
        Assert.False(Floor.IsWantedBy(Turn.Fight));
    }

    [Fact]
    public void What_waits_for_its_turn_leaves_no_garbage()
    {
        Play();
        // The check whether a boss is being fought there must create no garbage either.
        GameScene.Send("Lane0", "WhisperMeadow", 7);
        // It is never ready, so the request stays in line and each PassOn has to examine it again.
        Floor.Ask(Turn.Offer, static () => null, isReady: static () => false);
        // One pass before the measurement takes care of what is allocated only the first time.
        Floor.PassOn();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) Floor.PassOn();
        // The counter only grows, even if garbage is collected, so equal values mean that the 100
        // passes allocated nothing.
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void The_back_key_reaches_the_topmost_screen_unless_the_player_has_to_wait()
    {
        Play();
        OpenReview();
        Run(0.3);
        PingSystem.Ping(null, new UILoadActivateRequest(0));
        Press("Escape");
        Run(0.4);
        // The result isn't needed; the call checks that the popup has survived the Escape pressed
        // during loading.
        Popup<UIReviewThisGamePopup>();
        PingSystem.Ping(null, new UILoadDeactivateRequest(0));
        SettingHub.I.UI.OpenAlertPopup("", "Only its button closes it.", null, false, false);
        Run(0.3);
        // The alert ignores the key but also keeps it from the review popup below, so both must
        // remain.
        Press("Escape");
        Run(0.4);
        Popup<UIReviewThisGamePopup>();
        Popup<UIAlertPopup>();
    }

    [Fact]
    public void The_back_key_first_closes_what_lies_open_on_the_screen()
    {
        Play();
        SettingHub.I.UI.OpenShrineWindow(2);
        Run(1);
        var wish = World.Find<UIShrineWindowPanelFixedMiniPopup>()!;
        wish.Open(World.Find("Races/Orc")!.Get<UIShrineWindowPanelFixedAbstract>()!);
        Run(0.5);
        Press("Escape");
        Run(0.5);
        // The first Escape closes only the panel inside the window, and the second one closes the
        // window itself.
        Assert.Equal((false, true), (wish.IsActive, World.Find<UIShrineWindow>() != null));
        Press("Escape");
        Run(0.5);
        Assert.Null(World.Find<UIShrineWindow>());
    }

    [Fact]
    public void A_question_that_comes_while_something_loads_can_be_answered()
    {
        Play();
        PingSystem.Ping(null, new UILoadActivateRequest(0));
        Run(1);
        int answers = 0;
        SettingHub.I.UI.OpenConfirmPopup("Again?", "", () => answers++, null, false);
        Run(0.5);
        // The overlay is still active when the answer is tapped, so the question must be reachable
        // in spite of it.
        Assert.True(UILoadOverlay.I!.IsActive);
        Tap("Answers/Confirm");
        Run(0.5);
        Assert.Equal(1, answers);
        Assert.Empty(World.FindAll<UIConfirmPopup>());
    }

    [Fact]
    public void Screens_that_nobody_uses_end_and_a_player_who_stays_on_one_counts_as_away()
    {
        Play();
        var kingdom = new SceneObject("Kingdom", null, new RectShape(), new Canvas(), new CanvasScaler(), new UIKingdomWindow());
        // Being inactive makes it a screen that nobody uses, unlike the tours window, which must
        // survive.
        kingdom.ActiveSelf = false;
        Run(590);
        Assert.True(BackEndTransactionManager.Instance.SetCanvasIdle);
        Assert.True(kingdom.Exists);
        // This makes 660 seconds in all. At 590 the player already counted as away, but the unused
        // screen still existed.
        Run(70);
        Assert.False(kingdom.Exists);
        Assert.NotNull(World.Find<UIToursWindow>());

        OpenReview();
        Run(0.1);
        Assert.False(BackEndTransactionManager.Instance.SetCanvasIdle);
    }

    [Fact]
    public void A_resized_window_refits_every_screen()
    {
        Play();
        var scaler = World.Find<UIMenuOverlay>()!.Get<CanvasScaler>()!;
        Assert.Equal(0, scaler.Match);
        Application.ScreenSize = new(960, 960);
        // The new size is expected to take effect within 1.1 seconds, without any message from the
        // test.
        Run(1.1);
        Assert.Equal(1, scaler.Match);
    }

    [Fact]
    public void A_question_fits_the_window_also_when_that_changes_before_the_answer()
    {
        Play();
        SettingHub.Essential.OpenConfirmPopup("Sure?", "All of it?", static () => { }, null, false);
        Run(0.5);
        // The question stops the game clock, so the refit must not depend on game time.
        Assert.Equal(0, Clock.TimeScale);
        Application.ScreenSize = new(1600, 900);
        Run(1.1);
        Assert.Equal(1, World.Find<UIConfirmPopup>()!.Get<CanvasScaler>()!.Match);
    }

    private static UIReviewThisGamePopup OpenReview() => UIReviewThisGamePopup.Open(new UIReviewThisGameRegistry(SettingHub.I.UI.reviewThisGamePopup!.Owner));

    private static void Press(string key)
    {
        // Both events are posted before the one Run, so no key remains held down for the next
        // press.
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = key });
        InputQueue.Post(new InputEvent(InputKind.KeyUp) { Key = key });
        Run();
    }
}
