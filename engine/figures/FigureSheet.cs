using System.Collections.Concurrent;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>
/// An animated character, put together from the files in "content/figures", where each character has a file of its name. A missing or
/// broken one is shown as a plain box and reported once.
/// </summary>
public sealed class FigureSheet
{
    public const int PosesPerSecond = 15;

    /// <summary>The clip for still pictures and portraits. It also replaces clips that a figure's rig doesn't have.</summary>
    public const string Rest = "Idle";

    private const string StillFolder = "figures/", PortraitFolder = "portraits/";

    /// <summary>
    /// Side of all portraits in design pixels. Because it is the same for every figure, a portrait can be laid out before its figure is read.
    /// </summary>
    private const float PortraitSide = 184;

    /// <summary>Corner radius of a portrait in design pixels. It matches the cells that show portraits.</summary>
    private const float CornerRadius = 0.13f * PortraitSide;

    /// <summary>
    /// Scale up to which a figure is drawn with full line width. Larger figures get thinner lines, so that these are 3 to 6 pixels wide.
    /// </summary>
    private const float LargestFullPen = 1.25f;

    private static readonly ConcurrentDictionary<string, FigureSheet> Known = new(StringComparer.Ordinal);
    private static readonly ConcurrentDictionary<string, FigureRig> Rigs = new(StringComparer.Ordinal);

    private readonly FigureRig? _rig;
    private readonly string[] _parts = [];
    private readonly FigureTones _tones = new(new Dictionary<string, Colour>());
    private readonly ConcurrentDictionary<float, FigureArt> _art = [];
    private readonly SKRect _face;

    static FigureSheet() => World.Resetting += static () =>
    {
        Known.Clear();
        Rigs.Clear();
    };

    private FigureSheet(string id)
    {
        Id = id;
        try
        {
            var file = FigureXml.Load(FigureXml.PathOf(id + ".xml"));
            var rig = RigOf(FigureXml.Text(file, "rig"));
            Scale = VectorNumbers.One(file, "scale", 1);
            _parts = FigureXml.Text(file, "parts").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            _tones = new FigureTones(ColoursOf(file));
            _rig = rig;
            var art = ArtFor(1);
            RestArea = SKRectI.Ceiling(art.Bounds(art.Pose(rig.Clips[Rest], 0)), true);
            _face = VectorNumbers.List((string?)file.Attribute("face")) is [var x, var y, var side] ? SKRect.Create(x, y, side, side) : FaceBelow(RestArea.Top);
        }
        catch (Exception e) when (e is XmlException or IOException or FormatException)
        {
            _rig = null;
            Log.Error($"[{nameof(FigureSheet)}.{nameof(Find)}] {id} can't be read; {e.Message}");
        }
    }

    public string Id { get; }

    /// <summary>Area that the figure covers at rest, around the point where it stands, in units of its drawing.</summary>
    public SKRect RestArea { get; } = new(-30, -120, 30, 0);

    public bool IsMissing => _rig == null;

    /// <summary>Design pixels per unit of the figure's drawing. A hero is about 180 units high.</summary>
    public float Scale { get; } = 1;

    public IReadOnlyCollection<FigureClip> Clips => _rig == null ? [] : _rig.Clips.Values;

    public static FigureSheet Find(string id) => Known.GetOrAdd(id, static id => new FigureSheet(id));

    /// <summary>Returns whether the sprite shows a whole figure at rest.</summary>
    public static bool IsStill(Sprite sprite) => sprite.Path.StartsWith(StillFolder, StringComparison.Ordinal);

    /// <summary>Returns the figure that the sprite "figures/ID" shows at rest.</summary>
    public static FigureSheet Find(Sprite still) => Find(IdOf(still.Path));

