using Services;

namespace Stellan.Server;

/// <summary>How a request reaches the server. The values differ from those of the methods that save data.</summary>
public enum BackendFunctionMethod
{
    Sync = 0,
    Async = 1,
    Queue = 2,
}

/// <summary>Writes log entries about this player to the server. Only one entry is sent in ten seconds; the others are dropped.</summary>
public static class GameLog
{
    private const double SecondsBetweenLogs = 10;

    private static double _timeSinceLastLog = -SecondsBetweenLogs;

    static GameLog() => World.Resetting += static () => _timeSinceLastLog = -SecondsBetweenLogs;

    /// <summary>
    /// Sends a log entry, through the send queue unless another method is given. If that fails, the callback receives an error message and
    /// the answer.
    /// </summary>
    public static void InsertLogV2(
        string logType, BackendParam param, Action<BackendReturnObject>? successCallback = null,
        Action<string, BackendReturnObject>? errorCallback = null, BackendFunctionMethod? method = null)
    {
        if (Clock.RealSeconds - _timeSinceLastLog < SecondsBetweenLogs) return;
        _timeSinceLastLog = Clock.RealSeconds;
        var chosen = method ?? BackendFunctionMethod.Queue;
        Debug.Log($"[GameLog.InsertLogV2] Called: {chosen}");
        var call = GameServices.Backend.Server.InsertGameLog(logType, param);
        switch (chosen)
        {
            case BackendFunctionMethod.Queue: call.Enqueue(OnReply); break;
            case BackendFunctionMethod.Async: call.Send(OnReply); break;
            case BackendFunctionMethod.Sync: OnReply(call.SendNow()); break;
        }

        void OnReply(BackendReturnObject reply)
        {
            if (reply.IsSuccess)
            {
                Debug.Log("[GameLog.InsertLogV2] Success");
                successCallback?.Invoke(reply);
                return;
            }
            Debug.LogError($"[GameLog.InsertLogV2] Error: {reply.Message}");
            string text = HandleInsertLogV2Error(reply);
            errorCallback?.Invoke(text, reply);
        }
    }

    public static string HandleInsertLogV2Error(BackendReturnObject reply)
    {
        var texts = BackendSettings.I?.gameLog ?? new BackendGameLogSettings();
        if (Has("MethodNotAllowedParameterException")) return texts.insertLogV2MethodNotAllowedParameterException;
        if (Has("BadParameterException")) return texts.insertLogV2BadParameterException;
        if (Has("Precondition Required")) return texts.insertLogV2PreconditionRequired;
        Debug.LogWarning($"[GameLog.HandleInsertLogV2Error] Unknown Error: {reply.ErrorCode}");
        return texts.insertLogV2UnknownException;

        bool Has(string name) => reply.ErrorCode.Contains(name, StringComparison.Ordinal);
    }
}
