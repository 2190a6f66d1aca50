/*
 * Checks which object a press, a key or a tap by code reaches, and when a click is dropped because
 * the screen has just changed under the player's hand. The tests build screens over the base
 * class's Sheet, post input through its helpers and compare the calls that Ear and Cover write
 * into _calls. Time passes in frames of 1/60 second, and the helpers step too: Press, Release and
 * Key take one frame each, Click takes four. The waits depend on these counts.
 */
using System.Numerics;

namespace Engine.Tests.Interface;

public sealed class PointerTests : ScreenTest
{
    /// <summary>
    /// Filled by the Ear and Cover objects of the same test. xUnit creates a new instance for each
    /// test case, so it starts empty.
    /// </summary>
    private readonly List<string> _calls = [];

    [Fact]
    public void Of_equal_orders_the_screen_shown_last_is_hit_and_answers_back()
    {
        var first = NewScreen("First", 5, new Cover(this, true), new Image());
        var second = NewScreen("Second", 5, new Cover(this, false), new Image());
        // Above has no Image, so the click falls through it to Second, but it still hears Escape.
        // That key goes from the top screen down until an OnBack returns true, here at First.
        var above = NewScreen("Above", 6, new Cover(this, false));

        Click(0, 0);
        Key("Escape");
        Assert.Equal(["click Second", "back Above", "back Second", "back First"], _calls);

        _calls.Clear();
        // Showing First again puts it over Second, which has the same order 5. The clicks that
        // follow are 50 units apart, so none is taken for the second half of a double click.
        first.ActiveSelf = false;
        first.ActiveSelf = true;
        Click(50, 0);
        Key("Escape");
        second.Get<Canvas>()!.SortingOrder = 9;
        Click(100, 0);
        Assert.Equal(["click First", "back Above", "back First", "click Second"], _calls);
        Assert.Equal([Sheet, first, above, second], Canvas.All.Select(c => c.Owner));
    }

    [Fact]
    public void A_double_click_does_not_reach_what_its_first_click_opened_or_uncovered()
    {
        NewScreen("Page", 1, new Cover(this, false), new Image());
        var popup = NewScreen("Popup", 2, new Cover(this, false), new Image());
        popup.ActiveSelf = false;

        Click(0, 0);
        // Popup now lies where Page was just clicked, so both further clicks there are dropped.
        // After 60 frames of rest the place is free, and hiding Popup blocks it again for the next
        // click.
        popup.ActiveSelf = true;
        Click(0, 0);
        Click(0, 0);
        Assert.Equal(["click Page"], _calls);
        Step(60);
        Click(0, 0);
        popup.ActiveSelf = false;
        Click(0, 0);
        Assert.Equal(["click Page", "click Popup"], _calls);
        // At another place, or later, the second click counts as well.
        popup.ActiveSelf = true;
        Click(200, 0);
        popup.ActiveSelf = false;
        Step(60);
        Click(200, 0);
        Assert.Equal(["click Page", "click Popup", "click Popup", "click Page"], _calls);
    }

    /// <summary>A page that fades in lets clicks through at first.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_is_pressed_in_the_frame_in_which_a_click_has_opened_a_page(bool isKey)
    {
        // The click on Open and the second input are handled in one frame, as the local Post
        // queues without stepping. The popup's group lets clicks through, so Other isn't protected
        // by being covered: the second press has to be dropped because of the frame itself.
        int others = 0;
        var (open, other) = (new Button(), new Button { IsAnswer = true });
        open.OnClick.Add(static () => NewScreen("Popup", 1, new CanvasGroup { BlocksInput = false }, new Image()));
        other.OnClick.Add(() => others++);
        Add("Open", "size=100 100", null, new Image(), open);
        Add("Other", "size=100 100;offset=300 0", null, new Image(), other);
        Post(0, InputKind.PointerDown, InputKind.PointerUp);
        if (isKey) Key("Return");
        else Post(300, InputKind.PointerDown, InputKind.PointerUp);
        Step();
        Assert.Equal((2, 0), (Canvas.All.Count, others));
        Key("Return");
        Assert.Equal(1, others);

        static void Post(float x, params InputKind[] kinds)
        {
            foreach (var kind in kinds) InputQueue.Post(new InputEvent(kind) { Position = new Vector2(540 + x, 960) });
        }
    }

