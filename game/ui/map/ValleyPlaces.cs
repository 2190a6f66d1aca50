namespace Stellan.Beta;

/// <summary>Marks the way back to the first valley while something waits there that is lost at midnight.</summary>
public sealed class ValleyPlaces : WayMark
{
    /// <summary>Gifts in the fairs' worlds count, too: their doors stand in the valley.</summary>
    [Authored] public bool includesFairs;

    /// <summary>Each place behind its lock.</summary>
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

    protected override bool IsWaiting => AnyWaits || (includesFairs && FairNews.AnyWaits);

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;
    private static ProjectManager.GameStageModule Places => ProjectManager.I.GameStage;
}
