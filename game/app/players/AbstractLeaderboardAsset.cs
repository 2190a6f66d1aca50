using Services;
using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>
/// A ranking on the server. Downloads pages of the top places and the player's own place, both with a pause between two requests, and
/// uploads the player's score together with the profile that others see next to it.
/// </summary>
public abstract partial class AbstractLeaderboardAsset : ProjectManager.AbstractWritableModuleItem<ProjectManager.LeaderboardModule>, IPingSender
{
    private const string Domain = "Leaderboard";

    /// <summary>Whether the ranking's id and dates are read from the title data, because they change with each season.</summary>
    [Authored] public bool isTitleDataBased;

    /// <summary>Title-data keys of the ranking's id, and of its start and end in seconds since 1970.</summary>
    [Authored] public string leaderboardUuidKey = "", leaderboardStartDateTimeKey = "", leaderboardEndDateTimeKey = "";

    /// <summary>The ranking's id if it isn't in the title data.</summary>
    [Authored] public string leaderboardUuid = "";

    /// <summary>Name of the server's table that contains the player's row.</summary>
    [Authored] public string leaderboardTableName = "";

    /// <summary>Whether the player's own place is downloaded at the start of the game.</summary>
    [Authored] public bool downloadOnAppReady;

    /// <summary>Number of places on a page.</summary>
    [Authored] public int topRecordsLimit = 10;

    /// <summary>Time in seconds for which a page, and the player's own place, aren't downloaded again.</summary>
    [Authored] public float topRecordsCooltime = 300, myRecordsCooltime = 300;

    /// <summary>Number of neighbours on each side that are downloaded with the player's own place.</summary>
    [Authored] public int myRecordsLimit;

    /// <summary>Whether only scores that aren't lower than the last uploaded one are uploaded.</summary>
    [Authored] public bool progressionOnly;

    /// <summary>Whether there is a minimum time between two uploads.</summary>
    [Authored] public bool useUploadInterval;

    /// <summary>The minimum time in seconds between two uploads.</summary>
    [Authored] public float uploadInterval;

    /// <summary>The popup that shows the ranking.</summary>
    [Authored] public Lazy<UILeaderboardPopup?>? popupTemplate;

    /// <summary>Index of the last page that the player can open.</summary>
    [Authored] public int pageIndexMax = 9;

    private int? _count;

    /// <summary>Id of the ranking to which the downloaded places belong.</summary>
    private string _season = "";

    public override ProjectManager.LeaderboardModule Module => ProjectManager.I.Leaderboard;

    /// <summary>Id of the ranking; empty if the title data doesn't contain the running season.</summary>
    public string Uuid => isTitleDataBased ? FablewickTitleDatabase.Instance.GetString(leaderboardUuidKey, "") : leaderboardUuid;

    public bool IsTitleDataBased => isTitleDataBased;
    public bool DownloadOnAppReady => downloadOnAppReady;
    public UILeaderboardPopup? PopupTemplate => popupTemplate?.Value;

    /// <summary>Index of the last page that the player can open and that isn't empty, as far as that is known.</summary>
    public int PageIndexMax => _count is > 0 and var count ? Math.Min(pageIndexMax, (count - 1) / topRecordsLimit) : pageIndexMax;

    /// <summary>Start of the ranking; null if it isn't known.</summary>
    public DateTime? StartDateTime => isTitleDataBased ? DateFrom(leaderboardStartDateTimeKey) : GetDefinition()?.RankStartDateTime;

    /// <summary>End of the ranking; null if it isn't known.</summary>
    public DateTime? EndDateTime => isTitleDataBased ? DateFrom(leaderboardEndDateTimeKey) : GetDefinition()?.RankEndDateTime;

    /// <summary>The downloaded pages by index; null if there are none.</summary>
    public IReadOnlyDictionary<int, LeaderboardRecords>? TopRecords => InternalTopRecords;

    /// <summary>The player's own place and its neighbours; null if the player has no place.</summary>
    public LeaderboardRecords? MyRecords => InternalMyRecords;

    internal Dictionary<int, LeaderboardRecords>? InternalTopRecords { get; private set; }

    internal LeaderboardRecords? InternalMyRecords { get; private set; }

    private static DateTime Now => ProjectManager.I.ServerTime.UtcNow;

    private string Name => $"id = {Id}, uuid = {Uuid}";

    public virtual void Initialize() { }

    public virtual void Deinitialize() { }

    public abstract IAccountProfileExtraDataProvider? GetAccountProfileExtraDataProvider();

    /// <summary>Converts a score into the number by which the server ranks it.</summary>
    public virtual long EncodeScore(long rawScore) => rawScore;

    public virtual long DecodeScore(long encodedScore) => encodedScore;

