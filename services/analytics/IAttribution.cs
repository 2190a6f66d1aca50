namespace Services;

/// <summary>Tells which campaign brought a player and what it earned.</summary>
public interface IAttribution
{
    bool IsInitialized { get; }
    void LogEvent(string name, IReadOnlyDictionary<string, object>? attributes = null);
    void LogAdvertRevenue(string platform, string currencyCode, double revenue);
    void SetUserId(string userId);
}
