/*
 * Checks that short messages cover nothing that the player needs to press, read or watch, at
 * several window sizes. The first test walks through a table of pages, tells a note on each and
 * lets FindBelow list what lies under it. The second puts four fights on the home page and
 * compares their rectangles with that of a refusal. Both set the window size before they open
 * anything, and both measure in pixels with Sight.
 */
using System.Numerics;
using Scenes.Game;

namespace Tests.Game.Screens;

/// <summary>Tests the short notes that tell the player what has happened, on whatever page he is.</summary>
public sealed class NoteTests : ScreenTest
{
    /// <summary>
    /// The actions are stored, not run, so slots and characters are looked up only after the test
    /// has prepared the world. All pages are opened in one world, one after the other, so each has
    /// to be left before the next.
    /// </summary>
    private static readonly Dictionary<string, Action> Pages = new()
    {
        ["home"] = static () => Screens.OpenToursWindow(),
        ["a lane"] = static () => Screens.OpenTourDetailPopup(Slot("Lane0"), UITourDetailDisplay.Layout.HidePartySelectButton),
        ["where to"] = static () => Screens.OpenGameStageSelectDisplay(Slot("Lane0")),
        ["map"] = static () => Screens.OpenWorldWindow(),
        ["kingdom"] = static () => Screens.OpenKingdomWindow(),
        ["quests"] = static () => Screens.OpenQuestDisplay(),
        ["heroes"] = static () => Screens.OpenManagerWindow(),
        ["limits"] = static () => Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel, GameScene.Own("Bram")),
        ["shrine"] = static () => Screens.OpenShrineWindow(),
        ["store"] = static () => Screens.OpenStoreWindow(),
        ["a trial"] = static () => Screens.OpenTrialDetailDisplay("SanctumStage", 0),
    };

    /// <summary>On a page that has something at their place, the notes wait.</summary>
    [Theory]
    [InlineData(540, 960)]
    [InlineData(500, 1100)]
    [InlineData(1000, 900)]
    [InlineData(1366, 768)]
    [InlineData(1600, 900)]
    [InlineData(3440, 1440)]
    public void A_note_hides_nothing_that_can_be_pressed_or_read_on_any_page(int width, int height)
    {
        Application.ScreenSize = new Vector2(width, height);
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Screens.OpenStatusOverlay();
        Screens.OpenMenuOverlay();
        Screens.OpenToursWindow();
        // Collects the pages on which a note did appear. Without it, the test would also pass if
        // no note ever came up.
        var told = new List<string>();
        foreach (var (name, open) in Pages)
        {
            open();
            Run(1);
            UIMessageOverlay.Tell(static () => ("A new tale in the kingdom", "Raise an entry in the codex"));
            Run(0.8);
            // A missing note is no failure here, because on some pages it has to wait.
            if (World.Find<UIMessageOverlayItem>() is { } note)
            {
                told.Add(name);
                // The page's name stands on both sides only so that a failure tells where it
                // happened. Joining no paths gives "", which is the wanted result.
                Assert.Equal((name, ""), (name, string.Join('\n', FindBelow(note.Owner))));
            }
            // Only displays and popups are closed. With a target of another type, or none, the
            // pattern doesn't match and nothing is clicked.
            if (ProjectManager.I.UI.TargetEscape is { Type: CanvasType.Display or CanvasType.Popup } page) page.OnExitClick();
            // The note has been read by then. If it had to wait, it appears now.
            Run(4);
        }
        Assert.DoesNotContain("where to", told);
        // With 11 pages the integer division gives 5, so notes must have appeared on at least 6.
        // The message lists those that had one.
        Assert.True(told.Count > Pages.Count / 2, string.Join(", ", told));
    }

    /// <summary>With four fights in sight there is little room.</summary>
    [Theory]
    [InlineData(1366, 768)]
    [InlineData(1600, 900)]
    [InlineData(1920, 1080)]
    public void An_answer_at_home_lies_on_no_fight(int width, int height)
    {
        Application.ScreenSize = new Vector2(width, height);
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        foreach (var (lane, land, hero) in new[] { ("Lane0", "WhisperMeadow", "Bram"), ("Lane1", "GlimmerHollow", "Odile"), ("Lane2", "HushedPass", "Nyx"), ("Lane3", "AmberOrchard", "Isha") })
        {
            // The slot is unlocked before a hero is sent to it.
            Slot(lane).SetIsUnlocked(true);
            GameScene.Send(lane, land, 0, hero);
        }
        Screens.OpenStatusOverlay();
        Screens.OpenMenuOverlay();
        Screens.OpenToursWindow();
        Run(2);
        UIMessageOverlay.ShowRefusal("Currency.Gold.NotEnough");
        Run(0.5);
        var answer = Sight.PixelsOf(World.Find<UIMessageOverlayItem>()!.Owner);
        var fights = World.FindAll<RawImage>().Select(static f => Sight.PixelsOf(f.Owner)).ToList();
        // Assert.All passes on an empty list, so the count makes sure that there are four fights
        // to compare.
        Assert.Equal(4, fights.Count);
        // The upper part of each fight shows only the sky.
        Assert.All(fights, f => Assert.False(new Rect(f.X, f.Y + f.Height * 0.3f, f.Width, f.Height * 0.7f).Overlaps(answer), $"{answer} lies on {f}"));
    }

    /// <summary>
    /// Returns the buttons and texts that the note covers. Contents of lists don't count, because the player's name covers them there
    /// anyway.
    /// </summary>
    private static IEnumerable<string> FindBelow(SceneObject note)
    {
        var place = Sight.PixelsOf(note);
        // Buttons are taken from the whole world, but only if the pointer finds a point on them.
        // One that is completely covered by something else can't be pressed anyway and doesn't
        // count.
        var buttons = World.FindAll<Button>()
            .Where(static b => b.Owner.Get<AccountContextHolder>() == null && Pointer.FindPoint(b.Owner) != null)
            .Select(static b => (b.Owner, Place: Sight.PixelsOf(b.Owner)));
        // Texts come only from the current page. Empty and unseen ones are left out, and the rest
        // are measured by LettersOf instead of by their object's rectangle.
        var words = ProjectManager.I.UI.TargetEscape!.Owner.AllBelow<Label>(false)
            .Where(static l => l.Text != "" && l.Owner.GetAbove<AccountContextHolder>() == null && Sight.IsSeen(l.Owner))
            .Select(static l => (l.Owner, Place: Sight.LettersOf(l)));
        // Things in a scroll view are skipped, and so is whatever takes 90% of the window's width
        // or more, which is 486 pixels in a window 540 wide. The query is lazy and runs when the
        // caller joins the paths.
        return buttons.Concat(words).Where(t => t.Owner.GetAbove<ScrollView>() == null && t.Place.Overlaps(place) && t.Place.Width < Application.ScreenSize.X * 0.9f).Select(static t => t.Owner.Path);
    }
}
