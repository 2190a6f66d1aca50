namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ServerTimeSettings ServerTime = new();
}

/// <summary>Settings of the game's clock, and the formats of dates.</summary>
public sealed class ServerTimeSettings : AbstractAsset, ILogAgent
{
    public enum Time
    {
        Server = 0,
        System = 1,
        Preset = 2,
    }

    /// <summary>Formats of a date with its time, and of a time alone. They contain only digits, so they fit all languages.</summary>
    [Authored] public string displayFormat = "yyyy-MM-dd HH:mm", timeOnlyFormat = "HH:mm";

    /// <summary>Text key of the message that the time isn't known yet.</summary>
    [Authored, TextKey] public string waitMessageKey = "";

    /// <summary>Time in seconds until the next attempt after a failure.</summary>
    [Authored] public float retryInterval = 5;

    /// <summary>Source of the time in development builds.</summary>
    [Authored] public Time timeMethod;

    /// <summary>The time at which a development build starts if <see cref="timeMethod"/> is Preset.</summary>
    [Authored] public PresetTime presetTime;

    /// <summary>The log levels that are written.</summary>
    [Authored] public LogLevel logFlags = LogLevel.All;

    public override string ID => Id;

    public string LogPrefix => "";

    public LogLevel LogFlags => logFlags;

    /// <summary>Source of the time. Released builds always use the server's.</summary>
    public Time TimeMethod =>
        SettingHub.I.App.Environment == Environments.Production ? Time.Server
        : DebugOptions.OverrideForceLocalTime ? Time.System
        : timeMethod;
}
