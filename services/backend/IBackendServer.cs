namespace Services;

/// <summary>Stores for which client versions are registered.</summary>
public enum BackendStoreKind { PlayStore = 0, AppStore = 1, OneStore = 2 }

/// <summary>Information that the server has for all players. Only draws and the game log require a sign-in.</summary>
public interface IBackendServer
{
    /// <summary>Returns "utcTime": the time in ISO format, with its zone.</summary>
    BackendCall GetServerTime();

    /// <summary>Returns "serverStatus": 0 for online, 1 for offline, 2 for maintenance.</summary>
    BackendCall GetServerStatus();

    /// <summary>Returns "isUse" and "contents", or nothing if there is no notice.</summary>
    BackendCall GetTemporaryNotice();

    /// <summary>Returns "version"; status "404" if no version is registered for the store.</summary>
    BackendCall GetLatestVersion(BackendStoreKind store);

    /// <summary>Returns rows of "Key" and "Value".</summary>
    BackendCall GetChart(string chartId);

    /// <summary>Returns rows of news. The continuation key requests the next page.</summary>
    BackendCall GetEvents(int limit, string continuationKey = "");

    /// <inheritdoc cref="GetEvents"/>
    BackendCall GetNotices(int limit, string continuationKey = "");

    /// <summary>Draws once from a probability table. "elements" is an object with "Content".</summary>
    BackendCall Draw(string tableId);

    /// <summary>Draws several times from a probability table. "elements" is an array of objects with "Content".</summary>
    BackendCall Draw(string tableId, int count);

    /// <summary>Adds an entry to the game log. Replies with "405" if a key isn't allowed, and "428" if the entry is too large.</summary>
    BackendCall InsertGameLog(string logType, BackendParam param);
}
