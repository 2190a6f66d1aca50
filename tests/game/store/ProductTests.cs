/*
 * Checks what the store's products cost, give and remember, from a double tap to a purchase made
 * under a wrong clock. Tests set the purse with Hold, buy through Purchase, and move time either
 * with Restart followed by Play, which also proves that the state was saved, or by writing to the
 * server clock directly. Most of the risk lies in dates: when a purchase limit starts afresh, and
 * how many days the gem delivery of LampOil still owes. Products and modules are fetched again
 * after a restart, since the earlier objects belong to the previous run.
 */
using Services;

namespace Tests.Store;

public sealed class ProductTests : StoreTest
{
    [Fact]
    public void A_purchase_takes_price_and_goods_once_however_often_it_is_tapped()
    {
        Play();
        int price = Price("WeekTickets"), tickets = Amount("SummonTicket"), more = Goods("WeekTickets", "SummonTicket");
        Hold("Gem", 3 * price);
        var pack = Product("WeekTickets");
        pack.Purchase();
        pack.Purchase();
        // The second tap comes before any time has passed and must be ignored: of three prices two
        // are left, and the count is 1.
        Assert.Equal((2 * price, tickets + more, 1), (Amount("Gem"), Amount("SummonTicket"), pack.PurchaseCount));
        Run(2);
        pack.Purchase();
        Run(2);
        pack.Purchase();
        // The fourth attempt fails on the limit of two, not on money, because one full price is
        // still in the purse.
        Assert.Equal((price, tickets + 2 * more, false), (Amount("Gem"), Amount("SummonTicket"), pack.IsPurchasable));
        Hold("Gem", 1);
        Product("WeekRunes").Purchase();
        Assert.Equal((1, 0), (Amount("Gem"), Product("WeekRunes").PurchaseCount));
        // The pairs read (sold out, too dear). With 1 gem both products are too dear, but the
        // limit is used up for WeekTickets alone. Filling the purse below must clear the second
        // value and leave the first.
        Assert.Equal([(true, true), (false, true)], new[] { pack, Product("WeekRunes") }.Select(static p => (Read(p, "IsSoldOut"), Read(p, "IsTooDear"))));
        Hold("Gem", 100_000);
        Assert.Equal([(true, false), (false, false)], new[] { pack, Product("WeekRunes") }.Select(static p => (Read(p, "IsSoldOut"), Read(p, "IsTooDear"))));

        Restart(FirstDay.AddDays(1));
        Play();
        Assert.Equal((2, tickets + 2 * more), (Product("WeekTickets").PurchaseCount, Amount("SummonTicket")));
        Restart(FirstDay.AddDays(7));
        Play();
        Assert.Equal(0, Product("WeekTickets").PurchaseCount);
    }

    [Fact]
    public void Gold_that_a_full_purse_would_lose_is_asked_about_before_the_gems_go()
    {
        Play();
        int price = Price("AwayGold");
        Hold("Gem", price);
        // With the purse at its maximum, any gold added would be lost, which is what triggers the
        // question.
        Hold("Gold", Currency.AmountMax);
        // Cancel has to come first: the gems cover one purchase, and Confirm spends them.
        foreach (var (answer, left) in new[] { ("Cancel", price), ("Confirm", 0) })
        {
            Product("AwayGold").Purchase();
            Run(0.5);
            Tap($"Answers/{answer}");
            Run(0.5);
            Assert.Equal(left, Amount("Gem"));
        }
    }

    [Fact]
    public void Nobody_is_sold_what_is_of_no_use_yet()
    {
        Play();
        Hold("Gem", 100_000);
        ProjectManager.I.UI.SetUnlock(UILockType.SkillLevelUp, false);
        string[] products = ["TrialPack", "WeekBooks", "NoAdverts"];
        foreach (string id in products) Product(id).Purchase();
        Assert.Equal(100_000, Amount("Gem"));
        // The pairs read (closed, offered). A closed product may still be on display, as the first
        // two are, while NoAdverts isn't even offered. The failed purchases above left the gems
        // untouched.
        Assert.Equal([(true, true), (true, true), (true, false)], products.Select(static id => (Read(Product(id), "IsClosed"), Product(id).IsOffered)));

        OpenForGood();
        ProjectManager.I.UI.SetUnlock(UILockType.SkillLevelUp, true);
        Assert.Equal([(false, true), (false, true), (false, true)], products.Select(static id => (Read(Product(id), "IsClosed"), Product(id).IsOffered)));
        Product("TrialPack").Purchase();
        Run(1);
        Assert.Equal((100_000 - Price("TrialPack"), true), (Amount("Gem"), StellanManager.I.Automation.IsTrialActive));

        // What has been unlocked stays so after the next start.
        Restart(FirstDay.AddDays(1));
        Play();
        Assert.DoesNotContain(products, static id => Read(Product(id), "IsClosed"));
    }

