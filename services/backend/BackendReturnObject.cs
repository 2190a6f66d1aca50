using System.Text.Json;

namespace Services;

/// <summary>Refusals that end the game whatever the operation was. The last six are about the place where the data is kept.</summary>
public enum BackendRestriction { None, Maintenance, TooManyRequestsByLocal, TooManyRequests, DeviceBlock, DiskFull, FolderClosed, NewerData, DamagedData, ReplacedData, DataInUse }

/// <summary>The backend's answer. Texts are never null; its own text form holds codes and message, never the content.</summary>
public sealed class BackendReturnObject
{
    private static readonly JsonElement Nothing = JsonDocument.Parse("{}").RootElement;

    /// <summary>The web status as text: "200", "404".</summary>
    public string StatusCode { get; init; } = "200";

    /// <summary>Name of the failure, such as "NotFoundException"; empty on success.</summary>
    public string ErrorCode { get; init; } = "";

    /// <summary>Finer number within a status, such as "403100"; mostly empty.</summary>
    public string Code { get; init; } = "";

    public string Message { get; init; } = "";
    public string ErrorData { get; init; } = "";
    public BackendRestriction Restriction { get; init; }

    /// <summary>The answer's content, an empty object when there is none.</summary>
    public JsonElement ReturnValue { get; init; } = Nothing;

    /// <summary>The rows of a list or query as plain objects, with "inDate", "updatedAt" and "owner_inDate" where they are table rows.</summary>
    public IReadOnlyList<JsonElement> Rows { get; init; } = [];

    /// <summary>Hand it back to get the next page; empty after the last one.</summary>
    public string ContinuationKey { get; init; } = "";

    public bool IsSuccess => StatusCode.StartsWith('2');
    public bool IsMaintenance => Restriction == BackendRestriction.Maintenance;
    public bool IsTooManyRequestsByLocal => Restriction == BackendRestriction.TooManyRequestsByLocal;
    public bool IsTooManyRequests => Restriction == BackendRestriction.TooManyRequests;
    public bool IsDeviceBlock => Restriction == BackendRestriction.DeviceBlock;

    /// <summary>The new row's identity after an insert.</summary>
    public string InDate => GetText("inDate");

    /// <summary>An entry of <see cref="ReturnValue"/> as text, whatever its kind; empty when it is missing or null.</summary>
    public string GetText(string key) => ReturnValue.GetText(key);

    public override string ToString() => IsSuccess
        ? $"statusCode = {StatusCode}"
        : $"statusCode = {StatusCode}, errorCode = {ErrorCode}, code = {Code}, message = {Message}";
}
