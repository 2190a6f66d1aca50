namespace Stellan.Beta;

/// <summary>Shows an amount that counts up to what has come in.</summary>
public sealed class CountingAmountSetter : AbstractCountingSetter
{
    private const double SecondsOfGain = 1.2;

    /// <summary>Where more comes every few seconds the player would hardly ever see what he has.</summary>
    private const double SecondsBetweenGains = 30;

    /// <summary>What comes in stands there first, unless it is shown elsewhere: of a currency that comes now and then nothing arrives unseen.</summary>
    [Authored] public bool tellsGain;

    private int _gain;
    private double _gainAt, _isQuietUntil;

    /// <summary>What the player still looks at, or what is on its way, is not in the purse yet.</summary>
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
