namespace Stellan.Beta;

/// <summary>
/// Places the goal and the strip of buttons beside the menu in wide windows, and enlarges them, so that the lanes get the whole height.
/// </summary>
public sealed class UIHomeSides : Component
{
    /// <summary>Width of the menu's buttons, and distance from their middle up to the page.</summary>
    private const float MenuWidth = 1196, DownToMenu = 149;

    private const float MostWidth = 1120, Height = 226, LineHeight = 84, Margin = 28, Gap = 20;

    /// <summary>Largest scale of the goal and the strip, and the width that each of them needs at a scale of 1.</summary>
    private const float MostScale = 1.3f, LeastRoom = 790;

    /// <summary>Canvas orders: in front of the home screen, in front of the menu, and the lowest one of popups.</summary>
    private const int Usual = 101, Front = 201, Popups = 300;

    /// <summary>The goal and the strip, which stand below the lanes in the template.</summary>
    [Authored(Required = true)] public RectShape goal, strip;

    /// <summary>The line with the chat or news, below the menu, or above the strip's buttons if these stand beside the menu.</summary>
    [Authored(Required = true)] public RectShape talk;

    /// <summary>The strip's buttons, which are equally wide beside the menu.</summary>
    [Authored] public RectShape[] buttons = [];

    private Place[] _places = [];
    private float[] _buttonWidths = [];
    private float _width = -1, _rest;
    private int _shown;

    protected override void OnCreate()
    {
        _places = [new(goal), new(strip), new(talk)];
        _buttonWidths = [.. buttons.Select(static b => b.Size.X)];
    }

    protected override void OnLateFrame()
    {
        float side = (((RectShape)Transform).Rect.Width - MenuWidth) / 2 - Margin - Gap;
        float width = Owner.GetAbove<Canvas>()!.Top.IsWide ? Math.Min(side, MostWidth) : 0;
        // In very wide windows, the goal and the strip stay next to the menu's buttons.
        float rest = width > 0 ? side - width : 0;
        int shown = 0;
        foreach (var button in buttons)
            if (button.Owner.ActiveSelf) shown++;
        if (width != _width || rest != _rest || shown != _shown) Arrange(_width = width, _rest = rest, _shown = shown);
        // A page that covers home also has to cover the goal and the strip.
        int order = ProjectManager.I.UI.HasCanvasBetween(Usual, Popups) ? Usual : Front;
        foreach (var shape in (ReadOnlySpan<RectShape>)[goal, strip])
            if (shape.Owner.Get<Canvas>() is { } canvas && canvas.SortingOrder != order) canvas.SortingOrder = order;
    }

    private void Arrange(float width, float rest, int shown)
    {
        float scale = width > 0 ? Math.Clamp(width / LeastRoom, 1, MostScale) : 1;
        width /= scale;
        foreach (var place in _places) place.Return(width > 0);
        goal.Scale = strip.Scale = new Vector3(scale, scale, 1);
        var group = strip.Owner.Get<HorizontalGroup>()!;
        group.VerticalAlign = width > 0 ? VerticalAlign.Bottom : VerticalAlign.Middle;
        for (int i = 0; i < buttons.Length; i++)
            buttons[i].Size = buttons[i].Size with { X = width > 0 ? (width - (shown - 1) * group.Spacing) / Math.Max(1, shown) : _buttonWidths[i] };
        if (width <= 0) return;
        Put(goal, new Vector2(0, 0), new Vector2(Margin + rest, -DownToMenu), new Vector2(width, Height / scale));
        Put(strip, new Vector2(1, 0), new Vector2(-Margin - rest, -DownToMenu), new Vector2(width, Height / scale));
        (talk.AnchorMin, talk.AnchorMax, talk.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        (talk.Offset, talk.Size) = (Vector2.Zero, new Vector2(0, LineHeight));
    }

    private static void Put(RectShape shape, Vector2 corner, Vector2 offset, Vector2 size)
    {
        (shape.AnchorMin, shape.AnchorMax, shape.Pivot) = (corner, corner, corner with { Y = 0.5f });
        (shape.Offset, shape.Size) = (offset, size);
    }

    /// <summary>Remembers where an object stands in the template.</summary>
    private sealed class Place(RectShape shape)
    {
        private readonly bool _isIgnored = shape.Owner.Get<LayoutItem>()!.IsIgnored;
        private readonly (Vector2 Min, Vector2 Max, Vector2 Pivot, Vector2 Offset, Vector2 Size) _first = (shape.AnchorMin, shape.AnchorMax, shape.Pivot, shape.Offset, shape.Size);

        public void Return(bool isIgnored)
        {
            shape.Owner.Get<LayoutItem>()!.IsIgnored = isIgnored || _isIgnored;
            (shape.AnchorMin, shape.AnchorMax, shape.Pivot) = (_first.Min, _first.Max, _first.Pivot);
            (shape.Offset, shape.Size) = (_first.Offset, _first.Size);
        }
    }
}
