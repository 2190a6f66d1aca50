namespace Stellan.Beta;

public readonly record struct UISectorInstantClearRegistry(SceneObject Prefab, SectorType type, GameStageDefinition definition, int level) : IUICanvasRegistry;

/// <summary>Clears levels of a special place again: for the fee, or once an advert for a key.</summary>
public sealed class UISectorInstantClearPopup : LevelClearPopup<UISectorInstantClearPopup, UISectorInstantClearRegistry>
{
    public enum CurrencyType
    {
        Fee = 0,
        Advertisement = 1,
    }

    private const string AdvertHost = "trial_sweep";

    /// <summary>Show how many clears are wanted.</summary>
    [Authored] public Label[] valueTexts = [];

    /// <summary>Says what a key brings here, or where it would bring more.</summary>
    [Authored(Required = true)] public Label body;

    /// <summary>The latter: a level that has yet to be won, and its reward.</summary>
    [Authored, TextKey] public string betterKey = "Trial.Collect.Better";

    /// <summary>What only that place shows.</summary>
    [Authored] public RectShape[] mineObjects = [], hallObjects = [], sanctumObjects = [];

    /// <summary>How a clear is paid.</summary>
    [Authored] public CurrencyType currencyType;

    protected override GameStage gameStage => GameStageFactory.Instance.Instances[Registry.definition.Id];

    private CurrencyDefinition? AdvertisementFee => SettingHub.I.GameStage.TryGetAdvertisementFee(gameStage, out var key) ? key : null;

    /// <summary>One clear for one key.</summary>
    public void InvokeUsingAdvertisement()
    {
        if (!IsActive || AdvertisementFee is not { } key) return;
        if (!CurrencyTools.IsConsumable(key, 1))
        {
            UIMessageOverlay.ShowRefusal(key.NotEnoughMessageKey);
            return;
        }
        Clear(1, [new CurrencyExpression(key, 1)], () => CurrencyTools.IsConsumable(key, 1)).BeginAfterAdvert(AdvertHost, gameStage.Id);
    }

    protected override void ConstructPopup()
    {
        base.ConstructPopup();
        launchAction += () =>
        {
            Launch(Registry.level);
            ShowBetter();
            Show(mineObjects, SectorType.Mine);
            Show(hallObjects, SectorType.Hall);
            Show(sanctumObjects, SectorType.Sanctum);
        };
    }

    protected override bool ShowValue()
    {
        bool isAdvert = currencyType == CurrencyType.Advertisement;
        string text = isAdvert ? $"{value}" : $"{value} / {FeeAmount}";
        foreach (var label in valueTexts) label.Text = text;
        int limit = isAdvert && Fee != null ? AdvertisementFee is { } key ? CurrencyTools.GetAmount(key) : 0 : FeeAmount;
        return limit >= value;
    }

    /// <summary>A first victory pays more than any level that was won: whoever is sure of it hears so before he spends the key.</summary>
    private void ShowBetter()
    {
        if (gameStage.IsCleared || gameStage.Definition.GetLevel(gameStage.LevelMax) is not { } next || next.IsLevelCleared() || !TrialEntrance.IsOpen(next)) return;
        if (next.GetVictoryOnFirstRewards(true) is not { Length: > 0 } rewards || !IsPaidHere(rewards) || TrialFill.GetBestScore(next) < ScoreOutlook.SureFrom(next.RecommendedBattleScore)) return;
        body.SetKey(betterKey, next.StageLevel + 1, string.Join(", ", rewards.Select(static r => CurrencyWords.Write(r.Currency.Definition, r.ValueFiltered))));
    }

    /// <summary>Levels side by side may pay in different currencies: another one isn't more of what the player has come for.</summary>
    private bool IsPaidHere(CurrencyExpression[] rewards) => Level.GetVictoryOnRetryRewards(true)?.Any(own => rewards.Any(r => r.Currency == own.Currency)) == true;

    private void Show(RectShape[] shapes, SectorType type)
    {
        foreach (var shape in shapes) shape.Owner.ActiveSelf = Registry.type == type;
    }
}
