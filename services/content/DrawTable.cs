/*
 * Turns a sheet of contents and weights into a list with a running total, from which one content
 * is drawn at random. Rows with a bad weight are reported but still added. Drawing therefore
 * relies on ContentFolder.ThrowIfFaulty having stopped a faulty load.
 */
namespace Services;

/// <summary>Contents that are drawn by weight: one with twice the weight is drawn twice as often.</summary>
internal sealed class DrawTable
{
    private const long MostWeight = 1_000_000_000;

    private readonly List<(string Content, long Weight)> _entries = [];
    private long _total;

    public static DrawTable Read(ContentFolder folder, string file)
    {
        var table = new DrawTable();
        foreach (var row in Sheet.Read(folder, file, "Content", "Weight").Rows)
        {
            long weight = row.Number("Weight");
            if (weight is <= 0 or > MostWeight)
                row.Report($"Weight must be above 0 and at most {MostWeight}");
            row.Refer("Drop", row["Content"]);
            table._entries.Add((row["Content"], weight));
            table._total += weight;
        }
        if (table._entries.Count == 0)
            folder.Report(file, 1, "there is nothing to draw");
        return table;
    }

    public string Pick(Random chance)
    {
        // The ticket runs from 0 to the total minus 1. With weights 1 and 3, ticket 0 draws the
        // first content and tickets 1 to 3 draw the second.
        long ticket = chance.NextInt64(_total);
        foreach (var (content, weight) in _entries)
        {
            ticket -= weight;
            if (ticket < 0)
                return content;
        }
        throw new InvalidOperationException("The weights don't add up.");
    }
}
