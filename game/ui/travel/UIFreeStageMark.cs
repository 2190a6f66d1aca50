namespace Stellan.Beta;

/// <summary>Stands on a stage's place on the map, where a lane's stage is chosen; on the world map it goes.</summary>
public sealed class UIFreeStageMark : Component
{
    /// <summary>Calls the lane to where it is needed more than those who fight there.</summary>
    [Authored(Required = true)] public SceneObject needed;

    /// <summary>Shown in the one land where the lane would do best, if that is better than now.</summary>
    [Authored(Required = true)] public SceneObject worthwhile;

    /// <summary>Says why the lane is called there: another land may pay more, but has its party, or nothing left to win.</summary>
    [Authored(Required = true)] public Label reason;

    protected override void OnCreate()
    {
        if (Owner.GetAbove<IWorld>() is not { Type: IWorld.WorldType.GameStageSelect }) Owner.Destroy();
    }

    protected override void OnStart() => Refresh();

    /// <summary>The map shows the way for another lane.</summary>
    public void Refresh()
    {
        if (Owner.GetAbove<UIGameStageSelectDisplay>() is not { } map || Owner.GetAbove<UIWorldGameStageNode>()?.GameStage is not { } stage) return;
        needed.ActiveSelf = stage == map.Destination && stage.HasSlot;
        worthwhile.ActiveSelf = stage == map.Destination;
        reason.SetKey(DataHub.GameSlotContexts[map.GameSlot.Id]?.NextLand == stage ? "Travel.GoWin" : "Travel.GoFree");
    }

    /// <summary>Of the free lands where the lane would win, the one that pays most, if that is more than where it stands. Whoever fights nowhere yet has to begin somewhere: at worst in the easiest land.</summary>
    public static GameStage? FindBest(GameSlot lane) => FindBest(lane.GetStageLevel(), level => PartyWorth.ScoreAt(level, lane.GetCharacters()));

    /// <summary>The same for a party that has such a score at a level.</summary>
    public static GameStage? FindBest(GameStageLevel? here, Func<GameStageLevel, int> scoreAt)
    {
        GameStage[] free = [.. GameSlotContext.Lands.Where(static l => l is { IsUnlocked: true, HasSlot: false })];
        return free.Where(l => LevelOf(l) is var there && there.RecommendedBattleScore <= scoreAt(there) && (here == null || UILandOutlook.PayOf(there) > UILandOutlook.PayOf(here)))
            .MaxBy(static l => UILandOutlook.PayOf(LevelOf(l))) ?? (here == null ? free.MinBy(static l => LevelOf(l).RecommendedBattleScore) : null);
    }

    private static GameStageLevel LevelOf(GameStage land) => land.Definition.GetLevel(land.LevelIndex);
}
