namespace Stellan.Beta;

// Messages for all known failures, filled by content.
public sealed partial class ServerErrorSettings
{
    /// <summary>The player has already used the coupon.</summary>
    [Authored] public ServerErrorMessage usedCouponError = new();

    /// <summary>The coupon has been used as often as it can be.</summary>
    [Authored] public ServerErrorMessage expiredCouponError = new();

    /// <summary>The coupon doesn't exist.</summary>
    [Authored] public ServerErrorMessage invalidCouponError = new();

    /// <summary>The account has signed in on another device.</summary>
    [Authored] public ServerErrorMessage onOtherDeviceLoginDetected = new();

    /// <summary>The server is being maintained.</summary>
    [Authored] public ServerErrorMessage onMaintenance = new();

    /// <summary>The server gets too many requests.</summary>
    [Authored] public ServerErrorMessage onTooManyRequest = new();

    /// <summary>This device sends too many requests.</summary>
    [Authored] public ServerErrorMessage onTooManyRequestByLocal = new();

    /// <summary>The device is blocked.</summary>
    [Authored] public ServerErrorMessage onDeviceBlock = new();

    /// <summary>The account is blocked.</summary>
    [Authored] public ServerErrorMessage onUserBlock = new();

    /// <summary>The server no longer knows the guest account.</summary>
    [Authored] public ServerErrorMessage onMissingCustomId = new();

    /// <summary>The reply can't be read.</summary>
    [Authored] public ServerErrorMessage c000ParseException = new();

    /// <summary>Any failure without a message of its own.</summary>
    [Authored] public ServerErrorMessage c000Unknown = new();

    /// <summary>Status 400, AccessTokenError.</summary>
    [Authored] public ServerErrorMessage c400AccessTokenError = new();

    /// <summary>Status 400, BadParameter.</summary>
    [Authored] public ServerErrorMessage c400BadParameterException = new();

    /// <summary>Status 400, BadRequest.</summary>
    [Authored] public ServerErrorMessage c400BadRequestException = new();

    /// <summary>Status 400, ConditionalCheckFailed.</summary>
    [Authored] public ServerErrorMessage c400ConditionalCheckFailedException = new();

    /// <summary>Status 400, InitializeFail.</summary>
    [Authored] public ServerErrorMessage c400InitializeFail = new();

    /// <summary>Status 400, InvalidParameterValue.</summary>
    [Authored] public ServerErrorMessage c400InvalidParameterValue = new();

    /// <summary>Status 400, NotFound.</summary>
    [Authored] public ServerErrorMessage c400NotFoundException = new();

    /// <summary>Status 400, PreconditionFailed.</summary>
    [Authored] public ServerErrorMessage c400PreconditionFailed = new();

    /// <summary>Status 400, TransactionDataError.</summary>
    [Authored] public ServerErrorMessage c400TransactionDataError = new();

    /// <summary>Status 400, TransactionSizeError.</summary>
    [Authored] public ServerErrorMessage c400TransactionSizeError = new();

    /// <summary>Status 400, UndefinedParameter.</summary>
    [Authored] public ServerErrorMessage c400UndefinedParameterException = new();

    /// <summary>Status 400, Validation.</summary>
    [Authored] public ServerErrorMessage c400ValidationException = new();

    /// <summary>Status 401, BadUnauthorized.</summary>
    [Authored] public ServerErrorMessage c401BadUnauthorizedException = new();

    /// <summary>Status 403, Forbidden.</summary>
    [Authored] public ServerErrorMessage c403Forbidden = new();

    /// <summary>Status 403, ForbiddenError.</summary>
    [Authored] public ServerErrorMessage c403ForbiddenError = new();

    /// <summary>Status 403, Forbidden.</summary>
    [Authored] public ServerErrorMessage c403ForbiddenException = new();

    /// <summary>Status 403, ForbiddenByConsole.</summary>
    [Authored] public ServerErrorMessage c403ForbiddenByConsole = new();

    /// <summary>Status 404, NotFound.</summary>
    [Authored] public ServerErrorMessage c404NotFoundException = new();

    /// <summary>Status 404, ResourceNotFound.</summary>
    [Authored] public ServerErrorMessage c404ResourceNotFoundException = new();

    /// <summary>Status 405, MethodNotAllowedParameter.</summary>
    [Authored] public ServerErrorMessage c405MethodNotAllowedParameterException = new();

    /// <summary>Status 408, EconnAbortedTimeout.</summary>
    [Authored] public ServerErrorMessage c408EconnAbortedTimeout = new();

    /// <summary>Status 409, DuplicatedParameter.</summary>
    [Authored] public ServerErrorMessage c409DuplicatedParameterException = new();

