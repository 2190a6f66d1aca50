namespace Stellan.Beta;

/// <summary>The lands in which goals ask for levels that are still to be won.</summary>
public static class LandGoals
{
    /// <summary>Whoever left such a land would soon be asked back.</summary>
    private const int GoalsAhead = 5;

    private static GuideAssetInstance? Current => ProjectManager.I.Guide.Current;

    /// <summary>The running goal asks for them there.</summary>
    public static bool IsRunningIn(GameStage? land) => Current is { IsAchieved: false } && Asks(Current.Asset, land);

    /// <summary>It does, or one of the next few.</summary>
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
