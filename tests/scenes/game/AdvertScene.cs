namespace Scenes.Game;

/// <summary>Shows an advert over home, which is watched to its end, and a second one, which is closed early.</summary>
public sealed class AdvertScene : GameScene
{
    private int _rewards;

    public AdvertScene()
    {
        SignIn();
        AddStep("Home", () => Step(1));
        AddStep("An advert", Play, 2);
        AddStep("Its end", () => { }, 5);
        AddCheck("it paid", () => _rewards == 1);
        AddStep("Another one", Play, 1);
        AddStep("Leave it", static () => World.Find<UIAdvertPopup>()!.OnExitClick());
        AddStep("Yes", static () => World.Find<UIConfirmPopup>()!.OnConfirmButtonClick(), 1);
        AddCheck("it paid nothing", () => _rewards == 1);
    }

    protected override bool HasHost => true;

    private void Play() => ProjectManager.I.Advertisement.PlayHostedRewardedAd(SettingHub.I.Advertisement.DefaultRewardedAdUnitId, () => _rewards++);
}
