using System.Text.Json;

namespace Services;

/// <summary>
/// Reasons for a refusal that apply to every operation and end the game. The last six concern the place where the data is stored.
/// </summary>
public enum BackendRestriction { None, Maintenance, TooManyRequestsByLocal, TooManyRequests, DeviceBlock, DiskFull, FolderClosed, NewerData, DamagedData, ReplacedData, DataInUse }

/// <summary>
/// A reply from the backend. Texts are never null. <see cref="ToString"/> returns codes and the message, never the content.
/// </summary>
public sealed class BackendReturnObject
{
    private static readonly JsonElement Nothing = JsonDocument.Parse("{}").RootElement;

    /// <summary>HTTP status as text, such as "200" or "404".</summary>
    public string StatusCode { get; init; } = "200";

    /// <summary>Name of the error, such as "NotFoundException"; empty on success.</summary>
    public string ErrorCode { get; init; } = "";

    /// <summary>More specific code within the status, such as "403100"; usually empty.</summary>
    public string Code { get; init; } = "";

    public string Message { get; init; } = "";
    public string ErrorData { get; init; } = "";
    public BackendRestriction Restriction { get; init; }

    /// <summary>Content of the reply; an empty object if there is none.</summary>
    public JsonElement ReturnValue { get; init; } = Nothing;

    /// <summary>Rows of a list or query as plain objects. Rows of a table also have "inDate", "updatedAt" and "owner_inDate".</summary>
    public IReadOnlyList<JsonElement> Rows { get; init; } = [];

    /// <summary>Key that requests the next page; empty after the last one.</summary>
    public string ContinuationKey { get; init; } = "";

    public bool IsSuccess => StatusCode.StartsWith('2');
    public bool IsMaintenance => Restriction == BackendRestriction.Maintenance;
    public bool IsTooManyRequestsByLocal => Restriction == BackendRestriction.TooManyRequestsByLocal;
    public bool IsTooManyRequests => Restriction == BackendRestriction.TooManyRequests;
    public bool IsDeviceBlock => Restriction == BackendRestriction.DeviceBlock;

    /// <summary>Identity of the new row after an insert.</summary>
    public string InDate => GetText("inDate");

    /// <summary>Returns an entry of <see cref="ReturnValue"/> as text, whatever its type; empty if it is missing or null.</summary>
    public string GetText(string key) => ReturnValue.GetText(key);

    public override string ToString() => IsSuccess
        ? $"statusCode = {StatusCode}"
        : $"statusCode = {StatusCode}, errorCode = {ErrorCode}, code = {Code}, message = {Message}";
}
