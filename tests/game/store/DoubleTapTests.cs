namespace Tests.Store;

/// <summary>A hand that taps twice where once was meant.</summary>
public sealed class DoubleTapTests : StoreTest
{
    [Fact]
    public void Each_button_takes_one_price_and_gives_once()
    {
        Play();
        Hold("Gem", 5000);
        ProjectManager.I.UI.UnlockAll();
        SettingHub.I.UI.OpenStoreWindow();
        Run(1);
        Twice("Gift/Pay/Take", 20);
        Tap("Tabs/Week");
        Twice("Rows/Smith/Pay/Can", -450);
        SettingHub.I.UI.OpenLootPopup();
        Run(1);
        Twice("Ten/Can", -450);
        SettingHub.I.UI.OpenLoftPopup();
        Run(1);
        Tap("New/Redraw");
        Twice("Free/Take", 0);
        Assert.Equal(2, ProjectManager.I.Market.LoftCollection!.AdvertisementCount);
        Tap("New/Redraw");
        Twice("Ways/Pay/Can", -30);
        Tap("New/Redraw");
        Twice("Ways/Watch/Can", 0, 10);
        Assert.Equal(1, ProjectManager.I.Market.LoftCollection.AdvertisementCount);
        var good = ProjectManager.I.Market.LoftCollection.products.First(static p => p.Payment is CurrencyMarketPayment);
        Twice($"Goods/{new[] { "One", "Two", "Three", "Four" }[good.index]}/Gems/Can", -good.Payment.Amount);
    }

    private static void Twice(string name, int gems, double seconds = 1)
    {
        int before = Amount("Gem");
        Tap(name);
        if (World.Find(name) is { } again) Pointer.Tap(again);
        Run(seconds);
        // The lanes may win a few gems meanwhile.
        Assert.True(Amount("Gem") - before - gems is >= 0 and < 20, $"{name}: {before} became {Amount("Gem")}");
        Clear();
    }
}
