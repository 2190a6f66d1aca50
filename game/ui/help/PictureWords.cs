namespace Stellan.Beta;

/// <summary>What a currency's or an item's picture says wherever it stands, without a sign of its own: its name, and what it is for.</summary>
internal static class PictureWords
{
    public static string? Of(Image picture)
    {
        // At the title nothing of the game has been read yet.
        if (picture.Sprite is not { } sprite || CurrencyFactory.Instance is null) return null;
        // An echo has its hero's face: elsewhere that means the hero.
        var shown = picture.Owner.GetAbove<CurrencyContextHolder>()?.Definition;
        if (shown?.icon == sprite) return Of(shown);
        if (CurrencyFactory.Instance.Definitions.Values.FirstOrDefault(c => c.icon == sprite) is { } currency)
            return CharacterFactory.Instance.Definitions.Values.Any(c => c.icon == sprite) ? null : Of(currency);
        return ItemFactory.Instance.Definitions.Values.FirstOrDefault(i => i.icon == sprite) is { } item ? Of(item) : null;
    }

    private static string Of(CurrencyDefinition currency) => Localization.Get("Tip.Picture", Localization.Get(currency.NameKey), Localization.Get(currency.ConsumingHintKey));

    private static string Of(ItemDefinition item) => Localization.Get("Tip.Picture", Localization.Get(item.NameKey),
        item.owner is { } owner ? Localization.Get("Tip.FitsOnly", Localization.Get(owner.NameKey)) : Localization.Get("Tip.Artifact"));
}