    /// <summary>
    /// Gives true for an entry that exists and holds the boolean true. A missing entry or a value
    /// of another type reads as false, so a false result alone doesn't prove that the entry exists.
    /// </summary>
    private static bool Read(ProductAssetInstance product, string entry) => product.Context.TryGetValue(entry, out object? found) && found is IProperty { Value: true };

    /// <summary>
    /// Each row gives the purchase day, the last day on which the purchase still counts, and the
    /// day on which the count is back to 0. Weeks begin on Monday: a purchase on Saturday, March 7
    /// is forgotten on March 9, but one on Sunday, March 8 holds through the following week until
    /// March 16. ArenaHero returns with the new month, LampOil after 30 days, and null means never.
    /// </summary>
    [Theory]
    [InlineData("DailyGems", "2026-03-02", "2026-03-02", "2026-03-03")]
    [InlineData("WeekTickets", "2026-03-04", "2026-03-08", "2026-03-09")]
    [InlineData("WeekTickets", "2026-03-07", "2026-03-08", "2026-03-09")]
    [InlineData("WeekTickets", "2026-03-08", "2026-03-15", "2026-03-16")]
    [InlineData("ArenaHero", "2026-12-15", "2026-12-31", "2027-01-01")]
    [InlineData("LampOil", "2026-03-02", "2026-03-31", "2026-04-01")]
    [InlineData("NoAdverts", "2026-03-02", "2029-03-02", null)]
    // If the clock was ahead at the purchase, the purchase counts as today's.
    [InlineData("DailyGems", "2029-01-01", "2026-03-02", "2026-03-03")]
    public void Comes_back_when_its_time_is_over(string id, string bought, string last, string? back)
    {
        Play();
        Hold("Gem", 100_000);
        Hold("Laurel", 100_000);
        OpenForGood();
        var product = Product(id);
        Set(bought);
        product.Purchase();
        Set(last);
        product.CheckReset();
        // On the last day one day remains. A product that never comes back reports 0.
        Assert.Equal((1, back == null ? 0 : 1), (product.PurchaseCount, product.DaysToReset));
        if (back == null) return;
        Set(back);
        product.CheckReset();
        Assert.Equal(0, product.PurchaseCount);
        // Moves the running game's clock to nine in the morning, UTC, without a restart. The
        // parsed date has no kind of its own, so it is marked as UTC before use.
        static void Set(string day) => ProjectManager.I.ServerTime.UtcNow = DateTime.SpecifyKind(DateTime.Parse(day, CultureInfo.InvariantCulture), DateTimeKind.Utc).AddHours(9);
    }

    /// <summary>
    /// Without a clock, the purchase would get the first of all dates. The gift could then be taken again, and the delivery would owe all
    /// its days.
    /// </summary>
    [Fact]
    public void Nothing_that_has_a_date_begins_before_the_clock_is_known()
    {
        // Two failed answers keep the clock unknown through Play and the first round of Buy, which
        // must change nothing. Run(12) then leaves enough time for a later request to succeed, and
        // the same calls work.
        for (int i = 0; i < 2; i++) Faults.FailNext(nameof(IBackendServer.GetServerTime), "503", "ETIMEDOUT");
        Play();
        Hold("Gem", 5000);
        Assert.False(ProjectManager.I.ServerTime.IsStarted);
        Buy();
        Assert.Equal((0, 0, 5000, false), (Product("DailyGems").PurchaseCount, Product("LampOil").PurchaseCount, Amount("Gem"), StellanManager.I.Buff.First.IsActive));
        Run(12);
        Buy();
        Assert.Equal((1, 1, true), (Product("DailyGems").PurchaseCount, Product("LampOil").PurchaseCount, StellanManager.I.Buff.First.IsActive));
        Assert.False(ProjectManager.I.Product.DaysSinceCollected(out _));
        TakeErrors();

        static void Buy()
        {
            Product("DailyGems").Purchase();
            Product("LampOil").Purchase();
            StellanManager.I.Buff.First.Invoke();
        }
    }

