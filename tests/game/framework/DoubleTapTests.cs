/*
 * Plays through screens that lead to another screen or cost something. Twice finds a button by
 * name, taps it two times without a Run in between and then lets 0.6 seconds pass. Its generic
 * form also demands that exactly one screen of the given type exists. Where something is paid or
 * raised, the tests compare levels and gems, so that a second tap that counted would show.
 */
using Scenes.Game;

namespace Tests.Game.Screens;

/// <summary>Checks what happens if the player taps twice where he meant to tap once.</summary>
public sealed class DoubleTapTests : ScreenTest
{
    [Fact]
    public void Opens_one_screen_and_pays_once()
    {
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile", "Lirael", "Aldous");
        var odile = GameScene.Own("Odile");
        GameScene.Own("Nyx", 90);
        Screens.OpenToursWindow();
        Run(1);
        Twice<UITourDetailDisplay>("View/Battle");
        Twice<UICharacterSelectDisplay>("Place1/Hero");
        World.Find<UICharacterSelectDisplay>()!.OnExitClick();
        Run(1);
        Twice<UIAutoFillConfirmPopup>("Buttons/Fill");
        World.Find<UIAutoFillConfirmPopup>()!.OnExitClick();
        Run(1);
        World.Find<UITourDetailDisplay>()!.OnExitClick();
        Run(1);
        Screens.OpenCharacterDetailPopup(odile, null);
        Run(1);
        Twice<UICharacterSkillPopup>("Skills/First");
        World.Find<UICharacterSkillPopup>()!.OnExitClick();
        Run(1);

        odile.SetLevel(3);
        var gems = Hold("Gem", 500);
        // The fee is read while the level is still 3, because the refund sets it to 0.
        int fee = CharacterLevelUpTools.GetLevelRefundCost(odile);
        Screens.OpenCharacterRefundPopup(odile);
        Run(1);
        Twice("Window/Refund");
        Assert.Empty(World.FindAll<UICharacterRefundPopup>());
        Assert.Equal((0, 500 - fee), (odile.Level, gems.Amount));
    }

    [Fact]
    public void Raises_a_skill_by_one_level_unless_the_player_goes_on()
    {
        var odile = GameScene.Own("Odile", grade: 3);
        // With plenty of every currency, a lack of money can't be what stops the second tap.
        foreach (var price in CurrencyFactory.Instance.Instances.Values) price.SetAmount(100_000);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, odile);
        Run(1);
        Twice("Skills/First/Next/Raise");
        Assert.Equal(1, odile.SkillLevels[0]);
        for (int i = 0; i < 4; i++)
        {
            // Taps that are 0.2 seconds apart count as going on, and these bring the level from 1
            // to 4.
            Pointer.Tap(Named("Skills/First/Next/Raise"));
            Run(0.2);
        }
        Assert.Equal(4, odile.SkillLevels[0]);
    }

    /// <summary>The second tap is meant for what the closing popup uncovers.</summary>
    [Fact]
    public void Presses_no_button_of_a_popup_that_the_first_tap_has_closed()
    {
        var odile = GameScene.Own("Odile", 3);
        var gems = Hold("Gem", 500);
        Screens.OpenCharacterRefundPopup(odile);
        Run(1);
        World.Find<UICharacterRefundPopup>()!.OnExitClick();
        Run(0.05);
        // So soon after the exit the button is still found and the tap still returns true, yet
        // nothing may be refunded.
        Assert.True(Pointer.Tap(Named("Window/Refund")));
        Run(0.5);
        Assert.Equal((3, 500), (odile.Level, gems.Amount));
    }

    private static void Twice<T>(string name) where T : AbstractUICanvas
    {
        Twice(name);
        Assert.Single(World.FindAll<T>());
    }

    private static void Twice(string name)
    {
        var target = Named(name);
        Assert.True(Pointer.Tap(target));
        // This result isn't checked, because the first tap may already have closed or covered the
        // target.
        Pointer.Tap(target);
        Run(0.6);
    }
}
