namespace Services;

/// <summary>The server behind the game. Each operation returns a <see cref="BackendCall"/>, which does nothing until it is sent.</summary>
public interface IBackend
{
    /// <summary>Whether <see cref="Initialize"/> has succeeded. Until then, every other call fails with "400", "InitializeFail".</summary>
    bool IsInitialized { get; }

    /// <summary>Version of the client library, for support requests.</summary>
    string ClientVersion { get; }

    IBackendSendQueue SendQueue { get; }
    IBackendServer Server { get; }
    IBackendAccount Account { get; }
    IBackendTables Tables { get; }
    IBackendRankings Rankings { get; }
    IBackendGroups Groups { get; }
    IBackendPosts Posts { get; }
    IBackendNotifications Notifications { get; }
    IBackendCopies Copies { get; }

    BackendCall Initialize();
}
