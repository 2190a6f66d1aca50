/*
 * Taps buttons twice in direct succession and checks that one screen opens and each reward is paid
 * once. Twice makes both taps and demands a single screen of the given type, and Leave goes back
 * until that screen is closed. The first test is one walk through the game, so each step needs the
 * screen that the step before left open.
 */
using Services;

namespace Tests.Quests;

/// <summary>Checks what happens if the player taps twice where he meant to tap once.</summary>
public sealed class DoubleTapTests : QuestTest
{
    [Fact]
    public void Each_button_opens_one_screen_and_pays_once()
    {
        Play();
        Run(2);
        Twice<UIBuffsPopup>("Strip/Blessings/Button");
        Twice<UIBuffsPopup>("Gift/Begin");
        Leave<UIBuffsPopup>();
        Tap("Buttons/Kingdom");
        Run(1);
        Twice<UIQuestDisplay>("Quests/House");
        int gems = Gems;
        Twice<UIGrantOverlay>("Claim");
        // Raises the expected sum and compares it at once, so a reward paid twice shows here and
        // not at the end.
        Assert.Equal(gems += Rewards("DailyVisit"), Gems);
        Leave<UIGrantOverlay>();
        Quests["DailyFoes"].Core.Achieve();
        Quests["DailyLevels"].Core.Achieve();
        Run(0.5);
        Twice<UIGrantOverlay>("List/All");
        Assert.Equal(gems += Rewards("DailyFoes", "DailyLevels"), Gems);
        Leave<UIGrantOverlay>();
        Leave<UIQuestDisplay>();
        Twice<UIStampPopup>("Calendar/Stamps");
        Twice<UIGrantOverlay>("Window/Take");
        Assert.Equal(gems + 50, Gems);
    }

    [Fact]
    public void While_rows_change_places_a_tap_meets_no_other_reward()
    {
        Play();
        Quests["DailyFoes"].Core.Achieve();
        Quests["DailyLevels"].Core.Achieve();
        SettingHub.I.UI.OpenQuestDisplay();
        Run(1);
        // The reward's list, which would cover the rows, opens only when the reward has been saved.
        Faults.SlowNext(nameof(IBackendTables.WriteTransaction), 3);
        Tap("Claim");
        int gems = Gems;
        Run(0.4);
        // The tap has to be refused while the rows still move, and accepted half a second later.
        Assert.False(Pointer.Tap(World.Find("Claim")!));
        Run(0.5);
        Assert.Equal(gems, Gems);
        Assert.True(Pointer.Tap(World.Find("Claim")!));
    }

    /// <summary>Goes back until the screen has closed.</summary>
    private static void Leave<T>() where T : AbstractUICanvas => Until(static () =>
    {
        if (World.Find<T>() is not { IsActive: true } screen) return true;
        screen.Escape();
        Run(0.5);
        return false;
    }, 20);

    private static void Twice<T>(string name) where T : AbstractUICanvas
    {
        var target = World.Find(name)!;
        Assert.True(Pointer.Tap(target), $"{name}: {target.IsActive}, {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
        // The result is not checked, because the button may already be covered or blocked. What
        // counts is that one screen exists afterwards.
        Pointer.Tap(target);
        Run(0.9);
        Assert.Single(World.FindAll<T>());
    }
}
