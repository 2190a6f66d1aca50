namespace Stellan.DataBind;

/// <summary>Sets the colour of an image to a bound colour.</summary>
public sealed class ImageColorSetter : AbstractSetter
{
    /// <summary>The image; the one on the same object if left out.</summary>
    [Authored] public Image? reference;

    protected override void OnReset() => reference ??= Get<Image>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference != null && to is Colour colour) reference.Colour = colour;
    }
}

/// <summary>Sets the colour of a text to a bound colour.</summary>
public sealed class TextColorSetter : AbstractSetter
{
    /// <summary>The label; the one on the same object if left out.</summary>
    [Authored] public Label? reference;

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference != null && to is Colour colour) reference.Colour = colour;
    }
}

/// <summary>Sets the sprite of an image to a bound sprite; null removes it.</summary>
public sealed class ImageSpriteSetter : AbstractSetter
{
    /// <summary>The image; the one on the same object if left out.</summary>
    [Authored] public Image? reference;

    protected override void OnReset() => reference ??= Get<Image>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference != null && to is null or Sprite) reference.Sprite = (Sprite?)to;
    }
}

/// <summary>Shows a camera's view or a texture in a raw image; null removes it.</summary>
public sealed class RawImageSpriteSetter : AbstractSetter
{
    /// <summary>The raw image; the one on the same object if left out.</summary>
    [Authored] public RawImage? reference;

    protected override void OnReset() => reference ??= Get<RawImage>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference == null || to is not (null or Camera or Texture)) return;
        (reference.Camera, reference.Texture) = (to as Camera, to as Texture);
    }
}

/// <summary>
/// Moves a rectangle to a bound point, given as a fraction of its canvas's size. Values that are set before the component's start are
/// ignored.
/// </summary>
public sealed class RectPositionSetter : AbstractSetter
{
    /// <summary>The rectangle; the object's own one if left out.</summary>
    [Authored] public RectShape? reference;

    private RectShape? _root;

    protected override void OnReset() => reference ??= Transform as RectShape;

    protected override void OnStart() => _root = reference?.Owner.GetAbove<Canvas>()?.Transform as RectShape;

    protected override void OnValueChanged(object? from, object? to)
    {
        if (_root == null || to is not Vector2 point) return;
        var size = new Vector2(_root.Rect.Width, _root.Rect.Height);
        reference!.Offset = point * size - size / 2;
    }
}
