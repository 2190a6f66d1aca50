namespace Services;

/// <summary>The stores that a client version is registered for.</summary>
public enum BackendStoreKind { PlayStore = 0, AppStore = 1, OneStore = 2 }

/// <summary>What the server tells every player. Only draws and the game log need a sign-in.</summary>
public interface IBackendServer
{
    /// <summary>"utcTime": ISO text with its zone.</summary>
    BackendCall GetServerTime();

    /// <summary>"serverStatus": 0 open, 1 off, 2 maintenance.</summary>
    BackendCall GetServerStatus();

    /// <summary>"isUse" and "contents", or nothing when no notice is set.</summary>
    BackendCall GetTemporaryNotice();

    /// <summary>"version"; status "404" when none is registered for the store.</summary>
    BackendCall GetLatestVersion(BackendStoreKind store);

    /// <summary>Rows of "Key" and "Value".</summary>
    BackendCall GetChart(string chartId);

    /// <summary>Rows of news; a continuation key leads to the next page.</summary>
    BackendCall GetEvents(int limit, string continuationKey = "");

    /// <inheritdoc cref="GetEvents"/>
    BackendCall GetNotices(int limit, string continuationKey = "");

    /// <summary>One draw from a probability table. "elements" is one object with "Content".</summary>
    BackendCall Draw(string tableId);

    /// <summary>Several draws; "elements" is an array of them.</summary>
    BackendCall Draw(string tableId, int count);

    /// <summary>Status "405" when a key is not allowed, "428" when the entry is too large.</summary>
    BackendCall InsertGameLog(string logType, BackendParam param);
}
