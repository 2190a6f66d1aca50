namespace Stellan.Beta;

/// <summary>Shows the place that the player gets for a victory on the stage's level. Hidden if there is none.</summary>
public sealed class KeptPlaceSetter : HolderContextSetter<GameStageContext>
{
    /// <summary>The holder that provides the place.</summary>
    [Authored(Required = true)] public NodeContextHolder nodeContextHolder;

    protected override bool Set(GameStageContext context)
    {
        if (RegionConquerTrialClearFlowMonitor.Instance.FindConquest(context.TargetStageLevel!) is not { } node) return false;
        nodeContextHolder.SetContext(node);
        return true;
    }

    protected override void Clear() => nodeContextHolder.RemoveContext();
}
