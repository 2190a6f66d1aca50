namespace Stellan.Alpha;

/// <summary>Days on which the player comes by.</summary>
public sealed class LoginQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new LoginQuest(this);
}

/// <summary>Counts each day of the server's clock once, whichever message tells of it first.</summary>
public sealed class LoginQuest(LoginQuestAsset asset) : AbstractTypedQuest(asset)
{
    // A daily quest begins anew before it counts the new day.
    private const int TimerOrder = 100;
    private const string DateFormat = "yyyy-MM-dd";

    /// <summary>Each day that is left counts once.</summary>
    public override bool IsTooLate => !IsAchieved && ProjectManager.I.Dimension.CountDaysLeft(asset.version) is { } days && CurrentValue + days < MaxValue;

    /// <summary>The last day that was counted.</summary>
    private DateTime CheckDate
    {
        get => DateTime.TryParse(AdditionalData, CultureInfo.InvariantCulture, out var date) ? date.Date : DateTime.MinValue;
        set => AdditionalData = value.ToString(DateFormat, CultureInfo.InvariantCulture);
    }

    protected override void OnInitialize()
    {
        Listen<ServerTimeInitializedEvent>(e => !e.ByFocus && Check(1));
        Listen<TimerRefreshEvent>(e => e.DayChangeAmount < 0 && Check(1), TimerOrder);
        Listen<TimerDayChangedEvent>(e => Check(e.DayChangeAmount), TimerOrder);
        Listen<NextEventBegun>(_ => Check(1));
    }

    private bool Check(int days)
    {
        if (IsComplete) return false;
        var (today, last) = (ProjectManager.I.ServerTime.UtcNow.Date, CheckDate);
        if (last == today) return true;
        CheckDate = today;
        // A day in the future: the clock was ahead once. Nothing is paid for it, and tomorrow counts.
        if (last < today) Measure(Saturate((long)CurrentValue + days));
        return true;
    }
}
