/*
 * Tests the Animator: play requests, triggers, events, hiding and the values that clips move. Many
 * tests start from Fighter, which builds a controller with two layers, puts it on an object
 * together with _panel and _listener, and runs a frame. Layer 0 holds Stand and March; layer 1
 * holds Idle, Hit, Guard and Cast, which is why GetState(1) is asked so often. Clips write to
 * _panel, events reach _listener, and _note records the state changes of layer 1. The tests
 * advance time with Run or World.Step and then compare what these hold.
 */
using System.Numerics;
using Engine.Tests.Scenes;
using Tests;
using static Engine.Tests.Animation.TestControllers;

namespace Engine.Tests.Animation;

public sealed class AnimatorTests : WorldTest
{
    private readonly Listener _listener = new();
    private readonly Panel _panel = new();
    private readonly Note _note = new();

    [Fact]
    public void Playing_what_plays_already_does_not_restart_it()
    {
        var animator = Fighter();
        animator.Play("Cast");
        // Play is only a request: the state stays Idle until the next frame applies it.
        Assert.True(animator.GetState(1).Is("Idle"));
        Run();
        Assert.True(animator.GetState(1).Is("Cast"));
        Run(0.5);
        animator.Play("Cast");
        Run();
        // A restart would have put Time back near 0.
        Assert.InRange(animator.GetState(1).Time, 0.5f, 0.6f);

        // With an explicit start time the playing state does start again, here at 0.25.
        animator.Play("Cast", 1, 0.25f);
        Run();
        // The value is exact because the frame that enters a state doesn't advance it.
        Assert.Equal(0.25f, animator.GetState(1).Time);
        // Cast is 1 second long and doesn't loop, so Time stops at 1.
        Run(2);
        Assert.Equal(1, animator.GetState(1).Time);
    }

    [Theory]
    [InlineData(1 / 240.0)]
    [InlineData(1 / 60.0)]
    [InlineData(0.7)]
    [InlineData(10)]
    public void Events_come_once_and_in_order_whatever_the_frame_rate(double frame)
    {
        var animator = Fighter();
        animator.Play("Cast");
        // Even with frames of 10 seconds this makes three steps, at 0, 10 and 20: one to enter
        // Cast and enough to end it.
        for (double t = 0; t < 21; t += frame) World.Step(frame);
        // The clip lists "end" first, so the order heard comes from the event times 0, 0.5 and 1.
        Assert.Equal(["start", "landed", "end"], _listener.Heard);
    }

    [Fact]
    public void Looping_clip_raises_its_events_in_every_round()
    {
        var animator = Fighter();
        animator.Play("March");
        Run();
        World.Step(2.6);
        // Each round has steps at 0.25 and 0.5: two full rounds give 4, and the third has passed
        // both by 2.6. One single frame must raise all 6.
        Assert.Equal(6, _listener.Heard.Count(t => t == "step"));
        // Time goes on counting over the rounds and doesn't wrap to 0.6.
        Assert.Equal(2.6f, animator.GetState().Time, 0.01f);
    }

    [Fact]
    public void State_that_a_loops_event_asks_for_begins_at_its_start()
    {
        var animator = new Animator
        {
            Controller = new()
            {
                Parameters = [new() { Name = "Turn", Kind = ParameterKind.Trigger }],
                Layers = [new() { States = [State("March", new() { Length = 1, Loops = true, Events = [new() { At = 0.75f }] }, To("Turned", "Turn")), State("Turned", Clip(1))] }],
            },
        };
        // The event at 0.75 sets the trigger while the animator is in the middle of its update.
        _listener.Inside = _ => animator.SetTrigger("Turn");
        _ = new SceneObject("Fighter", null, null, animator, _listener);
        Run(0.8);
        Assert.True(animator.GetState().Is("Turned"));
        // A state that took over March's time would stand near 0.8.
        Assert.InRange(animator.GetState().Time, 0, 0.1f);
    }

    [Fact]
    public void Trigger_set_while_hidden_fires_when_shown_and_starts_its_state_again()
    {
        var animator = Fighter();
        animator.Owner.ActiveSelf = false;
        animator.SetTrigger("Hit Trigger");
        // Both requests are made while the object is hidden; once it is shown, the trigger's
        // transition must win over Cast.
        animator.Play("Cast");
        Run(1);
        animator.Owner.ActiveSelf = true;
        Run(0.1);
        Assert.True(animator.GetState(1).Is("Hit"));
        // Taking the transition uses up the trigger. The transition belongs to the layer, not to
        // one state, so a trigger that stayed set could fire again.
        Assert.False(animator.GetBool("Hit Trigger"));
        Run(0.3);
        animator.SetTrigger("Hit Trigger");
        Run();
        // Hit had played for about 0.4 of its 0.5 seconds; the trigger starts it anew, unlike a
        // plain Play.
        Assert.Equal(0, animator.GetState(1).Time);
    }

