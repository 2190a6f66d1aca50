using System.Numerics;

namespace Engine;

/// <summary>A component on a canvas's object that reacts to the back key.</summary>
public interface IBackHandler
{
    /// <summary>Called for the back key. Returns true if it did something; otherwise the next canvas below is asked.</summary>
    bool OnBack();
}

/// <summary>
/// A layer of the interface. At the top of a tree it covers the whole window; below another canvas it keeps its rectangle and only has its
/// own sorting order. Of several canvases with the same order, the one shown last is on top: for drawing, for the pointer and for the back
/// key.
/// </summary>
public sealed partial class Canvas : Component
{
    private static readonly List<Canvas> Shown = [];

    private static double _lastShownAt;
    private static PageTurn? _turn;

    private int _sortingOrder;
    private float _mostZoom = 1;

    static Canvas()
    {
        World.InputPhase += Pointer.Update;
        Screen.Drawing += DrawAll;
        World.Resetting += static () =>
        {
            Shown.Clear();
            (_turn, _lastShownAt) = (null, 0);
            Pointer.Reset();
            Keyboard.Reset();
        };
    }

    /// <summary>Order of the canvas: higher values lie on top.</summary>
    [Authored]
    public int SortingOrder
    {
        get => _sortingOrder;
        set
        {
            _sortingOrder = value;
            if (Shown.Remove(this)) Insert();
        }
    }

    /// <summary>All visible canvases, the lowest first.</summary>
    public static IReadOnlyList<Canvas> All => Shown;

    /// <summary>How often a canvas has been shown or brought to the front.</summary>
    internal static long Showings { get; private set; }

    /// <summary>The topmost canvas of the tree: this one, unless it lies below another one.</summary>
    public Canvas Top => Owner.Parent?.GetAbove<Canvas>()?.Top ?? this;

    /// <summary>Device pixels per design unit.</summary>
    public float Factor
    {
        get
        {
            if (Top is var top && top != this) return top.Factor;
            var screen = Application.ScreenSize;
            var design = CanvasScaler.DesignSize;
            if (Get<CanvasScaler>() is { Enabled: true } scaler) return scaler.FactorFor(screen);
            return Math.Max(0.01f, Math.Min(screen.X / design.X, screen.Y / design.Y));
        }
    }

    /// <summary>
    /// Width of the column in which the content stands in a wider window, in design units; 0 always uses the whole width. In a window that
    /// is narrower than the column, the content is no wider than the design, so a value above the design's width matters only for wide
    /// windows.
    /// </summary>
    [Authored(Min = 0)]
    public float MostWidth { get; set; }

    /// <summary>
    /// Greatest factor by which the content is enlarged if there is room beside it. Enlarged content has less height for its layout.
    /// </summary>
    [Authored(Min = 1)]
    public float MostZoom
    {
        get => _mostZoom;
        set
        {
            if (_mostZoom == value) return;
            _mostZoom = value;
            if (value == 1) Transform.Scale = Vector3.One;
            Layout.Invalidate();
        }
    }

    /// <summary>
    /// Heights along the upper and lower edge that aren't enlarged with the content, because they belong to other canvases.
    /// </summary>
    [Authored]
    public Edges Bars { get; set; }

    /// <summary>
    /// Opacity of the canvas. Below 1 it is fading in or out: it still covers what lies behind it, but nothing on it can be clicked.
    /// </summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Whether the canvas is about to disappear. Nothing on it can be clicked any more, but it looks as before.</summary>
    public bool IsClosing { get; set; }

    /// <summary>The window's size in design units.</summary>
    public Vector2 Size => Application.ScreenSize / Factor;

    /// <summary>
    /// Window width, in design units, from which a canvas counts as wide if its content uses the whole width; 0 for never.
    /// </summary>
    [Authored(Min = 0)]
    public float WideFrom { get; set; }

