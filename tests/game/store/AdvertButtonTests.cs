/*
 * Holds the store's advert buttons to one rule: a reward for an advert watched to its end, and for
 * nothing less. `Open` prepares the page for a button and returns two delegates, one that taps it
 * and one that counts its rewards, so a single test body serves all buttons. The test compares the
 * count before and after a broken advert, one closed early and a whole one, in this order, on the
 * same page.
 */
using Services;

namespace Tests.Store;

/// <summary>
/// Tests every button of the store that shows an advert, with adverts that fail, are closed early, and are watched to their end.
/// </summary>
public sealed class AdvertButtonTests : StoreTest
{
    private static MarketProductCollectionAssetInstance Shelf => ProjectManager.I.Market.LoftCollection!;

    [Theory]
    [InlineData("ticket")]
    [InlineData("good")]
    [InlineData("new goods")]
    [InlineData("pass")]
    [InlineData("trials")]
    [InlineData("away")]
    public void Pays_once_for_a_whole_advert_and_nothing_for_less(string button)
    {
        Play();
        Hold("AccountLevel", 3);
        var (tap, count) = Open(button);
        Run(1);
        int before = count();
        Faults.FailNext(nameof(IRewardedAdvert.Show), "1", "Broken");
        tap();
        Run(2);
        Assert.Equal(before, count());

        tap();
        Until(static () => World.Find<UIAdvertPopup>() is { IsActive: true });
        Run(0.5);
        // Leaving early asks for confirmation. The 8 seconds afterwards give a wrong reward time
        // to appear.
        World.Find<UIAdvertPopup>()!.OnExitClick();
        Run(0.5);
        Popup<UIConfirmPopup>().OnConfirmButtonClick();
        Run(8);
        Assert.Equal(before, count());

        // Two taps in a row may start one advert, and a tap after its end may not pay again or
        // leave the load overlay open. So the count rises by exactly one.
        tap();
        tap();
        Run(9);
        tap();
        Assert.Equal((before + 1, false), (count(), UILoadOverlay.I!.IsActive));
    }

    /// <summary>Opens the page with the button. Returns how to tap the button, and how often it has given its reward.</summary>
    private static (Action Tap, Func<int> Count) Open(string button)
    {
        switch (button)
        {
            case "ticket":
                // Divided by the tickets in one purchase, so that one purchase counts as 1.
                return (Product("DailyTicket").Purchase, static () => Amount("SummonTicket") / Goods("DailyTicket", "SummonTicket"));
            // Rolls the shelf until its first product costs an advert; without that, the tap could
            // buy for another payment.
            case "good":
                while (Shelf.products[0].Payment is not AdvertisementMarketPayment) Shelf.ResetProducts();
                SettingHub.I.UI.OpenLoftPopup();
                return (static () => World.FindAll<UIMarketPopupItemController>().First(static i => i.product?.index == 0).Invoke(), static () => Amount("SummonTicket"));
            case "new goods":
                Shelf.ResetProducts();
                SettingHub.I.UI.OpenLoftPopup();
                Run(0.5);
                Tap("New/Redraw");
                // Counts up while the shelf's number of adverts goes down from 2.
                return (static () => World.Find<UIMarketResetPopup>()?.OnAdvertisementReset(), static () => 2 - Shelf.AdvertisementCount);
            case "pass":
                return (static () => Pass("AccountPass").Levels[0].ClaimSpecial(null), static () => Amount("Rune"));
            case "trials":
                SettingHub.I.UI.OpenBossTryPackagePopup();
                return (static () => World.Find<UIBossTryPackagePopup>()?.OnAdvertisementClick(), static () => StellanManager.I.Automation.IsTrialAdvertisementAvailable ? 0 : 1);
            default:
                SettingHub.I.UI.OpenOfflineRewardPopup(720);
                SettingHub.I.OfflineReward.formula!.BuildUnfilteredRewards(720, out var pay, null);
                // Worked out before the advert, as the unit of the count. Integer division drops
                // what the lanes earn meanwhile, as long as it stays below one full payment.
                int gold = pay.Find(static r => r.Currency.Id == "Gold")!.ValueFiltered;
                return (static () => World.Find<UIOfflineRewardPopup>()?.PlayAdvertisement(), () => Amount("Gold") / gold);
        }
    }
}
