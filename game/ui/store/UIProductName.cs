namespace Stellan.Beta;

/// <summary>
/// Shows the name of a product. If the product is a hero whom the player already has, shows what is given instead.
/// </summary>
public sealed class UIProductName : Component
{
    /// <summary>Provides the product; the holder on the same object if left out.</summary>
    [Authored] public ProductContextHolder? contextHolder;

    /// <summary>Shows the name.</summary>
    [Authored(Required = true)] public Label text;

    private readonly Ticker _looks = new(0.5);

    /// <summary>Returns what is given instead of the product's hero, or null if the hero comes or the product is sold out.</summary>
    internal static string? FindSubstitute(ProductAssetInstance product, CharacterDefinition hero) =>
        product.IsPurchasable && Echoes.Foresee(hero, product.Reward.CharacterData[hero]) is var (currency, amount) ? CurrencyWords.Write(currency.Definition, amount) : null;

    protected override void OnReset() => contextHolder ??= Get<ProductContextHolder>();

    protected override void OnEnable() => _looks.Hurry();

    protected override void OnLateFrame()
    {
        if (!_looks.Tick() || contextHolder?.AssetInstance is not { } product) return;
        text.Text = product.Reward.CharacterData.Keys.FirstOrDefault() is { } hero && FindSubstitute(product, hero) is { } other ? other : Localization.Get(product.Asset.titleKey);
    }
}
