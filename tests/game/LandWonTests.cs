using System.Numerics;
using Scenes.Game;
using Tests.Start;

namespace Tests.Screens;

/// <summary>Tests the last fight of a land, and the message after it.</summary>
public sealed class LandWonTests : GameTest
{
    /// <summary>
    /// The message would cover heroes who may have to be healed. It doesn't wait forever, because one boss may follow the other.
    /// </summary>
    [Fact]
    public void Word_of_a_land_that_is_won_waits_for_a_boss_in_another_lane()
    {
        Play();
        Run(5);
        GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Assert.True(HardFight.IsOnAnywhere);
        var meadow = Stage("WhisperMeadow");
        meadow.SetLevelCleared(meadow.Definition.LevelLimit, false);
        double waited = 0;
        for (; World.Find<UINewsPopup>() == null; waited += 0.1)
        {
            Run(0.1);
            Assert.InRange(waited, 0, 95);
        }
        Assert.True(waited > 85 || !HardFight.IsOnAnywhere, $"{waited}");
        Assert.InRange(waited, 10, 95);
    }

    /// <summary>The guardian's fight has interrupted the lanes' own fights, which begin again as soon as the player is back.</summary>
    [Fact]
    public void Word_of_a_conquered_land_waits_for_no_boss()
    {
        Play();
        Run(5);
        GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Run(0.5);
        Assert.True(Floor.IsTakenBy(Turn.Fight));
        Stage("WhisperMeadow").SetIsConquered(true);
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true }, 2);
        Assert.True(HardFight.IsOnAnywhere);
    }

    /// <summary>The result closes by itself. A player who still wants to press its button then hits what has appeared there.</summary>
    [Fact]
    public void Whoever_beats_a_guardian_hears_at_home_that_the_land_is_his_also_when_he_clicks_late()
    {
        Play();
        var meadow = Stage("WhisperMeadow");
        meadow.SetLevelCleared(meadow.Definition.LevelLimit, false);
        Stage("GuardianStage").SetIsUnlocked(true);
        foreach (string id in new[] { "Bram", "Odile", "Lirael", "Aldous" }) GameScene.Own(id, 90, 4);
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true }, 40);
        Run(1);
        Popup<UINewsPopup>().Go();
        Run(1);
        World.Find<UITrialDetailDisplay>()!.AutoFill();
        World.Find<UITrialDetailDisplay>()!.Challenge();
        Until(static () => World.Find<UITrialResultPopup>() != null, 80);
        Touch(0);
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true }, 40);
        foreach (double pause in new[] { 0.2, 3 })
        {
            Run(pause);
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = new Vector2(500, 880) });
            Run(1);
        }
        Assert.Equal(Localization.Get("Trial.LandConquered", Localization.Get("GameStage.WhisperMeadow.Name")), Popup<UINewsPopup>().title.Text);
    }
}
