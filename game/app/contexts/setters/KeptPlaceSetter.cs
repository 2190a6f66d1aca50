namespace Stellan.Beta;

/// <summary>Shows the place that a victory on the stage's level makes the player's to everything below it; hidden where there is none.</summary>
public sealed class KeptPlaceSetter : HolderContextSetter<GameStageContext>
{
    /// <summary>Shows the place to everything below it.</summary>
    [Authored(Required = true)] public NodeContextHolder nodeContextHolder;

    protected override bool Set(GameStageContext context)
    {
        if (RegionConquerTrialClearFlowMonitor.Instance.FindConquest(context.TargetStageLevel!) is not { } node) return false;
        nodeContextHolder.SetContext(node);
        return true;
    }

    protected override void Clear() => nodeContextHolder.RemoveContext();
}
