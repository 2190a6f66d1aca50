/*
 * Checks when the loading layer and the saving sign appear and vanish, and where short messages
 * are placed. The constructor copies both overlays into the world, then the tests drive them with
 * pings or ShowMessage and let time pass with Run. The timing tests look shortly before and
 * shortly after a change is due. The placement tests build a page of their own and compare world
 * rectangles.
 */
using System.Numerics;
using Tests;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Game.Tests.UI;

public sealed class OverlayTests : WorldTest, IPingSender
{
    private readonly UILoadOverlay _load;
    /// <summary>
    /// The saving sign is part of the load overlay, so it is taken from the same copy.
    /// </summary>
    private readonly CanvasGroup _saving;

    public OverlayTests()
    {
        _load = Content.Get<SceneObject>("LoadOverlay").Copy().Get<UILoadOverlay>()!;
        _saving = _load.flusher!.canvasGroup!;
        Content.Get<SceneObject>("MessageOverlay").Copy();
        Run();
    }

    [Fact]
    public void Input_is_blocked_at_once_and_the_sign_comes_after_its_delay()
    {
        var layer = _load.loader!.canvasGroup!;
        // The sign is due after 0.5 seconds, so it must still be hidden when the test looks after
        // 0.3.
        PingSystem.Ping(this, new UILoadActivateRequest("Wait", 0.5f));
        // No frame runs between the ping and this check, so the ping itself has to block the
        // input.
        Assert.Equal((true, true), (_load.IsActive, layer.BlocksInput));
        Run(0.3);
        Assert.Equal((1, 0), (layer.Alpha, _load.loader.ContentAlpha));
        // Input is free again at once, while the layer stays visible for a while: it is still
        // there after 0.15 seconds and gone after 0.55.
        PingSystem.Ping(this, new UILoadDeactivateRequest(0.2f));
        Assert.False(layer.BlocksInput);
        Run(0.15);
        Assert.True(_load.IsVisible);
        Run(0.4);
        Assert.Equal((false, 0), (_load.IsVisible, layer.Alpha));

        // Even without a delay, the layer is invisible during a short wait.
        PingSystem.Ping(this, new UILoadActivateRequest("Wait", 0));
        // With a delay of 0, the content is still hidden after 0.3 seconds and the overlay is
        // fully visible after 0.7.
        Run(0.3);
        Assert.Equal((true, 0), (layer.BlocksInput, _load.loader.ContentAlpha));
        Run(0.4);
        Assert.True(_load.IsFullyVisible);
    }

    [Fact]
    public void Only_a_long_save_shows_and_then_for_a_second_at_least()
    {
        PingSystem.Ping(this, new BackEndTransactionAutoFlushStartEvent());
        Run(0.9);
        PingSystem.Ping(this, new BackEndTransactionAutoFlushEndEvent());
        // The wait goes on long after the end of the save, so a sign that was only postponed would
        // be noticed.
        Run(2);
        Assert.Equal(0, _saving.Alpha);

        PingSystem.Ping(this, new BackEndTransactionAutoFlushStartEvent());
        Run(0.9);
        Assert.Equal(0, _saving.Alpha);
        // That makes 1.5 seconds since the start. The sign has to come up between 0.9 and 1.5.
        Run(0.6);
        Assert.Equal(1, _saving.Alpha);
        // The sign has been up for 0.6 seconds at most. It must still be there 0.9 seconds after
        // the end of the save, and gone after 1.5.
        PingSystem.Ping(this, new BackEndTransactionAutoFlushEndEvent());
        Run(0.9);
        Assert.Equal(1, _saving.Alpha);
        Run(0.6);
        Assert.Equal(0, _saving.Alpha);
    }

    [Fact]
    public void The_games_toast_is_replaced()
    {
        // Both messages are sent without a frame between them, and only the second may be left.
        UIMessageOverlay.ShowMessage(MessageType.System, "", "First");
        UIMessageOverlay.ShowMessage(MessageType.System, "", "Second");
        Assert.Equal(["Second"], Toasts());
        Run(3);
        Assert.Empty(Toasts());
    }

