/*
 * Checks the way from sheet text to objects. TextSheetObject splits tab or comma separated text
 * into a header and rows, and Convert turns the rows into objects, matching columns to field names
 * or handing the cells to a function. Single cells go through the simple parsers, and a converter
 * registered for a type replaces the matching by fields. Misuse and unreadable cells must fail
 * with exact messages, which Fails compares.
 */
using Corvane.EngineTools.SimpleParserSystem;
using Corvane.EngineTools.SimpleParserSystem.Converters;
using Corvane.EngineTools.TextSheetReader;

namespace Tests.Toolkit;

public sealed class SheetTests : WorldTest
{
    [Fact]
    public void Rows_become_objects_by_the_names_of_their_fields()
    {
        // The empty line is skipped, the blanks around the long number are trimmed, and the sixth
        // cell of the last row has no column and is ignored.
        var sheet = TextSheetObject.CreateFromTsv("stages", "Step\tNote\tHealth\tSpeed\tname\n\n1\tfirst\t 12345678901234567890 \t1.5\tx\n2\t\t\t\t\textra\n", true);
        var rows = sheet.Convert<Stage>();
        Assert.Equal(2, rows.Length);
        // The column "name" doesn't fill the field Name, because case counts, so the initial value
        // stays. The health has twenty digits, too many for a long.
        Assert.Equal((1, "first", BigInteger.Parse("12345678901234567890"), 1.5f, "kept"), (rows[0].Step, rows[0].Note, rows[0].Health, rows[0].Speed, rows[0].Name));
        // Blank cells do write: they replace the initial "new", 1 and 1 with the defaults of the
        // types.
        Assert.Equal((2, null, 0, 0), (rows[1].Step, rows[1].Note, rows[1].Health, rows[1].Speed));
        Assert.Equal(["Step", "Note", "Health", "Speed", "name"], sheet.Header);
    }

    [Fact]
    public void Quotes_hold_separators_and_stay()
    {
        // A comma between quotes doesn't split, and the quotes stay in the cell. Blanks around a
        // plain cell go, and a separator at the end of a row opens one more, empty cell.
        var sheet = TextSheetObject.CreateFromCsv("", "\"a,b\", c ,\"\"\r\nx,", false);
        Assert.Equal(["\"a,b\"|c|\"\"", "x|"], sheet.Convert(static (IReadOnlyList<string> cells) => string.Join('|', cells)));
        Assert.Equal(36, sheet.Name.Length);
    }

    /// <summary>
    /// Too few cells, a line of blanks, which counts as a row with one cell, and a column name used
    /// twice. The error comes on creation, before anything is converted.
    /// </summary>
    [Theory]
    [InlineData("A\tB\n1")]
    [InlineData("A\tB\n   ")]
    [InlineData("A\tA\n1\t2")]
    public void A_sheet_that_does_not_fit_its_header_fails_whole(string text) => Assert.ThrowsAny<ArgumentException>(() => TextSheetObject.CreateFromTsv("", text, true));

    [Fact]
    public void Misuse_is_named()
    {
        var empty = TextSheetObject.CreateFromTsv("", "", true);
        Fails("[TextSheetObject.Convert] header not found.", () => empty.Convert<Stage>());
        Fails("[TextSheetObject.Convert] headless contents not found.", () => empty.Convert(static (IReadOnlyList<string> _) => 0));
        // Creating the sheet has already read it, and a sheet can be read only once.
        Fails("[TextSheetObject.Read] already initialized.", () => empty.Read("", ',', true));
        empty.Dispose();
        Fails("[TextSheetObject] already disposed.", empty.Dispose);
        Fails("[TextSheetObject.Convert] already disposed.", () => empty.Convert<Stage>());
        // A header without rows is no misuse and gives an empty array.
        Assert.Empty(TextSheetObject.CreateFromTsv("", "Step\n", true).Convert<Stage>());
    }

