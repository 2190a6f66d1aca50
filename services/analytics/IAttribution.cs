namespace Services;

/// <summary>Reports events and advert revenue to the service that attributes players to campaigns.</summary>
public interface IAttribution
{
    bool IsInitialized { get; }
    void LogEvent(string name, IReadOnlyDictionary<string, object>? attributes = null);
    void LogAdvertRevenue(string platform, string currencyCode, double revenue);
    void SetUserId(string userId);
}
