using System.Text.RegularExpressions;

namespace Wendmoor.Fablewick;

/// <summary>Players' names as screens show them.</summary>
public static partial class Nicknames
{
    /// <summary>Whoever hasn't chosen a name bears a number, which nobody would call him.</summary>
    public static string Show(string? nickname) => IsFirst(nickname) ? Localization.Get("Account.Nameless") : nickname ?? "";

    /// <summary>The account got it at its first start.</summary>
    public static bool IsFirst(string? nickname) => nickname != null && First().IsMatch(nickname);

    [GeneratedRegex($@"^({FablewickServerAuthenticator.BackEndDefaultNicknamePrefix}|{FablewickServerAuthenticator.BackEndTesterNicknamePrefix})--?\d+$")]
    private static partial Regex First();
}
