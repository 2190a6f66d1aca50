/*
 * The kingdom window stays open while every way is tapped and whatever it opened is closed again,
 * two steps for each. Afterwards most features are locked to show the closed houses, and the
 * language changes for the last pictures. The locking must stay behind the loop, which needs the
 * houses open.
 */
namespace Scenes.Game;

/// <summary>Shows the kingdom, and taps every house.</summary>
public sealed class KingdomScene : GameScene
{
    private static readonly string[] Ways = ["Codex", "Story", "Rankings", "Artifacts", "Blessings", "Workshop", "Pub", "Loft", "Ore", "Loot", "Mail", "Quests", "Pass", "Stamps", "NoAdverts"];

    public KingdomScene()
    {
        SignIn();
        foreach (string id in new[] { "Lirael", "Pip", "Odile" }) Own(id);
        Step(1);
        // The quest must be achieved before it can be completed.
        StellanManager.I.Quest["FirstAdvert"].Core.Achieve();
        StellanManager.I.Quest["FirstAdvert"].Complete();
        AddStep("The kingdom", static () => SettingHub.I.UI.OpenKingdomWindow(), 3);
        foreach (string way in Ways)
        {
            AddStep(way, () =>
            {
                // A way can be in the window itself, in the calendar or in the town, and the first
                // match wins. The tap goes to its open name sign if it has one, otherwise to the
                // whole element.
                var house = World.Find($"KingdomWindow/{way}") ?? World.Find($"Calendar/{way}") ?? World.Find($"Town/{way}")!;
                if (!Pointer.Tap(house.Find("Name/Open") ?? house)) throw new InvalidOperationException($"{way} can't be reached");
            });
            AddStep($"{way} left", static () =>
            {
                foreach (var screen in World.FindAll<AbstractUICanvas>())
                    if (screen is { IsActive: true, Type: CanvasType.Popup or CanvasType.Display, IsEscapeable: true }) screen.OnExitClick();
            });
        }
        AddStep("Some are closed", static () =>
        {
            // Locks everything first, then opens the pub and the loot again, so that open and
            // closed houses stand side by side.
            ProjectManager.I.UI.LockAll();
            ProjectManager.I.UI.IsPubUnlocked = true;
            ProjectManager.I.UI.SetUnlock(UILockType.Loot, true);
        });
        AddStep("What opens it", static () => Pointer.Tap(World.Find("Codex/Name/Shut")!));
        AddStep("In Korean", static () => Localization.Language = DeviceLanguage.Korean, 3);
        AddStep("A hero's closed upgrades", static () => SettingHub.I.UI.OpenCharacterDetailPopup(Own("Pip"), null));
        AddStep("Seen", static () => World.Find<UICharacterDetailPopup>()!.OnExitClick());
        AddStep("Back home", static () => UIKingdomWindow.I!.Escape(), 1);
        AddCheck("it is home", static () => World.Find<UIToursWindow>() != null);
    }

    protected override bool HasHost => true;
}
