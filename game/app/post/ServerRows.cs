using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>Reads rows of mail and news from the server. An invalid row doesn't prevent the others from being read.</summary>
internal static class ServerRows
{
    /// <summary>Reads all rows. Those that can't be read are skipped with a warning.</summary>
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

    /// <summary>Returns the elements of an array; none if it is missing or has another type.</summary>
    public static IEnumerable<JsonElement> ArrayOf(this JsonElement row, string key) =>
        row.ValueKind == JsonValueKind.Object && row.TryGetProperty(key, out var value) && value.ValueKind == JsonValueKind.Array ? value.EnumerateArray() : [];

    /// <exception cref="FormatException">The value is missing or empty.</exception>
    public static string Require(this JsonElement row, string key) => row.GetText(key) is { Length: > 0 } text ? text : throw new FormatException($"{key} is missing");

    /// <summary>Returns a date in UTC, whatever time zone the text uses.</summary>
    /// <exception cref="FormatException">The value isn't a date.</exception>
    public static DateTime DateOf(this JsonElement row, string key) =>
        DateTime.TryParse(row.GetText(key), CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var date)
            ? date
            : throw new FormatException($"{key} is no date");

    /// <summary>Returns the date as text in the player's time zone.</summary>
    public static string ToDisplay(this DateTime date) => date.ToLocalTime().ToString(SettingHub.I.ServerTime.displayFormat, CultureInfo.InvariantCulture);
}
