using System.Text;
using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>The server's description of a ranking. Most values are kept as the texts that the server sends.</summary>
public sealed class LeaderboardData(JsonElement row)
{
    private static readonly StringBuilder Lines = new();

    public string Uuid { get; } = row.GetText("uuid");
    public string Title { get; } = row.GetText("title");

    /// <summary>The table that contains the ranked column.</summary>
    public string TableName { get; } = row.GetText("table");

    public string TableColumn { get; } = row.GetText("column");
    public string? TableExtraDataColumn { get; } = Optional(row, "extraDataColumn");
    public string? TableExtraDataType { get; } = Optional(row, "extraDataType");

    /// <summary>Name of a <see cref="LeaderboardOrder"/>.</summary>
    public string Order { get; } = row.GetText("order");

    /// <summary>Name of a <see cref="LeaderboardRankType"/>.</summary>
    public string RankType { get; } = row.GetText("rankType");

    public bool IsDivision { get; } = IsTrue(row, "isDivision");

    /// <summary>Name of a <see cref="LeaderboardDateType"/>.</summary>
    public string DateType { get; } = row.GetText("date");

    /// <summary>Whether the ranking starts anew after each period.</summary>
    public bool IsReset { get; } = IsTrue(row, "isReset");

    public string InitializationDateTime { get; } = row.GetText("initializationTime");
    public DateTime? RankStartDateTime { get; } = DateOf(row, "rankStartDateAndTime");
    public DateTime? RankEndDateTime { get; } = DateOf(row, "rankEndDateAndTime");

    /// <summary>Titles of the reward mail by language. If the server sends only one text, it is both key and value.</summary>
    public IReadOnlyDictionary<string, string>? RewardPostTitle { get; } = TitlesOf(row);

    public override string ToString()
    {
        Lines.Clear();
        foreach (var property in typeof(LeaderboardData).GetProperties())
            Lines.Append(property.Name).Append(" = ").AppendLine(property.GetValue(this) is IReadOnlyDictionary<string, string> titles ? string.Join(", ", titles) : $"{property.GetValue(this)}");
        return Lines.ToString();
    }

    private static string? Optional(JsonElement row, string key) => row.TryGetProperty(key, out _) ? row.GetText(key) : null;

    private static bool IsTrue(JsonElement row, string key) => string.Equals(row.GetText(key), "true", StringComparison.OrdinalIgnoreCase);

    private static DateTime? DateOf(JsonElement row, string key) =>
        DateTime.TryParseExact(row.GetText(key), "o", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var date) ? date : null;

    private static Dictionary<string, string>? TitlesOf(JsonElement row)
    {
        if (!row.TryGetProperty("rewardPostTitle", out var title)) return null;
        return title.ValueKind == JsonValueKind.Object
            ? title.EnumerateObject().DistinctBy(static m => m.Name).ToDictionary(static m => m.Name, static m => m.Value.ToString())
            : new() { [title.ToString()] = title.ToString() };
    }
}
