namespace Stellan.Alpha;

/// <summary>Quest: play the game on a number of days.</summary>
public sealed class LoginQuestAsset : AbstractCountQuestAsset
{
    public override AbstractQuest GetScript() => new LoginQuest(this);
}

/// <summary>Counts each day of the server's clock once, even if several messages report it.</summary>
public sealed class LoginQuest(LoginQuestAsset asset) : AbstractTypedQuest(asset)
{
    // Listens after the daily quests have started anew, so that the new day counts for the new quest.
    private const int TimerOrder = 100;
    private const string DateFormat = "yyyy-MM-dd";

    /// <summary>Whether there are too few days left, each of which can count only once.</summary>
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
        // If the last day is in the future, the clock was ahead before. Today doesn't count, but the next day does again.
        if (last < today) Measure(Saturate((long)CurrentValue + days));
        return true;
    }
}
