namespace Stellan.Beta;

/// <summary>Something on the map that can be chosen. It stands at the root of its template.</summary>
public abstract class UIWorldAbstractNode : Component
{
    /// <summary>What the player taps.</summary>
    [Authored] public Button? invokeButton;

    /// <summary>The map on which it stands: where a lane's stage is chosen, and the world map.</summary>
    [Authored] public bool isGameStageSelectObject, isWorldObject;

    public RectShape Rect => (RectShape)Transform;

    /// <summary>Its place on the page has come into view.</summary>
    public abstract void Prepare(UIWorldNodeInstantiator instantiator);

    public bool IsOn(IWorld world) => world.Type == IWorld.WorldType.World ? isWorldObject : isGameStageSelectObject;
}

/// <summary>A stage on the map.</summary>
public sealed class UIWorldGameStageNode : UIWorldAbstractNode
{
    /// <summary>Shows the stage to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    public Corvane.Halcyte.FactoryTypes.GameStage? GameStage => contextHolder.GameStage;

    public override void Prepare(UIWorldNodeInstantiator instantiator) => contextHolder.SetContext(instantiator.gameStage);

    public void SelectStage()
    {
        if (GameStage is { } stage) Owner.GetAbove<IWorld>()!.SelectStage(stage);
    }
}

/// <summary>A place that there is only once.</summary>
public sealed class UIWorldUniqueNode : UIWorldAbstractNode
{
    public enum ItemType
    {
        Invasion = 10,
        Kingdom = 11,
        Overseer = 12,
        Sanctum = 20,
        Hall = 21,
        Mine = 22,
        Tower = 23,
        Arena = 24,
        Gold = 25,
        Roguelike = 26,
        EventStore = 1000,
        EventTrial = 1001,
    }

    /// <summary>Which of the special places it is.</summary>
    [Authored] public ItemType type;

    public override void Prepare(UIWorldNodeInstantiator instantiator) { }

    protected override void OnCreate()
    {
        if (Owner.GetAbove<IWorld>() is { } world && !IsOn(world)) Owner.Destroy();
    }
}
