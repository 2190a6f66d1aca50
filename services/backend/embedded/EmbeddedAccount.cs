/*
 * Signs players in and changes their accounts by reading and writing the accounts table. The
 * sign-in methods only supply a way to find or create an account; SignInCall runs it after
 * clearing expired accounts, refuses withdrawn ones and opens the session. Operations that need a
 * signed-in player go through PlayerCall, which hands them the account's inDate. What the device
 * itself remembers is read and stored through backend.Session. The public properties reflect
 * replies already received, so they can lag behind what a call has just stored.
 */
using System.Globalization;

namespace Services;

/// <summary>
/// Accounts and their sign-ins. Accounts store only hashes of secrets. The device's own copies are in the device table, which only the game
/// can read.
/// </summary>
internal sealed class EmbeddedAccount(EmbeddedBackend backend, AccountService accountService, string language) : IBackendAccount
{
    /// <summary>
    /// Counted in UTF-16 units, so a character outside the basic plane, such as most emoji, uses
    /// two of the 20.
    /// </summary>
    private const int LongestNickname = 20;

    /// <summary>
    /// Invisible characters that count as letters or symbols. Names must not contain them, because a name could otherwise consist of them
    /// alone.
    /// </summary>
    private const string Unseen = "\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164\uFFA0";

    public bool IsSignedIn => InDate.Length > 0;
    public string InDate => backend.ShownAccount.InDate;
    public string Nickname => backend.ShownAccount.Nickname;
    public string GuestId => backend.ShownAccount.GuestId;
    public string Language { get; set; } = language.ToLowerInvariant();

    public event Action? SignedInElsewhere;

    public BackendCall SignInWithStoredToken() => SignInCall(() =>
    {
        // The token may come from another account on this device, and nothing else leads to the guest's account.
        if (FindGuest() is { } guest)
            return guest;
        // Reached also when the guest has been withdrawn, because FindGuest skips accounts with a
        // deleteAt.
        string token = backend.Session.Recall("token") ?? throw new Refusal("400", "UndefinedParameterException", "no stored token");
        return Find("session", BackendSession.HashOf(token)) ?? throw Refusal.Unauthorized("bad refreshToken");
    });

    public BackendCall SignInAsGuest() => SignInCall(() =>
    {
        // Only a device that remembers no guest gets a new one. A remembered id without an account
        // is refused below instead of being replaced silently.
        if (backend.Session.Recall("guestId") is not { } guestId)
            return CreateGuest();
        string inDate = Find("guestId", guestId) ?? throw Refusal.Unauthorized("bad customId");
        string? secret = backend.Data.ReadValue<string>("select guestSecret from accounts where inDate = $0", inDate);
        return secret == BackendSession.HashOf(backend.Session.Recall("guestSecret") ?? "") ? inDate : throw Refusal.Unauthorized("bad customPassword");
    });

    public BackendCall SignInWithFederation(string token, FederationType type) => SignInCall(() =>
    {
        string platformAccount = PlatformAccountOf(token);
        // An account already linked wins over the device's guest. Otherwise the guest takes the
        // link and keeps its progress, and only without a guest is an empty account created.
        if (Find("platformAccount", platformAccount) is { } linked)
            return linked;
        if (FindGuest() is not { } guest)
            return Create("platformAccount", platformAccount);
        backend.Data.Execute("update accounts set platformAccount = $0 where inDate = $1", platformAccount, guest);
        return guest;
    });

    public BackendCall ExchangePlatformCode(string code) => backend.Call(() =>
        Reply.Of(new { access_token = accountService.Redeem(code) ?? throw Refusal.Unauthorized("bad platform code") }));

    public BackendCall CheckFederation(string token, FederationType type) => backend.Call(() =>
        Find("platformAccount", PlatformAccountOf(token)) is not { } owner || owner == InDate ? Reply.Done : new BackendReturnObject());

    public BackendCall LinkFederation(string token, FederationType type) => backend.PlayerCall(me =>
    {
        string platformAccount = PlatformAccountOf(token);
        // The column is unique, so without this check the update would fail with a constraint
        // error, which the backend reports as a 500. Linking the player's own platform account
        // again passes and writes the same value.
        if (Find("platformAccount", platformAccount) is { } owner && owner != me)
            throw new Refusal("409", "DuplicatedParameterException", "The platform account already holds another account.");
        backend.Data.Execute("update accounts set platformAccount = $0 where inDate = $1", platformAccount, me);
        return Reply.Done;
    });

    public BackendCall SignOut() => backend.PlayerCall(_ => backend.Session.InTransaction(() =>
    {
        backend.Session.Close();
        return Reply.Done;
    }));

    public BackendCall Withdraw(int graceHours) => backend.PlayerCall(me => backend.Session.InTransaction(() =>
    {
        // The deadline is stored as text; a negative grace period counts as 0.
        string deleteAt = EmbeddedBackend.TextOf(backend.Clock.Now.AddHours(Math.Max(0, graceHours)));
        // Clearing platformAccount frees it at once, so a later federated sign-in can create or
        // link another account during the grace period.
        backend.Data.Execute("update accounts set deleteAt = $0, platformAccount = null where inDate = $1", deleteAt, me);
        // With a grace period of 0 the deadline has already been reached here, so the account goes
        // immediately rather than at the next sign-in.
        DeleteWithdrawn();
        backend.Session.Close();
        return Reply.Done;
    }));

    public void DeleteGuestInfo() => backend.Call(() =>
    {
        // The remembered id and secret are the only way back to a guest account, so they are kept
        // while it can still be used. The caller gets no sign of this, since the reply is dropped.
        if (FindGuest() != null)
            return Reply.Done;
        backend.Session.Forget("guestId");
        backend.Session.Forget("guestSecret");
        backend.Session.Refresh(backend.Session.State.InDate);
        return Reply.Done;
    }).SendNow();

