namespace Stellan.Beta;

/// <summary>What a place pays flies to the purse while the player looks at the place.</summary>
public sealed class HarvestFlight : Component, IPingReceiver
{
    /// <summary>The place whose pay it follows.</summary>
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
