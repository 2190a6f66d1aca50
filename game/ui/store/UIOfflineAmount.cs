namespace Stellan.Beta;

/// <summary>How much a product with the lanes' earnings would bring now; looked up anew at each opening.</summary>
public sealed class UIOfflineAmount : Component
{
    /// <summary>Shows it; the nearest one below when left out.</summary>
    [Authored] public Label? label;

    private ProductAssetInstance? _shown;

    protected override void OnReset() => label ??= Owner.GetBelow<Label>();

    protected override void OnEnable() => _shown = null;

    protected override void OnFrame()
    {
        var product = Owner.GetAbove<ProductContextHolder>()?.AssetInstance;
        if (product == _shown) return;
        _shown = product;
        label!.Text = product?.Reward is OfflineProductReward reward ? CurrencyFactory.Instance.ToAbbreviatedString(reward.Amount) : "";
    }
}
