namespace Stellan.Beta;

/// <summary>
/// Describes the picture of a currency, an item or a difficulty mark that has no tip of its own, with its name and what it means. Also
/// names heroes who are for sale, and says what the player gets instead of a hero who is already owned.
/// </summary>
internal static class PictureWords
{
    public static string? Of(Image picture)
    {
        // On the title screen, the game's content hasn't been loaded yet.
        if (picture.Sprite is not { } sprite || CurrencyFactory.Instance is null) return null;
        // An echo has the same icon as its hero. Outside of currencies, the icon stands for the hero.
        var shown = picture.Owner.GetAbove<CurrencyContextHolder>()?.Definition;
        if (shown?.icon == sprite) return Of(shown);
        if (picture.Owner.GetAbove<ProductContextHolder>()?.AssetInstance is { } product && product.Reward.CharacterData.Keys.FirstOrDefault(c => c.icon == sprite) is { } hero)
            return UIProductName.FindSubstitute(product, hero) is { } other ? Localization.Get("Shrine.Featured.Again", other) : Localization.Get(hero.NameKey);
        if (CurrencyFactory.Instance.Definitions.Values.FirstOrDefault(c => c.icon == sprite) is { } currency)
            return CharacterFactory.Instance.Definitions.Values.Any(c => c.icon == sprite) ? null : Of(currency);
        if (GameStageLevelLoader.Instance.AssetDictionary.Decorators.Values.OfType<DifficultyDecoratorAsset>().FirstOrDefault(d => d.icon == sprite) is { } difficulty)
            return Localization.Get("Tip.Picture", Localization.Get(difficulty.nameKey), Localization.Get(difficulty.descriptionKey));
        return ItemFactory.Instance.Definitions.Values.FirstOrDefault(i => i.icon == sprite) is { } item ? Of(item) : null;
    }

    private static string Of(CurrencyDefinition currency) => Localization.Get("Tip.Picture", Localization.Get(currency.NameKey), Localization.Get(currency.ConsumingHintKey));

    private static string Of(ItemDefinition item) => Localization.Get("Tip.Picture", Localization.Get(item.NameKey),
        item.owner is { } owner ? Localization.Get("Tip.FitsOnly", Localization.Get(owner.NameKey)) : Localization.Get("Tip.Artifact"));
}
