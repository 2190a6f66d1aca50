namespace Stellan.Beta;

/// <summary>Stands on a stage's place on the map, where a lane's stage is chosen; on the world map it goes.</summary>
public sealed class UIFreeStageMark : Component
{
    /// <summary>Calls the lane to where it is needed more than those who fight there.</summary>
    [Authored(Required = true)] public SceneObject needed;

    protected override void OnCreate()
    {
        if (Owner.GetAbove<IWorld>() is not { Type: IWorld.WorldType.GameStageSelect }) Owner.Destroy();
    }

    protected override void OnStart() => Refresh();

    /// <summary>The map shows the way for another lane.</summary>
    public void Refresh() => needed.ActiveSelf = Owner.GetAbove<UIGameStageSelectDisplay>() is { } map
        && DataHub.GameSlotContexts[map.GameSlot.Id]?.NextLand is { HasSlot: true } land && land == Owner.GetAbove<UIWorldGameStageNode>()?.GameStage;
}
