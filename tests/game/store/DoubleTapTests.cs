namespace Tests.Store;

/// <summary>Checks what happens if the player taps twice where he meant to tap once.</summary>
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
        Twice("Gift/Pay/Take", Goods("DailyGems", "Gem"));
        Tap("Tabs/Week");
        Twice("Rows/Smith/Pay/Can", -Price("WeekSmith"));
        Twice("Rows/Essence/Pay/Can", -Price("WeekEssence"));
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

    [Fact]
    public void What_slides_into_the_place_of_what_was_bought_is_not_bought_too_and_asks_before_many_gems_go()
    {
        Play();
        int left = 20_000;
        Hold("Gem", left);
        ProjectManager.I.UI.UnlockAll();
        OpenForGood();
        SettingHub.I.UI.OpenStoreWindow();
        Run(1);
        Tap("Tabs/Week");
        Tap("Kinds/Lasting");
        Run(0.5);
        var place = Pointer.FindPoint(World.Find("Once/Trials/Pay/Can")!)!.Value;
        Tools.Data.Save(GemQuestion.GoodsKey, true);
        for (int i = 0; i < 3; i++) Click(place, 0.15);
        Tools.Data.Save(GemQuestion.GoodsKey, false);
        Run(1);
        left -= Price("TrialPack");
        foreach (var (answer, price) in new[] { ("Cancel", 0), ("Confirm", Price("NoAdverts")) })
        {
            Click(place, 1);
            Tap($"Answers/{answer}");
            Run(1);
            left -= price;
            Assert.InRange(Amount("Gem"), left, left + 40);
        }
    }

    [Fact]
    public void A_double_click_calls_one_hero_however_quick_it_is()
    {
        Play();
        ProjectManager.I.UI.UnlockAll();
        SettingHub.I.UI.OpenShrineWindow();
        Run(1);
        for (int frames = 1; frames < 9; frames++)
        {
            int left = frames % 2;
            Hold("SummonTicket", left + 1);
            Hold("Gem", 5000);
            Run(0.5);
            var call = World.Find("Paper/Heroes/Buttons/One/On")!;
            Assert.True(Pointer.Tap(call));
            for (int i = 0; i < frames; i++) Run();
            Pointer.Tap(call);
            Run(1);
            Assert.Equal((left, null), (Amount("SummonTicket"), World.Find<UIConfirmPopup>()));
            Until(static () =>
            {
                World.Find<UISummonDisplay>()?.Escape();
                Run(0.3);
                return World.Find<UISummonDisplay>() == null;
            });
            Clear();
        }
    }

    [Theory]
    [InlineData(0.3)]
    [InlineData(0.6)]
    [InlineData(1)]
    public void An_impatient_hand_answers_no_question_that_opens_right_under_it(double pause)
    {
        Play();
        Hold("Gem", 5000);
        var gem = CurrencyFactory.Instance.Definitions["Gem"];
        int bought = 0;
        Ask();
        Run(2);
        var yes = Pointer.FindPoint(World.Find("Answers/Confirm")!)!.Value;
        Tap("Answers/Cancel");
        Run(2);
        Click(yes, 0);
        Ask();
        for (int i = 0; i < 5; i++)
        {
            Run(pause);
            Click(yes, 0);
        }
        Assert.Equal(0, bought);
        Assert.True(Popup<UIConfirmPopup>().confirm!.Alpha < 1, "nothing shows that it waits");
        Run(1.6);
        Assert.Equal(1, Popup<UIConfirmPopup>().confirm!.Alpha);
        Click(yes, 0.5);
        Assert.Equal(1, bought);

        void Ask() => GemQuestion.Ask("Soup", gem, 300, () => bought++);
    }

    /// <summary>The same place takes the price, closes the list of goods and would take the price again.</summary>
    [Fact]
    public void Whoever_clicks_on_through_the_goods_buys_them_once()
    {
        Play();
        ProjectManager.I.UI.UnlockAll();
        Hold("Laurel", 200);
        SettingHub.I.UI.OpenArenaStorePopup();
        Run(1);
        ClickOn("Goods/Armour/Pay/Can");
        Assert.Equal(200 - Price("ArenaArmour"), Amount("Laurel"));

        Finish("FirstAdvert");
        Hold("SanctumAdKey", 5);
        GameStageFactory.Instance.Instances["SanctumStage"].SetLevelCleared(0, false);
        SettingHub.I.UI.OpenSectorInstantClearAdvertisementPopup(SectorType.Sanctum, GameStageFactory.Instance.Definitions["SanctumStage"], 0);
        Run(1);
        ClickOn("Window/Pay/Can");
        Assert.Equal(4, Amount("SanctumAdKey"));

        static void ClickOn(string name)
        {
            var place = Pointer.FindPoint(World.Find(name)!)!.Value;
            for (int i = 0; i < 40; i++) Click(place, 0.45);
        }
    }

    /// <summary>Clicks there are meant for what lies behind the page.</summary>
    [Fact]
    public void Nothing_is_bought_on_a_page_that_closes()
    {
        Play();
        ProjectManager.I.UI.UnlockAll();
        Hold("Gem", 5000);
        SettingHub.I.UI.OpenLootPopup();
        Run(1);
        Popup<UILootDisplay>().OnExitClick();
        Run(0.05);
        Assert.True(Pointer.Tap(World.Find("One/Can")!));
        Run(1);
        Assert.Equal((5000, null), (Amount("Gem"), World.Find<UIFindDisplay>()));
    }

    [Fact]
    public void Tokens_are_exchanged_once()
    {
        Play();
        ProjectManager.I.UI.UnlockAll();
        SettingHub.I.UI.OpenShrineWindow();
        Run(1);
        Tap("WishesTab");
        Tap("Wishes/Parts/ExchangeTab");
        Hold("Mileage", 100);
        Run(0.5);
        Twice("Exchange/Take", -20, currency: "Mileage");
    }

    private static void Click(Vector2 place, double seconds)
    {
        InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = place });
        InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = place });
        Run(seconds);
    }

    private static void Twice(string name, int price, double seconds = 1, string currency = "Gem")
    {
        int before = Amount(currency);
        Tap(name);
        if (World.Find(name) is { } again) Pointer.Tap(again);
        Run(seconds);
        if (World.Find("Answers/Confirm") is { } confirm)
        {
            Assert.Equal(before, Amount(currency));
            Tap("Answers/Confirm");
            if (confirm.IsActive) Pointer.Tap(confirm);
            Run(seconds);
        }
        // The lanes may win a few gems meanwhile.
        Assert.True(Amount(currency) - before - price is >= 0 and < 20, $"{name}: {before} became {Amount(currency)}");
        Clear();
    }
}
