namespace Stellan.Beta;

/// <summary>
/// Says where more of a currency comes from, and leads there. Some places pay another one at each level: there it names
/// the highest level that the player has won and that pays this one.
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
        if (FindLevel(_currency.Definition) is var (sector, level)) SettingHub.I.UI.OpenSectorDisplay(sector, level.StageLevel);
        else SettingHub.I.UI.OpenCurrencyDetailPopup(_currency);
    }

    protected override bool Set(CurrencyContext context)
    {
        _currency = context.Instance!;
        if (FindLevel(_currency.Definition) is var (_, level)) text.SetKey($"Upgrade.From.{level.StageId}", level.StageLevel + 1);
        else text.SetKey(_currency.Definition.GatheringHintKey);
        return true;
    }

    protected override void Clear() => _currency = null;

    private static (SectorType Sector, GameStageLevel Level)? FindLevel(CurrencyDefinition currency)
    {
        var settings = SettingHub.I.GameStage;
        foreach (var (sector, place) in (ReadOnlySpan<(SectorType, GameStageDefinition?)>)[(SectorType.Hall, settings.hall), (SectorType.SanctumNightmare, settings.sanctumNightmare)])
        {
            if (place == null) continue;
            for (int i = GameStageFactory.Instance.Instances[place.Id].LevelCleared; i >= 0; i--)
                if (place.GetLevel(i) is var level && Array.Exists(level.GetVictoryOnRetryRewards(true) ?? [], r => r.Currency.Id == currency.Id)) return (sector, level);
        }
        return null;
    }
}