    /// <summary>
    /// Draws the figure at a moment of a clip. If the pose has to be drawn first, the figure keeps its last pose for a moment.
    /// </summary>
    /// <param name="painter">Where to draw.</param>
    /// <param name="seen">The pose that this figure shows. Each visible figure needs its own.</param>
    /// <param name="clip">Name of the clip. A clip that doesn't loop stays at its end.</param>
    /// <param name="seconds">Time since the clip began.</param>
    /// <param name="at">Where the figure stands.</param>
    /// <param name="scale">Size of the figure; 1 is as large as in battle.</param>
    /// <param name="isMirrored">Whether the figure looks to the other side.</param>
    /// <param name="tint">Tint, as in <see cref="Painter.DrawSprite"/>.</param>
    /// <param name="flash">Flash, as in <see cref="Painter.DrawSprite"/>.</param>
    public void Draw(Painter painter, SeenPose seen, string clip, float seconds, Vector2 at, float scale = 1, bool isMirrored = false, Colour? tint = null, Colour flash = default)
    {
        var key = KeyOf(clip, seconds, painter.Scale * scale, isMirrored);
        if ((painter.BakesAtOnce ? FigureFrames.Find(key) : FigureFrames.FindSoon(key, seen)) is not { } frame) return;
        // The image may be of another size or direction, because the window is being resized or the fighter turns round for the first time.
        // It is then stretched or mirrored.
        float stretch = key.Scale / frame.Key.Scale;
        painter.Push(new Matrix3x2(isMirrored == frame.Key.IsMirrored ? stretch : -stretch, 0, 0, stretch, at.X, at.Y));
        painter.DrawImage(frame.Image, -new Vector2(frame.OriginX, frame.OriginY) / painter.Scale, tint, flash);
        painter.Pop();
    }

    /// <summary>
    /// Returns the image of the figure at a moment of a clip. There are 15 poses a second, each of which is drawn once and then kept for a
    /// while. <paramref name="pixelScale"/> is the number of device pixels per design pixel.
    /// </summary>
    public FigureFrame Frame(string clip, float seconds, float pixelScale, bool isMirrored = false) => FigureFrames.Find(KeyOf(clip, seconds, pixelScale, isMirrored));

    private FrameKey KeyOf(string clip, float seconds, float pixelScale, bool isMirrored)
    {
        var movement = ClipOf(clip);
        int pose = NearestPose(Math.Max(0, seconds)), last = NearestPose(movement.Length);
        pose = movement.Loops ? pose % Math.Max(1, last) : Math.Min(pose, last);
        return new FrameKey(this, movement, pose, pixelScale, isMirrored);
    }

    /// <summary>Returns the clip of that name, or the clip at rest if the figure's rig has none.</summary>
    public FigureClip ClipOf(string name) => _rig == null ? FigureClip.None : _rig.Clips.GetValueOrDefault(name) ?? _rig.Clips[Rest];

    /// <summary>
    /// Creates the sprites "figures/ID", the whole figure at rest with its pivot where it stands, and "portraits/ID", the face in a square
    /// with round corners. Returns null for any other path. The figure is read when it is first measured at rest, or when its portrait is first
    /// drawn.
    /// </summary>
    internal static Sprite? SpriteOf(string path)
    {
        bool isStill = path.StartsWith(StillFolder, StringComparison.Ordinal);
        if (!isStill && !path.StartsWith(PortraitFolder, StringComparison.Ordinal)) return null;
        string id = IdOf(path);
        if (!File.Exists(FigureXml.PathOf(id + ".xml"))) return null;
        return isStill ? new Sprite(path, () => Find(id).RestArea, canvas => Find(id).DrawRest(canvas))
            : new Sprite(path, static () => SKRect.Create(-PortraitSide / 2, -PortraitSide / 2, PortraitSide, PortraitSide), canvas => Find(id).DrawFace(canvas));
    }

