namespace Engine;

/// <summary>A value between two limits, shown as a bar that fills from the left.</summary>
public class ProgressBar : Control
{
    private float _min, _max = 1, _value;

    public ProgressBar() => CatchesPointer = false;

    /// <summary>The value at which the bar is empty.</summary>
    [Authored]
    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            Set(_value, true);
        }
    }

    /// <summary>The value at which the bar is full.</summary>
    [Authored]
    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            Set(_value, true);
        }
    }

    /// <summary>The value, kept between the limits. A change raises <see cref="OnChange"/>.</summary>
    [Authored]
    public float Value
    {
        get => _value;
        set => Set(value, true);
    }

    /// <summary>Whether the value is rounded to a whole number.</summary>
    [Authored]
    public bool HasWholeNumbers { get; set; }

    /// <summary>Style of the filled bar: "Progress", "Life" or "Foe".</summary>
    [Authored]
    public PanelStyle Style { get; set; } = PanelStyle.Find("Progress");

    /// <summary>Raised when the value has changed, by the player or by code.</summary>
    [Authored]
    public BindableEvent<float> OnChange { get; } = new();

    /// <summary>The value as a part of the range between the limits, from 0 to 1.</summary>
    public float NormalisedValue
    {
        get => _max == _min ? 0 : Math.Clamp((_value - _min) / (_max - _min), 0, 1);
        set => Value = _min + (_max - _min) * value;
    }

    protected internal override bool TakesFocus => false;

    protected override void OnCreate() => _value = Limit(_value);

    /// <summary>Sets the value without raising <see cref="OnChange"/>.</summary>
    public void SetSilently(float value) => Set(value, false);

    protected internal override void Draw(Painter painter, in Rect area, float alpha) =>
        painter.DrawBar(Style, area, NormalisedValue, alpha * Colour.A);

    private void Set(float value, bool tells)
    {
        // While a content file is read, the limits may be set after the value.
        if (LifeStage != LifeStage.Made) value = Limit(value);
        if (value == _value || float.IsNaN(value)) return;
        _value = value;
        if (tells && LifeStage != LifeStage.Made) OnChange.Invoke(value);
    }

    private float Limit(float value)
    {
        if (HasWholeNumbers) value = MathF.Round(value);
        return Math.Max(_min, Math.Min(_max, value));
    }
}
