/*
 * Splits text at tabs or commas into rows of trimmed cells and converts the rows to objects. The
 * factories create a sheet and call Read at once, which fills either the named rows, keyed by the
 * header, or the nameless ones. Each Convert method needs the matching kind: dictionaries require
 * a sheet with a header, lists one without. After Dispose the Convert methods throw, while
 * ToString still lists the rows.
 */
using System.Text;

namespace Corvane.EngineTools.TextSheetReader;

/// <summary>
/// The rows of a sheet as text. Each line is a row. Cells in quotes can contain the separator, and keep their quotes. A row that is shorter
/// than the header makes the whole sheet invalid.
/// </summary>
public sealed class TextSheetObject : IDisposable
{
    private const char DoubleQuote = '"';

    /// <summary>
    /// Shared by all sheets and cleared at the start of each ToString, so those calls must not
    /// overlap.
    /// </summary>
    private static readonly StringBuilder Builder = new();

    private List<IReadOnlyDictionary<string, string>>? _namedContents;
    private List<IReadOnlyList<string>>? _namelessContents;

    /// <summary>
    /// The name appears in the error about short rows, so a sheet without one gets a unique id.
    /// </summary>
    private TextSheetObject(string? name) => Name = string.IsNullOrEmpty(name) ? Guid.NewGuid().ToString() : name;

    public string Name { get; }

    public string Source { get; private set; } = "";

    public IReadOnlyList<string>? Header { get; private set; }

    public bool IsInitialized { get; private set; }

    public bool IsDisposed { get; private set; }

    public static TextSheetObject CreateFromTsv(string? name, string text, bool containsHeader) => Create(name, text, '\t', containsHeader);

    public static TextSheetObject CreateFromCsv(string? name, string text, bool containsHeader) =>
        Create(name, text, SimpleParserSystem.ParserEnvironment.Comma, containsHeader);

    /// <summary>Reads the text. Can be called only once.</summary>
    public void Read(string text, char separator, bool containsHeader)
    {
        if (IsInitialized) throw new InvalidOperationException("[TextSheetObject.Read] already initialized.");
        if (IsDisposed) throw new InvalidOperationException("[TextSheetObject.Read] already disposed.");
        Source = text;
        // Lines are separated before quotes are looked at, so a quoted cell can't contain a line
        // break. Empty lines are dropped, but one that holds only a carriage return remains and
        // gives a single empty cell. The query is lazy: cells are split while the code below runs
        // through it.
        var lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => SplitCells(line, separator));
        if (containsHeader) ReadNamed(lines);
        else _namelessContents = [.. lines];
        // Set last, so that a sheet whose reading has thrown is still refused by Convert.
        IsInitialized = true;
    }

    /// <summary>Returns each row as an object whose public fields have the names of the columns.</summary>
    public TDataRow[] Convert<TDataRow>() where TDataRow : class, new() => Convert(static (IReadOnlyDictionary<string, string> row) => DictionaryToClassTypeConvertUtility.Convert<TDataRow>(row)!);

    public TDataRow[] Convert<TDataRow>(Func<IReadOnlyDictionary<string, string>, TDataRow> converter)
    {
        Check();
        if (_namedContents == null) throw new InvalidOperationException("[TextSheetObject.Convert] named contents not found.");
        // After reading with a header, this is null only if the text had no lines. A text with
        // just a header line passes and gives an empty array.
        if (Header == null) throw new InvalidOperationException("[TextSheetObject.Convert] header not found.");
        return [.. _namedContents.Select(converter)];
    }

    public TDataRow[] Convert<TDataRow>(Func<IReadOnlyList<string>, TDataRow> converter)
    {
        Check();
        if (_namelessContents == null) throw new InvalidOperationException("[TextSheetObject.Convert] headless contents not found.");
        return [.. _namelessContents.Select(converter)];
    }

    public void Dispose()
    {
        // A second call throws, so a sheet needs a single owner that disposes it once.
        if (IsDisposed) throw new InvalidOperationException("[TextSheetObject] already disposed.");
        IsDisposed = true;
    }

    public override string ToString()
    {
        Builder.Clear();
        Dump("namedContents", _namedContents, static row => row.Select(static p => $"{p.Key} = {p.Value}"));
        Dump("namelessContents", _namelessContents, static row => row);
        return Builder.ToString();
    }

    private static TextSheetObject Create(string? name, string text, char separator, bool containsHeader)
    {
        var sheet = new TextSheetObject(name);
        sheet.Read(text, separator, containsHeader);
        return sheet;
    }

    private static List<string> SplitCells(string line, char separator)
    {
        var cells = new List<string>();
        bool isQuoted = false;
        int start = 0;
        // Goes one step past the end so that the last cell is closed by the same code. For a,b the
        // cells end at i = 1 and i = 3, and a separator at the end of the line gives an empty last
        // cell.
        for (int i = 0; i <= line.Length; i++)
        {
            if (i < line.Length)
            {
                // A doubled quote inside a quoted cell flips the state twice and so leaves it as
                // it was. After a quote that isn't closed, the rest of the line is one cell.
                if (line[i] == DoubleQuote) isQuoted = !isQuoted;
                if (isQuoted || line[i] != separator) continue;
            }
            // Trim also removes the carriage return that Windows line ends leave on the last cell.
            cells.Add(line[start..i].Trim());
            start = i + 1;
        }
        return cells;
    }

    private void ReadNamed(IEnumerable<List<string>> lines)
    {
        List<string>? header = null;
        var rows = new List<IReadOnlyDictionary<string, string>>();
        foreach (var cells in lines)
        {
            if (header == null)
            {
                header = cells;
                continue;
            }
            // Longer rows pass, and their extra cells are dropped. The number in the message
            // counts from 1 without the header and empty lines.
            if (cells.Count < header.Count)
                throw new ArgumentOutOfRangeException(nameof(lines), $"{Name}: row {rows.Count + 1} has {cells.Count} cells of {header.Count}");
            var row = new Dictionary<string, string>(header.Count, StringComparer.Ordinal);
            // Add throws if two columns have the same name, which shows only once there is a data
            // row.
            for (int i = 0; i < header.Count; i++) row.Add(header[i], cells[i]);
            rows.Add(row);
        }
        (Header, _namedContents) = (header, rows);
    }

    private void Check()
    {
        if (!IsInitialized) throw new InvalidOperationException("[TextSheetObject.Convert] not initialized.");
        if (IsDisposed) throw new InvalidOperationException("[TextSheetObject.Convert] already disposed.");
    }

    private static void Dump<T>(string title, List<T>? rows, Func<T, IEnumerable<string>> cells)
    {
        // Read fills one list at most, so this keeps the title of the other out of the text.
        if (rows is not { Count: > 0 }) return;
        Builder.AppendLine(title);
        for (int i = 0; i < rows.Count; i++)
        {
            Builder.Append(i).AppendLine();
            foreach (string cell in cells(rows[i])) Builder.Append('\t').AppendLine(cell);
        }
    }
}
