using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// Moves one value of an object at or below the animator. When no track moves it any more, the value returns to
/// where it stood before.
/// </summary>
public sealed class AnimationTrack
{
    private AnimationKey[]? _keys;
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

    /// <summary>
    /// Times in seconds with their values, commas between: "0: 0, 0.2: 1". Values are numbers with spaces between,
    /// a colour or a text. One number serves all axes. A first key after 0 is reached from the value at that moment.
    /// </summary>
    [Authored(Required = true)]
    public string Keys { get; set; } = "";

    /// <summary>How values go from key to key.</summary>
    [Authored]
    public Ease Ease { get; set; }

    /// <summary>Counts from where the value rests: scales, alphas and colours are multiplied, all else is added.</summary>
    [Authored]
    public bool IsRelative { get; set; }

    internal AnimationKey[] KeyList => _keys ??= AnimationKey.ParseAll(Keys);

    /// <summary>The keys' values as the member needs them; an axis that stays as it rests is not a number.</summary>
    internal Vector4[] ValuesFor(AnimatedMember member)
    {
        // The same name is nearly always the same member.
        if (_values is not var (known, values) || known != member) _values = (member, values = Complete(member));
        return values;
    }

    internal float End => KeyList.Length == 0 ? 0 : KeyList[^1].At;

    private Vector4[] Complete(AnimatedMember member)
    {
        float open = !IsRelative ? float.NaN : member.Multiplies ? 1 : 0;
        return Array.ConvertAll(KeyList, key => member.Complete(key, open));
    }
}

internal readonly record struct AnimationKey(float At, Vector4 Value, int Numbers, string Text)
{
    public static AnimationKey[] ParseAll(string text)
    {
        var keys = text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(Parse).ToArray();
        for (int i = 1; i < keys.Length; i++)
            if (keys[i].At < keys[i - 1].At) throw new FormatException($"\"{text}\": the times must rise");
        return keys;
    }

    private static AnimationKey Parse(string text)
    {
        float at = 0;
        int colon = text.IndexOf(':');
        if (colon >= 0)
        {
            if (!TryNumber(text[..colon], out at) || at < 0) throw new FormatException($"\"{text}\" has no time in seconds before its colon");
            text = text[(colon + 1)..].Trim();
        }
        if (Colour.TryParse(text, out var colour)) return new(at, new Vector4(colour.R, colour.G, colour.B, colour.A), 4, text);
        if (bool.TryParse(text, out bool isOn)) return new(at, isOn ? Vector4.One : Vector4.Zero, 1, text);

        var value = Vector4.Zero;
        string[] numbers = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (int i = 0; i < numbers.Length; i++)
        {
            if (i == 4 || !TryNumber(numbers[i], out float number)) return new(at, default, 0, text);
            value[i] = number;
        }
        return new(at, value, numbers.Length, text);
    }

    private static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
