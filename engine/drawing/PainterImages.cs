using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using static Engine.ChangedTiles;

namespace Engine;

/// <summary>Side from which a picture fills. The last two directions turn around its centre, beginning at the top.</summary>
public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,
    Clockwise,
    Anticlockwise,
}

public sealed partial class Painter
{
    /// <summary>
    /// Draws a sprite, stretched to the rectangle. The tint's alpha is its opacity. The flash covers the sprite with a colour, as strongly
    /// as the alpha of that colour.
    /// </summary>
    public void DrawSprite(Sprite sprite, in Rect to, Colour? tint = null, bool isMirrored = false, Colour flash = default)
    {
        var colour = tint ?? Colour.White;
        DrawBaked(new ImageKey(sprite, WidthOf(to), HeightOf(to), 0, isMirrored, colour.Bits | 0xFF, LooksOf(flash)), to, colour.A);
    }

    /// <summary>
    /// Draws a sprite that flies or tumbles, like <see cref="DrawSprite"/>. Without a graphics card it turns in small steps, each of which
    /// is drawn once and then only copied.
    /// </summary>
    public void DrawFlying(Sprite sprite, in Rect to, Colour tint, bool isMirrored = false, Colour flash = default)
    {
        const float sameLength = 1e-3f;
        var matrix = _state.Matrix;
        bool isOnlyTurned = Pixels != null && _state.IsSampled && matrix.SkewY != 0 && Math.Abs(matrix.ScaleX - matrix.ScaleY) < sameLength && Math.Abs(matrix.SkewX + matrix.SkewY) < sameLength;
        if (!isOnlyTurned || !DrawTurned(sprite, to, tint, isMirrored, flash)) DrawSprite(sprite, to, tint, isMirrored, flash);
    }

    /// <summary>Draws a sprite whose borders keep their width however far it is stretched.</summary>
    public void DrawSliced(Sprite sprite, in Rect to, Colour? tint = null)
    {
        var colour = tint ?? Colour.White;
        DrawBaked(new ImageKey(sprite, WidthOf(to), HeightOf(to), _state.Scale, false, colour.Bits | 0xFF), to, colour.A);
    }

    /// <summary>Draws only a part of a sprite; an amount of 1 is the whole sprite.</summary>
    public void DrawFilled(Sprite sprite, in Rect to, FillFrom from, float amount, Colour? tint = null)
    {
        if (amount <= 0) return;
        if (amount < 1) PushFill(to, from, amount);
        DrawSprite(sprite, to, tint);
        if (amount < 1) Pop();
    }

    public void DrawPanel(PanelStyle style, in Rect to, float alpha = 1) => DrawPanel(style, to, Colour.White.WithAlpha(alpha));

    public void DrawPanel(PanelStyle style, in Rect to, Colour tint)
    {
        if (style.Flat is { } flat) DrawBox(to, flat * tint);
        else DrawBaked(new ImageKey(style, WidthOf(to), HeightOf(to), _state.Scale, false, tint.Bits | 0xFF), to, tint.A);
    }

    /// <summary>Draws a bar that is filled from the left; an amount of 1 fills it completely.</summary>
    public void DrawBar(PanelStyle style, in Rect to, float amount, float alpha = 1) => DrawBar(style, to, amount, Colour.White.WithAlpha(alpha));

    /// <summary>Draws a bar whose filled part is tinted.</summary>
    public void DrawBar(PanelStyle style, in Rect to, float amount, Colour tint)
    {
        if (amount < 1 && style.Empty is { } empty) DrawPanel(empty, to, tint.A);
        if (amount <= 0) return;
        if (amount < 1)
        {
            var outset = style.Outset;
            float filled = style.FillInset + (to.Width - 2 * style.FillInset) * amount;
            PushClip(new Rect(to.X - outset.X, to.Y - outset.Y, outset.X + filled, to.Height + outset.Y + outset.W));
        }
        DrawPanel(style, to, tint);
        if (amount < 1) Pop();
    }

