/*
 * Leads a new player through the shrine: the tabs, a wish, ten summons paid with tickets, and then
 * an attempt to summon with none left. After that, the displays for single heroes and a weapon are
 * opened directly, without tapping a button of the shrine. Displays that were opened have to be
 * tapped away before the next step can use what lies beneath.
 */
namespace Scenes.Game;

/// <summary>The shrine with its server: a new player's first summons, and what they bring.</summary>
public sealed class ShrineScene : GameScene
{
    public ShrineScene()
    {
        SignIn();
        AddStep("Home", () => Step(1));
        AddStep("Heroes", () => Tap("Buttons/Shrine"));
        AddStep("Featured", () => Tap("FeaturedTab"));
        AddStep("Wishes", () => Tap("WishesTab"));
        AddStep("A wish", () => Tap("Elements/Fire"));
        AddStep("No wish", () => World.Find<UIShrineWindowPanelFixedMiniPopup>()!.Close());
        AddStep("Back", () => Tap("HeroesTab"));
        AddStep("Ten summons", () => Tap("Heroes/Buttons/Ten"), 0.7);
        AddStep("The lantern", () => { }, 0.4);
        // Checked while the summons are still being shown, so the payment must be made by then and
        // not at the end of the display.
        AddCheck("tickets are paid", () => Amount("SummonTicket") == 0 && Amount("Mileage") == 10);
        AddStep("The first hero", () => { }, 2);
        AddStep("The rest", () => TapAway<UISummonDisplay>());
        AddStep("All that came", () => Step(1));
        AddStep("Closed", () => World.Find<UIGrantOverlay>()!.OnClick());
        // The check above has seen the tickets at 0, so the same button now meets an empty purse.
        AddStep("Nothing left to pay with", () => Tap("Heroes/Buttons/Ten"));
        // Three steps per hero: the lantern, the hero after it, and the tap that clears the
        // display for the next one.
        foreach (string id in new[] { "Bram", "Odile", "Thessaly", "Lirael", "Selka" })
        {
            AddStep($"Lantern of {id}", () => Screens.OpenSummonDisplay(new CharacterSummonWrapper(id, 0), null), 1.3);
            AddStep(id, () => { }, 2.4);
            AddStep($"{id} seen", () => TapAway<UISummonDisplay>());
        }
        AddStep("A weapon", () => Screens.OpenCraftDisplay(new ItemCraftWrapper("TideBow", 0), null), 2.6);
        AddStep("Weapon seen", () => TapAway<UICraftDisplay>());
    }

    protected override bool HasHost => true;

    private static int Amount(string currencyId) => CurrencyFactory.Instance.Instances[currencyId].Amount;

    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
    }
}
