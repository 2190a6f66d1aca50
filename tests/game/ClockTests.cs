/*
 * Checks the server clock of the game and what hangs on it: hour and day events, stamps, offline
 * rewards, appointments and countdown views. Play starts the game, Run lets time pass, and Restart
 * begins another run at a given server time. Listen writes the time events as short texts into
 * _messages, and TakeMessages returns and empties them. After a Restart, Listen is called again
 * before Play, so that the messages of the start are caught.
 */
using Game.Tests.Binding;
using Services;
using Tests.Start;

namespace Tests.Time;

public sealed class ClockTests : GameTest
{
    private readonly List<string> _messages = [];

    public ClockTests() => Listen();

    private static ProjectManager.ServerTimeModule Time => ProjectManager.I.ServerTime;

    [Fact]
    public void The_clock_is_set_at_play_at_each_full_hour_and_at_each_return()
    {
        Play();
        // With no earlier run to compare with, the first refresh has -1 for both changes.
        Assert.Equal(["initialized False", "refresh -1 -1"], TakeMessages());
        Assert.Equal(FirstDay.UtcDateTime, Time.UtcNow, TimeSpan.FromMinutes(1));
        Assert.Equal(FirstDay.UtcDateTime.AddMinutes(40), Time.UtcNextHour);

        // The next full hour is 40 minutes away, so 41 minutes pass it once. Hours are counted by
        // the full hours passed and not by the time elapsed.
        Run(60 * 41, frame: 1);
        // The first request comes a moment too early, so the server still returns the old hour. The next answer has the new one.
        Assert.Equal(["hours 1", "refresh 0 1"], TakeMessages().Where(static m => m != "refresh 0 0"));
        Assert.Equal(FirstDay.UtcDateTime.AddMinutes(41), Time.UtcNow, TimeSpan.FromMinutes(1));

        World.TellFocus(false);
        World.TellFocus(true);
        // If the player returns again while the server is being asked, no second request is sent.
        World.TellPause(true);
        World.TellPause(false);
        Run(0.2);
        // Four calls about focus and pause lead to one new setting of the clock, marked True as
        // coming from the return.
        Assert.Equal(["initialized True", "refresh 0 0"], TakeMessages());
    }

    [Fact]
    public void A_question_that_stays_open_for_long_delays_no_hour()
    {
        Play();
        SettingHub.I.UI.OpenConfirmPopup("", "", null, null, false);
        // The popup stays open across the full hour at minute 40, and the clock must be right soon
        // after it is closed.
        Run(60 * 45, frame: 1);
        Popup<UIConfirmPopup>().OnCancelButtonClick();
        Run(2);
        Assert.Equal(FirstDay.UtcDateTime.AddMinutes(45), Time.UtcNow, TimeSpan.FromMinutes(1));
    }

    [Fact]
    public void Days_away_are_counted_and_a_clock_set_back_brings_nothing()
    {
        Play();
        Restart(new DateTimeOffset(2026, 3, 4, 1, 15, 0, TimeSpan.Zero));
        Listen();
        Play();
        // The first two messages are still those of the first run, as nothing has taken them. The
        // second run tells hours, then days, then the summary of both.
        Assert.Equal(["initialized False", "refresh -1 -1", "initialized False", "hours 40", "days 2", "refresh 2 40"], TakeMessages());

        Restart(FirstDay);
        Listen();
        Play();
        // The time now lies before that of the last run, and the change is told as zero and not as
        // a negative number.
        Assert.Equal(["initialized False", "refresh 0 0"], TakeMessages());
    }