    /// <summary>
    /// Draws an image that the caller has baked at this painter's <see cref="Scale"/>, pixel for pixel, with its upper left corner at the
    /// point. This is the fastest way to draw an image. Tint and flash work as for sprites, but are applied anew each time.
    /// </summary>
    public void DrawImage(BakedImage image, Vector2 at, Colour? tint = null, Colour flash = default)
    {
        var colour = tint ?? Colour.White;
        float x = _state.X + at.X * _state.Scale, y = _state.Y + at.Y * _state.Scale;
        if (!PaintsPixels(image, x, y, colour.A, (ulong)colour.Bits << 32 | flash.Bits)) return;
        var paint = ImagePaint(colour.A);
        using var filter = ImageCache.FilterOf(colour.Bits | 0xFF, flash.Bits);
        if (filter != null) (paint ??= _imagePaint).ColorFilter = filter;
        DrawPixels(image, x, y, paint);
        if (filter != null) _imagePaint.ColorFilter = null;
    }

    public void DrawImage(SKImage image, Vector2 at, float alpha = 1)
    {
        float x = _state.X + at.X * _state.Scale, y = _state.Y + at.Y * _state.Scale;
        if (!Paints(SKRect.Create(x, y, image.Width, image.Height), Mix(image.UniqueId, alpha, 0))) return;
        if (_state.IsSampled) _canvas.DrawImage(image, x, y, Smooth, ImagePaint(alpha));
        else _canvas.DrawImage(image, Snap(x), Snap(y), Exact, ImagePaint(alpha));
    }

    /// <summary>Draws a picture, stretched to the rectangle.</summary>
    public void DrawImage(SKImage image, in Rect to, float alpha = 1)
    {
        var pixels = ToPixels(to);
        if (Paints(pixels, Mix(image.UniqueId, alpha, 0))) _canvas.DrawImage(image, pixels, Smooth, ImagePaint(alpha));
    }

    /// <summary>Draws what a camera sees, clipped to the rectangle.</summary>
    public void DrawView(CameraView view, in Rect to)
    {
        if (view.Camera is { } camera && IsVisible(to)) camera.Draw(this, to);
    }

