using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws one frame in design units, with the origin in the upper left corner and y pointing DOWN. Callers whose y points up (canvases, the
/// world) convert their coordinates first. Art and panels are baked in their exact size and drawn on whole device pixels, as long as only
/// offsets and lasting scales apply; in turned or stretched groups they are resampled.
/// </summary>
public sealed partial class Painter
{
    internal static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    private readonly List<State> _states = [];
    private readonly SKPaint _paint = new() { IsAntialias = true };
    private readonly SKPaint _imagePaint = new() { IsAntialias = true };
    private SKCanvas _canvas = null!;
    private State _state;
    private float _imageAlpha = 1;

    /// <summary>Whether every size is baked at once instead of only when it has settled. Used for single pictures.</summary>
    public bool BakesAtOnce { get; set; }

    /// <summary>
    /// The canvas's own pixels, if <see cref="DrawChanges"/> may write to them. Packed images are then drawn directly onto these pixels.
    /// </summary>
    public SKPixmap? Pixels { get; set; }

    /// <summary>Device pixels per design unit in the current group.</summary>
    public float Scale => _state.Scale;

    /// <summary>The visible part of the picture, in the units of the current group.</summary>
    public Rect VisibleArea
    {
        get
        {
            var clip = _state.Clip;
            if (!_state.IsSampled) return ToUnits(clip.X, clip.Y, clip.Right, clip.Bottom);
            return _state.Matrix.TryInvert(out var inverse) ? ToUnits(inverse.MapRect(clip.ToSkia())) : default;
        }
    }

    /// <summary>Number of pictures that all painters have begun. A picture that is drawn in two passes counts once.</summary>
    internal static long PicturesBegun { get; private set; }

    /// <summary>Whether the current group is turned, mirrored or stretched.</summary>
    internal bool IsTurned => _state.IsSampled;

    /// <summary>Hash of the current offset, scale and visible part.</summary>
    internal ulong PlaceLooks => ChangedTiles.Mix(ChangedTiles.Mix((ulong)BitConverter.SingleToUInt32Bits(_state.Scale), _state.X, _state.Y), _state.Clip.ToSkia());

    /// <summary>Starts a frame on a canvas. <paramref name="area"/> is the part to draw on, in device pixels.</summary>
    public void Begin(SKCanvas canvas, float scale, in Rect area)
    {
        _canvas = canvas;
        _states.Clear();
        _state = new State { Scale = scale, X = area.X, Y = area.Y, Clip = area, Matrix = SKMatrix.Identity };
        if (!IsRepeating) BeginFrame();
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(area.ToSkia());
    }

    public void End()
    {
        PopTo(0);
        _canvas.Restore();
    }

    /// <summary>Moves the origin until the matching <see cref="Pop"/>.</summary>
    public void Push(Vector2 offset)
    {
        _states.Add(_state);
        _state.Kind = StateKind.Plain;
        _state.X += offset.X * _state.Scale;
        _state.Y += offset.Y * _state.Scale;
    }

    /// <summary>Moves the origin and applies a lasting scale, for which art is baked anew. Animated scales need a matrix instead.</summary>
    public void Push(Vector2 offset, float scale)
    {
        Push(offset);
        _state.Scale *= scale;
    }

    /// <summary>Turns, stretches or mirrors a group.</summary>
    public void Push(in Matrix3x2 transform)
    {
        if (transform is { M11: 1, M12: 0, M21: 0, M22: 1 })
        {
            Push(transform.Translation);
            return;
        }
        _states.Add(_state);
        float scale = _state.Scale;
        var local = new SKMatrix(transform.M11, transform.M21, transform.M31 * scale + _state.X, transform.M12, transform.M22, transform.M32 * scale + _state.Y, 0, 0, 1);
        _state.Kind = StateKind.Matrix;
        _state.Matrix = _state.Matrix.PreConcat(local);
        _state.IsSampled = true;
        (_state.X, _state.Y) = (0, 0);
        _canvas.SetMatrix(_state.Matrix);
    }

    /// <summary>Shows only what lies inside the rectangle.</summary>
    public void PushClip(in Rect area)
    {
        _states.Add(_state);
        _state.Kind = StateKind.Saved;
        _canvas.Save();
        var edge = ToPixels(area);
        if (!_state.IsSampled) edge = new SKRect(Snap(edge.Left), Snap(edge.Top), Snap(edge.Right), Snap(edge.Bottom));
        _canvas.ClipRect(edge);
        if (_state.IsSampled)
        {
            _state.Looks = ChangedTiles.Mix(_state.Looks, edge);
            edge = _state.Matrix.MapRect(edge);
        }
        _state.Clip = _state.Clip.Intersect(new Rect(edge.Left, edge.Top, edge.Width, edge.Height));
    }

    /// <summary>
    /// Draws a group as one picture with this opacity. What lies outside the bounds may be cut off. Full opacity costs nothing.
    /// </summary>
    public void PushOpacity(float alpha, Rect? bounds = null)
    {
        _states.Add(_state);
        _state.Kind = StateKind.Plain;
        if (alpha >= 1) return;
        _state.Kind = StateKind.Saved;
        _paint.Color = SKColors.White.WithAlpha((byte)(Math.Max(0, alpha) * 255 + 0.5f));
        _state.Looks = ChangedTiles.Mix(_state.Looks, (uint)_paint.Color);
        if (_walk == Walk.First)
        {
            _canvas.Save();
            return;
        }
        var place = bounds is { } area ? ToPixels(area) : Everywhere;
        var seen = CutToClip(_state.IsSampled ? _state.Matrix.MapRect(place) : place);
        PixelBlock.Keep(seen.Width * seen.Height);
        if (bounds != null) _canvas.SaveLayer(place, _paint);
        else _canvas.SaveLayer(_paint);
    }

    /// <summary>Undoes the last push of any kind.</summary>
    public void Pop()
    {
        var kind = _state.Kind;
        _state = _states[^1];
        _states.RemoveAt(_states.Count - 1);
        if (kind == StateKind.Saved) _canvas.Restore();
        else if (kind == StateKind.Matrix) _canvas.SetMatrix(_state.Matrix);
    }

    /// <summary>
    /// Number of open pushes. With <see cref="PopTo"/>, it serves to undo the pushes that a failed drawing has left open.
    /// </summary>
    public int Depth => _states.Count;

    public void PopTo(int depth)
    {
        while (_states.Count > depth) Pop();
    }

    /// <summary>Returns whether any part of the rectangle is visible.</summary>
    public bool IsVisible(in Rect area)
    {
        var pixels = ToPixels(area);
        if (_state.IsSampled) pixels = _state.Matrix.MapRect(pixels);
        var clip = _state.Clip;
        return pixels.Left < clip.Right && pixels.Right > clip.X && pixels.Top < clip.Bottom && pixels.Bottom > clip.Y;
    }

    /// <summary>Returns the nearest length that covers a whole number of device pixels, at least one.</summary>
    public float ToWholePixels(float length) => Math.Max(1, Snap(length * _state.Scale)) / _state.Scale;

    private void BeginFrame()
    {
        PicturesBegun++;
        PixelBlock.BeginFrame();
        Baker.HandOver();
        ImageMemory.BeginFrame();
        // A single picture that is taken between two frames doesn't count as a frame.
        if (!BakesAtOnce) ImageCache.BeginFrame();
    }

    private static float Snap(float pixel) => MathF.Floor(pixel + 0.5f);

    private SKRect ToPixels(in Rect area)
    {
        float left = _state.X + area.X * _state.Scale, top = _state.Y + area.Y * _state.Scale;
        return new SKRect(left, top, left + area.Width * _state.Scale, top + area.Height * _state.Scale);
    }

    private Rect ToUnits(in SKRect pixels) => ToUnits(pixels.Left, pixels.Top, pixels.Right, pixels.Bottom);

    private Rect ToUnits(float left, float top, float right, float bottom) =>
        new((left - _state.X) / _state.Scale, (top - _state.Y) / _state.Scale, (right - left) / _state.Scale, (bottom - top) / _state.Scale);

    private enum StateKind
    {
        Plain,
        Matrix,
        Saved,
    }

    /// <summary>
    /// The transforms and effects of a group. Offsets and scales are applied here and not by the canvas, so that images stay on whole
    /// pixels; the matrix holds all other transforms.
    /// </summary>
    private struct State
    {
        public StateKind Kind;
        public float Scale, X, Y;
        public bool IsSampled;
        public SKMatrix Matrix;
        public Rect Clip;

        /// <summary>Hash of the effects that the surrounding groups have on everything drawn: fading, and clipping to shapes.</summary>
        public ulong Looks;
    }
}
