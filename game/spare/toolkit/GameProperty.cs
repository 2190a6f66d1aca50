/*
 * Holds a whole number with adjustable bounds, and hands storage, change listeners and the
 * adjustment to the bounds over to one BoundedValue. A new bound is passed on to it at once, while
 * readers get the number either raw or converted for display.
 */
namespace Corvane.EngineTools.GameDataSystem;

/// <summary>A stat whose value can change while the game runs.</summary>
public sealed class GameProperty : IGameProperty, IDisposable
{
    private readonly BoundedValue _value = new();
    private int _valueMin;
    private int _valueMax;

    public GameProperty(string id, Sprite? icon, int valueDefault, int valueMin, int valueMax, bool isFloat, float floatFactor)
    {
        (Id, Icon, ValueDefault, _valueMin, _valueMax, IsFloat, FloatFactor) = (id, icon, valueDefault, valueMin, valueMax, isFloat, floatFactor);
        // The bounds were assigned to their fields directly, so neither Raise nor Lower has run,
        // and the default is stored without being compared to them.
        _value.Value = valueDefault;
    }

    /// <summary>Creates the stat with the settings of an asset, except its format.</summary>
    public GameProperty(GamePropertyAsset asset)
        : this(asset.Id, asset.icon, asset.valueDefault, asset.valueMin, asset.valueMax, asset.isFloat, asset.floatFactor) { }

    public event Action? OnValueChanged
    {
        add => _value.Changed += value;
        remove => _value.Changed -= value;
    }

    public string Id { get; }
    public Sprite? Icon { get; }
    public string NameKey => $"Property.{Id}.Name";
    public string DescKey => $"Property.{Id}.Desc";
    public string? ValueFormat { get; set; }
    /// <summary>
    /// Changing this later leaves the current value as it is.
    /// </summary>
    public int ValueDefault { get; set; }
    public int Value => _value.Value;
    public bool IsFloat { get; }
    public float FloatFactor { get; }
    public object ValueObject => BoundedValue.ToObject(Value, IsFloat, FloatFactor);

    public int ValueMin
    {
        get => _valueMin;
        set
        {
            if (_valueMin == value) return;
            // The bound is stored before the value is adjusted, so code that runs during Raise
            // already reads the new one.
            _valueMin = value;
            _value.Raise(value);
        }
    }

    public int ValueMax
    {
        get => _valueMax;
        set
        {
            if (_valueMax == value) return;
            _valueMax = value;
            _value.Lower(value);
        }
    }

    public void Dispose() => _value.Forget();
}