    /// <summary>Status 410, GoneResource.</summary>
    [Authored] public ServerErrorMessage c410GoneResourceException = new();

    /// <summary>Status 412, PreconditionFailed.</summary>
    [Authored] public ServerErrorMessage c412PreconditionFailed = new();

    /// <summary>Status 413, ServerError.</summary>
    [Authored] public ServerErrorMessage c413ServerErrorException = new();

    /// <summary>Status 428, PreconditionRequired.</summary>
    [Authored] public ServerErrorMessage c428PreconditionRequired = new();

    /// <summary>Status 429, ProvisionThroughputExceeded.</summary>
    [Authored] public ServerErrorMessage c429ProvisionThroughputExceededException = new();

    /// <summary>Status 429, ProvisionThroughputUpdating.</summary>
    [Authored] public ServerErrorMessage c429ProvisionThroughputUpdatingException = new();

    /// <summary>Status 429, TooManyRequest.</summary>
    [Authored] public ServerErrorMessage c429TooManyRequest = new();

    /// <summary>Status 500, ServerError.</summary>
    [Authored] public ServerErrorMessage c500ServerErrorException = new();

    /// <summary>Status 500, InternalServerError.</summary>
    [Authored] public ServerErrorMessage c500InternalServerError = new();

    /// <summary>Status 502, BadGateway.</summary>
    [Authored] public ServerErrorMessage c502BadGateway = new();

    /// <summary>Status 503, ETimeOut.</summary>
    [Authored] public ServerErrorMessage c503ETimeOut = new();

    /// <summary>Status 503, ServiceTemporarilyUnavailable.</summary>
    [Authored] public ServerErrorMessage c503ServiceTemporarilyUnavailable = new();

    /// <summary>Returns the message for a status and an error code. Codes are compared with their case. Never returns null.</summary>
    public ServerErrorMessage GetGenericErrorHandler(string? statusCode, string? errorCode) => (statusCode, errorCode) switch
    {
        ("400", "BadRequestException") => c400BadRequestException,
        ("400", "InvalidParameterValue") => c400InvalidParameterValue,
        ("400", "PreconditionFailed") => c400PreconditionFailed,
        ("400", "TransactionDataError") => c400TransactionDataError,
        ("400", "UndefinedParameterException") => c400UndefinedParameterException,
        ("400", "TransactionSizeError") => c400TransactionSizeError,
        ("400", "BadParameterException") => c400BadParameterException,
        ("400", "ValidationException") => c400ValidationException,
        ("400", "NotFoundException") => c400NotFoundException,
        ("400", "ConditionalCheckFailedException") => c400ConditionalCheckFailedException,
        ("400", "accessTokenError") => c400AccessTokenError,
        ("400", "InitializeFail") => c400InitializeFail,
        ("401", "BadUnauthorizedException") => c401BadUnauthorizedException,
        ("403", "Forbidden") => c403Forbidden,
        ("403", "ForbiddenError") => c403ForbiddenError,
        ("403", "ForbiddenException") => c403ForbiddenException,
        ("403", _) => c403ForbiddenByConsole,
        ("404", "NotFoundException") => c404NotFoundException,
        ("404", "ResourceNotFoundException") => c404ResourceNotFoundException,
        ("405", "MethodNotAllowedParameterException") => c405MethodNotAllowedParameterException,
        ("408", "ECONNABORTED|Timeout") => c408EconnAbortedTimeout,
        ("409", "DuplicatedParameterException") => c409DuplicatedParameterException,
        ("410", "GoneResourceException") => c410GoneResourceException,
        ("412", "PreconditionFailed") => c412PreconditionFailed,
        ("413", "ServerErrorException") => c413ServerErrorException,
        ("428", "Precondition Required") => c428PreconditionRequired,
        ("429", "ProvisionThroughputExceededException") => c429ProvisionThroughputExceededException,
        ("429", "ProvisionThroughputUpdatingException") => c429ProvisionThroughputUpdatingException,
        ("429", "Too Many Request") => c429TooManyRequest,
        ("500", "ServerErrorException") => c500ServerErrorException,
        ("500", "InternalServerError") => c500InternalServerError,
        ("502", "BadGateway") => c502BadGateway,
        ("503", "ETIMEDOUT") => c503ETimeOut,
        ("503", "Service Temporarily Unavailable") => c503ServiceTemporarilyUnavailable,
        ("400" or "401" or "402" or "404" or "405" or "408" or "409" or "410" or "412" or "413" or "428" or "429" or "500" or "502" or "503", _) => c000Unknown,
        (_, "ParseException") => c000ParseException,
        _ => c000Unknown,
    };
}
