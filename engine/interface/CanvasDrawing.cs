using System.Numerics;

namespace Engine;

public sealed partial class Canvas
{
    /// <summary>Distance by which children can lie outside their parent and still be drawn below a mask, in design units.</summary>
    private const float Overhang = 200;

    /// <summary>
    /// Time, in seconds, during which more images than usual are baked for a canvas that has just been shown, so that it doesn't appear in
    /// pieces.
    /// </summary>
    private const double SecondsOfHaste = 0.5;

    /// <summary>
    /// Colour of all texts inside the disabled button that is being drawn, whose face has another colour, too; null outside of such a
    /// button.
    /// </summary>
    internal static Colour? WordsOff { get; private set; }

    /// <summary>Whether a page is being drawn that is already hidden. Its components no longer run, but must look as before.</summary>
    private static bool _isGone;

    internal static void DrawAll(Painter painter)
    {
        // Skips the first frame, in which the canvas itself was created.
        if (!painter.IsRepeating && Clock.RealSeconds > _lastShownAt && Clock.RealSeconds < _lastShownAt + SecondsOfHaste) ImageCache.Hurry();
        if (!painter.IsRepeating && _turn?.GoOn(painter) == false) _turn = null;
        for (int i = 0; i < Shown.Count; i++)
        {
            if (_turn != null && Shown[i] == _turn.Next) DrawGone(painter, _turn.Former);
            if (_turn is not { Waits: true } || Shown[i].Top != _turn.Next) Shown[i].Draw(painter);
        }
    }

    /// <summary>Draws this canvas and the canvases below it.</summary>
    internal void DrawWhole(Painter painter)
    {
        for (int i = 0; i < Shown.Count; i++)
            if (Shown[i].Top == this) Shown[i].Draw(painter);
    }

    private static void DrawGone(Painter painter, Canvas canvas)
    {
        _isGone = true;
        try
        {
            canvas.Draw(painter);
        }
        finally
        {
            _isGone = false;
        }
    }

    private static bool IsSeen(Component component) => component.IsRunning || _isGone && component.Enabled;

    private void Draw(Painter painter)
    {
        var state = new DrawState(Opacity, true, false);
        var top = Top;
        painter.Push(Application.ScreenSize / 2, top.Factor);
        int pushed = top == this ? 1 : 1 + PushAncestors(painter, Owner.Parent!, ref state);
        if (state.Alpha > 0) DrawObject(painter, Owner, state);
        while (pushed-- > 0) painter.Pop();
    }

    /// <summary>
    /// Applies the places and groups of a nested canvas's parents, because such a canvas is drawn on its own. Returns the number of pushes.
    /// </summary>
    private static int PushAncestors(Painter painter, SceneObject o, ref DrawState state)
    {
        int pushed = o.Parent?.GetAbove<Canvas>() != null ? PushAncestors(painter, o.Parent, ref state) : 0;
        if (o.Get<CanvasGroup>() is { Enabled: true } group)
            state = state with { Alpha = state.Alpha * group.Alpha, IsAllowed = state.IsAllowed && group.IsInteractable };
        return pushed + PushPlace(painter, o.Transform);
    }

    private void DrawObject(Painter painter, SceneObject o, DrawState state)
    {
        int pushed = PushPlace(painter, o.Transform);
        if (o.Transform is not RectShape shape) DrawChildren(painter, o, state);
        else
        {
            var rect = shape.Rect;
            DrawShape(painter, o, shape, new Rect(rect.X, -rect.Bottom, rect.Width, rect.Height), state);
        }
        while (pushed-- > 0) painter.Pop();
    }

