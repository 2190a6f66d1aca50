/*
 * Builds small trees of shapes under a screen of 1080 × 1920 units and checks the rectangles that
 * anchors, groups, grids and wide windows give them. Most results are read straight after a
 * change, so they have to be right without a frame in between; where the window changes under a
 * standing page, a frame is run first. The private Add joins a shape and its components to a
 * parent and hands the shape back for reading. World positions count from the middle of the screen
 * with y up, while children of groups are measured from the upper left corner, so their y is
 * negative.
 */
using System.Numerics;

namespace Engine.Tests.Interface;

public sealed class LayoutTests : ScreenTest
{
    /// <summary>
    /// Margins are read as left, top, right, bottom: "1 2 3 4" leaves 200 - 1 - 3 = 196 by 100 - 2
    /// - 4 = 94, with the lower edge at 4. On a stretched axis the size is added to the parent's,
    /// so -20 gives a height of 80.
    /// </summary>
    [Theory]
    // anchor, size, offset, margin: lower left corner in the parent (200 × 100 units wide), width, height
    [InlineData("center", "20 10", null, null, 90, 45, 20, 10)]
    [InlineData("topLeft", "20 10", "5 -5", null, 5, 85, 20, 10)]
    [InlineData("bottomRight", "20 10", null, "0 0 4 6", 176, 6, 20, 10)]
    [InlineData("stretch", null, null, null, 0, 0, 200, 100)]
    [InlineData("stretch", null, null, "1 2 3 4", 1, 4, 196, 94)]
    [InlineData("top stretch", "0 10", null, "5 2", 5, 88, 190, 10)]
    [InlineData("left stretch", "10 -20", null, null, 0, 10, 10, 80)]
    [InlineData("0.5 0 1 0.5", null, null, null, 100, 0, 100, 50)]
    public void Anchors_place_a_rectangle(string anchor, string? size, string? offset, string? margin, float x, float y, float width, float height)
    {
        // The pivot is off the middle to show that anchors refer to the parent's rectangle and not
        // to its pivot.
        var parent = Add(Sheet, new RectShape { Size = new(200, 100), Pivot = new(0.3f, 0.7f) });
        var shape = Add(parent.Owner, ShapeText.Read(name => name switch { "anchor" => anchor, "size" => size, "offset" => offset, "margin" => margin, _ => null }));

        var corner = shape.WorldRect.Position - parent.WorldRect.Position;
        Assert.Equal((x, y, width, height), (MathF.Round(corner.X, 3), MathF.Round(corner.Y, 3), shape.Width, shape.Height));
    }

    /// <summary>
    /// The order of words counts, as "top stretch" can be read and "stretch top" can't, and an
    /// anchor in numbers needs four of them. The message has to quote the text so that its place
    /// can be found.
    /// </summary>
    [Theory]
    [InlineData("sideways")]
    [InlineData("stretch top")]
    [InlineData("1 2 3")]
    public void An_unreadable_anchor_is_named(string anchor) =>
        Assert.Contains(anchor, Assert.Throws<FormatException>(() => ShapeText.ReadAnchor(anchor)).Message);

    [Fact]
    public void Corners_can_be_moved_one_by_one()
    {
        var shape = Add(Sheet, new RectShape { Pivot = new(0.2f, 1) });
        shape.Stretch(10);
        Assert.Equal((new Vector2(10), new Vector2(-10)), (shape.LowerLeftOffset, shape.UpperRightOffset));

        // Moving the upper right corner must leave the lower left one alone, whatever the pivot.
        // The size becomes 1080 - 10 - 10 = 1060 by 1920 - 10 - 60 = 1850.
        shape.UpperRightOffset = new(-10, -60);
        Assert.Equal((new Vector2(10), new Vector2(1060, 1850)), (shape.LowerLeftOffset, shape.Rect.Size));
    }

    [Fact]
    public void A_position_written_is_the_position_read()
    {
        var shape = Add(Sheet, new RectShape { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Size = new(-100) });
        // The depth of 5 is kept in the position, while the offset holds only x and y.
        shape.WorldPosition = new(30, -40, 5);
        Assert.Equal((new Vector3(30, -40, 5), new Vector2(30, -40)), (shape.Position, shape.Offset));
    }