    [Fact]
    public void An_old_count_without_its_day_counts_from_today()
    {
        Play();
        Hold("Gem", 3000);
        Product("WeekTickets").Purchase();
        // Removes the saved day but leaves the count, so the next start finds a purchase without a
        // date. It must take the current day rather than drop the count or keep it for good.
        ProjectManager.I.Product.BackendData.DeleteItemKey("WeekTickets", "PurchaseDate");
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal((1, FirstDay.Date), (Product("WeekTickets").PurchaseCount, Product("WeekTickets").PurchaseDate));
        Restart(FirstDay.AddDays(7));
        Play();
        Assert.Equal(0, Product("WeekTickets").PurchaseCount);
    }

    /// <summary>At midnight, the game asks the server for the time and learns from the answer that a day has begun.</summary>
    [Fact]
    public void A_purchase_after_midnight_counts_for_the_new_week_alone()
    {
        Play();
        Hold("Gem", 2 * Price("WeekTickets"));
        Product("WeekTickets").Purchase();
        var monday = FirstDay.Date.AddDays(7);
        Restart(new DateTimeOffset(monday, TimeSpan.Zero).AddMinutes(-1));
        Play();
        var pack = Product("WeekTickets");
        // The first request for the time fails, so the game's clock passes midnight while the new
        // day isn't confirmed yet. That opens the gap in which the next purchase is made.
        Faults.FailNext(nameof(IBackendServer.GetServerTime), "503", "ETIMEDOUT");
        Until(() => ProjectManager.I.ServerTime.UtcNow > monday.AddSeconds(1), 90);
        Assert.Equal(1, pack.PurchaseCount);
        pack.Purchase();
        Run(10);
        // The old week's purchase is gone and the one made in the gap is kept. A count of 2 would
        // mean that the old week still counted, and 0 that the new purchase was wiped by the
        // reset.
        Assert.Equal((1, true), (pack.PurchaseCount, pack.IsPurchasable));
        TakeErrors();
    }

    [Fact]
    public void An_advert_that_runs_at_midnight_counts_for_the_day_on_which_it_ends()
    {
        var midnight = FirstDay.Date.AddDays(1);
        Restart(new DateTimeOffset(midnight, TimeSpan.Zero).AddMinutes(-1));
        Play();
        // Starts the advert within the last three seconds of the day, so that it ends after
        // midnight. If its start set the date, the product would be purchasable again at once.
        Until(() => ProjectManager.I.ServerTime.UtcNow > midnight.AddSeconds(-3), 90);
        Product("DailyTicket").Purchase();
        Run(12);
        Assert.Equal((midnight, false), (Product("DailyTicket").PurchaseDate, Product("DailyTicket").IsPurchasable));
    }

    [Fact]
    public void What_begins_anew_with_each_event_does_so_while_the_game_runs()
    {
        var asset = Content.Get<ProductAsset>("TrialPack");
        // The asset outlives Restart, so the change must be made before the game starts and undone
        // in the finally block, or later tests would see it.
        asset.version = "Version_Event";
        try
        {
            // Two minutes before the month ends, so the next event begins within the wait of 300
            // below.
            Restart(new DateTimeOffset(2026, 3, 31, 23, 58, 0, TimeSpan.Zero));
            Play();
            Hold("Gem", Price("TrialPack"));
            OpenForGood();
            var pack = Product("TrialPack");
            pack.Purchase();
            Assert.False(pack.IsPurchasable);
            // The fair's shelves don't sell it again before this event ends, but during the next one.
            Hold("FairToken", 1000);
            var rune = Product("FairRunes");
            while (rune.IsPurchasable) rune.Purchase();
            Assert.False(Read(rune, "IsBackLater"));
            var heard = Hear<NextEventBegun>();
            // Closes whatever page is in front, except UIToursWindow, until the event is
            // announced. The listener is set up before the wait so that the message can't be
            // missed.
            Until(() =>
            {
                if (ProjectManager.I.UI.TargetEscape is { } page and not UIToursWindow) page.Escape();
                return heard.Count > 0;
            }, 300);
            Assert.Equal((true, true), (pack.IsPurchasable, Read(rune, "IsBackLater")));
        }
        finally
        {
            asset.version = "0";
        }
    }

