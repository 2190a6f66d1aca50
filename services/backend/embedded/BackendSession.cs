using System.Security.Cryptography;
using System.Text;

namespace Services;

/// <summary>What the client may know of its account.</summary>
internal sealed record AccountState(string InDate, string Nickname, string GuestId)
{
    public static AccountState None { get; } = new("", "", "");
}

/// <summary>
/// Who is signed in. Each sign-in gives the account a new token, so that an older session, also one of another process,
/// is refused from then on.
/// </summary>
internal sealed class BackendSession(EmbeddedBackend backend)
{
    private string _token = "";
    private bool _isReplaced;

    public AccountState State { get; private set; } = AccountState.None;

    /// <summary>The signed-in account's in-date, or a refusal.</summary>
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

    /// <summary>Reads the account again after a change.</summary>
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

    /// <summary>A value kept on this device, whoever is signed in.</summary>
    public string? Recall(string key) => backend.Data.ReadValue<string>("select value from device where key = $0", key);

    public void Remember(string key, string value) => backend.Data.Execute("insert or replace into device values ($0, $1)", key, value);

    public void Forget(string key) => backend.Data.Execute("delete from device where key = $0", key);

    public static string NewSecret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(24));

    /// <summary>The form in which accounts keep secrets.</summary>
    public static string HashOf(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
