namespace Stellan.Beta;

/// <summary>How much a product with the lanes' earnings brings now.</summary>
public sealed class UIOfflineAmount : Component
{
    /// <summary>Shows it; the nearest one below when left out.</summary>
    [Authored] public Label? label;

    protected override void OnReset() => label ??= Owner.GetBelow<Label>();

    protected override void OnEnable()
    {
        if (Owner.GetAbove<ProductContextHolder>()?.AssetInstance?.Reward is OfflineProductReward reward) label!.Text = CurrencyFactory.Instance.ToAbbreviatedString(reward.Amount);
    }
}
