using System.Text.Json;
using Corvane.EngineTools.Components;
using Services;

namespace Wendmoor.Fablewick.Features;

/// <summary>State of a feature, which is saved in a table of its own. The public fields are the table's columns.</summary>
public abstract class AbstractFeatureSaveData<T>;

/// <summary>
/// Manages a feature whose state is saved in one row of a table of its own, named after the save data. A player without a row gets one with
/// the default values. Failed requests are repeated, each time after a longer pause.
/// </summary>
public abstract class AbstractFeatureManager<TManager, TSaveData> : AbstractSingleton<TManager>
    where TManager : AbstractFeatureManager<TManager, TSaveData>
    where TSaveData : AbstractFeatureSaveData<TSaveData>
{
    private const double FirstPauseSeconds = 1;
    private const double LongestPauseSeconds = 30;

    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    /// <summary>Raised when the row has been downloaded.</summary>
    [Authored] public BindableEvent onDownloadEvent = new();

    /// <summary>Raised when the row has been uploaded.</summary>
    [Authored] public BindableEvent onUploadEvent = new();

    public bool IsInitialized { get; private set; }

    public string TableName { get; private set; } = "";

    /// <summary>Identifies the row on the server.</summary>
    public string InDate { get; private set; } = "";

    public string UpdatedAt { get; private set; } = "";

    public TSaveData? SaveData { get; private set; }

    /// <summary>Whether the data is loaded automatically when the game is ready.</summary>
    protected abstract bool InitializeOnAppReady { get; }

    private PingSubscriptions Subscriptions => field ??= new(this);

    private static IBackendTables Tables => GameServices.Backend.Tables;

    /// <summary>Passes the data of a new player to the callback.</summary>
    protected abstract void GetDefaults(bool sync, Action<TSaveData> callback);

    protected abstract void OnInitialized();

    protected abstract void OnSaveDataDownloaded();

    protected abstract void OnSaveDataUploaded();

    protected override void OnAwakeRoutine()
    {
        OnStartDelegate += () =>
        {
            TableName = typeof(TSaveData).Name;
            Subscriptions.Listen<AppReadyEvent>(OnAppReady);
        };
        OnDestroyDelegate += () => Subscriptions.End();
    }

    /// <param name="sync">Whether to wait for each answer. Failed requests are repeated later in any case.</param>
    /// <param name="callback">Receives the answer of the successful request.</param>
    protected void DownloadSaveData(bool sync, Action<BackendReturnObject>? callback) => StartRoutine(Download(sync, callback));

    /// <inheritdoc cref="DownloadSaveData"/>
    protected void UploadDefaultSaveData(bool sync, Action<BackendReturnObject>? callback) => StartRoutine(UploadDefaults(sync, callback));

    /// <inheritdoc cref="DownloadSaveData"/>
    protected void UploadSaveData(bool sync, Action<BackendReturnObject>? callback) => StartRoutine(Ask(
        sync, nameof(UploadSaveData), send => send(Tables.Update(TableName, RowFilter.InDate(InDate), BackendParam.FromFields(SaveData!))),
        reply => OnUploaded(nameof(UploadSaveData), reply, callback)));

    private static string Place(string operation) => $"[{typeof(TManager).Name}.{operation}]";

    private bool OnAppReady(AppReadyEvent _)
    {
        Subscriptions.End();
        if (!InitializeOnAppReady) return true;
        DownloadSaveData(false, reply =>
        {
            InDate = reply.Rows[0].GetText("inDate");
            IsInitialized = true;
            OnInitialized();
        });
        return true;
    }

    private IEnumerator<Wait?> Download(bool sync, Action<BackendReturnObject>? callback)
    {
        string place = Place(nameof(DownloadSaveData));
        BackendReturnObject reply = null!;
        while (true)
        {
            yield return Wait.For(Ask(sync, nameof(DownloadSaveData), send => send(Tables.Query(TableName, 1)), r => reply = r));
            if (reply.Rows.Count > 0) break;
            Log.Warning($"{place} no rows found; starting polyfill...");
            yield return Wait.For(UploadDefaults(sync, null));
        }
        Log.Info($"{place} {reply.Rows.Count} rows found; deserializing...");
        SaveData = reply.Rows[0].Deserialize<TSaveData>(WithFields);
        UpdatedAt = reply.Rows[0].GetText("updatedAt");
        OnSaveDataDownloaded();
        onDownloadEvent.Invoke();
        callback?.Invoke(reply);
    }

    private IEnumerator<Wait?> UploadDefaults(bool sync, Action<BackendReturnObject>? callback) => Ask(
        sync, nameof(UploadDefaultSaveData), send => GetDefaults(sync, defaults =>
        {
            Log.Info($"{Place(nameof(UploadDefaultSaveData))} polyfill date created\n{JsonSerializer.Serialize(defaults, WithFields)}");
            send(Tables.Insert(TableName, BackendParam.FromFields(defaults)));
        }),
        reply => OnUploaded(nameof(UploadDefaultSaveData), reply, callback));

    private void OnUploaded(string operation, BackendReturnObject reply, Action<BackendReturnObject>? callback)
    {
        Log.Info($"{Place(operation)} success.");
        OnSaveDataUploaded();
        onUploadEvent.Invoke();
        callback?.Invoke(reply);
    }

    /// <summary>
    /// Repeats a request until it succeeds. The call is created anew for each try, and may be created later than this method is called.
    /// </summary>
    private static IEnumerator<Wait?> Ask(bool sync, string operation, Action<Action<BackendCall>> prepare, Action<BackendReturnObject> onSuccess)
    {
        for (double pause = FirstPauseSeconds; ; pause = Math.Min(pause * 2, LongestPauseSeconds))
        {
            BackendReturnObject? reply = null;
            prepare(call =>
            {
                if (sync) reply = call.SendNow();
                else call.Send(r => reply = r);
            });
            while (reply == null) yield return null;
            if (reply.IsSuccess)
            {
                onSuccess(reply);
                yield break;
            }
            Log.Error($"{Place(operation)} failed; retrying...\n{reply.Message}");
            yield return Wait.RealSeconds(pause);
        }
    }
}
