using System.Numerics;

namespace Stellan.Beta;

/// <summary>All that the player wants to press or to read just now, so that what is only shown for a moment finds the place where it hides least.</summary>
internal sealed class PageCover
{
    /// <summary>What it costs to lie over the window's edge, on a button, another answer or a fight's own advice, on what it speaks of and the number beside that, a number, a heading, a word, a face or what is paid, a fight, the next goal, another picture. A number may be the one that has just changed.</summary>
    private const int Edge = 100_000, Said = 500, Number = 100, Heading = 50, Word = 10, Face = 8, Fight = 4, Goal = 2, Picture = 1;

    /// <summary>From so much on something lies on a button.</summary>
    public const int Press = 1000;

    /// <summary>Design units beside it and above: what has just been shown still swells, and signs are wider than their words.</summary>
    private const float Beside = 24, Above = 4;

    /// <summary>What is higher is a row, a card or a door, with room enough around its words.</summary>
    private const float MostHeight = 130;

    /// <summary>Part of the window's width from which on a picture or a button is the ground behind a page.</summary>
    private const float LeastGround = 0.9f;

    /// <summary>Part of a disc's radius that has to be in the window.</summary>
    private const float LeastInside = 0.6f;

    /// <summary>Part of a fight's picture that is sky.</summary>
    private const float Sky = 0.25f;

    private readonly List<(Rect Place, int Cost)> _things = [];
    private readonly Canvas _canvas;
    private readonly Rect _window;
    private readonly string[] _said;
    private readonly bool _isOnlyRead;

    /// <param name="canvas">What is shown stands on this one; areas are in its world.</param>
    /// <param name="shown">It doesn't hide itself. Null for the hand, which may lie on a fight but not on the goal that it speaks of.</param>
    /// <param name="isOnlyRead">Nothing there can be pressed now.</param>
    public PageCover(Canvas canvas, SceneObject? shown = null, bool isOnlyRead = false)
    {
        _isOnlyRead = isOnlyRead;
        _canvas = canvas;
        _said = shown == null ? [] : [.. shown.AllBelow<Label>(false).Select(static l => l.Text)];
        _window = ToWorld(new Rect(0, 0, Application.ScreenSize.X, Application.ScreenSize.Y));
        // What lies behind the topmost page is out of use.
        for (int i = Math.Max(FindTop(canvas), 0); i < Canvas.All.Count; i++)
            if (Canvas.All[i] is var page && page.Top == page) Note(page.Owner, shown);
        _things.Sort(static (a, b) => b.Cost.CompareTo(a.Cost));
    }

    /// <summary>The topmost page below what is shown on that canvas.</summary>
    public static Canvas? FindPage(Canvas canvas) => FindTop(canvas) is >= 0 and var top ? Canvas.All[top] : null;

    /// <summary>Whether a page above that one has something to read, to press or to watch there. Curtains and grounds are nothing, and the player's own name may be covered.</summary>
    /// <param name="place">In pixels.</param>
    /// <param name="below">Null for none.</param>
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

    /// <param name="area">Where it would stand.</param>
    /// <param name="most">How much more it is than that doesn't matter.</param>
    public int Cost(Rect area, float most = float.PositiveInfinity)
    {
        area = new Rect(area.X - Beside, area.Y - Above, area.Width + 2 * Beside, area.Height + 2 * Above);
        if (area.X < _window.X || area.Y < _window.Y || area.Right > _window.Right || area.Bottom > _window.Bottom) return Edge;
        int cost = 0;
        foreach (var (place, price) in _things)
        {
            if (!place.Overlaps(area)) continue;
            cost += price;
            // A picture may have many layers. The dearest comes first.
            if (cost > most || price <= Fight) break;
        }
        return cost;
    }

    /// <summary>The same for something that is no rectangle, by how much of each thing it hides.</summary>
    /// <param name="discs">It consists of them: middles and radii.</param>
    /// <param name="target">What it belongs to: it may lie on that button, but what is seen there counts so many times.</param>
    /// <param name="times">That often.</param>
    /// <param name="most">How much more it is than that doesn't matter.</param>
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
            // Another answer may only begin to appear.
            if (cost > 0 && (isAnswer || Sight.IsSeen(graphic.Owner)) && !IsPartOf(graphic.Owner, shown)) _things.Add((ToWorld(PlaceOf(graphic)), cost));
        }
    }

    /// <summary>What turns a fight has to be read at once.</summary>
    private static bool IsFightsAdvice(SceneObject o) => o.GetAbove<UIFightHelp>() is { } fight && IsPartOf(o, fight.help);

    /// <summary>What is shown there names it.</summary>
    private bool IsSaid(Label label) => label.Text != "" && Array.Exists(_said, s => s.Contains(label.Text, StringComparison.Ordinal));

    private static Rect PlaceOf(Graphic graphic)
    {
        if (graphic is Label label) return Sight.LettersOf(label);
        var place = Sight.PixelsOf(graphic.Owner);
        return graphic is RawImage ? new Rect(place.X, place.Y + place.Height * Sky, place.Width, place.Height * (1 - Sky)) : place;
    }

    /// <summary>Slower frames are a page only by their kind, and so is the hand: what it darkens is still read.</summary>
    private static bool IsPage(Canvas canvas) => canvas.Get<AbstractUICanvas>() is { IsActive: true, Type: not CanvasType.Persistant } and not UIPowerSaverOverlay and not UIGuideOverlay;

    private static bool IsPartOf(SceneObject o, SceneObject? whole)
    {
        for (var above = o; above != null && whole != null; above = above.Parent)
            if (above == whole) return true;
        return false;
    }

    private Rect ToWorld(Rect pixels) => Rect.Between(_canvas.ToWorld(pixels.Position), _canvas.ToWorld(new Vector2(pixels.Right, pixels.Bottom)));
}