    internal FigureFrame Bake(in FrameKey key)
    {
        float scale = Scale * key.Scale;
        if (_rig == null)
        {
            var box = BakedImage.Bake((int)(60 * scale) + 1, (int)(120 * scale) + 1, static canvas => canvas.Clear(new SKColor(0xD0, 0x30, 0xC0)));
            return new FigureFrame(box, (int)(30 * scale), (int)(120 * scale)) { Key = key };
        }

        float seconds = Math.Min((float)key.Pose / PosesPerSecond, key.Clip.Length);
        var art = ArtFor(scale);
        var bones = art.Pose(key.Clip, seconds);
        var toPixels = SKMatrix.CreateScale(key.IsMirrored ? -scale : scale, scale);
        var area = SKRectI.Ceiling(toPixels.MapRect(art.Bounds(bones)), true);
        bool hasShutEyes = key.Clip.HasShutEyes(seconds);
        var image = BakedImage.Bake(Math.Max(1, area.Width), Math.Max(1, area.Height), canvas =>
        {
            canvas.Translate(-area.Left, -area.Top);
            canvas.Concat(toPixels);
            art.Draw(canvas, bones, hasShutEyes);
        }, isPacked: true);
        return new FigureFrame(image, -area.Left, -area.Top) { Key = key };
    }

    /// <summary>Returns the square for a portrait, from the chest to the top of the hat. Feathers and antlers may be cut off.</summary>
    private static SKRect FaceBelow(float top)
    {
        const float chest = -42, centre = 9, least = 164, most = 204;
        float side = Math.Clamp(chest - top + 4, least, most);
        return SKRect.Create(centre - side / 2, chest - side, side, side);
    }

    private static int NearestPose(float seconds) => (int)(seconds * PosesPerSecond + 0.5f);

    private static FigureRig RigOf(string name) => Rigs.GetOrAdd(name, static name => new FigureRig(FigureXml.Load(FigureXml.PathOf($"rigs/{name}.xml"))));

    /// <summary>Reads all attributes that hold a colour. Sleeves have the colour of the cloth unless the file gives another one.</summary>
    private static Dictionary<string, Colour> ColoursOf(XElement file)
    {
        var colours = new Dictionary<string, Colour>(StringComparer.Ordinal);
        foreach (var attribute in file.Attributes())
            if (Palette.TryFind(attribute.Value, out var colour)) colours[attribute.Name.LocalName] = colour;
        if (colours.TryGetValue("cloth", out var cloth)) colours.TryAdd("sleeve", cloth);
        return colours;
    }

    private static string IdOf(string path) => path[(path.IndexOf('/', StringComparison.Ordinal) + 1)..];

    private void DrawRest(SKCanvas canvas)
    {
        canvas.Translate(-RestArea.Left, -RestArea.Top);
        DrawStanding(canvas);
    }

    private void DrawFace(SKCanvas canvas)
    {
        using var square = new SKRoundRect(SKRect.Create(PortraitSide, PortraitSide), CornerRadius);
        canvas.ClipRoundRect(square, antialias: true);
        if (_rig != null)
        {
            canvas.Scale(PortraitSide / _face.Width);
            canvas.Translate(-_face.Left, -_face.Top);
        }
        DrawStanding(canvas);
    }

    private void DrawStanding(SKCanvas canvas)
    {
        if (_rig == null)
        {
            canvas.Clear(new SKColor(0xD0, 0x30, 0xC0));
            return;
        }
        var art = ArtFor(canvas.TotalMatrix.ScaleX);
        art.Draw(canvas, art.Pose(_rig.Clips[Rest], 0), false);
    }

    private FigureArt ArtFor(float scale)
    {
        // The line width is rounded to a few steps, because each one needs its own set of drawings.
        float pen = scale <= LargestFullPen ? 1 : MathF.Max(0.2f, MathF.Round(LargestFullPen / scale * 10) / 10);
        return _art.GetOrAdd(pen, static (pen, sheet) => new FigureArt(sheet._rig!, sheet._parts, sheet._tones, pen), this);
    }
}
