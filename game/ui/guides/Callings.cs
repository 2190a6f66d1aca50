namespace Stellan.Beta;

/// <summary>
/// Ways to call a hero today without a shrine ticket, or to get a ticket. The cheapest ways come first, because tokens can also be saved up
/// for better heroes.
/// </summary>
internal static class Callings
{
    private const int KindsPage = 2, ExchangePage = 3;

    internal static readonly News[] All =
    [
        new(static () => IsWishOpen && CurrencyTools.IsConsumable(Wishes.rewardCurrency, 1) ? Localization.Get("Today.Wish") : null, static () => Screens.OpenShrineWindow(KindsPage)),
        new(static () => Locks.IsStoreUnlocked && DataHub.Memberships.Any(HasTicket) ? Localization.Get("Today.PassTicket") : null, static () => Screens.OpenWaitingBattlepass(BattlepassType.Tour)),
        new(static () => Locks.IsStoreUnlocked && Sells(Products.storeTicket) ? Localization.Get("Today.StoreTicket") : null, static () => Screens.OpenStoreWindow()),
        new(static () => Locks.IsKingdomUnlocked && StellanManager.I.Quest.Exists(BringsTicket) ? Localization.Get("Today.QuestTicket") : null, static () => Screens.OpenQuestDisplay()),
        new(static () => Locks.IsArenaUnlocked && Sells(Products.arenaTicket) ? Localization.Get("Today.ArenaTicket") : null, static () => Screens.OpenArenaStorePopup()),
        new(static () => Locks.IsStoreUnlocked && ProjectManager.I.Dimension.ActiveEventDimension != null && Sells(Products.fairTicket) ? Localization.Get("Today.FairTicket") : null,
            static () => Screens.OpenEventStorePopup()),
        new(static () => IsWishOpen && CurrencyTools.IsConsumable(Wishes.ingredientCurrency, Wishes.cost) ? Localization.Get("Today.Tokens") : null,
            static () => Screens.OpenShrineWindow(ExchangePage)),
    ];

    /// <summary>
    /// Whether no hero can be called today any more. This applies only once the store is open, because it offers a new ticket each day.
    /// </summary>
    public static bool AreOver => Locks.IsStoreUnlocked && !Screens.shrineWindow.Owner.GetBelow<UIShrineWindowPanelBasicItem>()!.CanPay && Find() == null;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    private static ProductSettings Products => SettingHub.I.Product;

    private static UISettings Screens => SettingHub.I.UI;

    private static CurrencyDefinition? Ticket => SettingHub.I.Currency.normalScrollCurrency;

    private static bool IsWishOpen => Locks is { IsShrineUnlocked: true, IsSanctumUnlocked: true };

    private static UIShrineWindowPanelFixedCurrencyExchange Wishes => Screens.shrineWindow.Owner.GetBelow<UIShrineWindowPanelFixedCurrencyExchange>()!;

    /// <summary>Returns the first way that is possible now, or null.</summary>
    public static News? Find() => Array.Find(All, static c => c.Title() != null);

    private static bool Sells(ProductAsset? ticket) => ticket != null && DataHub.Products[ticket] is { IsPurchasable: true, ClosedKey: null, Payment.IsTooDear: false };

    private static bool HasTicket(MembershipAssetInstance pass) => pass.HasRewardAvailable && Array.Exists(pass.Levels, static l => l.IsNormalRewardAvailable && l.NormalReward.definition == Ticket);

    private static bool BringsTicket(Quest quest) =>
        quest is { type: QuestType.Daily, IsClosed: false, IsAchieved: true, HasAdvertisementReward: true, IsAdvertisementComplete: false } && quest.AdvertisementRewardID == Ticket?.Id;
}
