/*
 * Checks the helpers for sequences, dictionaries and scene objects, with most attention to what
 * they do on empty, missing or unmatched input. Random picks and shuffles are repeated many times
 * and judged by their counts, within limits wide enough for chance. The last test follows one
 * HeavyCollection through sorting, removal and clearing, where its list, its keys, its dictionary
 * and its events have to agree after each step.
 */
namespace Tests.Toolkit;

public sealed class CollectionTests : WorldTest
{
    [Fact]
    public void Sums_and_extremes_keep_their_types_and_seeds()
    {
        Assert.Equal((7.25, -3.0), (SimpleCollectionTools.Max([1.5, 7.25, -3.0]), SimpleCollectionTools.Min([1.5, 7.25, -3.0])));
        // An empty input gives back the seed of the search: the largest value for Min and the
        // smallest for Max.
        Assert.Equal((int.MaxValue, float.MinValue), (SimpleCollectionTools.Min(Array.Empty<int>()), SimpleCollectionTools.Max(Array.Empty<float>())));
        // NaN isn't treated alike by the two: it wins in Min, whereas Max passes over it.
        Assert.Equal((float.NaN, 2f), (SimpleCollectionTools.Min([1, float.NaN, 2]), SimpleCollectionTools.Max([1, float.NaN, 2])));
        // The sum is wider than its items, as 400 doesn't fit into a byte.
        Assert.Equal(400, SimpleCollectionTools.Sum(new byte[] { 200, 200 }));
        Assert.Equal(1.5f, SimpleCollectionTools.Average([1, 2]));
        // Dividing a sum of zero by a count of zero gives NaN instead of an exception.
        Assert.Equal(float.NaN, SimpleCollectionTools.Average(Array.Empty<int>()));
        Assert.Equal(new System.Numerics.Vector2(0.5f, 2), SimpleCollectionTools.Average([new Vector2Int(0, 1), new Vector2Int(1, 3)]));
    }

    [Fact]
    public void Searches()
    {
        Assert.False(SimpleCollectionTools.TryFind([1, 2], n => n > 2, out int found));
        Assert.Equal(0, found);
        // Unlike TryFind, this succeeds without a match and hands out an empty list.
        Assert.True(SimpleCollectionTools.TryFindAll([1, 2], n => n > 2, out var all));
        Assert.Empty(all);
        Queue<int>?[] queues = [new(), null, new([7, 8])];
        // Empty and null queues are passed over, so 7 comes from the third queue and 8 stays in
        // it.
        Assert.True(SimpleCollectionTools.TryDequeue(queues, out int first));
        Assert.Equal((7, 1), (first, queues[2]!.Count));
        Assert.Equal("a,b,c", SimpleCollectionTools.Join(["a", "b", "c"], ','));
        Assert.Equal("", SimpleCollectionTools.Join([], ", "));
        Assert.Equal("1=x,2=", CollectionTools.ToDebugString(new Dictionary<int, string?> { [1] = "x", [2] = null }));

        // Builds two strings with the same text but different references, to tell the two ways of
        // comparing apart. The object version looks for the reference and finds nothing, while the
        // string version compares the text.
        string one = new("same"), other = new("same".ToCharArray());
        Assert.Equal(-1, CollectionSearchTools.GetIndexOf<object>([one], other));
        Assert.Equal(1, CollectionSearchTools.GetIndexOf(["", "same"], other));
        // An empty text counts as not found, even where the array contains one.
        Assert.Equal(-1, CollectionSearchTools.GetIndexOf(["", "same"], ""));
        Assert.Equal(-1, CollectionSearchTools.GetIndexOf(null, "same"));
    }

    [Fact]
    public void Picks_by_weight()
    {
        string[] items = ["a", "b"];
        Assert.Equal(Picks(() => SimpleCollectionTools.Pick(items, [0, 3])), ["b"]);
        // An item without a weight is never picked: one weight for two items leaves "a".
        Assert.Equal(Picks(() => SimpleCollectionTools.Pick(items, [2])), ["a"]);
        Assert.Equal(Picks(() => SimpleCollectionTools.Pick(items, [0, 0])), [null]);
        // Without any weight, the version for floats falls back to the first item, while the one
        // for whole numbers above gives null.
        Assert.Equal(Picks(() => SimpleCollectionTools.Pick(items, [0f, 0f])), ["a"]);
        int second = Enumerable.Range(0, 4000).Count(_ => SimpleCollectionTools.Pick(items, [1, 3]) == "b");
        // Three of four picks should be "b", about 3000. The standard deviation is about 27, so
        // the limits lie more than five of them away.
        Assert.InRange(second, 2850, 3150);
        second = Enumerable.Range(0, 4000).Count(_ => SimpleCollectionTools.Pick(items, [0.1f, 0.3f]) == "b");
        Assert.InRange(second, 2850, 3150);
        Assert.Null(SimpleCollectionTools.Pick((string[]?)null));

        // Reduces 50 picks to the different results among them, so a single stray pick would make
        // the comparison fail.
        static List<string?> Picks(Func<string?> pick) => [.. Enumerable.Range(0, 50).Select(_ => pick()).Distinct()];
    }

