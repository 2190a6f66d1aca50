namespace Stellan.Beta;

/// <summary>
/// Says where more of a currency comes from, and leads there. Some places pay another one at each level: there it names
/// the level where a key fetches most, which may be the next one.
/// </summary>
public sealed class CurrencySourceSetter : HolderContextSetter<CurrencyContext>
{
    /// <summary>Names the place.</summary>
    [Authored(Required = true)] public Label text;

    private Currency? _currency;

    /// <summary>To the level that it names; without one, to all that is known of the currency.</summary>
    public void Go()
    {
        if (_currency == null) return;
        if (FindLevel(_currency) is { } source) SettingHub.I.UI.OpenSectorDisplay(source.Sector, source.Level.StageLevel);
        else SettingHub.I.UI.OpenCurrencyDetailPopup(_currency);
    }

    protected override bool Set(CurrencyContext context)
    {
        _currency = context.Instance!;
        if (FindLevel(_currency) is { Level: var level }) text.SetKey($"Upgrade.From.{level.StageId}", level.StageLevel + 1);
        else text.SetKey(_currency.Definition.GatheringHintKey);
        return true;
    }

    protected override void Clear() => _currency = null;

    private static SupplySource? FindLevel(Currency currency) =>
        DailySupply.FindSource(currency) is { Sector: SectorType.Hall or SectorType.SanctumNightmare } source ? source : null;
}
