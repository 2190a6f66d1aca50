using Services;

namespace Wendmoor.Fablewick;

/// <summary>Recognizes account errors that the backend identifies only by words in its message.</summary>
public static class BackendReturnObjectExtensions
{
    public static bool IsUserBlockError(this BackendReturnObject reply) =>
        reply.StatusCode == "403" && reply.Code == "403100" && reply.Message.Contains("blocked", StringComparison.Ordinal) && reply.Message.Contains("user", StringComparison.Ordinal);

    /// <summary>Returns whether the server doesn't know this device's guest account any more.</summary>
    public static bool IsMissingCustomIdError(this BackendReturnObject reply) => Is(reply, "401", "BadUnauthorizedException", "customId");

    public static bool IsWrongPasswordError(this BackendReturnObject reply) => Is(reply, "401", "BadUnauthorizedException", "customPassword");

    /// <summary>Returns whether the account is being deleted.</summary>
    public static bool IsPendingDeletionError(this BackendReturnObject reply) => Is(reply, "410", "GoneResourceException", "Gone user");

    private static bool Is(BackendReturnObject reply, string statusCode, string errorCode, string word) =>
        reply.StatusCode == statusCode && reply.ErrorCode == errorCode && reply.Message.Contains(word, StringComparison.Ordinal);
}
