namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ServerTimeSettings ServerTime = new();
}

/// <summary>Where the game's clock comes from, and how dates are written.</summary>
public sealed class ServerTimeSettings : AbstractAsset, ILogAgent
{
    public enum Time
    {
        Server = 0,
        System = 1,
        Preset = 2,
    }

    /// <summary>How a date with its time is written, and a time alone. Digits only.</summary>
    [Authored] public string displayFormat = "yyyy-MM-dd HH:mm", timeOnlyFormat = "HH:mm";

    /// <summary>Text key: the clock isn't known yet.</summary>
    [Authored, TextKey] public string waitMessageKey = "";

    /// <summary>Seconds until another try after a failure.</summary>
    [Authored] public float retryInterval = 5;

    /// <summary>The clock of builds for developers.</summary>
    [Authored] public Time timeMethod;

    /// <summary>The moment at which such a build begins.</summary>
    [Authored] public PresetTime presetTime;

    /// <summary>Which log lines are written.</summary>
    [Authored] public LogLevel logFlags = LogLevel.All;

    public override string ID => Id;

    public string LogPrefix => "";

    public LogLevel LogFlags => logFlags;

    /// <summary>Players always get the server's clock.</summary>
    public Time TimeMethod =>
        SettingHub.I.App.Environment == Environments.Production ? Time.Server
        : DebugOptions.OverrideForceLocalTime ? Time.System
        : timeMethod;
}