    public BackendCall UpdateNickname(string nickname) => backend.PlayerCall(me =>
    {
        // Profiles are sent as text, with these characters as separators.
        bool breaksProfiles = nickname.AsSpan().ContainsAny(@";\") || nickname.Contains("<>", StringComparison.Ordinal)
            || nickname.Any(static c => char.GetUnicodeCategory(c) is UnicodeCategory.Control or UnicodeCategory.Format);
        // Comparing lengths after Trim rejects white space at either end: " Ann" has 4 characters
        // but 3 when trimmed. It also rejects names made only of spaces.
        if (nickname.Length is 0 or > LongestNickname || nickname.Trim().Length != nickname.Length || breaksProfiles || nickname.AsSpan().ContainsAny(Unseen))
            throw Refusal.BadParameter("bad nickname");
        // Names of authored players count as taken too. The player's own row is left out, so
        // saving an unchanged name succeeds.
        bool isTaken = backend.Content.Players.Exists(player => player.Nickname == nickname)
            || backend.Data.ReadValue<long>("select count(*) from accounts where nickname = $0 and inDate <> $1", nickname, me) > 0;
        if (isTaken)
            throw new Refusal("409", "DuplicatedParameterException", "duplicated nickname");
        backend.Data.Execute("update accounts set nickname = $0 where inDate = $1", nickname, me);
        // Updates the session's state after the write, which lets EmbeddedCall notice the change
        // and pass the new name on to ShownAccount.
        backend.Session.Refresh(me);
        return Reply.Done;
    });

    public BackendCall SetNightPush(bool agreed) => backend.PlayerCall(me =>
    {
        backend.Data.Execute("update accounts set nightPush = $0 where inDate = $1", agreed, me);
        return Reply.Done;
    });

    // Nothing is ever pushed to a game on the same computer, so the token isn't kept.
    public BackendCall RegisterPushToken(string token) => backend.PlayerCall(_ => Reply.Done);

    public void RaiseSignedInElsewhere() => SignedInElsewhere?.Invoke();

    /// <summary>
    /// The operation name is captured from the public method and passed on explicitly; otherwise
    /// Call would record SignInCall for all sign-ins, and faults are looked up by that name.
    /// </summary>
    private BackendCall SignInCall(Func<string> findAccount, [System.Runtime.CompilerServices.CallerMemberName] string operation = "") => backend.Call(() => backend.Session.InTransaction(() =>
    {
        DeleteWithdrawn();
        string inDate = findAccount();
        // After Withdraw(24), sign-ins that find the account get this 410 for a day. Then
        // DeleteWithdrawn removes it first, and the search no longer finds it.
        if (backend.Data.ReadValue<string>("select deleteAt from accounts where inDate = $0", inDate) != null)
            throw new Refusal("410", "GoneResourceException", "Gone user");
        backend.Session.Open(inDate);
        return Reply.Of(new { inDate });
    }), operation);

    /// <summary>Returns this device's guest account; null if there is none or it has been deleted.</summary>
    private string? FindGuest() => backend.Data.ReadValue<string>("select inDate from accounts where guestId = $0 and guestSecret = $1 and deleteAt is null",
        backend.Session.Recall("guestId"), BackendSession.HashOf(backend.Session.Recall("guestSecret") ?? ""));

    private string CreateGuest()
    {
        string guestId = Guid.NewGuid().ToString("N", CultureInfo.InvariantCulture);
        string secret = BackendSession.NewSecret();
        string inDate = Create("guestId", guestId);
        backend.Data.Execute("update accounts set guestSecret = $0 where inDate = $1", BackendSession.HashOf(secret), inDate);
        backend.Session.Remember("guestId", guestId);
        backend.Session.Remember("guestSecret", secret);
        return inDate;
    }

    /// <summary>
    /// A column name can't be a parameter, so it becomes part of the SQL text here and in Find.
    /// Callers must pass only fixed names, never input.
    /// </summary>
    private string Create(string column, string value)
    {
        string inDate = backend.NewInDate();
        backend.Data.Execute($"insert into accounts (inDate, {column}) values ($0, $1)", inDate, value);
        return inDate;
    }

    private string? Find(string column, string value) => backend.Data.ReadValue<string>($"select inDate from accounts where {column} = $0", value);

    private void DeleteWithdrawn()
    {
        string now = EmbeddedBackend.TextOf(backend.Clock.Now);
        // TextOf writes UTC with a fixed width, so comparing text compares times. Accounts with a
        // null deleteAt never match. Counting first keeps the copies when nothing has expired.
        if (backend.Data.ReadValue<long>("select count(*) from accounts where deleteAt <= $0", now) == 0)
            return;
        // The copies are deleted first. If the program ended in between, the next start would find no account and restore it from a copy.
        backend.File.DeleteCopies();
        // Rows, scores, claims and other entries of the account disappear with it through the
        // cascading foreign keys.
        backend.Data.Execute("delete from accounts where deleteAt <= $0", now);
    }

    /// <summary>
    /// The token is only checked, not read for an identity: the device makes up one random id and
    /// reuses it, so all accepted tokens lead to the same platform account. Even CheckFederation
    /// may store a new id.
    /// </summary>
    private string PlatformAccountOf(string token)
    {
        if (!accountService.Accepts(token))
            throw Refusal.Unauthorized("bad platform token");
        if (backend.Session.Recall("platformAccount") is { } known)
            return known;
        string account = Guid.NewGuid().ToString("N", CultureInfo.InvariantCulture);
        backend.Session.Remember("platformAccount", account);
        return account;
    }
}