    [Theory]
    // Width of the window, size of the page, factor by which it is enlarged, and position of a part that moves aside on a wide page.
    [InlineData(1080, 1080, 1920, 1, 0)]
    [InlineData(1500, 1080, 1920, 1, 0)]
    [InlineData(2500, 2000, 1560, 1.25f, 1125)]
    [InlineData(4000, 2000, 1320, 1.5f, 1350)]
    public void A_wide_page_is_larger_with_its_parts_side_by_side(float window, float width, float height, float zoom, float x)
    {
        // The zoom is the window's width over 2000, at most 1.5. Only the room between the bars is
        // divided by it: for 2500 the zoom is 1.25 and the height (1920 - 120) / 1.25 + 120 =
        // 1560. A window of 1500 is not yet wide and keeps the page of 1080.
        Application.ScreenSize = new(window, 1920);
        var page = NewScreen("Page", 1).Transform as RectShape;
        var canvas = page!.Owner.Get<Canvas>()!;
        (canvas.MostWidth, canvas.MostZoom, canvas.Bars) = (2000, 1.5f, new Edges(0, 100, 0, 20));
        var part = Add(page.Owner, new RectShape { Size = new(200, 100), AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1) },
            new WhenWide { Shape = ShapeWords.Parse("anchor: topRight; size: 200 100") });

        Assert.Equal((new Vector2(width, height), new Vector3(zoom, zoom, 1)), (page.Rect.Size, page.Scale));
        // At 1.25 the page's right edge is at 1250, and half of the enlarged part is 125, which
        // gives 1125. On a narrow page the part keeps its own anchor in the middle.
        Assert.Equal(x, part.WorldRect.Centre.X, 0.01f);
        // What begins below the bar does so in any size.
        Assert.Equal(860, page.ToWorld(new Vector3(0, height / 2 - 100, 0)).Y, 0.01f);

