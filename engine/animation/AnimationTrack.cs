using System.Numerics;

namespace Engine;

/// <summary>
/// Moves one value of an object at or below the animator. When no track moves it any more, the value returns to
/// where it stood before.
/// </summary>
public sealed class AnimationTrack
{
    private (AnimatedMember Member, Vector4[] Values)? _values;

    /// <summary>The object's path below the animator's; left out, its own. An object that isn't there is passed over.</summary>
    [Authored]
    public string Target { get; set; } = "";

    /// <summary>
    /// A property of the object, its transform or the first component that has it ("ActiveSelf", "Position",
    /// "Rotation" in degrees, "Alpha", "Sprite"), or "Component.Property".
    /// </summary>
    [Authored(Required = true)]
    public string Member { get; set; } = "";

    /// <summary>Seconds and values: "0: 0, 0.2: 1". A first key after 0 is reached from the value at that moment.</summary>
    [Authored(Required = true)]
    public AnimationKeys Keys { get; set; } = AnimationKeys.None;

    /// <summary>How each value gets to the next.</summary>
    [Authored]
    public Ease Ease { get; set; }

    /// <summary>Counts from where the value rests: scales, alphas and colours are multiplied, all else is added.</summary>
    [Authored]
    public bool IsRelative { get; set; }

    /// <summary>The keys' values as the member needs them; an axis that stays as it rests is not a number.</summary>
    internal Vector4[] ValuesFor(AnimatedMember member)
    {
        // The same name is nearly always the same member.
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
