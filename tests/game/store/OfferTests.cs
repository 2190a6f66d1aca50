using Scenes.Game;

namespace Tests.Store;

public sealed class OfferTests : StoreTest
{
    [Fact]
    public void An_offer_runs_for_its_time_and_goes_with_its_product()
    {
        Play();
        Hold("Gem", 2000);
        var offer = Offer("Host");
        offer.Validate();
        offer.Validate();
        Assert.Equal((true, 1, 24), (offer.IsActive, offer.InvokeCount, (int)Math.Round(offer.TimeLeft.TotalHours)));
        Restart(FirstDay.AddHours(5));
        Play();
        offer = Offer("Host");
        Assert.Equal((true, 19), (offer.IsActive, (int)Math.Round(offer.TimeLeft.TotalHours)));
        offer.Product!.Purchase();
        Assert.Equal((false, 0, 2000 - Price(offer.Product.AssetID)), (offer.IsActive, offer.ShowCount, Amount("Gem")));

        Offer("Smith").Validate();
        Restart(FirstDay.AddHours(40));
        Play();
        Assert.Equal((false, 1), (Offer("Smith").IsActive, Offer("Smith").ShowCount));
    }

    /// <summary>This is true for players who can't pay for the offer, and for those who have just seen another one.</summary>
    [Fact]
    public void Each_offer_that_begins_opens_by_itself_as_soon_as_home_is_free()
    {
        Play();
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(45, false);
        Restart(FirstDay.AddDays(1));
        Play();
        Hold("Gem", 0);
        UntilOpen<UIPopupDetailPopup>();
        var daily = Assert.Single(DataHub.Popups, static p => p.IsActive);
        Assert.Equal(daily.ID, Popup<UIPopupDetailPopup>().Registry.assetInstanceID);
        Run(1);
        Popup<UIPopupDetailPopup>().OnExitClick();
        Offer("BramRises").Validate();
        Run(3);
        Assert.Equal(Offer("BramRises").ID, Popup<UIPopupDetailPopup>().Registry.assetInstanceID);
    }

    [Fact]
    public void An_offer_covers_neither_another_page_nor_the_fight_against_a_boss()
    {
        Play();
        SettingHub.I.UI.OpenTourDetailPopup(GameSlotFactory.Instance.Instances["Lane0"], UITourDetailDisplay.Layout.HidePartySelectButton);
        Offer("Night").Validate();
        Run(90);
        Assert.Null(World.Find<UIPopupDetailPopup>());
        GameScene.Send("Lane0", "WhisperMeadow", 5, "Bram");
        Tap("Header/Close");
        Until(static () =>
        {
            Assert.False(HardFight.IsOnAnywhere && World.Find<UIPopupDetailPopup>() != null);
            return !HardFight.IsOnAnywhere;
        }, 100);
        // The lane says for a while what the party needs.
        Touch();
        Until(static () => World.Find<UIPopupDetailPopup>() != null, 30);
    }

    [Fact]
    public void An_offer_waits_while_the_pointer_moves_to_a_button()
    {
        Play();
        Hold("Gem", 2000);
        Offer("Night").Validate();
        var button = Pointer.FindPoint(World.Find<UIToursWindow>()!.Owner.AllBelow<Button>(false)[0].Owner)!.Value;
        for (int i = 0; i < 40; i++)
        {
            InputQueue.Post(new InputEvent(InputKind.PointerMoved) { Position = button with { X = button.X + i % 2 } });
            Run(0.5);
        }
        Assert.Null(World.Find<UIPopupDetailPopup>());
        UntilOpen<UIPopupDetailPopup>();
    }