    [Fact]
    public void Picks_the_best_and_shuffles()
    {
        int[] numbers = [5, 1, 4, 2, 3];
        Assert.Equal([1, 2], SimpleCollectionTools.PickBest(numbers, 2, static _ => true, Comparer<int>.Default.Compare));
        // Asking for more than there is gives all matches in order. No match at all gives null,
        // but asking for none gives an empty result.
        Assert.Equal([4, 5], SimpleCollectionTools.PickBest(numbers, 9, static n => n > 3, Comparer<int>.Default.Compare));
        Assert.Null(SimpleCollectionTools.PickBest(numbers, 2, static n => n > 9, Comparer<int>.Default.Compare));
        Assert.Empty(SimpleCollectionTools.PickBest(numbers, 0, static _ => true, Comparer<int>.Default.Compare)!);
        Assert.False(SimpleCollectionTools.TryPickRandom(numbers, static n => n > 9, out _));

        // Three items have six orders, each expected about 100 times in 600. A standard deviation
        // of about 9 makes 60 to 140 a generous range.
        var orders = Enumerable.Range(0, 600).Select(_ => string.Concat(CollectionExtensions.Shuffle(new[] { 1, 2, 3 }))).CountBy(static o => o).ToList();
        Assert.Equal(6, orders.Count);
        Assert.All(orders, static o => Assert.InRange(o.Value, 60, 140));
        // Neither picking nor sorting may have reordered the source.
        Assert.Equal([5, 1, 4, 2, 3], numbers);
    }

    [Fact]
    public void Dictionaries_grow_when_asked()
    {
        var levels = new Dictionary<string, int> { ["a"] = 1 };
        Assert.Equal(0, CollectionExtensions.GetValue(levels, "b"));
        // Reading a missing key added it with the default value, so the dictionary has grown to
        // two entries.
        Assert.Equal(2, levels.Count);
        Assert.Equal(9, CollectionExtensions.SetValue(levels, "a", 9));
        Assert.Equal("none", CollectionExtensions.FindKey(levels, static p => p.Value > 9, "none"));
        Assert.False(CollectionExtensions.TryFindIndex(levels, static p => p.Value > 9, out int index));
        Assert.Equal(-1, index);
        Assert.Equal(["v", "v"], CollectionConstructionTools.Polyfill(2, "v"));
    }

    [Fact]
    public void Sorting_components_moves_their_objects()
    {
        var parent = new SceneObject("Parent");
        var items = new[] { "b", "c", "a" }.Select(n => new SceneObject(n, parent).Add(new SpriteView())).ToList();
        // Sorts the list and also the children of the parent, which were added as b, c, a.
        SimpleSortTools.SortAndReposition(items, static (x, y) => string.CompareOrdinal(x.Name, y.Name));
        Assert.Equal("abc", string.Concat(items.Select(static i => i.Name)));
        Assert.Equal("abc", string.Concat(parent.Children.Select(static c => c.Name)));
    }

    [Fact]
    public void A_heavy_collection_keeps_its_views_in_step()
    {
        var heavy = new HeavyCollection<string, object>(new Dictionary<string, object> { ["b"] = "2", ["a"] = "3", ["c"] = "1" });
        // Taken before any change, to show further down that the same dictionary follows the
        // collection.
        var dictionary = heavy.Dictionary;
        string events = "";
        heavy.OnSortEvent += () => events += "sort ";
        heavy.OnChangeEvent += () => events += "change ";
        heavy.OnRemoveItemEvent += (key, value) => events += $"-{key}{value} ";

        // The cast chooses sorting by key. The later sort takes objects and so goes by value,
        // where "1", "2", "3" belong to c, b, a.
        heavy.Sort((Comparison<string>)string.CompareOrdinal);
        Assert.Equal(["3", "2", "1"], heavy.List);
        Assert.Equal(["a", "b", "c"], heavy.Keys);
        heavy.Sort((object x, object y) => string.CompareOrdinal((string)x, (string)y));
        Assert.Equal(["c", "b", "a"], heavy.Keys);
        Assert.True(heavy.Remove("b"));
        Assert.False(heavy.Remove("b"));
        Assert.Equal(["1", "3"], heavy.List);
        Assert.Equal(["c", "a"], dictionary.Keys);
        // Each sort raises its own event and then the change event. A removal raises just the
        // removal event, and the failed second attempt raises none.
        Assert.Equal("sort change sort change -b2 ", events);

        List<object> found = ["before"];
        // Matches are appended to the given list; what it held before stays.
        Assert.True(heavy.TryFindAll(static v => (string)v == "3", ref found));
        Assert.Equal(["before", "3"], found);
        Assert.Throws<ArgumentException>(() => heavy.Add("a", "4"));
        heavy.Reset();
        heavy.Clear();
        // The refused duplicate, Reset and Clear have added no events.
        Assert.Equal("sort change sort change -b2 ", events);
    }
}
