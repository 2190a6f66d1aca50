using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.EngineEventHelper;

/// <summary>Moments in an object's life for which events can be raised.</summary>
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

/// <summary>Raises events at certain moments in its object's life, so that content files can react to them.</summary>
public sealed class LifecycleEventBroadcaster : AbstractGameObject
{
    /// <summary>The moments whose events are raised.</summary>
    [Authored] public LifecycleMoments moments;

    /// <summary>Raised when the object is created.</summary>
    [Authored] public BindableEvent onCreate { get; } = new();

    /// <summary>Raised when the object is shown.</summary>
    [Authored] public BindableEvent onEnable { get; } = new();

    /// <summary>Raised before the object's first frame.</summary>
    [Authored] public BindableEvent onStart { get; } = new();

    /// <summary>Raised in each frame.</summary>
    [Authored] public BindableEvent onFrame { get; } = new();

    /// <summary>Raised late in each frame.</summary>
    [Authored] public BindableEvent onLateFrame { get; } = new();

    /// <summary>Raised when the object is hidden.</summary>
    [Authored] public BindableEvent onDisable { get; } = new();

    /// <summary>Raised when the object is destroyed.</summary>
    [Authored] public BindableEvent onDestroy { get; } = new();

    /// <summary>Raised when the player switches to another window.</summary>
    [Authored] public BindableEvent onFocusLost { get; } = new();

    /// <summary>Raised when the player returns to the game's window.</summary>
    [Authored] public BindableEvent onFocusGained { get; } = new();

    /// <summary>Raised when the computer goes to sleep.</summary>
    [Authored] public BindableEvent onPause { get; } = new();

    /// <summary>Raised when the computer wakes up.</summary>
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
