namespace Stellan.Beta;

public readonly record struct LeaderboardInfoDownloadedEvent(string LeaderboardUuid);
public readonly record struct LeaderboardTopRecordsDownloadedEvent(string LeaderboardUuid, int LeaderboardPageIndex);

/// <summary>Sent when the player's own place is available. <c>IsRefresh</c> is true if it has just been downloaded.</summary>
public readonly record struct LeaderboardMyRecordsDownloadedEvent(string LeaderboardUuid, bool IsRefresh);

public readonly record struct LeaderboardAllRecordsDownloadedEvent(string LeaderboardUuid);
public readonly record struct LeaderboardMyRecordUploadedEvent(string LeaderboardUuid);