    /// <summary>Returns the server's description of the ranking; null if it hasn't been downloaded.</summary>
    public LeaderboardData? GetDefinition() => Module.LeaderboardInfoTable?.GetValueOrDefault(Uuid);

    public void OpenPopup() => SettingHub.I.UI.OpenLeaderboardPopup(this);

    public void DownloadLeaderboardInfo(Action? successCallback, Action<BackendReturnObject>? errorCallback) => Module.DownloadLeaderboardInfoTable(() =>
    {
        Log.Info($"[{nameof(AbstractLeaderboardAsset)}.{nameof(DownloadLeaderboardInfo)}] Success; {Name}");
        successCallback?.Invoke();
        PingSystem.Ping(this, new LeaderboardInfoDownloadedEvent(Uuid));
    }, reply =>
    {
        Log.Error($"[{nameof(AbstractLeaderboardAsset)}.{nameof(DownloadLeaderboardInfo)}] Error; {Name}\n{reply}");
        errorCallback?.Invoke(reply);
    });

    /// <summary>Downloads a page, unless it was downloaded a short time ago.</summary>
    public void DownloadTopRecords(int pageIndex, Action? successCallback, Action<BackendReturnObject>? errorCallback, bool force)
    {
        const string place = $"[{Domain}.{nameof(DownloadTopRecords)}]";
        ForgetFormerSeason();
        if (!force && InternalTopRecords?.GetValueOrDefault(pageIndex) is { Count: > 0 } page && IsWithin(page.Timestamp, topRecordsCooltime))
        {
            Log.Info($"{place} ignored; {Name}, pageIndex = {pageIndex}, timestamp = {page.Timestamp:O}");
            Finish();
            return;
        }
        string uuid = Uuid;
        GameServices.Backend.Rankings.GetLeaderboardPage(uuid, topRecordsLimit, topRecordsLimit * pageIndex).Send(reply =>
        {
            // A new season has begun meanwhile.
            if (uuid != Uuid)
            {
                DownloadTopRecords(pageIndex, successCallback, errorCallback, force);
                return;
            }
            if (!reply.IsSuccess)
            {
                RenewUuid(() => DownloadTopRecords(pageIndex, successCallback, errorCallback, force), () =>
                {
                    Log.Error($"{place} failed; {Name}\n{reply}, pageIndex = {pageIndex}");
                    errorCallback?.Invoke(reply);
                });
                return;
            }
            var records = new LeaderboardRecords(LeaderboardEntry.ReadAll(reply).OrderBy(static e => int.TryParse(e.Index, CultureInfo.InvariantCulture, out int index) ? index : int.MaxValue));
            (InternalTopRecords ??= [])[pageIndex] = records;
            _count = int.TryParse(reply.GetText("totalCount"), CultureInfo.InvariantCulture, out int count) ? count : null;
            Log.Info($"{place} success; {Name}, pageIndex = {pageIndex}, timestamp = {records.Timestamp:O}");
            Module.CacheLeaderboard(this);
            Finish();
        });

        void Finish()
        {
            PingSystem.Ping(this, new LeaderboardTopRecordsDownloadedEvent(Uuid, pageIndex));
            successCallback?.Invoke();
        }
    }

    /// <summary>
    /// Downloads the player's own place, unless it was downloaded a short time ago. Also succeeds if the player has no place.
    /// </summary>
    public void DownloadMyRecords(Action? successCallback, Action<BackendReturnObject>? errorCallback, bool force)
    {
        const string place = $"[{Domain}.{nameof(DownloadMyRecords)}]";
        ForgetFormerSeason();
        if (!force && InternalMyRecords is { Count: > 0 } former && IsWithin(former.Timestamp, myRecordsCooltime))
        {
            Log.Info($"{place} ignored; {Name}, timestamp = {former.Timestamp:O}");
            Finish(false);
            return;
        }
        string uuid = Uuid;
        long known = ScoreCache;
        GameServices.Backend.Rankings.GetOwnLeaderboardEntry(uuid, myRecordsLimit).Send(reply =>
        {
            if (uuid != Uuid)
            {
                DownloadMyRecords(successCallback, errorCallback, force);
                return;
            }
            if (!reply.IsSuccess && reply.StatusCode != "404")
            {
                RenewUuid(() => DownloadMyRecords(successCallback, errorCallback, force), () =>
                {
                    Log.Error($"{place} failed; {Name}\n{reply}");
                    errorCallback?.Invoke(reply);
                });
                return;
            }
            var entries = LeaderboardEntry.ReadAll(reply);
            InternalMyRecords = entries.Count > 0 ? new LeaderboardRecords(entries) : null;
            if (InternalMyRecords == null) Log.Info($"{place} success but empty; {Name}");
            else Log.Info($"{place} success; {Name}, timestamp = {InternalMyRecords.Timestamp:O}");
            CorrectScoreCache(entries, known);
            Module.CacheLeaderboard(this);
            Finish(true);
        });

        void Finish(bool isRefresh)
        {
            PingSystem.Ping(this, new LeaderboardMyRecordsDownloadedEvent(Uuid, isRefresh));
            successCallback?.Invoke();
        }
    }

