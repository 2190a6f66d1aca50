namespace Stellan.Beta;

/// <summary>Small change goes by itself. From three hundred gems on it is asked first, whatever they buy, also where they stand in for tickets, and in an offer that has opened by itself from the first one on; until the player wants no such question any more.</summary>
public static class GemQuestion
{
    /// <summary>What is kept on this computer: the player wants no question where gems stand in for tickets, where they buy goods, or where an offer costs few. Who calls heroes every day still wants to be asked in the store.</summary>
    internal const string TicketsKey = "Store.SkipGemQuestion", GoodsKey = "Store.SkipManyGemsQuestion", OffersKey = "Store.SkipFewGemsQuestion";

    /// <summary>From this price on everything is asked about.</summary>
    private const int Many = 300;

    /// <summary>What the question's switch ends.</summary>
    internal static string QuietTextKey { get; private set; } = "";

    /// <summary>Set by the question's switch. It counts with a "yes" only.</summary>
    internal static bool WantsQuiet { get; set; }

    /// <summary>It is asked wherever many gems go; off, nowhere.</summary>
    public static bool IsOn
    {
        get => !Tools.Data.Load(TicketsKey, false) && !Tools.Data.Load(GoodsKey, false);
        set
        {
            foreach (string key in new[] { TicketsKey, GoodsKey, OffersKey }) Tools.Data.Save(key, !value);
        }
    }

    /// <summary>Goes on at once when few gems stand in for tickets, or none.</summary>
    public static void Ask(TicketPrice price, Action goOn)
    {
        string key = price.Tickets > 0 ? "Store.GemQuestion.Both" : "Store.GemQuestion.GemsOnly";
        string question = Localization.Get(key, price.Gems, Localization.Get(price.Ticket.NameKey), price.Tickets);
        Ask(price.Gems >= Many, TicketsKey, AddRule(FindBargain(price.Ticket) is { } bargain ? $"{question}\n{Localization.Get(bargain)}" : question), goOn);
    }

    /// <summary>Goes on at once when the goods, named in the player's words, cost few gems or none, or more than there are.</summary>
    /// <param name="goods">The goods.</param>
    /// <param name="currency">What is paid.</param>
    /// <param name="amount">How much of it.</param>
    /// <param name="goOn">Buys them.</param>
    /// <param name="isAnyDue">The price has come under the player's hand by itself: few gems are asked about, too.</param>
    public static void Ask(string goods, CurrencyDefinition currency, int amount, Action goOn, bool isAnyDue = false)
    {
        bool isMuch = amount >= Many, isDue = (isMuch || (isAnyDue && !Tools.Data.Load(GoodsKey, false))) && currency.Id == SettingHub.I.Currency.iapCurrency?.Id && CurrencyTools.IsConsumable(currency, amount);
        string question = Localization.Get("Store.GemQuestion.Product", amount, goods);
        Ask(isDue, isMuch ? GoodsKey : OffersKey, isAnyDue ? question : AddRule(question), goOn);
    }

    /// <summary>Says where such a ticket waits that costs less than the gems.</summary>
    private static string? FindBargain(CurrencyDefinition ticket)
    {
        var locks = ProjectManager.I.UI;
        if (locks.IsStoreUnlocked && DataHub.Products.Any(p => p is { IsPurchasable: true, Asset: { type: ProductType.Free or ProductType.Advertisement } asset } && asset.rewardData.currencyData.ContainsKey(ticket)))
            return "Store.GemQuestion.InStore";
        return locks.IsLoftUnlocked && ProjectManager.I.Market.LoftCollection!.products.Any(g => g is { IsPurchased: false, Merchandise: CurrencyMarketMerchandise { Definition: var good } } && good == ticket) ? "Store.GemQuestion.InLoft" : null;
    }

    /// <summary>Says what goes without a question.</summary>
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

/// <summary>The switch in that question which ends all further ones.</summary>
public sealed class UIGemQuestionToggle : Component
{
    /// <summary>Says which questions end.</summary>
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
