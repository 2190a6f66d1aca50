using System.Numerics;
using System.Text.RegularExpressions;

namespace Autoplay;

/// <summary>What is plainly wrong with the page on top, as it stands.</summary>
public static partial class Flaws
{
    /// <summary>Pixels that letters may reach over their place, and a page over the window.</summary>
    private const float Tolerance = 4;

    /// <summary>Part of a line's height that another may reach into it: letters leave room above and below.</summary>
    private const float MostOverlap = 0.4f;

    public static IEnumerable<string> Find()
    {
        if (World.FindAll<AbstractUICanvas>().Where(static c => c is { IsActive: true, Type: not CanvasType.Persistant }).MaxBy(static c => c.Order) is not { } page) yield break;
        var window = new Rect(0, 0, Application.ScreenSize.X, Application.ScreenSize.Y);
        if (page.Owner.Find("Window") is { IsActive: true } frame && !Holds(window, Pixels(frame))) yield return $"reaches out of the window ({frame.Path})";
        var labels = page.Owner.AllBelow<Label>(false).FindAll(static l => l.Text != "" && IsSeen(l.Owner));
        for (int i = 0; i < labels.Count; i++)
            if (labels.Skip(i + 1).FirstOrDefault(l => IsOver(labels[i], l)) is { } other) yield return $"\"{labels[i].Text}\" and \"{other.Text}\" lie on each other ({other.Owner.Path})";
        foreach (var label in labels)
        {
            if (RawText().IsMatch(label.Text)) yield return $"raw text \"{label.Text}\" ({label.Owner.Path})";
            if (label.ForeignLimit == 0 && IsCut(label)) yield return $"\"{label.Text.ReplaceLineEndings(" ")}\" has no room ({label.Owner.Path})";
        }
        foreach (var button in page.Owner.AllBelow<Button>(false).Where(static b => b is { IsUsable: true, CatchesPointer: true } && IsSeen(b.Owner)).Select(static b => b.Owner))
            if (FindCover(button) is { } cover) yield return $"{button.Path} lies below {cover.Path}";
    }

    /// <summary>What lies on its middle but leaves some of it open. A layer over the page, or what stands in its place, leaves nothing.</summary>
    private static SceneObject? FindCover(SceneObject button)
    {
        if (Pointer.FindPoint(button) == null || Pointer.HitTest(Centre(button)) is not { } hit || hit.GetAbove<Canvas>()?.Top != button.GetAbove<Canvas>()?.Top) return null;
        var cover = hit.GetAbove<Button>()?.Owner ?? hit;
        return Has(cover, button) || Has(button, cover) || Holds(Pixels(button), Pixels(cover)) ? null : cover;
    }

    private static bool Has(SceneObject above, SceneObject o) => o == above || o.Path.StartsWith(above.Path + "/", StringComparison.Ordinal);

    /// <summary>Its middle is in the window, and no list has scrolled it away.</summary>
    internal static bool IsSeen(SceneObject o)
    {
        var middle = Centre(o);
        if (middle.X < 0 || middle.Y < 0 || middle.X > Application.ScreenSize.X || middle.Y > Application.ScreenSize.Y) return false;
        for (var above = o; above != null; above = above.Parent)
            if (above.Get<CanvasGroup>() is { Enabled: true, Alpha: < 0.1f } || (above.Get<Mask>() is { IsRunning: true } && !Pixels(above).Contains(middle))) return false;
        return true;
    }

    /// <summary>Even at its smallest it is longer than its place. Without any place it is left out on purpose, and other players write as much as they like.</summary>
    private static bool IsCut(Label label)
    {
        var place = (RectShape)label.Owner.Transform;
        if (place.Width < Tolerance || place.Height < Tolerance || label.Shortens) return false;
        float scale = label.MinSize > 0 ? Math.Min(1, label.MinSize / label.Size) : 1;
        return label.Wraps
            ? label.Measure(place.Width / scale).Y * scale > place.Height + Tolerance
            : label.PreferredSize.X * scale > place.Width + Tolerance;
    }

    /// <summary>Their letters, not only their places. What moves through a window of its own is cut off there.</summary>
    private static bool IsOver(Label one, Label other)
    {
        if (one.Owner.GetAbove<Mask>() != other.Owner.GetAbove<Mask>()) return false;
        var (a, b) = (Letters(one), Letters(other));
        float width = Math.Min(a.X + a.Width, b.X + b.Width) - Math.Max(a.X, b.X), height = Math.Min(a.Y + a.Height, b.Y + b.Height) - Math.Max(a.Y, b.Y);
        return width > Tolerance && height > Math.Min(a.Height, b.Height) * MostOverlap && !IsCovered(one, a, other);
    }

    /// <summary>What the second stands on hides the first.</summary>
    private static bool IsCovered(Label one, Rect letters, Label other)
    {
        for (var o = other.Owner; o != null && !Has(o, one.Owner); o = o.Parent)
            if (o.Get<Panel>() is { IsRunning: true } && Holds(Pixels(o), letters)) return true;
        return false;
    }

    private static Rect Letters(Label label)
    {
        var place = Pixels(label.Owner);
        float factor = place.Width / Math.Max(1, ((RectShape)label.Owner.Transform).Width);
        var size = (label.Wraps ? label.Measure(((RectShape)label.Owner.Transform).Width) : label.PreferredSize) * factor;
        float width = Math.Min(size.X, place.Width), height = Math.Min(size.Y, place.Height);
        float x = label.Align switch { HorizontalAlign.Left => 0, HorizontalAlign.Right => 1, _ => 0.5f }, y = label.VerticalAlign switch { VerticalAlign.Top => 0, VerticalAlign.Bottom => 1, _ => 0.5f };
        return new(place.X + (place.Width - width) * x, place.Y + (place.Height - height) * y, width, height);
    }

    private static Vector2 Centre(SceneObject o) => Pixels(o) is var rect ? new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2) : default;

    private static Rect Pixels(SceneObject o)
    {
        var rect = ((RectShape)o.Transform).WorldRect;
        var top = o.GetAbove<Canvas>()!.Top;
        var middle = top.ToPixel(new Vector3(rect.Centre, 0));
        var size = new Vector2(rect.Width, rect.Height) * top.Factor;
        return new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
    }

    private static bool Holds(Rect outer, Rect inner) =>
        inner.X >= outer.X - Tolerance && inner.Y >= outer.Y - Tolerance && inner.X + inner.Width <= outer.X + outer.Width + Tolerance && inner.Y + inner.Height <= outer.Y + outer.Height + Tolerance;

    /// <summary>A key in place of its text, or a place that nothing was put in.</summary>
    [GeneratedRegex(@"^[A-Z][A-Za-z0-9]+(\.[A-Za-z0-9]+)+$|\{\d|\{\{|^\w+Exception")]
    private static partial Regex RawText();
}
