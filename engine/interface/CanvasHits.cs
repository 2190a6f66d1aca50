using System.Numerics;

namespace Engine;

public sealed partial class Canvas
{
    /// <summary>
    /// Returns the topmost object that catches the pointer at this point of the window, and the canvas to which it belongs.
    /// </summary>
    internal static SceneObject? HitTest(Vector2 pixel, out Canvas? canvas)
    {
        for (int i = Shown.Count - 1; i >= 0; i--)
        {
            canvas = Shown[i];
            var point = canvas.ToWorld(pixel);
            if (canvas.Owner.Parent is { } parent)
            {
                if (!IsOpen(parent)) continue;
                var own = parent.Transform.ToLocal(new Vector3(point, 0));
                point = new Vector2(own.X, own.Y);
            }
            if (Hit(canvas.Owner, point) is { } hit) return hit;
        }
        canvas = null;
        return null;
    }

    /// <summary>Returns whether the pointer would hit a new page that the player can't see yet.</summary>
    internal static bool IsUnseen(Vector2 pixel) => _turn is { IsUnseen: true } turn && HitTest(pixel, out var canvas) != null && canvas!.Top == turn.Next;

    /// <summary>Returns whether the object can catch the pointer: no group on it or above it lets the pointer through.</summary>
    internal static bool IsOpen(SceneObject o)
    {
        for (SceneObject? above = o; above != null; above = above.Parent)
            if (above.Get<CanvasGroup>() is { Enabled: true, BlocksInput: false }) return false;
        return true;
    }

    /// <summary>
    /// Returns the topmost object at or below this one that catches the pointer. The point is relative to the parent's pivot.
    /// </summary>
    private static SceneObject? Hit(SceneObject o, Vector2 point)
    {
        var transform = o.Transform;
        var at = transform.Position;
        point -= new Vector2(at.X, at.Y);
        if (!transform.Rotation.IsIdentity || transform.Scale != Vector3.One)
        {
            var right = Vector3.Transform(Vector3.UnitX * transform.Scale.X, transform.Rotation);
            var up = Vector3.Transform(Vector3.UnitY * transform.Scale.Y, transform.Rotation);
            if (!Matrix3x2.Invert(new Matrix3x2(right.X, right.Y, up.X, up.Y, 0, 0), out var inverse)) return null;
            point = Vector2.Transform(point, inverse);
        }

        bool isInside = transform is RectShape shape && shape.Rect.Contains(point), catches = false;
        var components = o.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].IsRunning) continue;
            switch (components[i])
            {
                case CanvasGroup { BlocksInput: false }:
                case Mask when !isInside:
                    return null;
                case Graphic { CatchesPointer: true }:
                case ScrollView:
                    catches = isInside;
                    break;
            }
        }
        var children = o.Children;
        for (int i = children.Count - 1; i >= 0; i--)
            if (children[i].ActiveSelf && children[i].Get<Canvas>() is not { IsRunning: true } && Hit(children[i], point) is { } hit) return hit;
        return catches ? o : null;
    }
}
