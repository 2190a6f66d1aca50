namespace Stellan.Beta;

/// <summary>Asks before gems pay for what tickets don't cover, or many for a product, until the player wants no such question any more.</summary>
public static class GemQuestion
{
    private const string QuietKey = "Store.SkipGemQuestion";

    /// <summary>From this price on a product is asked about.</summary>
    private const int Many = 1000;

    /// <summary>Set by the question's switch. It counts with a "yes" only.</summary>
    internal static bool WantsQuiet { get; set; }

    /// <summary>Gems go without a question. Kept on this computer.</summary>
    public static bool IsQuiet
    {
        get => Tools.Data.Load(QuietKey, false);
        set => Tools.Data.Save(QuietKey, value);
    }

    /// <summary>Goes on at once when no gems stand in for tickets.</summary>
    public static void Ask(TicketPrice price, Action goOn)
    {
        string key = price.Tickets > 0 ? "Store.GemQuestion.Both" : "Store.GemQuestion.GemsOnly";
        Ask(price.Gems > 0, Localization.Get(key, price.Gems, Localization.Get(price.Ticket.NameKey), price.Tickets), goOn);
    }

    /// <summary>Goes on at once when the product costs few gems, or none.</summary>
    public static void Ask(ProductAssetInstance product, Action goOn)
    {
        int gems = product.Payment is CurrencyProductPayment { PaymentId: var currency, Amount: var amount } && currency == SettingHub.I.Currency.iapCurrency?.Id ? amount : 0;
        Ask(gems >= Many, Localization.Get("Store.GemQuestion.Product", gems, Localization.Get(product.Asset.titleKey)), goOn);
    }

    private static void Ask(bool isDue, string question, Action goOn)
    {
        if (!isDue || IsQuiet)
        {
            goOn();
            return;
        }
        WantsQuiet = false;
        SettingHub.I.UI.OpenGemQuestion(Localization.Get("Store.GemQuestion.Title"), question, () =>
        {
            if (WantsQuiet) IsQuiet = true;
            goOn();
        });
    }
}

/// <summary>The switch in that question which ends all further ones.</summary>
public sealed class UIGemQuestionToggle : Component
{
    private Toggle _toggle = null!;

    protected override void OnEnable()
    {
        _toggle = Owner.GetBelow<Toggle>()!;
        _toggle.OnChange.Add(OnValueChanged);
    }

    protected override void OnDisable() => _toggle.OnChange.Remove(OnValueChanged);

    private static void OnValueChanged(bool value) => GemQuestion.WantsQuiet = value;
}
