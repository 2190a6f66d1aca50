using System.Numerics;

namespace Stellan.Beta;

/// <summary>
/// Knows everything that the player may want to press or read now, so that passing messages can be placed where they hide least.
/// </summary>
internal sealed class PageCover
{
    /// <summary>
    /// Costs of covering something: the window's edge; a text that the message itself mentions, or the number beside it; any other number,
    /// which may have just changed; a heading; other text; a face or a currency; a fight; the next goal; any other picture.
    /// </summary>
    private const int Edge = 100_000, Said = 500, Number = 100, Heading = 50, Word = 10, Face = 8, Fight = 4, Goal = 2, Picture = 1;

    /// <summary>Cost of covering a button, another answer or a fight's own advice.</summary>
    public const int Press = 1000;

    /// <summary>
    /// Margins, in design units, beside and above the covered area. A message that has just appeared still swells, and signs are wider than
    /// their words.
    /// </summary>
    private const float Beside = 24, Above = 4;

    /// <summary>Height, in design units, above which a button is a row, a card or a door, which has enough room around its words.</summary>
    private const float MostHeight = 130;

    /// <summary>Part of the window's width from which on a picture or a button counts as a page's background.</summary>
    private const float LeastGround = 0.9f;

    /// <summary>Part of a disc's radius that has to be inside the window.</summary>
    private const float LeastInside = 0.6f;

    /// <summary>Upper part of a fight's picture that shows only sky.</summary>
    private const float Sky = 0.25f;

    private readonly List<(Rect Place, int Cost)> _things = [];
    private readonly Canvas _canvas;
    private readonly Rect _window;
    private readonly string[] _said;
    private readonly bool _isOnlyRead;

    /// <param name="canvas">Canvas of the object to be placed. Areas are given in its world.</param>
    /// <param name="shown">The object to be placed, which doesn't count as covered. Null for the guide's hand, which may cover a fight but
    /// not the goal that it explains.</param>
    /// <param name="isOnlyRead">Whether nothing on the page can be pressed now, so that its buttons don't count.</param>
    public PageCover(Canvas canvas, SceneObject? shown = null, bool isOnlyRead = false)
    {
        _isOnlyRead = isOnlyRead;
        _canvas = canvas;
        _said = shown == null ? [] : [.. shown.AllBelow<Label>(false).Select(static l => l.Text)];
        _window = ToWorld(new Rect(0, 0, Application.ScreenSize.X, Application.ScreenSize.Y));
        // Pages behind the topmost one can't be used, so they don't count.
        for (int i = Math.Max(FindTop(canvas), 0); i < Canvas.All.Count; i++)
            if (Canvas.All[i] is var page && page.Top == page) Note(page.Owner, shown);
        _things.Sort(static (a, b) => b.Cost.CompareTo(a.Cost));
    }

    /// <summary>Returns the topmost page apart from the given canvas itself, or null if there is none.</summary>
    public static Canvas? FindPage(Canvas canvas) => FindTop(canvas) is >= 0 and var top ? Canvas.All[top] : null;

    /// <summary>
    /// Returns whether a page has something to read, press or watch in an area. Curtains and backgrounds don't count, nor does the player's
    /// own name, which may be covered.
    /// </summary>
    /// <param name="place">The area, in pixels.</param>
    /// <param name="below">Only pages above this one are checked; null to check all.</param>
    public static bool IsTaken(Rect place, Canvas? below)
    {
        float ground = Application.ScreenSize.X * LeastGround;
        for (int i = Canvas.All.Count - 1; i >= 0 && Canvas.All[i] != below; i--)
        {
            if (Canvas.All[i] is var page && (page.Top != page || page.Get<UIMessageOverlay>() != null)) continue;
            foreach (var graphic in page.Owner.AllBelow<Graphic>(false))
            {
                bool isThing = graphic switch
                {
                    Label label => label.Text != "" && label.Owner.GetAbove<AccountContextHolder>() == null,
                    RawImage => true,
                    Button or Image => Sight.PixelsOf(graphic.Owner).Width < ground && graphic.Owner.GetAbove<AccountContextHolder>() == null,
                    _ => false,
                };
                if (isThing && PlaceOf(graphic).Overlaps(place) && Sight.IsSeen(graphic.Owner)) return true;
            }
        }
        return false;
    }

    /// <summary>Returns the cost of covering an area.</summary>
    /// <param name="area">The area, in the canvas's world.</param>
    /// <param name="most">Limit above which the exact cost doesn't matter.</param>
    public int Cost(Rect area, float most = float.PositiveInfinity)
    {
        area = new Rect(area.X - Beside, area.Y - Above, area.Width + 2 * Beside, area.Height + 2 * Above);
        if (area.X < _window.X || area.Y < _window.Y || area.Right > _window.Right || area.Bottom > _window.Bottom) return Edge;
        int cost = 0;
        foreach (var (place, price) in _things)
        {
            if (!place.Overlaps(area)) continue;
            cost += price;
            // The list begins with the highest costs. A picture may consist of many layers, so only the first one counts.
            if (cost > most || price <= Fight) break;
        }
        return cost;
    }

