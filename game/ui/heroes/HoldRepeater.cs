namespace Stellan.Beta;

/// <summary>Repeats a step while a button is held: first after a moment, then faster and faster.</summary>
public sealed class HoldRepeater(Component host, Action step)
{
    private const double FirstPause = 0.3;
    private const double FirstInterval = 0.1;

    /// <summary>A new speed begins with the next frame.</summary>
    private const double AtOnce = 0.001;

    private static readonly (int Above, double Interval)[] Speeds = [(10, 0.066), (20, 0.033), (40, 0.01)];

    private readonly Dictionary<Currency, long> _paid = [];
    private Routine? _calls;
    private int _speed;

    /// <summary>Steps since the button went down.</summary>
    public int Count { get; private set; }

    /// <summary>Levels that all of them have brought.</summary>
    public int Gain { get; private set; }

    /// <summary>What all of them have cost, once they are several: on most pages with such a button the purse can't be seen.</summary>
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

    /// <summary>A step has brought so many levels.</summary>
    public void Earn(int levels) => Gain += levels;

    /// <summary>A step has cost so much.</summary>
    public void Pay(Currency? currency, int amount)
    {
        if (currency != null && amount > 0) _paid[currency] = _paid.GetValueOrDefault(currency) + amount;
    }

    /// <summary>Called by each step that goes through; one speed more at most.</summary>
    public void SpeedUp()
    {
        if (_speed == Speeds.Length || Count <= Speeds[_speed].Above) return;
        Repeat(AtOnce, Speeds[_speed].Interval);
        _speed++;
    }

    /// <summary>The next step waits so long, at the same speed behind it.</summary>
    public void Rest(double seconds) => Repeat(seconds, _speed == 0 ? FirstInterval : Speeds[_speed - 1].Interval);

    private void Repeat(double first, double interval)
    {
        Stop();
        _calls = host.CallRepeatedly(step, first, interval);
    }
}
