/*
 * Splits a tab-separated file into rows whose cells are looked up by column name. Sheet.Read
 * reports problems to the content folder instead of throwing, so that one load can collect the
 * errors of many files. Each SheetRow keeps its file and line, which lets later checks report the
 * exact place.
 */
using System.Globalization;

namespace Services;

/// <summary>A tab-separated file. The first line contains the column names, and lines that start with # are comments.</summary>
internal sealed class Sheet
{
    public IReadOnlyList<string> Columns { get; private init; } = [];
    public IReadOnlyList<SheetRow> Rows { get; private init; } = [];

    public static Sheet Read(ContentFolder folder, string file, params string[] requiredColumns)
    {
        if (!File.Exists(file))
        {
            folder.Report(file, 1, "the file is missing");
            // The empty sheet lets callers go on without a special case, and the missing columns
            // aren't reported on top.
            return new Sheet();
        }
        string[] lines = File.ReadAllLines(file);
        string[] columns = lines.Length > 0 ? lines[0].Split('\t') : [];
        foreach (string column in requiredColumns.Except(columns))
            folder.Report(file, 1, $"the column {column} is missing");

        var rows = new List<SheetRow>();
        // The index starts at 0 but line numbers at 1, hence i + 1 in reports.
        for (int i = 1; i < lines.Length; i++)
        {
            if (lines[i].Length == 0 || lines[i][0] == '#')
                continue;
            string[] cells = lines[i].Split('\t');
            // Only rows with too many cells are dropped. Shorter ones are kept, and their missing
            // cells read as empty.
            if (cells.Length > columns.Length)
                folder.Report(file, i + 1, $"{cells.Length} cells for {columns.Length} columns");
            else
                rows.Add(new SheetRow(folder, file, i + 1, columns, cells));
        }
        return new Sheet { Columns = columns, Rows = rows };
    }
}

internal sealed class SheetRow(ContentFolder folder, string file, int line, string[] columns, string[] cells)
{
    public string this[string column]
    {
        get
        {
            int index = Array.IndexOf(columns, column);
            // An unknown column gives the same empty text as an empty cell; Has tells them apart.
            return index >= 0 && index < cells.Length ? cells[index] : "";
        }
    }

    /// <summary>Returns a cell as a whole number; 0 if it is empty.</summary>
    public long Number(string column)
    {
        string text = this[column];
        // Only digits with an optional leading sign are accepted. "12.5", " 5" and numbers too
        // large for a long are reported and give 0.
        if (!long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long value) && text.Length > 0)
            Report($"{column} is not a whole number: {text}");
        return value;
    }

    /// <summary>
    /// Repeated spaces add no empty entries, and an empty cell gives an empty array.
    /// </summary>
    public string[] List(string column) => this[column].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public bool Has(string column) => columns.Contains(column);

    public void Refer(string kind, string id) => folder.Refer(kind, id, file, line);

    public void Report(string message) => folder.Report(file, line, message);
}
