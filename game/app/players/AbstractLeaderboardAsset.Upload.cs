using Services;
using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

// Uploads scores one at a time. Several lanes can win at once, and an older score could otherwise arrive last.
public abstract partial class AbstractLeaderboardAsset
{
    private const string RowInDateKey = "r", ScoreCacheKey = "s", UploadTimestampKey = "u";
    private const string UploadPlace = $"[{Domain}.{nameof(UploadMyRecordInternally)}]";
    private const float SecondsBetweenTries = 1;
    private const int MostRetries = 5;

    /// <summary>A score for the ranking that was running when the score was reached.</summary>
    private sealed record Upload(string Ranking, long Score, BackendParam Parameters, Action? OnSuccess, Action<BackendReturnObject>? OnError);

    private Upload? _running, _waiting;

    /// <summary>
    /// Whether the log already says that lower scores aren't uploaded. The lanes reach such scores every few seconds, so it is logged only
    /// once.
    /// </summary>
    private bool _saidClamped;

    /// <summary>Id of the player's row in the ranking's table; empty before the first upload.</summary>
    public string RowInDate
    {
        get => Module.Storage.GetItemString(Id, RowInDateKey, "");
        protected set => Module.Storage.SetItemString(Id, RowInDateKey, value);
    }

    /// <summary>The score that was last uploaded, encoded as the server ranks it.</summary>
    public long ScoreCache
    {
        get => Module.Storage.GetItemCount(Id, ScoreCacheKey);
        private set
        {
            Module.Storage.SetItemLong(Id, ScoreCacheKey, value);
            _saidClamped = false;
        }
    }

    private DateTime UploadTimestamp
    {
        get => Module.Storage.GetItemDateTime(Id, UploadTimestampKey, DateTimeExtensions.UtcDateTimeMinValue);
        set => Module.Storage.SetItemDateTime(Id, UploadTimestampKey, value);
    }

    /// <summary>Sets the score that counts as uploaded until the next upload.</summary>
    public void ResetScoreCache(long score = 0) => ScoreCache = score;

    protected BackendParam BuildParamInternally(long score, object? extraData) =>
        new BackendParam().Add("score", score).Add("extraData", WithScore(OwnProfile(extraData), score).ToString());

    /// <summary>Returns the profile with the changes that this score will bring.</summary>
    protected virtual AccountProfileData WithScore(AccountProfileData profile, long score) => profile;

    /// <summary>
    /// Uploads a score. A score that needn't be uploaded counts as a success. If several scores wait for the end of an upload, only the
    /// latest is uploaded (the highest, if <see cref="progressionOnly"/> is set), and all callers get its result.
    /// </summary>
    protected void UploadMyRecordInternally(long score, BackendParam parameters, Action? successCallback, Action<BackendReturnObject>? errorCallback)
    {
        var upload = new Upload(Uuid, score, parameters, successCallback, errorCallback);
        if (_running == null)
        {
            Begin(upload);
            return;
        }
        if (_waiting is { } former)
        {
            var kept = progressionOnly && former.Ranking == upload.Ranking && former.Score > score ? former : upload;
            upload = kept with { OnSuccess = former.OnSuccess + successCallback, OnError = former.OnError + errorCallback };
        }
        _waiting = upload;
    }

    private void Begin(Upload upload)
    {
        if (useUploadInterval && IsWithin(UploadTimestamp, uploadInterval))
        {
            Log.Info($"{UploadPlace} ignored by cooldown; {Name}, uploadTimestamp = {UploadTimestamp:O}");
            upload.OnSuccess?.Invoke();
        }
        else if (progressionOnly && upload.Score < ScoreCache)
        {
            if (!_saidClamped) Log.Info($"{UploadPlace} score clamped; {Name}, scoreGiven = {upload.Score}, scoreCached = {ScoreCache}");
            _saidClamped = true;
            upload.OnSuccess?.Invoke();
        }
        else
        {
            _running = upload;
            if (RowInDate.Length == 0) AllocateRow(upload);
            else UpdateRow(upload, mayBeLost: true);
        }
    }

    private void AllocateRow(Upload upload)
    {
        AllocateRowInDate.QuickInvoke(leaderboardTableName, upload.Parameters, reply =>
        {
            // Without the row's id, every upload would add another row.
            if (reply.InDate.Length == 0)
            {
                OnFailed(reply);
                return;
            }
            RowInDate = reply.InDate;
            Log.Info($"{UploadPlace} allocation success; {Name}, rowInDate = {RowInDate}");
            UpdateRow(upload);
        }, OnFailed, ProjectManager.I, SecondsBetweenTries, MostRetries);

        void OnFailed(BackendReturnObject reply)
        {
            Log.Error($"{UploadPlace} allocation failed; {Name}\n{reply}");
            End(() => upload.OnError?.Invoke(reply));
        }
    }

    private void UpdateRow(Upload upload, bool mayBeLost = false) => GameServices.Backend.Rankings.UpdateLeaderboardScore(upload.Ranking, leaderboardTableName, RowInDate, upload.Parameters).Send(reply =>
    {
        // The row is gone or its saved id is damaged. No score would arrive any more, so a new row takes its place.
        if (mayBeLost && reply.StatusCode == "404")
        {
            RowInDate = "";
            AllocateRow(upload);
            return;
        }
        if (!reply.IsSuccess)
        {
            Log.Error($"{UploadPlace} failed; {Name}\n{reply}");
            // The score isn't uploaded to a new season, because it belongs to the season in which it was reached.
            RenewUuid(Fail, Fail);
            return;
        }
        End(() =>
        {
            if (upload.Ranking == Uuid) ScoreCache = upload.Score;
            Log.Info($"{UploadPlace} success; {Name}");
            PingSystem.Ping(this, new LeaderboardMyRecordUploadedEvent(Uuid));
            upload.OnSuccess?.Invoke();
            UploadTimestamp = Now;
        });

        void Fail() => End(() => upload.OnError?.Invoke(reply));
    });

    private void End(Action tell)
    {
        try
        {
            tell();
        }
        finally
        {
            _running = null;
            if (_waiting is { } next)
            {
                _waiting = null;
                Begin(next);
            }
        }
    }

    /// <summary>
    /// Replaces the cached score by the one on the server. After a crash, the saved one may be older, and a damaged one that is too high
    /// would keep all others away. It is only lowered if no score has been uploaded since the server was asked.
    /// </summary>
    /// <param name="entries">The player's place and its neighbours.</param>
    /// <param name="known">The cached score when the server was asked.</param>
    private void CorrectScoreCache(List<LeaderboardEntry> entries, long known)
    {
        if (!progressionOnly) return;
        string inDate = GameServices.Backend.Account.InDate;
        if (entries.Find(e => e.GamerInDate == inDate) is { } own && long.TryParse(own.Score, CultureInfo.InvariantCulture, out long score)
            && (score > ScoreCache || (score < known && known == ScoreCache && _running == null))) ScoreCache = score;
    }
}
