namespace Stellan.Beta;

/// <summary>Marks the way to the map's other page while the land that is recommended for the lane lies there.</summary>
public sealed class DestinationWayMark : WayMark
{
    protected override bool IsWaiting => Owner.GetAbove<UIGameStageSelectDisplay>() is { Destination: { } land } map
        && SettingHub.I.GameStage.GetPage(land.Definition) != ((IWorld)map).DimensionIndex;
}
