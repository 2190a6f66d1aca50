/*
 * Checks how a ScrollView moves its content by drag, wheel and code, and when a press still counts
 * as a click. The constructor builds the list anew for each test; the tests post input to it and
 * read the content's offset, which grows as the list scrolls down. The rows fill 1000 units behind
 * a window of 400, so the offset runs from 0 to 600.
 */
using System.Numerics;

namespace Engine.Tests.Interface;

public sealed class ScrollTests : ScreenTest
{
    private readonly ScrollView _view = new();
    private readonly RectShape _content;
    private int _clicks;

    /// <summary>A window 400 high on a column of ten buttons, 1000 high.</summary>
    public ScrollTests()
    {
        var view = Add("View", "size=300 400", null, new Mask());
        _content = (RectShape)Add("Content", "anchor=top stretch", view, new VerticalGroup { ExpandsWidth = true }).Transform;
        for (int i = 0; i < 10; i++)
        {
            var button = new Button();
            button.OnClick.Add(() => _clicks++);
            Add($"Row {i}", "size=0 100", _content.Owner, button);
        }
        view.Add(_view);
    }

    [Fact]
    public void A_drag_scrolls_instead_of_clicking()
    {
        Press(0, 0);
        // Five units are still a click. With 60 the drag takes over, and the content then follows
        // the pointer's whole way from the press, 100.
        Move(0, 5);
        Release(0, 5);
        Assert.Equal((1, 0f), (_clicks, _content.Offset.Y));

        Press(0, 0);
        Move(0, 60);
        Move(0, 100);
        Assert.Equal(100, _content.Offset.Y, 0.01);
        Release(0, 100);
        Step(240);
        Assert.Equal(1, _clicks);
        // It ran on after the release, and stands still now.
        Assert.InRange(_content.Offset.Y, 120, 599);
        Assert.Equal(Vector2.Zero, _view.Velocity);
    }

    [Fact]
    public void What_is_scrolled_away_cannot_be_tapped()
    {
        // The screen behind the list can be hit at the place where the row would be.
        Sheet.Add(new Image());
        Assert.True(Pointer.Tap(_content.Owner.Children[0]));
        // Row 5 begins 500 below the top, outside the window of 400.
        Assert.Null(Pointer.FindPoint(_content.Owner.Children[5]));
    }

    [Fact]
    public void Pulled_beyond_its_edge_it_gives_way_and_springs_back()
    {
        Press(0, 100);
        Move(0, -100);
        // Pulled 200 beyond the top, the content follows by a part of that. When it isn't elastic,
        // it doesn't leave the edge.
        Assert.InRange(_content.Offset.Y, -150, -50);
        Release(0, -100);
        Step(60);
        Assert.Equal(0, _content.Offset.Y);

        _view.IsElastic = false;
        Press(0, 100);
        Move(0, -100);
        Assert.Equal(0, _content.Offset.Y);
    }

    [Fact]
    public void The_wheel_scrolls_and_stops_at_the_ends()
    {
        Turn(-1);
        Assert.Equal(120, _content.Offset.Y);
        // One notch is 120 units. Ten more would lead to 1320 but stop at 600, where the
        // normalised position is 0.
        Turn(-10);
        Assert.Equal((600, 0), (_content.Offset.Y, _view.NormalisedPosition.Y));
        _view.Enabled = false;
        Turn(1);
        Press(0, 0);
        Move(0, -100);
        Assert.Equal(600, _content.Offset.Y);

        void Turn(float notches)
        {
            InputQueue.Post(new InputEvent(InputKind.Wheel) { Position = new(540, 960), Wheel = new(0, notches) });
            Step();
        }
    }

    [Fact]
    public void Code_may_move_the_content_at_any_time()
    {
        var seen = new List<float>();
        _view.OnScroll.Add(at => seen.Add(MathF.Round(at.Y, 2)));
        _view.NormalisedPosition = new(0, 0.5f);
        Assert.Equal((300, 0.5f), (_content.Offset.Y, Assert.Single(seen)));

        // A list that recycles its rows shifts the content while the finger is down.
        Press(0, 0);
        Move(0, 50);
        // The drag adds the pointer's steps to wherever the content is by then: 300 + 50 - 100 +
        // 10 = 260.
        _content.Offset -= new Vector2(0, 100);
        Move(0, 60);
        Assert.Equal(260, _content.Offset.Y, 0.01);
        _view.StopMovement();
        Release(0, 60);

        _view.Velocity = new(0, 500);
        Step();
        _content.Offset -= new Vector2(0, 100);
        Step();
        // 500 a second is about 8 a frame, so 260 + 8 - 100 + 8 gives about 176.
        Assert.InRange(_content.Offset.Y, 170, 180);
    }

    [Fact]
    public void Content_that_fits_stays_at_its_anchor()
    {
        for (int i = 3; i < 10; i++) _content.Owner.Children[i].ActiveSelf = false;
        Press(0, 0);
        Move(0, 100);
        Release(0, 100);
        Step(60);
        Assert.Equal((300, 0), (_content.Height, _content.Offset.Y));
    }

    [Fact]
    public void A_row_that_scrolls_sideways_leaves_the_rest_to_the_list()
    {
        var row = _content.Owner.Children[2];
        var strip = Add("Strip", "size=900 100;anchor=left", row);
        row.Add(new ScrollView { IsHorizontal = true, IsVertical = false });
        // y = -50 is the middle of row 2. The direction of the drag decides who gets it: sideways
        // it is the strip, upwards the list.
        Press(0, -50);
        Move(-80, -50);
        Assert.Equal((-80, 0), (MathF.Round(((RectShape)strip.Transform).Offset.X), _content.Offset.Y));
        Release(-80, -50);

        Press(0, -50);
        Move(0, 30);
        Assert.Equal(80, _content.Offset.Y, 0.01);
    }
}
