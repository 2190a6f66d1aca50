/*
 * Checks the loader that turns the rows of tab-separated sheets into objects. The constructor
 * writes two small sheets into a temporary folder and points Content.Root at it, and Dispose
 * undoes both. Trees is a minimal loader that makes one text per row and uses End to show that its
 * hooks ran.
 */
namespace Tests.Data;

public sealed class SheetLoaderTests : WorldTest
{
    /// <summary>
    /// Field initializers run before the constructor body, so this still holds the root that
    /// Dispose has to restore.
    /// </summary>
    private readonly string _root = Content.Root;
    private readonly string _folder = Directory.CreateTempSubdirectory("sheets-").FullName;

    public SheetLoaderTests()
    {
        File.WriteAllText(Path.Combine(_folder, "first.tsv"), "Name\tCount\nOak\t3\nElm\t4\nAsh\t5\n");
        // The columns are swapped here, so values must be matched by the header and not by
        // position.
        File.WriteAllText(Path.Combine(_folder, "second.tsv"), "Count\tName\n6\tFir\n7\tYew\n");
        Content.Root = _folder;
    }

    [Fact]
    public void Rows_of_all_sheets_become_objects_in_their_order()
    {
        var lines = new List<string>();
        Log.Written += Note;
        // Adding the loader to an object already imports the sheets, so the log is only listened
        // to around this line.
        var trees = new SceneObject("Trees").Add(new Trees { sheetPaths = ["first", "second"], logDetails = true });
        Log.Written -= Note;

        Assert.Same(trees, Trees.Instance);
        Assert.Equal(["begin", "Oak 3", "Elm 4", "Ash 5", "Fir 6", "Yew 7", "end"], trees.SheetObjects.Prepend("begin").Append(trees.End));
        Assert.Equal(5, lines.Count);
        // The row number runs on across sheets: Fir is the first row of the second sheet but has
        // index 3, after three rows of the first.
        Assert.StartsWith("[AbstractSheetLoader.LoadSheets][3]", lines[3]);
        Assert.Contains("(second, 2 lines)", trees.logsBackup);
        Assert.Contains("(Tree, 5 lines)", trees.logsBackup);
        Assert.NotEmpty(trees.lastSavedDateTime);

        void Note(LogEntry entry) => lines.Add(entry.Message);
    }

    [Fact]
    public void A_missing_sheet_fails_and_an_empty_list_does_not()
    {
        var trees = new SceneObject("Trees").Add(new Trees { sheetPaths = ["first"] });
        trees.sheetPaths = ["first", "third"];
        Assert.Throws<FileNotFoundException>(trees.ImportSheets);
        // The date is empty after a failed import, so it can't be mistaken for a complete one.
        Assert.Empty(trees.lastSavedDateTime);
        Assert.Equal(3, trees.SheetObjects.Count);

        trees.sheetPaths = [];
        // Having no sheets is a valid import: it replaces the former objects with none and still
        // calls the hooks.
        trees.ImportSheets();
        Assert.Empty(trees.SheetObjects);
        Assert.Equal("end", trees.End);
        Assert.Contains("(Tree, 0 lines)", trees.logsBackup);
        // The default path is made from the name of the row type.
        trees.ResetSheetPaths();
        Assert.Equal(["sheets/Tree"], trees.sheetPaths);
    }

    protected override void Dispose(bool disposing)
    {
        Content.Root = _root;
        Directory.Delete(_folder, true);
    }

    private sealed class Tree
    {
        public string Name = "";
        /// <summary>
        /// No sheet contains -1, so a count that was not read would be noticed.
        /// </summary>
        public int Count = -1;
    }

    private sealed class Trees : AbstractSheetLoader<Trees, Tree, string>
    {
        public string End { get; private set; } = "";

        /// <summary>
        /// Cleared at the start of each import, so "end" must come from the latest one.
        /// </summary>
        protected override void BeforeAddSheetObjects() => End = "";

        protected override string CreateSheetObject(Tree row) => $"{row.Name} {row.Count}";

        protected override void AfterAddSheetObjects() => End = "end";
    }
}
