using Services;

namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ServerErrorSettings ServerError = new();
}

/// <summary>Turns a failed call to the backend into an alert or a question that the player understands.</summary>
public sealed partial class ServerErrorSettings : AbstractAsset
{
    // Parts of the backend's own Korean answers about coupons.
    private const string UsedCoupon = "사용하신";
    private const string WrongCoupon = "틀린";
    private const string AllUsedCoupon = "전부";

    /// <summary>Text key that callers put behind a question when they offer another try.</summary>
    [Authored, TextKey]
    public string reconnectMessageKey = "";

    /// <summary>Stands before this group's log lines.</summary>
    [Authored]
    public string logPrefix = "";

    /// <summary>Which log lines are written.</summary>
    [Authored]
    public LogLevel logFlags;

    public override string ID => Id;

    public string LogPrefix => logPrefix;

    public LogLevel LogFlags => logFlags;

    /// <summary>When the signed-in account was made, as this device last knew it.</summary>
    public string InDateCache
    {
        get => Preferences.GetString("InDateCache");
        set => Preferences.SetString("InDateCache", value);
    }

    /// <summary>The signed-in player's nickname, as this device last knew it.</summary>
    public string NicknameCache
    {
        get => Preferences.GetString("NicknameCache");
        set => Preferences.SetString("NicknameCache", value);
    }

    public ServerErrorMessage GetErrorHandler(BackendReturnObject reply) =>
        GetCriticalErrorHandler(reply) ?? GetGenericErrorHandler(reply.StatusCode, reply.ErrorCode);

    /// <summary>The entry of a failure after which the game can't go on, or null.</summary>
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

    /// <summary>Sign-in failures have no entry of their own.</summary>
    public ServerErrorMessage? GetLoginErrorHandler(BackendReturnObject reply) => null;

    /// <summary>After a failure that ends the game, opens its alert, whose button quits. True when it did.</summary>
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

    /// <summary>Offers another try.</summary>
    public void OpenConfirm(BackendReturnObject reply, Action tryAgain, Action giveUp, string giveUpKey)
    {
        Report(reply);
        GetErrorHandler(reply).OpenConfirm(reply, Localization.Get(reconnectMessageKey), tryAgain, giveUp, abortKey: giveUpKey);
    }

    private static void Report(BackendReturnObject reply) => Log.Error($"[{nameof(BackendReturnObject)}] {reply}");
}
