namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ServerNotificationSettings ServerNotification = new();
}

/// <summary>Settings of the connection for notifications from the server.</summary>
public sealed class ServerNotificationSettings : AbstractAsset, ILogAgent
{
    /// <summary>Text at the beginning of each log line.</summary>
    [Authored] public string logPrefix = "";

    /// <summary>The log levels that are written.</summary>
    [Authored] public LogLevel logFlags;

    public override string ID => Id;

    public string LogPrefix => logPrefix;

    public LogLevel LogFlags => logFlags;
}