    /// <summary>
    /// Draws what is visible here into an image of its own. <paramref name="place"/> is the area that the image covers, in device pixels.
    /// </summary>
    internal BakedImage Capture(Action<Painter> draw, out Rect place)
    {
        var (state, canvas, walk, bakesAtOnce, onlyAsks, pixels) = (_state, _canvas, _walk, BakesAtOnce, OnlyAsks, Pixels);
        var clip = place = state.Clip;
        using var surface = SKSurface.Create(new SKImageInfo(Math.Max(1, (int)clip.Width), Math.Max(1, (int)clip.Height), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var taken = surface.PeekPixels();
        try
        {
            (_canvas, _walk, BakesAtOnce, OnlyAsks, Pixels) = (surface.Canvas, Walk.Only, true, false, pixels == null ? null : taken);
            _state.X -= clip.X;
            _state.Y -= clip.Y;
            _state.Clip = new Rect(0, 0, clip.Width, clip.Height);
            draw(this);
        }
        finally
        {
            (_state, _canvas, _walk, BakesAtOnce, OnlyAsks, Pixels) = (state, canvas, walk, bakesAtOnce, onlyAsks, pixels);
        }
        return new BakedImage(taken);
    }

    internal void DrawCapture(BakedImage picture, in Rect place) => DrawPixels(picture, place.X, place.Y, 1f);

    private void DrawBaked(in ImageKey key, in Rect to, float alpha)
    {
        if (alpha <= 0 || to.Width <= 0 || to.Height <= 0 || DrawStrips(key, to, alpha)) return;
        var margins = key.Source.Margins(key.Scale);
        float x = _state.X + to.X * _state.Scale, y = _state.Y + to.Y * _state.Scale;
        if (ImageCache.Find(key, BakesAtOnce) is { } image) DrawPixels(image, Place(x) - margins.Left, Place(y) - margins.Top, alpha);
        else
        {
            _lacks = true;
            if (key.Source.IsQuick) DrawAnew(key, Place(x), Place(y), alpha);
            else if (HasSpare(key)) DrawSpare(key, x, y, alpha);
        }

        float Place(float pixel) => _state.IsSampled ? pixel : Snap(pixel);
    }

    /// <summary>
    /// Returns the flash's colour as bits, or 0 if it is fully transparent, so that all invisible flashes share one image.
    /// </summary>
    private static uint LooksOf(Colour flash) => flash.A > 0 ? flash.Bits : 0;

    /// <summary>Draws a sprite from an image that is already turned. Returns false if there is no such image yet.</summary>
    private bool DrawTurned(Sprite sprite, in Rect to, Colour tint, bool isMirrored, Colour flash)
    {
        var state = _state;
        var matrix = state.Matrix;
        var place = ToPixels(to);
        float scale = MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY);
        int turn = (int)MathF.Round(MathF.Atan2(matrix.SkewY, matrix.ScaleX) / MathF.Tau * ImageKey.Turns) & (ImageKey.Turns - 1);
        int width = Math.Max(1, (int)(place.Width * scale + 0.5f)), height = Math.Max(1, (int)(place.Height * scale + 0.5f));
        if (ImageCache.Find(new ImageKey(sprite, width, height, 0, isMirrored, tint.Bits | 0xFF, LooksOf(flash), Turn: turn), BakesAtOnce) is not { } image) return false;

        var centre = matrix.MapPoint(place.MidX, place.MidY);
        _state.IsSampled = false;
        _canvas.SetMatrix(SKMatrix.Identity);
        DrawPixels(image, centre.X - image.Width / 2f, centre.Y - image.Height / 2f, tint.A);
        _canvas.SetMatrix(matrix);
        _state = state;
        return true;
    }

    /// <summary>Draws only the visible strips of a picture that is far wider than the window. Returns false for other pictures.</summary>
    private bool DrawStrips(in ImageKey key, in Rect to, float alpha)
    {
        const int width = ImageKey.StripWidth, leastStrips = 3;
        if (key.Width < width * leastStrips || key.Scale > 0 || _state.IsSampled) return false;
        float x = Snap(_state.X + to.X * _state.Scale), y = Snap(_state.Y + to.Y * _state.Scale);
        int first = Math.Max(0, (int)((_state.Clip.X - x) / width)), last = Math.Min(key.Width - 1, (int)(_state.Clip.Right - x)) / width;
        for (int i = first; i <= last; i++)
        {
            if (ImageCache.Find(key with { Strip = i + 1 }, BakesAtOnce) is { } image) DrawPixels(image, x + i * width, y, alpha);
            else
            {
                _lacks = true;
                if (!HasSpare(key)) continue;
                PushClip(new Rect(to.X + i * width / _state.Scale, to.Y, width / _state.Scale, to.Height));
                DrawSpare(key, x, y, alpha);
                Pop();
            }
        }
        return true;
    }

    /// <summary>
    /// Returns whether the source has a spare image. For something large, such as the background of a page, a coarse one is made at once,
    /// so that it is never missing. So is one without a tint for an icon that is only drawn tinted: it would be missing while the window is
    /// being resized.
    /// </summary>
    private bool HasSpare(in ImageKey key)
    {
        if (key.Source.Spare == null && !OnlyAsks)
        {
            if (key.IsLarge) ImageCache.Find(key.Coarse, atOnce: true);
            else if (key.Tint != ~0u && !key.Source.IsCostly(key.Coarse)) ImageCache.Find(key with { IsMirrored = false, Tint = ~0u, Flash = 0 }, atOnce: true);
        }
        return key.Source.Spare != null;
    }

    /// <summary>Draws a source directly, without an image, because that is quick enough.</summary>
    private void DrawAnew(in ImageKey key, float x, float y, float alpha)
    {
        var margins = key.Source.Margins(key.Scale);
        var area = new SKRect(x - margins.Left, y - margins.Top, x + key.Width + margins.Right, y + key.Height + margins.Bottom);
        if (!Paints(area, Mix(Mix((uint)RuntimeHelpers.GetHashCode(key.Source), key.Tint), alpha, key.Scale))) return;
        using var filter = ImageCache.FilterOf(key.Tint, key.Flash);
        _canvas.Save();
        // Clips the drawing as an image would: the layer around a hole extends beyond the area.
        _canvas.ClipRect(area);
        if (alpha < 1 || filter != null)
        {
            var paint = ImagePaint(alpha) ?? _imagePaint;
            paint.ColorFilter = filter;
            _canvas.SaveLayer(area, paint);
            paint.ColorFilter = null;
        }
        _canvas.Translate(x, y);
        key.Source.Bake(_canvas, key);
        if (alpha < 1 || filter != null) _canvas.Restore();
        _canvas.Restore();
    }

    /// <summary>
    /// Draws another size of the same source, stretched and coloured to match, while the wanted size or colour still changes from frame to
    /// frame.
    /// </summary>
    private void DrawSpare(in ImageKey key, float x, float y, float alpha)
    {
        // Marks the spare image as used, so that it is kept until the right image is ready.
        ImageMemory.Use(key.Source.Spare!);
        var margins = key.Source.Margins(key.Scale);
        var to = new SKRect(x - margins.Left, y - margins.Top, x + key.Width + margins.Right, y + key.Height + margins.Bottom);
        if (!Paints(to, Mix(Mix((ulong)key.Source.Spare!.Number, (ulong)key.Tint << 32 | key.Flash), alpha, key.IsMirrored ? 1 : 0))) return;
        var spare = key.Source.Spare;
        using var filter = ImageCache.FilterOf(key.Tint, key.Flash);
        var paint = ImagePaint(alpha) ?? _imagePaint;
        paint.ColorFilter = filter;
        bool isMirrored = key.IsMirrored != key.Source.SpareKey.IsMirrored;
        if (isMirrored)
        {
            _canvas.Save();
            _canvas.Scale(-1, 1, x + key.Width / 2f, 0);
        }
        if (key.Scale > 0 && key.SameBordersAs(key.Source.SpareKey)) _canvas.DrawImageNinePatch(spare.Whole, CentreOf(key.Source.SpareKey, margins), to, SKFilterMode.Linear, paint);
        else spare.DrawStretched(_canvas, to, Smooth, paint);
        if (isMirrored) _canvas.Restore();
        paint.ColorFilter = null;
    }

    private static SKRectI CentreOf(in ImageKey key, in SKRectI margins)
    {
        int x = margins.Left + key.Width / 2, y = margins.Top + key.Height / 2;
        return new SKRectI(x, y, x + 1, y + 1);
    }

    private void DrawPixels(BakedImage image, float x, float y, float alpha)
    {
        if (PaintsPixels(image, x, y, alpha, 0)) DrawPixels(image, x, y, ImagePaint(alpha));
    }

    private bool PaintsPixels(BakedImage image, float x, float y, float alpha, ulong colours)
    {
        if (OnlyAsks) return false;
        if (_walk == Walk.Only) return true;
        ulong looks = Mix(Mix((ulong)image.Number, colours), alpha, 0);
        if (_state.IsSampled) return Paints(SKRect.Create(x, y, image.Width, image.Height), looks);
        (x, y) = (Snap(x), Snap(y));
        return PaintsPixels(SKRect.Create(x, y, image.Width, image.Height), looks, alpha >= 1 ? image.SolidAt(x, y) : default);
    }

    private void DrawPixels(BakedImage image, float x, float y, SKPaint? paint)
    {
        if (_state.IsSampled)
        {
            image.DrawSampled(_canvas, _state.Matrix, x, y, Smooth, paint);
            return;
        }
        (x, y) = (Snap(x), Snap(y));
        if (paint == null && image.Packed is { } packed && Pixels != null && _state.Looks == 0)
        {
            DrawPacked(packed, (int)x, (int)y);
            return;
        }
        if (image.FillFor(paint) is { } fill) Fill(image.SolidAt(x, y), fill);
        var area = SKRectI.Create((int)x, (int)y, image.Width, image.Height);
        if (_walk != Walk.Second || !image.IsLarge || !_tiles!.HidesPart(area))
        {
            DrawPieces(image, x, y, paint);
            return;
        }
        foreach (var part in _tiles.OpenParts(SKRectI.Round(CutToClip(area))))
        {
            _canvas.Save();
            _canvas.ClipRect(part);
            DrawPieces(image, x, y, paint);
            _canvas.Restore();
        }
    }

    private void DrawPieces(BakedImage image, float x, float y, SKPaint? paint)
    {
        // A land that fades in with its page is drawn from its packed pixels, because providing memory for the unpacked ones would take
        // longer than the drawing itself.
        if (Pixels != null && image is { IsLaidAway: true, IsLarge: true }) image.Packed!.Draw(_canvas, x, y, paint);
        else image.DrawPieces(_canvas, x, y, paint);
    }

    private void DrawPacked(PackedPixels packed, int x, int y)
    {
        var clip = SKRectI.Round(_state.Clip.ToSkia());
        if (_walk != Walk.Second)
        {
            packed.Draw(Pixels!, x, y, clip);
            return;
        }
        var place = SKRectI.Create(x + packed.Area.Left, y + packed.Area.Top, packed.Area.Width, packed.Area.Height);
        foreach (var part in _tiles!.OpenParts(SKRectI.Intersect(clip, place))) packed.Draw(Pixels!, x, y, part);
    }

    private SKPaint? ImagePaint(float alpha)
    {
        if (alpha >= 1) alpha = 1;
        if (_imageAlpha != alpha)
        {
            _imageAlpha = alpha;
            _imagePaint.Color = SKColors.White.WithAlpha((byte)(alpha * 255 + 0.5f));
        }
        // Whole pixels are copied fastest without a paint. Turned pictures need a paint for smooth edges.
        return alpha >= 1 && !_state.IsSampled ? null : _imagePaint;
    }

    private int WidthOf(in Rect area) => Math.Max(1, (int)(area.Width * _state.Scale + 0.5f));

    private int HeightOf(in Rect area) => Math.Max(1, (int)(area.Height * _state.Scale + 0.5f));

    private void PushFill(in Rect to, FillFrom from, float amount)
    {
        switch (from)
        {
            case FillFrom.Left:
                PushClip(to with { Width = to.Width * amount });
                return;
            case FillFrom.Right:
                PushClip(to with { X = to.Right - to.Width * amount, Width = to.Width * amount });
                return;
            case FillFrom.Top:
                PushClip(to with { Height = to.Height * amount });
                return;
            case FillFrom.Bottom:
                PushClip(to with { Y = to.Bottom - to.Height * amount, Height = to.Height * amount });
                return;
        }
        PushClip(to);
        _state.Looks = Mix(_state.Looks, amount, (float)from);
        var area = ToPixels(to);
        float radius = area.Width + area.Height;
        var circle = new SKRect(area.MidX - radius, area.MidY - radius, area.MidX + radius, area.MidY + radius);
        using var builder = new SKPathBuilder();
        builder.MoveTo(area.MidX, area.MidY);
        builder.ArcTo(circle, -90, from == FillFrom.Clockwise ? 360 * amount : -360 * amount, false);
        builder.Close();
        using var pie = builder.Detach();
        _canvas.ClipPath(pie, antialias: true);
    }
}