    [Fact]
    public void Hiding_returns_a_fighter_to_its_defaults()
    {
        var animator = Fighter();
        animator.SetFloat("Speed", 3);
        animator.SetInt("Shield", 2);
        animator.Play("Cast");
        Run(0.5);
        // Makes sure that Cast has moved Alpha away from its default, or the check after hiding
        // would prove nothing.
        Assert.NotEqual(1, _panel.Alpha);
        animator.Owner.ActiveSelf = false;
        // Speed returns to its declared default of 1.5; Shield declares none and returns to 0.
        Assert.Equal((1.5f, 0, 1f), (animator.GetFloat("Speed"), animator.GetInt("Shield"), _panel.Alpha));
        Assert.True(animator.GetState(1).Is("Idle"));
        // Hiding calls neither "exit Cast" nor "enter Idle", although GetState names Idle again.
        Assert.Equal(["enter Idle", "exit Idle", "enter Cast"], _note.Calls.Where(c => !c.StartsWith("update")));
    }

    [Fact]
    public void Conditions_compare_numbers_and_unknown_names_are_ignored()
    {
        var animator = Fighter();
        animator.SetInt("Shield", 3);
        // No parameter has this name: setting it must not throw, and reading it gives false.
        animator.SetBool("Nobody", true);
        Run();
        // Guard needs Shield >= 4, so 3 lies just below the limit and 4 exactly on it.
        Assert.True(animator.GetState(1).Is("Idle"));
        Assert.False(animator.GetBool("Nobody"));
        animator.SetInt("Shield", 4);
        Run();
        Assert.True(animator.GetState(1).Is("Guard"));
        animator.Rebind();
        Run();
        Assert.True(animator.GetState(1).Is("Idle"));
        Assert.Equal(0, animator.GetInt("Shield"));
    }

    [Fact]
    public void Handler_that_hides_or_throws_harms_nothing()
    {
        var animator = Fighter();
        // Throws at "start" and hides the object at "end". The event at 0.5 calls Land, which
        // doesn't run Inside.
        _listener.Inside = text =>
        {
            if (text == "start") throw new InvalidOperationException("broken handler");
            animator.Owner.ActiveSelf = false;
        };
        animator.Play("Cast");
        Run(3);
        // The one error is that of "start"; the events after it must still come.
        Assert.Single(TakeErrors());
        Assert.Equal(["start", "landed", "end"], _listener.Heard);
        Assert.False(animator.Owner.IsActive);
    }

    [Fact]
    public void Tracks_move_objects_below_and_give_back_what_no_clip_moves()
    {
        var animator = Fighter();
        // Arm and Glow join after Fighter has already run a frame, hence the Rebind before Cast
        // plays.
        var arm = new SceneObject("Arm", animator.Owner, new Transform { Position = new Vector3(5, 6, 7) });
        var glow = new SceneObject("Glow", animator.Owner) { ActiveSelf = false };
        animator.Rebind();
        animator.Play("Cast");
        Run();
        Run(0.5);
        // The track is relative: halfway from 0 to 20 is 10, added to the authored 5.
        Assert.Equal(new Vector3(15, 6, 7), arm.Transform.Position, (a, b) => (a - b).Length() < 0.5f);
        // A turn by angle a about Z has Z = sin(a/2) and W = cos(a/2), so twice the Atan2 is a:
        // half of 90 degrees.
        Assert.Equal(45, 2 * MathF.Atan2(arm.Transform.Rotation.Z, arm.Transform.Rotation.W) * 180 / MathF.PI, 2f);
        Assert.True(glow.ActiveSelf);
        Assert.Equal("casting", _panel.Text);
        animator.Play("Idle");
        Run();
        // Idle has no clip, so everything that Cast moved must be back at its authored value.
        Assert.Equal((new Vector3(5, 6, 7), Quaternion.Identity, false, "authored"),
            (arm.Transform.Position, arm.Transform.Rotation, glow.ActiveSelf, _panel.Text));
    }

