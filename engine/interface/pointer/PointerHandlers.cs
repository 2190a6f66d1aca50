using System.Numerics;

namespace Engine;

/// <summary>
/// Handles presses and releases. They go to the object under the pointer or, if it doesn't handle them, to the nearest one above it in the
/// tree that does; there, all components get them.
/// </summary>
public interface IPressHandler
{
    void OnPress(PointerEvent e);

    /// <summary>Called after every press, even if the object has been hidden meanwhile or the press has become a drag.</summary>
    void OnRelease(PointerEvent e) { }
}

/// <summary>Handles clicks: the pointer is pressed and released on the same object, without a drag in between.</summary>
public interface IClickHandler
{
    void OnClick(PointerEvent e);
}

public interface IHoverHandler
{
    void OnEnter(PointerEvent e) { }

    void OnExit(PointerEvent e) { }
}

/// <summary>Handles drags. The object on which the drag began gets all its events until the release, wherever the pointer goes.</summary>
public interface IDragHandler
{
    /// <summary>
    /// Returns whether the object takes the drag. If not, the next object above is asked: a list, for example, may scroll only in the other
    /// direction.
    /// </summary>
    bool WantsDrag(PointerEvent e) => true;

    /// <summary>Called when the object or anything below it is pressed. The press can still become a click on something else.</summary>
    void OnTouch(PointerEvent e) { }

    void OnBeginDrag(PointerEvent e) { }

    void OnDrag(PointerEvent e) { }

    void OnEndDrag(PointerEvent e) { }
}

public interface IWheelHandler
{
    /// <summary>Called when the wheel is turned. Returns false to pass the event on to the next object above.</summary>
    bool OnWheel(PointerEvent e);
}

/// <summary>Describes what the pointer does. Valid only during the call.</summary>
public sealed class PointerEvent
{
    /// <summary>The object under the pointer at the press, or now when nothing is pressed.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>Position in the interface's world: design units from the middle of the window, with y pointing up.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last event of this drag.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Movement since the press.</summary>
    public Vector2 Travel { get; internal set; }

    /// <summary>Notches of the wheel; up and right are positive.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>Returns the pointer's position in the rectangle's own space.</summary>
    public Vector2 PointIn(RectShape shape)
    {
        var point = shape.ToLocal(new Vector3(Position, 0));
        return new Vector2(point.X, point.Y);
    }
}
