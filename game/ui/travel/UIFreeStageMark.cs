namespace Stellan.Beta;

/// <summary>Marks a stage on the map on which the player chooses where a lane goes. Removes itself from the world map.</summary>
public sealed class UIFreeStageMark : Component
{
    /// <summary>Shown if the lane is needed in this land more than the party that fights there now.</summary>
    [Authored(Required = true)] public SceneObject needed;

    /// <summary>Shown in the one land in which the lane would do best, if that is better than its current land.</summary>
    [Authored(Required = true)] public SceneObject worthwhile;

    /// <summary>
    /// Says why this land is recommended, because another land may pay more, but already have a party or have nothing left to win.
    /// </summary>
    [Authored(Required = true)] public Label reason;

    protected override void OnCreate()
    {
        if (Owner.GetAbove<IWorld>() is not { Type: IWorld.WorldType.GameStageSelect }) Owner.Destroy();
    }

    protected override void OnStart() => Refresh();

    /// <summary>Updates the mark for the lane that the map was opened for.</summary>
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
