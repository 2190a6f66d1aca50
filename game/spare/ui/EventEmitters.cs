namespace Stellan.Beta;

/// <summary>Hands a value on to whatever a template binds to it.</summary>
public abstract class EngineEventEmitter<T> : Component
{
    /// <summary>The value handed on last.</summary>
    [Authored] public T? current;

    /// <summary>Gets each value.</summary>
    [Authored] public BindableEvent<T> onSetEvent { get; } = new();

    public void Set(T value)
    {
        current = value;
        onSetEvent.Invoke(value);
        OnSet(value);
    }

    protected virtual void OnSet(T value) { }
}

/// <summary>Drives what is bound to "true" and what is bound to "false" from one flag.</summary>
public sealed class EngineEventEmitterByFlag : EngineEventEmitter<bool>
{
    /// <summary>Gets the opposite of each value.</summary>
    [Authored] public BindableEvent<bool> onUnsetEvent { get; } = new();

    protected override void OnSet(bool value) => onUnsetEvent.Invoke(!value);
}

public sealed class EngineEventEmitterByFloat : EngineEventEmitter<float>;

public sealed class EngineEventEmitterByInt : EngineEventEmitter<int>;

public sealed class EngineEventEmitterByString : EngineEventEmitter<string>;

/// <summary>Shows the one object that has the name.</summary>
public sealed class ToggleChildrenByString : Component
{
    /// <summary>The name now shown.</summary>
    [Authored] public string current = "";

    /// <summary>Of which one is shown.</summary>
    [Authored] public SceneObject[] children = [];

    public void Set(string value)
    {
        current = value;
        foreach (var child in children) child.ActiveSelf = child.Name == value;
    }
}
