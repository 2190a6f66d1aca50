/*
 * Plays trials in a special place through its own screens: a party is filled and rearranged, one
 * trial is won, one is lost at the highest level, and one is lost by a party that is weaker there
 * than its score suggests. The later steps set levels, owned heroes and the loadout directly, then
 * open the screens anew. An ordinary lane is sent out first, so that a check can tell whether it
 * fights again after the trial.
 */
namespace Scenes.Game;

/// <summary>Shows a special place: its levels, the party, a trial that is won, and one that is lost.</summary>
public sealed class SectorScene : GameScene
{
    public SectorScene()
    {
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        foreach (string id in new[] { "Bram", "Odile", "Lirael", "Aldous", "Grunda", "Nyx" }) Own(id, 59, 6);
        Send("Lane0", "WhisperMeadow", 5, "Grunda", "Nyx");
        Step(1);
        AddStep("The place", () => SettingHub.I.UI.OpenSectorDisplay(SectorType.Sanctum), 1);
        AddStep("The party", () => Tap("SectorDisplay/Paper/Start"));
        AddStep("Filled", () => Tap("Tools/FillBox/Fill"));
        AddStep("A place of it", () => Tap("Party/Places/Place1/Hero"));
        // The callout must lie within the party's width: with places from 100 to 900, a callout
        // from 650 to 880 passes and one from 650 to 920 doesn't.
        AddCheck("what to do with somebody hangs above the party", static () => Area("Callout/Right") is var callout
            && Area("Party/Places") is var party && callout.X >= party.X && callout.Right <= party.Right);
        AddStep("Moved", () => Tap("Callout/Right/Move"));
        AddStep("Elsewhere", () => Tap("Party/Places/Place3/Hero"));
        AddStep("Begins", () =>
        {
            UITrialDetailDisplay.I!.ToggleAnalytics(true);
            Tap("Challenge");
        }, 0.9);
        AddStep("Fight", () => { }, 2);
        AddStep("Won", () => StepUntil(static () => World.Find("TrialVictory") != null, 60), 0.5);
        AddStep("The next level", () => Tap("TrialVictory/Window/Take"), 5);
        AddCheck("the lanes fight", () => GameSlotFactory.Instance.Instances["Lane0"].HasManager);
        AddStep("Too strong", () =>
        {
            var stage = GameStageFactory.Instance.Instances["SanctumStage"];
            // Everything up to the last level is opened while the old display is still there, so
            // it is closed and opened again to start from the new state.
            stage.TestAllClear();
            stage.SetLevelLock(stage.LevelMax);
            Tap("SectorDisplay/Header/Close");
            SettingHub.I.UI.OpenSectorDisplay(SectorType.Sanctum);
            Step(1);
            Tap("SectorDisplay/Paper/Start");
            Tap("Challenge");
            StepUntil(static () => World.Find("TrialDefeat") != null, 60);
        }, 0.5);
        AddStep("Others would do better", () =>
        {
            Tap("TrialDefeat/Window/Buttons/Back");
            Step(3);
            Tap("SectorDisplay/Header/Close");
            var stage = GameStageFactory.Instance.Instances["DeepSanctumStage"];
            stage.SetLevelLock(stage.Definition.LevelLimit);
            var loadout = ProjectManager.I.GameSlot.GetLoadout(stage.Definition.GetLevel(0));
            string[] burnt = ["Anselm", "Hob", "Tamsin", "Karrog"];
            foreach (string id in burnt) Own(id, 129, 6);
            // These two stay out of the party but get a higher level than its members, so there
            // are better heroes to suggest.
            foreach (string id in new[] { "Odile", "Grunda" }) Own(id).SetLevel(149);
            // Places count from 0, so Anselm gets place 0 and Karrog place 3.
            loadout.SetCharacterIds(Enumerable.Range(0, burnt.Length).ToDictionary(static i => i, i => burnt[i]));
            var party = loadout.GetCharacters();
            // Picks the first level that the party's plain sum of scores reaches but its worth at
            // that level doesn't. With a sum of 10,000 and a worth of 7,000, a level that
            // recommends 8,000 fits. First throws if no level does.
            SettingHub.I.UI.OpenTrialDetailDisplay(Enumerable.Range(0, stage.Definition.LevelLimit).Select(stage.Definition.GetLevel)
                .First(l => l.RecommendedBattleScore <= party.Sum(static c => c?.BattleScore) && l.RecommendedBattleScore > PartyWorth.ScoreAt(l, party)));
            Step(1);
            Tap("Challenge");
        }, 0.5);
        AddStep("Strong enough, but burnt", () =>
        {
            // Turns down the question that came up after the challenge; the trial still takes
            // place, as the lines below use its running lane.
            Tap("Answers/Cancel");
            Step(3);
            // The defeat is forced so as not to depend on the fight. The list is copied first,
            // since a death could change the collection during the loop.
            foreach (var hero in GameSlotFactory.Instance.Instances["TrialLane"].Manager!.PlayerCharacters.ToList()) hero?.Die();
            StepUntil(static () => World.Find("TrialDefeat") != null, 60);
        }, 0.5);
        AddCheck("it names the element", static () => World.Find("TrialDefeat/Window/Told/Burnt") is { IsActive: true });
        AddStep("What helps", () => Tap("TrialDefeat/Window/Buttons/Help"), 2);
        AddCheck("others do better", static () => World.Find("Ways/Party") is { IsActive: true });
    }

    protected override bool HasHost => true;

    private static Rect Area(string name) => ((RectShape)World.Find(name)!.Transform).WorldRect;

    private void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
        // Lets the screen react after each tap, so that a following tap in the same step finds
        // what this one opened.
        Step(0.6);
    }
}
