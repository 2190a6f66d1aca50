namespace Stellan.DataBind;

/// <summary>An entry of a context whose value can change. Views are updated during the assignment.</summary>
public interface IProperty
{
    object? Value { get; set; }

    /// <summary>Called with the old and the new value.</summary>
    Action<object?, object?>? OnValueChangedAction { get; set; }
}

/// <summary>
/// An observable value. Assigning an equal value has no effect, except that null after null counts as a change. Values are boxed only for
/// real changes.
/// </summary>
public class Property<T> : IProperty
{
    private T? _value;

    public T? Value
    {
        get => _value;
        set
        {
            if (_value is not null && EqualityComparer<T>.Default.Equals(_value, value)) return;
            var old = _value;
            _value = value;
            OnValueChangedAction?.Invoke(old, value);
        }
    }

    public virtual Action<object?, object?>? OnValueChangedAction { get; set; }

    object? IProperty.Value
    {
        get => _value;
        set => Value = (T?)value;
    }
}
