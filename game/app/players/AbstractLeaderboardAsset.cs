using Services;
using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

/// <summary>
/// A ranking of the server. It downloads pages of the best and the player's own place, each at most once in a while, and
/// uploads the player's score together with the profile that others see beside it.
/// </summary>
public abstract partial class AbstractLeaderboardAsset : ProjectManager.AbstractWritableModuleItem<ProjectManager.LeaderboardModule>, IPingSender
{
    private const string Domain = "Leaderboard";

    /// <summary>Which ranking it is and how long it runs stands in the title data, because it changes.</summary>
    [Authored] public bool isTitleDataBased;

    /// <summary>Title-data keys of the ranking's id, and of the seconds since 1970 at which it starts and ends.</summary>
    [Authored] public string leaderboardUuidKey = "", leaderboardStartDateTimeKey = "", leaderboardEndDateTimeKey = "";

    /// <summary>The ranking's id when the title data doesn't tell it.</summary>
    [Authored] public string leaderboardUuid = "";

    /// <summary>The server's table that holds the player's row.</summary>
    [Authored] public string leaderboardTableName = "";

    /// <summary>The player's own place is asked for at the start of the game.</summary>
    [Authored] public bool downloadOnAppReady;

    /// <summary>Places on a page.</summary>
    [Authored] public int topRecordsLimit = 10;

    /// <summary>Seconds for which a page, and the player's own place, are shown again without asking.</summary>
    [Authored] public float topRecordsCooltime = 300, myRecordsCooltime = 300;

    /// <summary>Neighbours on each side that come with the player's own place.</summary>
    [Authored] public int myRecordsLimit;

    /// <summary>A score below the best one is never uploaded.</summary>
    [Authored] public bool progressionOnly;

    /// <summary>Uploads keep a distance.</summary>
    [Authored] public bool useUploadInterval;

    /// <summary>Seconds of that distance.</summary>
    [Authored] public float uploadInterval;

    /// <summary>The screen that shows it.</summary>
    [Authored] public Lazy<UILeaderboardPopup?>? popupTemplate;

    /// <summary>The last page that can be looked at, counted from 0.</summary>
    [Authored] public int pageIndexMax = 9;

    private int? _count;

    public override ProjectManager.LeaderboardModule Module => ProjectManager.I.Leaderboard;

    /// <summary>Empty when the title data doesn't name the running season.</summary>
    public string Uuid => isTitleDataBased ? FablewickTitleDatabase.Instance.GetString(leaderboardUuidKey, "") : leaderboardUuid;

    public bool IsTitleDataBased => isTitleDataBased;
    public bool DownloadOnAppReady => downloadOnAppReady;
    public UILeaderboardPopup? PopupTemplate => popupTemplate?.Value;

    /// <summary>The last page on which anybody stands, as far as that is known.</summary>
    public int PageIndexMax => _count is > 0 and var count ? Math.Min(pageIndexMax, (count - 1) / topRecordsLimit) : pageIndexMax;

    /// <summary>Null while it isn't known.</summary>
    public DateTime? StartDateTime => isTitleDataBased ? DateFrom(leaderboardStartDateTimeKey) : GetDefinition()?.RankStartDateTime;

    /// <summary>Null while it isn't known.</summary>
    public DateTime? EndDateTime => isTitleDataBased ? DateFrom(leaderboardEndDateTimeKey) : GetDefinition()?.RankEndDateTime;

    /// <summary>Pages by index, as far as they were looked at; null before the first one.</summary>
    public IReadOnlyDictionary<int, LeaderboardRecords>? TopRecords => InternalTopRecords;

    /// <summary>Null while the player has no place.</summary>
    public LeaderboardRecords? MyRecords => InternalMyRecords;

    internal Dictionary<int, LeaderboardRecords>? InternalTopRecords { get; private set; }

    internal LeaderboardRecords? InternalMyRecords { get; private set; }

    private static DateTime Now => ProjectManager.I.ServerTime.UtcNow;

    private string Name => $"id = {Id}, uuid = {Uuid}";

    public virtual void Initialize() { }

    public virtual void Deinitialize() { }

    public abstract IAccountProfileExtraDataProvider? GetAccountProfileExtraDataProvider();

    /// <summary>The form in which the server ranks a score.</summary>
    public virtual long EncodeScore(long rawScore) => rawScore;

    public virtual long DecodeScore(long encodedScore) => encodedScore;

    /// <summary>Null until the descriptions were downloaded.</summary>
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

