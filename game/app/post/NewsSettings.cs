namespace Stellan.Beta;

/// <summary>Settings for one kind of news from the developers.</summary>
public abstract class AbstractNewsSettings : AbstractAsset
{
    /// <summary>The storage that contains whether news can open automatically.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Languages in which the news is written; all if empty.</summary>
    [Authored] public DeviceLanguage[] availableLanguages = [];

    /// <summary>Number of items per request.</summary>
    [Authored] public int downloadAmount = 10;

    /// <summary>Time in seconds between two downloads, and after a failed one.</summary>
    [Authored] public float refreshInterval = 3600, retryInterval = 5;

    /// <summary>Address that is put before the names of pictures.</summary>
    [Authored] public string imageAddress = "";

    public override string ID => Id;
}

public sealed partial class SettingHub
{
    [Authored] public ServerEventsSettings ServerEvents = new();
}

/// <summary>Settings for announced events.</summary>
public sealed class ServerEventsSettings : AbstractNewsSettings
{
    public void ToggleAutoPopup() => ProjectManager.I.ServerEvents.AutoPopup = !ProjectManager.I.ServerEvents.AutoPopup;
}

public sealed partial class SettingHub
{
    [Authored] public ServerNoticesSettings ServerNotices = new();
}

/// <summary>Settings for notices from the developers.</summary>
public sealed class ServerNoticesSettings : AbstractNewsSettings
{
    public void ToggleAutoPopup() => ProjectManager.I.ServerNotices.AutoPopup = !ProjectManager.I.ServerNotices.AutoPopup;
}
