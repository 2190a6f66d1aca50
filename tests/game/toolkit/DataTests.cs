/*
 * Checks the stored tables and single values, the nesting of contexts, the flag files, the
 * splitting of links and the typed access to a Hashtable. Every test builds its own objects and
 * reads the results back through the calls under test, and the table test also looks at the raw
 * Preferences entries. Stored data belongs to Preferences and not to one handler, so a second
 * handler finds what the first one wrote.
 */
using System.Collections;
using Corvane.EngineTools.Assets.ContextAssets;
using Plugins.Corvane.EngineTools.FileHelper;
using static Corvane.EngineTools.InstanceFactorySystem.InstanceFactorySystem;

namespace Tests.Toolkit;

public sealed class DataTests : WorldTest
{
    /// <summary>
    /// A table is kept as one JSON entry per row, such as Inventory.a, plus Inventory._KEYS_ with
    /// the row keys joined by commas. Writing row a again replaces its JSON but adds no second key,
    /// so three writes leave a,b.
    /// </summary>
    [Fact]
    public void A_table_lists_its_rows_once_and_forgets_what_is_deleted()
    {
        var store = new BasePlayerPrefsDataHandler<IRow>();
        List<Row> none = [];
        store.GetTable("Inventory", none, null, (rows, result) => Assert.Equal((none, false), (rows, result.IsSuccess)));
        store.SetTableData("Inventory", "a", new Row { Count = 1 });
        store.SetTableData("Inventory", "b", new Row { Count = 2 });
        int answers = 0;
        // The count is checked right after this call, so even a queued write has to answer before
        // SetTableData returns.
        store.SetTableData("Inventory", "a", new Row { Count = 3 }, DataHandlerSetContentMethod.Queue, r => answers += r.IsSuccess ? 1 : 0);
        Assert.Equal(1, answers);
        Assert.Equal("a,b", Preferences.GetString("Inventory._KEYS_"));
        Assert.Equal("{\"Count\":3}", Preferences.GetString("Inventory.a"));

        var later = new BasePlayerPrefsDataHandler<IRow>();
        // Rows come in the order of the keys: a with its newer 3, then b with 2.
        later.GetTable<Row>("Inventory", none, null, (rows, result) => Assert.Equal("3 2 True", $"{rows[0].Count} {rows[1].Count} {result.IsSuccess}"));
        later.GetTableData("Inventory", "c", new Row { Count = 9 }, (row, result) => Assert.Equal((9, false), (row!.Count, result.IsSuccess)));
        later.DeleteTableData("Inventory", "a");
        later.DeleteTableData("Inventory", "b");
        // Deleting the last row takes away its entry but leaves the key list in place. The emptied
        // table is then answered with the caller's own fallback list, the very same instance.
        Assert.True(Preferences.Has("Inventory._KEYS_"));
        Assert.False(Preferences.Has("Inventory.b"));
        later.GetTable("Inventory", none, null, (rows, _) => Assert.Same(none, rows));
    }

    [Fact]
    public void Single_values_come_back_as_they_were()
    {
        var store = new BasePlayerPrefsDataHandler<IRow>();
        // These 23 digits are more than a long can hold.
        var big = BigInteger.Parse("-12345678901234567890123");
        Assert.Equal((true, big), (store.GetBool("flag", true), store.GetBigInteger("big", big)));
        // GetBool reads the stored int, and -1 counts as false. Were the key not found, the
        // default true would come back.
        store.SetInt("flag", -1);
        store.SetBigInteger("big", big);
        store.SetObject("row", new Row { Count = 4 });
        Assert.Equal((false, big, 4), (store.GetBool("flag", true), store.GetBigInteger("big", 0), store.GetObject<Row?>("row", null)!.Count));
        store.Delete("row");
        Assert.Null(store.GetObject<Row?>("row", null));
        Assert.Equal("IsSuccess = False\nMessage = no\nMessageDetail = \nData = 5", new BaseSaveResult(false, "no", 5).ToString());
    }

