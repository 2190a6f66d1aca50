namespace Services;

/// <summary>
/// How strong a character is in a rival's party, from <c>fighters.tsv</c>. A column named after a property holds its value
/// at level 0; the same name with a + holds what each level adds.
/// </summary>
internal sealed class Fighter(SheetRow row, IReadOnlyList<string> properties)
{
    private const string BattleScore = "BattleScore";

    public static Dictionary<string, Fighter> ReadAll(ContentFolder folder)
    {
        string file = folder.PathOf("fighters.tsv");
        var sheet = Sheet.Read(folder, file, "Id", BattleScore);
        string[] properties = [.. sheet.Columns.Where(column => column is not ("Id" or BattleScore) && !column.EndsWith('+'))];
        foreach (string property in properties)
            folder.Refer("Property", property, file, 1);

        var fighters = new Dictionary<string, Fighter>();
        foreach (var row in sheet.Rows)
        {
            row.Refer("Character", row["Id"]);
            fighters[row["Id"]] = new Fighter(row, properties);
            // Reading every cell once reports those that are no numbers.
            foreach (string column in sheet.Columns.Where(column => column != "Id"))
                row.Number(column);
        }
        return fighters;
    }

    public int BattleScoreAt(int level) => ValueAt(BattleScore, level);

    public IEnumerable<object> PropertiesAt(int level) =>
        properties.Select(property => new { PropertyId = property, Value = ValueAt(property, level) });

    private int ValueAt(string property, int level) =>
        (int)Math.Min(int.MaxValue, row.Number(property) + row.Number(property + "+") * level);
}