    [Fact]
    public void Whoever_clicks_where_an_offer_has_just_opened_buys_nothing()
    {
        Play();
        Hold("Gem", 2000);
        Offer("Night").Validate();
        Until(static () => World.Find<UIPopupDetailPopup>() != null);
        for (int i = 0; i < 10; i++)
        {
            if (Pointer.FindPoint(World.Find("Product/Pay")!) is { } price)
                foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = price });
            Run(0.1);
        }
        Assert.Equal(2000, Amount("Gem"));
        // The offer has opened by itself, so that it asks even about few gems. It doesn't if the player opens it.
        Assert.InRange(Price(Offer("Night").Product!.AssetID), 1, 299);
        Tap("Window/Product/Pay");
        Run(0.5);
        Assert.Equal(2000, Amount("Gem"));
        Tap("Answers/Cancel");
        Run(0.5);
        Popup<UIPopupDetailPopup>().OnExitClick();
        Run(1);
        Offer("Night").OpenPopup();
        Run(2);
        Tap("Window/Product/Pay");
        Until(static () => Amount("Gem") < 2000);
    }

    /// <summary>
    /// Offers claim to cost 30% less than usual, which refers to the lowest price on the shelves and in packs on any day. Packs make no
    /// claim, but must never cost more than their contents would, not even on a lucky day.
    /// </summary>
    [Fact]
    public void Offers_are_as_much_cheaper_as_they_say_and_packs_are_never_dearer_than_their_goods()
    {
        Play();
        var (usual, lucky) = (FindPrices(static good => !good.isLucky), FindPrices(static _ => true));
        ProductAsset[] packs = [.. ((string[])["WeekTickets", "WeekEssence", "WeekSmith", "WeekBooks", "WeekShards", "WeekRunes", "WeekRelics"]).Select(static p => Product(p).Asset)];
        foreach (var pack in packs) Assert.True(Price(pack.Id) <= Worth(pack, lucky), $"{pack.Id} is worth {Worth(pack, lucky)}");
        var least = new Dictionary<string, double>(usual);
        // In a pack, each thing counts as reduced in price by the same percentage as the whole pack.
        foreach (var pack in packs)
            foreach (var (thing, _) in pack.rewardData.currencyData) least[thing.Id] = Math.Min(least[thing.Id], usual[thing.Id] * Price(pack.Id) / Worth(pack, usual));
        foreach (var offer in DataHub.Popups.Select(static o => o.Product!.Asset)) Assert.True(Price(offer.Id) <= Worth(offer, least) * 0.7 + 1, $"{offer.Id} is worth {Worth(offer, least)}");
        // Several finds at once have to be worth their price on average.
        var box = Content.Find<MarketLootCollectionAsset>("LootBox")!;
        double find = box.products.Sum(thing =>
        {
            var good = (CurrencyMarketGoodData)thing.goodData;
            return thing.probability * good.currencyAmount * lucky[good.currencyDefinition.Id];
        }) / box.products.Sum(static thing => thing.probability);
        Assert.InRange(box.priceData.Min(static way => way.price / way.count), 1, find);
    }

    /// <summary>The ore trader also sells parts. Players who make a weapon that they already have must lose little.</summary>
    [Fact]
    public void A_weapon_made_again_is_worth_most_of_its_price()
    {
        Play();
        SettingHub.I.UI.OpenEquipmentDisplay(0);
        Run(0.5);
        int price = World.FindAll<UIShrineWindowPanelBasicItem>().Find(static b => b.shrineType == ShrineType.NormalWeapon)!.cost;
        double part = FindPrices(static good => !good.isLucky)["WeaponParts"];
        Assert.All(ItemGradeTable.Instance.SheetObjects, row => Assert.True(row.SalvageAmount * part > price * 0.7, $"{row.TierGroupName} {row.Grade} is worth {row.SalvageAmount * part}"));
    }

    private static double Worth(ProductAsset product, Dictionary<string, double> prices) =>
        product.rewardData.currencyData.Sum(thing => thing.Value * prices[thing.Key.Id]) + (product.rewardData is OfflineProductRewardData gold ? gold.time * prices["Gold"] : 0);

    /// <summary>Returns the lowest price of each currency, and the price of the gold of one minute.</summary>
    private static Dictionary<string, double> FindPrices(Predicate<MarketProductAsset> counts)
    {
        var market = SettingHub.I.Market;
        var away = Product("AwayGold").Asset;
        // A draw costs the same without a map.
        var prices = new Dictionary<string, double> { ["RelicMap"] = 300, ["Gold"] = (double)Price(away.Id) / ((OfflineProductRewardData)away.rewardData).time };
        foreach (var good in new[] { market.loftCollection, market.oreCollection, market.pubCollection }.SelectMany(static shelf => shelf!.products).Where(good => counts(good)))
        {
            if (good is not { paymentData: CurrencyMarketPaymentData price, merchandiseData: CurrencyMarketMerchandiseData thing }) continue;
            double each = (double)price.currencyAmount / thing.currencyAmount;
            prices[thing.currencyDefinition.Id] = Math.Min(each, prices.GetValueOrDefault(thing.currencyDefinition.Id, double.MaxValue));
        }
        return prices;
    }

    [Fact]
    public void What_comes_once_never_comes_again()
    {
        Play();
        Hold("Gem", 10_000);
        var offer = Offer("LanternWood");
        offer.Validate();
        offer.Product!.Purchase();
        Run(1);
        GameStageFactory.Instance.Instances["LanternWood"].SetIsUnlocked(true);
        Assert.False(offer.IsValidCondition || offer.IsActive);
    }

    [Fact]
    public void What_was_passed_over_may_come_anew_next_month()
    {
        Play();
        Offer("Smith").Validate();
        foreach (var (at, shown) in new[] { (FirstDay.AddDays(20), 1), (FirstDay.AddMonths(1), 0) })
        {
            Restart(at);
            Play();
            Assert.Equal((false, shown), (Offer("Smith").IsActive, Offer("Smith").ShowCount));
        }
    }

    [Fact]
    public void A_month_that_begins_takes_no_offer_away_that_runs()
    {
        Play();
        var midnight = new DateTimeOffset(FirstDay.Year, FirstDay.Month, 1, 0, 0, 0, TimeSpan.Zero).AddMonths(1);
        Restart(midnight.AddHours(-4));
        Play();
        Offer("Smith").Validate();
        Restart(midnight.AddHours(8));
        Play();
        Assert.Equal((true, 12), (Offer("Smith").IsActive, (int)Math.Round(Offer("Smith").TimeLeft.TotalHours)));

        // After that, the offer may come again, like all others in a new month.
        Restart(midnight.AddHours(30));
        Play();
        Assert.Equal((false, 0), (Offer("Smith").IsActive, Offer("Smith").ShowCount));
    }

    /// <summary>After the purchase, the offer is in another list than before.</summary>
    [Fact]
    public void The_mark_of_a_list_goes_with_its_last_offer()
    {
        Play();
        Hold("Gem", 2000);
        Offer("Collector").Validate();
        Offer("Collector").Invalidate();
        Offer("Collector").Validate();
        Run(1);
        Assert.True(ProjectManager.I.Popup.HasGenericReturnAlert);
        Offer("Collector").Product!.Purchase();
        Run(1);
        Assert.False(ProjectManager.I.Popup.HasGenericReturnAlert);
    }

    [Fact]
    public void One_that_returns_has_a_time_of_its_own()
    {
        Play();
        var asset = Offer("Smith").Asset;
        int usual = asset.returnDuration;
        asset.returnDuration = 48;
        try
        {
            Offer("Smith").Validate();
            Assert.Equal(24, Math.Round(Offer("Smith").TimeLeft.TotalHours));
            Offer("Smith").Invalidate();
            Offer("Smith").Validate();
            Assert.Equal(48, Math.Round(Offer("Smith").TimeLeft.TotalHours));
        }
        finally
        {
            asset.returnDuration = usual;
        }
    }

    /// <summary>Lanes fight the trials of their land without opening the screen for trials.</summary>
    [Fact]
    public void A_trial_that_a_lane_has_lost_counts()
    {
        Play();
        var land = GameStageFactory.Instance.Instances["AmberOrchard"].Definition;
        var (level, trial) = (land.GetLevel(0), Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(static l => l.BossVariantCount > 0));
        PingSystem.Ping(null, new GameSlotPlayEndedEvent(true, "Lane0", trial, []));
        PingSystem.Ping(null, new GameSlotPlayEndedEvent(false, "Lane0", level, []));
        Assert.False(Offer("LostTrial").IsActive);
        PingSystem.Ping(null, new GameSlotPlayEndedEvent(false, "Lane0", trial, []));
        Assert.True(Offer("LostTrial").IsActive);
        // This offer comes only once.
        Offer("LostTrial").Invalidate();
        PingSystem.Ping(null, new GameSlotPlayEndedEvent(false, "Lane0", trial, []));
        Assert.False(Offer("LostTrial").IsActive);
    }

    [Fact]
    public void One_opens_at_a_time_and_none_that_has_gone()
    {
        Play();
        Hold("Gem", 5000);
        foreach (string id in new[] { "Host", "Smith", "Scholar" }) Offer(id).Validate();
        Run(3);
        var first = Popup<UIPopupDetailPopup>();
        Offer("Smith").Invalidate();
        first.OnExitClick();
        Run(1);
        Assert.Equal(Offer("Scholar").ID, Popup<UIPopupDetailPopup>().Registry.assetInstanceID);
    }

    /// <summary>Offers also end and begin again while nobody touches the game, and wait for the player to be back.</summary>
    [Fact]
    public void One_that_has_begun_again_before_it_was_seen_opens_once()
    {
        Play();
        Run(130, frame: 0.25);
        Offer("Smith").Validate();
        Offer("Smith").Invalidate();
        Offer("Smith").Validate();
        Touch();
        Popup<UIPopupDetailPopup>().OnExitClick();
        Touch(5);
        Assert.Null(World.Find<UIPopupDetailPopup>());
    }

    [Fact]
    public void The_list_of_offers_closes_with_its_last_one()
    {
        Play();
        Hold("Gem", 5000);
        Offer("Collector").Validate();
        Offer("Smith").Validate();
        Run(1);
        Clear();
        SettingHub.I.UI.OpenPopupListDisplay(Enum.GetValues<UIPopupListDisplay.Category>().First(static c => UIPopupListDisplay.IsIn(c, Offer("Collector"))));
        Run(1);
        Offer("Collector").Invalidate();
        Run(1);
        Assert.Equal(Offer("Smith"), Assert.Single(World.FindAll<UIPopupListDisplayGroupItem>(), static i => i.IsActive).Offer);
        Offer("Smith").Invalidate();
        Run(1);
        Assert.Null(World.Find<UIPopupListDisplay>());
    }

    [Fact]
    public void A_lost_trial_is_seen_before_the_offer_that_follows()
    {
        Play();
        Hold("Gem", 5000);
        SettingHub.I.UI.OpenTrialResultDefeatPopup(null);
        Run(0.5);
        PingSystem.Ping(null, new UITrialResultPopupRequested(false, "WhisperMeadow", 3));
        Assert.False(Offer("LostTrial").IsActive);
        PingSystem.Ping(null, new UITrialResultPopupRequested(false, "AmberOrchard", 3));
        Run(2);
        Assert.Equal((true, null), (Offer("LostTrial").IsActive, World.Find<UIPopupDetailPopup>()));
        ProjectManager.I.UI.TargetEscape!.Escape();
        Run(2);
        Assert.Equal(Offer("LostTrial").ID, Popup<UIPopupDetailPopup>().Registry.assetInstanceID);
    }

    /// <summary>A group draws whether it starts an offer. Here, each draw succeeds.</summary>
    [Fact]
    public void A_won_trial_can_start_an_offer_which_opens_after_the_result()
    {
        var after = (TrialFinishPopupCollectionConditionData)Content.Get<PopupCollectionAsset>("TrialOffers").condition;
        float usual = after.victoryInvokeFactor;
        after.victoryInvokeFactor = 1;
        try
        {
            Play();
            foreach (string hero in new[] { "Bram", "Odile", "Lirael", "Aldous" }) GameScene.Own(hero, 60, 4);
            GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(45, false);
            Hold("MineKey", 1);
            Screens.OpenTrialDetailDisplay("MineStage", 0);
            Run(0.5);
            Popup<UITrialDetailDisplay>().AutoFill();
            Popup<UITrialDetailDisplay>().Challenge();
            Until(static () => World.Find<UITrialResultPopup>() != null, 100);
            Run(1);
            Assert.DoesNotContain(DataHub.Popups, static p => p.IsActive);
            Popup<UITrialResultPopup>().OnExitClick();
            UntilOpen<UIPopupDetailPopup>();
            Assert.Equal(Assert.Single(DataHub.Popups, static p => p.IsActive).ID, Popup<UIPopupDetailPopup>().Registry.assetInstanceID);
        }
        finally
        {
            after.victoryInvokeFactor = usual;
        }
    }

    [Fact]
    public void An_offer_that_was_passed_over_can_come_again_at_a_later_start()
    {
        var start = (AppReadyPopupCollectionConditionData)Content.Get<PopupCollectionAsset>("SecondOffers").condition;
        float usual = start.invokeFactor;
        start.invokeFactor = 1;
        try
        {
            Play();
            GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(45, false);
            Offer("Smith").Validate();
            Offer("Smith").Invalidate();
            Restart(FirstDay.AddHours(3));
            Play();
            Until(static () => Offer("Smith").IsActive);
            Assert.False(Offer("Smith").IsStart);
        }
        finally
        {
            start.invokeFactor = usual;
        }
    }

    [Fact]
    public void None_comes_before_the_meadow_is_well_known()
    {
        Play();
        foreach (var group in DataHub.PopupsCollections) group.Validate();
        Assert.DoesNotContain(DataHub.Popups, static p => p.IsActive);
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(45, false);
        foreach (var group in DataHub.PopupsCollections) group.Validate();
        Assert.Single(DataHub.Popups, static p => p.IsActive);
    }
}
