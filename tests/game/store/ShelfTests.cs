/*
 * Plays the whole game and checks how market shelves, the stall and the loot box draw, sell and
 * describe their goods. Tests call Play first, set the purse with Hold, then act either on the
 * collections behind ProjectManager.I.Market or through popups with Tap and Invoke. Run lets game
 * time pass, so that popups, adverts and clock checks can react before the next assertion. State
 * lives in the singletons of the running game; Restart sets the clock and leaves saved data to be
 * read by the following Play, so collections and goods taken before it belong to the former run.
 */
using Scenes.Game;

namespace Tests.Store;

public sealed class ShelfTests : StoreTest
{
    /// <summary>
    /// Evaluated on each use, so that after Restart and Play it gives the collection of the running
    /// game instead of one kept from before.
    /// </summary>
    private static MarketProductCollectionAssetInstance Shelf => ProjectManager.I.Market.LoftCollection!;

    [Fact]
    public void A_good_is_sold_once_and_stays_sold_until_new_ones_come()
    {
        Play();
        Hold("Gem", 1000);
        // A new player starts with four goods and a free draw waiting. ResetProducts uses that
        // draw up, and two adverts remain for further ones.
        Assert.Equal((4, true, true), (Shelf.products.Count, Shelf.IsResettable, Shelf.HasAlert));
        Shelf.ResetProducts();
        Assert.Equal((false, 2), (Shelf.IsResettable, Shelf.AdvertisementCount));
        // A good with a currency price can be bought on the spot; one paid with an advert would
        // need time to run before it counts as purchased.
        var good = Shelf.products.Last(static p => p.Payment is CurrencyMarketPayment);
        good.Invoke(null, null);
        Assert.Equal(1000 - good.Payment.Amount, Amount("Gem"));
        Assert.Equal([good], Shelf.products.Where(static p => p.IsPurchased));
        // The ids are copied into an array before the restart, because Shelf gives another run's
        // products afterwards.
        string[] ids = [.. Shelf.products.Select(static p => p.Id)];

        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal(ids, Shelf.products.Select(static p => p.Id));
        // The old good serves just for its index here, which points to the same slot in the
        // restored shelf.
        Assert.Equal((true, false), (Shelf.products[good.index].IsPurchased, Shelf.IsResettable));
        // A new draw before the usual time changes only the goods.
        var until = Shelf.ResetTime;
        Shelf.ResetProducts();
        // The draw at one hour clears the purchase mark but must not push the reset time back or
        // use up an advert. That is why a free draw is due at nine hours, although the last draw
        // was eight hours before.
        Assert.Equal((until, false, 2), (Shelf.ResetTime, Shelf.products[good.index].IsPurchased, Shelf.AdvertisementCount));
        Restart(FirstDay.AddHours(9));
        Play();
        Run(0.1);
        Assert.True(Shelf.IsResettable);
    }

    [Fact]
    public void The_open_shelf_needs_no_mark_and_the_others_do()
    {
        Play();
        var (loft, pub) = (ProjectManager.I.Market.LoftCollection!, ProjectManager.I.Market.PubCollection!);
        Restart(FirstDay.AddHours(1));
        Play();
        (loft, pub) = (ProjectManager.I.Market.LoftCollection!, ProjectManager.I.Market.PubCollection!);
        // Uses up the free draw of both shelves and toggles their marks, so that a mark seen at
        // the end comes from the time that passes below.
        foreach (var shelf in new[] { loft, pub })
        {
            shelf.ResetProducts();
            shelf.ToggleAlert();
        }
        SettingHub.I.UI.OpenPubPopup();
        Run(0.5);
        // Moves the clock without a restart, since the pub popup has to stay open. Both shelves
        // then fall due, but the pub is on screen and gets no mark.
        ProjectManager.I.ServerTime.UtcNow = ProjectManager.I.ServerTime.UtcNow.AddHours(13);
        Run(0.1);
        Assert.Equal((true, true, true, false), (loft.IsResettable, pub.IsResettable, loft.HasAlert, pub.HasAlert));
    }

    [Theory]
    [InlineData(DeviceLanguage.English)]
    [InlineData(DeviceLanguage.Korean)]
    public void A_hero_on_a_shelf_says_what_he_leaves_whom_the_player_has_already(DeviceLanguage language)
    {
        Play();
        Localization.Language = language;
        foreach (var good in SettingHub.I.Market.pubCollection!.products)
        {
            // Skips goods that aren't heroes, as they have no echoes to foresee.
            if (good.merchandiseData is not CharacterMarketMerchandiseData { characterDefinition: var hero, grade: var grade }) continue;
            // The hero must be owned before the description is read, because the text tells what
            // comes in place of a second copy.
            GameScene.Own(hero.Id);
            string text = Localization.Get(good.descriptionKey);
            Assert.Contains($"{Echoes.Foresee(hero, grade)!.Value.Amount}", text);
            // The player now has all echoes that can ever be used.
            CurrencyFactory.Instance.Instances[hero.CurrencyEquivalent!.Id].SetAmount(100_000);
            // The text was read before the echoes were filled up, while Foresee is asked again
            // afterwards. The description must therefore already name the currency that is given
            // once echoes are of no more use. Case is ignored, as a name may be written
            // differently within a sentence.
            Assert.Contains(Localization.Get(Echoes.Foresee(hero, grade)!.Value.Currency.Definition.NameKey), text, StringComparison.OrdinalIgnoreCase);
        }
    }

