/*
 * Offers the state of a pass and of its levels as named values, through static tables whose
 * functions receive the context. A context is bound by the Initialize of its pass or level, and
 * from then on refreshes when the pass calls onPropertyChanged. The tables read through Track and
 * Level, which are null before binding.
 */
namespace Stellan.DataBind;

/// <summary>Provides the player's progress in a pass, and whether rewards wait there.</summary>
public sealed class MembershipAssetInstanceContext() : TableContext<MembershipAssetInstanceContext>(Table)
{
    /// <summary>
    /// NextShown is the number of the first level not reached, or of the last one when all are, so
    /// the pass needs at least one level. WaitingCount can count two rewards for a level.
    /// </summary>
    private static readonly ContextTable<MembershipAssetInstanceContext> Table = new()
    {
        Constants =
        {
            { "NameKey", static c => c.Track.Asset.nameKey },
            { "UnitKey", static c => c.Track.Asset.unitKey },
        },
        Values =
        {
            { "Current", static c => c.Track.CurrentLevel },
            { "CurrentShown", static c => c.Track.CurrentLevelShown },
            { "NextShown", static c => (Array.Find(c.Track.Levels, static l => !l.IsComplete) ?? c.Track.Levels[^1]).visualCondition },
            { "HasRewardAvailable", static c => c.Track.HasRewardAvailable },
            { "IsAllTaken", static c => Array.TrueForAll(c.Track.Levels, static l => l.IsNormalRewardClaimed && l.IsSpecialRewardClaimed) },
            { "WaitingCount", static c => c.Track.Levels.Sum(static l => (l.IsNormalRewardAvailable ? 1 : 0) + (l.IsSpecialRewardAvailable ? 1 : 0)) },
        },
        Actions =
        {
            { "ClaimRewards", static c => c.Track.TryClaimAvailableRewards() },
        },
    };

    private MembershipAssetInstance? _track;

    public override string ID => _track?.ID ?? "";

    private MembershipAssetInstance Track => _track!;

    public void Bind(MembershipAssetInstance track)
    {
        _track = track;
        track.onPropertyChanged += () => Refresh();
        Refresh();
    }
}

/// <summary>Provides whether the two rewards of a pass's level are locked, available or taken.</summary>
public sealed class MembershipLevelContext() : TableContext<MembershipLevelContext>(Table)
{
    private static readonly ContextTable<MembershipLevelContext> Table = new()
    {
        Constants =
        {
            { "Index", static c => c.Level.visualCondition },
            { "IsSpecialRewardDirect", static c => c.Level.IsSpecialRewardDirect },
        },
        Values =
        {
            { "AsksForAdvert", static c => c.Level.AsksForAdvert },
            { "NormalRewardState", static c => c.StateOf(c.Level.IsNormalRewardClaimed) },
            { "SpecialRewardState", static c => c.StateOf(c.Level.IsSpecialRewardClaimed) },
        },
    };

    private MembershipLevel? _level;

    /// <summary>
    /// The id of the pass, so its levels share it.
    /// </summary>
    public override string ID => _level?.AssetID ?? "";

    private MembershipLevel Level => _level!;

    public void Bind(MembershipLevel level, MembershipAssetInstance track)
    {
        _level = level;
        // Listens to the whole pass, because the level's state depends on the pass's progress and
        // claims.
        track.onPropertyChanged += () => Refresh();
        Refresh();
    }

    /// <summary>
    /// Taken is checked first, whatever the progress. For a condition of 5, progress 4 gives
    /// "Disabled" and 5 gives "Available", even if the special reward still asks for an advert.
    /// </summary>
    private string StateOf(bool isClaimed) => isClaimed ? "Claimed" : Level.IsComplete ? "Available" : "Disabled";
}
