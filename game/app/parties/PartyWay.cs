namespace Stellan.Beta;

/// <summary>A step that makes a party stronger, together with what the player can do for it now.</summary>
public sealed class PartyWay(PartyRise step)
{
    private readonly Currency? _currency;
    private readonly SupplySource? _source;
    private readonly int _keys;

    /// <summary>Part of the missing amount that today's keys can fetch, from 0 to 1.</summary>
    private readonly double _part = 1;

    private PartyWay(PartyRise step, Currency currency, SupplySource source) : this(step)
    {
        int lack = step.Bill.CountLack(currency);
        Lack = (currency.Definition, lack);
        (_currency, _source) = (currency, source);
        _keys = DailySupply.CountKeys(currency, lack);
        _part = Math.Min(1, DailySupply.CountLeft(currency) / (double)lack);
    }

    public PartyRise Step => step;

    /// <summary>The currency that has to be fetched first, and how much of it. Null for a step that can be paid for.</summary>
    public (CurrencyDefinition Currency, int Amount)? Lack { get; }

    /// <summary>Whether everything that is missing can be fetched today.</summary>
    public bool IsForToday => _part >= 1;

    /// <summary>Whether what can be fetched today makes the party noticeably better.</summary>
    public bool HelpsToday => step.Gain * _part >= step.Least;

    /// <summary>Returns the way to a step that only lacks what today's keys can fetch from one place. Null for any other step.</summary>
    public static PartyWay? FindErrand(PartyRise step) =>
        FindSource(step) is { } source && TrialEntrance.HasKey(source.Level) ? new PartyWay(step, step.Bill.FindLack()!, source) : null;

    /// <summary>
    /// Returns the place that pays everything that the step lacks. Null if nothing does, or if it comes from several places.
    /// </summary>
    public static SupplySource? FindSource(PartyRise step) =>
        step.Bill.FindLack() is { } currency && DailySupply.FindSource(currency) is { } source && step.Bill.Lacks.All(c => DailySupply.FindSource(c)?.Level.IsSameAs(source.Level) == true) ? source : null;

    /// <summary>Returns the gain for the price and the player's effort.</summary>
    public double YieldFor(int missing) => step.YieldFor(missing, _keys) * _part;

    /// <summary>
    /// Opens the page on which the step can be bought, or the level that pays what is missing, which opens over the current page.
    /// </summary>
    public void Open()
    {
        if (_source == null)
        {
            step.Open();
            return;
        }
        FetchedSupplies.Begin(step, _currency!);
        SettingHub.I.UI.OpenSectorDisplay(_source.Sector, _source.Level.StageLevel);
    }
}