    [Fact]
    public void A_cell_that_cannot_be_read_is_named_in_the_log()
    {
        Assert.Throws<FormatException>(() => TextSheetObject.CreateFromTsv("", "Step\nabc", true).Convert<Stage>());
        Assert.StartsWith("[AutoConvert][error] key = Step, value = abc, type = Int32\n", Assert.Single(TakeErrors()).Message, StringComparison.Ordinal);
        // A type without a parser is a different failure from a bad value, so the exception type
        // differs too.
        Fails("[SimpleParser.Parse] Parse not found; DayOfWeek.", () => TextSheetObject.CreateFromTsv("", "Day\nMonday", true).Convert<Stage>());
        TakeErrors();
    }

    [Fact]
    public void Parsers_take_blanks_for_the_default_and_read_alike_everywhere()
    {
        Assert.Equal((42, 0), (SimpleParseUtility.Parse<int>(" 42 "), SimpleParseUtility.Parse<int>("  ")));
        // The comma groups thousands and the point marks decimals, whatever the culture of the
        // machine.
        Assert.Equal((true, 1234.5), (SimpleParseUtility.Parse<bool>("TRUE"), SimpleParseUtility.Parse<double>("1,234.5")));
        Assert.Null(SimpleParseUtility.Parse<string>(""));
        Assert.Throws<FormatException>(() => SimpleParseUtility.Parse<bool>("1"));
        Assert.Throws<FormatException>(() => SimpleParseUtility.Parse<int>("1.5"));
        // 300 is a valid number but above 255, so it fails as an overflow and not as a format
        // error.
        Assert.Throws<OverflowException>(() => SimpleParseUtility.Parse<byte>("300"));
        Assert.False(SimpleParseUtility.TryParse("1", "Vector3", out _));
        Assert.Equal([1, 2], SimpleParseUtility.ParseAll<int>(["1", "2"]));
        Corvane.EngineTools.SimpleParserSystem.Parsers.IStringToObjectParser parser = new SimpleParser.IntParser();
        // A further parser for int is refused rather than quietly taking over.
        Assert.Throws<ArgumentException>(() => new SimpleParser([KeyValuePair.Create(typeof(int), parser)]));
    }

    [Fact]
    public void A_registered_converter_comes_before_the_fields()
    {
        var registry = new DictionaryToClassTypeConverter();
        registry.AddConverter<Stage>(new StageConverter());
        var row = new Dictionary<string, string> { ["Step"] = "3" };
        // The converter multiplies by ten, so 30 shows that it ran. Matching by fields would give
        // 3.
        Assert.Equal(30, registry.Convert<Stage>(row)!.Step);
        Assert.False(registry.TryConvert(row, "Other", out _));
        Fails("[DictionaryToNonClassConverter.Convert] Converter not found; Int32", () => DictionaryToNonClassConvertUtility.Convert<int>(row));
    }

    /// <summary>
    /// Assert.Throws accepts only this exact exception type, not a derived one, and the whole
    /// message has to match.
    /// </summary>
    private static void Fails(string message, Action action) => Assert.Equal(message, Assert.Throws<InvalidOperationException>(action).Message);

    /// <summary>
    /// The initial values differ from the defaults of the types, so a test can tell a field left
    /// alone from one overwritten with a blank.
    /// </summary>
    private sealed class Stage
    {
        public int Step;
        public string? Note = "new";
        public BigInteger Health = 1;
        public float Speed = 1;
        public string Name = "kept";
        public DayOfWeek Day = DayOfWeek.Monday;
    }

    private sealed class StageConverter : AbstractDictionaryToClassTypeConverter<Stage>
    {
        public override Stage ConvertToType(IReadOnlyDictionary<string, string> data) => new() { Step = 10 * int.Parse(data["Step"]) };

        public override object ConvertToObject(IReadOnlyDictionary<string, string> data) => ConvertToType(data);
    }
}
