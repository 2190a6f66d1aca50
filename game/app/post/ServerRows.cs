using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>Reads what the server says about mail and news. One bad row never costs the others.</summary>
internal static class ServerRows
{
    /// <summary>Rows that can't be read are left out with a warning.</summary>
    public static IEnumerable<T> ReadAll<T>(IEnumerable<JsonElement> rows, Func<JsonElement, T?> read) where T : class
    {
        foreach (var row in rows)
        {
            T? item = null;
            try
            {
                item = read(row);
            }
            catch (FormatException e)
            {
                Log.Warning($"[{typeof(T).Name}] a row is left out; {e.Message}");
            }
            if (item != null) yield return item;
        }
    }

    /// <summary>An array's elements; none when it is missing or something else.</summary>
    public static IEnumerable<JsonElement> ArrayOf(this JsonElement row, string key) =>
        row.ValueKind == JsonValueKind.Object && row.TryGetProperty(key, out var value) && value.ValueKind == JsonValueKind.Array ? value.EnumerateArray() : [];

    /// <exception cref="FormatException">It is missing or empty.</exception>
    public static string Require(this JsonElement row, string key) => row.GetText(key) is { Length: > 0 } text ? text : throw new FormatException($"{key} is missing");

    /// <summary>In UTC, whatever zone the text names.</summary>
    /// <exception cref="FormatException">It is no date.</exception>
    public static DateTime DateOf(this JsonElement row, string key) =>
        DateTime.TryParse(row.GetText(key), CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var date) ? date : throw new FormatException($"{key} is no date");

    /// <summary>As the player's clock would show it.</summary>
    public static string ToDisplay(this DateTime date) => date.ToLocalTime().ToString(SettingHub.I.ServerTime.displayFormat, CultureInfo.InvariantCulture);
}
