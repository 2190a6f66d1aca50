namespace Engine;

/// <summary>
/// Something drawn into its object's rectangle, which a canvas above it shows. The components of one object are drawn
/// in their order, then its children.
/// </summary>
public abstract class Graphic : Component
{
    /// <summary>Tints it; the alpha fades it.</summary>
    [Authored]
    public Colour Colour { get; set; } = Colour.White;

    /// <summary>The pointer stops here instead of going through to what lies behind.</summary>
    [Authored]
    public bool CatchesPointer { get; set; } = true;

    public RectShape Shape => (RectShape)Transform;

    /// <summary>Draws into the area, in design units with y down. Alpha is that of the groups around it.</summary>
    protected internal abstract void Draw(Painter painter, in Rect area, float alpha);

    /// <summary>What it shows needs another size now. Only where that decides a rectangle is anything laid out anew.</summary>
    protected void ContentResized()
    {
        if (LifeStage == LifeStage.Made || Shape.IsSizedByContent) Layout.Invalidate();
    }
}

/// <summary>Cuts off what its children draw outside its rectangle, and what the pointer would hit there.</summary>
public sealed class Mask : Component;

/// <summary>A camera's view, or an image that is no art of the game's.</summary>
public sealed class RawImage : Graphic
{
    /// <summary>Shown while no other texture is set: what this camera sees.</summary>
    [Authored]
    public Camera? Camera { get; set; }

    public Texture? Texture { get; set; }

    /// <summary>Nothing that lies behind its rectangle is seen.</summary>
    internal bool IsSolid => Colour.A >= 1 && (Texture ?? Camera?.View) is CameraView { Camera: { AspectRatio: <= 0, ClearColour.A: >= 1 } };

    protected internal override void Draw(Painter painter, in Rect area, float alpha) =>
        (Texture ?? Camera?.View)?.Draw(painter, area, alpha * Colour.A);
}
