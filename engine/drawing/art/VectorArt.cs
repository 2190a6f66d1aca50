/*
 * Turns the XML tree of a vector file into a recorded SKPicture. Read first indexes the elements
 * by id, then walks down from the root: DrawChildren and Draw call each other, each level handing
 * its style to the next, and shapes end in Fill. Clips, gradients and reused elements are looked
 * up in the index, so it has to be complete before drawing starts. An id that isn't found throws a
 * FormatException, which ends the whole reading.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Reads the vector files of the game's art: shapes, groups, transforms, clips, gradients and reused elements. Text, filters, masks and
/// style sheets aren't supported; reading a file that uses them fails with a message that names the reason.
/// </summary>
public sealed class VectorArt
{
    private readonly Dictionary<string, XElement> _named = new(StringComparer.Ordinal);

    private readonly XNamespace _namespace;

    private VectorArt(XElement root)
    {
        _namespace = root.Name.Namespace;
        // If several elements share an id, the first in document order keeps it.
        foreach (var element in root.DescendantsAndSelf())
            if ((string?)element.Attribute("id") is { } id) _named.TryAdd(id, element);
    }

    /// <summary>Returns the art as a picture in the file's own units.</summary>
    /// <exception cref="FormatException">The file holds something that can't be drawn.</exception>
    public static SKPicture Read(XElement root)
    {
        var art = new VectorArt(root);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(-1e4f, -1e4f, 1e4f, 1e4f));
        // The view box is left to the caller: Sprite scales and shifts the finished picture by it.
        art.DrawChildren(canvas, root, new VectorStyle().With(root));
        return recorder.EndRecording();
    }

    private void DrawChildren(SKCanvas canvas, XElement parent, in VectorStyle style)
    {
        foreach (var child in parent.Elements()) Draw(canvas, child, style);
    }

    private void Draw(SKCanvas canvas, XElement element, in VectorStyle inherited)
    {
        string kind = element.Name.LocalName;
        // Elements with another namespace are metadata of drawing programs.
        if (kind is "defs" or "clipPath" or "linearGradient" or "radialGradient" or "title" or "desc" or "metadata" || element.Name.Namespace != _namespace) return;
        var style = inherited.With(element);
        if (style.IsHidden) return;

        // Going back to this count at the end undoes the save and, if there is one, the layer for
        // opacity.
        int saved = canvas.SaveCount;
        canvas.Save();
        // The transform comes before the clip, so that the clip's shape is moved and scaled along
        // with the element.
        if ((string?)element.Attribute("transform") is { } transform) canvas.Concat(VectorNumbers.Transform(transform));
        if (Reference(element, "clip-path") is { } clip)
        {
            using var shape = ClipOf(clip);
            canvas.ClipPath(shape, antialias: true);
        }
        // The layer fades the element as a whole, so overlapping children don't show through each
        // other. An opacity of 0.5 gives an alpha of 128.
        if (style.Opacity < 1)
        {
            using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(style.Opacity * 255 + 0.5f)) };
            canvas.SaveLayer(paint);
        }
        switch (kind)
        {
            case "g" or "svg":
                DrawChildren(canvas, element, style);
                break;
            case "use":
                canvas.Translate(VectorNumbers.One(element, "x"), VectorNumbers.One(element, "y"));
                // The reused element inherits the style of the "use" element, not that of the
                // place where it is defined.
                Draw(canvas, Named(((string?)element.Attribute("href") ?? (string?)element.Attribute(XNamespace.Get("http://www.w3.org/1999/xlink") + "href") ?? "").TrimStart('#')), style);
                break;
            default:
                using (var path = VectorShape.Read(element)) Fill(canvas, path, style);
                break;
        }
        canvas.RestoreToCount(saved);
    }

    private void Fill(SKCanvas canvas, SKPath path, in VectorStyle style)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // The fill comes first, so the inner half of the stroke covers its edge.
        if (SetColour(paint, style.Fill, style.FillOpacity, path)) canvas.DrawPath(path, paint);
        if (style.StrokeWidth <= 0 || !SetColour(paint, style.Stroke, style.StrokeOpacity, path)) return;
        style.SetStroke(paint);
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Returns false if there is nothing to paint. The path matters only to gradients, which may be
    /// laid out over its bounds.
    /// </summary>
    private bool SetColour(SKPaint paint, string colour, float opacity, SKPath path)
    {
        // Fill uses one paint twice; a gradient left over from the fill would hide a plain stroke
        // colour.
        paint.Shader?.Dispose();
        paint.Shader = null;
        if (colour is "none" or "transparent") return false;
        if (colour.StartsWith("url(#", StringComparison.Ordinal))
        {
            // With a shader, only the alpha of the paint's colour counts.
            paint.Color = SKColors.White.WithAlpha((byte)(opacity * 255 + 0.5f));
            paint.Shader = VectorGradient.Read(Named(colour[5..colour.IndexOf(')', StringComparison.Ordinal)]), path.TightBounds, Named);
        }
        else
        {
            var solid = VectorStyle.Colour(colour);
            // The colour's own alpha and the opacity multiply: 128 at 0.5 gives 64.
            paint.Color = solid.WithAlpha((byte)(solid.Alpha * opacity + 0.5f));
        }
        return true;
    }

    /// <summary>
    /// Joins the clip's shapes into one path, which the caller must dispose of. A single shape with
    /// "evenodd" sets that rule for the whole path.
    /// </summary>
    private SKPath ClipOf(XElement clip)
    {
        using var all = new SKPathBuilder();
        foreach (var element in clip.Elements())
        {
            using var shape = VectorShape.Read(element);
            if (VectorStyle.Read(element, "clip-rule") == "evenodd") all.FillType = SKPathFillType.EvenOdd;
            if ((string?)element.Attribute("transform") is not { } transform) all.AddPath(shape);
            else all.AddPath(shape, VectorNumbers.Transform(transform));
        }
        return all.Detach();
    }

    /// <summary>
    /// Returns null if the attribute is absent or is no "url(#...)"; an unknown id throws.
    /// </summary>
    private XElement? Reference(XElement element, string attribute) =>
        VectorStyle.Read(element, attribute) is { } text && text.StartsWith("url(#", StringComparison.Ordinal) ? Named(text[5..text.IndexOf(')', StringComparison.Ordinal)]) : null;

    private XElement Named(string id) => _named.GetValueOrDefault(id) ?? throw new FormatException($"nothing is named \"{id}\"");
}
