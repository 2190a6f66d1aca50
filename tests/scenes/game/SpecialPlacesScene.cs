/*
 * Shows the tower, the gold cave, saved parties, a free land, the map and several popups one after
 * another. Most steps first leave the screen of the step before and then open their own through
 * the router, so a step that is added, moved or removed also changes what the next one has to
 * close. Where a stage needs progress, its level lock, index and cleared level are set directly
 * and not played.
 */
namespace Scenes.Game;

/// <summary>Shows the tower, the gold cave, saved parties, and a land to which no lane has been sent yet.</summary>
public sealed class SpecialPlacesScene : GameScene
{
    public SpecialPlacesScene()
    {
        SignIn();
        foreach (string id in new[] { "Bram", "Odile", "Lirael", "Aldous" }) Own(id, 40, 3);
        var lane = Send("Lane0", "WhisperMeadow", 5, "Bram", "Odile", "Lirael", "Aldous");
        Step(1);
        var router = SettingHub.I.UI;
        AddStep("Tower", router.OpenTowerDisplay, 1);
        AddStep("Further up", () =>
        {
            // The tower is already open here, so this also shows how the display takes a change of
            // its stage. Level 5 becomes the current one and the one below it, 4, counts as
            // cleared.
            var tower = GameStageFactory.Instance.Instances["TowerStage"];
            tower.SetLevelLock(5);
            tower.SetLevelIndex(5);
            tower.SetLevelCleared(4, false);
        }, 1);
        AddStep("Gold cave", () =>
        {
            UITowerDisplay.I!.OnExitClick();
            router.OpenGoldDisplay();
        }, 1);
        AddStep("Saved parties", () =>
        {
            UIGoldDisplay.I!.OnExitClick();
            // The lane's party is saved before the popup opens, so that there is a kept party in
            // the list.
            LoadoutFactory.Instance.Instances["KeptParty1"].SaveFromTargetList(lane.CharacterIds);
            router.OpenLoadoutPopup(lane.CharacterIds, null);
        }, 1);
        AddStep("A free land", () =>
        {
            World.Find<UILoadoutPopup>()!.OnExitClick();
            router.OpenDungeonDetailPopup(GameStageFactory.Instance.Instances["GlimmerHollow"]);
        }, 1);
        AddStep("What helps", () =>
        {
            UIDungeonDetailPopup.I!.OnExitClick();
            router.OpenDefeatHelpPopup(GameStageFactory.Instance.Instances["SanctumStage"].Definition.GetLevel(0));
        }, 1);
        // The tap must lead to the sector display, because the next step closes that one.
        AddStep("The hall on its map", () => Pointer.Tap(World.Find("Ways/Hall")!), 1.5);
        AddStep("The map's upper end", () =>
        {
            UISectorDisplay.I!.OnExitClick();
            UIWorldWindow.I!.MoveToOverseer();
        }, 1.5);
        AddStep("Clear at once", () =>
        {
            var stage = GameStageFactory.Instance.Instances["HallStage"];
            stage.SetLevelLock(3);
            stage.SetLevelIndex(3);
            stage.SetLevelCleared(2, false);
            // Asks for level 2, the one that was marked as cleared just above, while level 3 is
            // the current one.
            router.OpenSectorInstantClearPopup(SectorType.Hall, stage.Definition, 2);
        }, 1);
        AddStep("Guardians", () =>
        {
            World.Find<UISectorInstantClearPopup>()!.OnExitClick();
            router.OpenCastlePopup();
        }, 1);
        AddStep("Halls", () =>
        {
            World.Find<UICastlePopup>()!.OnExitClick();
            router.OpenHallPopup(CurrencyFactory.Instance.Instances["DarkElfSigil"]);
        }, 1);
        AddStep("A hall", () => Pointer.Tap(World.Find("Halls/Plain")!), 1);
        AddStep("Mine", () =>
        {
            // The hall's details were opened from the list of halls, so they are closed first and
            // the list after them.
            World.Find<UIHallDetailPopup>()!.OnExitClick();
            World.Find<UIHallPopup>()!.OnExitClick();
            router.OpenMinePopup();
        }, 1);
    }

    protected override bool HasHost => true;
}
