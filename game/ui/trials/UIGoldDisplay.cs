namespace Stellan.Beta;

public readonly record struct UIGoldRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The trial that pays by damage, with those who have dealt the most.</summary>
public sealed class UIGoldDisplay : AbstractUIDisplayCanvas<UIGoldDisplay, UIGoldRegistry>
{
    /// <summary>Shows the trial to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder? stageContextHolder;

    static UIGoldDisplay() => World.Resetting += static () => IsValid = false;

    /// <summary>It is open.</summary>
    public static bool IsValid { get; private set; }

    public GameStage? GameStage => stageContextHolder!.GameStage;

    /// <summary>Asks first when the purse could overflow.</summary>
    public void OpenTrialDetail()
    {
        var level = GameStage!.Definition.GetLevel(0);
        if (!IsActive || !TrialEntrance.Test(level, true)) return;
        var router = SettingHub.I.UI;
        var settings = SettingHub.I.Currency;
        var currency = settings.defaultCurrency!;
        int limit = currency.amountLimitHard >= 1 ? currency.amountLimitHard : Currency.AmountMax;
        if (CurrencyTools.GetAmount(currency) < limit - GameStage.Definition.rewardFilterAsset!.RewardMax) router.OpenTrialDetailDisplay(level);
        else
        {
            string message = string.Format(CultureInfo.InvariantCulture, Localization.Get(settings.hardLimitWarningMsgKey), limit);
            router.OpenConfirmPopup(Localization.Get(settings.hardLimitWarningTitleKey), message, () => router.OpenTrialDetailDisplay(level), null, false);
        }
    }

    protected override void ConstructDisplay()
    {
        activateAction += static () =>
        {
            ProjectManager.I.GameStage.ToggleGoldAlert(false);
            IsValid = true;
        };
        launchAction += () => IsActive = true;
        deactivateAction += static () => IsValid = false;
    }
}