    [Fact]
    public void An_advert_brings_its_product_once_and_nothing_without_its_end()
    {
        Play();
        int tickets = Amount("SummonTicket");
        var product = Product("DailyTicket");
        product.Purchase();
        product.Purchase();
        Run(3);
        Popup<UIAdvertPopup>().OnExitClick();
        Run(0.5);
        Popup<UIConfirmPopup>().OnConfirmButtonClick();
        // Leaves the abandoned advert time in which it could still have paid. Nothing may arrive,
        // and the product must stay open for the full advert that follows.
        Run(8);
        Assert.Equal((tickets, 0), (Amount("SummonTicket"), product.PurchaseCount));
        product.Purchase();
        Run(12);
        Assert.Equal((tickets + Goods("DailyTicket", "SummonTicket"), 1), (Amount("SummonTicket"), product.PurchaseCount));
    }

    [Fact]
    public void The_delivery_pays_for_each_day_and_a_new_one_first_pays_what_the_old_one_owes()
    {
        Play();
        int gems = 2 * Price("LampOil"), daily = SettingHub.I.Product.gemDeliveryAmount;
        Hold("Gem", gems);
        var module = ProjectManager.I.Product;
        Product("LampOil").Purchase();
        module.GrantDeliveredGem();
        // Nothing is due on the day of purchase; payment starts the day after. The variable gems
        // is updated inside the assertions and carries the expected balance from step to step.
        Assert.Equal((gems -= Price("LampOil"), false), (Amount("Gem"), module.DaysSinceCollected(out _)));
        Restart(FirstDay.AddDays(3));
        Play();
        module = ProjectManager.I.Product;
        module.GrantDeliveredGem();
        module.GrantDeliveredGem();
        // Three days have passed, so three are paid, although the grant is called twice. Of the 30
        // days, 27 remain.
        Assert.Equal((gems += 3 * daily, true, 27), (Amount("Gem"), module.DaysBeforeExpire(out int left), left));
        Restart(FirstDay.AddDays(45));
        Play();
        module = ProjectManager.I.Product;
        // By day 45 the delivery has run out, but the 27 unpaid days are still owed. Buying again
        // pays them before the new delivery starts, so no debt is left afterwards.
        Assert.Equal((false, true), (module.IsDeliveryActive, module.DaysSinceCollected(out int owed)));
        Assert.Equal(27, owed);
        Product("LampOil").Purchase();
        Assert.Equal((gems + 27 * daily - Price("LampOil"), false), (Amount("Gem"), module.DaysSinceCollected(out _)));
    }

    [Fact]
    public void A_damaged_count_of_the_deliverys_days_takes_no_gems_away()
    {
        Play();
        Hold("Gem", Price("LampOil") + 100);
        Product("LampOil").Purchase();
        // Taken at face value, this count would make more than 30 million days due, and
        // multiplying that by the daily amount could overflow an int. Exactly one day must be paid
        // instead.
        ProjectManager.I.Product.BackendData.SetItemInt("Product", "GemDaysPaid", -30_000_000);
        Restart(FirstDay.AddDays(1));
        Play();
        ProjectManager.I.Product.GrantDeliveredGem();
        Assert.Equal(100 + SettingHub.I.Product.gemDeliveryAmount, Amount("Gem"));
    }

