using Services;

namespace Wendmoor.Fablewick;

/// <summary>Failures of an account that the backend tells by words in its message.</summary>
public static class BackendReturnObjectExtensions
{
    public static bool IsUserBlockError(this BackendReturnObject reply) =>
        reply.StatusCode == "403" && reply.Code == "403100" && reply.Message.Contains("blocked", StringComparison.Ordinal) && reply.Message.Contains("user", StringComparison.Ordinal);

    /// <summary>The server does not know this device's guest any more.</summary>
    public static bool IsMissingCustomIdError(this BackendReturnObject reply) =>
        reply.StatusCode == "401" && reply.ErrorCode == "BadUnauthorizedException" && reply.Message.Contains("customId", StringComparison.Ordinal);
}
