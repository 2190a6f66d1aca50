using System.Numerics;
using System.Xml.Linq;

namespace Engine.Figures;

/// <summary>A movement of a rig. Times are in seconds.</summary>
public sealed class FigureClip
{
    /// <summary>A clip in which the figure stands still.</summary>
    internal static readonly FigureClip None = new(new XElement("Clip", new XAttribute("name", "")), static _ => 0);

    private readonly Motion[] _motions;
    private readonly Vector2 _shut;
    private readonly float _speed = 1;

    internal FigureClip(XElement element, Func<string, int> bone)
    {
        Name = FigureXml.Text(element, "name");
        Length = VectorNumbers.One(element, "length", 1);
        Loops = (bool?)element.Attribute("loops") ?? false;
        float[] shut = VectorNumbers.List((string?)element.Attribute("shut"));
        if (shut.Length == 2) _shut = new Vector2(shut[0], shut[1]);
        _motions = [.. element.Elements("Bone").Select(b => new Motion(
            bone(FigureXml.Text(b, "name")), Keys(b, "turn"), Keys(b, "move"), Keys(b, "size"), Enum.Parse<Ease>((string?)b.Attribute("ease") ?? nameof(Ease.InOut))))];
    }

    /// <summary>Creates a clip with the movement of another one, but faster or slower.</summary>
    internal FigureClip(string name, float length, FigureClip like)
    {
        (Name, Length, Loops) = (name, length, like.Loops);
        (_motions, _shut, _speed) = (like._motions, like._shut, like.Length / length);
    }

    public string Name { get; }

    public float Length { get; }

    public bool Loops { get; }

    internal bool HasShutEyes(float seconds) => seconds * _speed >= _shut.X && seconds * _speed < _shut.Y;

    /// <summary>Sets the turn (degrees, clockwise), shift and size of each bone that the clip moves.</summary>
    internal void Pose(float seconds, Span<BonePose> bones)
    {
        seconds *= _speed;
        foreach (var motion in _motions)
        {
            var shift = At(motion.Move, seconds, motion.Ease, Vector4.Zero);
            var size = At(motion.Size, seconds, motion.Ease, Vector4.One);
            bones[motion.Bone] = new BonePose(At(motion.Turn, seconds, motion.Ease, Vector4.Zero).X, new Vector2(shift.X, shift.Y), new Vector2(size.X, size.Y));
        }
    }

    private static AnimationKey[] Keys(XElement bone, string attribute) => AnimationKeys.Parse((string?)bone.Attribute(attribute) ?? "").List;

    private static Vector4 At(AnimationKey[] keys, float seconds, Ease ease, Vector4 otherwise)
    {
        if (keys.Length == 0) return otherwise;
        int next = Array.FindIndex(keys, k => k.At > seconds);
        if (next < 0) return keys[^1].Value;
        // Before its first key, the bone moves there from its position at rest.
        var (at, value) = next == 0 ? (0, otherwise) : (keys[next - 1].At, keys[next - 1].Value);
        return Vector4.Lerp(value, keys[next].Value, ease.Apply((seconds - at) / (keys[next].At - at)));
    }

    private sealed record Motion(int Bone, AnimationKey[] Turn, AnimationKey[] Move, AnimationKey[] Size, Ease Ease);
}

internal readonly record struct BonePose(float Turn, Vector2 Shift, Vector2 Size)
{
    public static readonly BonePose Rest = new(0, Vector2.Zero, Vector2.One);
}
