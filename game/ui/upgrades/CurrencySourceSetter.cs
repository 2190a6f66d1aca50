namespace Stellan.Beta;

/// <summary>
/// Says where the player can get more of a currency, and leads there. In some places, each level pays another currency. For these, the text
/// names the level at which a key brings most, which may be one that the player has yet to win.
/// </summary>
public sealed class CurrencySourceSetter : HolderContextSetter<CurrencyContext>
{
    /// <summary>Says where the currency comes from.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Leads there. Hidden while the place is locked.</summary>
    [Authored(Required = true)] public SceneObject way;

    private Currency? _currency;

    /// <summary>Opens the level that the text names. If it names none, opens the currency's page.</summary>
    public void Go()
    {
        if (_currency == null) return;
        if (FindLevel(_currency) is { } source) SettingHub.I.UI.OpenSectorDisplay(source.Sector, source.Level.StageLevel);
        else SettingHub.I.UI.OpenCurrencyDetailPopup(_currency);
    }

    protected override bool Set(CurrencyContext context)
    {
        _currency = context.Instance!;
        way.ActiveSelf = FindLevel(_currency) != null || UICurrencyDetailPopup.LeadsOn(_currency);
        if (FindLevel(_currency) is { Level: var level }) text.SetKey($"Upgrade.From.{level.StageId}", level.StageLevel + 1);
        else text.SetKey(_currency.Definition.GatheringHintKey);
        return true;
    }

    protected override void Clear() => _currency = null;

    private static SupplySource? FindLevel(Currency currency) =>
        DailySupply.FindSource(currency) is { Sector: SectorType.Hall or SectorType.SanctumNightmare } source ? source : null;
}
