/*
 * Draws boxes, frames, circles, lines, rays and texts onto the canvas of the painter. Coordinates
 * arrive in the units of the current state, and ToPixels turns them into pixels with its offset
 * and scale, while lengths are multiplied by the scale alone. A shape method sets the shared paint
 * through Use and then asks PaintsPixels or PaintsShape, which can veto the drawing. That paint is
 * in fill style between calls, so a method that strokes must set it back.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

public sealed partial class Painter
{
    /// <summary>An area that is larger than any picture.</summary>
    private static readonly SKRect Everywhere = new(-1e6f, -1e6f, 1e6f, 1e6f);

    /// <summary>
    /// Reused by each DrawRays call, which empties it before adding its triangles.
    /// </summary>
    private readonly SKPathBuilder _rays = new();

    /// <summary>Fills the visible part of the current group.</summary>
    public void Clear(Colour colour)
    {
        // Only an opaque colour passes an area as the last argument; a translucent one passes an
        // empty rectangle, because what lies behind still shows through.
        if (!PaintsPixels(Everywhere, colour.Bits, colour.A >= 1 ? Everywhere : default)) return;
        Use(colour);
        if (_state.IsSampled) _canvas.DrawColor(_paint.Color, SKBlendMode.SrcOver);
        else Fill(_state.Clip.ToSkia(), _paint);
    }

    public void DrawBox(in Rect area, Colour colour, float radius = 0)
    {
        var pixels = ToPixels(area);
        Use(colour);
        if (radius <= 0 && !_state.IsSampled)
        {
            // Snaps the edges instead of the size, so boxes that share an edge coordinate also
            // share the snapped one.
            pixels = new SKRect(Snap(pixels.Left), Snap(pixels.Top), Snap(pixels.Right), Snap(pixels.Bottom));
            if (PaintsPixels(pixels, colour.Bits, colour.A >= 1 ? pixels : default)) Fill(pixels, _paint);
        }
        else if (PaintsShape(pixels, 0, radius)) _canvas.DrawRoundRect(pixels, radius * _state.Scale, radius * _state.Scale, _paint);
    }

    /// <summary>Draws an outline that lies half inside and half outside the rectangle.</summary>
    public void DrawFrame(in Rect area, Colour colour, float width, float radius = 0)
    {
        var pixels = ToPixels(area);
        Use(colour, width);
        if (PaintsShape(pixels, _paint.StrokeWidth, radius)) _canvas.DrawRoundRect(pixels, radius * _state.Scale, radius * _state.Scale, _paint);
        // Runs even if nothing was drawn, because Use has already switched to strokes and the next
        // fill would become an outline.
        _paint.Style = SKPaintStyle.Fill;
    }

    public void DrawCircle(Vector2 centre, float radius, Colour colour)
    {
        Use(colour);
        var (x, y) = ToPixels(centre);
        radius *= _state.Scale;
        if (PaintsShape(new SKRect(x - radius, y - radius, x + radius, y + radius), 0)) _canvas.DrawCircle(x, y, radius, _paint);
    }

    public void DrawLine(Vector2 from, Vector2 to, Colour colour, float width)
    {
        Use(colour, width);
        var (x1, y1) = ToPixels(from);
        var (x2, y2) = ToPixels(to);
        var area = new SKRect(Math.Min(x1, x2), Math.Min(y1, y2), Math.Max(x1, x2), Math.Max(y1, y2));
        // The product tells apart the two diagonals of one bounding box: (0,0) to (10,5) gives 50,
        // (0,5) to (10,0) gives -50. Swapping the ends changes nothing.
        if (PaintsShape(area, _paint.StrokeWidth, (x2 - x1) * (y2 - y1))) _canvas.DrawLine(x1, y1, x2, y2, _paint);
        _paint.Style = SKPaintStyle.Fill;
    }

    /// <summary>
    /// Draws rays around a centre, as wide as the gaps between them. The first ray begins at <paramref name="turn"/>, a part of a full
    /// turn.
    /// </summary>
    public void DrawRays(Vector2 centre, float length, int count, float turn, Colour colour)
    {
        Use(colour);
        var (x, y) = ToPixels(centre);
        length *= _state.Scale;
        if (!PaintsShape(new SKRect(x - length, y - length, x + length, y + length), 0, turn, count)) return;
        _rays.Reset();
        for (int i = 0; i < count; i++)
        {
            _rays.MoveTo(x, y);
            for (int side = 0; side < 2; side++)
            {
                // With a count of 4 and no turn, the first ray spans 0 to 1/8 of a turn and the
                // second starts at 1/4, which leaves an equal gap.
                var (sin, cos) = MathF.SinCos((turn + (i + side / 2f) / count) * MathF.Tau);
                _rays.LineTo(x + cos * length, y + sin * length);
            }
            _rays.Close();
        }
        using var path = _rays.Detach();
        _canvas.DrawPath(path, _paint);
    }

    /// <summary>Lays the text out in the rectangle and draws it.</summary>
    public void DrawText(TextBlock text, in Rect area, float alpha = 1)
    {
        (text.Width, text.Height) = (area.Width, area.Height);
        DrawText(text, area.Position, alpha);
    }

    /// <summary>Draws the text as it is laid out, its upper left corner (or, without a width, its aligned edge) at the point.</summary>
    public void DrawText(TextBlock text, Vector2 at, float alpha = 1)
    {
        if (alpha <= 0 || OnlyAsks) return;
        var (x, y) = ToPixels(at);
        // In a walk of kind Only, the text is drawn without asking Paints.
        if (_walk != Walk.Only)
        {
            float scale = _state.Scale;
            var reach = text.Reach;
            var area = new SKRect(x + reach.Left * scale, y + reach.Top * scale, x + reach.Right * scale, y + reach.Bottom * scale);
            if (!Paints(area, ChangedTiles.Mix(ChangedTiles.Mix(text.Looks, x, y), alpha, scale))) return;
        }
        // Scales and moves the text's own coordinates first, then applies the state's matrix.
        _canvas.SetMatrix(_state.Matrix.PreConcat(new SKMatrix(_state.Scale, 0, x, 0, _state.Scale, y, 0, 0, 1)));
        text.Draw(_canvas, _paint, alpha);
        // The other methods pass finished pixel coordinates, which would be scaled twice under the
        // text's matrix.
        _canvas.SetMatrix(_state.Matrix);
    }

    private (float X, float Y) ToPixels(Vector2 point) => (_state.X + point.X * _state.Scale, _state.Y + point.Y * _state.Scale);

    private void Use(Colour colour) => _paint.Color = colour.ToSkia();

    /// <summary>
    /// Leaves the paint in stroke style; the caller resets it.
    /// </summary>
    private void Use(Colour colour, float width)
    {
        _paint.Color = colour.ToSkia();
        _paint.Style = SKPaintStyle.Stroke;
        _paint.StrokeWidth = width * _state.Scale;
    }
}
