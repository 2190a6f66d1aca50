using System.Runtime.InteropServices;
using SkiaSharp;
using static Engine.ChangedTiles;

namespace Engine;

public sealed partial class Painter
{
    /// <summary>When more than this part of the last picture changed, as while a window slides in, painting all of the next one at once is quicker.</summary>
    private const float MuchChange = 0.85f;

    private ChangedTiles? _tiles;
    private Walk _walk;
    private bool _lacks;

    private enum Walk
    {
        /// <summary>Paints everything.</summary>
        Only,

        /// <summary>Only looks what would be painted where.</summary>
        First,

        /// <summary>Paints what has changed since the last picture.</summary>
        Second,

        /// <summary>Paints everything, and looks what lies where.</summary>
        Both,
    }

    /// <summary>Nothing is painted: what is drawn only has its images made and kept.</summary>
    internal bool OnlyAsks { get; set; }

    /// <summary>The same frame is drawn a second time: whatever changes by being drawn stays as it is.</summary>
    internal bool IsRepeating => _walk == Walk.Second;

    /// <summary>
    /// Draws a frame on pixels that still hold the last one, and paints only what differs, unless that is most of it. The
    /// drawing may run twice. Answers the parts that differ in device pixels.
    /// </summary>
    public IReadOnlyList<SKRectI> DrawChanges(SKCanvas canvas, int width, int height, Action<Painter> draw)
    {
        _tiles ??= new ChangedTiles();
        _tiles.Begin(width, height);
        var whole = new Rect(0, 0, width, height);
        try
        {
            _walk = _tiles.ChangedPart > MuchChange ? Walk.Both : Walk.First;
            Begin(canvas, 1, whole);
            draw(this);
            End();
            _tiles.Compare();
            if (_tiles.Areas.Count == 0 || _walk == Walk.Both) return _tiles.Areas;

            _walk = Walk.Second;
            using var changed = new SKRegion();
            changed.SetRects(CollectionsMarshal.AsSpan(_tiles.Areas));
            canvas.Save();
            canvas.ResetMatrix();
            canvas.ClipRegion(changed);
            var reach = changed.Bounds;
            do
            {
                Begin(canvas, 1, whole);
                _state.Clip = new Rect(reach.Left, reach.Top, reach.Width, reach.Height);
                draw(this);
                End();
            }
            while (_tiles.UncoverAll());
            canvas.Restore();
        }
        finally
        {
            _walk = Walk.Only;
        }
        return _tiles.Areas;
    }

    /// <summary>Has the images made that the drawing needs, and paints nothing. True when all are at hand.</summary>
    internal bool HasAllFor(Action<Painter> draw)
    {
        bool onlyAsks = OnlyAsks;
        (OnlyAsks, _lacks) = (true, false);
        try
        {
            draw(this);
        }
        finally
        {
            OnlyAsks = onlyAsks;
        }
        return !_lacks;
    }

    /// <summary>The pixels are new, or somebody else wrote on them: the next frame is painted whole.</summary>
    public void ForgetChanges() => _tiles?.Forget();

    /// <summary>Whether something has to be painted that covers this part of the canvas and looks so.</summary>
    private bool Paints(SKRect area, ulong looks)
    {
        if (OnlyAsks) return false;
        if (_walk == Walk.Only) return true;
        if (_state.IsSampled)
        {
            var matrix = _state.Matrix;
            looks = Mix(Mix(Mix(Mix(looks, area), matrix.ScaleX, matrix.SkewX), matrix.SkewY, matrix.ScaleY), matrix.TransX, matrix.TransY);
            area = matrix.MapRect(area);
        }
        return PaintsPixels(area, looks);
    }

    /// <param name="area">In device pixels.</param>
    /// <param name="looks">What tells it from others of the same reach.</param>
    /// <param name="solid">The part of it that hides whatever was drawn before.</param>
    private bool PaintsPixels(SKRect area, ulong looks, SKRect solid = default)
    {
        if (OnlyAsks) return false;
        if (_walk == Walk.Only) return true;
        looks = Mix(looks, area);
        area = CutToClip(area);
        if (area.IsEmpty) return false;
        // A group that fades or is cut to a shape has looks of its own.
        bool covers = !solid.IsEmpty && _state is { Looks: 0, IsSampled: false };
        if (covers) solid = CutToClip(solid);
        if (_walk == Walk.Second)
        {
            if (covers) _tiles!.Uncover(solid, looks);
            return _tiles!.HasChanged(area);
        }
        if (covers) _tiles!.Cover(solid, looks);
        _tiles!.Note(area, Mix(_state.Looks, looks));
        return _walk == Walk.Both;
    }

    private SKRect CutToClip(in SKRect area)
    {
        var clip = _state.Clip;
        var cut = new SKRect(Math.Max(area.Left, clip.X), Math.Max(area.Top, clip.Y), Math.Min(area.Right, clip.Right), Math.Min(area.Bottom, clip.Bottom));
        return cut.Left >= cut.Right || cut.Top >= cut.Bottom ? default : cut;
    }

    /// <summary>Fills whole pixels, but none that something later hides.</summary>
    private void Fill(in SKRect area, SKPaint paint)
    {
        if (_walk != Walk.Second) _canvas.DrawRect(area, paint);
        else
            foreach (var part in _tiles!.OpenParts(SKRectI.Round(CutToClip(area)))) _canvas.DrawRect(part, paint);
    }

    /// <summary>A shape of the paint's colour, with a line of that width around it. What tells it from others of the same reach follows.</summary>
    private bool PaintsShape(SKRect area, float line, float first = 0, float second = 0)
    {
        if (_walk == Walk.Only) return !OnlyAsks;
        area.Inflate(line, line);
        return Paints(area, Mix(Mix((uint)_paint.Color, line, (float)_paint.Style), first, second));
    }
}
