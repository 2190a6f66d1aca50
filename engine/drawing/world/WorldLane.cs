using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps all cameras and drawables below its object to themselves, so that several battles can stand in one place.
/// What has no lane above it shares one.
/// </summary>
public sealed class WorldLane : Component
{
    internal static readonly DrawList Shared = new();

    internal readonly DrawList List = new();

    static WorldLane() => World.Resetting += Shared.Clear;

    internal static DrawList Of(SceneObject? o) => o?.GetAbove<WorldLane>()?.List ?? Shared;

    internal static void Join(Component component)
    {
        if (component is not IWorldDrawable drawable) return;
        component.Lane = Of(component.Owner);
        component.Lane.Add(drawable);
    }

    internal static void Leave(Component component)
    {
        component.Lane?.Remove((IWorldDrawable)component);
        component.Lane = null;
    }

    /// <summary>A visible object has a new parent, perhaps in another lane.</summary>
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

    public void Draw(Painter painter, in Rect seen, int layers)
    {
        Sort();
        int depth = painter.Depth;
        for (int i = 0; i < _entries.Count; i++)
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

    /// <summary>Little changes between frames: moving the few that are out of place is quickest, and equals keep their order.</summary>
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