    /// <summary>Downloads a page and then the player's own place. Stops after the first failure.</summary>
    public void DownloadRecords(int pageIndex, Action? successCallback, Action<BackendReturnObject>? errorCallback, bool force) =>
        DownloadTopRecords(pageIndex, () => DownloadMyRecords(() =>
        {
            successCallback?.Invoke();
            PingSystem.Ping(this, new LeaderboardAllRecordsDownloadedEvent(Uuid));
        }, errorCallback, force), errorCallback, force);

    public void ForceDownload() => DownloadRecords(0, null, null, true);

    /// <summary>Returns the player's profile as others see it in this ranking.</summary>
    public AccountProfileData OwnProfile(object? extraData = null) =>
        App.Instance.AccountData is IAccountProfileSnapshot me ? AccountProfileData.Parse(me, GetAccountProfileExtraDataProvider(), extraData) : AccountProfileData.Default;

    /// <summary>
    /// Returns the profile of the player who has this place. For the player's own place, the current name and portrait replace those from
    /// the time of the upload.
    /// </summary>
    public AccountProfileData ProfileOf(LeaderboardEntry place)
    {
        var profile = AccountProfileData.Parse(place.ExtraData);
        if (place.GamerInDate != GameServices.Backend.Account.InDate) return profile;
        var me = OwnProfile();
        return profile with { Nickname = me.Nickname, Portrait = me.Portrait };
    }

    /// <summary>Deletes the downloaded places, because the season has ended.</summary>
    protected void ForgetRecords() => (InternalTopRecords, InternalMyRecords, _count) = (null, null, null);

    /// <summary>Deletes the state of the ended game, because the asset may outlive it.</summary>
    internal void Forget()
    {
        ForgetRecords();
        (_running, _waiting) = (null, null);
    }

    /// <summary>Deletes the places if a new season has begun. That also happens when other features load the title data.</summary>
    private void ForgetFormerSeason()
    {
        if (_season == Uuid) return;
        ForgetRecords();
        _season = Uuid;
    }

    /// <summary>
    /// Checks after a failure whether a new season has begun, because the server no longer knows the former one. If so, the caller can
    /// repeat the request for the new season.
    /// </summary>
    private void RenewUuid(Action onNewSeason, Action onFailed)
    {
        if (!isTitleDataBased)
        {
            onFailed();
            return;
        }
        string former = Uuid;
        FablewickTitleDatabase.Instance.LoadTitleData(_ =>
        {
            if (Uuid == former || Uuid.Length == 0)
            {
                onFailed();
                return;
            }
            ForgetRecords();
            onNewSeason();
        });
    }

    /// <summary>
    /// Returns whether less than this number of seconds has passed. Uses the absolute difference, so that a clock that was set back doesn't
    /// prolong the wait.
    /// </summary>
    private static bool IsWithin(DateTime since, float seconds) => Math.Abs((Now - since).TotalSeconds) < seconds;

    private static DateTime? DateFrom(string titleDataKey) =>
        long.TryParse(FablewickTitleDatabase.Instance.GetString(titleDataKey, ""), CultureInfo.InvariantCulture, out long seconds)
            && seconds >= DateTimeOffset.MinValue.ToUnixTimeSeconds() && seconds <= DateTimeOffset.MaxValue.ToUnixTimeSeconds()
            ? DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime : null;
}

/// <typeparam name="TExtraData">Data that the ranking shows in addition to the score.</typeparam>
/// <typeparam name="TItemView">The view that shows one place of the ranking.</typeparam>
public abstract class AbstractLeaderboardAsset<TExtraData, TItemView> : AbstractLeaderboardAsset, IAccountProfileExtraDataProvider where TItemView : AbstractLeaderboardItemView<TExtraData>
{
    public override IAccountProfileExtraDataProvider GetAccountProfileExtraDataProvider() => this;

    IReadOnlyList<string>? IAccountProfileExtraDataProvider.BuildExtraDataToUpload(object? data) => data == null ? null : BuildExtraDataToUpload((TExtraData)data);

    public abstract IReadOnlyList<string>? BuildExtraDataToUpload(TExtraData extraData);

    public void UploadMyRecord(long score, TExtraData extraData, Action? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        long encoded = EncodeScore(score);
        UploadMyRecordInternally(encoded, BuildParamInternally(encoded, extraData), successCallback, errorCallback);
    }
}
