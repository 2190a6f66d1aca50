namespace Stellan.Beta;

/// <summary>Marks the way to an event's world while a quest's reward, a stamp or free goods can be taken there.</summary>
public sealed class FairWayMark : WayMark
{
    /// <summary>Whether the way leads to the special world that is always open, instead of the running event's world.</summary>
    [Authored] public bool isSpecial;

    protected override bool IsWaiting => Waits(isSpecial);

    /// <summary>Whether something waits in either of the two worlds.</summary>
    internal static bool AnyWaits => Waits(false) || Waits(true);

    private static bool Waits(bool isSpecial)
    {
        if (!ProjectManager.I.UI.IsStoreUnlocked) return false;
        var quests = StellanManager.I.Quest;
        var world = isSpecial ? SettingHub.I.Dimension.specialDimension : ProjectManager.I.Dimension.ActiveEventDimension;
        return (isSpecial ? quests.HasSpecialAchieved : quests.HasEventAchieved) || world?.spec.data is EventDimensionData { HasGift: true };
    }
}
