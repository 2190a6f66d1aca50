using System.Text.Json;
using System.Text.Json.Nodes;

namespace Services;

/// <summary>An event or a notice. Its days count back from today, so that there always is news.</summary>
internal sealed record NewsItem(string Id, string Title, string Content, string Author, string Image, string PopUpImage, string LinkName, string LinkUrl, int PostedDaysAgo, int LastsDays)
{
    public static NewsItem Read(XmlRecord record) => new(
        record.Id, record.Text("title"), record.Body, record.Text("author", ""), record.Text("image", ""), record.Text("popUpImage", ""),
        record.Text("linkName", ""), record.Text("linkUrl", ""), record.Number("postedDaysAgo", 0), record.Number("lastsDays", 30));

    public DateTimeOffset PostedAt(DateTimeOffset now) => new DateTimeOffset(now.UtcDateTime.Date, TimeSpan.Zero).AddDays(-PostedDaysAgo);

    public JsonElement ToEvent(DateTimeOffset now)
    {
        var row = ToRow(now);
        row["startDate"] = PostedAt(now);
        row["endDate"] = PostedAt(now).AddDays(PostedDaysAgo + LastsDays);
        AddOptional(row, "contentImageKey", Image);
        AddOptional(row, "popUpImageKey", PopUpImage);
        return JsonSerializer.SerializeToElement(row);
    }

    public JsonElement ToNotice(DateTimeOffset now)
    {
        var row = ToRow(now);
        AddOptional(row, "imageKey", Image);
        return JsonSerializer.SerializeToElement(row);
    }

    private JsonObject ToRow(DateTimeOffset now)
    {
        var row = new JsonObject
        {
            ["uuid"] = Id, ["inDate"] = Id, ["isPublic"] = "y", ["author"] = Author, ["title"] = Title, ["content"] = Content, ["postingDate"] = PostedAt(now),
        };
        AddOptional(row, "linkButtonName", LinkName);
        AddOptional(row, "linkUrl", LinkUrl);
        return row;
    }

    private static void AddOptional(JsonObject row, string key, string text)
    {
        if (text.Length > 0)
            row[key] = text;
    }
}
