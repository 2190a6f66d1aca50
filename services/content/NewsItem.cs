using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Services;

/// <summary>
/// An event or a notice. Its dates are relative to the current day, so that there is always news. An event without a duration lasts as long
/// as the season.
/// </summary>
internal sealed record NewsItem(string Id, string Uuid, Dictionary<string, Wording> Words, string Image, string PopUpImage, string LinkUrl, int PostedDaysAgo, int LastsDays)
{
    public static NewsItem Read(XmlRecord record, string folder) => new(
        record.Id, UuidOf($"{folder}/{record.Id}"), Wording.ReadAll(record),
        record.Text("image", ""), record.Text("popUpImage", ""), record.Text("linkUrl", ""),
        record.Days("postedDaysAgo", 0), record.Days("lastsDays", 30));

    public DateTimeOffset PostedAt(DateTimeOffset now) => new DateTimeOffset(now.UtcDateTime.Date, TimeSpan.Zero).AddDays(-PostedDaysAgo);

    public JsonElement ToEvent(DateTimeOffset now, string language)
    {
        var row = ToRow(now, language);
        var season = new SeasonCalendar(now);
        row["startDate"] = LastsDays > 0 ? PostedAt(now) : new DateTimeOffset(season.MonthStart);
        row["endDate"] = LastsDays > 0 ? PostedAt(now).AddDays(PostedDaysAgo + LastsDays) : new DateTimeOffset(season.MonthEnd);
        AddOptional(row, "contentImageKey", Image);
        AddOptional(row, "popUpImageKey", PopUpImage);
        return JsonSerializer.SerializeToElement(row);
    }

    public JsonElement ToNotice(DateTimeOffset now, string language)
    {
        var row = ToRow(now, language);
        AddOptional(row, "imageKey", Image);
        return JsonSerializer.SerializeToElement(row);
    }

    /// <summary>Returns an id that is always the same for a file, because the game uses it to remember which news has been read.</summary>
    private static string UuidOf(string name) => new Guid(SHA256.HashData(Encoding.UTF8.GetBytes(name)).AsSpan(0, 16)).ToString();

    private JsonObject ToRow(DateTimeOffset now, string language)
    {
        var words = Words.GetValueOrDefault(language, Words["en"]);
        var row = new JsonObject
        {
            ["uuid"] = Uuid, ["inDate"] = Id, ["isPublic"] = "y", ["author"] = words.Author, ["title"] = words.Title, ["content"] = words.Content, ["postingDate"] = PostedAt(now),
        };
        AddOptional(row, "linkButtonName", words.LinkName);
        AddOptional(row, "linkUrl", LinkUrl);
        return row;
    }

    private static void AddOptional(JsonObject row, string key, string text)
    {
        if (text.Length > 0)
            row[key] = text;
    }
}
