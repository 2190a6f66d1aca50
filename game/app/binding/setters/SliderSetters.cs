namespace Stellan.DataBind;

/// <summary>Sets the value of a slider or bar to a bound number.</summary>
public sealed class SliderValueSetter : AbstractSetter
{
    /// <summary>The slider or bar; the one on the same object if left out.</summary>
    [Authored] public ProgressBar? reference;

    protected override void OnReset() => reference ??= Get<ProgressBar>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (Numbers.TryRead(to, out float value)) reference!.Value = value;
        else Debug.LogError($"ContextView: {Owner.Root.Name}.{Name} => {key} is not castable({to}(Type:{to?.GetType().Name}).");
    }
}

/// <summary>Sets only the maximum of a slider. Templates use <see cref="SliderSetter"/> instead.</summary>
public sealed class SliderMaxSetter : AbstractSetter
{
    /// <summary>The slider or bar; the one on the same object if left out.</summary>
    [Authored] public ProgressBar? reference;

    protected override void OnReset() => reference ??= Get<ProgressBar>();

    protected override void OnStart() =>
        Debug.LogError($"{Owner.Place()} {nameof(SliderMaxSetter)} is deprecated. Please use {nameof(SliderSetter)} instead.");

    protected override void OnValueChanged(object? from, object? to)
    {
        if (!Numbers.TryRead(to, out float value))
            Debug.LogError($"ContextView: {Owner.Root.Name}.{Name} => {key} is not castable({to}(Type:{to?.GetType().Name}).");
        reference!.Max = value;
    }
}

/// <summary>Binds a slider's maximum, minimum and value to three entries of a context.</summary>
public sealed class SliderSetter : ContextFollower
{
    /// <summary>The slider or bar; the one on the same object if left out.</summary>
    [Authored] public ProgressBar? reference;

    /// <summary>Name of the entry for the maximum.</summary>
    [Authored] public string maxKey = "";

    /// <summary>Name of the entry for the minimum; the minimum is 0 if left out.</summary>
    [Authored] public string minKey = "";

    /// <summary>Name of the entry for the value.</summary>
    [Authored] public string valueKey = "";

    private readonly Binding _max;
    private readonly Binding _min;
    private readonly Binding _value;

    public SliderSetter()
    {
        _max = new Binding(this, 1);
        _min = new Binding(this, 0);
        _value = new Binding(this, 0);
    }

    protected override void OnReset() => reference ??= Get<ProgressBar>();

    protected override void OnContextSet(AbstractContext context)
    {
        _max.Bind(context, maxKey);
        if (!string.IsNullOrEmpty(minKey)) _min.Bind(context, minKey);
        _value.Bind(context, valueKey);
    }

    protected override void OnContextRemove(AbstractContext? context)
    {
        _max.Unbind();
        _min.Unbind();
        _value.Unbind();
    }

    private void Draw()
    {
        // Sets the range first, because the slider limits its value to it.
        reference!.Max = _max.Number;
        reference.Min = _min.Number;
        reference.Value = _value.Number;
    }

    /// <summary>One of the three numbers with the property that it follows.</summary>
    private sealed class Binding(SliderSetter setter, float initial)
    {
        private IProperty? _property;

        public float Number { get; private set; } = initial;

        public void Bind(AbstractContext context, string key)
        {
            string place = $"ContextView: {setter.Owner.Place()} => {context.GetType().Name}";
            if (!context.TryGetValue(key, out object? entry))
            {
                Debug.LogError($"{place} has no property named {key}.\n{setter.Owner.Path}");
                return;
            }
            if (entry == null)
            {
                Debug.LogError($"{place}.{key} is null.");
                return;
            }
            _property = entry as IProperty;
            if (_property != null) _property.OnValueChangedAction += OnChanged;
            OnChanged(null, _property != null ? _property.Value : entry);
        }

        public void Unbind()
        {
            if (_property != null) _property.OnValueChangedAction -= OnChanged;
            _property = null;
        }

        private void OnChanged(object? from, object? to)
        {
            if (!Numbers.TryRead(to, out float number))
            {
                Debug.LogError($"InvalidCastException: {to}(Type:{to?.GetType().Name}");
                return;
            }
            Number = number;
            setter.Draw();
        }
    }
}
