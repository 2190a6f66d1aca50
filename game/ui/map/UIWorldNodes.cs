namespace Stellan.Beta;

/// <summary>Base of everything on the map that can be chosen. It has to be at the root of its template.</summary>
public abstract class UIWorldAbstractNode : Component
{
    /// <summary>The button that the player clicks.</summary>
    [Authored] public Button? invokeButton;

    /// <summary>Whether the node belongs on the map where a lane's stage is chosen, and on the world map.</summary>
    [Authored] public bool isGameStageSelectObject, isWorldObject;

    public RectShape Rect => (RectShape)Transform;

    /// <summary>Initialises the node. Called when its place has come near the view.</summary>
    public abstract void Prepare(UIWorldNodeInstantiator instantiator);

    public bool IsOn(IWorld world) => world.Type == IWorld.WorldType.World ? isWorldObject : isGameStageSelectObject;
}

/// <summary>A stage on the map.</summary>
public sealed class UIWorldGameStageNode : UIWorldAbstractNode
{
    /// <summary>Provides the stage to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    public Corvane.Halcyte.FactoryTypes.GameStage? GameStage => contextHolder.GameStage;

    public override void Prepare(UIWorldNodeInstantiator instantiator) => contextHolder.SetContext(instantiator.gameStage);

    public void SelectStage()
    {
        if (GameStage is { } stage) Owner.GetAbove<IWorld>()!.SelectStage(stage);
    }
}

/// <summary>A special place, of which there is only one.</summary>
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
