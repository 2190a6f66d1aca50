using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>News from the developers. This device remembers whether it was read.</summary>
public abstract class AbstractServerNews(string uuid, string inDate, bool isPublic, string author, string title, DateTime dateTime, string linkName, string linkUrl)
{
    private const int LongestLinkName = 30;

    /// <summary>
    /// Identifies the item. It must be a valid UUID, because it is also the name under which the device remembers that the item was read.
    /// </summary>
    public string Uuid { get; } = Guid.TryParseExact(uuid, "D", out _) ? uuid : throw new FormatException("uuid is none");

    public string InDate { get; } = inDate;
    public bool IsPublic { get; } = isPublic;
    public string Author { get; } = author;
    public string Title { get; } = title;

    /// <summary>Date of publication in UTC.</summary>
    public DateTime DateTime { get; } = dateTime;

    public string LinkName { get; } = linkName;
    public string LinkUrl { get; } = linkUrl;

    /// <summary>The link's name, cleaned and shortened for a button.</summary>
    public string ShownLinkName => ForeignText.CleanInside(LinkName, LongestLinkName);

    /// <summary>Whether the link can be shown: it has a name and an address, and the player has unlocked its target.</summary>
    public bool HasLink => LinkName.Length > 0 && LinkUrl.Length > 0 && !IsAhead;

    /// <summary>Whether the item hasn't been read on this device.</summary>
    public bool IsNew
    {
        get => Preferences.GetInt(Uuid, 1) > 0;
        set
        {
            bool wasNew = IsNew;
            Preferences.SetInt(Uuid, value ? 1 : 0);
            if (wasNew && !value) TellRead();
        }
    }

    /// <summary>Whether the item hasn't been read and its subject is already unlocked.</summary>
    public bool Calls => IsNew && !IsAhead;

    /// <summary>Whether the link leads to a feature that the player hasn't unlocked yet.</summary>
    public bool IsAhead => ProjectManager.I.UI.IsAhead(LinkUrl);

    protected abstract void TellRead();

    /// <summary>Returns the address of a picture; empty if the row doesn't name one.</summary>
    protected static string PathOf(JsonElement row, string key, AbstractNewsSettings settings) => row.GetText(key) is { Length: > 0 } name ? settings.imageAddress + name : "";
}

/// <summary>An event with a start and an end.</summary>
public sealed class ServerEventData(
    string uuid, string inDate, bool isPublic, DateTime dateTime, DateTime startDateTime, DateTime endDateTime, string author, string title,
    string content, string contentImagePath, string popUpImagePath, string linkName, string linkUrl)
    : AbstractServerNews(uuid, inDate, isPublic, author, title, dateTime, linkName, linkUrl)
{
    public DateTime StartDateTime { get; } = startDateTime;
    public DateTime EndDateTime { get; } = endDateTime;
    public string Content { get; } = content;
    public string ContentImagePath { get; } = contentImagePath;
    public string PopUpImagePath { get; } = popUpImagePath;

    /// <exception cref="FormatException">A required value is missing or invalid.</exception>
    public static ServerEventData Parse(JsonElement row)
    {
        var settings = SettingHub.I.ServerEvents;
        var data = new ServerEventData(row.GetText("uuid"), row.GetText("inDate"), row.GetText("isPublic") == "y",
            row.DateOf("postingDate"), row.DateOf("startDate"), row.DateOf("endDate"), row.GetText("author"), row.Require("title"), row.GetText("content"),
            PathOf(row, "contentImageKey", settings), PathOf(row, "popUpImageKey", settings), row.GetText("linkButtonName"), row.GetText("linkUrl"));
        Log.Info($"[{nameof(ServerEventData)}.{nameof(Parse)}] uuid = {data.Uuid}\n{data}");
        return data;
    }

    /// <summary>Returns all values, one per line, for the log.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"""
        Uuid = {Uuid}
        InDate = {InDate}
        IsPublic = {IsPublic}
        DateTime = {DateTime:u}
        StartDateTime = {StartDateTime:u}
        EndDateTime = {EndDateTime:u}
        Author = {Author}
        Title = {Title}
        Content = {Content}
        ContentImagePath = {ContentImagePath}
        PopUpImagePath = {PopUpImagePath}
        LinkName = {LinkName}
        LinkUrl = {LinkUrl}
        """);

    protected override void TellRead() => PingSystem.Ping(ProjectManager.I.ServerEvents, new ServerEventReadEvent(this));
}

public sealed class ServerNoticeData(string uuid, string inDate, bool isPublic, string author, string title, string contents, DateTime dateTime, string imagePath, string linkUrl, string linkName)
    : AbstractServerNews(uuid, inDate, isPublic, author, title, dateTime, linkName, linkUrl)
{
    public string Contents { get; } = contents;
    public string ImagePath { get; } = imagePath;

    /// <exception cref="FormatException">A required value is missing or invalid.</exception>
    public static ServerNoticeData Parse(JsonElement row)
    {
        var data = new ServerNoticeData(row.GetText("uuid"), row.GetText("inDate"), row.GetText("isPublic") == "y", row.GetText("author"), row.Require("title"), row.GetText("content"),
            row.DateOf("postingDate"), PathOf(row, "imageKey", SettingHub.I.ServerNotices), row.GetText("linkUrl"), row.GetText("linkButtonName"));
        Log.Info($"[{nameof(ServerNoticeData)}.{nameof(Parse)}] {data.Uuid}\n{data}");
        return data;
    }

    /// <summary>Returns all values, one per line, for the log.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"""
        Uuid = {Uuid}
        InDate = {InDate}
        IsPublic = {IsPublic}
        Author = {Author}
        Title = {Title}
        Contents = {Contents}
        DateTime = {DateTime:u}
        ImagePath = {ImagePath}
        LinkUrl = {LinkUrl}
        LinkName = {LinkName}
        """);

    protected override void TellRead() => PingSystem.Ping(ProjectManager.I.ServerNotices, new ServerNoticeReadEvent(this));
}

/// <summary>Sent when all pages of events have been downloaded.</summary>
public readonly record struct ServerEventDownloadedEvent;

/// <summary>Sent when all pages of notices have been downloaded.</summary>
public readonly record struct ServerNoticeDownloadedEvent;

/// <summary>Sent when an event has been read for the first time.</summary>
public readonly record struct ServerEventReadEvent(ServerEventData ServerEvent);

/// <summary>Sent when a notice has been read for the first time.</summary>
public readonly record struct ServerNoticeReadEvent(ServerNoticeData ServerEvent);
