/*
 * Checks a list that shows many entries with a few row objects that it uses again. The constructor
 * builds the view from markup. The tests then set Length, call Refill or Move, or shift the
 * content, and let Run bring the rows up to date. Rows, Seen and Top read the result from the
 * positions in the world, where Y grows upwards.
 */
using Tests;

namespace Game.Tests.UI;

/// <summary>
/// Needs no content of its own, since the tests read only the index, state, name and position of a
/// row.
/// </summary>
public sealed class TestRow : InfiniteScrollViewItem
{
    protected override void OnSetItem() { }
}

/// <summary>The view is 500 units high, and its rows are 90 units high with gaps of 10. So five rows fit.</summary>
public sealed class InfiniteScrollViewTests : WorldTest
{
    private readonly InfiniteScrollView _view;

    /// <summary>
    /// The template Row lies beside the List and not below it, so Rows doesn't count it.
    /// </summary>
    public InfiniteScrollViewTests() => _view = Content.Read("""
        <Object anchor="stretch">
          <Canvas/>
          <Object name="List" size="400 500">
            <Mask/>
            <ScrollView content="Rows"/>
            <InfiniteScrollView prefab="Row"/>
            <Object name="Rows" anchor="center"><VerticalGroup spacing="10"/></Object>
          </Object>
          <Object name="Row" size="400 90"><TestRow/></Object>
        </Object>
        """, "Screen").Copy().GetBelow<InfiniteScrollView>()!;

    private List<TestRow> Rows => _view.Owner.AllBelow<TestRow>(false);

    /// <summary>The entries that the player sees, from the top.</summary>
    private int[] Seen
    {
        get
        {
            var view = _view.Rect.WorldRect;
            // A row counts if it overlaps the view by more than one unit, so one that only touches
            // the edge is left out. As Y grows upwards, Bottom is the larger value here.
            return [.. Rows.Where(r => r.rectTransform.WorldRect is var row && row.Y < view.Bottom - 1 && row.Bottom > view.Y + 1)
                .OrderByDescending(static r => r.rectTransform.WorldRect.Y).Select(static r => r.contentIndex)];
        }
    }

    /// <summary>
    /// Rounding keeps tiny differences in position from counting as a move.
    /// </summary>
    private (int, int) Top(int entry) => (entry, (int)MathF.Round(Rows.Find(r => r.contentIndex == entry)!.rectTransform.WorldRect.Y));

    [Fact]
    public void A_thousand_entries_scroll_by_with_the_rows_of_three_screens()
    {
        _view.Length = 1000;
        Run();
        // Five rows fit, and three screens of them make 15.
        Assert.Equal(15, Rows.Count);
        Assert.Equal([0, 1, 2, 3, 4], Seen);
        var objects = Rows.Select(static r => r.Owner).ToHashSet();

        int before = 0;
        for (int frame = 0; Seen[^1] < 999 && frame < 3000; frame++)
        {
            // A step of 45 is less than the 100 units from row to row, so the first visible entry
            // advances by one at most. The end comes after about 2,210 frames, within the limit of
            // 3,000.
            _view.scrollRect!.Content!.Offset += new Vector2(0, 45);
            Run();
            int[] seen = Seen;
            Assert.InRange(seen.Length, 5, 6);
            Assert.Equal(Enumerable.Range(seen[0], seen.Length), seen);
            Assert.InRange(seen[0], before, before + 1);
            before = seen[0];
        }
        Assert.Equal(999, Seen[^1]);
        // The same objects as at the start prove that rows were moved and not created anew.
        Assert.True(objects.SetEquals(Rows.Select(static r => r.Owner)));
        Assert.Equal(InfiniteScrollViewItem.ItemState.Last, Rows.MaxBy(static r => r.contentIndex)!.state);
    }

    [Theory]
    [InlineData(530, 5)]
    [InlineData(570, 6)]
    public void Rows_share_the_room_of_a_thin_slice_below_them(float height, int seen)
    {
        // Five rows with their gaps take 490 units, and the sixth would begin at 500. At 530 only
        // 30 units of it would show, so the five spread until the last one meets the lower edge.
        // At 570 the slice of 70 is enough to show it.
        _view.Rect.Size = new Vector2(400, height);
        _view.Length = 100;
        Run();
        Assert.Equal(seen, Seen.Length);
        float last = Rows.Find(r => r.contentIndex == 4)!.rectTransform.WorldRect.Y - _view.Rect.WorldRect.Y;
        Assert.Equal(seen == 5, MathF.Abs(last) < 1);
    }

    [Theory]
    [InlineData(101)]
    [InlineData(60)]
    [InlineData(12)]
    public void A_list_that_changes_under_the_reader_keeps_his_place(int length)
    {
        _view.Length = 100;
        Run();
        _view.Move(42);
        _view.scrollRect!.Content!.Offset += new Vector2(0, 30);
        Run();
        var before = Seen.Select(Top);
        _view.Refill(length);
        Run();
        // With 12 entries, entry 42 is gone, so the view has to end with entry 11.
        if (length > 42) Assert.Equal(before, Seen.Select(Top));
        else Assert.Equal(length - 1, Seen[^1]);
    }

    [Theory]
    [InlineData(0, new[] { 0, 1, 2 }, new[] { 0, 1, 2, 3, 4, 5, 6, 7 })]
    [InlineData(40, new[] { 39, 40, 41 }, new[] { 36, 37, 38, 39, 40, 41, 42, 43, 44 })]
    [InlineData(99, new[] { 97, 98, 99 }, new[] { 92, 93, 94, 95, 96, 97, 98, 99 })]
    public void A_view_of_another_height_keeps_the_place_and_the_ends(int index, int[] low, int[] high)
    {
        _view.Length = 100;
        Run();
        _view.Move(index);
        // Entry 40 stays in the middle at both heights, while the lists at 0 and 99 stay at their
        // ends. Going back to 300 must give the first result again.
        foreach (var (height, seen) in new[] { (300, low), (800, high), (300, low) })
        {
            _view.Rect.Size = new Vector2(400, height);
            Run();
            Assert.Equal(seen, Seen);
        }
    }

    [Theory]
    [InlineData(4, 0, 4, new[] { 0, 1, 2, 3 })]
    [InlineData(1, 0, 1, new[] { 0 })]
    [InlineData(100, 99, 15, new[] { 95, 96, 97, 98, 99 })]
    [InlineData(100, 0, 15, new[] { 0, 1, 2, 3, 4 })]
    public void Moves_to_an_entry(int length, int index, int rows, int[] seen)
    {
        _view.Length = length;
        Run();
        _view.Move(index);
        // There are as many rows as entries, but no more than 15.
        Assert.Equal(rows, Rows.Count);
        Assert.Equal(seen, Seen);
        Assert.Equal($"Item {seen[0]:D2}", Rows.Find(r => r.contentIndex == seen[0])!.Name);
    }

    [Fact]
    public void A_move_counts_even_if_the_rows_are_about_to_be_drawn_again()
    {
        _view.Length = 100;
        Run();
        _view.Refill(90);
        // The rows are only drawn again in Run, and that must not undo the move made before it.
        _view.Move(42);
        Run();
        Assert.Contains(42, Seen);
    }

    [Fact]
    public void Shrinking_takes_surplus_rows_away()
    {
        _view.Length = 100;
        Run();
        _view.Length = 3;
        Run();
        Assert.Equal([0, 1, 2], Seen);
        // Of the 15 rows for 100 entries, only three may remain.
        Assert.Equal(3, Rows.Count);
    }
}