    /// <summary>
    /// A step is "day:payments", with days counted from FirstDay, and "-" starts the game without
    /// collecting. A delivery never pays more than 30 days in all. In the third row 10 days are
    /// paid under the fast clock; on day 2 the delivery is dated anew with those 10 kept, so day 12
    /// pays nothing, day 13 pays 1, day 31 pays 18 and day 32 the last one.
    /// </summary>
    [Theory]
    [InlineData(0, "29:29 0:0 1.1:0 3:0 29:0 30:1 31:0")]
    [InlineData(0, "400:30 0:0 1.1:0 30:0")]
    // These were bought while the clock was ahead. The right clock is believed on its second day.
    [InlineData(300, "310:10 1:0 2:0 3:0 12:0 13:1 31:18 32:1 33:0")]
    [InlineData(300, "400:- 1:- 2:- 3:1 32:29 33:0")]
    public void A_clock_that_was_ahead_neither_pays_a_day_of_the_delivery_twice_nor_keeps_one_back(int bought, string days)
    {
        Play();
        Restart(FirstDay.AddDays(bought));
        Play();
        Hold("Gem", Price("LampOil"));
        Product("LampOil").Purchase();
        foreach (string[] step in days.Split(' ').Select(static d => d.Split(':')))
        {
            Restart(FirstDay.AddDays(double.Parse(step[0], CultureInfo.InvariantCulture)));
            Play();
            if (step[1] == "-") continue;
            int before = Amount("Gem");
            ProjectManager.I.Product.GrantDeliveredGem();
            // The day stands on both sides so that a failure names the step it happened in.
            Assert.Equal((step[0], int.Parse(step[1], CultureInfo.InvariantCulture) * SettingHub.I.Product.gemDeliveryAmount), (step[0], Amount("Gem") - before));
        }
    }

    [Fact]
    public void Packs_for_artifacts_are_marked_until_somebody_has_looked_at_them()
    {
        Play();
        SettingHub.I.UI.OpenStoreWindow();
        Run(0.5);
        Tap("Tabs/Week");
        Tap("Kinds/Lasting");
        Assert.NotNull(World.Find("Relics/Open/Mark"));
        Tap("Relics/Open/Button");
        Run(0.5);
        Assert.Null(World.Find("Relics/Open/Mark"));
    }

    [Fact]
    public void What_changes_the_game_for_good_does_so_at_once_and_after_a_restart()
    {
        Play();
        Hold("Gem", Price("NoAdverts") + Price("TrialPack"));
        OpenForGood();
        var level = Pass("AccountPass").Levels[0];
        Hold("AccountLevel", 5);
        Run(0.1);
        // At first the special reward isn't available, as it would cost an advert. Buying
        // NoAdverts must open it on this same level object, without a restart.
        Assert.Equal((true, false), (level.IsNormalRewardAvailable, level.IsSpecialRewardAvailable));
        Product("NoAdverts").Purchase();
        Product("TrialPack").Purchase();
        Run(1);
        SettingHub.I.UI.OpenStoreWindow();
        Run(0.5);
        Assert.Equal((false, true), (World.Find("Watch/Face/Text") != null, World.Find("Watch/Face/Free") != null));
        Assert.Equal((0, true, true), (Amount("Gem"), ProjectManager.I.Advertisement.IsAdvertisementFree, level.IsSpecialRewardAvailable));
        // A trial that would have asked for an advert doesn't show one either.
        Hold("SanctumKey", 0);
        // With no normal key and one advert key, the trial would have to be paid for with an
        // advert, which is the case to be tested here.
        Hold("SanctumAdKey", 1);
        Screens.OpenTrialDetailDisplay("SanctumStage", 0);
        Run(0.5);
        World.Find<UITrialDetailDisplay>()!.AutoFill();
        Run(0.5);
        Assert.Equal((false, true), (World.Find("Price/Advert/Play") != null, World.Find("Price/Advert/Gift") != null));
        Restart(FirstDay.AddDays(1));
        Play();
        Assert.Equal((true, true), (ProjectManager.I.Advertisement.IsAdvertisementFree, StellanManager.I.Automation.IsTrialOwned));
    }

    [Fact]
    public void A_place_where_all_was_bought_shows_what_the_next_quest_opens()
    {
        Play();
        Hold("Gem", 100_000);
        Finish("UnlockAutoTrials");
        SettingHub.I.UI.OpenStoreWindow();
        Run(0.5);
        Product("TrialPack").Purchase();
        Run(1);
        // TrialPack was the one product open here, so the place has nothing to show until the next
        // quest is finished. NoAdverts must then appear in the window that is already open.
        Assert.Null(World.Find("ForGood/Adverts"));
        Finish("FirstAdvert");
        Run(0.1);
        Assert.NotNull(World.Find("ForGood/Adverts"));
        Product("NoAdverts").Purchase();
        Run(1);
        Finish("FirstMine");
        // Once both products are bought, finishing a further quest brings nothing new, and the
        // whole section is gone.
        Assert.Null(World.Find("ForGood"));
    }
}
