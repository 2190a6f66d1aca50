namespace Stellan.Beta;

/// <summary>Marks the way back to the first valley while something waits there that will be lost at midnight.</summary>
public sealed class ValleyWayMark : WayMark
{
    /// <summary>Whether gifts in the events' worlds count, too, because the portals to them are in the valley.</summary>
    [Authored] public bool includesFairs;

    /// <summary>For each place, returns whether it is unlocked and something waits there.</summary>
    private static readonly Func<bool>[] All =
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

    internal static bool AnyWaits => Array.Exists(All, static waits => waits());

    protected override bool IsWaiting => AnyWaits || (includesFairs && FairWayMark.AnyWaits);

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;
    private static ProjectManager.GameStageModule Places => ProjectManager.I.GameStage;
}
