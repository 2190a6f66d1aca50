namespace Stellan.Beta;

/// <summary>
/// Asks before the player spends many gems, whatever they buy, and also if they replace tickets. In offers that open by themselves, asks
/// about any number of gems. The player can turn off these questions.
/// </summary>
public static class GemQuestion
{
    /// <summary>
    /// Preferences on this computer that turn off the question where gems replace tickets, where they buy goods, and where an offer costs
    /// few gems. They are separate, because players who call heroes every day may still want to be asked in the store.
    /// </summary>
    internal const string TicketsKey = "Store.SkipGemQuestion", GoodsKey = "Store.SkipManyGemsQuestion", OffersKey = "Store.SkipFewGemsQuestion";

    /// <summary>The number of gems from which on the question is always asked.</summary>
    private const int Many = 300;

    /// <summary>Text key that says which questions the switch turns off.</summary>
    internal static string QuietTextKey { get; private set; } = "";

    /// <summary>Whether the player has set the question's switch. It only has an effect if the player agrees to the purchase.</summary>
    internal static bool WantsQuiet { get; set; }

    /// <summary>Whether the question is asked wherever many gems are spent. Setting it to false turns off all questions.</summary>
    public static bool IsOn
    {
        get => !Tools.Data.Load(TicketsKey, false) && !Tools.Data.Load(GoodsKey, false);
        set
        {
            foreach (string key in new[] { TicketsKey, GoodsKey, OffersKey }) Tools.Data.Save(key, !value);
        }
    }

    /// <summary>Asks before gems replace tickets. Continues at once if they are few or none.</summary>
    public static void Ask(TicketPrice price, Action goOn)
    {
        string key = price.Tickets > 0 ? "Store.GemQuestion.Both" : "Store.GemQuestion.GemsOnly";
        string question = Localization.Get(key, price.Gems, Localization.Get(price.Ticket.NameKey), price.Tickets);
        Ask(price.Gems >= Many, TicketsKey, AddRule(FindBargain(price.Ticket) is { } bargain ? $"{question}\n{Localization.Get(bargain)}" : question), goOn);
    }

    /// <summary>Asks before goods are bought. Continues at once if they cost few gems or none, or more than the player has.</summary>
    /// <param name="goods">The name of the goods for the player.</param>
    /// <param name="currency">The currency of the price.</param>
    /// <param name="amount">The price.</param>
    /// <param name="goOn">Buys the goods.</param>
    /// <param name="isAnyDue">
    /// Whether to ask about few gems, too, because the offer has opened by itself, and the player may press its price by mistake.
    /// </param>
    public static void Ask(string goods, CurrencyDefinition currency, int amount, Action goOn, bool isAnyDue = false)
    {
        bool isMuch = amount >= Many;
        bool isDue = (isMuch || (isAnyDue && !Tools.Data.Load(GoodsKey, false)))
            && currency.Id == SettingHub.I.Currency.iapCurrency?.Id && CurrencyTools.IsConsumable(currency, amount);
        string question = Localization.Get("Store.GemQuestion.Product", amount, goods);
        Ask(isDue, isMuch ? GoodsKey : OffersKey, isAnyDue ? question : AddRule(question), goOn);
    }

    /// <summary>Returns the text key that says where such a ticket is available for less than the gems, or null if it isn't.</summary>
    private static string? FindBargain(CurrencyDefinition ticket)
    {
        var locks = ProjectManager.I.UI;
        if (locks.IsStoreUnlocked && DataHub.Products.Any(p =>
            p is { IsPurchasable: true, Asset: { type: ProductType.Free or ProductType.Advertisement } asset }
            && asset.rewardData.currencyData.ContainsKey(ticket))) return "Store.GemQuestion.InStore";
        if (locks.IsLoftUnlocked && ProjectManager.I.Market.LoftCollection!.products.Any(g =>
            g is { IsPurchased: false, Merchandise: CurrencyMarketMerchandise { Definition: var good } }
            && good == ticket)) return "Store.GemQuestion.InLoft";
        return null;
    }

    /// <summary>Adds to the question which purchases are made without one.</summary>
    private static string AddRule(string question) => $"{question}\n{Localization.Get("Store.GemQuestion.Rule", Many)}";

    private static void Ask(bool isDue, string quietKey, string question, Action goOn)
    {
        if (!isDue || Tools.Data.Load(quietKey, false))
        {
            goOn();
            return;
        }
        (WantsQuiet, QuietTextKey) = (false, quietKey switch
        {
            TicketsKey => "Store.GemQuestion.QuietTickets",
            GoodsKey => "Store.GemQuestion.QuietGoods",
            _ => "Store.GemQuestion.QuietOffers",
        });
        SettingHub.I.UI.OpenGemQuestion(Localization.Get("Store.GemQuestion.Title"), question, () =>
        {
            if (WantsQuiet) Tools.Data.Save(quietKey, true);
            goOn();
        });
    }
}

/// <summary>The switch in the question that turns off further ones.</summary>
public sealed class UIGemQuestionToggle : Component
{
    /// <summary>Says which questions the switch turns off.</summary>
    [Authored(Required = true)] public Label words;

    private Toggle _toggle = null!;

    protected override void OnEnable()
    {
        words.SetKey(GemQuestion.QuietTextKey);
        _toggle = Owner.GetBelow<Toggle>()!;
        _toggle.OnChange.Add(OnValueChanged);
    }

    protected override void OnDisable() => _toggle.OnChange.Remove(OnValueChanged);

    private static void OnValueChanged(bool value) => GemQuestion.WantsQuiet = value;
}
