/*
 * Tests Timeline, which plays one clip on its object and tells of its end through OnClosed. Each
 * test puts a Listener beside the timeline, plays it, lets time pass and compares the events
 * heard.
 */
using Tests;
using static Engine.Tests.Animation.TestControllers;

namespace Engine.Tests.Animation;

public sealed class TimelineTests : WorldTest
{
    [Fact]
    public void Shows_the_moment_that_is_set_and_closes_once()
    {
        var listener = new Listener();
        var timeline = new Timeline
        {
            Clip = Clip(10, [new() { At = 4, Text = "bell" }, new() { At = 8, Text = "last" }],
                new() { Target = "First", Member = "ActiveSelf", Keys = "0: true, 3: false" },
                new() { Target = "Second", Member = "ActiveSelf", Keys = "0: false, 3: true" }),
        };
        var intro = new SceneObject("Intro", null, null, timeline, listener);
        var pages = new[] { new SceneObject("First", intro), new SceneObject("Second", intro) };
        int closed = 0;
        timeline.OnClosed.Add(() => closed++);

        timeline.Play();
        Run(2);
        Assert.Equal(2, timeline.Time, 0.02);
        Assert.Equal((true, false), (pages[0].ActiveSelf, pages[1].ActiveSelf));
        timeline.Time = 6;
        // Setting Time applies the tracks at once, without a frame in between.
        Assert.Equal((false, true), (pages[0].ActiveSelf, pages[1].ActiveSelf));
        Run(6);
        // The jump from 2 to 6 skips the bell at 4; the event at 8 is passed by playing and is
        // heard.
        Assert.Equal(["last"], listener.Heard);
        Assert.Equal((1, false), (closed, timeline.IsPlaying));
    }

    [Fact]
    public void Raises_its_first_event_once_while_time_is_paused()
    {
        var listener = new Listener();
        var timeline = new Timeline { Clip = new() { Length = 1, Events = [new() { Text = "first" }] } };
        _ = new SceneObject("Intro", null, null, timeline, listener);
        Clock.TimeScale = 0;
        timeline.Play();
        // The timeline stands at 0, where the event lies, for a whole second of frames, and must
        // not raise it in each of them.
        Run(1);
        Clock.TimeScale = 1;
        Run(0.5);
        Assert.Equal(["first"], listener.Heard);
    }

    [Fact]
    public void Plays_another_clip_from_its_beginning()
    {
        var listener = new Listener();
        var timeline = new Timeline { Clip = new() { Length = 1, Events = [new() { At = 0.5f, Text = "one" }] } };
        _ = new SceneObject("Intro", null, null, timeline, listener);
        timeline.Play();
        Run(2);
        timeline.Clip = new() { Length = 1, Events = [new() { At = 0.5f, Text = "two" }] };
        // Has to begin at 0 again: from the end of the first clip, the event at 0.5 would be
        // missed.
        timeline.Play();
        Run(2);
        Assert.Equal(["one", "two"], listener.Heard);
    }
}
