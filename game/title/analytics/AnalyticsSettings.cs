namespace Stellan.Beta;

public sealed class AnalyticsSettings : AbstractAsset
{
    /// <summary>Guides whose end is an event of its own, with that event's name.</summary>
    [Authored] public Dictionary<GuideAsset, string> guideEventData = [];

    public override string ID => nameof(AnalyticsSettings);
}
