/*
 * Takes a party of four into the first trial through the detail display, waits until help is
 * offered, and hurts the heroes directly so that there is something to heal. The heal button is
 * then tapped once for each hero and the levels are checked. After that the heroes are put at
 * their highest level and hurt again, which shows the help with nothing left to gain, and the
 * scene runs on until the help is gone.
 */
namespace Scenes.Game;

/// <summary>
/// Shows a trial's first victory, in an upright and a wide window. Until the fight is over, hurt heroes can be healed by levelling them up.
/// </summary>
public sealed class TrialHelpScene : GameScene
{
    private static readonly string[] Party = ["Bram", "Odile", "Lirael", "Aldous"];

    public TrialHelpScene()
    {
        SignIn();
        Give("Gold", 100_000);
        Give("SanctumKey", 3);
        foreach (string id in Party) Own(id).SetLevel(16);
        Send("Lane0", "WhisperMeadow", 0, "Grunda");
        AddStep("The party", static () => Screens.OpenTrialDetailDisplay("SanctumStage", 0), 0.5);
        AddStep("It begins", static () =>
        {
            World.Find<UITrialDetailDisplay>()!.AutoFill();
            World.Find<UITrialDetailDisplay>()!.Challenge();
        }, 3);
        AddStep("Somebody is hurt", () => StepUntil(static () => HasHelp), 0.3);
        AddStep("All are hurt", static () =>
        {
            foreach (var hero in Lane.Manager!.PlayerCharacters) hero!.Health = hero.HealthMax / 3;
        }, 0.3);
        AddStep("Wide", () => Size = new Vector2(1600, 900), 0.3);
        AddStep("In Korean", static () => Localization.Language = DeviceLanguage.Korean, 0.8);
        // The id only names the step; the tap doesn't choose a hero. Four taps must therefore
        // reach four different heroes to take each from level 16 to 17, which the check below
        // proves.
        foreach (string id in Party) AddStep($"One more level: {id}", static () => Pointer.Tap(World.Find("Help/Heal")!), 1.2);
        AddCheck("each has one", static () => Party.All(static id => Own(id).Level == 17));
        AddStep("At the limit", static () =>
        {
            foreach (string id in Party) Own(id).SetLevel(CharacterLevelUpTools.LevelMost(Own(id)));
            foreach (var hero in Lane.Manager!.PlayerCharacters) hero!.Health = hero.HealthMax / 3;
        }, 0.3);
        AddStep("Upright", () => Size = new Vector2(540, 960), 0.3);
        AddStep("It is over", () => StepUntil(static () => !HasHelp, 90), 0.3);
        AddStep("What it brought", static () => { }, 4);
    }

    protected override bool HasHost => true;

    private static GameSlot Lane => GameSlotFactory.Instance.Instances["TrialLane"];

    /// <summary>
    /// False both when the object is missing and when it is inactive, so waiting for its end covers
    /// either case.
    /// </summary>
    private static bool HasHelp => World.Find("Prize/Help") is { IsActive: true };
}
