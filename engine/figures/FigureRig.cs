using System.Xml.Linq;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>
/// The bones, the order of the layers and the clips that a kind of figure shares, from "content/figures/rigs". A bone turns about its pivot
/// and moves all bones that name it as their parent.
/// </summary>
internal sealed class FigureRig
{
    private readonly List<(string Name, int Parent, SKPoint Pivot)> _bones = [];

    public FigureRig(XElement element)
    {
        foreach (var bone in element.Elements("Bone"))
        {
            float[] pivot = VectorNumbers.List(FigureXml.Text(bone, "pivot"));
            _bones.Add((FigureXml.Text(bone, "name"), (string?)bone.Attribute("parent") is { } parent ? BoneOf(parent) : -1, new SKPoint(pivot[0], pivot[1])));
        }
        foreach (var layer in element.Elements("Layer")) Layers.Add((FigureXml.Text(layer, "name"), BoneOf(FigureXml.Text(layer, "bone")), (string?)layer.Attribute("eyes")));
        foreach (var clip in element.Elements("Clip"))
        {
            string name = FigureXml.Text(clip, "name");
            string? like = (string?)clip.Attribute("like");
            if (like == null) Clips[name] = new FigureClip(clip, BoneOf);
            else if (Clips.TryGetValue(like, out var other)) Clips[name] = new FigureClip(name, VectorNumbers.One(clip, "length", other.Length), other);
            else throw new FormatException($"the rig has no clip \"{like}\" so far");
        }
    }

    /// <summary>The layers from back to front. Eyes is "open" or "shut" for layers that are visible only while the eyes are.</summary>
    public List<(string Name, int Bone, string? Eyes)> Layers { get; } = [];

    public Dictionary<string, FigureClip> Clips { get; } = new(StringComparer.Ordinal);

    /// <summary>
    /// Returns the transform of each bone at a moment of a clip, in the figure's own units. The figure's own pivots replace those of the
    /// rig.
    /// </summary>
    public SKMatrix[] Pose(FigureClip clip, float seconds, IReadOnlyDictionary<int, SKPoint> pivots)
    {
        Span<BonePose> poses = stackalloc BonePose[_bones.Count];
        poses.Fill(BonePose.Rest);
        clip.Pose(seconds, poses);
        var matrices = new SKMatrix[_bones.Count];
        for (int i = 0; i < matrices.Length; i++)
        {
            var (_, parent, pivot) = _bones[i];
            if (pivots.TryGetValue(i, out var own)) pivot = own;
            var (turn, shift, size) = poses[i];
            var matrix = SKMatrix.CreateTranslation(pivot.X + shift.X, pivot.Y + shift.Y)
                .PreConcat(SKMatrix.CreateRotationDegrees(turn)).PreConcat(SKMatrix.CreateScale(size.X, size.Y)).PreConcat(SKMatrix.CreateTranslation(-pivot.X, -pivot.Y));
            matrices[i] = parent < 0 ? matrix : matrices[parent].PreConcat(matrix);
        }
        return matrices;
    }

    private int BoneOf(string name) =>
        _bones.FindIndex(b => b.Name == name) is >= 0 and var index ? index : throw new FormatException($"the rig has no bone \"{name}\" so far");
}
