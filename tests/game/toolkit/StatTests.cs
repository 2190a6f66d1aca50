/*
 * Checks character stats: a collection that reports changes, single properties with bounds, and
 * the small data rows used for copying and saving. No world is needed, so the tests work on plain
 * objects and count events.
 */
namespace Tests.Toolkit;

public sealed class StatTests
{
    [Fact]
    public void A_collection_tells_of_new_and_changed_stats_only()
    {
        var stats = new GamePropertyCollection();
        int changes = 0;
        stats.OnChangedEvent += () => changes++;
        // Adding a stat counts as a change even at 0. Setting 0 again doesn't, and 5 does, which
        // makes two.
        stats["Attack"] = 0;
        stats["Attack"] = 0;
        stats["Attack"] = 5;
        Assert.Equal(2, changes);
        // Attack keeps its 5 and stays silent, while Health and Speed are new, so 2 + 2 = 4.
        stats.Import(new Dictionary<string, int> { ["Attack"] = 5, ["Health"] = 9, ["Speed"] = 1 });
        Assert.Equal(4, changes);
        // An import merges: an empty one removes nothing.
        stats.Import(new GamePropertyCollection());
        Assert.Equal(3, stats.Count);
        Assert.Throws<KeyNotFoundException>(() => stats["Luck"]);
        Assert.Equal($"Attack = 5{Environment.NewLine}Health = 9{Environment.NewLine}Speed = 1{Environment.NewLine}", stats.ToString());
        stats.Import([new GameProperty("Luck", null, 7, 0, 10, false, 0)]);
        Assert.Equal(7, stats["Luck"]);
    }

    [Fact]
    public void A_stat_follows_its_bounds()
    {
        var stat = new GameProperty("Attack", null, 3, 0, 10, true, 0.01f);
        int changes = 0;
        stat.OnValueChanged += () => changes++;
        stat.ValueMin = 2;
        Assert.Equal((3, 0), (stat.Value, changes));
        // Raising the minimum lifts the value from 3 to 5, with one event. The earlier minimum of
        // 2 didn't touch it and stayed silent.
        stat.ValueMin = 5;
        Assert.Equal((5, 1), (stat.Value, changes));
        // The maximum now lies below the minimum of 5, and the bound set last wins.
        stat.ValueMax = 4;
        Assert.Equal((4, 2), (stat.Value, changes));
        // The value object is scaled: 4 * 0.01 = 0.04, as a float.
        Assert.Equal(0.04f, Assert.IsType<float>(stat.ValueObject), 0.0001f);
        Assert.Equal("Property.Attack.Name", stat.NameKey);
    }

    [Fact]
    public void Cloning_nothing_gives_null()
    {
        // Callers get null for an empty list, not an empty copy, and have to check for it.
        Assert.Null(new List<GamePropertyData>().Clone());
        var data = new[] { new GamePropertyData("Attack", 4) };
        var clone = Assert.Single(GamePropertyDataExtensions.Clone(data)!);
        Assert.NotSame(data[0], clone);
        Assert.Equal(("Attack", 4), (clone.PropertyId, clone.Value));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Saved_rows_keep_stats_by_their_known_names(bool includeFields)
    {
        // With IncludeFields the serializer writes public fields as well. The text must be the
        // same either way, or saved rows would gain extra names.
        var options = new System.Text.Json.JsonSerializerOptions { IncludeFields = includeFields };
        string json = System.Text.Json.JsonSerializer.Serialize(new GamePropertyData("Attack", 4), options);
        Assert.Equal("{\"PropertyId\":\"Attack\",\"Value\":4}", json);
        var read = System.Text.Json.JsonSerializer.Deserialize<GamePropertyData>(json, options)!;
        Assert.Equal(("Attack", 4), (read.PropertyId, read.Value));
    }
}
