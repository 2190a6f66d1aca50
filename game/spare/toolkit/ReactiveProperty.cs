namespace Corvane.EngineTools.GameDataSystem;

/// <summary>
/// A value that notifies its listeners of changes. Setting an equal value is no change; each subclass defines which values are equal.
/// </summary>
public abstract class AbstractReactiveProperty<TValue> : IEqualityComparer<TValue>
{
    private TValue _value = default!;

    /// <summary>Raised before a change, while the old value can still be read.</summary>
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

    /// <summary>Sets the value and notifies the listeners, even if it is equal to the old one.</summary>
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

    /// <summary>
    /// Returns whether both values are the same object. Values of value types never are, so each write of them counts as a change, unless a
    /// subclass compares them in another way.
    /// </summary>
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

/// <summary>A number for which values count as equal if they differ by less than a millionth.</summary>
public sealed class ReactiveFloatProperty : AbstractReactiveProperty<float>
{
    public override bool Equals(float x, float y) => AreClose(x, y);

    internal static bool AreClose(float x, float y) => Math.Abs(y - x) < Math.Max(0.000001f * Math.Max(Math.Abs(x), Math.Abs(y)), 8 * float.Epsilon);
}

/// <summary>A text for which null and an empty text count as equal.</summary>
public sealed class ReactiveStringProperty : AbstractReactiveProperty<string?>
{
    public override bool Equals(string? x, string? y) => (x ?? "") == (y ?? "");
}

/// <summary>An object for which objects with the same hash count as equal.</summary>
public sealed class ReactiveClassProperty<TObject> : AbstractReactiveProperty<TObject?> where TObject : class
{
    public override bool Equals(TObject? x, TObject? y) => x == null || y == null ? x == y : GetHashCode(x) == GetHashCode(y);
}

/// <summary>A value for which values with the same hash count as equal.</summary>
public sealed class ReactiveStructProperty<TObject> : AbstractReactiveProperty<TObject> where TObject : struct
{
    public override bool Equals(TObject x, TObject y) => GetHashCode(x) == GetHashCode(y);
}

/// <summary>An object of the scene, or one of its components.</summary>
public sealed class ReactiveEngineObjectProperty<TObject> : AbstractReactiveProperty<TObject?> where TObject : class
{
    public override int GetHashCode(TObject? obj) => obj is SceneObject found ? found.Number : base.GetHashCode(obj);
}
