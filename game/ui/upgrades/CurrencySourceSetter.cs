namespace Stellan.Beta;

/// <summary>
/// Says where more of a currency comes from. Some places pay another one at each level: there it names the highest level
/// that the player has won and that pays this one.
/// </summary>
public sealed class CurrencySourceSetter : HolderContextSetter<CurrencyContext>
{
    /// <summary>Names the place.</summary>
    [Authored(Required = true)] public Label text;

    protected override bool Set(CurrencyContext context)
    {
        var currency = context.Instance!.Definition;
        if (FindLevel(currency) is { } level) text.SetKey($"Upgrade.From.{level.StageId}", level.StageLevel + 1);
        else text.SetKey(currency.GatheringHintKey);
        return true;
    }

    protected override void Clear() { }

    private static GameStageLevel? FindLevel(CurrencyDefinition currency)
    {
        var settings = SettingHub.I.GameStage;
        foreach (var place in (ReadOnlySpan<GameStageDefinition?>)[settings.hall, settings.sanctumNightmare])
        {
            if (place == null) continue;
            for (int i = GameStageFactory.Instance.Instances[place.Id].LevelCleared; i >= 0; i--)
                if (place.GetLevel(i) is var level && Array.Exists(level.GetVictoryOnRetryRewards(true) ?? [], r => r.Currency.Id == currency.Id)) return level;
        }
        return null;
    }
}
