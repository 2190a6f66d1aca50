namespace Engine;

/// <summary>
/// Base class of everything that is drawn into its object's rectangle, below a canvas. The components of one object are drawn in their
/// order, then its children.
/// </summary>
public abstract class Graphic : Component
{
    /// <summary>Tint of the graphic; its alpha is the opacity.</summary>
    [Authored]
    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Whether the pointer is caught here instead of reaching what lies behind.</summary>
    [Authored]
    public bool CatchesPointer { get; set; } = true;

    public RectShape Shape => (RectShape)Transform;

    /// <summary>
    /// Draws into the area, in design units with y pointing down. <paramref name="alpha"/> is the opacity of the groups around the object.
    /// </summary>
    protected internal abstract void Draw(Painter painter, in Rect area, float alpha);

    /// <summary>Called when the content needs another size. The layout is only updated if a rectangle depends on that size.</summary>
    protected void ContentResized()
    {
        if (LifeStage == LifeStage.Made || Shape.IsSizedByContent) Layout.Invalidate();
    }
}

/// <summary>Cuts off everything that its children draw outside its rectangle, and doesn't let the pointer reach them there.</summary>
public sealed class Mask : Component;

/// <summary>Shows a camera's view, or an image that isn't part of the game's art.</summary>
public sealed class RawImage : Graphic
{
    /// <summary>Camera whose view is shown while no other texture is set.</summary>
    [Authored]
    public Camera? Camera { get; set; }

    public Texture? Texture { get; set; }

    /// <summary>Whether the image hides everything behind its rectangle.</summary>
    internal bool IsSolid => Colour.A >= 1 && (Texture ?? Camera?.View) is CameraView { Camera: { AspectRatio: <= 0, ClearColour.A: >= 1 } };

    protected internal override void Draw(Painter painter, in Rect area, float alpha) =>
        (Texture ?? Camera?.View)?.Draw(painter, area, alpha * Colour.A);
}
