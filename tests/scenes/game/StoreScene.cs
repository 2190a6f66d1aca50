/*
 * Signs a player in, hands out currency and progress, then adds named steps that walk through the
 * store window, the arena, roguelike and event popups, the pub, the loot box, the milestones and
 * the offers. The steps share one interface: each acts on what the steps before it left open, so
 * their order matters. Router opens a window, Tap presses something inside it by name, and Leave
 * closes whatever is on top. A tap that can't be made throws, so a step that starts from the wrong
 * window fails there.
 */
namespace Scenes.Game;

/// <summary>Shows the store, its shelves, the loot box, passes and offers to a player who can pay for everything.</summary>
public sealed class StoreScene : GameScene
{
    public StoreScene()
    {
        SignIn();
        Step(1);
        foreach (string id in new[] { "Gem", "Laurel", "TrailMark", "FairToken" }) Give(id, 20_000);
        Give("AccountLevel", 30);
        // This progress is set before the first window opens, so the store is built from it and
        // not changed under the player's eyes.
        foreach (string id in new[] { "WhisperMeadow", "GlimmerHollow", "HushedPass", "SanctumStage" }) GameStageFactory.Instance.Instances[id].SetLevelCleared(30, false);
        ProjectManager.I.UI.UnlockAll();
        AddStep("The store", static () => Router.OpenStoreWindow(), 1);
        AddStep("Today's gift", () => Tap("Gift/Pay/Take"), 1);
        // Leave closes what the gift brought up, not the store beneath it, which the next steps
        // still use.
        AddStep("Seen", Leave, 1);
        // The drag changes y only, by 500, and brings the delivery into reach, because Tap throws
        // for an object that can't be reached.
        AddStep("Further down", static () => Pointer.Drag(World.Find("Cards")!, new(0, 500)), 0.5);
        AddStep("Lamp oil", () => Tap("Delivery/Pay/Can"), 1);
        AddStep("Yes", () => Tap("Answers/Confirm"), 1);
        AddStep("Packs", () => Tap("Tabs/Week"), 0.3);
        AddStep("Buy one", () => Tap("Rows/Smith/Pay/Can"), 1);
        AddStep("Seen it", Leave, 1);
        AddStep("For good", () => Tap("Kinds/Lasting"), 0.3);
        AddStep("For artifacts", () => Tap("Relics/Open"), 1);
        AddStep("Leave them", Leave, 1);
        AddStep("Trades", () => Tap("Tabs/Trade"), 0.3);
        AddStep("The victors' table", static () => Router.OpenArenaStorePopup(), 1);
        AddStep("A hero", () => Tap("Hero/Pay/Can"), 1);
        // The hero's displays lie over the arena popup, so three leaves follow one another: two
        // for the hero and the last for the popup itself.
        AddStep("Skip it", Leave, 1);
        AddStep("Welcome", Leave, 1);
        AddStep("Leave it", Leave, 1);
        AddStep("The way station", static () => Router.OpenRoguelikeStorePopup(), 1);
        AddStep("Leave that", Leave, 1);
        AddStep("Fair packs", static () => Router.OpenEventPackagePopup(), 1);
        AddStep("Leave the fair", Leave, 1);
        AddStep("Trials by themselves", static () => Router.OpenBossTryPackagePopup(), 1);
        AddStep("Not now", Leave, 1);
        AddStep("The pub", static () => Router.OpenPubPopup(), 1);
        AddStep("New goods?", () => Tap("New/Redraw"), 1);
        AddStep("For nothing", () => Tap("Free/Take"), 1);
        // The same button is pressed twice. The first redraw is offered for nothing, and only
        // after it is used up does the second lead to the payment in gems.
        AddStep("More?", () => Tap("New/Redraw"), 1);
        AddStep("For gems", () => Tap("Ways/Pay/Can"), 1);
        AddStep("Leave the pub", Leave, 1);
        AddStep("The loot box", static () => Router.OpenLootPopup(), 1);
        AddStep("Ten finds", () => Tap("Ten/Can"), 4);
        AddStep("To the end", () => TapAway<UIFindDisplay>(), 1);
        AddStep("Seen them", Leave, 1);
        AddStep("Leave the box", Leave, 1);
        AddStep("Milestones", static () => Router.OpenBattlepassDisplay(BattlepassType.Sanctum), 1);
        AddStep("All of them", () => Tap("Foot/All"), 1);
        AddStep("Taken", Leave, 1);
        // The step before closed only the rewards, so the milestones are still open and their tabs
        // can be tapped.
        AddStep("Lands", () => Tap("Tabs/Land"), 0.3);
        AddStep("Leave those", Leave, 1);
        AddStep("Home", static () => Router.OpenToursWindow(), 1);
        // First throws if no popup has this asset id, so the step can't pass without its offer.
        AddStep("An offer", static () => DataHub.Popups.First(static p => p.AssetID == "Night").Validate(), 1);
        AddStep("Passed over", Leave, 1);
        AddStep("All offers", static () => Router.OpenPopupListDisplay(UIPopupListDisplay.Category.GenericStart), 1);
        AddStep("Leave all", Leave, 1);
        AddStep("Back again", static () => Router.OpenOfflineRewardPopup(90), 1);
        AddStep("Thanks", Leave, 1);
    }

    protected override bool HasHost => true;

    /// <summary>
    /// Read anew at each use, so a step gets the settings that are current when its action runs.
    /// </summary>
    private static UISettings Router => SettingHub.I.UI;

    /// <summary>
    /// Does nothing when there is no target to escape from, so unlike Tap it doesn't reveal a
    /// window that failed to open.
    /// </summary>
    private static void Leave() => ProjectManager.I.UI.TargetEscape?.Escape();

    /// <summary>
    /// The two exceptions tell a name that isn't in the world from an object that is there but
    /// didn't take the tap.
    /// </summary>
    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
    }
}
