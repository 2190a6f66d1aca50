/*
 * Checks how physics steps, the clock, tickers and routines follow time, by stepping the world
 * with exact durations. Clock.TimeScale set to 0 separates game time, which then stands still,
 * from real time, which goes on. Counter counts its callbacks and also serves as the owner of
 * routines, which end when it is hidden or destroyed. Routines run up to their first wait inside
 * StartRoutine and continue during World.Step.
 */
using Tests;

namespace Engine.Tests.Scenes;

public class TimeTests : WorldTest
{
    private sealed class Counter : Component
    {
        public int Steps, Frames, LateFrames;

        protected override void OnPhysicsStep() => Steps++;
        protected override void OnFrame() => Frames++;
        protected override void OnLateFrame() => LateFrames++;
    }

    [Fact]
    public void A_long_frame_makes_up_its_physics_steps_and_a_stopped_clock_has_none()
    {
        var counter = new SceneObject("Object").Add<Counter>();
        World.Step(0.1);
        // One frame of 0.1 seconds makes up five physics steps, but OnFrame and OnLateFrame come
        // once.
        Assert.Equal((5, 1, 1), (counter.Steps, counter.Frames, counter.LateFrames));

        Clock.TimeScale = 0;
        World.Step(0.1);
        Assert.Equal((5, 2, 2), (counter.Steps, counter.Frames, counter.LateFrames));
        // Game time has the first step alone, while real time has both.
        Assert.Equal(0.1, Clock.Seconds, 6);
        Assert.Equal(0.2, Clock.RealSeconds, 6);
    }

    [Fact]
    public void A_ticker_says_yes_once_an_interval_also_while_game_time_stands_still()
    {
        var ticker = new Ticker(1);
        Clock.TimeScale = 0;
        // The questions come at 0.1, 1.0, 1.2 and 2.1 seconds. The first is answered yes, the
        // second comes 0.9 after it, the third 1.1 after it, and the fourth again 0.9 after the
        // last yes.
        Assert.Equal([true, false, true, false], new[] { 0.1, 0.9, 0.2, 0.9 }.Select(Ask));
        ticker.Hurry();
        // Just 0.91 seconds have passed since the last yes, so without Hurry the answer would be
        // no.
        Assert.True(Ask(0.01));

        bool Ask(double seconds)
        {
            World.Step(seconds);
            return ticker.Tick();
        }
    }

    [Fact]
    public void Routines_wait_for_frames_time_conditions_and_each_other()
    {
        var owner = new SceneObject("Owner").Add<Counter>();
        var log = new List<string>();
        bool isOpen = false;

        IEnumerator<Wait?> Inner()
        {
            log.Add("inner");
            yield break;
        }

        IEnumerator<Wait?> Steps()
        {
            log.Add("first");
            // Inner ends without waiting, so the outer routine goes on within the same call and
            // loses no frame.
            yield return Wait.For(Inner());
            log.Add("no frame passed");
            yield return null;
            log.Add("frame");
            yield return Wait.Seconds(0.05);
            log.Add("game time");
            yield return Wait.RealSeconds(0.5);
            log.Add("real time");
            yield return Wait.Until(() => isOpen);
            log.Add("open");
        }

        var routine = owner.StartRoutine(Steps());
        Assert.Equal(["first", "inner", "no frame passed"], log);
        IEnumerator<Wait?> Follower()
        {
            yield return routine;
            log.Add("follower");
        }
        owner.StartRoutine(Follower());

        World.Step(0.01);
        Assert.Equal("frame", log[^1]);
        Clock.TimeScale = 0;
        // A whole second of real time does not shorten the wait for 0.05 seconds of game time.
        World.Step(1);
        Assert.Equal("frame", log[^1]);
        Clock.TimeScale = 1;
        World.Step(0.05);
        Assert.Equal("game time", log[^1]);
        Clock.TimeScale = 0;
        // The wait in real time runs out although the game clock is stopped.
        World.Step(0.5);
        Assert.Equal("real time", log[^1]);
        Clock.TimeScale = 1;
        World.Step(1);
        Assert.Equal("real time", log[^1]);
        isOpen = true;
        World.Step(0.01);
        // The first step finds the condition true and ends the routine; the second leaves room for
        // the follower, which waits for that end.
        World.Step(0.01);
        Assert.Equal(["open", "follower"], log[^2..]);
        Assert.False(routine.IsRunning);
    }

