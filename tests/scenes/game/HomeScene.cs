/*
 * The steps open the screens around home one after the other and close nearly each before the
 * next, so that it isn't covered. Some are reached by tapping a named element as a player would,
 * others are opened directly through Screens. Close and Tap fail when their target isn't there,
 * which makes the walk itself the test, though there are no checks. The two lanes are only sent to
 * fight and not drawn by ShowLanes.
 */
namespace Scenes.Game;

/// <summary>Home and the screens of heroes and parties, with a few heroes and two lanes.</summary>
public sealed class HomeScene : GameScene
{
    public HomeScene()
    {
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        // The length of the name gives varied levels and grades without a table: Odile gets level
        // 5 and grade 2, Nyx level 3 and grade 0. Bram isn't listed, so Send creates him at level
        // 0.
        foreach (string id in new[] { "Lirael", "Odile", "Aldous", "Nyx", "Seren", "Karrog", "Morrow", "Grunda", "Vesper", "Tamsin", "Isha" }) Own(id, id.Length, id.Length % 3);
        Own("Lirael").SetFaved(true);
        Send("Lane0", "WhisperMeadow", 3, "Bram", "Odile", "Lirael", "Aldous");
        Send("Lane1", "GlimmerHollow", 8, "Grunda", "Nyx", "Seren", "Morrow");
        Screens.OpenToursWindow();
        AddStep("Home", () => Step(4));
        AddStep("Party", () => Tap("View/Battle"));
        AddStep("Choose a hero", () => Tap("Place1/Hero"));
        AddStep("Close", () => Close<UICharacterSelectDisplay>());
        AddStep("Formations", () => Tap("Formations/Jobs"));
        AddStep("Formations closed", () => Close<UIFormationPopup>());
        AddStep("Fill the party", () => Tap("Buttons/Fill"));
        AddStep("Don't", () => Close<UIAutoFillConfirmPopup>());
        AddStep("Party closed", () => Close<UITourDetailDisplay>());
        AddStep("Heroes", Screens.OpenManagerWindow);
        AddStep("Filter", () => Tap("Tools/Choose"));
        AddStep("Filter closed", () => Tap("Buttons/Done"));
        // The manager window is read when the step runs, because the step "Heroes" has to open it
        // first.
        AddStep("A hero", () => Screens.OpenCharacterDetailPopup(Own("Lirael"), UIManagerWindow.I));
        AddStep("Skills", () => Tap("Skills/First"));
        AddStep("Skills closed", () => Close<UICharacterSkillPopup>());
        AddStep("Hero closed", () => Close<UICharacterDetailPopup>());
        // Goes through the enum itself, so a new kind of upgrade is shown without a change here.
        foreach (var type in Enum.GetValues<CharacterUpgradeType>())
        {
            AddStep($"Upgrade {type}", () => Screens.OpenCharacterUpgradeDisplay(type, Own("Odile")));
            AddStep($"{type} closed", () => Close<UICharacterUpgradeDisplay>());
        }
        AddStep("Limit", () => Screens.OpenCharacterLimitPopup(Own("Odile")));
        AddStep("Limit popup closed", () => Close<UICharacterLimitPopup>());
        AddStep("Element", () => Screens.OpenCharacterElementPopup(Own("Odile")));
        AddStep("Element popup closed", () => Close<UICharacterElementPopup>());
        AddStep("Refund", () => Screens.OpenCharacterRefundPopup(Own("Odile")));
        AddStep("Refund closed", () => Close<UICharacterRefundPopup>());
        AddStep("A stranger", () => Screens.OpenCharacterSimpleDetail(CharacterFactory.Instance.Definitions["Ysolde"]));
        AddStep("Stranger closed", () => Close<UICharacterSimpleDetailPopup>());
        AddStep("Risen", () => Screens.OpenUpgradeOverlay(WrapperExtensions.ToUpgradeWrapper(Own("Seren")), null));
    }

    protected override bool HasHost => true;

    /// <summary>
    /// Throws if no such screen is found, so a step that failed to open its screen shows up here.
    /// </summary>
    private static void Close<T>() where T : AbstractUICanvas => World.Find<T>()!.OnExitClick();

    /// <summary>
    /// Doesn't wait or try again: the element must be there and reachable when the step begins.
    /// </summary>
    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
    }
}
