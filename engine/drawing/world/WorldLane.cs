using System.Numerics;

namespace Engine;

/// <summary>
/// Separates the cameras and drawables below its object from all others, so that several battles can take place at the same position.
/// Cameras and drawables without a lane above them share one.
/// </summary>
public sealed class WorldLane : Component
{
    internal static readonly DrawList Shared = new();

    internal readonly DrawList List = new();

    static WorldLane() => World.Resetting += Shared.Clear;

    internal static DrawList Of(SceneObject? o) => o?.GetAbove<WorldLane>()?.List ?? Shared;

    internal static void Join(Component component)
    {
        // A component that is hidden and shown again as it starts has joined already.
        if (component is not IWorldDrawable drawable || component.Lane != null) return;
        component.Lane = Of(component.Owner);
        component.Lane.Add(drawable);
    }

    internal static void Leave(Component component)
    {
        component.Lane?.Remove((IWorldDrawable)component);
        component.Lane = null;
    }

    /// <summary>Moves the drawables of a visible object to the lane of its new parent, if that is another lane.</summary>
    internal static void Move(SceneObject o, SceneObject? formerParent)
    {
        if (Of(formerParent) == Of(o.Parent)) return;
        foreach (var component in o.AllBelow<Component>())
        {
            if (component.Lane == null) continue;
            Leave(component);
            Join(component);
        }
    }
}

/// <summary>The drawables of one lane in drawing order, kept sorted from frame to frame.</summary>
internal sealed class DrawList
{
    private readonly List<Entry> _entries = [];
    private long _sortedFor;

    public int Count => _entries.Count;

    public void Add(IWorldDrawable drawable) => _entries.Add(new Entry { Drawable = drawable });

    public void Remove(IWorldDrawable drawable)
    {
        for (int i = 0; i < _entries.Count; i++)
        {
            if (_entries[i].Drawable != drawable) continue;
            _entries.RemoveAt(i);
            return;
        }
    }

    public void Clear() => _entries.Clear();

    public void Draw(Painter painter, in Rect seen, int layers, Backdrop backdrop)
    {
        // Several cameras may draw the list in the same picture. Nothing moves meanwhile, so it is sorted only once.
        if (_sortedFor != Painter.PicturesBegun) Sort();
        _sortedFor = Painter.PicturesBegun;
        int first = painter.BakesAtOnce ? 0 : DrawBackdrop(painter, seen, layers, backdrop);
        DrawEntries(painter, seen, layers, first, _entries.Count);
    }

    /// <summary>
    /// Draws the repeating layers at the back as one picture, if there is one. Returns how many entries the picture replaces.
    /// </summary>
    private int DrawBackdrop(Painter painter, in Rect seen, int layers, Backdrop backdrop)
    {
        int count = 0;
        ulong looks = (uint)layers;
        for (; count < _entries.Count && _entries[count].Drawable is SpriteView { Repeats: true } layer; count++)
            if (layer.Bounds.Overlaps(seen)) looks = ChangedTiles.Mix(looks, layer.Looks);
        if (count == 0) return 0;
        if (backdrop.IsDue(painter, looks)) TakeBackdrop(painter, seen, layers, backdrop, count);
        if (!backdrop.Draw(painter)) return 0;
        // The layers' own images are kept in memory, because they are needed again as soon as a layer moves.
        if (!painter.IsRepeating) KeepLayers(painter, seen, layers, count);
        return count;
    }

    private void KeepLayers(Painter painter, in Rect seen, int layers, int count)
    {
        bool onlyAsks = painter.OnlyAsks;
        painter.OnlyAsks = true;
        DrawEntries(painter, seen, layers, 0, count);
        painter.OnlyAsks = onlyAsks;
    }

    private void TakeBackdrop(Painter painter, Rect seen, int layers, Backdrop backdrop, int count) =>
        backdrop.Take(painter, p => DrawEntries(p, seen, layers, 0, count));

    private void DrawEntries(Painter painter, in Rect seen, int layers, int from, int to)
    {
        int depth = painter.Depth;
        for (int i = from; i < to; i++)
        {
            var drawable = _entries[i].Drawable;
            if ((layers & 1 << ((Component)drawable).Owner.Layer) == 0) continue;
            try
            {
                if (drawable.Bounds.Overlaps(seen)) drawable.Draw(painter);
            }
            catch (Exception e)
            {
                painter.PopTo(depth);
                Log.Exception(e, $"drawing {drawable}");
            }
        }
    }

    /// <summary>
    /// Sorts the entries by insertion, which is quickest because little changes between frames. Entries with equal keys keep their order.
    /// </summary>
    private void Sort()
    {
        for (int i = 0; i < _entries.Count; i++)
        {
            var drawable = _entries[i].Drawable;
            var entry = new Entry { Drawable = drawable, Layer = drawable.Layer, Order = drawable.Order, Place = drawable.Place };
            int at = i;
            for (; at > 0 && entry.IsBehind(_entries[at - 1]); at--) _entries[at] = _entries[at - 1];
            _entries[at] = entry;
        }
    }

    private struct Entry
    {
        public IWorldDrawable Drawable;
        public int Layer, Order;
        public Vector3 Place;

        public readonly bool IsBehind(in Entry other)
        {
            if (Layer != other.Layer) return Layer < other.Layer;
            if (Order != other.Order) return Order < other.Order;
            if (Place.Z != other.Place.Z) return Place.Z > other.Place.Z;
            return Place.Y > other.Place.Y;
        }
    }
}