    [Fact]
    public void A_stall_names_what_comes_instead_of_a_hero_whom_the_player_has_already()
    {
        Play();
        Hold("Laurel", 1000);
        // Single also demands that the product rewards exactly one hero, on whom the rest of the
        // test relies.
        var hero = Product("ArenaHero").Reward.CharacterData.Keys.Single();
        Screens.OpenArenaStorePopup();
        Run(1);
        Assert.Equal((Localization.Get(hero.NameKey), Localization.Get(hero.NameKey)), Read());
        // The hero is gained while the store is open, so the stall has to refresh itself within
        // the next second.
        GameScene.Own(hero.Id);
        Run(1);
        // Both texts are read before the purchase, so they are a promise. It is compared below
        // with the amount that really arrives, not with a number from the content files.
        var (name, tip) = Read();
        int before = Amount(hero.CurrencyEquivalent!.Id);
        Tap("Hero/Pay/Can");
        Run(1);
        string given = CurrencyWords.Write(hero.CurrencyEquivalent, Amount(hero.CurrencyEquivalent.Id) - before);
        Assert.Equal((given, Localization.Get("Shrine.Featured.Again", given)), (name, tip));

        static (string, string?) Read() => (World.Find("Goods/Hero/Name")!.Get<Label>()!.Text, PictureWords.Of(World.Find("Goods/Hero/Goods/Goods/Hero/Face")!.Get<Image>()!));
    }

    /// <summary>
    /// The look of a price depends on what the player has. If the player can't hold more of the goods, a question comes before anything is
    /// paid.
    /// </summary>
    [Fact]
    public void A_price_that_can_not_be_paid_looks_so_and_no_price_is_taken_for_goods_that_do_not_fit()
    {
        Play();
        Hold("Gem", 0);
        SettingHub.I.UI.OpenOrePopup();
        Run(0.5);
        // The price has to be in a currency, or holding more or less of Gem would not change the
        // look of the button.
        var place = World.FindAll<UIMarketPopupItemController>().First(static p => p.product!.Payment is CurrencyMarketPayment);
        var goods = (CurrencyMarketMerchandise)place.product!.Merchandise;
        var button = (UIMarketPopupCurrencyInvokeButton)place.buttons[0];
        Assert.Equal((false, true, false), Look());
        Hold("Gem", 1000);
        Assert.Equal((true, false, false), Look());
        // A full purse of the goods brings up the question. Cancel must leave all 1000 Gem, and
        // Confirm takes the price once.
        Hold(goods.Definition.Id, Currency.AmountMax);
        foreach (var (answer, left) in new[] { ("Cancel", 1000), ("Confirm", 1000 - place.product.Payment.Amount) })
        {
            place.Invoke();
            Run(0.5);
            Tap($"Answers/{answer}");
            Run(0.5);
            Assert.Equal(left, Amount("Gem"));
        }
        Assert.Equal((false, false, true), Look());

        (bool, bool, bool) Look() => (button.enabledWrap!.ActiveSelf, button.dearWrap!.ActiveSelf, button.disabledWrap!.ActiveSelf);
    }

    [Fact]
    public void Nobody_pays_for_new_goods_that_have_just_come_for_nothing_and_what_is_paid_counts_for_the_quest()
    {
        Play();
        Hold("Gem", 1000);
        SettingHub.I.UI.OpenLoftPopup();
        Run(0.5);
        Tap("New/Redraw");
        Run(0.5);
        Assert.True(Shelf.IsResettable);
        // Calls the paid way while a free draw is still due. The free draw must be taken instead,
        // so the 1000 Gem stay and IsResettable turns false.
        World.Find<UIMarketResetPopup>()!.OnCurrencyReset();
        Run(0.5);
        Assert.Equal((1000, false), (Amount("Gem"), Shelf.IsResettable));
        Tap("New/Redraw");
        Run(0.5);
        Assert.All(Popup<UIMarketResetPopup>().advertisementCounters, static c => Assert.Equal("2/2", c.Text));
        Tap("Ways/Pay/Can");
        Run(0.5);
        // The quest value equals one resetCost, which shows that the free draw before it added
        // nothing.
        Assert.Equal((1000 - Shelf.resetCost, Shelf.resetCost), (Amount("Gem"), StellanManager.I.Quest["GrowLoftGems"].Core.CurrentValue));
    }

