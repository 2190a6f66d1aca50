namespace Stellan.DataBind;

/// <summary>Colours an image.</summary>
public sealed class ImageColorSetter : AbstractSetter
{
    /// <summary>The image on the same object when left out.</summary>
    [Authored] public Image? reference;

    protected override void OnReset() => reference ??= Get<Image>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference != null && to is Colour colour) reference.Colour = colour;
    }
}

/// <summary>Colours a text.</summary>
public sealed class TextColorSetter : AbstractSetter
{
    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? reference;

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference != null && to is Colour colour) reference.Colour = colour;
    }
}

/// <summary>Gives an image its picture; null clears it.</summary>
public sealed class ImageSpriteSetter : AbstractSetter
{
    /// <summary>The image on the same object when left out.</summary>
    [Authored] public Image? reference;

    protected override void OnReset() => reference ??= Get<Image>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference != null && to is null or Sprite) reference.Sprite = (Sprite?)to;
    }
}

/// <summary>Shows what a camera sees or a picture from elsewhere; null clears it.</summary>
public sealed class RawImageSpriteSetter : AbstractSetter
{
    /// <summary>The raw image on the same object when left out.</summary>
    [Authored] public RawImage? reference;

    protected override void OnReset() => reference ??= Get<RawImage>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (reference == null || to is not (null or Camera or Texture)) return;
        (reference.Camera, reference.Texture) = (to as Camera, to as Texture);
    }
}

/// <summary>Places a rectangle at a point given in parts of its canvas. Values that come before its start are ignored.</summary>
public sealed class RectPositionSetter : AbstractSetter
{
    /// <summary>The own rectangle when left out.</summary>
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
