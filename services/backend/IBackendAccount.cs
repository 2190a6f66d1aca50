namespace Services;

/// <summary>Kinds of outside accounts that can be linked to a backend account.</summary>
public enum FederationType { GamesServices = 1 }

/// <summary>The player's account. Tokens and codes that pass here never appear in a reply's text, a log or an exception.</summary>
public interface IBackendAccount
{
    bool IsSignedIn { get; }

    /// <summary>Identity of the signed-in account, seen by other players; empty before the sign-in.</summary>
    string InDate { get; }

    /// <summary>Empty until one has been set.</summary>
    string Nickname { get; }

    /// <summary>Names this device's guest account to support; empty when there is none. It signs nobody in by itself.</summary>
    string GuestId { get; }

    /// <summary>Language code of the account, lower case. Mail and news come in it from the next call on.</summary>
    string Language { get; set; }

    /// <summary>The account has signed in elsewhere; this session can no longer write. Raised in a poll.</summary>
    event Action? SignedInElsewhere;

    /// <summary>Signs in to this device's guest account whatever token is left there, and without a guest to the token's account.</summary>
    BackendCall SignInWithStoredToken();

    /// <summary>Signs in to this device's guest account and makes one the first time.</summary>
    BackendCall SignInAsGuest();

    /// <summary>Signs in with a platform token. The first time it gets this device's guest account, or a new one when there is no guest.</summary>
    BackendCall SignInWithFederation(string token, FederationType type);

    /// <summary>Turns a platform's server code into "access_token". A code works once.</summary>
    BackendCall ExchangePlatformCode(string code);

    /// <summary>Status "204" when no other account uses the platform token, "200" when one does.</summary>
    BackendCall CheckFederation(string token, FederationType type);

    /// <summary>Turns the signed-in guest account into one that the platform token signs in.</summary>
    BackendCall LinkFederation(string token, FederationType type);

    BackendCall SignOut();

    /// <summary>Deletes the account after a grace period; until then signing in to it answers "410". Its platform account is free at once.</summary>
    BackendCall Withdraw(int graceHours);

    /// <summary>Forgets this device's guest, at once. Nothing happens until his account is deleted: no other way leads to it.</summary>
    void DeleteGuestInfo();

    BackendCall UpdateNickname(string nickname);
    BackendCall SetNightPush(bool agreed);
    BackendCall RegisterPushToken(string token);
}
