using System.Security.Cryptography;
using System.Text;

namespace Services;

/// <summary>Data of the account that the client may know.</summary>
internal sealed record AccountState(string InDate, string Nickname, string GuestId)
{
    public static AccountState None { get; } = new("", "", "");
}

/// <summary>
/// The current sign-in. Each sign-in gives the account a new token, so that older sessions are refused from then on, even those of other
/// processes.
/// </summary>
internal sealed class BackendSession(EmbeddedBackend backend)
{
    private string _token = "";
    private bool _isReplaced;

    public AccountState State { get; private set; } = AccountState.None;

    /// <summary>Returns the signed-in account's in-date. Throws a refusal if there is none or if the session has been replaced.</summary>
    public string Require()
    {
        if (State.InDate.Length == 0)
            throw Refusal.Unauthorized("not signed in");
        if (backend.Data.ReadValue<string>("select session from accounts where inDate = $0", State.InDate) != HashOf(_token))
        {
            if (!_isReplaced)
                backend.AnnounceSignedInElsewhere();
            _isReplaced = true;
            throw Refusal.Unauthorized("bad accessToken");
        }
        return State.InDate;
    }

    public void Open(string inDate)
    {
        _token = NewSecret();
        _isReplaced = false;
        backend.Data.Execute("update accounts set session = $0 where inDate = $1", HashOf(_token), inDate);
        Remember("token", _token);
        Refresh(inDate);
    }

    /// <summary>Reads the account's data again after a change.</summary>
    public void Refresh(string inDate) => State = new AccountState(
        inDate,
        backend.Data.ReadValue<string>("select nickname from accounts where inDate = $0", inDate) ?? "",
        Recall("guestId") ?? "");

    public void Close()
    {
        backend.Data.Execute("update accounts set session = null where inDate = $0", State.InDate);
        Forget("token");
        _token = "";
        Refresh("");
    }

    /// <summary>Runs work that signs in or out in a transaction. If nothing of it is stored, the sign-in stays as it was, too.</summary>
    public T InTransaction<T>(Func<T> work)
    {
        var before = (_token, _isReplaced, State);
        try
        {
            return backend.Data.InTransaction(work);
        }
        catch
        {
            (_token, _isReplaced, State) = before;
            throw;
        }
    }

    /// <summary>Returns a value that is stored on this device, independent of the signed-in account.</summary>
    public string? Recall(string key) => backend.Data.ReadValue<string>("select value from device where key = $0", key);

    public void Remember(string key, string value) => backend.Data.Execute("insert or replace into device values ($0, $1)", key, value);

    public void Forget(string key) => backend.Data.Execute("delete from device where key = $0", key);

    public static string NewSecret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(24));

    /// <summary>Returns the hash as which accounts store a secret.</summary>
    public static string HashOf(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
