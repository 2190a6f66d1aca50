/*
 * Checks that a trial or an instant clear paid for with an advert costs one advert key at most,
 * and nothing when the advert fails. The constructor leaves the ordinary key purse empty and puts
 * one advert key into the other, so only an advert can pay. The tests open a screen through the
 * hub, step the game so that it exists, act on it and compare the purse afterwards.
 */
using Scenes.Game;
using Services;

namespace Tests.Game;

/// <summary>An advert stands in for a trial's key.</summary>
public sealed class TrialAdvertTests : PlaygroundTest
{
    private const string Place = "SanctumStage";

    private readonly Currency _advertKey;

    public TrialAdvertTests() : base(hasScreens: true, isSignedIn: true)
    {
        Hold("SanctumKey", 0);
        _advertKey = Hold("SanctumAdKey", 1);
        Game.Step(1);
    }

    [Fact]
    public void Two_adverts_clear_no_level_twice_for_one_key()
    {
        var stage = Stage(Place);
        stage.SetLevelCleared(0, false);
        stage.SetLevelLock(1);
        int each = stage.Definition.GetLevel(0).GetVictoryOnRetryRewards(true)![0].ValueFiltered;
        var pay = Hold("Essence", 0);
        SettingHub.I.UI.OpenSectorInstantClearAdvertisementPopup(SectorType.Sanctum, stage.Definition, 0);
        Game.Step(1);
        var popup = World.Find<UISectorInstantClearPopup>()!;
        // Three requests in the same frame, and a fourth ten steps later, compete for one key. One
        // of them may pay, so the key goes from 1 to 0 and the clear count from 0 to 1.
        for (int i = 0; i < 3; i++) popup.InvokeUsingAdvertisement();
        Game.Step(10);
        popup.InvokeUsingAdvertisement();
        Game.Step(10);
        Assert.Equal((0, each, 1), (_advertKey.Amount, pay.Amount, stage.TotalClearCount));
    }

    [Fact]
    public void An_advert_that_fails_costs_no_key_and_begins_no_battle()
    {
        foreach (string id in new[] { "Bram", "Odile" }) GameScene.Own(id);
        ((EmbeddedServices)GameServices.Current).Faults.FailNext(nameof(IRewardedAdvert.Show), "1", "Broken", "The screen is gone");
        SettingHub.I.UI.OpenTrialDetailDisplay(Place, 0);
        Game.Step(1);
        var detail = World.Find<UITrialDetailDisplay>()!;
        detail.AutoFill();
        detail.Challenge();
        Game.Step(10);
        // The page must stay open, so that the player can try again with the key he still has.
        Assert.Equal((1, true), (_advertKey.Amount, detail.IsActive));
        Assert.Null(World.Find<UITrialPopup>());
    }
}
