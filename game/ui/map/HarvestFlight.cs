namespace Stellan.Beta;

/// <summary>Lets what a place pays fly to the purse, if the player can see the place.</summary>
public sealed class HarvestFlight : Component, IPingReceiver
{
    /// <summary>The place whose payments are shown.</summary>
    [Authored(Required = true)] public NodeContextHolder contextHolder;

    private bool IsInView => Owner.GetAbove<ScrollView>() is { Viewport: var view } && Math.Abs(view.ToLocal(Transform.WorldPosition).Y) < view.Height / 2;

    protected override void OnEnable() => this.Listen<NodeHarvestedEvent>(OnHarvested);

    private bool OnHarvested(NodeHarvestedEvent e)
    {
        if (contextHolder.Node?.Id != e.NodeId || !IsInView || !NodeHarvestMonitor.Instance.TryGetNodeReward(e.NodeId, out var rewards)) return false;
        UIPurseFlight.Begin(Transform.WorldPosition, rewards!.Select(static r => r.Currency.Definition));
        return true;
    }
}