    private void DrawShape(Painter painter, SceneObject o, RectShape shape, in Rect area, DrawState state)
    {
        if (state.IsMasked && area is { Width: > 0, Height: > 0 } && !painter.IsVisible(area.Inset(-Overhang))) return;
        var components = o.Components;
        Control? control = null;
        bool isMask = false;
        float alpha = 1;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!IsSeen(component)) continue;
            switch (component)
            {
                case CanvasGroup group:
                    state = state with { IsAllowed = state.IsAllowed && group.IsInteractable };
                    alpha *= group.Alpha;
                    break;
                case Control c:
                    control = c;
                    c.UpdateLook(state.IsAllowed);
                    break;
                case Mask:
                    isMask = true;
                    break;
            }
        }
        if (alpha <= 0) return;

        int pushed = 0;
        // Overlapping parts have to fade as one picture; a single part can fade by itself. A canvas gets no bounds, because the background
        // of a page may be wider than the page.
        if (alpha < 1 && CountGraphics(o, 0) > 1)
        {
            painter.PushOpacity(alpha, area is { Width: > 0, Height: > 0 } && o.Get<Canvas>() == null ? area.Inset(-Overhang) : null);
            pushed++;
        }
        else state = state with { Alpha = state.Alpha * alpha };

        for (int i = 0; i < components.Count; i++)
            if (components[i] is Graphic graphic && IsSeen(graphic)) DrawGraphic(painter, graphic, area, state.Alpha);

        var former = WordsOff;
        if (control is { MovesContent: true })
        {
            if (control.Look == ControlLook.Off && o.Get<Panel>() is { } face) WordsOff = face.WordsOff;
            if (control.Look == ControlLook.Pressed)
            {
                painter.Push(new Vector2(0, area.Height * 0.1f));
                pushed++;
            }
        }
        if (isMask)
        {
            painter.PushClip(area);
            pushed++;
            state = state with { IsMasked = true };
        }
        // Nothing is drawn below an empty mask, and no images are made for it, so that parts for other window sizes cost nothing.
        if (!isMask || area is { Width: > 0, Height: > 0 }) DrawChildren(painter, o, state, isMask && state.Alpha >= 1 ? FirstSeen(o) : 0);
        WordsOff = former;
        while (pushed-- > 0) painter.Pop();
        if (Keyboard.ShowsFocus && control is { HasFocus: true }) DrawFocus(painter, area.Inset(-8));
    }

    private void DrawChildren(Painter painter, SceneObject o, in DrawState state, int first = 0)
    {
        var children = o.Children;
        for (int i = first; i < children.Count; i++)
            if (children[i].ActiveSelf && !IsCanvas(children[i])) DrawObject(painter, children[i], state);
    }

    /// <summary>Returns whether the object has a visible canvas of its own, which is drawn separately.</summary>
    private static bool IsCanvas(SceneObject o)
    {
        var components = o.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Canvas { IsRunning: true }) return true;
        return false;
    }

    /// <summary>
    /// Returns the index of the last child that fills the mask with an opaque camera view, because it hides the children before it; 0 if
    /// there is none.
    /// </summary>
    private static int FirstSeen(SceneObject mask)
    {
        var children = mask.Children;
        for (int i = children.Count - 1; i > 0; i--)
            if (children[i] is { ActiveSelf: true, Components: [RawImage { IsSolid: true } picture, ..] } && IsSeen(picture) && picture.Shape.Fills((RectShape)mask.Transform)) return i;
        return 0;
    }

    /// <summary>Draws the frame around the control that has the focus. It is dark and light, to be visible on any background.</summary>
    private static void DrawFocus(Painter painter, in Rect area)
    {
        painter.DrawFrame(area, Palette.Find("TealDeep"), 10, 28);
        painter.DrawFrame(area, Palette.Find("Cream"), 4, 28);
    }

    private static void DrawGraphic(Painter painter, Graphic graphic, in Rect area, float alpha)
    {
        int depth = painter.Depth;
        try
        {
            graphic.Draw(painter, area, alpha);
        }
        catch (Exception e)
        {
            painter.PopTo(depth);
            Log.Exception(e, graphic.ToString());
        }
    }

    /// <summary>Moves the painter's origin to the object's pivot. Returns the number of pushes that have to be undone.</summary>
    private static int PushPlace(Painter painter, Transform transform)
    {
        var at = transform.Position;
        var offset = new Vector2(at.X, -at.Y);
        var scale = transform.Scale;
        if (transform.Rotation.IsIdentity && scale.X == scale.Y && scale.X > 0)
        {
            bool isAtRest = transform is not RectShape shape || shape.IsDrawnSharp(scale.X, painter.IsRepeating);
            if (scale.X == 1) painter.Push(offset);
            else if (isAtRest) painter.Push(offset, scale.X);
            else painter.Push(new Matrix3x2(scale.X, 0, 0, scale.X, offset.X, offset.Y));
            return 1;
        }
        var right = Vector3.Transform(Vector3.UnitX * scale.X, transform.Rotation);
        var up = Vector3.Transform(Vector3.UnitY * scale.Y, transform.Rotation);
        painter.Push(new Matrix3x2(right.X, -right.Y, -up.X, up.Y, offset.X, offset.Y));
        return 1;
    }

    private static int CountGraphics(SceneObject o, int count)
    {
        var components = o.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Graphic graphic && IsSeen(graphic)) count++;
        var children = o.Children;
        for (int i = 0; i < children.Count && count < 2; i++)
            if (children[i].ActiveSelf) count = CountGraphics(children[i], count);
        return count;
    }

    private readonly record struct DrawState(float Alpha, bool IsAllowed, bool IsMasked);
}
