namespace Stellan.Beta;

/// <summary>Stands on a stage's place on the map, where a lane's stage is chosen; on the world map it goes.</summary>
public sealed class UIFreeStageMark : Component
{
    protected override void OnCreate()
    {
        if (Owner.GetAbove<IWorld>() is not { Type: IWorld.WorldType.GameStageSelect }) Owner.Destroy();
    }
}