        canvas.MostZoom = 1;
        Assert.Equal(1, part.WorldScale.X);
        // The way back counts too: a page that was wide has to give its parts their former places
        // again.
        Application.ScreenSize = new(1080, 1920);
        Step();
        Assert.Equal(0, part.WorldRect.Centre.X);
    }

    [Fact]
    public void A_page_without_a_column_is_wide_from_a_width_of_its_own()
    {
        Application.ScreenSize = new(2500, 1920);
        var page = NewScreen("Page", 1);
        page.Get<Canvas>()!.WideFrom = 2000;
        var part = Add(page, new RectShape { Size = new(200, 100) }, new WhenWide { Shape = ShapeWords.Parse("anchor: bottom; size: 200 100; scale: 1.5") });
        var row = Add(page, new RectShape(), new HorizontalGroup());
        // 200 letters in one line are far wider than either limit, so the width read is the limit
        // in force.
        var words = Add(row.Owner, new RectShape(), new Label { Text = new string('m', 200), Size = 30 }, new LayoutItem { MaxSize = new(300, 0), WideMaxSize = new(700, 0) });

        // The part's 300 is its 200 units times the scale of 1.5, which only the world's rectangle
        // shows.
        Assert.Equal((300, 700), (part.WorldRect.Width, words.Rect.Width));
        Application.ScreenSize = new(1080, 1920);
        Step();
        Assert.Equal((200, 300), (part.WorldRect.Width, words.Rect.Width));
    }

    /// <summary>
    /// The message is searched for what follows the first space, such as "2 3". Without a space
    /// IndexOf gives -1, so the search begins at 0 and takes the whole text.
    /// </summary>
    [Theory]
    [InlineData("top")]
    [InlineData("colour: Ink")]
    [InlineData("scale: 2 3")]
    [InlineData("anchor: sideways")]
    public void An_unreadable_place_is_named(string place) => Assert.Contains(place[(place.IndexOf(' ') + 1)..], Assert.Throws<FormatException>(() => ShapeWords.Parse(place)).Message);

    [Theory]
    [InlineData(540, 960, 0, 0.5f, 1080, 1920)]
    [InlineData(1080, 960, 0, 1, 1080, 960)]
    [InlineData(1080, 960, 1, 0.5f, 2160, 1920)]
    public void A_canvas_fits_the_window(float width, float height, float match, float factor, float unitsWide, float unitsHigh)
    {
        var child = Add(Sheet, new RectShape { AnchorMax = Vector2.One, AnchorMin = Vector2.Zero });
        Assert.Equal(new Vector2(1080, 1920), child.Rect.Size);

        // A match of 0 goes by the width and 1 by the height. For 1080 × 960 that is a factor of
        // 1080 / 1080 = 1 or of 960 / 1920 = 0.5, and the latter makes the canvas 2160 units wide.
        Sheet.Add(new CanvasScaler { Match = match });
        Application.ScreenSize = new(width, height);
        Assert.Equal((factor, new Vector2(unitsWide, unitsHigh)), (Sheet.Get<Canvas>()!.Factor, child.Rect.Size));
    }

    [Fact]
    public void A_column_stacks_what_is_visible()
    {
        var column = new VerticalGroup { Spacing = 10, Padding = new(20, 5, 20, 15), Align = HorizontalAlign.Centre };
        var parent = Add(Sheet, new RectShape(), column);
        var first = Add(parent.Owner, new RectShape { Size = new(100, 30) });
        var second = Add(parent.Owner, new RectShape { Size = new(60, 40) });
        var ignored = Add(parent.Owner, new RectShape { Size = new(5000, 40) }, new LayoutItem { IsIgnored = true });

        // The width is 20 + 100 + 20 and the height 5 + 30 + 10 + 40 + 15. The ignored child of
        // 5000 would show at once if it were counted.
        Assert.Equal(new Vector2(140, 100), parent.Rect.Size);
        // Offsets lead to a child's middle: the second is at 5 + 30 + 10 + 40 / 2 = 65 below the
        // top.
        Assert.Equal([new Vector2(70, -20), new(70, -65)], new[] { first.Offset, second.Offset });

        column.IsReversed = true;
        Assert.Equal([new Vector2(70, -70), new(70, -25)], new[] { first.Offset, second.Offset });

        // A hidden child gives up its spacing as well as its room, so the height is 5 + 40 + 15 =
        // 60.
        first.Owner.ActiveSelf = false;
        Assert.Equal((new Vector2(100, 60), new Vector2(50, -25)), (parent.Rect.Size, second.Offset));

        ignored.Owner.Get<LayoutItem>()!.IsIgnored = false;
        second.Owner.DestroyChildren();
        second.Owner.SetParent(null);
        Assert.Equal(new Vector2(5040, 60), parent.Rect.Size);
    }

    /// <summary>
    /// In the row of 240, two gaps and the fixed child leave 120. Both others first get their
    /// preferred 20, and the remaining 80 is shared 1 to 3, which makes 40 and 80. At 160 nothing
    /// is left to share, and at 140 both shrink to their minimum of 10.
    /// </summary>
    [Theory]
    // width of the row, widths and left edges of a fixed child (100), one of weight 1 and one of weight 3 (20 preferred each)
    [InlineData(240, 100, 0, 40, 110, 80, 160)]
    [InlineData(160, 100, 0, 20, 110, 20, 140)]
    [InlineData(140, 100, 0, 10, 110, 10, 130)]
    public void A_row_shares_its_room(float width, float w1, float x1, float w2, float x2, float w3, float x3)
    {
        var row = Add(Sheet, new RectShape { Size = new(width, 50) }, new HorizontalGroup { Spacing = 10, ExpandsHeight = true });
        RectShape[] items =
        [
            Add(row.Owner, new RectShape { Size = new(100, 10) }),
            Add(row.Owner, new RectShape(), new LayoutItem { PreferredSize = new(20), MinSize = new(10), Weight = new(1, 0) }),
            Add(row.Owner, new RectShape(), new LayoutItem { PreferredSize = new(20), MinSize = new(10), Weight = new(3, 0) }),
        ];
        Assert.Equal([w1, w2, w3], items.Select(i => i.Width));
        Assert.Equal([x1, x2, x3], items.Select(i => i.Offset.X - i.Width / 2));
        Assert.All(items, i => Assert.Equal(50, i.Height));
    }

    [Theory]
    [InlineData(3, 330, 220)]
    [InlineData(0, 230, 330)]
    public void A_grid_breaks_into_rows(int columns, float width, float height)
    {
        // Without a fixed number two columns fit between margins that leave 230 units.
        var grid = Add(Sheet, new RectShape { AnchorMin = new(columns == 0 ? 0 : 0.5f, 0.5f), AnchorMax = new(columns == 0 ? 1 : 0.5f, 0.5f), Size = new(columns == 0 ? 230 - 1080 : 0, 0) },
            new GridGroup { Columns = columns, Spacing = new(10), Padding = new(5) });
        var last = Enumerable.Range(0, 5).Select(_ => Add(grid.Owner, new RectShape())).ToArray()[^1];

        // Cells are 100 × 100 here. Three columns need 5 + 300 + 20 + 5 = 330, while 230 units
        // hold two, so five cells take two rows or three.
        Assert.Equal(new Vector2(width, height), grid.Rect.Size);
        Assert.Equal(columns == 3 ? new Vector2(165, -165) : new Vector2(55, -275), last.Offset);
    }

    [Fact]
    public void A_grid_without_a_cells_height_has_rows_as_high_as_their_highest()
    {
        var grid = Add(Sheet, new RectShape(), new GridGroup { Columns = 2, CellSize = new(100, 0), Spacing = new(10), Padding = new(5) });
        var items = new float[] { 30, 50, 20 }.Select(height => Add(grid.Owner, new RectShape { Size = new(0, height) })).ToArray();
        // A cell height of 0 leaves the height to the items: the rows are 50 and 20, and 5 + 50 +
        // 10 + 20 + 5 = 90.
        Assert.Equal(new Vector2(220, 90), grid.Rect.Size);
        Assert.Equal([30, 50, 20], items.Select(static i => i.Height));
        // The last one stands below the higher of the two above it.
        Assert.Equal(-(5 + 50 + 10 + 10), items[2].Offset.Y);
    }

    [Fact]
    public void On_a_wide_page_a_grids_cells_share_its_room()
    {
        Application.ScreenSize = new(2000, 1920);
        var page = NewScreen("Page", 1);
        page.Get<Canvas>()!.MostWidth = 2000;
        var grid = Add(page, new RectShape { Size = new(430, 210) }, new GridGroup { Columns = 1, WideColumns = 2, CellSize = new(100, 50), Spacing = new(30, 10) });
        var last = Enumerable.Range(0, 4).Select(_ => Add(grid.Owner, new RectShape())).ToArray()[^1];
        // Two columns share 430 - 30, so each is 200 wide instead of 100. The fourth cell ends the
        // second row, with its middle at 200 + 30 + 100 = 330 and 100 + 10 + 50 = 160 below the
        // top.
        Assert.Equal((new Vector2(200, 100), new Vector2(330, -160)), (last.Rect.Size, last.Offset));

        Application.ScreenSize = new(1080, 1920);
        Step();
        Assert.Equal((new Vector2(100, 50), new Vector2(50, -205)), (last.Rect.Size, last.Offset));
    }

    [Theory]
    [InlineData(1080, 1)]
    [InlineData(2160, 1.2f)]
    public void A_bar_that_is_larger_in_wide_windows_keeps_its_lower_edge(float window, float scale)
    {
        Application.ScreenSize = new(window, 1920);
        var bar = Add(NewScreen("Page", 1), new RectShape { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1), Size = new(1080, 100) }, new SteadySize { Wide = 1.2f });
        Assert.Equal(scale, bar.WorldScale.X, 0.001f);
        // At 1.2 the bar is 120 high, so it has to stand 20 above the window's top for its lower
        // edge to stay at 960 - 100.
        Assert.Equal(860, bar.ToWorld(new Vector3(0, -100, 0)).Y, 0.01f);
    }

    [Fact]
    public void Sizes_are_right_inside_creation_callbacks()
    {
        Vector2 seen = default;
        var probe = new Probe();
        // Set before the object is made, because OnCreate runs inside its constructor and calls
        // this without a check for null.
        probe.Created = () => seen = ((RectShape)probe.Transform).Rect.Size;
        _ = new SceneObject("Probe", Sheet, new RectShape { AnchorMin = Vector2.Zero, AnchorMax = new(1, 0.5f) }, probe);
        Assert.Equal(new Vector2(1080, 960), seen);
    }

    private static RectShape Add(SceneObject parent, RectShape shape, params Component[] components) =>
        (RectShape)new SceneObject("Shape", parent, shape, components).Transform;

    private sealed class Probe : Component
    {
        public Action? Created;

        protected override void OnCreate() => Created!();
    }
}
