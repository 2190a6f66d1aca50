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
        if (!worthwhile.ActiveSelf) return;
        var (lane, there) = (LaneProgress.Of(map.GameSlot)!, stage.Definition.GetLevel(stage.LevelIndex));
        if (LaneDestination.FindNext(lane) == stage) reason.SetKey("Travel.GoWin");
        else if (lane.IsLandDone && FreeLands.PayOf(there) > FreeLands.PayOf(lane.Here)) reason.SetKey("Travel.GoPays");
        else if (lane.IsInReach(there)) reason.SetKey("Travel.GoFree");
        else reason.SetKey(ScoreOutlook.IsHopeful(lane.ScoreAt(there), there.RecommendedBattleScore) ? "Travel.GoEasiest" : "Travel.GoStronger");
    }
}
