using Services;

namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ServerErrorSettings ServerError = new();
}

/// <summary>Chooses the alert or question that explains a failed call of the backend to the player.</summary>
public sealed partial class ServerErrorSettings : AbstractAsset
{
    // Parts of the backend's Korean messages about coupons, by which their errors are distinguished.
    private const string UsedCoupon = "사용하신";
    private const string WrongCoupon = "틀린";
    private const string AllUsedCoupon = "전부";

    /// <summary>Text key of the sentence that is added to a message if the player can try again.</summary>
    [Authored, TextKey]
    public string reconnectMessageKey = "";

    /// <summary>Text at the beginning of each log line of these settings.</summary>
    [Authored]
    public string logPrefix = "";

    /// <summary>The log levels that are written.</summary>
    [Authored]
    public LogLevel logFlags;

    public override string ID => Id;

    public string LogPrefix => logPrefix;

    public LogLevel LogFlags => logFlags;

    /// <summary>The date on which the signed-in account was created, as last known on this device.</summary>
    public string InDateCache
    {
        get => Preferences.GetString("InDateCache");
        set => Preferences.SetString("InDateCache", value);
    }

    /// <summary>The nickname of the signed-in player, as last known on this device.</summary>
    public string NicknameCache
    {
        get => Preferences.GetString("NicknameCache");
        set => Preferences.SetString("NicknameCache", value);
    }

    public ServerErrorMessage GetErrorHandler(BackendReturnObject reply) =>
        GetCriticalErrorHandler(reply) ?? GetGenericErrorHandler(reply.StatusCode, reply.ErrorCode);

    /// <summary>Returns the message for a failure after which the game can't continue; null for other failures.</summary>
    public ServerErrorMessage? GetCriticalErrorHandler(BackendReturnObject reply)
    {
        if (reply.IsMaintenance) return onMaintenance;
        if (reply.IsTooManyRequestsByLocal) return onTooManyRequestByLocal;
        if (reply.IsTooManyRequests) return onTooManyRequest;
        if (reply.IsDeviceBlock) return onDeviceBlock;
        if (reply.IsUserBlockError()) return onUserBlock;
        return reply.IsMissingCustomIdError() ? onMissingCustomId : null;
    }

    public ServerErrorMessage GetCouponErrorHandler(BackendReturnObject reply)
    {
        if (reply.StatusCode != "404") return GetErrorHandler(reply);
        string message = reply.Message;
        if (reply.ErrorCode != "NotFoundException") return invalidCouponError;
        if (message.Contains(UsedCoupon, StringComparison.Ordinal)) return usedCouponError;
        bool isExpired = !message.Contains(WrongCoupon, StringComparison.Ordinal) && message.Contains(AllUsedCoupon, StringComparison.Ordinal);
        return isExpired ? expiredCouponError : invalidCouponError;
    }

    /// <summary>Always returns null, because there are no messages for failed sign-ins.</summary>
    public ServerErrorMessage? GetLoginErrorHandler(BackendReturnObject reply) => null;

    /// <summary>
    /// Handles a failure after which the game can't continue: opens an alert whose button quits the game. Returns false for other replies.
    /// </summary>
    public static bool HandleCriticalError(BackendReturnObject reply)
    {
        if (reply.IsSuccess) return false;
        if (SaveAlerts.TryOpen(reply)) return true;
        if (SettingHub.Essential.ServerError.GetCriticalErrorHandler(reply) is not { } entry) return false;
        entry.OpenAlert(reply, App.HasSingleton ? App.Instance.Quit : Application.Quit);
        return true;
    }

    public void OpenAlert(BackendReturnObject reply, Action? callback)
    {
        Report(reply);
        if (!SaveAlerts.TryOpen(reply)) GetErrorHandler(reply).OpenAlert(reply, callback);
    }

    /// <summary>Opens a question whether to try again.</summary>
    public void OpenConfirm(BackendReturnObject reply, Action tryAgain, Action giveUp, string giveUpKey)
    {
        Report(reply);
        GetErrorHandler(reply).OpenConfirm(reply, Localization.Get(reconnectMessageKey), tryAgain, giveUp, abortKey: giveUpKey);
    }

    private static void Report(BackendReturnObject reply) => Log.Error($"[{nameof(BackendReturnObject)}] {reply}");
}
