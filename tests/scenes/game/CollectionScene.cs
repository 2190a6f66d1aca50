/*
 * The steps walk through artifacts, the codex, a letter, a currency and the help pages in one
 * continuous session. Each step relies on the screen that the one before left open, so moving or
 * removing one breaks those after it. Tap presses a named element, while TapAway dismisses a
 * screen until it is closed.
 */
namespace Scenes.Game;

/// <summary>Shows what players collect: artifacts, the codex and letters, and the pages that explain them.</summary>
public sealed class CollectionScene : GameScene
{
    public CollectionScene()
    {
        SignIn();
        // Five maps are too few for the draw of ten below, so that gems have to pay for the rest.
        Give("RelicMap", 5);
        Give("Gem", 1500);
        AddStep("Home", () => Step(1));
        AddStep("No artifacts", () => Screens.OpenArtifactPopup());
        AddStep("Ten maps", () => Tap("Collect/Ten"));
        AddStep("Gems for the rest", () => Tap("Answers/Confirm"), 1.5);
        AddStep("Found", () => TapAway<UIGrantOverlay>());
        AddStep("One", () => Tap("Cards/SunDial"));
        AddStep("Back", () => TapAway<UIArtifactDetailPopup>());
        AddStep("All raised", () => Tap("Raise/Can"));
        AddStep("Closed", () => TapAway<UIArtifactPopup>());
        // Heroes and copies are added only here, after the artifact screens are closed. Bram,
        // Thessaly and Wren get nine copies each, which gives the book something to raise when it
        // opens.
        AddStep("Codex", () =>
        {
            foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Take(16)) Own(hero.Id);
            foreach (string id in new[] { "Bram", "Thessaly", "Wren" })
                for (int i = 0; i < 9; i++) PingSystem.Ping(null, new CollectibleStackAddRequest(id));
            Screens.OpenCollectiblesDisplay();
        });
        AddStep("An entry", () => Tap("Fighter/A"));
        AddStep("Risen", () => Tap("Window/Raise"));
        AddStep("Gems seen", () => TapAway<UIGrantOverlay>());
        AddStep("Back to the book", () => TapAway<UICollectibleDetailPopup>());
        AddStep("Raise all", () => Tap("Page/All"), 1.5);
        AddStep("All gems seen", () => TapAway<UIGrantOverlay>());
        AddStep("Elves", () => Tap("ElfTab"));
        AddStep("Closed book", () => UICollectiblesDisplay.I!.OnExitClick());
        AddStep("A letter", () =>
        {
            // The letter must be in the player's hands before the popup that spends it opens.
            Give("Letter", 1);
            Screens.OpenCharacterPickPopup(TierFactory.Instance.Definitions["Epic"], "Letter");
        });
        AddStep("Not now", () => TapAway<UICharacterPickPopup>());
        AddStep("A purse", () => Screens.OpenCurrencyDetailPopup(CurrencyFactory.Instance.Instances["Ore"]));
        AddStep("Seen", () => TapAway<UICurrencyDetailPopup>());
        // The five pages share the type UIHelpPopup, so each is closed before the next opens;
        // otherwise TapAway could meet the wrong one.
        foreach (var (name, open) in new (string, Action)[]
        {
            ("Elements", Screens.OpenElementHelpPopup), ("Races", Screens.OpenRaceHelpPopup), ("Jobs", Screens.OpenJobHelpPopup),
            ("Summoning", Screens.OpenSummonHelpPopup), ("Defeat", Screens.OpenDefeatHelpPopup),
        })
        {
            AddStep(name, open);
            AddStep($"{name} read", () => TapAway<UIHelpPopup>());
        }
        AddStep("The shrine", () => Screens.OpenShrineWindow(2));
    }

    protected override bool HasHost => true;

    /// <summary>
    /// Fails at once if the element is missing or the tap doesn't reach it, with a different
    /// message for each case. It lets no time pass itself; that is left to the step.
    /// </summary>
    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
    }
}
