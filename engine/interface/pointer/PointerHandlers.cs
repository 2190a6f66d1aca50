using System.Numerics;

namespace Engine;

/// <summary>Presses and releases. The nearest object from the one under the pointer upwards that handles them gets them, in all its components.</summary>
public interface IPressHandler
{
    void OnPress(PointerEvent e);

    /// <summary>Always follows a press, also when the object was hidden meanwhile or the press became a drag.</summary>
    void OnRelease(PointerEvent e) { }
}

/// <summary>Pressed and released over the same object, with no drag between.</summary>
public interface IClickHandler
{
    void OnClick(PointerEvent e);
}

public interface IHoverHandler
{
    void OnEnter(PointerEvent e) { }

    void OnExit(PointerEvent e) { }
}

/// <summary>A press that moved on. The object pressed keeps it until the release, wherever the pointer goes.</summary>
public interface IDragHandler
{
    /// <summary>False hands the drag on to the next object above: a list that only scrolls the other way, say.</summary>
    bool WantsDrag(PointerEvent e) => true;

    /// <summary>Pressed on the object or on anything below it. It may yet become a click elsewhere.</summary>
    void OnTouch(PointerEvent e) { }

    void OnBeginDrag(PointerEvent e) { }

    void OnDrag(PointerEvent e) { }

    void OnEndDrag(PointerEvent e) { }
}

public interface IWheelHandler
{
    /// <summary>False hands the turn on to the next object above.</summary>
    bool OnWheel(PointerEvent e);
}

/// <summary>What the pointer does. Valid during the call only.</summary>
public sealed class PointerEvent
{
    /// <summary>The object under the pointer at the press, or now when nothing is pressed.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>In the interface's world: design units from the middle of the window, y up.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Since the last event of this drag.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Since the press.</summary>
    public Vector2 Travel { get; internal set; }

    /// <summary>Notches of the wheel; up and right are positive.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>The pointer's place in a rectangle's own space.</summary>
    public Vector2 PointIn(RectShape shape)
    {
        var point = shape.ToLocal(new Vector3(Position, 0));
        return new Vector2(point.X, point.Y);
    }
}
