using System.Numerics;

namespace Engine;

/// <summary>What a camera sees, as a texture for the interface. It is drawn directly into its place, never stored.</summary>
public sealed class CameraView : Texture
{
    /// <summary>The camera that fills the view; null shows nothing.</summary>
    public Camera? Camera { get; internal set; }

    internal override void Draw(Painter painter, in Rect to, float alpha)
    {
        if (alpha < 1) painter.PushOpacity(alpha);
        painter.DrawView(this, to);
        if (alpha < 1) painter.Pop();
    }
}

/// <summary>
/// Shows the drawables of its lane, looking along the z axis. The picture has no perspective: with a field of view it shows as much as a
/// lens would see at z = 0.
/// </summary>
public sealed class Camera : Component
{
    private readonly Backdrop _backdrop = new();
    private CameraView _view = new();

    /// <summary>World units from the middle to the upper edge of the picture.</summary>
    [Authored(Min = 0)]
    public float Size { get; set; } = 960;

    /// <summary>Vertical field of view, in degrees. Above 0 it replaces <see cref="Size"/>.</summary>
    [Authored(Min = 0, Max = 179)]
    public float FieldOfView { get; set; }

    /// <summary>
    /// Width of the picture divided by its height. 0 fills the picture's place in the interface; any other value may leave a part of the
    /// place free.
    /// </summary>
    [Authored(Min = 0)]
    public float AspectRatio { get; set; }

    /// <summary>
    /// Greatest visible width, in world units; 0 for no limit. A wider picture shows this width enlarged, and so loses its upper part.
    /// </summary>
    [Authored(Min = 0)]
    public float MostWidth { get; set; }

    /// <summary>Background colour, drawn behind everything.</summary>
    [Authored]
    public Colour ClearColour { get; set; } = Colour.Clear;

    /// <summary>Width divided by height of the picture that was drawn last; 0 before the first one.</summary>
    public float DrawnAspectRatio { get; private set; }

    /// <summary>Layers whose objects the camera shows, one bit for each: the lowest bit stands for layer 0. -1 shows all.</summary>
    [Authored]
    public int Layers { get; set; } = -1;

    /// <summary>The view that this camera fills. Each camera begins with a view of its own.</summary>
    public CameraView View
    {
        get => _view;
        set
        {
            if (_view.Camera == this) _view.Camera = null;
            _view = value;
            if (IsRunning) value.Camera = this;
        }
    }

    private float HalfHeight => FieldOfView <= 0 ? Size
        : Math.Max(0.01f, Math.Abs(Transform.WorldPosition.Z)) * MathF.Tan(FieldOfView * MathF.PI / 360);

    protected override void OnEnable() => _view.Camera = this;

    protected override void OnDisable()
    {
        if (_view.Camera == this) _view.Camera = null;
    }

    /// <summary>Returns the part of the world that a picture of these proportions shows, with y pointing up.</summary>
    public Rect SeenArea(float width, float height)
    {
        float half = HalfHeight, seen = 2 * half * width / height;
        var centre = Transform.WorldPosition;
        if (MostWidth <= 0 || seen <= MostWidth) return Rect.Around(new Vector2(centre.X, centre.Y), seen, 2 * half);
        return new Rect(centre.X - MostWidth / 2, centre.Y - half, MostWidth, MostWidth * height / width);
    }

    /// <summary>Returns where a point of the world appears in a picture that fills the rectangle, with y pointing down.</summary>
    public Vector2 ToPicture(Vector3 world, in Rect place)
    {
        var picture = Fit(place);
        var seen = SeenArea(picture.Width, picture.Height);
        return new Vector2(picture.X + (world.X - seen.X) / seen.Width * picture.Width, picture.Y + (seen.Bottom - world.Y) / seen.Height * picture.Height);
    }

    /// <summary>Returns the point of the world, at z = 0, that appears at a point of a picture that fills the rectangle.</summary>
    public Vector3 ToWorld(Vector2 point, in Rect place)
    {
        var picture = Fit(place);
        var seen = SeenArea(picture.Width, picture.Height);
        return new Vector3(seen.X + (point.X - picture.X) / picture.Width * seen.Width, seen.Bottom - (point.Y - picture.Y) / picture.Height * seen.Height, 0);
    }

    internal void Draw(Painter painter, in Rect place)
    {
        var to = Fit(place);
        var seen = SeenArea(to.Width, to.Height);
        float scale = to.Height / seen.Height;
        DrawnAspectRatio = to.Width / to.Height;
        painter.PushClip(to);
        if (ClearColour.A > 0) painter.Clear(ClearColour);
        painter.Push(new Vector2(to.X - seen.X * scale, to.Y + seen.Bottom * scale), scale);
        WorldLane.Of(Owner).Draw(painter, seen, Layers, _backdrop);
        painter.Pop();
        painter.Pop();
    }

    private Rect Fit(in Rect place) => AspectRatio <= 0 ? place
        : Rect.Around(place.Centre, Math.Min(place.Width, place.Height * AspectRatio), Math.Min(place.Height, place.Width / AspectRatio));
}