    [Fact]
    public void A_click_that_was_meant_for_what_closed_by_itself_does_nothing_behind_it()
    {
        NewScreen("Page", 1, new Cover(this, false), new Image());
        Pointer.Ignore(0.5);
        Click(0, 0);
        Assert.Empty(_calls);
        Step(60);
        Click(0, 0);
        Assert.Equal(["click Page"], _calls);
    }

    [Fact]
    public void A_hand_that_goes_on_clicking_meets_nothing_that_came_by_itself_until_it_has_rested()
    {
        var page = NewScreen("Page", 1, new Cover(this, false), new Image());
        Click(0, 0);
        Pointer.IgnoreLate(page);
        // The presses come 34 frames apart, and the wait goes on while the hand keeps clicking:
        // six of them take over three seconds and none gets through. At another place a click
        // counts at once, and at the old one after a rest of 90 frames.
        for (int i = 0; i < 6; i++)
        {
            Step(30);
            Click(0, 0);
        }
        Assert.Equal(["click Page"], _calls);
        Click(200, 0);
        Step(90);
        Click(0, 0);
        Assert.Equal(["click Page", "click Page", "click Page"], _calls);
    }

    [Fact]
    public void A_press_ends_without_a_click_when_its_button_says_something_else_by_then()
    {
        var page = NewScreen("Page", 1, new Cover(this, false), new Image());
        var (place, other) = (Add("Place", "size=100 100", page), Add("Other", "size=100 100;offset=300 0", page));
        // Place and Other have nothing that can be hit, so the page takes the press in both
        // rounds. A change at Other, 300 units away, leaves the click alone; one at Place, under
        // the pointer, cancels it between press and release.
        foreach (var changed in new[] { other, place })
        {
            Press(0, 0);
            Pointer.IgnoreLate(changed);
            Release(0, 0);
        }
        Assert.Equal(["click Page"], _calls);
    }

    [Fact]
    public void Who_clicks_beside_what_has_changed_or_on_a_page_over_it_is_heard()
    {
        var page = NewScreen("Page", 1, new Cover(this, false), new Image());
        var place = Add("Place", "size=100 100", page);
        // Place reaches from -50 to 50, so its change doesn't matter at x = 200. Further down
        // Popup covers it, and then a change below doesn't concern the clicks that Popup gets.
        Click(200, 0);
        Pointer.IgnoreLate(place);
        Click(200, 0);
        Assert.Equal(["click Page", "click Page"], _calls);
        var popup = NewScreen("Popup", 2, new Cover(this, false), new Image());
        Step(60);
        Click(0, 0);
        Pointer.IgnoreLate(place);
        Click(0, 0);
        Assert.Equal(["click Popup", "click Popup"], _calls.Skip(2));
        popup.ActiveSelf = false;
        Step(60);
        Click(0, 0);
        Pointer.IgnoreLate(place);
        Click(0, 0);
        Assert.Equal(["click Page"], _calls.Skip(4));
    }

    /// <summary>That is also true for a player who hasn't clicked there before.</summary>
    [Fact]
    public void What_means_something_else_now_takes_no_click_until_it_was_read()
    {
        var page = NewScreen("Page", 1, new Cover(this, false), new Image());
        var place = Add("Place", "size=100 100", page);
        // Set returns true when a place that was already read gets another meaning. The first call
        // has nothing to compare with, the second repeats it, the third differs.
        Assert.Equal([false, false, true], new[] { "Fight", "Fight", "Travel" }.Select(what => Meaning.Set(place, what)));
        // A press in frame 56 after the change still comes too early. The click beside the place
        // is heard and doesn't prolong the wait, so the press in frame 74 counts, after 55 + 4 + 4
        // + 10 frames.
        Step(55);
        Click(0, 0);
        Assert.Empty(_calls);
        Click(200, 0);
        Step(10);
        Click(0, 0);
        Assert.Equal(["click Page", "click Page"], _calls);

        // The button changes while it is pressed.
        Press(0, 0);
        Meaning.Set(place, "Fight");
        Release(0, 0);
        Assert.Equal(2, _calls.Count);
        // The player has turned to something else, or has opened the page again.
        Step(60);
        // A new subject, or a page shown anew, begins a fresh reading, so Set returns false
        // although the word differs. The last call changes the word alone and returns true.
        Assert.False(Meaning.Set(place, "Travel", subject: "Bram"));
        (page.ActiveSelf, page.ActiveSelf) = (false, true);
        Assert.False(Meaning.Set(place, "Fight", subject: "Bram"));
        Assert.True(Meaning.Set(place, "Travel", subject: "Bram"));
        // The place has been taken off its page, and is destroyed later.
        place.Parent = null;
        Click(0, 0);
        Assert.Equal(3, _calls.Count);
    }

