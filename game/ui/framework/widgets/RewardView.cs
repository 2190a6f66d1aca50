namespace Wendmoor.Fablewick.UI.Views;

/// <summary>A reward: its picture and how much. It hides while it has none.</summary>
public sealed class RewardView : Component
{
    /// <summary>Long amounts are written short: "2.5K".</summary>
    [Authored] public bool useKMG;

    /// <summary>The currency's picture.</summary>
    [Authored] public Image? currencyIcon;

    /// <summary>How much it is, with everything that adds to it.</summary>
    [Authored] public Label? amount;

    /// <summary>Shows the amount without bonuses, too.</summary>
    [Authored] public bool useValueBase;

    /// <summary>The amount without bonuses.</summary>
    [Authored] public Label? valueBase;

    /// <summary>Shows how many times the amount without bonuses it is.</summary>
    [Authored] public bool useValueFactor;

    /// <summary>How many times the amount without bonuses it is.</summary>
    [Authored] public Label? valueFactor;

    /// <summary>How the factor is written; "{0}" when left out.</summary>
    [Authored] public string valueFactorFormat = "";

    /// <summary>Tells an animator the amount.</summary>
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

    /// <summary>A view for each reward, as far as there are any; the rest hides.</summary>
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

/// <summary>Fills rows with the rewards that a template names.</summary>
public sealed class RewardDefinitionCollectionSetter : Component
{
    /// <summary>Each gets one reward; those too many hide.</summary>
    [Authored] public RewardView[] rewardViews = [];

    public void Set(IReadOnlyList<RewardDefinition>? rewards) => rewardViews.Set(rewards.ToCurrencyExpression());
}
