using System.Xml.Linq;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>The drawings of one figure in its own colours, one for each layer of the rig, and how they are put together.</summary>
internal sealed class FigureArt
{
    private readonly FigureRig _rig;
    private readonly Layer[] _layers;
    private readonly Dictionary<int, SKPoint> _pivots = [];

    /// <summary>
    /// Reads the parts, which are paths below "content/figures/parts". <paramref name="pen"/> scales the ink lines; 1 suits figures as
    /// large as in battle.
    /// </summary>
    public FigureArt(FigureRig rig, IEnumerable<string> parts, FigureTones tones, float pen)
    {
        _rig = rig;
        var found = new List<Layer>();
        foreach (string part in parts)
        {
            foreach (var group in FigureXml.Load(FigureXml.PathOf($"parts/{part}.svg")).Elements())
            {
                string name = FigureXml.Text(group, "id");
                bool isRim = name.EndsWith("-rim", StringComparison.Ordinal);
                int index = rig.Layers.FindIndex(l => l.Name.AsSpan().SequenceEqual(isRim ? name.AsSpan()[..^4] : name));
                if (index < 0) throw new FormatException($"{part}: the rig has no layer \"{name}\"");
                if (VectorNumbers.List((string?)group.Attribute("data-pivot")) is [var x, var y]) _pivots[rig.Layers[index].Bone] = new SKPoint(x, y);
                found.Add(new Layer(index, isRim, Record(tones.Paint(group, pen))));
            }
        }
        // The wide outlines lie behind the whole figure.
        _layers = [.. found.OrderBy(static l => !l.IsRim).ThenBy(static l => l.Index)];
    }

    public SKMatrix[] Pose(FigureClip clip, float seconds) => _rig.Pose(clip, seconds, _pivots);

    /// <summary>Returns the area that the figure covers in this pose, in its own units.</summary>
    public SKRect Bounds(SKMatrix[] bones)
    {
        var bounds = SKRect.Empty;
        foreach (var layer in _layers)
        {
            if (layer.Picture.CullRect.IsEmpty) continue;
            var area = bones[_rig.Layers[layer.Index].Bone].MapRect(layer.Picture.CullRect);
            bounds = bounds.IsEmpty ? area : SKRect.Union(bounds, area);
        }
        return bounds;
    }

    public void Draw(SKCanvas canvas, SKMatrix[] bones, bool hasShutEyes)
    {
        foreach (var layer in _layers)
        {
            var (_, bone, eyes) = _rig.Layers[layer.Index];
            if (eyes == (hasShutEyes ? "open" : "shut")) continue;
            canvas.Save();
            canvas.Concat(bones[bone]);
            canvas.DrawPicture(layer.Picture);
            canvas.Restore();
        }
    }

    /// <summary>
    /// Draws a layer into a picture. It is recorded twice, because only the second recorder measures the area that the picture covers.
    /// </summary>
    private static SKPicture Record(XElement group)
    {
        using var picture = VectorArt.Read(group);
        using var recorder = new SKPictureRecorder();
        picture.Playback(recorder.BeginRecording(picture.CullRect, true));
        return recorder.EndRecording();
    }

    private sealed record Layer(int Index, bool IsRim, SKPicture Picture);
}
