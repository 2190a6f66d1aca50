namespace Wendmoor.Fablewick.UI.Views;

/// <summary>Shows a reward: its picture and its amount. Hidden if there is no reward.</summary>
public sealed class RewardView : Component
{
    /// <summary>Whether large amounts are abbreviated, for example "2.5K".</summary>
    [Authored] public bool useKMG;

    /// <summary>Shows the currency's picture.</summary>
    [Authored] public Image? currencyIcon;

    /// <summary>Shows the amount with all bonuses.</summary>
    [Authored] public Label? amount;

    /// <summary>Whether the amount without bonuses is shown, too.</summary>
    [Authored] public bool useValueBase;

    /// <summary>Shows the amount without bonuses.</summary>
    [Authored] public Label? valueBase;

    /// <summary>Whether the factor between the amounts with and without bonuses is shown.</summary>
    [Authored] public bool useValueFactor;

    /// <summary>Shows the factor between the amounts with and without bonuses.</summary>
    [Authored] public Label? valueFactor;

    /// <summary>Format of the factor; "{0}" when left out.</summary>
    [Authored] public string valueFactorFormat = "";

    /// <summary>Whether the animator is told the amount.</summary>
    [Authored] public bool useDirection;

    /// <summary>Gets the amount as its number "amount".</summary>
    [Authored] public Animator? director;

    public bool isValid { get; private set; }

    public CurrencyExpression? data { get; private set; }

    public void Show(CurrencyExpression? reward)
    {
        data = reward;
        Owner.ActiveSelf = isValid = reward != null;
        if (reward == null) return;
        if (currencyIcon != null) currencyIcon.Sprite = reward.Currency.Definition.icon;
        if (amount != null) amount.Text = TextOf(reward.ValueFiltered);
        if (useValueBase && valueBase != null) valueBase.Text = TextOf(reward.ValueBase);
        if (useValueFactor && valueFactor != null)
            valueFactor.Text = string.Format(CultureInfo.InvariantCulture, valueFactorFormat.Length > 0 ? valueFactorFormat : "{0}", (float)reward.ValueFiltered / reward.ValueBase);
        if (useDirection) director?.SetInt("amount", reward.ValueFiltered);
    }

    private string TextOf(int value) => useKMG ? CurrencyFactory.Instance.ToAbbreviatedString(value) : $"{value:N0}";
}

public static class RewardViewExtensions
{
    public static void Set(this RewardView view, CurrencyExpression? reward) => view.Show(reward);

    /// <summary>Shows each reward in a view of its own. The remaining views are hidden.</summary>
    public static void Set(this IReadOnlyList<RewardView> views, IReadOnlyList<CurrencyExpression>? rewards)
    {
        for (int i = 0; i < views.Count; i++) views[i].Show(i < rewards?.Count ? rewards[i] : null);
    }

    public static void RefreshRewardViews(this IRewardViewContainer container, GameStageLevel? level)
    {
        container.RefreshKillRewardViews(level);
        container.RefreshVictoryRewardViews(level);
        container.RefreshDefeatRewardViews(level);
    }

    public static void RefreshKillRewardViews(this IRewardViewContainer container, GameStageLevel? level)
    {
        if (container.HasKillRewardViews) container.KillRewardViews.Set(level?.GetKillRewards(true));
    }

    public static void RefreshVictoryRewardViews(this IRewardViewContainer container, GameStageLevel? level)
    {
        if (container.HasVictoryRewardViews) container.VictoryRewardViews.Set(level?.GetVictoryRewards(true));
    }

    public static void RefreshDefeatRewardViews(this IRewardViewContainer container, GameStageLevel? level)
    {
        if (container.HasDefeatRewardViews) container.DefeatRewardViews.Set(level?.GetDefeatRewards(true));
    }
}

/// <summary>Shows the rewards that a template defines.</summary>
public sealed class RewardDefinitionCollectionSetter : Component
{
    /// <summary>The views, each of which shows one reward. Those that aren't needed are hidden.</summary>
    [Authored] public RewardView[] rewardViews = [];

    public void Set(IReadOnlyList<RewardDefinition>? rewards) => rewardViews.Set(rewards.ToCurrencyExpression());
}