    /// <summary>Gets a page, unless a fresh one is there.</summary>
    public void DownloadTopRecords(int pageIndex, Action? successCallback, Action<BackendReturnObject>? errorCallback, bool force)
    {
        const string place = $"[{Domain}.{nameof(DownloadTopRecords)}]";
        if (!force && InternalTopRecords?.GetValueOrDefault(pageIndex) is { Count: > 0 } page && IsWithin(page.Timestamp, topRecordsCooltime))
        {
            Log.Info($"{place} ignored; {Name}, pageIndex = {pageIndex}, timestamp = {page.Timestamp:O}");
            Finish();
            return;
        }
        GameServices.Backend.Rankings.GetLeaderboardPage(Uuid, topRecordsLimit, topRecordsLimit * pageIndex).Send(reply =>
        {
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

    /// <summary>Gets the player's own place, unless a fresh one is there. Having none is a success too.</summary>
    public void DownloadMyRecords(Action? successCallback, Action<BackendReturnObject>? errorCallback, bool force)
    {
        const string place = $"[{Domain}.{nameof(DownloadMyRecords)}]";
        if (!force && InternalMyRecords is { Count: > 0 } former && IsWithin(former.Timestamp, myRecordsCooltime))
        {
            Log.Info($"{place} ignored; {Name}, timestamp = {former.Timestamp:O}");
            Finish(false);
            return;
        }
        GameServices.Backend.Rankings.GetOwnLeaderboardEntry(Uuid, myRecordsLimit).Send(reply =>
        {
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
            RaiseScoreCache(entries);
            Module.CacheLeaderboard(this);
            Finish(true);
        });

        void Finish(bool isRefresh)
        {
            PingSystem.Ping(this, new LeaderboardMyRecordsDownloadedEvent(Uuid, isRefresh));
            successCallback?.Invoke();
        }
    }

    /// <summary>Gets a page and then the player's own place. The first failure ends it.</summary>
    public void DownloadRecords(int pageIndex, Action? successCallback, Action<BackendReturnObject>? errorCallback, bool force) =>
        DownloadTopRecords(pageIndex, () => DownloadMyRecords(() =>
        {
            successCallback?.Invoke();
            PingSystem.Ping(this, new LeaderboardAllRecordsDownloadedEvent(Uuid));
        }, errorCallback, force), errorCallback, force);

    public void ForceDownload() => DownloadRecords(0, null, null, true);

    /// <summary>The player as others see him on this ranking.</summary>
    public AccountProfileData OwnProfile(object? extraData = null) =>
        App.Instance.AccountData is IAccountProfileSnapshot me ? AccountProfileData.Parse(me, GetAccountProfileExtraDataProvider(), extraData) : AccountProfileData.Default;

    /// <summary>Who has a place. The server knows the player himself as he was when he reached his score; his name and face are today's.</summary>
    public AccountProfileData ProfileOf(LeaderboardEntry place)
    {
        var profile = AccountProfileData.Parse(place.ExtraData);
        if (place.GamerInDate != GameServices.Backend.Account.InDate) return profile;
        var me = OwnProfile();
        return profile with { Nickname = me.Nickname, Portrait = me.Portrait };
    }

    /// <summary>The season is over.</summary>
    protected void ForgetRecords() => (InternalTopRecords, InternalMyRecords, _count) = (null, null, null);

    /// <summary>The game has ended; the asset may live on.</summary>
    internal void Forget()
    {
        ForgetRecords();
        (_running, _waiting) = (null, null);
    }

    /// <summary>After a season's end the server doesn't know the old one any more. When that was the reason, the new one is there to be asked for.</summary>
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

    /// <summary>A clock that was set back doesn't make it wait longer.</summary>
    private static bool IsWithin(DateTime since, float seconds) => Math.Abs((Now - since).TotalSeconds) < seconds;

    private static DateTime? DateFrom(string titleDataKey) =>
        long.TryParse(FablewickTitleDatabase.Instance.GetString(titleDataKey, ""), CultureInfo.InvariantCulture, out long seconds)
            && seconds >= DateTimeOffset.MinValue.ToUnixTimeSeconds() && seconds <= DateTimeOffset.MaxValue.ToUnixTimeSeconds()
            ? DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime : null;
}

/// <typeparam name="TExtraData">What the ranking tells besides the score.</typeparam>
/// <typeparam name="TItemView">Shows one place of it.</typeparam>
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
