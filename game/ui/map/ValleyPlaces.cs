namespace Stellan.Beta;

/// <summary>Shows a mark on the way back to the first valley while something waits there that is lost at midnight: whoever stands in the far lands sees none of it.</summary>
public sealed class ValleyPlaces : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>The places, by the names under which the menu remembers them.</summary>
    internal static readonly (string Name, Func<bool> Waits)[] All =
    [
        ("Sanctum", static () => Locks.IsSanctumUnlocked && Places.HasSanctumAlert),
        ("Sanctum2", static () => Locks.IsSanctum2Unlocked && Places.HasSanctum2Alert),
        ("Hall", static () => Locks.IsHallUnlocked && Places.HasHallAlert),
        ("Hall2", static () => Locks.IsHall2Unlocked && Places.HasHall2Alert),
        ("Mine", static () => Locks.IsMineUnlocked && Places.HasMineAlert),
        ("Gold", static () => Locks.IsGoldUnlocked && Places.HasGoldAlert),
        ("Arena", static () => Locks.IsArenaUnlocked && ProjectManager.I.Arena.HasAlert),
        ("Expedition", static () => Locks.IsRoguelikeUnlocked && ProjectManager.I.Roguelike.HasAlert),
    ];

    /// <summary>Shown while something waits there.</summary>
    [Authored(Required = true)] public SceneObject mark;

    private float _secondsToLook;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;
    private static ProjectManager.GameStageModule Places => ProjectManager.I.GameStage;

    protected override void OnEnable() => _secondsToLook = 0;

    protected override void OnFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0) return;
        _secondsToLook = SecondsBetweenLooks;
        mark.ActiveSelf = Array.Exists(All, static p => p.Waits());
    }
}
