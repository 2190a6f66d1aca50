namespace Corvane.EngineTools.Components;

public interface IGameObject
{
    SceneObject Go { get; }

    Transform Pivot { get; }
}

public interface IComponent;

/// <summary>A component that offers its object as <see cref="Go"/> and its transform as <see cref="Pivot"/>.</summary>
public abstract class AbstractGameObject : Component, IGameObject
{
    public virtual SceneObject Go => Owner;

    public virtual Transform Pivot => Transform;
}

/// <summary>Base of the toolkit's and the game's components.</summary>
public abstract class AbstractComponent : AbstractGameObject, IComponent;

/// <summary>Base of components whose objects are moved.</summary>
public abstract class AbstractPivot : AbstractComponent;
