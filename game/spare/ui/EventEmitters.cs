namespace Stellan.Beta;

/// <summary>Passes a value to everything that a template binds to its event.</summary>
public abstract class EngineEventEmitter<T> : Component
{
    /// <summary>The last value.</summary>
    [Authored] public T? current;

    /// <summary>Raised with each value.</summary>
    [Authored] public BindableEvent<T> onSetEvent { get; } = new();

    public void Set(T value)
    {
        current = value;
        onSetEvent.Invoke(value);
        OnSet(value);
    }

    protected virtual void OnSet(T value) { }
}

/// <summary>Passes a flag to one event and its opposite to another one.</summary>
public sealed class EngineEventEmitterByFlag : EngineEventEmitter<bool>
{
    /// <summary>Raised with the opposite of each value.</summary>
    [Authored] public BindableEvent<bool> onUnsetEvent { get; } = new();

    protected override void OnSet(bool value) => onUnsetEvent.Invoke(!value);
}

public sealed class EngineEventEmitterByFloat : EngineEventEmitter<float>;

public sealed class EngineEventEmitterByInt : EngineEventEmitter<int>;

public sealed class EngineEventEmitterByString : EngineEventEmitter<string>;

/// <summary>Shows only the object that has a certain name.</summary>
public sealed class ToggleChildrenByString : Component
{
    /// <summary>Name of the object that is shown.</summary>
    [Authored] public string current = "";

    /// <summary>The objects of which one is shown.</summary>
    [Authored] public SceneObject[] children = [];

    public void Set(string value)
    {
        current = value;
        foreach (var child in children) child.ActiveSelf = child.Name == value;
    }
}
