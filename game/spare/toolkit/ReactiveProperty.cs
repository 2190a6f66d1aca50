namespace Corvane.EngineTools.GameDataSystem;

/// <summary>A value that tells of its changes. Writing an equal one is none; what counts as equal is up to the kind.</summary>
public abstract class AbstractReactiveProperty<TValue> : IEqualityComparer<TValue>
{
    private TValue _value = default!;

    /// <summary>The old value still stands.</summary>
    public event Action? BeforeChangeEvent;

    public event Action? AfterChangeEvent;

    public event Action? OnChangedEvent;

    public TValue Value
    {
        get => _value;
        set
        {
            if (!Equals(_value, value)) ForcedValue = value;
        }
    }

    /// <summary>Tells of the change even when there is none.</summary>
    public TValue ForcedValue
    {
        set
        {
            BeforeChangeEvent?.Invoke();
            _value = value;
            AfterChangeEvent?.Invoke();
            OnChangedEvent?.Invoke();
        }
    }

    /// <summary>The very same object. Two plain values never are, so a kind that keeps this rule tells of every write.</summary>
    public virtual bool Equals(TValue? x, TValue? y) => ReferenceEquals(x, y);

    public virtual int GetHashCode(TValue obj) => obj?.GetHashCode() ?? 0;
}

public sealed class ReactiveFlagProperty : AbstractReactiveProperty<bool>
{
    public override bool Equals(bool x, bool y) => x == y;
}

public sealed class ReactiveIntProperty : AbstractReactiveProperty<int>
{
    public override bool Equals(int x, int y) => x == y;
}

/// <summary>Values that differ by less than a millionth part are equal.</summary>
public sealed class ReactiveFloatProperty : AbstractReactiveProperty<float>
{
    public override bool Equals(float x, float y) => AreClose(x, y);

    internal static bool AreClose(float x, float y) => Math.Abs(y - x) < Math.Max(0.000001f * Math.Max(Math.Abs(x), Math.Abs(y)), 8 * float.Epsilon);
}

/// <summary>No text and an empty one are equal.</summary>
public sealed class ReactiveStringProperty : AbstractReactiveProperty<string?>
{
    public override bool Equals(string? x, string? y) => (x ?? "") == (y ?? "");
}

/// <summary>Objects of one hash are equal.</summary>
public sealed class ReactiveClassProperty<TObject> : AbstractReactiveProperty<TObject?> where TObject : class
{
    public override bool Equals(TObject? x, TObject? y) => x == null || y == null ? x == y : GetHashCode(x) == GetHashCode(y);
}

/// <summary>Values of one hash are equal.</summary>
public sealed class ReactiveStructProperty<TObject> : AbstractReactiveProperty<TObject> where TObject : struct
{
    public override bool Equals(TObject x, TObject y) => GetHashCode(x) == GetHashCode(y);
}

/// <summary>Holds an object of the world or one of its components.</summary>
public sealed class ReactiveEngineObjectProperty<TObject> : AbstractReactiveProperty<TObject?> where TObject : class
{
    public override int GetHashCode(TObject? obj) => obj is SceneObject found ? found.Number : base.GetHashCode(obj);
}
