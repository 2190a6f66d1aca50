namespace Stellan.Beta;

/// <summary>Marks the way back to the first valley while something waits there that is lost at midnight.</summary>
public sealed class ValleyPlaces : WayMark
{
    /// <summary>Gifts in the fairs' worlds count, too: their doors stand in the valley.</summary>
    [Authored] public bool includesFairs;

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

    internal static bool AnyWaits => Array.Exists(All, static p => p.Waits());

    protected override bool IsWaiting => AnyWaits || (includesFairs && FairNews.AnyWaits);

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;
    private static ProjectManager.GameStageModule Places => ProjectManager.I.GameStage;
}
