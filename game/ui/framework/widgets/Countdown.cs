namespace Stellan.Beta;

/// <summary>Shows the time that is left until a date of the server, as "05:12:40" or, from one day on, as days and hours.</summary>
public sealed class Countdown : Component
{
    /// <summary>Shows the time. When left out, the label on the same object.</summary>
    [Authored] public Label? label;

    /// <summary>Raised once, when the date has been reached.</summary>
    [Authored] public BindableEvent onEndEvent { get; } = new();

    private DateTime? _until;
    private int _shownSeconds;

    /// <summary>The date to count down to. Without one, the label is empty.</summary>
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

/// <summary>
/// A chip that shows how long something is available. A date of the server is counted down, any other text is shown as it is, and without a
/// text the chip is hidden.
/// </summary>
public sealed class UntilChip : Component
{
    /// <summary>Shows the remaining time, or the text.</summary>
    [Authored(Required = true)] public Countdown countdown;

    /// <summary>Returns the date that the text contains, or null if it contains other words.</summary>
    internal static DateTime? DayOf(string until) =>
        DateTime.TryParse(until, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var day) ? day : null;

    public void Show(string until)
    {
        countdown.Until = DayOf(until);
        if (countdown.Until == null) countdown.label!.Text = until;
        Owner.ActiveSelf = until != "";
    }
}

/// <summary>Counts down to a date from the context. The latest possible date stands for an end that isn't known.</summary>
public sealed class CountdownSetter : AbstractSetter
{
    /// <summary>The countdown to set. When left out, the one on the same object.</summary>
    [Authored] public Countdown? reference;

    protected override void OnReset() => reference ??= Get<Countdown>();

    protected override void OnValueChanged(object? from, object? to) => reference!.Until = to is DateTime date && date < DateTime.MaxValue ? date : null;
}
