namespace Stellan.DataBind;

/// <summary>Shows one entry of the nearest context in a view and follows its changes.</summary>
public abstract class AbstractSetter : ContextFollower
{
    /// <summary>Name of the entry.</summary>
    [Authored(Required = true)]
    protected internal string key = "";

    /// <summary>Updates the layout whenever a context is set.</summary>
    [Authored]
    protected bool forceUpdateLayout;

    /// <summary>The rectangle whose layout <see cref="forceUpdateLayout"/> is meant for.</summary>
    [Authored]
    protected RectShape? targetRectTransform;

    private IProperty? _property;

    /// <summary>Shows a value. When a context is set, called with the current value as both the old and the new one.</summary>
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
