namespace Stellan.Beta;

/// <summary>Where the news of the game's makers come from, and how often.</summary>
public abstract class AbstractNewsSettings : AbstractAsset
{
    /// <summary>Keeps whether they open by themselves.</summary>
    [Authored] public UserDataDefinition? saveDefinition;

    /// <summary>Languages that they are written in.</summary>
    [Authored] public DeviceLanguage[] availableLanguages = [];

    /// <summary>So many are asked for at once.</summary>
    [Authored] public int downloadAmount = 10;

    /// <summary>Seconds between two looks, and after a failed one.</summary>
    [Authored] public float refreshInterval = 3600, retryInterval = 5;

    public override string ID => Id;
}

public sealed class ServerEventsSettings : AbstractNewsSettings;

public sealed class ServerNoticesSettings : AbstractNewsSettings;
