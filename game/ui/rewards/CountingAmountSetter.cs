namespace Stellan.Beta;

/// <summary>Shows an amount, which counts up when something is gained.</summary>
public sealed class CountingAmountSetter : AbstractCountingSetter
{
    private const double SecondsOfGain = 1.2;

    /// <summary>
    /// Shortest time, in real seconds, between two gains that are shown. If more came every few seconds, the player would hardly ever see
    /// the amount itself.
    /// </summary>
    private const double SecondsBetweenGains = 30;

    /// <summary>
    /// Whether the gain is shown before the amount, unless it is shown elsewhere. Used for currencies that are gained only now and then, so
    /// that the player notices it.
    /// </summary>
    [Authored] public bool tellsGain;

    private int _gain;
    private double _gainAt, _isQuietUntil;

    /// <summary>The label waits while the gain is shown, or is still on its way to the purse.</summary>
    protected override bool IsHeld => _gain > 0 || Floor.IsTakenBy(Turn.Reward);

    protected override string Write(int number) => CurrencyFactory.Instance.ToAbbreviatedString(number);

    protected override void OnRise(int from, int to)
    {
        if (_gain > 0) _gain = to - from;
        else if (tellsGain && Clock.RealSeconds >= _isQuietUntil) (_gain, _gainAt, _isQuietUntil) = (to - from, Clock.RealSeconds + SecondsBefore, Clock.RealSeconds + SecondsBetweenGains);
    }

    protected override void OnFrame()
    {
        if (_gain > 0 && Clock.RealSeconds >= _gainAt)
        {
            bool isTold = Clock.RealSeconds < _gainAt + SecondsOfGain && !Floor.IsTakenBy(Turn.Reward);
            reference!.Text = isTold ? $"+{Write(_gain)}" : Write(Shown);
            if (!isTold) _gain = 0;
        }
        base.OnFrame();
    }
}