    /// <summary>Whether the window is wider than a phone's and the content uses that width. See <see cref="WhenWide"/>.</summary>
    public bool IsWide => MostWidth > CanvasScaler.DesignSize.X ? Size.X >= MostWidth : WideFrom > 0 && Size.X >= WideFrom;

    /// <summary>Number that is higher the later the canvas was shown.</summary>
    internal long ShownAs { get; private set; }

    protected override void OnEnable()
    {
        ShownAs = ++Showings;
        if (Top == this) _lastShownAt = Clock.RealSeconds;
        Insert();
    }

    protected override void OnDisable() => Shown.Remove(this);

    protected override void OnFocus(bool hasFocus)
    {
        if (!hasFocus) Pointer.Cancel();
    }

    /// <summary>
    /// Lets another page take this one's place. This page stays visible until the other one covers it, even if its object is hidden. If it
    /// hasn't appeared yet, the page before it stays.
    /// </summary>
    public void GiveWay(Canvas next) => _turn = new PageTurn(_turn is { Waits: true } turn && turn.Next == this ? turn.Former : this, next);

    /// <summary>Brings the canvas in front of all others with the same order, as if it had just been shown.</summary>
    public void Raise()
    {
        if (!Shown.Remove(this)) return;
        ShownAs = ++Showings;
        Insert();
    }

    /// <summary>
    /// Converts a point of the window, in device pixels with y pointing down, to a point of the interface's world: from the window's
    /// middle, with y pointing up.
    /// </summary>
    public Vector2 ToWorld(Vector2 pixel)
    {
        var fromMiddle = (pixel - Application.ScreenSize / 2) / Factor;
        return new Vector2(fromMiddle.X, -fromMiddle.Y);
    }

    /// <summary>Converts a point of the interface's world to a point of the window, in device pixels with y pointing down.</summary>
    public Vector2 ToPixel(Vector3 world) => Application.ScreenSize / 2 + new Vector2(world.X, -world.Y) * Factor;

    /// <summary>Returns the size of the content, the factor by which it is enlarged, and the position of its middle.</summary>
    internal (Vector2 Size, float Zoom, Vector2 Place) FitContent()
    {
        var size = Size;
        float least = MostWidth > 0 ? MostWidth : CanvasScaler.DesignSize.X, zoom = Math.Clamp(size.X / least, 1, MostZoom);
        float width = MostWidth <= 0 ? size.X / zoom : size.X >= MostWidth ? MostWidth : Math.Min(size.X, CanvasScaler.DesignSize.X);
        var (above, below) = (Bars.Top * (zoom - 1), Bars.Bottom * (zoom - 1));
        return (new Vector2(width, (size.Y + above + below) / zoom), zoom, new Vector2(0, (above - below) / 2));
    }

    private void Insert()
    {
        int at = Shown.Count;
        while (at > 0 && (Shown[at - 1]._sortingOrder > _sortingOrder
            || (Shown[at - 1]._sortingOrder == _sortingOrder && Shown[at - 1].ShownAs > ShownAs))) at--;
        Shown.Insert(at, this);
    }
}

/// <summary>
/// Fits a canvas to the window. The design has 1080 × 1920 units and is matched by width, height or something in between.
/// </summary>
public sealed class CanvasScaler : Component
{
    public static readonly Vector2 DesignSize = new(1080, 1920);

    private float _match;

    /// <summary>Which side of the design is kept: 0 is the width, 1 the height. The other side shows more or less.</summary>
    [Authored(Min = 0, Max = 1)]
    public float Match
    {
        get => _match;
        set
        {
            if (_match == value) return;
            _match = value;
            Layout.Invalidate();
        }
    }

    internal float FactorFor(Vector2 screen)
    {
        float byWidth = Math.Max(1, screen.X) / DesignSize.X, byHeight = Math.Max(1, screen.Y) / DesignSize.Y;
        return byWidth * MathF.Pow(byHeight / byWidth, _match);
    }
}
