/*
 * Records attribution events and advert revenue at once, without polls or faults, in an
 * EventRecord separate from that of the analytics.
 */
namespace Services;

/// <inheritdoc cref="EmbeddedAnalytics"/>
public sealed class EmbeddedAttribution : IAttribution
{
    public bool IsInitialized => true;
    public EventRecord Events { get; } = new();

    /// <summary>
    /// Null attributes give an event without parameters. The values are copied into a new array, so
    /// the caller can reuse the dictionary.
    /// </summary>
    public void LogEvent(string name, IReadOnlyDictionary<string, object>? attributes = null) =>
        Events.Add(name, [.. (attributes ?? new Dictionary<string, object>()).Select(entry => new AnalyticsParameter(entry.Key, entry.Value))]);

    public void LogAdvertRevenue(string platform, string currencyCode, double revenue) =>
        Events.Add("advert_revenue", [new("platform", platform), new("currency", currencyCode), new("revenue", revenue)]);

    public void SetUserId(string userId) => Events.UserId = userId;
}
