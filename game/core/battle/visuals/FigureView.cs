using System.Numerics;
using Engine;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>A cut-out figure whose front arm turns about its shoulder. Both are one drawing, so that neighbours never come between them.</summary>
public sealed class FigureView : WorldDrawable
{
    /// <summary>Room for the arm beside the body, in design pixels.</summary>
    private const float Reach = 110;

    /// <summary>The figure without its front arm; its pivot stands on the object's position.</summary>
    [Authored(Required = true)] public Sprite? Body { get; set; }

    /// <summary>The front arm; its pivot is the shoulder.</summary>
    [Authored] public Sprite? Arm { get; set; }

    /// <summary>The arm's outline, which lies behind the body.</summary>
    [Authored] public Sprite? ArmRim { get; set; }

    /// <summary>The shoulder, an object below this one: turning it turns the arm.</summary>
    [Authored] public SceneObject? Shoulder { get; set; }

    /// <summary>Covers the figure as far as its alpha goes.</summary>
    [Authored] public Colour Flash { get; set; } = Colour.Clear;

    protected override Rect Area => Body == null ? default : new Rect(-Reach - Body.Size.X / 2, -Body.Pivot.Y - Reach, Body.Size.X + 2 * Reach, Body.Size.Y + 2 * Reach);

    protected override void Draw(Painter painter, bool isMirrored)
    {
        if (Body == null) return;
        DrawArm(painter, ArmRim, isMirrored);
        DrawAt(painter, Body, isMirrored);
        DrawArm(painter, Arm, isMirrored);
    }

    private void DrawArm(Painter painter, Sprite? arm, bool isMirrored)
    {
        if (arm == null || Shoulder?.Transform is not { } shoulder) return;
        float side = isMirrored ? -1 : 1, angle = -side * 2 * MathF.Atan2(shoulder.Rotation.Z, shoulder.Rotation.W);
        var at = new Vector2(side * shoulder.Position.X, -shoulder.Position.Y);
        if (angle == 0) painter.Push(at);
        else painter.Push(Matrix3x2.CreateRotation(angle) * Matrix3x2.CreateTranslation(at));
        DrawAt(painter, arm, isMirrored);
        painter.Pop();
    }

    private void DrawAt(Painter painter, Sprite sprite, bool isMirrored) => painter.DrawSprite(
        sprite, new Rect(isMirrored ? sprite.Pivot.X - sprite.Size.X : -sprite.Pivot.X, -sprite.Pivot.Y, sprite.Size.X, sprite.Size.Y), Colour, isMirrored, Flash);
}
