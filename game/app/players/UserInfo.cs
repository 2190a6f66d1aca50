namespace Stellan.Beta;

/// <summary>Information about another player. Its texts come from that player, and each can be empty.</summary>
public sealed record UserInfo(string uuid, string nickname, string portrait, string message, string progress, string season, string inDate);
