namespace Stellan.Beta;

/// <summary>A step that makes a party stronger, and what the player does for it now.</summary>
public sealed class PartyWay(PartyRise step)
{
    private readonly Currency? _currency;
    private readonly SupplySource? _source;
    private readonly int _keys;

    /// <summary>Of what lacks, today's keys fetch this part.</summary>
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

    /// <summary>What has to be fetched for it first; null for a step that can be paid.</summary>
    public (CurrencyDefinition Currency, int Amount)? Lack { get; }

    /// <summary>What lacks can be fetched today.</summary>
    public bool IsForToday => _part >= 1;

    /// <summary>What today brings of it makes the party noticeably better.</summary>
    public bool HelpsToday => step.Gain * _part >= step.Least;

    /// <summary>A step that lacks only what today's keys fetch from one place; null for any other.</summary>
    public static PartyWay? FindErrand(PartyRise step) =>
        FindSource(step) is { } source && TrialEntrance.HasKey(source.Level) ? new PartyWay(step, step.Bill.FindLack()!, source) : null;

    /// <summary>The place that pays all that lacks; null where nothing does, or where it comes from several.</summary>
    public static SupplySource? FindSource(PartyRise step) =>
        step.Bill.FindLack() is { } currency && DailySupply.FindSource(currency) is { } source && step.Bill.Lacks.All(c => DailySupply.FindSource(c)?.Level.IsSameAs(source.Level) == true) ? source : null;

    /// <summary>What it brings for its price and trouble.</summary>
    public double YieldFor(int missing) => step.YieldFor(missing, _keys) * _part;

    /// <summary>To where the step is bought, or to the level that pays what lacks; that one opens over the page.</summary>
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
