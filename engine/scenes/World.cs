namespace Engine;

/// <summary>
/// All live objects, and the frame that moves them. The phases of a frame are: input, start, physics steps, frame, routines, animation,
/// late frame, layout, drawing and destruction. The host calls <see cref="Step"/>; tests call it with simulated time.
/// </summary>
public static class World
{
    private static readonly List<SceneObject> RootList = [];
    private static readonly PhaseList[] Phases =
    [
        new(Phase.PhysicsStep, static c => c.RunPhysicsStep()),
        new(Phase.Frame, static c => c.RunFrame()),
        new(Phase.Animate, static c => c.RunAnimate()),
        new(Phase.LateFrame, static c => c.RunLateFrame()),
    ];

    private static readonly List<Component> ToStart = [];
    private static readonly List<object> ToDestroy = [];
    private static readonly List<(double At, SceneObject Object)> ToDestroyLater = [];
    private static double _physicsDebt;

    /// <summary>Raised first in each frame, to pass on pointer and key events.</summary>
    public static event Action? InputPhase;

    /// <summary>Raised after the late frame, when nothing moves any more.</summary>
    public static event Action? LayoutPhase;

    /// <summary>Raised when the picture of the frame can be drawn. Not raised while the window is minimised.</summary>
    public static event Action? DrawPhase;

    /// <summary>Raised when the world starts again, as between tests. Classes with static state clear it here.</summary>
    public static event Action? Resetting;

    public static IReadOnlyList<SceneObject> Roots => RootList;

    public static int ObjectCount => Count(RootList);

    /// <summary>Runs one frame, which lasts this number of real seconds.</summary>
    public static void Step(double realSeconds, bool draws = true)
    {
        Clock.Advance(realSeconds);
        Raise(InputPhase);
        StartWaiting();
        _physicsDebt += Clock.Delta;
        while (_physicsDebt >= Clock.PhysicsDelta - 1e-9)
        {
            _physicsDebt -= Clock.PhysicsDelta;
            Phases[(int)Phase.PhysicsStep].Run();
        }
        Phases[(int)Phase.Frame].Run();
        Routine.RunAll();
        Phases[(int)Phase.Animate].Run();
        Phases[(int)Phase.LateFrame].Run();
        Raise(LayoutPhase);
        if (draws) Raise(DrawPhase);
        DestroyWaiting();
        Preferences.SaveWhenDue();
    }

    /// <summary>Returns the first visible component of that type; null if there is none. The type can be an interface.</summary>
    public static T? Find<T>(bool includeHidden = false) where T : class
    {
        foreach (var root in RootList)
            if (root.GetBelow<T>(includeHidden) is { } found) return found;
        return null;
    }

    public static List<T> FindAll<T>(bool includeHidden = false) where T : class
    {
        var all = new List<T>();
        foreach (var root in RootList) all.AddRange(root.AllBelow<T>(includeHidden));
        return all;
    }

    /// <summary>Returns an object by its name, or by the end of its path ("Header/Close").</summary>
    public static SceneObject? Find(string nameOrPathEnd, bool includeHidden = false)
    {
        string pathEnd = "/" + nameOrPathEnd;
        return Search(RootList);

        SceneObject? Search(IReadOnlyList<SceneObject> objects)
        {
            foreach (var o in objects)
            {
                if (!o.Exists || (!includeHidden && !o.IsActive)) continue;
                if (o.Name == nameOrPathEnd || ("/" + o.Path).EndsWith(pathEnd, StringComparison.Ordinal)) return o;
                if (Search(o.Children) is { } found) return found;
            }
            return null;
        }
    }

    /// <summary>Tells every running component that the machine goes to sleep or has woken.</summary>
    public static void TellPause(bool isPaused) => Tell(c => c.TellPause(isPaused));

    public static void TellFocus(bool hasFocus) => Tell(c => c.TellFocus(hasFocus));

    public static void TellQuit() => Tell(c => c.TellQuit());

