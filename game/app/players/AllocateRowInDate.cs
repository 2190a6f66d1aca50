using Services;

namespace Stellan.Beta;

/// <summary>Inserts one new row into a table of the server; the answer names it. Used once.</summary>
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

    /// <param name="successCallback">Gets the answer that names the row.</param>
    /// <param name="errorCallback">Gets the last failure.</param>
    /// <param name="routineHost">Waits between two tries; without it there is one try only.</param>
    /// <param name="retryInterval">Seconds of game time between two tries.</param>
    /// <param name="retryCountMax">Tries after the first one; below 0 it never gives up.</param>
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
