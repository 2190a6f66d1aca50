/*
 * Drives the equipment, item and upgrade screens the way a player does, and compares what they
 * show with the game's own tools and data. A test makes items with Make, sets currencies with
 * Hold, opens a screen and lets Run pass the time it needs; Tap then presses a named object, and
 * Listed reads the upgrade list in its order. Amounts are often set to an exact price, so that one
 * ore more or less decides what is affordable. Promised gains are read before an upgrade and
 * compared with the real change after it, so the order of these steps matters.
 */
using Scenes.Game;
using Tests.Shrine;
using Wendmoor.Fablewick.UI.Views;

namespace Tests.Workshop;

/// <summary>Tests the player's screens for weapons and armour.</summary>
public sealed class ItemScreenTests : ShrineTest
{
    /// <summary>
    /// Holds what the tests set in bulk. The echoes of heroes other than Bram aren't in it, so
    /// tests that need them set them on their own.
    /// </summary>
    private static readonly string[] Supplies = ["Ore", "WeaponParts", "ArmorParts", "BramSoul", "FighterBook", "HumanSigil", "Rune"];

    public ItemScreenTests()
    {
        // xUnit builds the class anew for each test, so each one begins without supplies and can
        // pay only for what it sets itself.
        foreach (string id in Supplies) Hold(id, 0);
    }

    /// <summary>
    /// Reads the current screen at each use, so it also fits after the screen was closed and opened
    /// again. It has to be open.
    /// </summary>
    private static UIItemUpgradeDisplay Display => UIItemUpgradeDisplay.I!;

    private static UIRaiseQuestion Question => World.Find<UIRaiseQuestion>()!;

    [Fact]
    public void A_missing_weapon_leads_to_its_making_and_then_stands_on_its_heros_page()
    {
        var bram = GameScene.Own("Bram");
        // The workshop has to close everything that covers it, such as a party's page.
        Screens.OpenTourDetailPopup(Slot("Lane0"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Screens.OpenCharacterDetailPopup(bram, null);
        Run(0.5);
        Tap("Items/Weapon");
        // There is nothing to level up, and touching the button does no harm.
        World.FindAll<UIItemDetailPopupItem>()[0].OnLevelUpPress(false);
        Tap("Weapon/Missing/Make");
        // Exactly one popup or display may be active, so all the pages that were opened before
        // have to be closed.
        Assert.Equal([UIEquipmentDisplay.I!], World.FindAll<AbstractUICanvas>().Where(static c => c is { IsActive: true, Type: CanvasType.Popup or CanvasType.Display }));
        Assert.True(World.Find("Craft/Weapon")!.IsActive);

        Screens.OpenCharacterDetailPopup(bram, null);
        Run(0.5);
        // The holder is taken while the place is still empty. The open page has to fill the same
        // holder once the blade is made.
        var shown = World.Find("Items/Weapon")!.Get<ItemContextHolder>()!;
        Assert.Null(shown.Item);
        int score = bram.BattleScore;
        var blade = Make("FirstBlade");
        Game.Step(0.1);
        Assert.Same(blade, shown.Item);
        Assert.True(bram.BattleScore > score);
    }

    [Fact]
    public void A_tap_levels_once_a_held_button_on_and_on_and_the_limit_leads_to_its_panel()
    {
        var blade = Make("FirstBlade");
        // There has to be enough for all the levels of the held button, so that the limit stops it
        // and not the price.
        var (ore, parts) = (Hold("Ore", 100_000), Hold("WeaponParts", 10_000));
        Screens.OpenItemDetailPopup(GameScene.Own("Bram"));
        Run(0.5);
        // The promised gain is read before the tap, because the label belongs to the next level
        // and is gone at the limit.
        var (bram, gain) = (GameScene.Own("Bram"), Named("Weapon/Owned/Specs/Gain").Get<Label>()!.Text);
        int score = bram.BattleScore;
        Tap("Weapon/Owned/LevelUp");
        Assert.Equal((1, true, true), (blade.Level, ore.Amount < 100_000, parts.Amount < 10_000));
        Assert.Equal(Localization.Get("Heroes.PartyGain", bram.BattleScore - score), gain);
        Pointer.Hold(Named("Weapon/Owned/LevelUp"), 3);
        // This is a little longer than the hold of 3 seconds, so the button is released again
        // before the level is read. At the limit no gain is promised any more.
        Run(3.2);
        Assert.Equal((ItemLevelUpTools.LevelMost(blade), null), (blade.Level, World.Find("Weapon/Owned/Specs/Gain")));
        // At the limit, the button that raised levels leads to the panel for limits and takes the
        // item along.
        Tap("Weapon/Owned/LevelUp");
        Assert.Equal((true, ItemUpgradeType.LimitLevel, blade), (Display.IsActive, Display.UpgradeType, Display.Item));

        // The same button also works on another panel, and on this one.
        Tap("GradeTab");
        Tap("Grade/Chosen/LevelUp");
        Assert.Equal((true, ItemUpgradeType.LimitLevel, blade), (Display.IsActive, Display.UpgradeType, Display.Item));
        Tap("Limit/Chosen/LevelUp");
        // On the panel for limits there is nowhere to go. The item stays chosen, and the message
        // says why nothing happens.
        Assert.Equal((true, 1), (Named("Limit/Chosen").IsActive, Display.Count));
        Assert.Contains(Localization.Get("System.Item.LevelMost"), World.FindAll<UIMessageOverlayItem>().Select(static t => t.title!.Text));
    }

    [Fact]
    public void An_item_at_its_limit_leads_on_and_leaves_the_list_as_it_was()
    {
        foreach (string id in ItemFactory.Instance.Definitions.Keys) Make(id);
        var blade = ItemFactory.Instance.Instances["FirstBlade"];
        blade.SetLevel(ItemLevelUpTools.LevelMost(blade));
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(1000);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.Option, blade);
        Run(0.5);
        // The order is noted before the way to the other panel, which has to list the same items
        // in the same order.
        string[] before = ListIds();
        Tap("Options/Chosen/LevelUp");
        Run(0.5);
        Assert.Equal((ItemUpgradeType.LimitLevel, blade), (Display.UpgradeType, Display.Item));
        Assert.Equal(before, ListIds());

        static string[] ListIds() => [.. Enumerable.Range(0, Display.Count).Select(static i => Display.GetItem(i).Id)];
    }

    [Fact]
    public void The_list_begins_with_its_first_items_also_where_it_takes_the_place_of_a_chosen_one()
    {
        foreach (string id in ItemFactory.Instance.Definitions.Keys) Make(id);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, null);
        Run(1);
        // FindPoint gives null for an object that the pointer can't reach, so this fails if the
        // list begins further down or something covers its first item.
        Assert.NotNull(Pointer.FindPoint(Named("Item 00/A")));
    }

