using System.Numerics;
using System.Text.RegularExpressions;

namespace Autoplay;

/// <summary>Finds obvious flaws of the topmost page, such as overlapping or cut off texts.</summary>
public static partial class Flaws
{
    /// <summary>Distance, in pixels, that letters may exceed their rectangle, and a page the window.</summary>
    private const float Tolerance = 4;

    /// <summary>Share of a line's height that another line may overlap. Letters leave room above and below them.</summary>
    private const float MostOverlap = 0.4f;

    /// <summary>Width, in pixels, of the widest badge.</summary>
    private const float MostMark = 40;

    public static IEnumerable<string> Find()
    {
        if (World.FindAll<AbstractUICanvas>().Where(static c => c is { IsActive: true, Type: not CanvasType.Persistant }).MaxBy(static c => c.Order) is not { } page) yield break;
        var window = new Rect(0, 0, Application.ScreenSize.X, Application.ScreenSize.Y);
        if (page.Owner.Find("Window") is { IsActive: true } frame && !Holds(window, Sight.PixelsOf(frame))) yield return $"reaches out of the window ({frame.Path})";
        var labels = page.Owner.AllBelow<Label>(false).FindAll(static l => l.Text != "" && Sight.IsSeen(l.Owner));
        for (int i = 0; i < labels.Count; i++)
            if (labels.Skip(i + 1).FirstOrDefault(l => IsOver(labels[i], l)) is { } other) yield return $"\"{labels[i].Text}\" and \"{other.Text}\" lie on each other ({other.Owner.Path})";
        foreach (var label in labels)
        {
            if (RawText().IsMatch(label.Text)) yield return $"raw text \"{label.Text}\" ({label.Owner.Path})";
            if (label.ForeignLimit == 0 && IsCut(label)) yield return $"\"{label.Text.ReplaceLineEndings(" ")}\" has no room ({label.Owner.Path})";
        }
        foreach (var button in page.Owner.AllBelow<Button>(false).Where(static b => b is { IsUsable: true, CatchesPointer: true } && Sight.IsSeen(b.Owner)).Select(static b => b.Owner))
        {
            if (FindCover(button) is { } cover) yield return $"{button.Path} lies below {cover.Path}";
            if (FindLeftCard(button, Sight.PixelsOf(button)) is { } card) yield return $"{button.Path} reaches out of {card.Path}";
        }
        foreach (var label in labels)
            if (FindLeftCard(label.Owner, Sight.LettersOf(label)) is { } card) yield return $"\"{label.Text.ReplaceLineEndings(" ")}\" reaches out of {card.Path} ({label.Owner.Path})";
    }

    /// <summary>
    /// Returns the panel on which the object lies if the object extends beyond its side, else null. Badges may hang over a corner, and an
    /// object as wide as its panel belongs to it.
    /// </summary>
    private static SceneObject? FindLeftCard(SceneObject o, Rect place)
    {
        var card = o.Parent;
        while (card != null && card.Get<Panel>() is not { IsRunning: true }) card = card.Parent;
        if (card == null) return null;
        var paper = Sight.PixelsOf(card);
        float outside = Math.Max(paper.X - place.X, place.Right - paper.Right);
        return outside > Tolerance && place.Width > MostMark && place.Width < paper.Width && place.Overlaps(paper) ? card : null;
    }

    /// <summary>
    /// Returns the object that covers the middle of a button but leaves other parts of it open, else null. A layer over the whole page, or
    /// an object that replaces the button, covers all of it, which is intended.
    /// </summary>
    private static SceneObject? FindCover(SceneObject button)
    {
        if (Pointer.FindPoint(button) == null || Pointer.HitTest(Sight.PixelsOf(button).Centre) is not { } hit || hit.GetAbove<Canvas>()?.Top != button.GetAbove<Canvas>()?.Top) return null;
        var cover = hit.GetAbove<Button>()?.Owner ?? hit;
        return Has(cover, button) || Has(button, cover) || Holds(Sight.PixelsOf(button), Sight.PixelsOf(cover)) ? null : cover;
    }

    private static bool Has(SceneObject above, SceneObject o) => o == above || o.Path.StartsWith(above.Path + "/", StringComparison.Ordinal);

    /// <summary>
    /// Returns whether a text is too long for its rectangle even at its smallest size. Texts without a rectangle are hidden on purpose.
    /// </summary>
    private static bool IsCut(Label label)
    {
        var place = (RectShape)label.Owner.Transform;
        if (place.Width < Tolerance || place.Height < Tolerance || label.Shortens) return false;
        float scale = label.MinSize > 0 ? Math.Min(1, label.MinSize / label.Size) : 1;
        return label.Wraps
            ? label.Measure(place.Width / scale).Y * scale > place.Height + Tolerance
            : label.PreferredSize.X * scale > place.Width + Tolerance;
    }

    /// <summary>
    /// Returns whether the letters of two texts overlap. Texts in different masks are ignored, because a mask cuts off what moves out of
    /// it.
    /// </summary>
    private static bool IsOver(Label one, Label other)
    {
        if (one.Owner.GetAbove<Mask>() != other.Owner.GetAbove<Mask>()) return false;
        var (a, b) = (Sight.LettersOf(one), Sight.LettersOf(other));
        float width = Math.Min(a.X + a.Width, b.X + b.Width) - Math.Max(a.X, b.X), height = Math.Min(a.Y + a.Height, b.Y + b.Height) - Math.Max(a.Y, b.Y);
        return width > Tolerance && height > Math.Min(a.Height, b.Height) * MostOverlap && !IsCovered(one, a, other);
    }

    /// <summary>Returns whether a panel behind the second text hides the first one.</summary>
    private static bool IsCovered(Label one, Rect letters, Label other)
    {
        for (var o = other.Owner; o != null && !Has(o, one.Owner); o = o.Parent)
            if (o.Get<Panel>() is { IsRunning: true } && Holds(Sight.PixelsOf(o), letters)) return true;
        return false;
    }

    private static bool Holds(Rect outer, Rect inner) =>
        inner.X >= outer.X - Tolerance && inner.Y >= outer.Y - Tolerance && inner.X + inner.Width <= outer.X + outer.Width + Tolerance && inner.Y + inner.Height <= outer.Y + outer.Height + Tolerance;

    /// <summary>
    /// Matches a text key that is shown in place of its text, a placeholder that wasn't filled in, and an exception's name.
    /// </summary>
    [GeneratedRegex(@"^[A-Z][A-Za-z0-9]+(\.[A-Za-z0-9]+)+$|\{\d|\{\{|^\w+Exception")]
    private static partial Regex RawText();
}
