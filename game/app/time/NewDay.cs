namespace Wendmoor.Fablewick;

/// <summary>Tells of each day that begins: at midnight, after an absence, and once when a new player's game looks at the clock for the first time.</summary>
internal sealed class NewDay(Action onDay) : IPingReceiver
{
    public void Listen()
    {
        PingSystem.Listen<TimerRefreshEvent>(this, OnTimerRefresh);
        PingSystem.Listen<TimerDayChangedEvent>(this, OnDayChanged);
    }

    public void Unlisten()
    {
        PingSystem.Unlisten<TimerRefreshEvent>(this, OnTimerRefresh);
        PingSystem.Unlisten<TimerDayChangedEvent>(this, OnDayChanged);
    }

    private bool OnTimerRefresh(TimerRefreshEvent e) => e.DayChangeAmount < 0 && Tell();

    private bool OnDayChanged(TimerDayChangedEvent _) => Tell();

    private bool Tell()
    {
        onDay();
        return true;
    }
}