    [Fact]
    public void Choosing_while_the_window_is_wide_leaves_the_list_its_place_for_the_narrow_one()
    {
        var blade = Make("FirstBlade");
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, blade);
        Run(0.5);
        // This is the height beside a chosen item in the narrow window. Without a chosen item the
        // list is higher, and that height must not remain.
        float height = Display.list!.Height;
        Display.OnItemSelect(null);
        Run(0.1);
        Assert.True(Display.list.Height > height);
        Application.ScreenSize = new(1920, 1080);
        Run(0.5);
        // The item is chosen while the window is wide, so the place for the narrow layout has to
        // be worked out although it isn't shown.
        Display.OnItemSelect(blade);
        Run(0.1);
        Application.ScreenSize = new(1080, 1920);
        Run(0.5);
        Assert.Equal(height, Display.list.Height, 0.1f);
    }

    [Fact]
    public void With_no_option_to_draw_there_is_no_price()
    {
        var (blade, bow) = (Make("FirstBlade"), Make("TideBow"));
        bow.SetGrade(1);
        blade.SetGrade(1);
        // The only option of the blade is locked, which leaves nothing to draw. The bow has none,
        // so its draw has a price. Going there and back shows that the price both appears and
        // disappears, without time passing.
        blade.SetOptions(["Speed3"]);
        blade.SetOptionFav(0, true);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.Option, blade);
        Run(0.5);
        Assert.False(Named("Draw").Find("Price")!.IsActive);
        Display.OnItemSelect(bow);
        Assert.True(Named("Draw").Find("Price")!.IsActive);
        Display.OnItemSelect(blade);
        Assert.False(Named("Draw").Find("Price")!.IsActive);
    }

    [Fact]
    public void An_item_that_waits_for_its_hero_shows_him_as_soon_as_he_comes()
    {
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, Make("WindTotem"));
        Run(0.5);
        Assert.NotNull(World.Find("Score/Hero/Missing"));
        // The hero joins while the page is open. No time passes before the next line, so the page
        // has to react at once.
        int score = GameScene.Own("Isha").BattleScore;
        Assert.Null(World.Find("Score/Hero/Missing"));
        Assert.Equal($"{score:N0}", Named("Score/Hero/Score").Get<Label>()!.Text);
    }

    [Fact]
    public void Ore_pays_for_several_upgrades_and_every_price_notices()
    {
        var blade = Make("FirstBlade");
        // This one object is read throughout the test, so it has to notice each change of the
        // currencies by itself.
        var context = DataHub.ItemContexts[blade]!;
        // Only ore is missing, so it alone is what blocks all three upgrades.
        foreach (string id in Supplies) Hold(id, id == "Ore" ? 0 : 1000);
        Assert.Equal((false, false, false), (context.CanLevelUp, context.CanGradeLevelUp, context.CanLimitLevelUp));
        var ore = Hold("Ore", 1000);
        Assert.Equal((true, true, true), (context.CanLevelUp, context.CanGradeLevelUp, context.CanLimitLevelUp));
        // This leaves 250 ore, which is too little for the limit but enough for a level or a
        // grade. The 5 that are left after the next step pay for none of them.
        ore.Consume(750);
        Assert.Equal((true, true, false), (context.CanLevelUp, context.CanGradeLevelUp, context.CanLimitLevelUp));
        ore.Consume(245);
        Assert.Equal((false, false, false), (context.CanLevelUp, context.CanGradeLevelUp, context.CanLimitLevelUp));
    }

    [Fact]
    public void Raise_all_begins_with_limits_that_are_reached_and_tells_the_price_before()
    {
        GameScene.Own("Bram");
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Item blade = Make("FirstBlade"), awaited = Make("AntlerHide");
        blade.SetLevel(ItemLevelUpTools.LevelMost(blade));
        (Currency? Currency, int Cost)[] first = ItemLimitLevelUpTools.GetSteps(blade).First(), other = ItemLimitLevelUpTools.GetSteps(awaited).First();
        // The two prices can share a currency. The larger cost is kept, so that a smaller one that
        // comes later doesn't lower the amount.
        foreach (var (currency, cost) in first.Concat(other)) currency!.SetAmount(Math.Max(cost, currency.Amount));
        // There is enough for the level after the limit, but not for another limit.
        Hold("WeaponParts", 100);
        // The first entry of the price is the ore. This replaces what the loop has set, so the ore
        // pays for one limit and one level and nothing more.
        Hold("Ore", first[0].Cost + ItemLevelUpTools.GetStaticLevelUpCost(blade));
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel);
        Run(0.5);
        Assert.Equal(blade, Display.GetItem(0));
        Tap("Raise/All");
        Assert.Equal(Localization.Get("Workshop.AllLimitsMessage", "", Localization.Get("Workshop.AllWorn", 1)), World.Find<UIConfirmPopup>()!.message!.Text);
        // The question has to show the same currencies and costs, in the same order, as the tool
        // lists for this one step.
        Assert.Equal(first.Select(static p => (p.Currency, p.Cost)), Question.prices.AllBelow<RewardView>().Select(static v => ((Currency?)v.data!.Currency, v.data.ValueBase)));
        // The amounts are noted before the answer, so that the difference is exactly what the
        // confirmation took.
        var before = first.Select(static p => p.Currency!.Amount).ToList();
        Tap("Answers/Confirm");
        Assert.Equal((1, 0), (blade.LimitLevel, awaited.LimitLevel));
        Assert.Equal(first.Select(static p => p.Cost), first.Select((p, i) => before[i] - p.Currency!.Amount));

        // No hero in a lane wears the other item.
        foreach (string id in Supplies) Hold(id, 1000);
        Run(0.5);
        Tap("Raise/All");
        Assert.Contains(Localization.Get("Workshop.AllItems", 1, 1), World.Find<UIConfirmPopup>()!.message!.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void Raise_all_says_whose_own_grade_would_lack_the_echoes()
    {
        var odile = GameScene.Own("Odile");
        (Currency? Currency, int Cost)[] price = ItemGradeUpTools.GetSteps(Make(odile.Definition.items[0].Id)).First();
        // There is exactly enough for the grade of the item, so raising it would take the echoes
        // that the hero's own grade needs.
        foreach (var (currency, cost) in price) currency!.SetAmount(cost);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel);
        Run(0.5);
        string warning = Localization.Get("Upgrade.AllEchoes", Localization.Get(odile.Definition.NameKey));
        Assert.Equal(warning, Ask());
        // The last entry of the price is the echoes. With the hero's own cost on top, both grades
        // can be paid and the warning has to vanish.
        price[^1].Currency!.AddAmount(CharacterGradeUpTools.GetContextualUpgradeCost(odile));
        Assert.Equal("", Ask());

        static string Ask()
        {
            Tap("Raise/All");
            // The text is read before the question is closed, since the label goes with it.
            string lack = Question.lack.Text;
            var question = World.Find<UIConfirmPopup>()!;
            question.Escape();
            // Further clicks at this place are ignored until the pointer has rested.
            Run(2);
            return lack;
        }
    }

    /// <summary>Otherwise, a rarer item whose hero fights nowhere, or an item that isn't at its limit, would get the ore first.</summary>
    [Fact]
    public void Raise_all_serves_the_full_item_of_a_lane_first_and_says_what_its_levels_then_bring()
    {
        foreach (string id in new[] { "Bram", "Odile" }) GameScene.Own(id);
        // Only Bram fights in a lane. Odile is owned too, but her item serves nobody there and has
        // to wait behind the blade.
        var lane = LaneProgress.Of(GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram"))!;
        Item blade = Make("FirstBlade"), idle = Make(CharacterFactory.Instance.Definitions["Odile"].items[0].Id);
        // Both items are at their limit, so being full alone doesn't decide which one comes first.
        foreach (var item in new[] { blade, idle }) item.SetLevel(ItemLevelUpTools.LevelMost(item));
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(1000);
        // There is enough ore for the next limit and three levels. The other limits would cost hardly more.
        Hold("Ore", ItemLimitLevelUpTools.GetSteps(blade).First()[0].Cost + Enumerable.Range(blade.Level, 3).Sum(static l => ItemLevelTable.Instance.GetStaticPromotionCost(l)));
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel);
        Run(0.5);
        Assert.Equal([blade, idle], Listed());
        Tap("Raise/All");
        // Promise and score are taken before the answer, because the real gain is measured against
        // the score before the upgrade.
        var (promise, score) = (Question.gains.Text, lane.ScoreAt(lane.Ahead));
        Tap("Answers/Confirm");
        // Up to 100 levels are allowed, but the ore ends after three. The promise has to count
        // these levels, not only the limit.
        ItemLevelUpTools.TryLevelUpAsMuch(blade, 100, out int levels);
        Run(0.1);
        Assert.Equal((0, 3), (idle.LimitLevel, levels));
        // The question joins some words with non-breaking spaces, which have to become plain ones
        // before the texts can be equal.
        Assert.Equal(Localization.Get("Upgrade.GainsByLevels", Localization.Get("Upgrade.LaneGain", "Lane 1", lane.ScoreAt(lane.Ahead) - score)), promise.Replace('\u00A0', ' '));
    }

    /// <summary>The lane's page recommends the levels of this item.</summary>
    [Fact]
    public void Raise_all_says_what_a_lane_that_is_held_up_would_then_lack()
    {
        GameScene.Own("Bram");
        var lane = LaneProgress.Of(GameScene.Send("Lane0", "WhisperMeadow", 20, "Bram"))!;
        var blade = Make("FirstBlade");
        blade.SetLevel(5);
        // Everything is emptied first, so that only the price of one limit is there. Its ore is
        // then used up, and all the ore of the advised levels is lacking.
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        foreach (var (currency, cost) in ItemLimitLevelUpTools.GetSteps(blade).First()) currency!.SetAmount(cost);
        Hold("WeaponParts", 100);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel);
        Run(0.5);
        // The expected advice is worked out apart from the screen, from the lane's next stage and
        // its only hero.
        var outlook = new PartyOutlook(lane.Ahead!, [GameScene.Own("Bram")]);
        var advice = outlook.Steps[0];
        Tap("Raise/All");
        int lack = advice.Bill.CountOf(CurrencyFactory.Instance.Instances["Ore"]);
        Assert.Equal(Localization.Get("Upgrade.AllAdvice", "Lane 1", $"{lack} ore", advice.Name, $"{advice.Gain:N0}"), Question.lack.Text);
        // Without ore for levels after the limit, the question may not promise a gain.
        Assert.Equal(Localization.Get("Upgrade.NoGains"), Question.gains.Text);
    }

    /// <summary>After "Raise all", the items shine one after the other. Meanwhile, the player can go to a panel that lists fewer of them.</summary>
    [Fact]
    public void No_light_shines_where_an_item_has_left_the_list()
    {
        var items = new[] { "FirstBlade", "TideBow", "StarHat" }.Select(Make).ToArray();
        // Grade 6 is the highest, so the panel for grades lists only the first item, while the one
        // for limits lists all three.
        foreach (var item in items.Skip(1)) item.SetGrade(6);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel);
        Run(0.5);
        foreach (var item in items) item.LimitLevelUp();
        Display.LeadTo(ItemUpgradeType.GradeLevel);
        Run(0.5);
        Assert.Equal([items[0]], Listed());
        // Cells without an item remain in the world, so a light that was meant for one of them
        // would still shine there.
        Assert.All(World.FindAll<UIItemUpgradeDisplayGroupItem>().Where(static c => c.contextHolder.Item == null), static c => Assert.False(c.Owner.Find("Light")!.ActiveSelf));
    }

    [Fact]
    public void Each_panel_lists_what_it_can_raise_and_an_upgrade_leaves_the_list_in_peace()
    {
        var items = new[] { "FirstBlade", "TideBow", "StarHat" }.Select(Make).ToArray();
        GameScene.Own("Bram");
        // At the highest grade this item is missing in the list for grades, but the one for limits
        // still has it.
        items[1].SetGrade(6);
        foreach (string id in Supplies) Hold(id, 1000);
        // There are only enough echoes for one of the items, once. Items that can be raised come first.
        Hold("BramSoul", ItemGradeUpTools.GetContextualUpgradeCost01(items[0]));
        // The third item has plenty of its own echoes, so it can still be raised after the first
        // one has used up Bram's.
        Hold(items[2].Owner!.CurrencyEquivalent!.Id, 1000);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, items[0]);
        Run(0.5);
        Assert.Equal([items[0], items[2]], Listed());
        Tap("Grade/Body/Next/Raise");
        Run(0.1);
        // The raised item can't be paid for again, yet it stays in the first place, so that the
        // list doesn't jump under the player's finger.
        Assert.Equal((1, items[0], items[0]), (items[0].Grade, Display.Item, Display.GetItem(0)));
        // A change of the currency, unlike the upgrade before, sorts the list anew. The item that
        // can still be raised now comes first.
        Hold("Ore", 2000);
        Run(0.1);
        Assert.Equal([items[2], items[0]], Listed());
        Tap("LimitTab");
        Assert.Contains(items[1], Listed());
        Assert.Equal(ItemUpgradeType.LimitLevel, Display.UpgradeType);
        Tap("OptionsTab");
        Assert.False(Display.invokeAllRect!.ActiveSelf);

        // Each panel has its own filters.
        Display.Filter.OnTierFilterClick(items[0].Tier);
        Display.ApplyFilter();
        Run(0.1);
        Assert.Equal([items[0]], Listed());
        Tap("LimitTab");
        // The filter for the tier was set on the panel for options, so the one for limits still
        // lists all three.
        Assert.Equal(3, Display.Count);

        // After the screen was opened again, the panels have to be in the same place.
        float top = Display.panel!.Offset.Y;
        Display.OnExitClick();
        Run(0.5);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.Option);
        Run(0.5);
        // The panels are back at the same height, and the item that was chosen before is
        // forgotten.
        Assert.Equal((top, null, ItemUpgradeType.Option), (Display.panel.Offset.Y, Display.Item, Display.UpgradeType));
    }

    [Fact]
    public void The_grade_panel_shows_what_the_grade_makes_of_the_item()
    {
        var blade = Make("FirstBlade");
        blade.SetLevel(9);
        Run(0.1);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, blade);
        Run(0.5);
        var bram = GameScene.Own("Bram");
        Run(0.3);
        // All three values are read before the grade changes, since the labels then move on to the
        // grade after it.
        var (promised, gain, score) = (Next(), Named("Grade/Body/Next/Gain/Stat/Score").Get<Label>()!.Text, bram.BattleScore);
        blade.SetGrade(1);
        Run(0.1);
        Assert.Equal(Localization.Get("Heroes.PartyGain", bram.BattleScore - score), gain);
        Assert.Equal(promised, $"{blade.Specs[blade.Definition.specBase[0].PropertyId]:N0}");
        // The label may not stand still; it now has to name the value of the following grade.
        Assert.NotEqual(promised, Next());

        static string Next() => Named("Grade/Body/Next/Gain/Stat/Next").Get<Label>()!.Text;
    }

    [Fact]
    public void The_value_at_the_next_level_names_that_level_and_is_hidden_at_the_limit()
    {
        var blade = Make("FirstBlade");
        blade.SetLevel(ItemLevelUpTools.LevelMost(blade));
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, blade);
        Run(0.5);
        // At the limit there is no next level to show, neither its value nor its number. A new
        // limit brings both back.
        Assert.Equal((false, false), Shown());
        blade.SetLimitLevel(1);
        Run(0.1);
        Assert.Equal((true, true), Shown());
        // Levels are stored from 0 and shown from 1. A stored level of 9 reads as Lv 10, and the
        // level after it as Lv 11.
        Assert.Equal($"Lv {blade.Level + 2}", Named("Grade/Chosen/Specs/NextLevel").Get<Label>()!.Text);

        static (bool, bool) Shown() => (World.Find("Grade/Chosen/Specs/Spec/Step/Later/Next") != null, World.Find("Grade/Chosen/Specs/NextLevel") != null);
    }

    /// <summary>The first item of the list may be the best one, but no hero wears it.</summary>
    [Fact]
    public void The_way_to_upgrades_leads_to_the_item_that_its_mark_stands_for()
    {
        foreach (string id in ItemFactory.Instance.Definitions.Keys) Make(id);
        GameScene.Own("Bram");
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var blade = ItemFactory.Instance.Instances["FirstBlade"];
        Screens.OpenEquipmentDisplay(UIEquipmentDisplay.ListIndex);
        Run(0.5);
        // The blade must not be the first of the list, or a button that simply takes the first
        // item would pass too.
        Assert.NotSame(blade, UIEquipmentDisplay.I!.manager.GetItem(0));
        // The exact price of one grade is set, so that the blade of the hero in the lane can rise.
        foreach (var (currency, cost) in ItemGradeUpTools.GetSteps(blade).First()) currency!.SetAmount(cost);
        Run(2);
        Assert.True(ProjectManager.I.Item.HasGradeLevelUpAlert);
        Tap("List/Upgrade");
        Run(0.5);
        Assert.Equal((ItemUpgradeType.GradeLevel, blade), (Display.UpgradeType, Display.Item));
    }

    [Fact]
    public void Any_item_that_could_rise_marks_the_way_there_also_one_that_nobody_fights_with()
    {
        // Bram is owned but is sent to no lane, so the mark can't come from an item that fights.
        var blade = Make("FirstBlade");
        GameScene.Own("Bram");
        Screens.OpenEquipmentDisplay(UIEquipmentDisplay.ListIndex);
        Run(0.5);
        // Without echoes and ore there must be no mark yet, which shows that the price below is
        // what brings it.
        Assert.Null(World.Find("Upgradeable/New/Mark"));
        foreach (var (currency, cost) in ItemGradeUpTools.GetSteps(blade).First()) currency!.SetAmount(cost);
        Run(0.5);
        Assert.NotNull(World.Find("Upgradeable/New/Mark"));
    }

    /// <summary>The item that was chosen on the panel before may already have options, which the draw would replace.</summary>
    [Fact]
    public void A_marked_tab_keeps_the_chosen_item_and_a_draw_that_replaces_options_is_not_recommended()
    {
        GameScene.Own("Bram");
        GameScene.Own("Odile");
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Item[] items = [Make("FirstBlade"), Make(CharacterFactory.Instance.Definitions["Odile"].items[0].Id)];
        // Both items get the grade that gives two places for options. The first has them filled,
        // the second has them empty.
        foreach (var item in items) item.SetGrade(ItemOptionChangeTools.GetGradeFor(2));
        items[0].SetOptions(["Speed3", "Health3"]);
        Hold("Rune", 100);
        Run(2);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel, items[0]);
        Run(0.5);
        Tap("OptionsTab");
        Run(0.5);
        // The tab must not change to the other item, although a draw there would replace nothing.
        Assert.Same(items[0], Display.Item);
        // Draw/Replace stands for a draw that costs the player options, Draw/Fill for one that
        // only fills empty places.
        Assert.Equal((false, true), (World.Find("Draw/Fill") != null, World.Find("Draw/Replace") != null));
        Display.OnItemSelect(items[1]);
        Run(0.5);
        Assert.Equal((true, false), (World.Find("Draw/Fill") != null, World.Find("Draw/Replace") != null));
    }

    /// <summary>Players who follow the big button have to spend the ore where it helps most.</summary>
    [Theory]
    [InlineData(ItemUpgradeType.GradeLevel, "Grade/Body/Next/Gain/Stat/Score")]
    [InlineData(ItemUpgradeType.LimitLevel, "Limit/Body/Next/Score")]
    public void The_way_to_upgrades_begins_with_what_brings_the_lane_most(ItemUpgradeType way, string gain)
    {
        GameScene.Own("Bram", 5);
        GameScene.Own("Odile", 40);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        // Two items for each of the two heroes make the four items that are counted below.
        foreach (string id in new[] { "Bram", "Odile" })
            foreach (var definition in CharacterFactory.Instance.Definitions[id].items[..2]) Make(definition.Id).SetLevel(9);
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(10_000);
        Run(2);
        // The marks of the other kinds are switched off, so that the button can lead only to the
        // panel under test.
        foreach (var other in Enum.GetValues<ItemUpgradeType>().Where(t => t != way)) ProjectManager.I.Item.ToggleAlert(other);
        Screens.OpenEquipmentDisplay(UIEquipmentDisplay.ListIndex);
        Run(0.5);
        Tap("List/Upgrade");
        Run(0.5);
        // The panel opens with its first item already chosen, so the player's first tap goes to
        // the best one.
        Assert.Equal((way, Display.GetItem(0)), (Display.UpgradeType, Display.Item));
        // The list is read once before the loop, so choosing an item can't change which one comes
        // next. The gain is the number after the plus sign, with commas between thousands.
        int[] gains = [.. Listed().Select(item =>
        {
            Display.OnItemSelect(item);
            Run(0.5);
            return int.Parse(Named(gain).Get<Label>()!.Text.Split('+')[1], NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
        })];
        // The first gain has to be larger than the last. Four equal gains would pass the check of
        // the order without proving it.
        Assert.Equal((4, true), (gains.Length, gains[0] > gains[^1]));
        Assert.Equal(gains.OrderDescending(), gains);
    }

    [Fact]
    public void A_limit_is_due_only_while_its_first_new_level_can_be_paid_too()
    {
        GameScene.Own("Bram");
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var blade = Make("FirstBlade");
        blade.SetLevel(ItemLevelUpTools.LevelMost(blade));
        // This pays for the limit only. It can be raised, but without ore for the level after it,
        // it isn't due.
        foreach (var (currency, cost) in ItemLimitLevelUpTools.GetSteps(blade).First()) currency!.SetAmount(cost);
        Hold("WeaponParts", 100);
        Assert.Equal((true, false), (ItemLimitLevelUpTools.CanLimitLevelUp(blade), ProjectManager.ItemModule.IsDue(blade, ItemUpgradeType.LimitLevel)));
        Hold("Ore", ItemLimitLevelUpTools.GetStaticLimitLevelUpCost(blade) + ItemLevelUpTools.GetStaticLevelUpCost(blade));
        Assert.True(ProjectManager.ItemModule.IsDue(blade, ItemUpgradeType.LimitLevel));
        // The level after the limit also needs parts, so the ore alone doesn't make the limit due.
        Hold("WeaponParts", 0);
        Assert.False(ProjectManager.ItemModule.IsDue(blade, ItemUpgradeType.LimitLevel));
    }

    [Fact]
    public void New_options_are_due_only_while_none_is_replaced()
    {
        GameScene.Own("Bram");
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var blade = Make("FirstBlade");
        blade.SetGrade(ItemOptionChangeTools.GetGradeFor(2));
        Hold("Rune", 100);
        Assert.True(ProjectManager.ItemModule.IsDue(blade, ItemUpgradeType.Option));
        blade.SetOptions(["Speed3"]);
        // A draw is still possible with an unlocked option there, but it would replace it and so
        // isn't due.
        Assert.Equal((true, false), (ItemOptionChangeTools.CanOptionChange(blade), ProjectManager.ItemModule.IsDue(blade, ItemUpgradeType.Option)));
        // Options that the player keeps aren't lost.
        blade.SetOptionFav(0, true);
        Assert.True(ProjectManager.ItemModule.IsDue(blade, ItemUpgradeType.Option));
    }

    [Fact]
    public void At_its_end_an_item_asks_for_nothing()
    {
        var blade = Make("FirstBlade");
        foreach (string id in Supplies) Hold(id, 1_000_000);
        blade.SetGrade(6);
        blade.SetLimitLevel(ItemLimitLevelUpTools.LimitLevelMax(blade));
        blade.SetLevel(ItemLevelUpTools.LevelMax(blade));
        var context = DataHub.ItemContexts[blade]!;
        // There is a million of each supply, so only the end of the item itself can forbid these
        // upgrades.
        Assert.Equal((false, false, false), (context.CanLevelUp, context.CanGradeLevelUp, context.CanLimitLevelUp));
        Screens.OpenItemDetailPopup(GameScene.Own("Bram"));
        Run(0.5);
        Tap("Weapon/Owned/LevelUp");
        // At a limit the same button opens the upgrade screen. At the very end there is nothing to
        // lead to, so it stays closed.
        Assert.Null(World.Find<UIItemUpgradeDisplay>());
        // Each panel has to open with an item that it can't raise any further.
        foreach (var type in Enum.GetValues<ItemUpgradeType>())
        {
            Screens.OpenItemUpgradeDisplay(type, blade);
            Run(0.5);
        }
        Assert.Null(World.Find("Grade/Body/Next/Raise"));
    }

    [Fact]
    public void A_rare_item_costs_a_lantern_and_the_list_shows_it()
    {
        var lanterns = Hold("WishTicket", 1);
        var made = Hear<ItemSummonComplete>();
        Screens.OpenEquipmentDisplay(2);
        Run(0.5);
        Tap("WishTab");
        // No time passes after this tap, so the next one is the second half of a double tap. It
        // may miss, which is why its result isn't checked; only one item may be made.
        Tap("Orders/Weapon/Order", 0);
        Pointer.Tap(Named("Orders/Weapon/Order"));
        Game.StepUntil(() => made.Count > 0);
        Run(1);
        Assert.Equal((0, 1), (lanterns.Amount, made.Count));
        var item = Assert.Single(ItemFactory.Instance.Instances.Values);
        Assert.Equal((ItemCategory.Weapon, "Rare"), (item.Category, item.Tier!.Id));

        Screens.OpenEquipmentDisplay(1);
        Run(0.5);
        var manager = UIEquipmentDisplay.I!.manager!;
        Assert.Same(item, manager.GetItem(0));
        // Two clicks lead from all items to armour, and a third one back to all. The only item is
        // a weapon, so the list is empty there, and GetItem gives null for its first place.
        manager.OnCategoryClick();
        manager.OnCategoryClick();
        Run(0.1);
        Assert.Equal((ItemCategoryType.Armor, 0, null), (manager.CategoryType, manager.Count, manager.GetItem(0)));
        manager.OnCategoryClick();
        Assert.Equal(ItemCategoryType.All, manager.CategoryType);
    }

    [Fact]
    public void Armour_can_be_ordered_only_when_the_player_can_make_it()
    {
        Hold("WishTicket", 1);
        // Only the making of armour is locked. The lantern would pay for either order, so the lock
        // alone decides.
        ProjectManager.I.UI.SetUnlock(UILockType.ItemArmorCraft, false);
        Screens.OpenEquipmentDisplay(2);
        Run(0.5);
        Tap("WishTab");
        Assert.Equal((true, false), (Pointer.FindPoint(Named("Orders/Weapon/Order")) != null, Pointer.FindPoint(Named("Orders/Armour/Order")) != null));
        // The page stays open, so its button has to become reachable through the unlocking itself.
        ProjectManager.I.UI.SetUnlock(UILockType.ItemArmorCraft, true);
        Run(0.1);
        Assert.NotNull(Pointer.FindPoint(Named("Orders/Armour/Order")));
    }

    /// <summary>
    /// Returns a copy in the order of the screen, which stays as it is when the list is sorted anew
    /// later.
    /// </summary>
    private static Item[] Listed() => [.. Enumerable.Range(0, Display.Count).Select(Display.GetItem)];

    /// <summary>
    /// Creates the item directly in the factory, without a screen or a price, so supplies stay as
    /// the test has set them.
    /// </summary>
    private static Item Make(string id)
    {
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions[id].CreateSaveData(0, 0), out var item);
        return item!;
    }

    /// <summary>
    /// Fails with the name of the missing object. World.Find returns null instead and serves where
    /// absence is what is tested.
    /// </summary>
    private static SceneObject Named(string name) => World.Find(name) ?? throw new InvalidOperationException($"There is no {name}");

    /// <summary>
    /// The tap has to reach the object, so a covered button fails the test. The time after it lets
    /// the screen react; pass 0 where the next tap has to follow at once.
    /// </summary>
    private static void Tap(string name, double secondsAfter = 0.5)
    {
        Assert.True(Pointer.Tap(Named(name)), $"{name} can't be reached");
        Run(secondsAfter);
    }
}
