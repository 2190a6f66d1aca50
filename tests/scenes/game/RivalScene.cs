/*
 * Walks through the arena: the lobby, the parties, rankings, season and rewards, then a fight
 * against a rival up to its result and the way home. The steps press the real buttons with Tap and
 * close what lies on top with Leave, so each relies on the screen that the one before it left. An
 * ordinary lane is sent out first, because the last check asks whether it is fighting again after
 * the arena.
 */
namespace Scenes.Game;

/// <summary>The arena's screens, from the first party to a session's result.</summary>
public sealed class RivalScene : GameScene
{
    public RivalScene()
    {
        SignIn();
        // Raises all playable heroes to the same level, so that there are enough for the button
        // that fills the parties.
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer)) Own(hero.Id).SetLevel(60);
        Send("Lane0", "WhisperMeadow", 0, "Bram", "Wren");
        AddStep("The door", static () => SettingHub.I.UI.OpenArenaLobbyPopup(), 2);
        AddStep("Parties", () => Tap("SetUp"), 1);
        AddStep("Filled", () => Tap("Buttons/Fill"));
        AddStep("Saved", () => Tap("Buttons/Save"), 2);
        AddStep("Rankings", () => Tap("Place"), 1);
        AddStep("The season", () => Tap("Figures"), 1);
        AddStep("Seen", Leave, 0.5);
        AddStep("Enough", Leave, 0.5);
        AddStep("Rewards", () => Tap("Season/Rewards"), 1);
        AddStep("Put away", Leave, 0.5);
        // The score is uploaded before the fight is opened, so the rival is looked for with the
        // new value.
        AddStep("Almost a torch", static () => ProjectManager.I.Arena.UploadLocalPlayerMatchmakingData(ProjectManager.ArenaModule.ScoreUpdateContext.Custom, 190, null, null));
        AddStep("A rival", () => Tap("Fight"), 1);
        AddStep("The line-up", () => { }, 2);
        AddStep("One party", () => Tap("Mine/Mine0"));
        AddStep("And another", () => Tap("Mine/Mine4"), 1);
        AddStep("More about one", () => Tap("Rivals/Rival1"), 0.5);
        AddStep("That will do", Leave, 0.5);
        AddStep("The first duel", () => Tap("Enter"), 6);
        AddStep("Another one", () => Tap("Duel3"), 0.5);
        // A result only counts once its owner is active; its mere presence in the scene doesn't
        // end the wait.
        AddStep("The result", () => StepUntil(static () => World.FindAll<UIArenaPopupResult>().Any(static r => r.Owner.IsActive), 400), 0.5);
        AddStep("Home", static () => World.Find<UIArenaPopup>()!.Confirm(), 5);
        AddCheck("the lanes fight on", static () => World.Find<UIArenaPopup>() == null && GameSlotFactory.Instance.Instances["Lane0"].HasManager);
    }

    protected override bool HasHost => true;

    /// <summary>
    /// Picks the active popup with the highest order and leaves windows alone; when there is none,
    /// the call does nothing.
    /// </summary>
    private static void Leave() => World.FindAll<AbstractUICanvas>().Where(static c => c is { IsActive: true, IsEscapeable: true, Type: not CanvasType.Window }).MaxBy(static c => c.Order)?.Escape();

    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
    }
}
