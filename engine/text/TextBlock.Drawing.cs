using System.Numerics;
using SkiaSharp;

namespace Engine;

// The style of the text, and how it is drawn.
public sealed partial class TextBlock
{
    /// <summary>Width that the strokes of thin characters gain, for a size of 1. More would fill the gaps in dense syllables.</summary>
    private const float ThinWeight = 0.016f;

    private readonly List<(SKTextBlob Blob, Colour? Colour)> _blobs = [];
    private static ulong _lastBuild;
    private ulong _build;
    private bool _isThin;
    private SKRect _reach;

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Width of the line around each letter; 0 for none.</summary>
    public float Outline { get; set; }

    public Colour OutlineColour { get; set; } = Colour.Black;

    /// <summary>Width of a second line around the first; 0 for none.</summary>
    public float Rim { get; set; }

    public Colour RimColour { get; set; } = Colour.White;

    /// <summary>Distance of the shadow to the right and down; zero for none.</summary>
    public Vector2 Shadow { get; set; }

    public Colour ShadowColour { get; set; } = Colour.Black.WithAlpha(0.35f);

    /// <summary>Area that the letters can cover, relative to the point at which the text is drawn.</summary>
    internal SKRect Reach
    {
        get
        {
            Build();
            if (_reach.IsEmpty) return _reach;
            float line = Outline > 0 ? Outline + Rim : 0;
            var reach = SKRect.Inflate(_reach, line, line);
            return Shadow == default ? reach : SKRect.Union(reach, SKRect.Create(reach.Left + Shadow.X, reach.Top + Shadow.Y, reach.Width, reach.Height));
        }
    }

    /// <summary>Hash that changes with everything that is visible of the text.</summary>
    internal ulong Looks
    {
        get
        {
            Build();
            ulong looks = ChangedTiles.Mix(ChangedTiles.Mix(ChangedTiles.Mix(_build, Colour.Bits), Outline, Rim), Shadow.X, Shadow.Y);
            return ChangedTiles.Mix(ChangedTiles.Mix(looks, RimColour.Bits), (ulong)OutlineColour.Bits << 32 | ShadowColour.Bits);
        }
    }

    internal void Draw(SKCanvas canvas, SKPaint paint, float alpha)
    {
        Build();
        if (_blobs.Count == 0) return;
        paint.IsAntialias = true;
        paint.StrokeJoin = SKStrokeJoin.Round;
        if (Shadow != default) Paint(canvas, paint, Shadow, ShadowColour, alpha);
        if (Outline > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = 2 * (Outline + Rim);
            if (Rim > 0) Paint(canvas, paint, default, RimColour, alpha);
            paint.StrokeWidth = 2 * Outline;
            Paint(canvas, paint, default, OutlineColour, alpha);
            paint.Style = SKPaintStyle.Fill;
        }
        if (_isThin) (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, _fittedSize * ThinWeight);
        Paint(canvas, paint, default, null, alpha);
        paint.Style = SKPaintStyle.Fill;
    }

    private void Paint(SKCanvas canvas, SKPaint paint, Vector2 offset, Colour? colour, float alpha)
    {
        foreach (var (blob, own) in _blobs)
        {
            paint.Color = (colour ?? own ?? Colour).ToSkia(colour == null && own != null ? alpha * Colour.A : alpha);
            canvas.DrawText(blob, offset.X, offset.Y, paint);
        }
    }

    private void Build()
    {
        LayOut();
        if (_isBuilt) return;
        _isBuilt = true;
        foreach (var (blob, _) in _blobs) blob.Dispose();
        _blobs.Clear();
        float lineHeight = LineHeight(_fittedSize);
        float baseline = (lineHeight + (_font.Line.Ascent - _font.Line.Descent) * _fittedSize) / 2;
        float top = Top(TextLayout.SizeOf(_lines, lineHeight).Y);
        TextLayout.Build(_shortened.Count > 0 ? _shortened : _marks, _lines, _fittedSize, _width, AlignPart, top, baseline, lineHeight, _visibleCount, _blobs);
        _isThin = _marks.Exists(static m => m.Glyph.IsThin);
        _build = ++_lastBuild;
        _reach = SKRect.Empty;
        foreach (var (blob, _) in _blobs) _reach = _reach.IsEmpty ? blob.Bounds : SKRect.Union(_reach, blob.Bounds);
    }
}
