/*
 * Follows a summon from the button in the shrine window to the server's answer, the payment and
 * the reveal. Most tests set the player's currencies with Hold, collect events with Hear, press a
 * button and step the game until the expected event arrives. The order is part of what they check:
 * nothing is paid before the answer, and a failed or unaffordable summon takes nothing. The last
 * test leaves the screens aside and asks the drop table manager directly how it finds its tables.
 */
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Services;
using Stellan.Beta;
using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.BackEndTypes;

namespace Tests.Shrine;

public sealed class SummonTests : ShrineTest
{
    [Fact]
    public void Tickets_and_gems_pay_once_and_only_after_the_answer()
    {
        var (tickets, gems, mileage) = (Hold("SummonTicket", 3), Hold("Gem", 2500), Hold("Mileage", 0));
        var (loads, summons) = (Hear<UILoadActivateRequest>(), Hear<CharacterSummonComplete>());
        var ten = Open(0, "Heroes/Buttons/Ten");
        // Ten summons need ten tickets. The 3 held are used up and gems stand in for the missing 7
        // at 300 each, which makes 2100.
        Assert.Equal(("3", "2100"), (ten.enabledMainValueText!.Text, ten.enabledGemValueText!.Text));

        ten.OnSummonClick();
        // The second press falls while the first request is still under way; the single load event
        // below shows that it starts no second one.
        ten.OnSummonClick();
        // Tickets and gems are untouched while the answer is awaited, so a failure has nothing to
        // give back.
        Assert.Equal((3, 2500, 1), (tickets.Amount, gems.Amount, loads.Count));
        Game.StepUntil(() => summons.Count > 0);
        Game.Step(1);

        // 2500 gems less 2100 leave 400, and ten summons bring 10 mileage.
        Assert.Equal((0, 400, 10), (tickets.Amount, gems.Amount, mileage.Amount));
        Assert.Equal(new CharacterSummonComplete("shrine", "Normal", 10), Assert.Single(summons));
        var shown = World.Find<UISummonDisplay>()!.Registry.Data;
        Assert.Equal(10, shown.Count);

        // All is saved before it is shown.
        string[] heroes = [.. shown.Select(static s => s.definition!.Id)];
        Restart();
        Assert.All(heroes, static id => Assert.Contains(id, CharacterFactory.Instance.Instances));
        // The variables from before the restart still point at the old instances, so the amounts
        // are looked up again by id.
        Assert.Equal((0, 400, 10), (Amount("SummonTicket"), Amount("Gem"), Amount("Mileage")));
    }

    [Fact]
    public void A_failed_draw_costs_nothing_and_says_so()
    {
        var (tickets, hides, summons) = (Hold("SummonTicket", 10), Hear<UILoadDeactivateRequest>(), Hear<CharacterSummonComplete>());
        var ten = Open(0, "Heroes/Buttons/Ten");
        // Only the next draw fails, so the second press below succeeds with no further
        // preparation.
        Server.Faults.FailNext(nameof(IBackendServer.Draw), "503", "ServiceUnavailable", "The lamps are out");
        ten.OnSummonClick();
        // A failure sends no summon event, so the test waits for the loading screen to be taken
        // away instead.
        Game.StepUntil(() => hides.Count > 0);
        Assert.Equal((10, 0), (tickets.Amount, summons.Count));
        Assert.Equal("The lamps are out", Toast());

        // The next one works again.
        ten.OnSummonClick();
        Game.StepUntil(() => summons.Count > 0);
        Assert.Equal(0, tickets.Amount);
    }

