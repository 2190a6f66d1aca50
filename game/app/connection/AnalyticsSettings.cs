namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public AnalyticsSettings Analytics = new();
}

/// <summary>Settings for the game's analytics events.</summary>
public sealed class AnalyticsSettings : AbstractAsset
{
    /// <summary>Guides whose completion is reported as an event of its own, with that event's name.</summary>
    [Authored] public Dictionary<GuideAsset, string> guideEventData = [];

    public override string ID => nameof(AnalyticsSettings);
}