    [Fact]
    public void Hiding_ends_routines_and_calls_and_a_hidden_owner_is_refused()
    {
        var owner = new SceneObject("Owner").Add<Counter>();
        int calls = 0;
        bool isDisposed = false;
        IEnumerator<Wait?> Forever()
        {
            try
            {
                while (true) yield return null;
            }
            finally
            {
                // Shows that a stopped routine has its enumerator disposed, so that finally blocks
                // get their turn.
                isDisposed = true;
            }
        }

        var routine = owner.StartRoutine(Forever());
        // The first call comes after 0.03 seconds and the others 0.01 apart, so a single step of
        // 0.05 holds calls at 0.03, 0.04 and 0.05.
        owner.CallRepeatedly(() => calls++, 0.03, 0.01);
        World.Step(0.05);
        Assert.Equal(3, calls);

        owner.Owner.ActiveSelf = false;
        Assert.True(isDisposed);
        Assert.False(routine.IsRunning);
        // Showing the owner again revives nothing: what ended with the hiding has to be started
        // anew.
        owner.Owner.ActiveSelf = true;
        World.Step(1);
        Assert.Equal(3, calls);

        owner.Owner.ActiveSelf = false;
        // A hidden owner brings no exception but a routine that isn't running, and one logged
        // error.
        Assert.False(owner.StartRoutine(Forever()).IsRunning);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_routine_that_ends_with_its_owner_can_begin_no_other()
    {
        var owner = new SceneObject("Owner").Add<Counter>();
        IEnumerator<Wait?> Steps()
        {
            try
            {
                while (true) yield return null;
            }
            finally
            {
                // Runs while the owner is being destroyed. If this start were accepted, its
                // finally block would start another and the routines would have no end. It is
                // refused before the new enumerator begins, so there is one error and no routine
                // left.
                owner.StartRoutine(Steps());
            }
        }

        owner.StartRoutine(Steps());
        owner.Destroy();
        Run();
        Assert.Equal(0, Routine.Count);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Calls_that_stop_themselves_end_even_in_a_long_frame()
    {
        var owner = new SceneObject("Owner").Add<Counter>();
        int calls = 0;
        // Declared ahead of the call because the lambda captures it. The first call is due after
        // 0.01 seconds, when the variable is already set.
        Routine? routine = null;
        routine = owner.CallRepeatedly(() =>
        {
            if (++calls == 2) routine!.Stop();
        }, 0.01, 0.01);
        // About a hundred calls fall into this one step, so the stop must be noticed between two
        // calls and not just at the end of the frame.
        World.Step(1);
        Assert.Equal((2, false), (calls, routine.IsRunning));
    }

    [Fact]
    public void A_routine_that_throws_ends_alone()
    {
        var owner = new SceneObject("Owner").Add<Counter>();
        int others = 0;
        IEnumerator<Wait?> Broken()
        {
            yield return null;
            throw new InvalidOperationException("oops");
        }
        IEnumerator<Wait?> Other()
        {
            while (true)
            {
                others++;
                yield return null;
            }
        }

        // The error handler throws as well, which gives the second logged error and must not
        // disturb the next routine.
        owner.StartRoutine(Broken(), static _ => throw new InvalidOperationException("oops again"));
        owner.StartRoutine(Other());
        World.Step(0.01);
        World.Step(0.01);
        // Other counts once when it is started and once in each of the two steps, including the
        // one in which Broken throws.
        Assert.Equal(3, others);
        Assert.Equal(2, TakeErrors().Count);
    }

    [Fact]
    public void A_routine_that_stops_itself_and_throws_ends_all_its_steps()
    {
        var owner = new SceneObject("Owner").Add<Counter>();
        bool hasEnded = false;
        IEnumerator<Wait?> Outer()
        {
            try
            {
                yield return Wait.For(Inner());
            }
            finally
            {
                hasEnded = true;
            }
        }
        IEnumerator<Wait?> Inner()
        {
            yield return null;
            // Hiding the owner stops the routine from inside its own running step, and the
            // exception follows. The waiting outer enumerator must still be disposed, which its
            // finally block shows.
            owner.Owner.ActiveSelf = false;
            throw new InvalidOperationException("oops");
        }

        owner.StartRoutine(Outer());
        World.Step(0.01);
        Assert.True(hasEnded);
        Assert.Single(TakeErrors());
    }
}
