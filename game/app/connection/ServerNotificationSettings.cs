namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ServerNotificationSettings ServerNotification = new();
}

/// <summary>The channel on which the server speaks by itself.</summary>
public sealed class ServerNotificationSettings : AbstractAsset, ILogAgent
{
    /// <summary>Stands before its log lines.</summary>
    [Authored] public string logPrefix = "";

    /// <summary>Which log lines are written.</summary>
    [Authored] public LogLevel logFlags;

    public override string ID => Id;

    public string LogPrefix => logPrefix;

    public LogLevel LogFlags => logFlags;
}