    [Theory, InlineData(true), InlineData(false)]
    public void An_answer_lies_on_no_button_and_no_number(bool isButton)
    {
        // The page has something at the place where short messages usually appear.
        var page = new SceneObject("Page", null, new RectShape(), [new Canvas()]);
        var thing = (RectShape)new SceneObject("Thing", page, new RectShape { Size = new Vector2(900, 120) }, [isButton ? new Button() : new Label { Text = "Level 1,234", Size = 100 }]).Transform;
        // The first message only shows where messages appear on an empty place, so that the
        // obstacle can be moved there.
        UIMessageOverlay.ShowMessage(MessageType.System, "An answer", "");
        // This transform is read again after the second message, so the test relies on the overlay
        // using the same item for both.
        var answer = (RectShape)World.Find<UIMessageOverlayItem>()!.Transform;
        thing.Offset = new Vector2(0, answer.WorldRect.Y);
        // Gives the first message time to go, so that the second looks for a place anew.
        Run(3);
        UIMessageOverlay.ShowMessage(MessageType.System, "An answer", "");
        Run(0.5);
        var (under, over) = (thing.WorldRect, answer.WorldRect);
        // A button must not be touched at all, while a label's rectangle may be overlapped by up
        // to 20 units at its edges.
        Assert.False(under.Inset(isButton ? 0 : 20).Overlaps(over), $"{over} lies on {under}");
        // The answer has to stay near its usual place, so it can't pass by moving far away.
        Assert.True(MathF.Abs(over.Y - under.Y) < 300);
    }

    /// <summary>If the page is full of texts, the message covers others.</summary>
    [Fact]
    public void An_answer_does_not_hide_the_name_that_it_is_about()
    {
        var page = new SceneObject("Page", null, new RectShape(), [new Canvas()]);
        UIMessageOverlay.ShowMessage(MessageType.System, "Acorn Hood: level +8", "");
        var answer = (RectShape)World.Find<UIMessageOverlayItem>()!.Transform;
        float middle = answer.WorldRect.Centre.Y;
        // Lays 41 rows, each 90 high and 100 apart, from 2000 below the middle to 2000 above it.
        // The gaps of 10 leave no free place. Row 20, where i is 0, holds the name and lies just
        // where the message would appear.
        var rows = Enumerable.Range(-20, 41).Select(i => (RectShape)new SceneObject("Row", page, new RectShape { Size = new Vector2(1000, 90), Offset = new Vector2(0, middle + 100 * i) },
            [new Label { Text = i == 0 ? "Acorn Hood" : "Words and more words and words", Size = 60 }]).Transform).ToArray();
        Run(3);
        UIMessageOverlay.ShowMessage(MessageType.System, "Acorn Hood: level +8", "");
        Run(0.5);
        Assert.False(rows[20].WorldRect.Inset(20).Overlaps(answer.WorldRect), $"{answer.WorldRect} lies on {rows[20].WorldRect}");
    }

    [Fact]
    public void An_answer_never_leaves_the_window()
    {
        var page = new SceneObject("Page", null, new RectShape(), [new Canvas()]);
        // The button is 1840 high, which leaves very little of the 1920 units between the limits
        // checked below.
        _ = new SceneObject("Buttons", page, new RectShape { Size = new Vector2(1080, 1840) }, [new Button()]);
        UIMessageOverlay.ShowMessage(MessageType.System, "An answer", "");
        Run(0.5);
        var answer = ((RectShape)World.Find<UIMessageOverlayItem>()!.Transform).WorldRect;
        // Adds half the height to the distance from the middle. An answer 100 high may have its
        // centre at 900, which gives 950, but not at 920, which gives 970.
        Assert.True(MathF.Abs(answer.Centre.Y) + answer.Height / 2 < 960, $"{answer}");
    }

    [Fact]
    public void One_overlay_of_a_kind_stays()
    {
        // The newcomer has to give way within one Run, and the static instance must still be the
        // first copy.
        var second = Content.Get<SceneObject>("LoadOverlay").Copy();
        Run();
        Assert.False(second.Exists);
        Assert.Same(_load, UILoadOverlay.I);
    }

    /// <summary>
    /// Reads the message line, not the title, so it suits only messages that are sent with an empty
    /// title.
    /// </summary>
    private static List<string> Toasts() => World.FindAll<UIMessageOverlayItem>().ConvertAll(static i => i.message!.Text);
}
