/*
 * Follows canvases through opening, launching, closing, opening again, pooling and destruction.
 * Each test opens them with registries from TestRegistry.For, lets frames pass with Run and
 * compares object identity, activity or the recorded steps. _life collects the step names, and
 * Take hands out those that came since the previous Take. Messages go through PingSystem, with the
 * test itself as sender and as listener.
 */
using Tests;

namespace Game.Tests.UI;

public sealed class CanvasTests : WorldTest, IPingSender, IPingReceiver
{
    private readonly LifeRecorder _life;

    /// <summary>
    /// xUnit builds a new instance for each test, so the recorder exists before the first canvas
    /// opens and starts without steps from another test.
    /// </summary>
    public CanvasTests() => _life = new LifeRecorder();

    [Fact]
    public void Life_is_told_step_by_step_in_every_round()
    {
        var display = TestDisplay.Open(TestRegistry.For<TestDisplay>());
        // Opening initializes and activates at once, while the first launch waits for a Run.
        Assert.Equal("Initialize+ Initialize- Activate+ Activate-", _life.Take());
        Run();
        Assert.Equal("Launch+ Launch-", _life.Take());
        for (int round = 1; round <= 3; round++)
        {
            // Time must pass in each round, or the DeactivateTime of the round before would
            // satisfy the comparison below.
            Run(0.5);
            display.Dispose();
            Assert.Equal("Eject+ Eject- Deactivate+ Deactivate-", _life.Take());
            Assert.Equal(Clock.Seconds, display.DeactivateTime, 3);
            display.Owner.ActiveSelf = true;
            // Unlike the first time, the launch follows the activation directly, without a Run in
            // between.
            Assert.Equal("Activate+ Activate- Launch+ Launch-", _life.Take());
        }
        display.Owner.Destroy();
        Run();
        Assert.Equal("Eject+ Eject- Deactivate+ Deactivate- Deinitialize+ Deinitialize-", _life.Take());
    }

    [Fact]
    public void A_window_hides_the_one_before_it_and_leaves_displays()
    {
        var (first, second) = (TestRegistry.For<FirstWindow>(), TestRegistry.For<SecondWindow>());
        var display = TestDisplay.Open(TestRegistry.For<TestDisplay>());
        var a = FirstWindow.Open(first);
        Run();
        var b = SecondWindow.Open(second);
        Run();
        Assert.Equal((false, true, true), (a.Owner.IsActive, b.Owner.IsActive, display.Owner.IsActive));
        // The hidden first window comes back as the same object, and now the second one is hidden.
        // The display stays active throughout.
        Assert.Same(a, FirstWindow.Open(first));
        Assert.Equal((true, false, true), (a.Owner.IsActive, b.Owner.IsActive, display.Owner.IsActive));
    }

    [Fact]
    public void A_display_opened_again_keeps_its_object_and_gets_the_new_parameters()
    {
        var registry = TestRegistry.For<TestDisplay>("Pass", "one");
        var display = TestDisplay.Open(registry);
        Run();
        // Drops the steps of the first opening, so that the next Take holds only those of the
        // second.
        _life.Take();
        // Only Word differs in the copied registry, so the same display is expected. As it is
        // still open, it closes completely before it activates again.
        Assert.Same(display, TestDisplay.Open(registry with { Word = "two" }));
        Assert.Equal("Eject+ Eject- Deactivate+ Deactivate- Activate+ Activate- Launch+ Launch-", _life.Take());
        display.Dispose();
        Assert.Same(display, TestDisplay.Open(registry with { Word = "three" }));
        Assert.Equal(["one", "two", "three"], display.Words);

        // Another first argument gives a second object, and TestDisplay.I then refers to the one
        // opened last.
        var other = TestDisplay.Open(TestRegistry.For<TestDisplay>("Other pass"));
        Assert.NotSame(display, other);
        Assert.Same(other, TestDisplay.I);
        display.Owner.Destroy();
        Run();
        Assert.NotSame(display, TestDisplay.Open(registry));
    }

    [Fact]
    public void Pooled_canvases_are_used_again_when_they_are_free()
    {
        var registry = TestRegistry.For<TestPooled>();
        var (a, b) = (TestPooled.Open(registry), TestPooled.Open(registry));
        Run();
        Assert.NotSame(a, b);
        b.Dispose();
        // Only b is free here, so it is handed out again while a stays in use.
        Assert.Same(b, TestPooled.Open(registry));
        a.Dispose();
        b.Dispose();
        Assert.Same(a, TestPooled.Open(registry));

        // The third one is closed before its first frame. Then two are needed at once.
        Assert.Same(b, TestPooled.Open(registry));
        var c = TestPooled.Open(registry);
        c.Dispose();
        Assert.Same(c, TestPooled.Open(registry));
        // a, b and c are all in use by now, so c must not be handed out a second time.
        Assert.NotSame(c, TestPooled.Open(registry));
    }

    [Fact]
    public void A_request_closes_one_type_only()
    {
        var window = FirstWindow.Open(TestRegistry.For<FirstWindow>());
        var display = TestDisplay.Open(TestRegistry.For<TestDisplay>());
        Run();
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
        Assert.Equal((true, false), (window.Owner.IsActive, display.Owner.IsActive));
    }

    [Fact]
    public void A_screen_that_a_message_closes_before_its_turn_does_not_hear_it_and_one_that_is_opened_hears_it_once()
    {
        var registry = TestRegistry.For<TestDisplay>();
        var display = TestDisplay.Open(registry);
        Run();
        Action act = display.Dispose;
        // The listener calls whatever act holds at that moment, so assigning act anew below
        // changes its effect without a second registration. Order -1 lets it run ahead of the
        // display.
        PingSystem.Listen<TestDisplay.Bell>(this, _ =>
        {
            act();
            return true;
        }, order: -1);
        Assert.Equal(0, Ring());
        act = () => TestDisplay.Open(registry);
        Assert.Equal(1, Ring());
        // The open display closes and opens again.
        Assert.Equal(2, Ring());

        // Returns the running total of one display, so the expected 0, 1, 2 mean: not heard, heard
        // once, heard once more.
        int Ring()
        {
            PingSystem.Ping(this, default(TestDisplay.Bell));
            return display.Bells;
        }
    }

    [Theory]
    [InlineData(599, 1000, 0)]
    [InlineData(600, 1000, 1)]
    public void Narrow_screens_fit_the_width(float width, float height, float match)
    {
        // Both cases have height 1000, so the switch lies above a ratio of 0.599 and at 0.6 at the
        // latest.
        var window = FirstWindow.Open(TestRegistry.For<FirstWindow>());
        Application.ScreenSize = new(width, height);
        PingSystem.Ping(this, new UIResolutionUpdate());
        Assert.Equal(match, window.Get<CanvasScaler>()!.Match);
    }

    protected override void Dispose(bool disposing) => _life.Dispose();
}