    [Fact]
    public void Who_can_not_pay_asks_nobody()
    {
        // Each amount is exactly one short of a price: 10 tickets, 300 gems for one missing
        // ticket, 10 lanterns for ten wishes and 50 mileage.
        Hold("SummonTicket", 9);
        Hold("Gem", 299);
        Hold("WishTicket", 9);
        Hold("Mileage", 49);
        var loads = Hear<UILoadActivateRequest>();
        Open(0, "Heroes/Buttons/Ten").OnSummonClick();
        Assert.Equal("Not enough: Summon tickets", Toast());
        World.Find<UIShrineWindowPanelBasicMileage>()!.OnSummonClick();
        Assert.Equal("Not enough: Shrine tokens", Toast());
        OpenShrine(2);
        World.Find("Elements/Fire")!.Get<UIShrineWindowPanelFixedAbstract>()!.OnButtonClick(10);
        Assert.Equal("Not enough: Wish lanterns", Toast());
        // Gems never pay for a featured hero.
        Hold("Gem", 90000);
        var featured = Open(1, "Buttons/Ten");
        // Asking for gems explicitly must not help either, even with far more than a summon would
        // cost.
        featured.useGem = true;
        featured.OnSummonClick();
        Assert.False(featured.buttonEnabled!.ActiveSelf);
        // The list has been collecting since before the first press, so it covers all the refused
        // summons: none got as far as a request.
        Assert.Empty(loads);
    }

    [Fact]
    public void Mileage_brings_one_from_the_better_table()
    {
        var mileage = Hold("Mileage", 130);
        var summons = Hear<CharacterSummonComplete>();
        OpenShrine(0);
        World.Find<UIShrineWindowPanelBasicMileage>()!.OnSummonClick();
        Game.StepUntil(() => summons.Count > 0);
        Game.Step(1);
        // One summon costs 50 of the 130 mileage. The event names another source than a paid
        // summon, and none of the mileage is earned back.
        Assert.Equal((80, new CharacterSummonComplete("shrine_mileage", "Normal", 1)), (mileage.Amount, summons[0]));
        // The hero's tier level tells which table was used, since a draw from the better one never
        // gives less than 2.
        Assert.True(World.Find<UISummonDisplay>()!.Registry.Data.Single().definition!.tier!.level >= 2);
    }

    [Fact]
    public void Weapons_come_in_their_own_reveal()
    {
        var gems = Hold("Gem", 1000);
        var summons = Hear<ItemSummonComplete>();
        Open(3, "Weapons/Buttons/Ten").OnSummonClick();
        Game.StepUntil(() => summons.Count > 0);
        Game.Step(1);
        // Ten weapons cost 1000 gems here, so the balance ends at exactly 0.
        Assert.Equal((0, new ItemSummonComplete("shrine", "NormalWeapon", 10)), (gems.Amount, summons[0]));
        // Weapons open the craft display and not the one for heroes, so its own registry is read.
        Assert.All(World.Find<UICraftDisplay>()!.Registry.data, static c => Assert.Equal(ItemCategory.Weapon, c.definition!.category));
    }

    [Fact]
    public void A_wish_brings_its_own_kind()
    {
        var (wishes, mileage) = (Hold("WishTicket", 0), Hold("Mileage", 25));
        var summons = Hear<CharacterSummonComplete>();
        OpenShrine(2);
        World.Find<UIShrineWindowPanelFixedCurrencyExchange>()!.Invoke();
        // The exchange takes 20 of the 25 mileage for one wish and is complete when Invoke
        // returns, with no answer to wait for.
        Assert.Equal((1, 5), (wishes.Amount, mileage.Amount));
        // The overlay with the new wish ignores touches right after opening, so a second passes
        // before it is closed.
        Game.Step(1);
        World.Find<UIGrantOverlay>()!.OnClick();

        var (orc, popup) = (World.Find("Races/Orc")!.Get<UIShrineWindowPanelFixedAbstract>()!, World.Find<UIShrineWindowPanelFixedMiniPopup>()!);
        // Pressed before the popup has been opened for a race, this must do nothing; the single
        // event and the one wish spent below prove it.
        popup.OnButtonClick(1);
        popup.Open(orc);
        // With a single wish in hand only the left console is offered.
        Assert.Equal((true, false), (popup.leftConsole!.ActiveSelf, popup.rightConsole!.ActiveSelf));
        popup.OnButtonClick(1);
        Game.StepUntil(() => summons.Count > 0);
        Game.Step(1);
        Assert.Equal((0, new CharacterSummonComplete("fixed", "race_Orc", 1)), (wishes.Amount, Assert.Single(summons)));
        Assert.Equal("Orc", World.Find<UISummonDisplay>()!.Registry.Data.Single().definition!.race!.Id);
    }

