using System.Text.RegularExpressions;

namespace Wendmoor.Fablewick;

/// <summary>Formats players' names for screens.</summary>
public static partial class Nicknames
{
    /// <summary>
    /// Returns the name to show. A player who hasn't chosen a name gets a general word, because the account's generated name is only a
    /// number.
    /// </summary>
    public static string Show(string? nickname) => IsFirst(nickname) ? Localization.Get("Account.Nameless") : nickname ?? "";

    /// <summary>Returns whether the name is the one that the account got at its first start.</summary>
    public static bool IsFirst(string? nickname) => nickname != null && First().IsMatch(nickname);

    [GeneratedRegex($@"^({FablewickServerAuthenticator.BackEndDefaultNicknamePrefix}|{FablewickServerAuthenticator.BackEndTesterNicknamePrefix})--?\d+$")]
    private static partial Regex First();
}
