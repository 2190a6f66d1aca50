/*
 * Checks small scene components that don't depend on one another: parallax layers, lifecycle
 * events, linked activity, sprite playback, timers, scrolling, camera shape and shake, and
 * animator states. Each test builds its scene objects in code, lets frames pass with Run or
 * World.Step and reads the result from a transform, sprite, label or event record. Small private
 * classes at the end stand in for the follow target, the timer's provider and a piece of animator
 * work.
 */
using Corvane.EngineTools.AnimatorHelper;
using Corvane.EngineTools.CameraHelper;
using Corvane.EngineTools.Components;
using Corvane.EngineTools.EngineEventHelper;
using Corvane.EngineTools.GameObjectHelper;
using Corvane.EngineTools.GameTimeSystem;
using Corvane.EngineTools.SpriteHelper;

namespace Tests.Toolkit;

public sealed class SceneComponentTests : WorldTest
{
    [Fact]
    public void Layers_follow_their_target_at_their_own_speeds()
    {
        var land = new SceneObject("Land");
        var container = land.Add(new ParallaxFollowerContainer());
        var layer = new SceneObject("Hills", land, new Transform { Position = new Vector3(1, 1, 1) }, new ParallaxFollower { speed = new Vector3(0.5f, 1, 0) });
        var target = new SceneObject("Eye", null, new Transform { Position = new Vector3(5, 5, 5) }).Add(new Eye());
        // Without Initialize there is no target, so the layer has to stay where it is.
        Run();
        Assert.Equal(Vector3.One, layer.Transform.Position);
        container.Initialize(target, Vector3.Zero);
        // Only movement after Initialize counts, not the target's place at (5, 5, 5). Ten units
        // times the speeds give 1 + 5 = 6, 1 + 10 = 11 and 1 + 0 = 1.
        target.Transform.Position += new Vector3(10);
        Run();
        Assert.Equal(new Vector3(6, 11, 1), layer.Transform.Position);
    }

    [Fact]
    public void Life_is_told_where_it_is_switched_on()
    {
        string calls = "";
        // Enable and resume are left out of the flags but get listeners below, so a missing filter
        // would show up in the string.
        var teller = new LifecycleEventBroadcaster { moments = LifecycleMoments.Start | LifecycleMoments.Pause | LifecycleMoments.Disable };
        teller.onStart.Add(() => calls += "start ");
        teller.onEnable.Add(() => calls += "enable ");
        teller.onPause.Add(() => calls += "pause ");
        teller.onResume.Add(() => calls += "resume ");
        teller.onDisable.Add(() => calls += "disable ");
        var o = new SceneObject("Teller", null, null, teller);
        Run();
        World.TellPause(true);
        World.TellPause(false);
        o.ActiveSelf = false;
        Assert.Equal("start pause disable ", calls);
    }

    [Fact]
    public void Marked_objects_follow_a_component_above_them()
    {
        var parent = new SceneObject("Parent").Add(new GameObjectParent());
        // The object in between carries no marker, so the link has to reach past it to the
        // component two levels up.
        var marked = new SceneObject("Marked", new SceneObject("Between", parent.Owner), null, new GameObjectChild());
        parent.Enabled = false;
        // Only the component was disabled, not its object, and still the marked object itself is
        // switched off.
        Assert.False(marked.ActiveSelf);
        parent.Enabled = true;
        Assert.True(marked.IsActive);
    }

