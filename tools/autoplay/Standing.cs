using System.Globalization;

namespace Autoplay;

/// <summary>Describes an account's progress as a row of a table.</summary>
public static class Standing
{
    public static readonly string[] Columns = ["lanes", "lands open", "best stage level", "party's level", "best score", "heroes", "gems earned", "guide"];

    /// <param name="time">Minute or day of play, for the first cell.</param>
    /// <param name="gems">Number of gems earned.</param>
    public static string[] Describe(int time, long gems)
    {
        var lanes = News.Lanes.ToList();
        var lands = News.Lands.Where(static s => s.IsUnlocked).ToList();
        var party = lanes.SelectMany(static s => s.CharacterIds).Where(static id => !string.IsNullOrEmpty(id)).Select(static id => CharacterFactory.Instance.Instances[id!].Level + 1);
        var best = lands.LastOrDefault(static s => s.LevelCleared >= 0);
        object[] cells =
        [
            time, lanes.Count, lands.Count, $"{best?.Id} {best?.LevelCleared + 1}", Math.Round(party.DefaultIfEmpty().Average()),
            Player.BestScore, CharacterFactory.Instance.Instances.Count, gems, ProjectManager.I.Guide.Current?.assetIndex + 1 ?? 0,
        ];
        return [.. cells.Select(static c => Convert.ToString(c, CultureInfo.InvariantCulture)!)];
    }

    /// <summary>Joins the cells of a row so that the columns are aligned.</summary>
    public static string Join(string[] cells) =>
        string.Join("  ", cells.Select((cell, i) => cell.PadRight(i == 0 ? 6 : i == cells.Length - 1 ? 0 : Math.Max(Columns[i - 1].Length, i == 3 ? 18 : 0))));
}
