namespace Stellan.Beta;

/// <summary>Shows a mark on the way back to the first valley while something waits there that is lost at midnight: whoever stands in the far lands sees none of it.</summary>
public sealed class ValleyPlaces : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>The places, in their order on the menu's mark.</summary>
    internal static readonly Func<bool>[] Waiting =
    [
        static () => Locks.IsSanctumUnlocked && Places.HasSanctumAlert,
        static () => Locks.IsSanctum2Unlocked && Places.HasSanctum2Alert,
        static () => Locks.IsHallUnlocked && Places.HasHallAlert,
        static () => Locks.IsHall2Unlocked && Places.HasHall2Alert,
        static () => Locks.IsMineUnlocked && Places.HasMineAlert,
        static () => Locks.IsGoldUnlocked && Places.HasGoldAlert,
        static () => Locks.IsArenaUnlocked && ProjectManager.I.Arena.HasAlert,
        static () => Locks.IsRoguelikeUnlocked && ProjectManager.I.Roguelike.HasAlert,
    ];

    /// <summary>The mark.</summary>
    [Authored(Required = true)] public SceneObject mark;

    private float _secondsToLook;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;
    private static ProjectManager.GameStageModule Places => ProjectManager.I.GameStage;

    protected override void OnEnable() => _secondsToLook = 0;

    protected override void OnFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0) return;
        _secondsToLook = SecondsBetweenLooks;
        mark.ActiveSelf = Array.Exists(Waiting, static p => p());
    }
}
