namespace Services;

/// <summary>The player's account with the store platform.</summary>
public interface IPlatformSignIn
{
    bool IsSignedIn { get; }

    /// <summary>
    /// Code for <see cref="IBackendAccount.ExchangePlatformCode"/>. Each code works once, and each read returns a new one; empty when
    /// signed out.
    /// </summary>
    string ServerAuthCode { get; }

    void InitializePlatform(Action<bool> onDone);

    /// <summary>Asks the player to sign in. The result is whether that succeeded.</summary>
    void SignIn(Action<bool> onDone);

    void SignOut();
}
