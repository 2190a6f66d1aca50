using System.Numerics;

namespace Engine;

/// <summary>
/// Hangs its rectangle elsewhere while the canvas is wide: parts of a page that stand below each other on a phone stand
/// side by side there. The canvas says from which width on, with "mostWidth" or "wideFrom".
/// </summary>
public sealed class WhenWide : Component
{
    private RectShape? _narrow;
    private Vector3 _narrowScale;
    private bool _isWide;

    /// <summary>
    /// The place there, in an object's own words: "anchor: left stretch; size: 1040 0; margin: 20 344 0 40". What is left
    /// out is not taken over, but for the scale.
    /// </summary>
    [Authored(Required = true)]
    public ShapeWords? Shape { get; set; }

    // Lists measure themselves when they are created, so their place has to be right by then.
    protected override void OnCreate() => Follow();

    protected override void OnEnable() => Follow();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        bool isWide = Owner.GetAbove<Canvas>()?.Top.IsWide == true;
        if (isWide == _isWide) return;
        _isWide = isWide;
        var shape = (RectShape)Transform;
        if (isWide) (_narrow, _narrowScale) = (shape.CopyPlace(), shape.Scale);
        shape.TakePlace(isWide ? Shape!.Shape : _narrow!);
        if (Shape!.Scale is { } scale) shape.Scale = isWide ? new Vector3(scale, scale, 1) : _narrowScale;
    }
}

/// <summary>A rectangle's place, written as one text: the attributes of an object, each with a colon, and semicolons between them.</summary>
public sealed class ShapeWords
{
    internal RectShape Shape { get; private init; } = new();

    internal bool HasSize { get; private init; }

    internal float? Scale { get; private init; }

    public static ShapeWords Parse(string text)
    {
        var words = new Dictionary<string, string>();
        foreach (string part in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (part.Split(':', 2, StringSplitOptions.TrimEntries) is not [var name, var value] || name is not ("anchor" or "pivot" or "size" or "offset" or "margin" or "scale"))
                throw new FormatException($"\"{part}\" is no place: \"anchor: top; size: 100 40\" expected");
            words[name] = value;
        }
        float? scale = words.Remove("scale", out string? number) ? ShapeText.Numbers(number) is [var factor] ? factor : throw new FormatException($"\"{number}\" is no scale: one number expected") : null;
        return new ShapeWords { Shape = ShapeText.Read(words.GetValueOrDefault), HasSize = words.ContainsKey("size"), Scale = scale };
    }
}
