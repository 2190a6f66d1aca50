namespace Stellan.Beta;

/// <summary>The time until a date of the server, as "05:12:40" or, from a day on, as days and hours.</summary>
public sealed class Countdown : Component
{
    /// <summary>Shows the time; the one on the same object when left out.</summary>
    [Authored] public Label? label;

    /// <summary>Once, when the time has come.</summary>
    [Authored] public BindableEvent onEndEvent { get; } = new();

    private DateTime? _until;
    private int _shownSeconds;

    /// <summary>Without a date it is empty.</summary>
    public DateTime? Until
    {
        get => _until;
        set
        {
            (_until, _shownSeconds) = (value, -1);
            if (value == null) label!.Text = "";
            else Refresh();
        }
    }

    public static string TextOf(TimeSpan time) => time.TotalDays >= 1
        ? Localization.Get("Common.DaysAndHours", time.Days, time.Hours.ToString("00", CultureInfo.InvariantCulture))
        : time.ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);

    protected override void OnReset() => label ??= Get<Label>();

    protected override void OnLateFrame()
    {
        if (_until != null && _shownSeconds != 0) Refresh();
    }

    private void Refresh()
    {
        if (!ProjectManager.HasInstance || ProjectManager.I.ServerTime is not { IsInitialized: true } clock) return;
        int seconds = (int)Math.Clamp(Math.Ceiling((_until!.Value - clock.UtcNow).TotalSeconds), 0, int.MaxValue);
        if (seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        label!.Text = TextOf(TimeSpan.FromSeconds(seconds));
        if (seconds == 0) onEndEvent.Invoke();
    }
}

/// <summary>How long something stays, on a chip. A day that the server names is counted down, other words stand as they are, and without any the chip is gone.</summary>
public sealed class UntilChip : Component
{
    /// <summary>Shows the time, or the words.</summary>
    [Authored(Required = true)] public Countdown countdown;

    /// <summary>The day that the server names; null for other words.</summary>
    internal static DateTime? DayOf(string until) => DateTime.TryParse(until, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var day) ? day : null;

    public void Show(string until)
    {
        countdown.Until = DayOf(until);
        if (countdown.Until == null) countdown.label!.Text = until;
        Owner.ActiveSelf = until != "";
    }
}

/// <summary>Counts down to a date of the context.</summary>
public sealed class CountdownSetter : AbstractSetter
{
    /// <summary>The one on the same object when left out.</summary>
    [Authored] public Countdown? reference;

    protected override void OnReset() => reference ??= Get<Countdown>();

    protected override void OnValueChanged(object? from, object? to) => reference!.Until = to as DateTime?;
}