    [Fact]
    public void An_advert_for_new_goods_leaves_those_that_come_for_nothing_meanwhile()
    {
        Play();
        // Uses up the free draw first, so that an advert is a sensible way to new goods.
        Shelf.ResetProducts();
        SettingHub.I.UI.OpenLoftPopup();
        Run(0.5);
        Tap("New/Redraw");
        Run(0.5);
        World.Find<UIMarketResetPopup>()!.OnAdvertisementReset();
        Run(2);
        // The free draw falls due two seconds into the advert. When the advert ends, the popup is
        // gone and one of the two adverts is used, yet the free draw is still there for the
        // player.
        ProjectManager.I.ServerTime.UtcNow = Shelf.ResetTime;
        Run(12);
        Assert.Equal((null, 1, true), (World.Find<UIMarketResetPopup>(), Shelf.AdvertisementCount, Shelf.IsResettable));
    }

    [Fact]
    public void An_advert_pays_for_no_good_that_has_gone_meanwhile()
    {
        Play();
        int tickets = Amount("SummonTicket");
        var good = Content.Get<MarketProductAsset>("TicketOfTheDay").GetScript();
        // The good gets data of its own, apart from the shelf in the game, so slot 0 can be
        // checked without other goods interfering. Initialize has to come before Reset and Invoke,
        // which work on that slot.
        var data = new MarketProductCollectionData(MarketProductType.Loft, "LoftShelf");
        good.Initialize(data, 0);
        good.Reset();
        good.Invoke(null, null);
        Run(2);
        // Takes the good away while its advert still runs. The end of the advert must then neither
        // give a ticket nor mark slot 0 as purchased.
        good.Deinitialize();
        Run(8);
        Assert.Equal((tickets, false), (Amount("SummonTicket"), data.IsPurchased(0)));
    }

    [Fact]
    public void A_clock_that_was_ahead_delays_new_goods_by_one_interval_at_most()
    {
        Play();
        Restart(FirstDay.AddYears(2));
        Play();
        // Drawing with the clock two years ahead saves a reset time that far in the future. Back
        // at the first day, the wait must shrink to one interval of eight hours; the lower bound
        // of 7.9 makes sure that it isn't dropped altogether.
        Shelf.ResetProducts();
        Restart(FirstDay.AddHours(1));
        Play();
        Run(0.1);
        Assert.InRange(Shelf.TimeLeft.TotalHours, 7.9, 8);
    }

    [Fact]
    public void Whoever_pays_for_ten_finds_gets_ten_and_may_open_the_box_again()
    {
        Play();
        Hold("Gem", 900);
        Tools.Data.Save(GemQuestion.GoodsKey, true);
        // Listening has to start before the first purchase, as the signals are counted for both
        // rounds.
        var (bought, paid) = (Hear<MarketPurchaseComplete>(), Hear<MarketPaymentComplete>());
        Screens.OpenLootPopup();
        Run(0.5);
        var ten = World.FindAll<UILootPopupItem>().Find(static i => i.index == 1)!;
        int before = Finds();
        for (int times = 1; times <= 2; times++)
        {
            // The second call stands for a hasty double press. It must not buy again: 900 Gem
            // become 450 after the first round and 0 after the second.
            ten.Invoke();
            ten.Invoke();
            Run(5);
            // Closes the reward screens, so that the next round starts from the open box.
            Clear();
            Run(1);
            Assert.Equal((900 - 450 * times, 10 * times), (Amount("Gem"), Finds() - before));
        }
        Assert.Equal([10, 10], bought.Select(static b => b.amount));
        Assert.Equal([450, 450], paid.Select(static p => p.amount));

        // Converts balances to finds by dividing each currency by the amount one find gives. With
        // 30 held and 10 per find, that makes 3.
        int Finds() => ten.collection.products.Select(static p => (CurrencyMarketGoodData)p.goodData).Sum(static g => Amount(g.currencyDefinition.Id) / g.currencyAmount);
    }

    [Fact]
    public void Draws_follow_their_weights()
    {
        Play();
        const int Draws = 100_000;
        var shelf = Shelf.ProductAssets;
        // The shelf is drawn from one at a time and the box in a single call, so both ways of
        // drawing are measured.
        Check(shelf, static p => p.probability, [.. Enumerable.Range(0, Draws).Select(static _ => Shelf.DrawOne())]);
        var box = Content.Get<MarketLootCollectionAsset>("LootBox");
        Check(box.products, static p => p.probability, box.GetRandomLoots(Draws));

        static void Check<T>(IReadOnlyList<T> all, Func<T, float> weightOf, T[] drawn) where T : class
        {
            float total = all.Sum(weightOf);
            // Items are compared by reference, so equal-looking entries count apart. With 100,000
            // draws the standard deviation of a share is at most about 0.0016, and 0.006 leaves
            // more than three of them on either side.
            foreach (var item in all) Assert.Equal(weightOf(item) / total, drawn.Count(d => d == item) / (double)Draws, 0.006);
        }
    }
}
