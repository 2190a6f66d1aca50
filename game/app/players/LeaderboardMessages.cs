namespace Stellan.Beta;

public readonly record struct LeaderboardInfoDownloadedEvent(string LeaderboardUuid);
public readonly record struct LeaderboardTopRecordsDownloadedEvent(string LeaderboardUuid, int LeaderboardPageIndex);

/// <summary>The player's own entries are there; <c>IsRefresh</c> when they came from the server just now.</summary>
public readonly record struct LeaderboardMyRecordsDownloadedEvent(string LeaderboardUuid, bool IsRefresh);

public readonly record struct LeaderboardAllRecordsDownloadedEvent(string LeaderboardUuid);
public readonly record struct LeaderboardMyRecordUploadedEvent(string LeaderboardUuid);
