using Corvane.EngineTools.Components;
using Services;

/// <summary>Sent when the title data has been loaded; the dates of seasons may have changed.</summary>
public readonly record struct TitleDataLoaded;

/// <summary>The title data: texts by key that the server provides for all players. It is loaded during the start-up.</summary>
public sealed class FablewickTitleDatabase : AbstractSingleton<FablewickTitleDatabase>, ITitleDatabase
{
    private const int MostTries = 3;
    private const double SecondsBetweenTries = 0.5;

    /// <summary>Id of the chart that contains the title data.</summary>
    [Authored] public string defaultTitleDataChartId = "TitleData";

    /// <summary>Id of the chart for iOS. Has no effect.</summary>
    [Authored] public string iosTitleDataChartId = "";

    private Dictionary<string, string>? _titleDataTable;
    private AppSettings.ServerStateType _serverState;
    private string _serverStateDescription = "";
    private bool _isServerStateReady;
    private int _tryCount;

    public bool IsInitialized { get; private set; }

    public IReadOnlyDictionary<string, string>? TitleDataTable => _titleDataTable;

    public AppSettings.ServerStateType ServerState
    {
        get
        {
            GetServerState();
            return _serverState;
        }
    }

    /// <summary>Text key of a description of the server's state; may be empty.</summary>
    public string ServerStateDescription
    {
        get
        {
            GetServerState();
            return _serverStateDescription;
        }
    }

    private static AppSettings Settings => SettingHub.Essential.App;

    /// <summary>
    /// Loads the data during the start-up. After three failures, the player is asked to try again. If the server is still in preparation,
    /// the game ends.
    /// </summary>
    public void LoadTitleData()
    {
        if (!GameServices.Backend.IsInitialized) throw new InvalidOperationException("[FablewickTitleDatabase.LoadTitleData] backend not initialized.");
        if (!IsInitialized) LoadTitleData(OnStartUpLoad);
    }

    /// <summary>Loads the data again. If that fails, the previous data stays.</summary>
    public void LoadTitleData(Action<BaseSaveResult>? callback) =>
        GameServices.Backend.Server.GetChart(defaultTitleDataChartId).Send(reply =>
        {
            if (!reply.IsSuccess) Log.Error($"[FablewickTitleDatabase.LoadTitleData] {reply.Message}");
            else
            {
                Log.Info($"[FablewickTitleDatabase.LoadTitleData] title data loaded : {reply.Rows.Count} rows");
                _titleDataTable = new(StringComparer.Ordinal);
                foreach (var row in reply.Rows) _titleDataTable[row.GetText("Key")] = row.GetText("Value");
                PingSystem.Ping(null, new TitleDataLoaded());
            }
            callback?.Invoke(new BaseSaveResult(reply.IsSuccess, reply.Message, reply));
        });

    public bool GetBool(string key, bool defaultValue) => bool.TryParse(GetString(key, ""), out bool value) ? value : defaultValue;
    public int GetInt(string key, int defaultValue) => int.TryParse(GetString(key, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : defaultValue;
    public float GetFloat(string key, float defaultValue) => float.TryParse(GetString(key, ""), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : defaultValue;
    public string GetString(string key, string defaultValue) => _titleDataTable?.GetValueOrDefault(key) ?? defaultValue;

    /// <summary>
    /// Returns the number of an authored version: the version itself if it is a number, otherwise the title data's value with that name.
    /// The stored number stays if the title data doesn't have the name, or has a lower number for a season that is over.
    /// </summary>
    public static int GetVersion(string version, int stored) =>
        version.Length == 0 ? 0
        : int.TryParse(version, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number
        : HasSingleton && Instance.GetInt(version, stored) is var told && (told >= stored || !IsSeasonOver) ? told : stored;

    /// <summary>
    /// Whether the title data's season has ended by the game's own time, which means that the server's clock was set back.
    /// </summary>
    public static bool IsSeasonOver => SettingHub.I.Leaderboard.arenaSeasonLeaderboard!.EndDateTime <= ProjectManager.I.Timer.Timestamp;

    /// <summary>Reads the server's state from the title data, only the first time.</summary>
    public void GetServerState()
    {
        if (_titleDataTable is not { Count: > 0 })
        {
            (_serverState, _serverStateDescription) = (AppSettings.ServerStateType.Production, "");
            Log.Error("[FablewickTitleDatabase.ServerState] Title database is not initialized.");
            return;
        }
        if (_isServerStateReady) return;
        _isServerStateReady = true;
        if (!Settings.useServerState)
        {
            (_serverState, _serverStateDescription) = (Settings.serverState, "");
            return;
        }
        string key = Settings.serverStateKey;
        string[] pieces = GetString(key, "").Split(';');
        string text = pieces[0].Trim();
        _serverStateDescription = pieces.Length > 1 ? pieces[1] : "";
        _serverState = AppSettings.ServerStateType.Production;
        if (text.Length == 0) Log.Warning($"[FablewickTitleDatabase.ServerState] '{key}' is empty.");
        else if (!Enum.TryParse(text, false, out _serverState))
        {
            _serverState = AppSettings.ServerStateType.Production;
            Log.Warning($"[AppSettings.ServerState] '{key}' is incorrect;'{text}'");
        }
        else Log.Info($"[FablewickTitleDatabase.ServerState] Server state is '{_serverState}'");
    }

    protected override void OnAwakeRoutine() { }

    private void OnStartUpLoad(BaseSaveResult result)
    {
        _tryCount++;
        var hub = SettingHub.Essential;
        if (!result.IsSuccess)
        {
            if (_tryCount < MostTries)
            {
                CallLater(LoadTitleData, SecondsBetweenTries);
                return;
            }
            _tryCount = 0;
            hub.OpenAlertPopup(Localization.Get(hub.loadFailedTitleKey), Localization.Get(hub.loadFailedBodyKey), LoadTitleData, false, true);
        }
        else if (ServerState == AppSettings.ServerStateType.Preparation)
        {
            hub.OpenPreparationAlertPopup(Localization.Get(Settings.preparationTitleKey), Localization.Get(Settings.preparationMessageKey),
                Localization.Get(ServerStateDescription), App.Instance.Quit, false, false);
        }
        else IsInitialized = true;
    }
}
