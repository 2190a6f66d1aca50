namespace Stellan.Beta;

/// <summary>Repeats a step while a button is held: after a moment at first, and then faster and faster.</summary>
public sealed class HoldRepeater(Component host, Action step)
{
    private const double FirstPause = 0.3;
    private const double FirstInterval = 0.1;

    /// <summary>Pause, in seconds, before the first step at a new speed, which comes in the next frame.</summary>
    private const double AtOnce = 0.001;

    private static readonly (int Above, double Interval)[] Speeds = [(10, 0.066), (20, 0.033), (40, 0.01)];

    private readonly Dictionary<Currency, long> _paid = [];
    private Routine? _calls;
    private int _speed;

    /// <summary>Number of steps since the button was pressed.</summary>
    public int Count { get; private set; }

    /// <summary>Number of levels that these steps have brought.</summary>
    public int Gain { get; private set; }

    /// <summary>
    /// Lists what these steps have cost. Empty for a single step. Needed because most pages with such a button don't show the purse.
    /// </summary>
    public string Bill => Count < 2 ? "" : string.Join("\n", _paid.Select(static p => Localization.Get("System.Spent", Localization.Get(p.Key.Definition.NameKey), p.Value)));

    public void Start()
    {
        Count = Gain = 0;
        _speed = 0;
        _paid.Clear();
        Repeat(FirstPause, FirstInterval);
    }

    public void Stop() => _calls?.Stop();

    public void CountStep() => Count++;

    /// <summary>Adds the levels that a step has brought.</summary>
    public void Earn(int levels) => Gain += levels;

    /// <summary>Adds what a step has cost.</summary>
    public void Pay(Currency? currency, int amount)
    {
        if (currency != null && amount > 0) _paid[currency] = _paid.GetValueOrDefault(currency) + amount;
    }

    /// <summary>Called by each successful step. Switches to the next speed when it is time, but never by more than one.</summary>
    public void SpeedUp()
    {
        if (_speed == Speeds.Length || Count <= Speeds[_speed].Above) return;
        Repeat(AtOnce, Speeds[_speed].Interval);
        _speed++;
    }

    /// <summary>Delays the next step. The speed after it stays the same.</summary>
    public void Rest(double seconds) => Repeat(seconds, _speed == 0 ? FirstInterval : Speeds[_speed - 1].Interval);

    private void Repeat(double first, double interval)
    {
        Stop();
        _calls = host.CallRepeatedly(step, first, interval);
    }
}
