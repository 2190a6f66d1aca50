/*
 * Turns the Key and Value columns of a sheet into a list in row order.
 */
namespace Services;

/// <summary>One entry of the title data.</summary>
internal sealed record TitleDataRow(string Key, string Value)
{
    public static List<TitleDataRow> ReadAll(ContentFolder folder, string file)
    {
        var rows = new List<TitleDataRow>();
        var keys = new HashSet<string>();
        foreach (var row in Sheet.Read(folder, file, "Key", "Value").Rows)
        {
            // A repeated key is only reported; its row is still added, so the list can hold both.
            if (!keys.Add(row["Key"]))
                row.Report($"the key {row["Key"]} stands here twice");
            rows.Add(new TitleDataRow(row["Key"], row["Value"]));
        }
        return rows;
    }
}