    [Fact]
    public void The_click_that_brings_the_window_to_the_front_presses_nothing()
    {
        NewScreen("Page", 1, new Cover(this, false), new Image());
        // A blind press still marks the pointer as held, but its release brings no click. The next
        // click at the same spot needs no wait.
        InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = new(540, 960), IsBlind = true });
        Step();
        Assert.True(InputQueue.IsPressed);
        Release(0, 0);
        Assert.Empty(_calls);
        Click(0, 0);
        Assert.Equal(["click Page"], _calls);
    }

    [Fact]
    public void A_tap_by_code_is_the_same_as_one_by_mouse()
    {
        var target = Add("Target", "size=200 100;offset=100 300", null, new Ear(this));
        // Text has no handlers and lies on top, so what hits it has to travel up to Target.
        Add("Text", "size=150 80", target, new Image());

        Move(100, 300);
        Press(100, 300);
        Release(100, 300);
        Move(-500, -900);
        var byMouse = _calls.ToArray();
        Assert.Equal(["enter", "press", "release", "click", "exit"], byMouse);

        _calls.Clear();
        Assert.True(Pointer.Tap(target));
        Step();
        Move(-500, -900);
        Assert.Equal(byMouse.Order(), _calls.Order());

        Add("Cover", "anchor=stretch", null, new Image());
        Assert.False(Pointer.Tap(target));
    }

    [Fact]
    public void Holding_by_code_releases_after_its_time()
    {
        var target = Add("Target", "size=200 100", null, new Ear(this));
        // 0.5 seconds are 30 frames: still pressed after 25, released after 35. Except removes the
        // hover calls and also duplicates, so the kinds and their order are compared, not their
        // number.
        Pointer.Hold(target, 0.5);
        Step(25);
        Assert.Equal(["press"], _calls.Except(["enter"]));
        Step(10);
        Assert.Equal(["press", "release", "click"], _calls.Except(["enter"]));
    }

    [Theory]
    [InlineData("hide")]
    [InlineData("focus")]
    public void A_release_always_follows_a_press(string reason)
    {
        var target = Add("Target", "size=200 100", null, new Ear(this));
        Press(0, 0);
        // Either way ends the press from outside: the release is told without a click, and the
        // real one that follows brings no click either.
        if (reason == "hide") target.ActiveSelf = false;
        else World.TellFocus(false);
        Step(2);
        Release(0, 0);
        Assert.Equal(["press", "release"], _calls.Except(["enter", "exit"]));
    }

    [Fact]
    public void A_click_may_hide_or_destroy_what_it_hit()
    {
        var popup = Add("Popup", "size=400 400", null, new Image());
        var close = new Button();
        var next = Add("Next", "size=100 100", popup);
        next.ActiveSelf = false;
        close.OnClick.Add(() => (popup.ActiveSelf, next.ActiveSelf) = (false, true));
        close.OnClick.Add(() => popup.Destroy());
        Add("Close", "size=100 100", popup, close);

        Click(0, 0);
        Assert.Equal((false, null), (popup.Exists, Pointer.HitTest(new(540, 960))));
    }

    [Fact]
    public void A_button_that_hides_itself_is_heard_all_the_same()
    {
        var take = new Button();
        var target = Add("Take", "size=100 100", null, take, new Ear(this));
        take.OnClick.Add(() => target.ActiveSelf = false);

        Click(0, 0);
        Assert.Contains("click", _calls);
    }

    [Fact]
    public void Two_taps_within_one_frame_are_one()
    {
        int clicks = 0;
        var button = new Button();
        button.OnClick.Add(() => clicks++);
        Add("Button", "size=100 100", null, button);
        for (int i = 0; i < 2; i++)
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = new(540, 960) });
        Step();
        Assert.Equal(1, clicks);

        // This click counts, and the two on a disabled button and under a disabled group don't,
        // which makes 2. Invoke asks neither of them and makes 3.
        Click(0, 0);
        button.IsInteractable = false;
        Click(0, 0);
        button.IsInteractable = true;
        Sheet.Add(new CanvasGroup { IsInteractable = false });
        Click(0, 0);
        Assert.Equal(2, clicks);
        button.OnClick.Invoke();
        Assert.Equal(3, clicks);
    }

    [Fact]
    public void Masks_groups_and_mirrored_objects_are_hit_where_they_are_seen()
    {
        var mask = Add("Mask", "size=200 200", null, new Mask());
        // Wide reaches from -50 to 550, and the mask cuts it off at 100. Turned about its left
        // pivot it runs from -50 to the left and is cut off at -100. At a tenth of its width it
        // ends at 10.
        var wide = Add("Wide", "size=600 100;pivot=left;offset=-50 0", mask, new Image());
        Assert.Equal((wide, null), (Hit(90, 0), Hit(110, 0)));

        wide.Transform.Rotation = Transform.HalfTurn;
        Assert.Equal((null, wide), (Hit(90, 0), Hit(-90, 0)));

        wide.Transform.Rotation = Quaternion.Identity;
        wide.Transform.Scale = new(0.1f, 1, 1);
        Assert.Equal((wide, null), (Hit(0, 0), Hit(20, 0)));

        mask.Add(new CanvasGroup { BlocksInput = false });
        Assert.Null(Hit(0, 0));

        static SceneObject? Hit(float x, float y) => Pointer.HitTest(new(540 + x, 960 - y));
    }

    [Fact]
    public void Tab_and_enter_use_what_can_be_reached()
    {
        var clicked = new List<string>();
        // A, B and C stand at -200, 0 and 200. Tab goes from A to C because B can't be used, and
        // Shift+Tab goes back.
        foreach (string name in new[] { "A", "B", "C" })
        {
            var button = new Button { IsInteractable = name != "B" };
            button.OnClick.Add(() => clicked.Add(name));
            Add(name, $"size=100 100;offset={(name[0] - 'B') * 200} 0", null, button);
        }
        Key("Tab");
        Key("Return");
        Key("Tab");
        Key("Space");
        Key("Tab", KeyModifiers.Shift);
        Key("Return");
        Assert.Equal(["A", "C", "A"], clicked);

        // A button that was clicked by mouse does not react to the next key.
        Click(200, 0);
        Key("Return");
        Assert.Equal(["A", "C", "A", "C"], clicked);

        // A page that now covers the button keeps the keys from it.
        Key("Tab", KeyModifiers.Shift);
        Add("Cover", "anchor=stretch", NewScreen("Popup", 1), new Image());
        Key("Return");
        Assert.Equal(["A", "C", "A", "C"], clicked);
    }

    [Fact]
    public void Enter_presses_no_button_on_which_clicks_dont_count_yet()
    {
        int clicks = 0;
        var answer = new Button { IsAnswer = true };
        answer.OnClick.Add(() => clicks++);
        var place = Add("Answer", "size=100 100", null, answer);
        // Return reaches an answer button without focus, while Tab focuses it first, so the two
        // rounds take different ways to the same button. The first key may click, hence the reset.
        // The round's name keeps the texts of both rounds apart.
        foreach (string way in new[] { "Return", "Tab" })
        {
            Key(way);
            clicks = 0;
            Pointer.Ignore(0.5);
            Key("Return");
            Step(60);
            Meaning.Set(place, $"Fight {way}");
            Meaning.Set(place, $"Travel {way}");
            Key("Return");
            Assert.Equal(0, clicks);
            Step(90);
            Key("Return");
            Assert.Equal(1, clicks);
        }
    }

    /// <summary>
    /// Records what the pointer does to its object. As a Graphic it can be hit by itself, though it
    /// draws nothing.
    /// </summary>
    private sealed class Ear(PointerTests test) : Graphic, IPressHandler, IClickHandler, IHoverHandler
    {
        public void OnPress(PointerEvent e) => test._calls.Add("press");

        public void OnRelease(PointerEvent e) => test._calls.Add("release");

        public void OnClick(PointerEvent e) => test._calls.Add("click");

        public void OnEnter(PointerEvent e) => test._calls.Add("enter");

        public void OnExit(PointerEvent e) => test._calls.Add("exit");

        protected internal override void Draw(Painter painter, in Rect area, float alpha) { }
    }

    /// <summary>
    /// Hears clicks and Escape for a screen. It is no Graphic, so its screen needs an Image to be
    /// hit. The answers flag decides whether Escape stops here or goes on to the screen below.
    /// </summary>
    private sealed class Cover(PointerTests test, bool answers) : Component, IClickHandler, IBackHandler
    {
        public void OnClick(PointerEvent e) => test._calls.Add("click " + Name);

        public bool OnBack()
        {
            test._calls.Add("back " + Name);
            return answers;
        }
    }
}
