namespace Services;

/// <summary>Types of external accounts that can be linked to a backend account.</summary>
public enum FederationType { GamesServices = 1 }

/// <summary>The player's account. Tokens and codes never appear in a reply's text, a log or an exception.</summary>
public interface IBackendAccount
{
    bool IsSignedIn { get; }

    /// <summary>Identity of the signed-in account, visible to other players; empty before the sign-in.</summary>
    string InDate { get; }

    /// <summary>Name that other players see; empty until one has been set.</summary>
    string Nickname { get; }

    /// <summary>Identifies this device's guest account to support; empty if there is none. It isn't enough to sign in.</summary>
    string GuestId { get; }

    /// <summary>Lower-case language code of the account. A change applies to mail and news from the next call on.</summary>
    string Language { get; set; }

    /// <summary>Raised in a poll when the account has signed in elsewhere. This session can't write any more then.</summary>
    event Action? SignedInElsewhere;

    /// <summary>Signs in to this device's guest account or, if there is none, to the account of the stored token.</summary>
    BackendCall SignInWithStoredToken();

    /// <summary>Signs in to this device's guest account, and creates it the first time.</summary>
    BackendCall SignInAsGuest();

    /// <summary>
    /// Signs in with a platform token. A token that is used for the first time is linked to this device's guest account, or to a new
    /// account if there is no guest.
    /// </summary>
    BackendCall SignInWithFederation(string token, FederationType type);

    /// <summary>Exchanges a platform's server code for "access_token". Each code works once.</summary>
    BackendCall ExchangePlatformCode(string code);

    /// <summary>Replies with status "204" if no other account uses the platform token, and "200" if one does.</summary>
    BackendCall CheckFederation(string token, FederationType type);

    /// <summary>Links the signed-in guest account to the platform token, which can sign in to it from then on.</summary>
    BackendCall LinkFederation(string token, FederationType type);

    BackendCall SignOut();

    /// <summary>
    /// Deletes the account after a grace period in hours. Until then, signing in to it fails with "410". Its platform account can be linked
    /// to another account at once.
    /// </summary>
    BackendCall Withdraw(int graceHours);

    /// <summary>
    /// Makes this device forget its guest account, without a poll. Has no effect as long as the account exists, because nothing else leads
    /// to it.
    /// </summary>
    void DeleteGuestInfo();

    BackendCall UpdateNickname(string nickname);
    BackendCall SetNightPush(bool agreed);
    BackendCall RegisterPushToken(string token);
}
