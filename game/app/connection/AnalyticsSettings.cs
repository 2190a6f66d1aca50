namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public AnalyticsSettings Analytics = new();
}

/// <summary>Goals whose end is counted as an event of its own.</summary>
public sealed class AnalyticsSettings : AbstractAsset
{
    /// <summary>Guides whose end is an event of its own, with that event's name.</summary>
    [Authored] public Dictionary<GuideAsset, string> guideEventData = [];

    public override string ID => nameof(AnalyticsSettings);
}
