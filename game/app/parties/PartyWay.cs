namespace Stellan.Beta;

/// <summary>A step that makes a party stronger, and what the player does for it now.</summary>
public sealed class PartyWay(PartyRise step)
{
    private readonly (SectorType Sector, GameStageLevel Level)? _source;
    private readonly int _keys;

    /// <summary>Of what lacks, today's keys fetch this part.</summary>
    private readonly double _part = 1;

    private PartyWay(PartyRise step, Currency currency, (SectorType Sector, GameStageLevel Level) source) : this(step)
    {
        int lack = step.Bill.CountLack(currency);
        Lack = (currency.Definition, lack);
        _source = source;
        _keys = DailySupply.CountKeys(currency, lack);
        _part = Math.Min(1, DailySupply.CountLeft(currency) / (double)lack);
    }

    public PartyRise Step => step;

    /// <summary>What has to be fetched for it first; null for a step that can be paid.</summary>
    public (CurrencyDefinition Currency, int Amount)? Lack { get; }

    /// <summary>What lacks can be fetched today.</summary>
    public bool IsForToday => _part >= 1;

    /// <summary>What today brings of it.</summary>
    public double GainToday => step.Gain * _part;

    /// <summary>A step that lacks only what today's keys fetch; null for any other.</summary>
    public static PartyWay? FindErrand(PartyRise step) =>
        step.Bill.FindLack() is { } currency && step.Bill.LacksOnly(currency) && DailySupply.FindSource(currency) is { } source && TrialEntrance.HasKey(source.Level) ? new PartyWay(step, currency, source) : null;

    /// <summary>What it brings for its price and trouble.</summary>
    public double YieldFor(int missing) => step.YieldFor(missing, _keys) * _part;

    /// <summary>To where the step is bought, or to the level that pays what lacks; that one opens over the page.</summary>
    public void Open()
    {
        if (_source is var (sector, level)) SettingHub.I.UI.OpenSectorDisplay(sector, level.StageLevel);
        else step.Open();
    }
}
