using System.Numerics;

namespace Engine;

public sealed partial class Canvas
{
    /// <summary>Room beside an object within which its children may lie and still be drawn below a mask.</summary>
    private const float Overhang = 200;

    /// <summary>A sheet that has just come gets all its pictures within a few frames, or it would be seen in pieces.</summary>
    private const double SecondsOfHaste = 0.5;

    /// <summary>The colour of all texts inside a button that is switched off, whose face is another one then.</summary>
    internal static Colour? WordsOff { get; private set; }

    /// <summary>What is drawn has gone: its components no longer run, but look as they did.</summary>
    private static bool _isGone;

    internal static void DrawAll(Painter painter)
    {
        // Its first frame has already made the sheet itself.
        if (!painter.IsRepeating && Clock.RealSeconds > _lastShownAt && Clock.RealSeconds < _lastShownAt + SecondsOfHaste) ImageCache.Hurry();
        if (!painter.IsRepeating && _turn?.GoOn(painter) == false) _turn = null;
        for (int i = 0; i < Shown.Count; i++)
        {
            if (_turn != null && Shown[i] == _turn.Next) DrawGone(painter, _turn.Former);
            if (_turn is not { Waits: true } || Shown[i].Top != _turn.Next) Shown[i].Draw(painter);
        }
    }

    /// <summary>With the canvases below it.</summary>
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

    /// <summary>A canvas below another one stands where its parents are, but is drawn on its own.</summary>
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
        // Parts that overlap have to fade as one picture; a single part can do so by itself. A page's ground may be wider than the page.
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
        // Below an empty mask nothing is seen, and no picture made ready: so parts for other windows cost nothing.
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

    /// <summary>It is drawn on its own.</summary>
    private static bool IsCanvas(SceneObject o)
    {
        var components = o.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Canvas { IsRunning: true }) return true;
        return false;
    }

    /// <summary>The number of the child that fills the mask with what a camera sees: it hides those before it.</summary>
    private static int FirstSeen(SceneObject mask)
    {
        var children = mask.Children;
        for (int i = children.Count - 1; i > 0; i--)
            if (children[i] is { ActiveSelf: true, Components: [RawImage { IsSolid: true } picture, ..] } && IsSeen(picture) && picture.Shape.Fills((RectShape)mask.Transform)) return i;
        return 0;
    }

    /// <summary>Dark and light, to be seen on any ground.</summary>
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

    /// <summary>Moves the painter's origin to the object's pivot; answers how many times it has to be taken back.</summary>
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
