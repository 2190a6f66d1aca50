using System.Numerics;

namespace Engine;

/// <summary>
/// Moves one value of an object at or below the animator. When no track moves it any more, the value returns to
/// where it stood before.
/// </summary>
public sealed class AnimationTrack
{
    private (AnimatedMember Member, Vector4[] Values)? _values;

    /// <summary>
    /// Path of the moved object below the animator's object; when left out, the animator's object itself. A track without an existing
    /// object is ignored.
    /// </summary>
    [Authored]
    public string Target { get; set; } = "";

    /// <summary>
    /// Name of the property that moves. It belongs to the object, its transform or the first component that has it ("ActiveSelf",
    /// "Position", "Rotation" in degrees, "Alpha", "Sprite"), or to a certain component: "Component.Property".
    /// </summary>
    [Authored(Required = true)]
    public string Member { get; set; } = "";

    /// <summary>
    /// Times in seconds with their values: "0: 0, 0.2: 1". If the first key is later than 0, the value moves there from where it stands
    /// when the clip begins.
    /// </summary>
    [Authored(Required = true)]
    public AnimationKeys Keys { get; set; } = AnimationKeys.None;

    /// <summary>Easing from each key to the next.</summary>
    [Authored]
    public Ease Ease { get; set; }

    /// <summary>
    /// Whether the keys are relative to the resting value: scales, alphas and colours are multiplied with it, all other values are added to
    /// it.
    /// </summary>
    [Authored]
    public bool IsRelative { get; set; }

    /// <summary>
    /// Returns the keys' values with a number for each axis of the member. In a track that isn't relative, NaN marks an axis that keeps its
    /// resting value.
    /// </summary>
    internal Vector4[] ValuesFor(AnimatedMember member)
    {
        // One cached member is enough: all animators that share the track nearly always move the same one.
        if (_values is not var (known, values) || known != member) _values = (member, values = Complete(member));
        return values;
    }

    internal float End => Keys.End;

    private Vector4[] Complete(AnimatedMember member)
    {
        float open = !IsRelative ? float.NaN : member.Multiplies ? 1 : 0;
        return Array.ConvertAll(Keys.List, key => member.Complete(key, open));
    }
}
