/*
 * Parses the text of a track's keys into an array in order of time, which playback walks from the
 * front. AnimationKeys splits the text and checks the order; AnimationKey reads one time and
 * value, trying a colour, then true or false, then numbers, and otherwise keeps plain text with a
 * Numbers count of 0.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// Keys of an animation track: times in seconds with their values, separated by commas ("0: 0, 0.2: 1"). A value without a time is at 0.
/// Values are numbers separated by spaces, a colour, true, false or a text. A single number applies to all axes.
/// </summary>
public sealed class AnimationKeys
{
    public static readonly AnimationKeys None = new("", []);

    private readonly string _text;

    private AnimationKeys(string text, AnimationKey[] list) => (_text, List) = (text, list);

    internal AnimationKey[] List { get; }

    /// <summary>
    /// Parse refuses falling times, so the last key is also the latest.
    /// </summary>
    internal float End => List.Length == 0 ? 0 : List[^1].At;

    public static implicit operator AnimationKeys(string text) => Parse(text);

    public static AnimationKeys Parse(string text)
    {
        var keys = text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(AnimationKey.Parse).ToArray();
        // Equal times pass: "0: 1, 0: 2" is valid, while "1: 0, 0.5: 1" throws.
        for (int i = 1; i < keys.Length; i++)
            if (keys[i].At < keys[i - 1].At) throw new FormatException($"\"{text}\": the times must rise");
        return new AnimationKeys(text, keys);
    }

    public override string ToString() => _text;
}

internal readonly record struct AnimationKey(float At, Vector4 Value, int Numbers, string Text)
{
    public static AnimationKey Parse(string text)
    {
        float at = 0;
        int colon = text.IndexOf(':');
        if (colon >= 0)
        {
            if (!TryNumber(text[..colon], out at) || at < 0) throw new FormatException($"\"{text}\" has no time in seconds before its colon");
            text = text[(colon + 1)..].Trim();
        }
        if (Palette.TryFind(text, out var colour)) return new(at, new Vector4(colour.R, colour.G, colour.B, colour.A), 4, text);
        if (bool.TryParse(text, out bool isOn)) return new(at, isOn ? Vector4.One : Vector4.Zero, 1, text);

        var value = Vector4.Zero;
        string[] numbers = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (int i = 0; i < numbers.Length; i++)
        {
            // A fifth part or one that isn't a number turns the whole value into text, and the
            // check for 4 also keeps the index within the vector. "1 2" gives (1, 2, 0, 0) with
            // Numbers 2; "1 x" gives a zero vector with Numbers 0.
            if (i == 4 || !TryNumber(numbers[i], out float number)) return new(at, default, 0, text);
            value[i] = number;
        }
        return new(at, value, numbers.Length, text);
    }

    /// <summary>
    /// The invariant culture reads "0.5" alike whatever the system's language.
    /// </summary>
    private static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
