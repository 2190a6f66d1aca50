namespace Tests.Saving;

/// <summary>Saves again and again until the process is killed. Each flush puts the same number into 23 rows.</summary>
internal static class EndlessSaver
{
    public const string Command = "save-until-killed";

    /// <summary>Rows that contain what the player pays with, and those that contain what he pays for.</summary>
    public static readonly string[] Together = ["Currencies", "Characters", "Items", "GameStages", "GameSlots"];

    public static IEnumerable<string> Ids => Enumerable.Range(0, 18).Select(static i => $"row{i}").Concat(Together);

    public static void Run(string folder)
    {
        World.Reset();
        using var road = new SaveRoad(folder, Together);
        road.Load();
        var rows = road.Rows().ToDictionary(static r => r.id);
        foreach (string id in Ids) rows.TryAdd(id, SaveRoad.Row(id, 0));
        int number = rows.Values.Max(static r => r.mi);
        while (true)
        {
            number++;
            foreach (var row in rows.Values)
            {
                row.mi = number;
                row.SetStringInternally("filling", new string('x', 5_000));
                road.Write(row);
            }
            road.Flush();
            Console.WriteLine(number);
        }
    }
}
