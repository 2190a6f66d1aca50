namespace Stellan.Beta;

/// <summary>Marks the way to the far lands while a keeper there can be beaten.</summary>
public sealed class KeeperWayMark : WayMark
{
    protected override bool IsWaiting => NodeContext.HasKeeperInReach();
}