    /// <summary>Returns the cost of covering a shape that isn't a rectangle, according to how much of each thing it hides.</summary>
    /// <param name="discs">The discs that form the shape: their middles and radii.</param>
    /// <param name="target">The button that the shape points to. The shape may cover it, but the texts and pictures on it count several
    /// times.</param>
    /// <param name="times">How many times these count.</param>
    /// <param name="most">Limit above which the exact cost doesn't matter.</param>
    public int Cost(ReadOnlySpan<(Vector2 Middle, float Radius)> discs, in Rect target, int times, int most)
    {
        int cost = 0;
        foreach (var (middle, radius) in discs)
        {
            if (!_window.Inset(radius * LeastInside).Contains(middle)) return Edge;
            foreach (var (place, price) in _things)
            {
                if (!Touches(place, middle, radius)) continue;
                bool isOwn = Touches(place.Intersect(target), middle, radius);
                if (!isOwn || price < Press) cost += isOwn ? price * times : price;
                if (cost > most) return cost;
            }
        }
        return cost;
    }

    private static bool Touches(in Rect place, Vector2 middle, float radius) =>
        place is { Width: > 0, Height: > 0 } && Vector2.DistanceSquared(Vector2.Clamp(middle, place.Position, place.Position + place.Size), middle) < radius * radius;

    private static int FindTop(Canvas canvas)
    {
        int top = Canvas.All.Count - 1;
        while (top >= 0 && (Canvas.All[top] == canvas || !IsPage(Canvas.All[top]))) top--;
        return top;
    }

    private void Note(SceneObject o, SceneObject? shown)
    {
        foreach (var graphic in o.AllBelow<Graphic>(false))
        {
            bool isAnswer = graphic is Panel && graphic.Owner.Get<UIMessageOverlayItem>() != null;
            int cost = graphic switch
            {
                _ when isAnswer => Press,
                Button when _isOnlyRead => 0,
                Button => graphic.Shape.Height > MostHeight ? Word : Press,
                Label { Text: "" } => 0,
                Label when shown != null && IsFightsAdvice(graphic.Owner) => Press,
                Label label when IsSaid(label) => Said,
                Label label when label.Text.Any(char.IsAsciiDigit) => label.Owner.Parent is { } row && row.Children.Any(c => c.Get<Label>() is { } name && IsSaid(name)) ? Said : Number,
                Label or Image when shown != null && graphic.Owner.GetAbove<UIHomeGoal>() != null => Goal,
                Label label when label.Font == Font.Title => Heading,
                Label => Word,
                Image { Sprite.Path: { } path } when path.StartsWith("faces/", StringComparison.Ordinal) || path.StartsWith("currencies/", StringComparison.Ordinal) => Face,
                RawImage when shown != null => Fight,
                RawImage or Image => Picture,
                _ => 0,
            };
            // Another answer counts even if it is only beginning to appear.
            if (cost > 0 && (isAnswer || Sight.IsSeen(graphic.Owner)) && !IsPartOf(graphic.Owner, shown)) _things.Add((ToWorld(PlaceOf(graphic)), cost));
        }
    }

    /// <summary>Returns whether the object is advice that can turn a fight, which has to be read at once.</summary>
    private static bool IsFightsAdvice(SceneObject o) => o.GetAbove<UIFightHelp>() is { } fight && IsPartOf(o, fight.help);

    /// <summary>Returns whether the message to be placed mentions the label's text.</summary>
    private bool IsSaid(Label label) => label.Text != "" && Array.Exists(_said, s => s.Contains(label.Text, StringComparison.Ordinal));

    private static Rect PlaceOf(Graphic graphic)
    {
        if (graphic is Label label) return Sight.LettersOf(label);
        var place = Sight.PixelsOf(graphic.Owner);
        return graphic is RawImage ? new Rect(place.X, place.Y + place.Height * Sky, place.Width, place.Height * (1 - Sky)) : place;
    }

    /// <summary>
    /// Returns whether the canvas is a page. The power saver and the guide's hand aren't, because the page below them is still read.
    /// </summary>
    private static bool IsPage(Canvas canvas) => canvas.Get<AbstractUICanvas>() is { IsActive: true, Type: not CanvasType.Persistant } and not UIPowerSaverOverlay and not UIGuideOverlay;

    private static bool IsPartOf(SceneObject o, SceneObject? whole)
    {
        for (var above = o; above != null && whole != null; above = above.Parent)
            if (above == whole) return true;
        return false;
    }

    private Rect ToWorld(Rect pixels) => Rect.Between(_canvas.ToWorld(pixels.Position), _canvas.ToWorld(new Vector2(pixels.Right, pixels.Bottom)));
}
