using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>What the game's makers have to tell. Whether it was read is kept on this device.</summary>
public abstract class AbstractServerNews(string uuid, string inDate, bool isPublic, string author, string title, DateTime dateTime, string linkName, string linkUrl)
{
    private const int LongestLinkName = 30;

    /// <summary>Its identity, and the name under which the device keeps that it was read: nothing else may pass for one.</summary>
    public string Uuid { get; } = Guid.TryParseExact(uuid, "D", out _) ? uuid : throw new FormatException("uuid is none");

    public string InDate { get; } = inDate;
    public bool IsPublic { get; } = isPublic;
    public string Author { get; } = author;
    public string Title { get; } = title;

    /// <summary>When it was published, in UTC.</summary>
    public DateTime DateTime { get; } = dateTime;

    public string LinkName { get; } = linkName;
    public string LinkUrl { get; } = linkUrl;

    /// <summary>The link's name as a button may show it.</summary>
    public string ShownLinkName => ForeignText.CleanInside(LinkName, LongestLinkName);

    /// <summary>A link needs both to be shown, and an open door behind it.</summary>
    public bool HasLink => LinkName.Length > 0 && LinkUrl.Length > 0 && !IsAhead;

    /// <summary>Nobody has read it on this device.</summary>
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

    /// <summary>Nobody has read it, and it is of use by now.</summary>
    public bool Calls => IsNew && !IsAhead;

    /// <summary>It tells of what the player has yet to open.</summary>
    public bool IsAhead => ProjectManager.I.UI.IsAhead(LinkUrl);

    protected abstract void TellRead();

    /// <summary>Empty without a key.</summary>
    protected static string PathOf(JsonElement row, string key, AbstractNewsSettings settings) => row.GetText(key) is { Length: > 0 } name ? settings.imageAddress + name : "";
}

/// <summary>An event that runs for a while.</summary>
public sealed class ServerEventData(string uuid, string inDate, bool isPublic, DateTime dateTime, DateTime startDateTime, DateTime endDateTime, string author, string title, string content, string contentImagePath, string popUpImagePath, string linkName, string linkUrl)
    : AbstractServerNews(uuid, inDate, isPublic, author, title, dateTime, linkName, linkUrl)
{
    public DateTime StartDateTime { get; } = startDateTime;
    public DateTime EndDateTime { get; } = endDateTime;
    public string Content { get; } = content;
    public string ContentImagePath { get; } = contentImagePath;
    public string PopUpImagePath { get; } = popUpImagePath;

    /// <exception cref="FormatException">Something that it needs is missing or wrong.</exception>
    public static ServerEventData Parse(JsonElement row)
    {
        var settings = SettingHub.I.ServerEvents;
        var data = new ServerEventData(row.GetText("uuid"), row.GetText("inDate"), row.GetText("isPublic") == "y",
            row.DateOf("postingDate"), row.DateOf("startDate"), row.DateOf("endDate"), row.GetText("author"), row.Require("title"), row.GetText("content"),
            PathOf(row, "contentImageKey", settings), PathOf(row, "popUpImageKey", settings), row.GetText("linkButtonName"), row.GetText("linkUrl"));
        Log.Info($"[{nameof(ServerEventData)}.{nameof(Parse)}] uuid = {data.Uuid}\n{data}");
        return data;
    }

    /// <summary>Every field on its own line, for the log.</summary>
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

    /// <exception cref="FormatException">Something that it needs is missing or wrong.</exception>
    public static ServerNoticeData Parse(JsonElement row)
    {
        var data = new ServerNoticeData(row.GetText("uuid"), row.GetText("inDate"), row.GetText("isPublic") == "y", row.GetText("author"), row.Require("title"), row.GetText("content"),
            row.DateOf("postingDate"), PathOf(row, "imageKey", SettingHub.I.ServerNotices), row.GetText("linkUrl"), row.GetText("linkButtonName"));
        Log.Info($"[{nameof(ServerNoticeData)}.{nameof(Parse)}] {data.Uuid}\n{data}");
        return data;
    }

    /// <summary>Every field on its own line, for the log.</summary>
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

/// <summary>All pages of events have come.</summary>
public readonly record struct ServerEventDownloadedEvent;

/// <summary>All pages of notices have come.</summary>
public readonly record struct ServerNoticeDownloadedEvent;

/// <summary>An event was read for the first time.</summary>
public readonly record struct ServerEventReadEvent(ServerEventData ServerEvent);

/// <summary>A notice was read for the first time.</summary>
public readonly record struct ServerNoticeReadEvent(ServerNoticeData ServerEvent);