    [Fact]
    public void A_clip_that_begins_anew_moves_on_from_the_current_value()
    {
        // The only key lies at 1 second, so the fade begins at whatever Alpha is at that moment.
        var animator = new Animator { Controller = new() { Layers = [new() { States = [State("Fading", Clip(1, Fade("1: 0")))] }] } };
        _ = new SceneObject("Door", null, null, _panel, animator);
        Run(0.5);
        Assert.Equal(0.5f, _panel.Alpha, 0.05f);
        animator.Play("Fading", 0);
        Run();
        Assert.Equal(0.5f, _panel.Alpha, 0.05f);
        Run(0.5);
        // The second fade goes from 0.5 to 0 and is halfway at 0.25; from 1 it would be at 0.5
        // again.
        Assert.Equal(0.25f, _panel.Alpha, 0.05f);
    }

    [Theory]
    [InlineData("enabled", false)]
    [InlineData("enabled", true)]
    [InlineData("disabled", true)]
    public void What_a_clip_shows_and_hides_may_hide_and_restart_its_animator(string moment, bool restarts)
    {
        var glowing = Clip(1, Fade("0.5"), new AnimationTrack { Target = "Glow", Member = "ActiveSelf", Keys = "true" });
        var animator = new Animator { Controller = new() { Layers = [new() { States = [State("Glowing", glowing)] }] } };
        var lamp = new SceneObject("Lamp", null, null, _panel);
        var glow = new SceneObject("Glow", lamp) { ActiveSelf = false };
        var recorder = glow.Add(new Recorder());
        // Runs while Glow is being switched, so the animator is hidden or rebound from within its
        // own work.
        recorder.Inside[moment] = () =>
        {
            if (restarts) animator.Rebind();
            else lamp.ActiveSelf = false;
        };
        lamp.Add(animator);
        if (moment == "disabled") animator.Rebind();
        lamp.ActiveSelf = false;
        // The authored values must be back, not the 0.5 and true of the clip.
        Assert.Equal((1f, false), (_panel.Alpha, glow.ActiveSelf));
    }

    /// <summary>
    /// Builds the object and runs one frame, so that the layers stand in their first states, Stand
    /// and Idle, before a test changes anything.
    /// </summary>
    private Animator Fighter()
    {
        var controller = new AnimationController
        {
            Id = "Fighter",
            WhenHidden = WhenHidden.ReturnToDefaults,
            Parameters =
            [
                new() { Name = "Speed", Kind = ParameterKind.Float, Default = 1.5f },
                new() { Name = "Shield", Kind = ParameterKind.Int },
                new() { Name = "Hit Trigger", Kind = ParameterKind.Trigger },
            ],
            Layers =
            [
                new() { States = [State("Stand", null), State("March", new() { Length = 1, Loops = true, Events = [new() { At = 0.25f, Text = "step" }, new() { At = 0.5f, Text = "step" }] })] },
                new()
                {
                    Transitions = [To("Hit", "Hit Trigger"), To("Guard", "Shield >= 4")],
                    States =
                    [
                        State("Idle", null),
                        State("Hit", Clip(0.5f)),
                        State("Guard", null),
                        State("Cast", Clip(1,
                            [new() { At = 1, Text = "end" }, new() { Text = "start" }, new() { At = 0.5f, Method = "Land" }],
                            Fade("0: 1, 1: 0"),
                            new() { Member = "Text", Keys = "casting" },
                            new() { Target = "Arm", Member = "Position", Keys = "0: 0, 1: 20 0", IsRelative = true },
                            new() { Target = "Arm", Member = "Transform.Rotation", Keys = "0: 0, 1: 90" },
                            new() { Target = "Glow", Member = "ActiveSelf", Keys = "0.25: true" })),
                    ],
                },
            ],
        };
        // One note serves all states of layer 1, so its calls form a single sequence; layer 0
        // isn't recorded.
        foreach (var state in controller.Layers[1].States) state.Behaviours = [_note];
        var animator = new Animator { Controller = controller };
        _ = new SceneObject("Fighter", null, null, _panel, animator, _listener);
        Run();
        return animator;
    }

    private sealed class Note : StateBehaviour
    {
        public List<string> Calls = [];

        protected internal override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer) => Tell("enter", state);
        protected internal override void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer) => Tell("update", state);
        protected internal override void OnStateExit(Animator animator, AnimationStateInfo state, int layer) => Tell("exit", state);

        /// <summary>
        /// Finds the name by asking state.Is for each candidate; First throws if the state isn't
        /// one of layer 1.
        /// </summary>
        private void Tell(string what, AnimationStateInfo state) =>
            Calls.Add($"{what} {new[] { "Idle", "Hit", "Guard", "Cast" }.First(state.Is)}");
    }
}
