namespace Stellan.Beta;

public readonly record struct UISectorInstantClearRegistry(SceneObject Prefab, SectorType type, GameStageDefinition definition, int level) : IUICanvasRegistry;

/// <summary>Clears levels of a special place again: for the fee, or once for a key and an advert.</summary>
public sealed class UISectorInstantClearPopup : LevelClearPopup<UISectorInstantClearPopup, UISectorInstantClearRegistry>
{
    public enum CurrencyType
    {
        Fee = 0,
        Advertisement = 1,
    }

    private const string AdvertHost = "trial_sweep";

    /// <summary>Show the number of clears.</summary>
    [Authored] public Label[] valueTexts = [];

    /// <summary>Says what a key brings here, or at which level it would bring more.</summary>
    [Authored(Required = true)] public Label body;

    /// <summary>Text key of the latter, with a level that hasn't been won yet and its reward as arguments.</summary>
    [Authored, TextKey] public string betterKey = "Trial.Collect.Better";

    /// <summary>Objects that are shown only in the place after which they are named.</summary>
    [Authored] public RectShape[] mineObjects = [], hallObjects = [], sanctumObjects = [];

    /// <summary>How a clear is paid.</summary>
    [Authored] public CurrencyType currencyType;

    protected override GameStage gameStage => GameStageFactory.Instance.Instances[Registry.definition.Id];

    private CurrencyDefinition? AdvertisementFee => SettingHub.I.GameStage.TryGetAdvertisementFee(gameStage, out var key) ? key : null;

    /// <summary>Clears the level once for one key, after an advert.</summary>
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

    /// <summary>
    /// Tells the player if the next level would pay more. A first victory pays more than any level that has been won, so a player who is
    /// sure to win should know this before spending the key.
    /// </summary>
    private void ShowBetter()
    {
        if (gameStage.IsCleared || gameStage.Definition.GetLevel(gameStage.LevelMax) is not { } next || next.IsLevelCleared() || !TrialEntrance.IsOpen(next)) return;
        if (next.GetVictoryOnFirstRewards(true) is not { Length: > 0 } rewards || !IsPaidHere(rewards) || TrialFill.GetBestScore(next) < ScoreOutlook.SureFrom(next.RecommendedBattleScore)) return;
        body.SetKey(betterKey, next.StageLevel + 1, string.Join(", ", rewards.Select(static r => CurrencyWords.Write(r.Currency.Definition, r.ValueFiltered))));
    }

    /// <summary>
    /// Returns whether the rewards include a currency that this level pays. Neighbouring levels may pay other currencies, which aren't what
    /// the player has come for.
    /// </summary>
    private bool IsPaidHere(CurrencyExpression[] rewards) => Level.GetVictoryOnRetryRewards(true)?.Any(own => rewards.Any(r => r.Currency == own.Currency)) == true;

    private void Show(RectShape[] shapes, SectorType type)
    {
        foreach (var shape in shapes) shape.Owner.ActiveSelf = Registry.type == type;
    }
}
