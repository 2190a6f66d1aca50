using System.Numerics;

namespace Engine;

/// <summary>Something on a canvas's object that answers the back key.</summary>
public interface IBackHandler
{
    /// <summary>True when it did something; otherwise the next canvas below is asked.</summary>
    bool OnBack();
}

/// <summary>
/// A sheet of the interface. At the top of a tree it covers the whole window; below another canvas it keeps its
/// rectangle and only has an order of its own. Of equal orders the one shown last lies on top: for drawing, for the
/// pointer and for the back key.
/// </summary>
public sealed partial class Canvas : Component
{
    private static readonly List<Canvas> Shown = [];

    private static long _showings;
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

    /// <summary>Higher ones lie on top.</summary>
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

    /// <summary>Of the whole tree that it belongs to: itself unless it lies below another one.</summary>
    public Canvas Top => Owner.Parent?.GetAbove<Canvas>()?.Top ?? this;

    /// <summary>Device pixels of a design unit.</summary>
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
    /// In a wider window the content stands in a column of this width, in design units; 0 takes all there is. A window
    /// that is narrower than the column shows as much as a phone: more than the design's width is only for wide ones.
    /// </summary>
    [Authored(Min = 0)]
    public float MostWidth { get; set; }

    /// <summary>Where there is room beside it, the content is drawn larger, up to this factor; it then has less height to lay out.</summary>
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

    /// <summary>The height along the upper and the lower edge that is not drawn larger: what stands there belongs to other canvases.</summary>
    [Authored]
    public Edges Bars { get; set; }

    /// <summary>Below 1 it is on its way out of sight, or back: it still covers what lies behind, but nothing on it can be touched.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>The window's size in design units.</summary>
    public Vector2 Size => Application.ScreenSize / Factor;

    /// <summary>A canvas whose content takes the whole width is wide from here on, in design units; 0 never.</summary>
    [Authored(Min = 0)]
    public float WideFrom { get; set; }

    /// <summary>The window has room for more than a phone's column, and the content takes it: see <see cref="WhenWide"/>.</summary>
    public bool IsWide => MostWidth > CanvasScaler.DesignSize.X ? Size.X >= MostWidth : WideFrom > 0 && Size.X >= WideFrom;

    /// <summary>The number of this showing: the later one of two has the higher.</summary>
    internal long ShownAs { get; private set; }

    protected override void OnEnable()
    {
        ShownAs = ++_showings;
        if (Top == this) _lastShownAt = Clock.RealSeconds;
        Insert();
    }

    protected override void OnDisable() => Shown.Remove(this);

    protected override void OnFocus(bool hasFocus)
    {
        if (!hasFocus) Pointer.Cancel();
    }

    /// <summary>Another page takes this one's place. Until that covers it, it goes on being seen, also when its object is hidden.</summary>
    public void GiveWay(Canvas next) => _turn = new PageTurn(this, next);

    /// <summary>A point of the window in device pixels, y down, as a point of the interface's world: from the middle, y up.</summary>
    public Vector2 ToWorld(Vector2 pixel)
    {
        var fromMiddle = (pixel - Application.ScreenSize / 2) / Factor;
        return new Vector2(fromMiddle.X, -fromMiddle.Y);
    }

    /// <summary>The other way round.</summary>
    public Vector2 ToPixel(Vector3 world) => Application.ScreenSize / 2 + new Vector2(world.X, -world.Y) * Factor;

    /// <summary>What the content has of the window: its size, how much larger it is drawn, and where its middle stands.</summary>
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

/// <summary>Fits a canvas to the window: 1080 × 1920 design units, matched by width, height or something between.</summary>
public sealed class CanvasScaler : Component
{
    public static readonly Vector2 DesignSize = new(1080, 1920);

    private float _match;

    /// <summary>0 keeps the design's width, 1 its height; the other side shows more or less.</summary>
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
