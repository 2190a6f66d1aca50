using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.EngineEventHelper;

/// <summary>Moments of an object's life that can be told of.</summary>
[Flags]
public enum LifecycleMoments
{
    None = 0,
    Create = 1,
    Enable = 2,
    Start = 4,
    Frame = 8,
    LateFrame = 16,
    Disable = 32,
    Destroy = 64,
    FocusLost = 128,
    FocusGained = 256,
    Pause = 512,
    Resume = 1024,
}

/// <summary>Hands the moments of its object's life on to whatever a content file wires to them.</summary>
public sealed class LifecycleEventBroadcaster : AbstractGameObject
{
    /// <summary>The moments that are told of; the events of all others keep silent.</summary>
    [Authored] public LifecycleMoments moments;

    /// <summary>The object was made.</summary>
    [Authored] public BindableEvent onCreate { get; } = new();

    /// <summary>The object is shown.</summary>
    [Authored] public BindableEvent onEnable { get; } = new();

    /// <summary>Before the first frame.</summary>
    [Authored] public BindableEvent onStart { get; } = new();

    /// <summary>Each frame.</summary>
    [Authored] public BindableEvent onFrame { get; } = new();

    /// <summary>Late in each frame.</summary>
    [Authored] public BindableEvent onLateFrame { get; } = new();

    /// <summary>The object is hidden.</summary>
    [Authored] public BindableEvent onDisable { get; } = new();

    /// <summary>The object ends.</summary>
    [Authored] public BindableEvent onDestroy { get; } = new();

    /// <summary>The player turned to another window.</summary>
    [Authored] public BindableEvent onFocusLost { get; } = new();

    /// <summary>The player came back.</summary>
    [Authored] public BindableEvent onFocusGained { get; } = new();

    /// <summary>The machine goes to sleep.</summary>
    [Authored] public BindableEvent onPause { get; } = new();

    /// <summary>The machine woke.</summary>
    [Authored] public BindableEvent onResume { get; } = new();

    protected override void OnCreate() => Tell(LifecycleMoments.Create, onCreate);

    protected override void OnEnable() => Tell(LifecycleMoments.Enable, onEnable);

    protected override void OnStart() => Tell(LifecycleMoments.Start, onStart);

    protected override void OnFrame() => Tell(LifecycleMoments.Frame, onFrame);

    protected override void OnLateFrame() => Tell(LifecycleMoments.LateFrame, onLateFrame);

    protected override void OnDisable() => Tell(LifecycleMoments.Disable, onDisable);

    protected override void OnDestroy() => Tell(LifecycleMoments.Destroy, onDestroy);

    protected override void OnFocus(bool hasFocus)
    {
        if (hasFocus) Tell(LifecycleMoments.FocusGained, onFocusGained);
        else Tell(LifecycleMoments.FocusLost, onFocusLost);
    }

    protected override void OnPause(bool isPaused)
    {
        if (isPaused) Tell(LifecycleMoments.Pause, onPause);
        else Tell(LifecycleMoments.Resume, onResume);
    }

    private void Tell(LifecycleMoments moment, BindableEvent listeners)
    {
        if ((moments & moment) != 0) listeners.Invoke();
    }
}
