using Services;

namespace Stellan.Beta;

/// <summary>Inserts a new row into a table on the server and returns its id in the answer. Each instance can be used once.</summary>
public sealed class AllocateRowInDate(string tableName, BackendParam param) : IDisposable
{
    private string? _tableName = tableName;
    private BackendParam? _param = param;
    private Action<BackendReturnObject>? _successCallback, _errorCallback;
    private Component? _routineHost;
    private float _retryInterval;
    private int _retryCount, _retryCountMax;

    public static void QuickInvoke(string tableName, BackendParam param, Action<BackendReturnObject>? successCallback, Action<BackendReturnObject>? errorCallback) =>
        new AllocateRowInDate(tableName, param).InvokeOnce(successCallback, errorCallback);

    /// <inheritdoc cref="InvokeAndRetry"/>
    public static void QuickInvoke(string tableName, BackendParam param, Action<BackendReturnObject>? successCallback, Action<BackendReturnObject>? errorCallback,
        Component? routineHost, float retryInterval, int retryCountMax) =>
        new AllocateRowInDate(tableName, param).InvokeAndRetry(successCallback, errorCallback, routineHost, retryInterval, retryCountMax);

    public void InvokeOnce(Action<BackendReturnObject>? successCallback, Action<BackendReturnObject>? errorCallback) =>
        InvokeAndRetry(successCallback, errorCallback, null, 0, 0);

    /// <param name="successCallback">Called with the answer that contains the row's id.</param>
    /// <param name="errorCallback">Called with the answer to the last attempt if all have failed.</param>
    /// <param name="routineHost">The component whose routine waits between two attempts. If null, there is only one attempt.</param>
    /// <param name="retryInterval">Time in seconds, in game time, between two attempts.</param>
    /// <param name="retryCountMax">Number of attempts after the first one; unlimited if negative.</param>
    public void InvokeAndRetry(Action<BackendReturnObject>? successCallback, Action<BackendReturnObject>? errorCallback, Component? routineHost, float retryInterval, int retryCountMax)
    {
        (_successCallback, _errorCallback) = (successCallback, errorCallback);
        (_routineHost, _retryInterval, _retryCount, _retryCountMax) = (routineHost, retryInterval, 0, retryCountMax);
        Insert();
    }

    public void Dispose()
    {
        (_tableName, _param, _successCallback, _errorCallback, _routineHost) = (null, null, null, null, null);
        (_retryInterval, _retryCount, _retryCountMax) = (0, 0, 0);
    }

    private void Insert()
    {
        if (_tableName != null) GameServices.Backend.Tables.Insert(_tableName, _param!).Send(OnReply);
    }

    private void OnReply(BackendReturnObject reply)
    {
        if (!reply.IsSuccess && _routineHost != null && (_retryCountMax < 0 || _retryCount < _retryCountMax))
        {
            _routineHost.StartRoutine(Retry());
            return;
        }
        (reply.IsSuccess ? _successCallback : _errorCallback)?.Invoke(reply);
        Dispose();
    }

    private IEnumerator<Wait?> Retry()
    {
        _retryCount++;
        yield return Wait.Seconds(_retryInterval);
        Insert();
    }
}
