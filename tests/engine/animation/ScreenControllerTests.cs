/*
 * Tests the controller "Screen", which opens and closes a screen by one bool parameter. The
 * constructor puts it on an object with a canvas group, a listener and a child named Window, and
 * runs a frame, so each test begins with a closed screen. The tests flip the bool, let time pass,
 * and check the opacity, the input blocking and the Enter and Exit events.
 */
using Tests;

namespace Engine.Tests.Animation;

/// <summary>The controller that every screen shares.</summary>
public sealed class ScreenControllerTests : WorldTest
{
    private const string Switch = "Active Switch";

    private readonly Listener _listener = new();
    private readonly CanvasGroup _panel = new();
    private readonly Animator _animator;
    private readonly SceneObject _screen, _window;

    public ScreenControllerTests()
    {
        _animator = new Animator { Controller = Content.Get<AnimationController>("Screen") };
        _screen = new SceneObject("Screen", null, null, _panel, _listener);
        _window = new SceneObject("Window", _screen);
        _screen.Add(_animator);
        Run();
    }

    [Fact]
    public void Opens_idles_closes_and_exits_once()
    {
        Assert.Equal((0, false), (_panel.Alpha, _panel.BlocksInput));
        _animator.SetBool(Switch, true);
        Run(0.05);
        // After 0.05 seconds the fade and the growth of the window are both still under way.
        Assert.InRange(_panel.Alpha, 0.01f, 0.99f);
        Assert.InRange(_window.Transform.Scale.X, 0.9f, 0.99f);
        Run(1);
        Assert.Equal((1, true, 1), (_panel.Alpha, _panel.BlocksInput, _window.Transform.Scale.X));
        Assert.Equal(["Enter"], _listener.Heard);

        _animator.SetBool(Switch, false);
        Run(5);
        Assert.Equal(0, _panel.Alpha);
        Assert.Equal(["Enter", "Exit"], _listener.Heard);
    }

    [Fact]
    public void Closing_taken_back_raises_no_exit()
    {
        _animator.SetBool(Switch, true);
        Run(1);
        _animator.SetBool(Switch, false);
        Run(0.1);
        float alpha = _panel.Alpha;
        _animator.SetBool(Switch, true);
        Run();
        // The screen opens again from about the alpha it had, with at most 0.05 lost in the frame
        // that turns it round.
        Assert.InRange(_panel.Alpha, alpha - 0.05f, 1);
        Run(5);
        Assert.Equal(1, _panel.Alpha);
        Assert.DoesNotContain("Exit", _listener.Heard);
    }

    [Fact]
    public void Opened_and_closed_within_a_frame_still_exits()
    {
        _animator.SetBool(Switch, true);
        _animator.SetBool(Switch, false);
        Run(5);
        // No frame sees the bool as true, so Enter doesn't come, but Exit still must.
        Assert.Equal(["Exit"], _listener.Heard);
    }

    [Fact]
    public void Hidden_screen_comes_back_visible()
    {
        _animator.SetBool(Switch, true);
        Run(1);
        _screen.ActiveSelf = false;
        Run(1);
        _screen.ActiveSelf = true;
        Run(1);
        // The bool outlasts hiding, so the screen is open again without being told.
        Assert.True(_animator.GetBool(Switch));
        Assert.Equal(1, _panel.Alpha);
        Assert.DoesNotContain("Exit", _listener.Heard);
    }

    [Fact]
    public void Only_the_real_time_controller_goes_on_while_game_time_stands_still()
    {
        var alert = new Animator { Controller = Content.Get<AnimationController>("RealTimeScreen") };
        var heard = new Listener();
        _ = new SceneObject("Alert", null, null, new CanvasGroup(), alert, heard);
        foreach (var animator in new[] { _animator, alert }) animator.SetBool(Switch, true);
        Run(1);
        // Both screens are open by now, and both are told to close after game time has stopped.
        Clock.TimeScale = 0;
        foreach (var animator in new[] { _animator, alert }) animator.SetBool(Switch, false);
        Run(5);
        Assert.Equal(["Enter", "Exit"], heard.Heard);
        Assert.DoesNotContain("Exit", _listener.Heard);
    }
}
