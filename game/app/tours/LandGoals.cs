namespace Stellan.Beta;

/// <summary>Finds the lands in which goals ask for levels that have yet to be won.</summary>
public static class LandGoals
{
    /// <summary>
    /// Number of goals after the current one that are checked. A party that left a land of these goals would soon have to return.
    /// </summary>
    private const int GoalsAhead = 5;

    private static GuideAssetInstance? Current => ProjectManager.I.Guide.Current;

    /// <summary>Returns whether the current goal asks for levels in the land.</summary>
    public static bool IsRunningIn(GameStage? land) => Current is { IsAchieved: false } && Asks(Current.Asset, land);

    /// <summary>Returns whether the current goal or one of the next few asks for levels in the land.</summary>
    public static bool IsNearIn(GameStage? land)
    {
        if (IsRunningIn(land)) return true;
        var goal = Current?.Asset.spec.next;
        for (int i = 0; i < GoalsAhead && goal != null; i++, goal = goal.spec.next)
            if (Asks(goal, land)) return true;
        return false;
    }

    private static bool Asks(GuideAsset goal, GameStage? land) => land is { IsCleared: false } && goal.spec.data is ILandGoal asked && asked.Land == land.Definition
        && (asked is not ILandLevelGoal { Level: var level } || !asked.Land.GetLevel(level).IsLevelCleared());
}
