namespace Stellan.DataBind;

/// <summary>An entry whose changes reach views inside the assignment.</summary>
public interface IProperty
{
    object? Value { get; set; }

    /// <summary>Gets the old and the new value.</summary>
    Action<object?, object?>? OnValueChangedAction { get; set; }
}

/// <summary>
/// One observable value. Assigning an equal value does nothing, and nothing is boxed before that is known; null over
/// null counts as a change.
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
