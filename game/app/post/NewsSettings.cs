namespace Stellan.Beta;

/// <summary>Where the news of the game's makers come from, and how often.</summary>
public abstract class AbstractNewsSettings : AbstractAsset
{
    /// <summary>Keeps whether they open by themselves.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Languages that they are written in.</summary>
    [Authored] public DeviceLanguage[] availableLanguages = [];

    /// <summary>So many are asked for at once.</summary>
    [Authored] public int downloadAmount = 10;

    /// <summary>Seconds between two looks, and after a failed one.</summary>
    [Authored] public float refreshInterval = 300, retryInterval = 5;

    /// <summary>Stands before the names of their pictures.</summary>
    [Authored] public string imageAddress = "";

    public override string ID => Id;
}

public sealed partial class SettingHub
{
    [Authored] public ServerEventsSettings ServerEvents = new();
}

/// <summary>Events that the game's makers announce.</summary>
public sealed class ServerEventsSettings : AbstractNewsSettings
{
    public void ToggleAutoPopup() => ProjectManager.I.ServerEvents.AutoPopup = !ProjectManager.I.ServerEvents.AutoPopup;
}

public sealed partial class SettingHub
{
    [Authored] public ServerNoticesSettings ServerNotices = new();
}

/// <summary>Notices of the game's makers.</summary>
public sealed class ServerNoticesSettings : AbstractNewsSettings
{
    public void ToggleAutoPopup() => ProjectManager.I.ServerNotices.AutoPopup = !ProjectManager.I.ServerNotices.AutoPopup;
}
