using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

internal enum Phase
{
    PhysicsStep,
    Frame,
    Animate,
    LateFrame,
}

/// <summary>
/// The running components that override the callback of one phase. Adding and removing take the same time however many there are, and are
/// allowed while the callbacks run. An added component is called from the next run on.
/// </summary>
internal sealed class PhaseList(Phase phase, Action<Component> callback)
{
    public const int Count = 4;

    private static readonly ConcurrentDictionary<Type, int> Masks = new();
    private static readonly string[] MethodNames = ["OnPhysicsStep", "OnFrame", "OnAnimate", "OnLateFrame"];

    private Component?[] _items = new Component?[64];
    private int _used;
    private int _holes;
    private bool _isRunning;

    /// <summary>
    /// Returns one bit for each phase. It is set if the type, or a base class between it and <see cref="Component"/>, overrides the
    /// callback.
    /// </summary>
    public static int MaskOf(Type type) => Masks.GetOrAdd(type, static t =>
    {
        int mask = 0;
        for (int i = 0; i < Count; i++)
        {
            var method = t.GetMethod(MethodNames[i], BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes);
            if (method!.DeclaringType != typeof(Component)) mask |= 1 << i;
        }
        return mask;
    });

    public void Add(Component component)
    {
        if (component.Slots[(int)phase] != 0) return;
        if (_used == _items.Length)
        {
            if (_holes > _used / 4 && !_isRunning) Compact();
            else Array.Resize(ref _items, _used * 2);
        }
        _items[_used++] = component;
        component.Slots[(int)phase] = _used;
    }

    public void Remove(Component component)
    {
        int slot = component.Slots[(int)phase];
        if (slot == 0) return;
        component.Slots[(int)phase] = 0;
        _items[slot - 1] = null;
        _holes++;
    }

    public void Run()
    {
        if (_holes > 32 && _holes > _used / 4) Compact();
        _isRunning = true;
        int end = _used;
        for (int i = 0; i < end; i++)
        {
            var component = _items[i];
            if (component == null) continue;
            try
            {
                callback(component);
            }
            catch (Exception e)
            {
                Log.Exception(e, component.ToString());
            }
        }
        _isRunning = false;
    }

    public void Clear()
    {
        Array.Clear(_items);
        _used = _holes = 0;
        _isRunning = false;
    }

    private void Compact()
    {
        int kept = 0;
        for (int i = 0; i < _used; i++)
        {
            var component = _items[i];
            if (component == null) continue;
            _items[kept++] = component;
            component.Slots[(int)phase] = kept;
        }
        Array.Clear(_items, kept, _used - kept);
        _used = kept;
        _holes = 0;
    }
}
