/*
 * Prepares an account, restarts it a day later and records which screens appear by themselves.
 * Watch plays the reader: it advances the clock in steps of 0.1 seconds, gets the names of the
 * active screens from NameOf and closes each one after a while. The tests compare its list with
 * the expected order. The goal must be saved before Restart, while the opened lane, the dialogue
 * and the offer are added after the second Play.
 */
using Scenes.Game;
using Tests.Start;

namespace Tests.Screens;

/// <summary>
/// Tests the return of a player for whom many things are due at once: each of them appears exactly once, one after the other.
/// </summary>
public sealed class FirstMinuteTests : GameTest
{
    private const string Hand = "the hand";
    /// <summary>
    /// The first is how long a screen stays before Watch closes it. The second limits each Watch,
    /// so a screen that won't close can't hang the test.
    /// </summary>
    private const double SecondsToRead = 1, MostSeconds = 40;

    protected override bool HasGoals => true;

    /// <summary>Uses accounts that are a day, a week and a month old, in upright and in wide windows.</summary>
    [Theory]
    [InlineData("ThirdSpring", 14, 540, 960)]
    [InlineData("ThirdSpring", 14, 1600, 900)]
    [InlineData("ThirdHush", 30, 540, 960)]
    [InlineData("ThirdHush", 30, 1600, 900)]
    [InlineData("PipsBag", 50, 540, 960)]
    [InlineData("PipsBag", 50, 1600, 900)]
    public void Everything_comes_once_and_one_after_the_other(string goal, int accountLevel, int width, int height)
    {
        Play();
        Hold("AccountLevel", accountLevel);
        foreach (string hero in new[] { "Wren", "Pip", "Anselm" }) GameScene.Own(hero);
        var saved = ProjectManager.I.Guide.ActiveBackendData;
        saved.SetItemString("Guide", "CurrentID", goal);
        // ID and index must name the same goal, so the index is looked up in the sorted list.
        saved.SetItemInt("Guide", "Index", SettingHub.I.Guide.SortedValues.FindIndex(g => g.ID == goal));
        Restart(FirstDay.AddDays(1));
        Application.ScreenSize = new(width, height);
        Play();
        Hold("Gem", 9_000);
        // Lanes count from 0, so Lane2 is announced with the number 3 below.
        Slot("Lane2").SetIsUnlocked(true);
        Screens.OpenDialogueOverlay([new Dialogue { textData = new("Guide.SteadyHands.Closing1") }], null, null);
        DataHub.Popups.First(static p => p.AssetID == "Host").Validate();
        Assert.Equal(
            [
                nameof(UIOfflineRewardPopup), nameof(UIGrantOverlay), nameof(UIStampPopup),
                Say("Guide.SteadyHands.Closing1"), Localization.Get("Trial.LaneOpened", 3), Say($"Guide.{goal}.Opening1"), "BramRises", "Host",
            ],
            Watch());

        Screens.OpenWorldWindow();
        Run(0.5);
        // The victory comes while the first visit is still being explained, so its news has to
        // wait until the closing words.
        PingSystem.Ping(null, new NodeConqueredEvent("MillHill"));
        Assert.Equal([Say("FirstVisit.GoldCave.Opening1"), Hand, Say("FirstVisit.GoldCave.Closing1"), Localization.Get("Map.PlaceWon", Localization.Get("Node.MillHill.Name"))], Watch());
    }

    /// <summary>A double click at the title must not take a reward that the player hasn't seen.</summary>
    [Fact]
    public void Nothing_opens_behind_the_title()
    {
        Play();
        Hold("AccountLevel", 14);
        Restart(FirstDay.AddDays(1));
        Until(static () => World.Find("Touch") != null);
        Tap("Touch");
        UntilOpen<UIToursWindow>();
        // The condition does the touching itself, so each check is another touch. Until the title
        // window is gone, a reward popup fails the test.
        Until(static () =>
        {
            Touch(0.1);
            if (World.Find<UITitleWindow>() == null) return true;
            Assert.Null(World.Find<UIOfflineRewardPopup>());
            return false;
        });
        UntilOpen<UIOfflineRewardPopup>();
    }

    private static string Say(string key) => new Dialogue.TextData(key).GetText();

    /// <summary>Reads, touches and closes everything that appears, and returns the names in the order of appearance.</summary>
    private static List<string> Watch()
    {
        // The empty entry gives the first comparison something to look at and is filtered out at
        // the end.
        List<string> seen = [""];
        double readAt = 0;
        // There is no early end, so a screen that comes late or a second time is recorded too.
        for (double end = Clock.RealSeconds + MostSeconds; Clock.RealSeconds < end; Run(0.1))
        {
            // Two screens at once give a joined name such as "A and B", which matches no expected
            // entry.
            string found = string.Join(" and ", World.FindAll<AbstractUICanvas>().Where(static s => s.IsActive).Select(NameOf).OfType<string>());
            if (found != seen[^1])
            {
                // Empty moments are recorded as well, so the same screen before and after a gap
                // counts twice.
                seen.Add(found);
                readAt = Clock.RealSeconds + SecondsToRead;
            }
            else if (Clock.RealSeconds < readAt) continue;
            else if (found == Hand) Pointer.Tap(World.Find("Touch")!);
            else if (ProjectManager.I.UI.TargetEscape is { Type: not CanvasType.Window } top) top.Escape();
        }
        return [.. seen.Where(static s => s != "")];
    }

    /// <summary>
    /// Null marks screens that don't matter here, and OfType drops it in Watch.
    /// </summary>
    private static string? NameOf(AbstractUICanvas screen) => screen switch
    {
        UIDialogueOverlay talk => talk.Registry.Dialogues[0].textData.GetText(),
        UINewsPopup news => news.title.Text,
        UIPopupDetailPopup offer => DataHub.Popups.First(p => p.ID == offer.Registry.assetInstanceID).AssetID,
        UIGuideOverlay => Hand,
        UIOfflineRewardPopup or UIStampPopup or UIGrantOverlay => screen.GetType().Name,
        _ => null,
    };
}