    [Fact]
    public void A_clock_set_wrong_and_right_again_brings_no_day_twice_and_locks_none()
    {
        Play();
        int stamps = CountStamps();
        // Each pair has the days since FirstDay and whether a new day must be told. Going back
        // brings nothing, and neither does day 1.1 after day 1. The jump to 400 counts as a new
        // day but doesn't block those after it: once the clock is right again, 3.1 and 4 bring
        // nothing, and 5 and 6 count as usual.
        foreach (var (day, isNew) in new[] { (1, true), (0, false), (1.1, false), (2, true), (-900, false), (2.1, false), (3, true), (400, true), (3.1, false), (4, false), (5, true), (6, true) })
        {
            Restart(FirstDay.AddDays(day));
            TakeMessages();
            Listen();
            Play();
            if (isNew) stamps++;
            // The day stands on both sides so that a failure shows which case it was. The stamp
            // must grow by one exactly when a day is told.
            Assert.Equal((day, isNew, stamps), (day, TakeMessages().Any(static m => m.StartsWith("days", StringComparison.Ordinal)), CountStamps()));
        }

        static int CountStamps() => ProjectManager.I.Stamp.Stamps["LamplighterCard"].ProgressLevel;
    }

    [Fact]
    public void A_clock_that_is_put_right_while_the_game_runs_is_believed_the_next_day_and_from_then_on()
    {
        Play();
        // The first number is the day the server tells, the second the one the game must then
        // hold. After 300 the lower answers 0.1 and 0.5 are not believed, but 1.5, more than a day
        // after the first of them, is, and so are those that follow.
        foreach (var (told, believed) in new[] { (300, 300), (0.1, 300), (0.5, 300), (1.5, 1.5), (1.6, 1.6), (2, 2) })
        {
            Faults.AnswerNext(nameof(IBackendServer.GetServerTime), new { utcTime = FirstDay.AddDays(told) });
            Time.Refresh();
            Run(70, frame: 0.25);
            // The clock runs on for 70 seconds in each round, and day 300 is held for three
            // rounds, about 3.5 minutes. The tolerance has to cover that.
            Assert.Equal(FirstDay.UtcDateTime.AddDays(believed), Time.UtcNow, TimeSpan.FromMinutes(6));
        }
        Assert.Equal(Time.UtcNow, ProjectManager.I.OfflineReward.Timestamp, TimeSpan.FromMinutes(2));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_damaged_time_of_the_last_run_doesnt_count(bool isOfAbsence)
    {
        Play();
        // The absence and the timer keep separate times of the last run, so each is damaged in its
        // own case.
        if (isOfAbsence) ProjectManager.I.OfflineReward.UpdateTimestamp(DateTime.MaxValue);
        else ProjectManager.I.Timer.Timestamp = DateTime.MaxValue;
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal(FirstDay.UtcDateTime.AddHours(1), Time.UtcNow, TimeSpan.FromMinutes(1));
    }

    [Fact]
    public void Short_breaks_in_a_row_are_each_paid_once()
    {
        Play();
        Hold("AccountLevel", 14);
        // The minutes away and the minutes paid, each counted from the end of the round before.
        // Breaks of 1 and 1.5 minutes pay nothing and are not saved up: the two of 1.5 in a row
        // give 0, and the 2.0 after them gives just 2.
        foreach (var (away, paid) in new[] { (1.0, 0), (3.0, 3), (1.5, 0), (1.5, 0), (2.0, 2), (3.0, 3) })
        {
            Restart(new DateTimeOffset(Time.UtcNow.AddMinutes(away), TimeSpan.Zero));
            Play();
            Run(6);
            // No popup counts as nothing paid.
            Assert.Equal(paid, World.Find<UIOfflineRewardPopup>()?.Registry.Minutes ?? 0);
        }
    }

    [Fact]
    public void A_failed_first_answer_is_asked_for_again()
    {
        // The first question fails, the second gets an answer without a time. Both are logged and
        // asked again, and the start is told once, after the first usable answer.
        Faults.FailNext(nameof(IBackendServer.GetServerTime), "503", "");
        Faults.AnswerNext(nameof(IBackendServer.GetServerTime), new { });
        Play();
        Run(2);
        Assert.False(Time.IsStarted);
        Run(9);
        Assert.True(Time.IsInitialized);
        Assert.Equal(["initialized False", "refresh -1 -1"], TakeMessages());
        Assert.Equal(2, TakeErrors().Count);
    }

    [Fact]
    public void A_fault_in_one_listener_neither_stops_the_clock_nor_brings_a_day_twice()
    {
        Play();
        Restart(FirstDay.AddDays(1));
        // Registered ahead of the recording listeners, so "days 1" in the list shows that the
        // event went on past the exception.
        PingSystem.Listen<TimerDayChangedEvent>(this, static _ => throw new InvalidOperationException("a broken listener"));
        Listen();
        Play();
        Assert.Single(TakeErrors());
        Run(60 * 41, frame: 1);
        // Leaves the day messages and the refreshes that carry a change. The day appears once,
        // although the clock is refreshed again at the next full hour.
        Assert.Equal(["days 1", "refresh 1 24", "refresh 0 1"], TakeMessages().Where(static m => m.StartsWith("days", StringComparison.Ordinal)
            || (m.StartsWith("refresh", StringComparison.Ordinal) && m is not ("refresh 0 0" or "refresh -1 -1"))));
    }

    [Fact]
    public void Appointments_are_kept_once_however_late()
    {
        Play();
        var loop = new Appointment { LoopInterval = 60 };
        var once = new Appointment { InvokeTime = Time.UtcNow.AddSeconds(5) };
        ProjectManager.I.Timer.AddLoop(loop);
        ProjectManager.I.Timer.AddOneShot(once);
        Run(61, frame: 0.25);
        Assert.Equal((1, 1), (loop.Calls, once.Calls));
        // Ten intervals are skipped in one jump, but the loop is called once for all of them and
        // then goes on at its normal pace. The one-shot, already done, is not called again.
        Time.UtcNow = Time.UtcNow.AddMinutes(10);
        Run(1);
        Assert.Equal((2, 1), (loop.Calls, once.Calls));
        Run(60, frame: 0.25);
        ProjectManager.I.Timer.RemoveLoop(loop);
        Run(120, frame: 0.25);
        Assert.Equal((3, 1), (loop.Calls, once.Calls));
    }

    [Fact]
    public void A_view_counts_down_to_a_date()
    {
        Play();
        var context = new ValueContext();
        // The odd half second keeps the checks away from a change of digit: 90.4 seconds left show
        // as 1:30, and 60.4 as 1:00.
        context.Value.Value = Time.UtcNow.AddSeconds(90.5);
        var view = Content.Read("""<Object size="300 50"><ContextHolder/><Label/><ServerTimeDiffSetter key="Value" useFormat="true" format="m\:ss"/></Object>""", "View").Copy();
        view.Get<ContextHolder>()!.Context = context;
        Run(0.1);
        Assert.Equal("1:30", view.Get<Label>()!.Text);
        Run(30);
        Assert.Equal("1:00", view.Get<Label>()!.Text);
    }

    private void Listen()
    {
        PingSystem.Listen<ServerTimeInitializedEvent>(this, m => Note($"initialized {m.ByFocus}"));
        PingSystem.Listen<TimerHourChangedEvent>(this, m => Note($"hours {m.HourChangeAmount}"));
        PingSystem.Listen<TimerDayChangedEvent>(this, m => Note($"days {m.DayChangeAmount}"));
        PingSystem.Listen<TimerRefreshEvent>(this, m => Note($"refresh {m.DayChangeAmount} {m.HourChangeAmount}"));
    }

    private bool Note(string message)
    {
        _messages.Add(message);
        return true;
    }

    private string[] TakeMessages()
    {
        // Copied before the list is emptied, since the same list goes on collecting.
        string[] taken = [.. _messages];
        _messages.Clear();
        return taken;
    }

    /// <summary>
    /// Can stand for either kind of appointment. A test registers each instance as one kind, so the
    /// shared count stays clear.
    /// </summary>
    private sealed class Appointment : ProjectManager.TimerModule.ILoop, ProjectManager.TimerModule.IOneshot
    {
        public int Calls { get; private set; }

        public float LoopInterval { get; init; }

        public DateTime NextInvokeTime { get; set; }

        public DateTime InvokeTime { get; set; }

        public void InvokeLoop() => Calls++;

        public void InvokeOneshot() => Calls++;
    }
}
