namespace Services;

/// <summary>
/// The account service of this computer, which has a single account. The game gets codes that work once, and the backend exchanges them for
/// tokens. Both become invalid when the process ends.
/// </summary>
internal sealed class AccountService
{
    private readonly Lock _lock = new();
    private readonly HashSet<string> _codes = [];
    private readonly HashSet<string> _tokens = [];

    public string NewCode()
    {
        string code = BackendSession.NewSecret();
        lock (_lock)
            _codes.Add(code);
        return code;
    }

    /// <summary>Returns a token for a code, or null if the code is wrong or has been used.</summary>
    public string? Redeem(string code)
    {
        string token = BackendSession.NewSecret();
        lock (_lock)
        {
            if (!_codes.Remove(code))
                return null;
            _tokens.Add(token);
        }
        return token;
    }

    public bool Accepts(string token)
    {
        lock (_lock)
            return _tokens.Contains(token);
    }
}
