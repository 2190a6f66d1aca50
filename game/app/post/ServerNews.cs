using System.Text.Json;
using Services;

namespace Stellan.Beta;

/// <summary>What the game's makers have to tell. Whether it was read is kept on this device.</summary>
public abstract class AbstractServerNews(JsonElement row)
{
    /// <summary>Its identity, and the name under which the device keeps that it was read: nothing else may pass for one.</summary>
    public string Uuid { get; } = Guid.TryParseExact(row.GetText("uuid"), "D", out _) ? row.GetText("uuid") : throw new FormatException("uuid is none");

    public string InDate { get; } = row.Require("inDate");
    public bool IsPublic { get; } = row.GetText("isPublic") == "y";
    public string Author { get; } = row.Require("author");
    public string Title { get; } = row.Require("title");

    /// <summary>When it was published, in UTC.</summary>
    public DateTime DateTime { get; } = row.DateOf("postingDate");

    public string LinkName { get; } = row.GetText("linkButtonName");
    public string LinkUrl { get; } = row.GetText("linkUrl");

    /// <summary>A link needs both to be shown.</summary>
    public bool HasLink => LinkName.Length > 0 && LinkUrl.Length > 0;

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

    protected abstract void TellRead();

    /// <summary>Empty without a key.</summary>
    protected static string PathOf(JsonElement row, string key, AbstractNewsSettings settings) => row.GetText(key) is { Length: > 0 } name ? settings.imageAddress + name : "";
}

/// <summary>An event that runs for a while.</summary>
public sealed class ServerEventData(JsonElement row) : AbstractServerNews(row)
{
    public DateTime StartDateTime { get; } = row.DateOf("startDate");
    public DateTime EndDateTime { get; } = row.DateOf("endDate");
    public string Content { get; } = row.Require("content");
    public string ContentImagePath { get; } = PathOf(row, "contentImageKey", SettingHub.I.ServerEvents);
    public string PopUpImagePath { get; } = PathOf(row, "popUpImageKey", SettingHub.I.ServerEvents);

    protected override void TellRead() => PingSystem.Ping(ProjectManager.I.ServerEvents, new ServerEventReadEvent(this));
}

/// <summary>A notice.</summary>
public sealed class ServerNoticeData(JsonElement row) : AbstractServerNews(row)
{
    public string Contents { get; } = row.Require("content");
    public string ImagePath { get; } = PathOf(row, "imageKey", SettingHub.I.ServerNotices);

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
