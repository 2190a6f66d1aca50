namespace Services;

/// <summary>
/// Strength of a character in a rival's party, from <c>fighters.tsv</c>: its battle score and its stats without any progress. Columns with
/// a name that ends with * grow with the rival's strength.
/// </summary>
internal sealed class Fighter(SheetRow row, IReadOnlyList<string> columns)
{
    private const string BattleScore = "BattleScore" + Growing;
    private const string Growing = "*";

    public static Dictionary<string, Fighter> ReadAll(ContentFolder folder)
    {
        string file = folder.PathOf("fighters.tsv");
        var sheet = Sheet.Read(folder, file, "Id", BattleScore);
        string[] columns = [.. sheet.Columns.Where(column => column is not ("Id" or BattleScore))];
        foreach (string column in columns)
            folder.Refer("Property", NameOf(column), file, 1);

        var fighters = new Dictionary<string, Fighter>();
        foreach (var row in sheet.Rows)
        {
            row.Refer("Character", row["Id"]);
            fighters[row["Id"]] = new Fighter(row, columns);
            // Reading each cell once reports those that aren't numbers.
            foreach (string column in sheet.Columns.Where(column => column != "Id"))
                row.Number(column);
        }
        return fighters;
    }

    /// <param name="strength">Strength of the rival in percent.</param>
    public int BattleScoreAt(long strength) => ValueAt(BattleScore, strength);

    /// <inheritdoc cref="BattleScoreAt"/>
    public IEnumerable<object> PropertiesAt(long strength) =>
        columns.Select(column => new { PropertyId = NameOf(column), Value = ValueAt(column, strength) });

    private static string NameOf(string column) => column.TrimEnd(Growing[0]);

    private int ValueAt(string column, long strength) =>
        (int)Math.Min(int.MaxValue, column.EndsWith(Growing, StringComparison.Ordinal) ? row.Number(column) * strength / 100 : row.Number(column));
}
