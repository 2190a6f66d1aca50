using System.Numerics;

namespace Engine;

/// <summary>
/// Places its object differently while the canvas is wide, so that parts of a page that are below each other on a phone can be side by
/// side. The canvas counts as wide from a certain width on, given by its "mostWidth" or "wideFrom".
/// </summary>
public sealed class WhenWide : Component
{
    private RectShape? _narrow;
    private Vector3 _narrowScale;
    private bool _isWide;

    /// <summary>
    /// Place of the object while the canvas is wide, written with the attributes of an object: "anchor: left stretch; size: 1040 0; margin:
    /// 20 344 0 40". Attributes that are left out have their defaults; only the scale stays as it was.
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

/// <summary>A rectangle's place, written as one text: the attributes of an object, each with a colon, separated by semicolons.</summary>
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
        float? scale = null;
        if (words.Remove("scale", out string? number))
            scale = ShapeText.Numbers(number) is [var factor] ? factor : throw new FormatException($"\"{number}\" is no scale: one number expected");
        return new ShapeWords { Shape = ShapeText.Read(words.GetValueOrDefault), HasSize = words.ContainsKey("size"), Scale = scale };
    }
}
