/*
 * Plays through the screens that reveal summoned heroes, crafted items and loot, one card at a
 * time. A test opens a display with a list and a closing callback, then moves on by clicks, by
 * skipping or by letting time pass. After each move it asks which of the five cards is active and
 * whose definition that card carries. The order matters: a display ignores clicks at first, so
 * tests step the clock before the first touch that should count.
 */
namespace Tests.Shrine;

public sealed class RevealTests : ShrineTest
{
    private int _closed;

    [Fact]
    public void Cards_come_one_after_the_other_dressed_by_their_tier()
    {
        var display = Open(Hero("Bram"), Hero("Odile"), Hero("Nyx"), Hero("Lirael"), Hero("Isha"));
        Assert.False(display.IsInteractable);
        // Comes only 0.1 seconds after opening, while the display is not yet interactive, so Bram
        // must stay.
        display.OnClick();
        Assert.Equal("Bram", Shown(display));
        Game.Step(1);
        foreach (string id in new[] { "Odile", "Nyx", "Lirael", "Isha" })
        {
            display.OnClick();
            // The next card is in place as soon as the click returns, without a step of the game.
            Assert.Equal(id, Shown(display));
        }
        Assert.True(display.heroic!.Owner.ActiveSelf);
        display.Escape();
        // The callback has run and the display is inactive at once, but its object only disappears
        // during the following second.
        Assert.Equal((1, false), (_closed, display.IsActive));
        Game.Step(1);
        Assert.Null(World.Find<UISummonDisplay>());
    }

    [Fact]
    public void Common_and_fine_heroes_make_room_for_the_next_and_a_rare_or_only_one_waits()
    {
        var display = Open(Hero("Bram"), Hero("Bram"), Hero("Odile"), Hero("Nyx"), Hero("Bram"));
        Game.Step(30);
        // Bram, Bram and Odile pass by themselves, but Nyx is still there after 30 seconds
        // although another Bram follows.
        Assert.Equal("Nyx", Shown(display));
        display.OnClick();
        // The click brings the last Bram, a common hero, after whom the display closes by itself.
        Game.Step(3);
        Assert.Equal((1, false), (_closed, display.IsActive));

        display = Open(Hero("Bram"));
        Game.Step(10);
        // The same Bram who made room above stays when he is the only one.
        Assert.Equal("Bram", Shown(display));
    }

    [Fact]
    public void Skipping_stops_at_the_best_new_heroes()
    {
        var display = Open(Hero("Bram"), Hero("Odile"), Hero("Isha"), Hero("Lirael", isDuplicate: true), Hero("Bram"), Hero("Ysolde"), Hero("Bram"));
        Game.Step(1);
        display.OnSkipClick();
        // Skipping passes Odile, who is new but not among the best, and stops at Isha.
        Assert.Equal("Isha", Shown(display));
        // Skipping within the heroic card does not change the hero; only Finished, called by hand
        // here, moves on. It then passes Lirael, a duplicate, and stops at Ysolde.
        display.heroic!.Skip();
        Assert.Equal("Isha", Shown(display));
        display.heroic.Finished();
        Assert.Equal("Ysolde", Shown(display));
        display.OnClick();
        // One Bram was still to come after Ysolde, but once skipping has begun the click closes
        // the display instead of showing him.
        Assert.Equal(1, _closed);
    }

    [Fact]
    public void Skipping_seen_heroes_closes_at_once()
    {
        var display = Open([.. Enumerable.Repeat(0, 10).Select(static _ => Hero("Isha", isDuplicate: true))]);
        Assert.True(display.skipRect!.ActiveSelf);
        Game.Step(1);
        display.OnSkipClick();
        Assert.Equal(1, _closed);

        display = Open(Hero("Lirael"));
        Assert.False(display.skipRect!.ActiveSelf);
        // This call passes no heroes, only a callback. The total of 2 below means that the click
        // adds a single closing, although Lirael's opening had registered a callback too.
        display = Screens.OpenSummonDisplay(() => _closed++);
        Game.Step(1);
        display.OnClick();
        Assert.Equal((2, false, false), (_closed, display.IsActive, ProjectManager.I.UI.TargetEscape is UISummonDisplay));
    }

    [Fact]
    public void Items_wear_the_tier_of_their_owner()
    {
        var bow = ItemFactory.Instance.Definitions["TideBow"];
        var display = Screens.OpenCraftDisplay(new ItemCraftWrapper(bow, 0), null);
        Game.Step(0.1);
        // The item's own tier is not consulted here: the bow is Rare through its owner, and so it
        // appears on the legendary card.
        Assert.Equal(("Rare", bow), (bow.owner!.tier!.Id, display.legendary!.Definition));
        Assert.True(UICraftDisplay.IsSkippable(new ItemCraftWrapper(bow, 0)));
        Assert.False(UISummonDisplay.IsSkippable(Hero("Lirael")));
    }

    /// <summary>The levels of the player's first item must not appear on the card for the second one.</summary>
    [Fact]
    public void A_second_item_is_shown_as_it_came()
    {
        var bow = ItemFactory.Instance.Definitions["TideBow"];
        Assert.True(ItemPickUpTools.Summon(bow.CreateSaveData(0, 0), out var owned));
        foreach (bool isSecond in new[] { false, true })
        {
            var card = Screens.OpenCraftDisplay(new ItemCraftWrapper(bow, 0) { isDuplicate = isSecond }, null).legendary;
            Game.Step(3);
            // The card for the first bow is linked to the owned item and has its use button; the
            // card for a duplicate has neither.
            Assert.Equal((isSecond ? null : owned, !isSecond), (card.contextHolder!.Item, card.use.IsActive));
        }
    }

    [Fact]
    public void The_loot_boxes_best_finds_come_last_and_any_of_them_can_be_skipped()
    {
        // RelicMap is given first but must come last. Ore opens, Essence and Bram pass during the
        // 30 seconds, Rune waits, and the click then brings RelicMap.
        var display = Screens.OpenFindDisplay([Find("RelicMap"), Find("Ore"), Find("Rune"), Find("Essence"), Hero("Bram")], () => _closed++);
        Game.Step(0.1);
        Assert.Equal("Ore", Seen());
        Game.Step(30);
        Assert.Equal("Rune", Seen());
        display.OnClick();
        Assert.Equal(("RelicMap", Localization.Get("Currency.RelicMap.Hint.Consume")), (Seen(), display.mythic.use.Text));
        display.OnSkipClick();
        Assert.Equal((1, false), (_closed, display.IsActive));

        display = Screens.OpenFindDisplay([Find("RelicMap")], () => _closed++);
        // Unlike a single new hero, a single find can be skipped.
        Assert.True(display.skipRect.ActiveSelf);
        Game.Step(1);
        display.OnSkipClick();
        Assert.Equal(2, _closed);

        static CurrencyWrapper Find(string id) => new(id, 5);
        string Seen() => new[] { display.normal, display.elite, display.legendary, display.mythic, display.heroic }.Single(static c => c.Owner.ActiveSelf).contextHolder.Definition!.Id;
    }

    /// <summary>
    /// Single throws unless exactly one card is active, so each use also checks that no two cards
    /// overlap.
    /// </summary>
    private static string Shown(UISummonDisplay display) =>
        new[] { display.normal, display.elite, display.legendary, display.mythic, display.heroic }.Single(static c => c!.Owner.ActiveSelf)!.Definition!.Id;

    private UISummonDisplay Open(params CharacterSummonWrapper[] heroes)
    {
        var display = Screens.OpenSummonDisplay([.. heroes], () => _closed++);
        Game.Step(0.1);
        return display;
    }
}
