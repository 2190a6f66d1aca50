namespace Services;

/// <summary>
/// The server behind the game. Every operation gives a <see cref="BackendCall"/>, which does nothing until it is sent.
/// </summary>
public interface IBackend
{
    /// <summary>True once <see cref="Initialize"/> has succeeded. Before that every other call fails with "400", "InitializeFail".</summary>
    bool IsInitialized { get; }

    /// <summary>Version text of this client library, for support mails.</summary>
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
