/*
 * Puts quests into different states before the first step, then claims them through the board's
 * own buttons and goes on to the event's quests, the stamp cards and the blessings. Tap presses a
 * named object and Leave closes the topmost popup, so the steps depend on which canvases the
 * earlier ones opened. The two checks ask the quest and buff modules for the outcome and not the
 * screen.
 */
namespace Scenes.Game;

/// <summary>
/// Shows the board of quests in all its states, also with locked quests, an event's quests, the stamp card, and the blessings.
/// </summary>
public sealed class QuestScene : GameScene
{
    public QuestScene()
    {
        SignIn();
        // All daily quests are reset at the beginning of the first day.
        Step(1);
        // These are achieved but not settled, so their rewards are still there to be claimed on
        // the board.
        foreach (string id in new[] { "DailyFoes", "DailyLevels", "GrowSummons" }) Quests[id].Core.Achieve();
        foreach (string id in new[] { "DailySummons", "DailyOre", "FirstMine", "LanternFairFoes" })
        {
            // Achieving comes before settling. The fair's quest is left unsettled, so it goes on
            // waiting while the other three are done with.
            Quests[id].Core.Achieve();
            if (id != "LanternFairFoes") Quests[id].TrySettle(out _);
        }
        // Forty summons are announced as events, so quests that listen for them advance by
        // counting and aren't set directly.
        for (int i = 0; i < 40; i++) PingSystem.Ping(null, new CharacterSummonedEvent("Wren", 0, 0));
        ProjectManager.I.UI.SetUnlock(UILockType.Mine, false);
        ProjectManager.I.UI.SetUnlock(UILockType.Arena, false);
        ProjectManager.I.UI.SetUnlock(UILockType.Equipment, false);
        AddStep("The board", static () => SettingHub.I.UI.OpenQuestDisplay(), 1);
        AddStep("Repeating", () => Tap("Repeating"));
        AddStep("Achievements", () => Tap("Growing"));
        AddStep("Daily", () => Tap("Daily"));
        AddStep("One", () => Tap("Claim"), 1);
        AddStep("Seen", Leave, 1);
        AddStep("How it is done", () => Tap("Item 04/Hint"), 0.3);
        AddStep("All", () => Tap("All"), 1);
        AddStep("Seen them", Leave, 1);
        AddCheck("nothing waits there", static () => !Quests.HasDailyAchieved);
        AddStep("Away", Leave, 1);
        AddStep("The fair", static () => SettingHub.I.UI.OpenWorldWindow(10000), 2);
        AddStep("Its quests", static () => SettingHub.I.UI.OpenEventQuestPopup(), 1);
        AddStep("Leave them", Leave, 1);
        AddStep("Its card", static () => SettingHub.I.UI.OpenEventStampPopup(), 1);
        AddStep("Leave it", Leave, 1);
        AddStep("The stamp card", static () => SettingHub.I.Stamp.stamps[0].OpenPopup(), 1);
        AddStep("Two more days", static () =>
        {
            // One call to Progress per day, since no real day passes here.
            SettingHub.I.Stamp.stamps[0].Progress();
            SettingHub.I.Stamp.stamps[0].Progress();
        });
        AddStep("Take", () => Tap("Take"), 1);
        AddStep("Taken", Leave, 1);
        AddStep("Put it away", Leave, 1);
        AddStep("The blessings", static () => StellanManager.I.Buff.OpenPopup(), 1);
        AddStep("The gift", () => Tap("Begin"), 1);
        AddCheck("all of them run", static () => StellanManager.I.Buff is { IsGoldActive: true, IsExpActive: true, IsSpeedActive: true });
    }

    protected override bool HasHost => true;

    private static StellanManager.QuestModule Quests => StellanManager.I.Quest;

    /// <summary>
    /// Closes one canvas per call: among the active ones that may be escaped and aren't windows,
    /// the one with the highest order. With popups of order 3 and 5 open, the first call closes 5
    /// and the next one 3. With none open, MaxBy gives null and nothing happens.
    /// </summary>
    private static void Leave() => World.FindAll<AbstractUICanvas>().Where(static c => c is { IsActive: true, IsEscapeable: true, Type: not CanvasType.Window }).MaxBy(static c => c.Order)?.Escape();

    private void Tap(string name)
    {
        // A missing object and one that can't be reached by the pointer give different messages,
        // which tells a wrong name from a covered button.
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
    }
}
