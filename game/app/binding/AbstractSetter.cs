namespace Stellan.DataBind;

/// <summary>Draws one entry of the nearest context into a view and follows its changes.</summary>
public abstract class AbstractSetter : ContextFollower
{
    /// <summary>The name of the entry to show.</summary>
    [Authored(Required = true)]
    protected internal string key = "";

    /// <summary>Lays out <see cref="targetRectTransform"/> anew whenever a context is set.</summary>
    [Authored]
    protected bool forceUpdateLayout;

    /// <summary>What <see cref="forceUpdateLayout"/> lays out.</summary>
    [Authored]
    protected RectShape? targetRectTransform;

    private IProperty? _property;

    /// <summary>Draws a value. Comes with the current value twice when a context is set.</summary>
    protected abstract void OnValueChanged(object? from, object? to);

    protected sealed override void OnContextSet(AbstractContext context)
    {
        if (!context.TryGetValue(key, out object? entry))
        {
            Debug.LogError($"ContextView: {Owner.Place()} => {context.GetType().Name} has no property named {key}.");
            return;
        }
        _property = entry as IProperty;
        if (_property != null)
        {
            _property.OnValueChangedAction += OnValueChanged;
            entry = _property.Value;
        }
        OnValueChanged(entry, entry);
        if (forceUpdateLayout) Layout.Invalidate();
    }

    protected sealed override void OnContextRemove(AbstractContext? context)
    {
        if (_property == null) return;
        _property.OnValueChangedAction -= OnValueChanged;
        _property = null;
    }
}
