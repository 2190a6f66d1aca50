namespace Services;

/// <summary>Ends an operation with a failed reply. Its texts reach the player and the log, so they must not contain secrets.</summary>
internal sealed class Refusal(string statusCode, string errorCode, string message, BackendRestriction restriction = BackendRestriction.None) : Exception(message)
{
    public BackendReturnObject ToReply() => new() { StatusCode = statusCode, ErrorCode = errorCode, Message = Message, Restriction = restriction };

    public static Refusal BadParameter(string message) => new("400", "BadParameterException", message);
    public static Refusal NotFound(string what) => new("404", "NotFoundException", $"{what} not found");
    public static Refusal Unauthorized(string message) => new("401", "BadUnauthorizedException", message);
}