    /// <summary>
    /// The first number is the picture before any step, the others follow one step each. Played
    /// once, the last picture stays. Back and forth, the picture at the turn isn't shown twice.
    /// </summary>
    [Theory]
    [InlineData(false, false, "0 1 2 2 2")]
    [InlineData(true, false, "0 1 2 0 1")]
    [InlineData(true, true, "0 1 2 1 0")]
    public void Sprites_run_once_round_or_back_and_forth(bool loop, bool pingpong, string expected)
    {
        Sprite[] sprites = [Sprite.Find("icons/gold"), Sprite.Find("icons/gems"), Sprite.Find("icons/keys")];
        var view = new SpriteView();
        int ends = 0;
        var player = new SpritePlayer { sprites = sprites, fps = 10, loop = loop, pingpong = pingpong };
        player.onCompleteEvent.Add(() => ends++);
        _ = new SceneObject("Player", null, null, player, view);
        var shown = new List<int> { Array.IndexOf(sprites, view.Sprite) };
        for (int i = 0; i < 4; i++)
        {
            // Even a long frame only advances by one picture.
            World.Step(0.25);
            shown.Add(Array.IndexOf(sprites, view.Sprite));
        }
        Assert.Equal(expected, string.Join(' ', shown));
        // The end is told once, although more steps follow after the last picture, and a loop
        // doesn't tell of it.
        Assert.Equal(loop ? 0 : 1, ends);
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    public void Sprites_that_run_backwards_can_be_told_to_run_forwards(bool loop, int last)
    {
        Sprite[] sprites = [Sprite.Find("icons/gold"), Sprite.Find("icons/gems"), Sprite.Find("icons/keys")];
        var view = new SpriteView();
        var player = new SpritePlayer { sprites = sprites, fps = 10, loop = true, pingpong = true };
        _ = new SceneObject("Player", null, null, player, view);
        // Four steps back and forth show 1 2 1 0, so the player is running backwards when its
        // settings change. The three steps after that show 1 2 2 without a loop and 1 2 0 with
        // one.
        for (int i = 0; i < 4; i++) World.Step(0.25);
        Assert.Equal(sprites[0], view.Sprite);
        (player.loop, player.pingpong) = (loop, false);
        for (int i = 0; i < 3; i++) World.Step(0.25);
        Assert.Equal(sprites[last], view.Sprite);
    }

    [Fact]
    public void A_timer_runs_in_real_time_once_its_provider_plays()
    {
        var label = new Label();
        var timer = new GameTimer { label = label };
        var provider = new Match();
        string events = "";
        timer.onStartEvent.Add(() => events += "start ");
        timer.onEndEvent.Add(() => events += "end ");
        _ = new SceneObject("Timer", null, new RectShape(), label, timer);
        timer.Initialize(provider);
        // Before the provider plays, the full limit of 75 seconds is shown and no time is used up.
        Run(1);
        Assert.Equal(("01:15", ""), (label.Text, events));
        provider.HasBegun = true;
        // With game time standing still, only real time can move the timer. 75 - 10.5 leaves 64.5
        // seconds, shown rounded down as 01:04.
        Clock.TimeScale = 0;
        Run(10.5);
        Assert.Equal(("01:04", "start "), (label.Text, events));
        // More time passes than the 64.5 seconds left, so the remainder has to stop at zero and
        // the end has to be told once.
        Run(70);
        Assert.Equal(("00:00", "start end ", 0f), (label.Text, events, timer.TimeRemaining));

        var clock = new GameClock { label = label, timeSpanFormat = "" };
        _ = new SceneObject("Clock", null, new RectShape(), clock);
        // The label changes within the call, without a frame in between.
        clock.SetClock(75);
        Assert.Equal("00:01:15", label.Text);
    }

    [Fact]
    public void A_list_scrolls_to_its_marked_item()
    {
        var view = new SceneObject("View", null, new RectShape { Size = new(100, 100) });
        var content = new SceneObject("Content", view, new RectShape { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(0.5f, 1), Size = new(0, 1000) });
        // The item lies 500 below the top edge of a content 1000 high. Moving the content up by
        // 500 brings it to the top of the view, and that is within the 900 by which the content is
        // taller.
        var item = new SceneObject("Item", content, new RectShape { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Offset = new(0, -500), Size = new(100, 20) });
        view.Add(new ScrollView());
        float x = content.Transform.Position.X;
        // The mark is added last, when view and content are in place. It does its work once and
        // then disables itself, so later scrolling isn't pulled back.
        var mark = item.Add(new ScrollRectItem());
        Run();
        Assert.Equal(new Vector3(x, 500, 0), content.Transform.Position);
        Assert.False(mark.Enabled);
    }

    [Fact]
    public void A_camera_can_keep_its_shape_and_shake()
    {
        var pivot = new SceneObject("Pivot");
        // The shake moves the pivot above the camera, so the camera's own position stays free for
        // other uses.
        var camera = new SceneObject("Camera", pivot).Add(new Camera { Size = 50 });
        camera.Owner.Add(new CameraAspectRatioFixer { desiredAspectRatio = new Vector2(1, 2) });
        var console = camera.Owner.Add(new CameraToyConsole { shakePivot = pivot, ShakeScale = 0.2f });
        Run();
        // 1 / 2 = 0.5. In an area of 200 by 100 the picture is then 50 wide and centred on 100,
        // and a point 50 above the camera, its Size, lies on the top edge at 0.
        Assert.Equal(0.5f, camera.AspectRatio);
        // The picture is in the middle of its area.
        Assert.Equal(new Vector2(100, 0), camera.ToPicture(new Vector3(0, 50, 0) + camera.Transform.WorldPosition, new Rect(0, 0, 200, 100)));
        var before = pivot.Transform.Position;
        // The scale limits how far the pivot strays, and the lower limit shows that it moved at
        // all.
        Assert.InRange(before.Length(), 0.0001f, 0.2f);
        Run();
        Assert.NotEqual(before, pivot.Transform.Position);
        // At scale zero the pivot must return exactly to its origin, without a remaining offset.
        console.ShakeScale = 0;
        Run();
        Assert.Equal(Vector3.Zero, pivot.Transform.Position);
    }

    [Fact]
    public void Two_animators_in_one_state_both_do_all_its_work_and_move_on()
    {
        // Both animators use this one asset. The second enters the state two frames later, so a
        // countdown shared between them would be reset or used up by the other.
        var asset = new GameObjectStateAsset
        {
            processes = [new CountDown { updates = 2 }, new CountDown { updates = 1 }],
            translation = new AnimatorProperty { key = "Done", type = AnimatorProperty.Type.Bool, boolValue = true },
        };
        var controller = new AnimationController
        {
            Parameters = [new() { Name = "Done" }],
            Layers =
            [
                new()
                {
                    States =
                    [
                        new() { Name = "Work", Behaviours = [new GameObjectState { asset = asset }], Transitions = [new() { To = "Rest", When = "Done" }] },
                        new() { Name = "Rest" },
                    ],
                },
            ],
        };
        var first = new SceneObject("First").Add(new Animator { Controller = controller });
        Run();
        Run();
        var second = new SceneObject("Second").Add(new Animator { Controller = controller });
        for (int i = 0; i < 12; i++) Run();
        Assert.True(first.GetState().Is("Rest") && second.GetState().Is("Rest"));
        // Two animators times two processes make four completions.
        Assert.Equal(4, CountDown.Completed);
        // The counter is static and would outlast the test, so it is put back.
        CountDown.Completed = 0;
    }

    private sealed class CountDown : AbstractAnimatorStateProcessAsset
    {
        public static int Completed;
        public int updates;

        private int _left;

        /// <summary>
        /// Starts the countdown afresh, so the work can be done again when a state is entered anew.
        /// </summary>
        public override void Initialize(Animator param1) => _left = updates;

        public override void OnComplete() => Completed++;

        /// <summary>
        /// Counts down on each call and is true from the call numbered by updates: with 2, the
        /// first call leaves 1 and the second leaves 0.
        /// </summary>
        protected override bool Validate() => --_left <= 0;
    }

    private sealed class Eye : Component, IParallaxFollowTarget
    {
        public Transform Pivot => Transform;
    }

    private sealed class Match : IGameTimerProvider
    {
        public bool HasBegun { get; set; }
        public string Id => "match";
        public int TimeLimit => 75;
        public bool IsPlaying() => HasBegun;
    }
}
