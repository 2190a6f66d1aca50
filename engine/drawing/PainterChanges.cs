using System.Runtime.InteropServices;
using SkiaSharp;
using static Engine.ChangedTiles;

namespace Engine;

public sealed partial class Painter
{
    /// <summary>
    /// If more than this part of the last frame has changed, for example while a window slides in, it is quicker to paint the whole next
    /// frame at once.
    /// </summary>
    private const float MuchChange = 0.85f;

    private ChangedTiles? _tiles;
    private Walk _walk;
    private bool _lacks;

    private enum Walk
    {
        /// <summary>Paints everything.</summary>
        Only,

        /// <summary>Paints nothing, and only notes what would be painted where.</summary>
        First,

        /// <summary>Paints what has changed since the last picture.</summary>
        Second,

        /// <summary>Paints everything, and notes what is painted where.</summary>
        Both,
    }

    /// <summary>Whether nothing is painted: drawing only makes the images that it needs, and keeps them in memory.</summary>
    internal bool OnlyAsks { get; set; }

    /// <summary>Whether the same frame is being drawn again. Anything that changes by being drawn must then stay as it is.</summary>
    internal bool IsRepeating => _walk == Walk.Second;

    /// <summary>
    /// Draws a frame onto pixels that still hold the last one, and paints only what differs, unless that is most of the picture. May call
    /// <paramref name="draw"/> more than once. Returns the areas that differ, in device pixels.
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

    /// <summary>Makes the images that the drawing needs, without painting anything. Returns true if all of them are available.</summary>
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

    /// <summary>Makes the next frame paint the whole picture, because the pixels are new or other code has written to them.</summary>
    public void ForgetChanges() => _tiles?.Forget();

    /// <summary>Returns whether a thing that covers this area, and whose looks have this hash, has to be painted.</summary>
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

    /// <param name="area">Area that the thing covers, in device pixels.</param>
    /// <param name="looks">Hash that distinguishes the thing from others with the same area.</param>
    /// <param name="solid">Opaque part of the area, which hides everything that was drawn there before.</param>
    private bool PaintsPixels(SKRect area, ulong looks, SKRect solid = default)
    {
        if (OnlyAsks) return false;
        if (_walk == Walk.Only) return true;
        looks = Mix(looks, area);
        area = CutToClip(area);
        if (area.IsEmpty) return false;
        // In a group that fades or is clipped to a shape, a thing doesn't hide its whole area.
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

    /// <summary>Fills an area of whole pixels, except for what something drawn later hides.</summary>
    private void Fill(in SKRect area, SKPaint paint)
    {
        if (_walk != Walk.Second) _canvas.DrawRect(area, paint);
        else
            foreach (var part in _tiles!.OpenParts(SKRectI.Round(CutToClip(area)))) _canvas.DrawRect(part, paint);
    }

    /// <summary>
    /// Returns whether a shape in the paint's colour has to be painted. <paramref name="line"/> is the width of its outline; the last two
    /// values distinguish it from other shapes with the same area.
    /// </summary>
    private bool PaintsShape(SKRect area, float line, float first = 0, float second = 0)
    {
        if (_walk == Walk.Only) return !OnlyAsks;
        area.Inflate(line, line);
        return Paints(area, Mix(Mix((uint)_paint.Color, line, (float)_paint.Style), first, second));
    }
}
