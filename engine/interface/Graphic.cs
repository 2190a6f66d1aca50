namespace Engine;

/// <summary>
/// Something drawn into its object's rectangle, which a canvas above it shows. The components of one object are drawn
/// in their order, then its children.
/// </summary>
public abstract class Graphic : Component
{
    private Colour _colour = Colour.White;

    /// <summary>Tints it; the alpha fades it.</summary>
    [Authored]
    public Colour Colour
    {
        get => _colour;
        set => _colour = value;
    }

    /// <summary>The pointer stops here instead of going through to what lies behind.</summary>
    [Authored]
    public bool CatchesPointer { get; set; } = true;

    public RectShape Shape => (RectShape)Transform;

    /// <summary>Draws into the area, in design units with y down. Alpha is that of the groups around it.</summary>
    protected internal abstract void Draw(Painter painter, in Rect area, float alpha);
}

/// <summary>Cuts off what its children draw outside its rectangle, and what the pointer would hit there.</summary>
public sealed class Mask : Component;

/// <summary>What a camera sees.</summary>
public sealed class CameraPicture : Graphic
{
    /// <summary>The camera whose view is shown.</summary>
    [Authored]
    public Camera? Camera { get; set; }

    /// <summary>Shown when no camera is set here: a view handed on by code.</summary>
    public CameraView? View { get; set; }

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        if ((Camera?.View ?? View) is not { } view) return;
        bool fades = alpha * Colour.A < 1;
        if (fades) painter.PushOpacity(alpha * Colour.A);
        painter.DrawView(view, area);
        if (fades) painter.Pop();
    }
}
