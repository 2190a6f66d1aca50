using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Engine.Figures;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture of the game's art, named by its path below "content/art" without extension ("icons/gold"). Vector files are drawn sharp at
/// every size. A missing picture is shown as a striped box and reported once.
/// </summary>
public sealed class Sprite : Bakeable
{
    private static readonly Dictionary<string, Sprite> Known = new(StringComparer.Ordinal);

    private readonly string? _file;
    private readonly Action<SKCanvas>? _drawing;
    private readonly Lazy<SKRect>? _area;
    private readonly Lazy<SKPicture?>? _vector;
    private SKImage? _pixels;
    private Vector4 _view;

    static Sprite() => World.Resetting += Known.Clear;

    private Sprite(string path)
    {
        Path = path;
        string file = System.IO.Path.Combine(Content.Root, "art", path);
        if (File.Exists(file + ".svg"))
        {
            _file = file + ".svg";
            try
            {
                ReadRoot(_file);
                _vector = new Lazy<SKPicture?>(Read);
            }
            catch (Exception e) when (IsDamage(e))
            {
                TellDamage(e);
            }
        }
        else if (File.Exists(file + ".png")) ReadPixels(_file = file + ".png");
        else Log.Warning($"[{nameof(Sprite)}.{nameof(Find)}] no art named {path}");
    }

    private Sprite(string path, Vector2 size, Vector2 pivot, Action<SKCanvas> drawing) =>
        (Path, Size, Pivot, _drawing) = (path, size, pivot, drawing);

    /// <summary>Creates a sprite whose area is calculated when it is first needed. The pivot is at the area's origin.</summary>
    internal Sprite(string path, Func<SKRect> area, Action<SKCanvas> drawing) => (Path, _area, _drawing) = (path, new Lazy<SKRect>(area), drawing);

    public string Path { get; }

    public bool IsMissing => _file == null && _drawing == null;

    /// <summary>Size in design pixels, as authored.</summary>
    public Vector2 Size
    {
        get => _area == null ? field : new Vector2(_area.Value.Width, _area.Value.Height);
        private set;
    } = new(64, 64);

    /// <summary>
    /// The point that lies on the object's position, in design pixels from the upper left corner with y pointing down. It is the centre
    /// unless the file says otherwise.
    /// </summary>
    public Vector2 Pivot
    {
        get => _area == null ? field : new Vector2(-_area.Value.Left, -_area.Value.Top);
        private set;
    } = new(32, 32);

    /// <summary>Width of the borders that keep their size when the picture is stretched: left, top, right, bottom.</summary>
    public Vector4 Border { get; private set; }

    public static Sprite Find(string path)
    {
        if (!Known.TryGetValue(path, out var sprite)) Known[path] = sprite = FigureSheet.SpriteOf(path) ?? new Sprite(path);
        return sprite;
    }

    /// <summary>
    /// Creates a sprite that code draws in design pixels, for example a portrait made of several parts. The drawing is called once for each
    /// size. From then on the sprite is found by its path; creating it again returns the same one.
    /// </summary>
    public static Sprite Make(string path, Vector2 size, Vector2 pivot, Action<SKCanvas> drawing)
    {
        if (!Known.TryGetValue(path, out var sprite) || sprite.IsMissing) Known[path] = sprite = new Sprite(path, size, pivot, drawing);
        return sprite;
    }

    public override string ToString() => Path;

    /// <summary>Returns true for whole figures, and for vector files that are large or still have to be read.</summary>
    internal override bool IsCostly(in ImageKey key) => _area != null || _vector != null && (!_vector.IsValueCreated || !key.IsSmall);

    internal override void Bake(SKCanvas canvas, in ImageKey key)
    {
        if (key.Scale > 0)
        {
            BakeSliced(canvas, key);
            return;
        }
        canvas.Scale(key.Width / Size.X, key.Height / Size.Y);
        DrawArt(canvas);
    }

    private void BakeSliced(SKCanvas canvas, in ImageKey key)
    {
        int width = Math.Max(3, (int)(Size.X * key.Scale + 0.5f)), height = Math.Max(3, (int)(Size.Y * key.Scale + 0.5f));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Scale(width / Size.X, height / Size.Y);
        DrawArt(surface.Canvas);
        using var whole = surface.Snapshot();
        var border = Border * key.Scale;
        int left = Math.Clamp((int)(border.X + 0.5f), 1, width - 2), top = Math.Clamp((int)(border.Y + 0.5f), 1, height - 2);
        var centre = new SKRectI(left, top, Math.Clamp((int)(width - border.Z + 0.5f), left + 1, width - 1), Math.Clamp((int)(height - border.W + 0.5f), top + 1, height - 1));
        canvas.DrawImageNinePatch(whole, centre, new SKRect(0, 0, key.Width, key.Height), SKFilterMode.Linear, null);
    }

    private void DrawArt(SKCanvas canvas)
    {
        if (_drawing != null) _drawing(canvas);
        else if (_pixels != null) canvas.DrawImage(_pixels, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        else if (_vector?.Value is not { } picture) DrawMissing(canvas);
        else
        {
            canvas.Scale(Size.X / _view.Z, Size.Y / _view.W);
            canvas.Translate(-_view.X, -_view.Y);
            canvas.DrawPicture(picture);
        }
    }

    private SKPicture? Read()
    {
        try
        {
            return VectorArt.Read(XDocument.Load(_file!).Root!);
        }
        catch (Exception e) when (IsDamage(e))
        {
            TellDamage(e);
            return null;
        }
    }

    private static bool IsDamage(Exception e) => e is XmlException or IOException or FormatException;

    private void TellDamage(Exception e) => Log.Error($"[{nameof(Sprite)}.{nameof(Read)}] {Path} can't be read; {e.Message}");

    private void ReadPixels(string file)
    {
        using var data = SKData.Create(file);
        _pixels = SKImage.FromEncodedData(data)?.ToRasterImage(true);
        if (_pixels == null)
        {
            Log.Error($"[{nameof(Sprite)}.{nameof(ReadPixels)}] {Path} is no picture");
            return;
        }
        Size = new Vector2(_pixels.Width, _pixels.Height);
        Pivot = Size / 2;
    }

    private void ReadRoot(string file)
    {
        using var xml = XmlReader.Create(file, new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        xml.MoveToContent();
        float[] view = VectorNumbers.List(xml.GetAttribute("viewBox"));
        float[] size = VectorNumbers.List($"{xml.GetAttribute("width")} {xml.GetAttribute("height")}");
        if (size.Length == 2) Size = new Vector2(size[0], size[1]);
        else if (view.Length == 4) Size = new Vector2(view[2], view[3]);
        _view = view.Length == 4 ? new Vector4(view[0], view[1], view[2], view[3]) : new Vector4(Vector2.Zero, Size.X, Size.Y);
        Pivot = VectorNumbers.List(xml.GetAttribute("data-pivot")) is [var x, var y] ? new Vector2(x, y) : Size / 2;
        if (VectorNumbers.List(xml.GetAttribute("data-border")) is [var left, var top, var right, var bottom]) Border = new Vector4(left, top, right, bottom);
    }

    private void DrawMissing(SKCanvas canvas)
    {
        using var paint = new SKPaint { Color = new SKColor(0xD0, 0x30, 0xC0) };
        canvas.DrawRect(0, 0, Size.X, Size.Y, paint);
        paint.Color = SKColors.White;
        paint.StrokeWidth = Size.X / 8;
        for (int i = -4; i < 4; i++) canvas.DrawLine(i * Size.X / 4, Size.Y, i * Size.X / 4 + Size.X, 0, paint);
    }
}