    [Fact]
    public void Contexts_lie_within_each_other_by_id()
    {
        // The chain runs from b over a to root. A context also counts as its own child.
        SimpleContextAsset root = new() { Id = "root" }, a = new() { Id = "a", parent = root }, b = new() { Id = "b", parent = a };
        Assert.True(IsContextualChildOf(b, root) && IsContextualParentOf(root, b) && IsContextualChildOf(a, a));
        Assert.False(IsContextualChildOf(root, b));
        // sameGold sits in another asset with the same id, so HasCategory has to compare ids.
        // otherGold has the right id but context b, and lying below a is not enough.
        Category gold = new("gold", a), sameGold = new("gold", new SimpleContextAsset { Id = "a" }), otherGold = new("gold", b);
        var owner = new Categorized(gold);
        Assert.True(HasCategory(owner, sameGold));
        Assert.False(HasCategory(owner, otherGold));
        // A list that holds just the look-alike fails, and it passes once gold itself is in it.
        Assert.False(HasCategories(owner, [sameGold]));
        Assert.True(HasCategories(owner, [sameGold, gold]));
    }

    [Fact]
    public void Flag_files_stay_in_their_folder()
    {
        string folder = Directory.CreateTempSubdirectory().FullName, former = Application.DataFolder;
        Application.DataFolder = Path.Combine(folder, "data");
        try
        {
            foreach (string key in new[] { "seen", "a/b", @"..\up", "..", "." })
            {
                // Clearing a flag that is not set and setting one twice must both pass without an
                // exception.
                FileUtility.SetFlagAsFile(key, false);
                FileUtility.SetFlagAsFile(key, true);
                FileUtility.SetFlagAsFile(key, true);
                Assert.True(FileUtility.GetFlagAsFile(key));
            }
            // No flag was set under a_b; it is found because a/b is stored under the same name.
            // The five keys still give five files.
            Assert.True(FileUtility.GetFlagAsFile("a_b"));
            Assert.Equal(5, Directory.GetFiles(Application.DataFolder).Length);
            Assert.Equal(["data"], Directory.GetFileSystemEntries(folder).Select(Path.GetFileName));
            FileUtility.SetFlagAsFile("seen", false);
            Assert.False(FileUtility.GetFlagAsFile("seen"));
        }
        finally
        {
            Application.DataFolder = former;
            Directory.Delete(folder, true);
        }
    }

    /// <summary>
    /// The first question mark ends the address and the first equals sign ends a key. A key without
    /// a value stands for itself, a repeated key keeps its first value, empty pieces are dropped,
    /// and percent codes stay as they are.
    /// </summary>
    [Theory]
    [InlineData("a?b=1&c", "a", "b:1 c:c")]
    [InlineData("a?", "a", null)]
    [InlineData("a", "a", null)]
    [InlineData("a?b=1&b=2", "a", "b:1")]
    [InlineData("a?b=1=2", "a", "b:1=2")]
    [InlineData("a?b=1?c=2", "a", "b:1?c=2")]
    [InlineData("a%20b?=x&&c=%41", "a%20b", ":x c:%41")]
    public void Splits_links(string link, string url, string? queries)
    {
        var parsed = UriObject.Parse(link);
        Assert.Equal(url, parsed.Url);
        Assert.Equal(queries, parsed.Queries == null ? null : string.Join(' ', parsed.Queries.Select(static q => $"{q.Key}:{q.Value}")));
    }

    [Fact]
    public void A_loose_table_keeps_each_value_its_own_type()
    {
        var table = new Hashtable();
        table.SetInt("level", 7);
        table.SetBigInteger("gold", BigInteger.Parse("-98765432109876543210"));
        table["empty"] = "";
        Assert.Equal(7, table.GetInt("level", 0));
        // The value is a boxed int, and unboxing it as a float throws instead of converting.
        Assert.Throws<InvalidCastException>(() => table.GetFloat("level", 0));
        Assert.Equal("-98765432109876543210", table.GetString("gold", null));
        Assert.Equal(BigInteger.Parse("-98765432109876543210"), table.GetBigInteger("gold", 0));
        Assert.Equal(3, table.GetBigInteger("empty", 3));
        Assert.Equal((true, true, false), (BoolCheckType.Ignore.Matches(false), BoolCheckType.False.Matches(false), BoolCheckType.True.Matches(false)));
        Assert.Equal("Élan vital", "élan vital".Capitalize());
    }

    private interface IRow;

    private sealed class Row : IRow
    {
        public int Count;
    }

    private sealed record Category(string Id, IContext Context) : ICategory
    {
        /// <summary>
        /// Replaces the record's comparison by value, so two categories with equal ids and contexts
        /// still differ unless they are one object.
        /// </summary>
        public bool Equals(Category? other) => ReferenceEquals(this, other);

        public override int GetHashCode() => Id.Length;
    }

    private sealed class Categorized(params ICategory[] categories) : ICategorized
    {
        public IEnumerable<ICategory> GetCategories() => categories;
    }
}
