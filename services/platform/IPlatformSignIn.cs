namespace Services;

/// <summary>The player's account with the store platform.</summary>
public interface IPlatformSignIn
{
    bool IsSignedIn { get; }

    /// <summary>Code for <see cref="IBackendAccount.ExchangePlatformCode"/>: good once, new at every read, empty when signed out.</summary>
    string ServerAuthCode { get; }

    void InitializePlatform(Action<bool> onDone);

    /// <summary>Asks the player; the result is whether they signed in.</summary>
    void SignIn(Action<bool> onDone);

    void SignOut();
}