    /// <summary>Destroys all objects and clears all static state, as if the program had just begun.</summary>
    public static void Reset()
    {
        foreach (var root in RootList.ToArray()) root.End();
        DestroyWaiting();
        Routine.StopAll();
        RootList.Clear();
        ToStart.Clear();
        ToDestroy.Clear();
        ToDestroyLater.Clear();
        foreach (var list in Phases) list.Clear();
        _physicsDebt = 0;
        // Must be the first: images that are still being drawn would otherwise bring back state that the others have cleared.
        Baker.Forget();
        Raise(Resetting);
        Clock.Reset();
    }

    internal static void AddRoot(SceneObject o) => RootList.Add(o);

    internal static void RemoveRoot(SceneObject o) => RootList.Remove(o);

    internal static void Join(Component component)
    {
        if (component.IsStarted) AddToPhases(component);
        else if (!component.WaitsForStart)
        {
            component.WaitsForStart = true;
            ToStart.Add(component);
        }
    }

    internal static void Leave(Component component)
    {
        foreach (var list in Phases) list.Remove(component);
        WorldLane.Leave(component);
    }

    internal static void Destroy(SceneObject o, double afterSeconds)
    {
        if (o.IsTemplate) throw new InvalidOperationException($"{o.Path} is a template");
        if (!o.Exists || o.IsDestroyQueued) return;
        if (afterSeconds > 0)
        {
            ToDestroyLater.Add((Clock.Seconds + afterSeconds, o));
            return;
        }
        o.IsDestroyQueued = true;
        ToDestroy.Add(o);
    }

    internal static void Destroy(Component component)
    {
        if (!component.Exists || component.IsDestroyQueued) return;
        component.IsDestroyQueued = true;
        ToDestroy.Add(component);
    }

    private static void StartWaiting()
    {
        // The start callback of a component may show further objects. They start in the same frame, before the first frame callback.
        for (int i = 0; i < ToStart.Count; i++)
        {
            var component = ToStart[i];
            component.WaitsForStart = false;
            if (!component.IsRunning) continue;
            component.Start();
            if (component.IsRunning) AddToPhases(component);
        }
        ToStart.Clear();
    }

    private static void AddToPhases(Component component)
    {
        WorldLane.Join(component);
        int mask = PhaseList.MaskOf(component.GetType());
        for (int i = 0; mask != 0; i++, mask >>= 1)
            if ((mask & 1) != 0) Phases[i].Add(component);
    }

    private static void DestroyWaiting()
    {
        for (int i = ToDestroyLater.Count - 1; i >= 0; i--)
        {
            if (ToDestroyLater[i].At > Clock.Seconds) continue;
            Destroy(ToDestroyLater[i].Object, 0);
            ToDestroyLater.RemoveAt(i);
        }
        // Everything that the callbacks destroy is destroyed in the same loop.
        for (int i = 0; i < ToDestroy.Count; i++)
        {
            if (ToDestroy[i] is SceneObject o)
            {
                o.End();
                continue;
            }
            var component = (Component)ToDestroy[i];
            component.End();
            component.Owner.Forget(component);
        }
        ToDestroy.Clear();
    }

    private static void Tell(Action<Component> message)
    {
        foreach (var component in FindAll<Component>())
        {
            if (!component.IsRunning) continue;
            try
            {
                message(component);
            }
            catch (Exception e)
            {
                Log.Exception(e, component.ToString());
            }
        }
    }

    private static void Raise(Action? phase)
    {
        if (phase == null) return;
        foreach (var listener in Delegate.EnumerateInvocationList(phase))
        {
            try
            {
                listener();
            }
            catch (Exception e)
            {
                Log.Exception(e, "frame phase");
            }
        }
    }

    private static int Count(IReadOnlyList<SceneObject> objects)
    {
        int count = objects.Count;
        foreach (var o in objects) count += Count(o.Children);
        return count;
    }
}
