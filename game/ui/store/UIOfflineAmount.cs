namespace Stellan.Beta;

/// <summary>How much a product with the lanes' earnings brings now. A lane that wins meanwhile changes it: what is read is what comes.</summary>
public sealed class UIOfflineAmount : Component
{
    private const double SecondsBetweenLooks = 0.5;

    /// <summary>Shows it; the nearest one below when left out.</summary>
    [Authored] public Label? label;

    private double _looksAt;

    protected override void OnReset() => label ??= Owner.GetBelow<Label>();

    protected override void OnEnable() => _looksAt = 0;

    protected override void OnFrame()
    {
        if (Clock.RealSeconds < _looksAt) return;
        _looksAt = Clock.RealSeconds + SecondsBetweenLooks;
        var product = Owner.GetAbove<ProductContextHolder>()?.AssetInstance;
        label!.Text = product?.Reward is OfflineProductReward reward ? CurrencyFactory.Instance.ToAbbreviatedString(reward.Amount) : "";
    }
}