    [Fact]
    public void The_featured_hero_keeps_its_banner()
    {
        OpenShrine(1);
        var banner = World.Find<UIShrineWindowPanelPickUpController>();
        Assert.Equal(("2026-05-01", ShrineType.NormalPickUp), (banner!.startDateText!.Text, banner.items[1].shrineType));
        OpenShrine(0);
        OpenShrine(1);
        // Leaving the tab and coming back must find the same controller, not one built anew.
        Assert.Same(banner, World.Find<UIShrineWindowPanelPickUpController>());
    }

    [Fact]
    public void Tables_are_found_by_what_they_serve()
    {
        var tables = BackEndDropTableManager.Instance;
        Assert.True(tables.GetDropContextId(DropTableContext.NormalPickUpReward, out string? id));
        Assert.Equal("character-pick-up-reward", id);
        // No table serves this context, and the lookup says so by returning false instead of
        // throwing.
        Assert.False(tables.GetDropContextId(DropTableContext.SpecialPickUp, out _));
        Assert.False(tables.GetDropTierId(TierFactory.Instance.Definitions["Epic"], out _));

        // The first table matches category and tier but lacks the Tier context, so the item lookup
        // must pass over it and reach the second. The last two share a context, but only the later
        // one has a key that can be turned into an id.
        tables.dropTables =
        [
            new() { type = DropTableType.Item, itemCategory = ItemDropTableCategory.Weapon, itemTier = TierFactory.Instance.Definitions["Epic"], titleDataKey = "Drop_Armor_Normal" },
            new() { type = DropTableType.Item, itemCategory = ItemDropTableCategory.Weapon, itemContext = ItemDropTableContext.Tier, itemTier = TierFactory.Instance.Definitions["Epic"], titleDataKey = "Drop_Weapon_Normal" },
            new() { context = DropTableContext.Advanced, titleDataKey = "Nothing" },
            new() { context = DropTableContext.Advanced, titleDataKey = "Drop_Weapon_Normal" },
        ];
        Assert.True(tables.GetItemDropTierId(ItemDropTableCategory.Weapon, TierFactory.Instance.Definitions["Epic"], out id));
        Assert.Equal("weapon-normal", id);
        // The lookup does not go on to the later table with the usable key: an unreadable key in
        // the first match makes it fail.
        Assert.False(tables.GetDropContextId(DropTableContext.Advanced, out _));

        // A count of zero is a mistake of the caller and throws, while an unknown table, as in the
        // last check, comes back as a failed result.
        var refusal = Assert.ThrowsAny<Exception>(() => tables.PickUp("weapon-normal", 0, null, null));
        Assert.Equal("[BackEndDropTableManager.PickUp] invalid count = 0", refusal.Message);
        Assert.Equal(10, tables.PickUp("weapon-normal", 10).Contents!.Length);
        Assert.False(tables.PickUp("no-table").Result.IsSuccess);
    }

    /// <summary>
    /// Looks the instance up on each call, which keeps it valid after a restart.
    /// </summary>
    private static int Amount(string currencyId) => CurrencyFactory.Instance.Instances[currencyId].Amount;

    private static string Toast() => World.Find<UIMessageOverlayItem>()!.title!.Text;

    /// <summary>
    /// Switches to the tab first, because the button is searched for in the world and must exist by
    /// then. The button is a path of object names.
    /// </summary>
    private UIShrineWindowPanelBasicItem Open(int tab, string button)
    {
        OpenShrine(tab);
        return World.Find(button)!.Get<UIShrineWindowPanelBasicItem>()!;
    }
}
