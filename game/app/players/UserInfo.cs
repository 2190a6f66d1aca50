namespace Stellan.Beta;

/// <summary>What one player may know of another. All of it is the other's own text; any part may be empty.</summary>
public sealed record UserInfo(string uuid, string nickname, string portrait, string message, string progress, string season, string inDate);
