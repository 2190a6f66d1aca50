using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.Components
{
    public interface IParallaxFollowTarget
    {
        Transform Pivot { get; }
    }
}

/// <summary>Contains the layers of a landscape that follow a camera.</summary>
public sealed class ParallaxFollowerContainer : Component
{
    private List<ParallaxFollower> _children = [];

    public Transform Pivot => Transform;

    public bool HasParallaxFollowTarget => ParallaxFollowTarget != null;

    public IParallaxFollowTarget? ParallaxFollowTarget { get; private set; }

    public Vector3 InitialParallaxFollowPosition { get; private set; }

    /// <summary>Lets the layers follow a target from now on, starting at their current positions.</summary>
    public void Initialize(IParallaxFollowTarget target, Vector3 offset)
    {
        ParallaxFollowTarget = target;
        InitialParallaxFollowPosition = target.Pivot.WorldPosition;
        _children = Owner.AllBelow<ParallaxFollower>();
        foreach (var child in _children)
        {
            child.Build(this);
            child.Initialize();
        }
    }
}

/// <summary>One layer of a landscape.</summary>
public sealed class ParallaxFollower : AbstractPivot
{
    /// <summary>Part of the camera's movement that the layer follows on each axis: 0 stands still, 1 moves with the camera.</summary>
    [Authored] public Vector3 speed;

    /// <summary>Height above the layer's initial position, in world units.</summary>
    public float Lift { get; set; }

    private ParallaxFollowerContainer? _container;
    private Vector3 _start;

    public void Build(ParallaxFollowerContainer container) => _container = container;

    public void Initialize() => _start = Pivot.WorldPosition;

    protected override void OnLateFrame()
    {
        if (_container?.ParallaxFollowTarget is { } target)
            Pivot.WorldPosition = _start + new Vector3(0, Lift, 0) + (target.Pivot.WorldPosition - _container.InitialParallaxFollowPosition) * speed;
    }
}
