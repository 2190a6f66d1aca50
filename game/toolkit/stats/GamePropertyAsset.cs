using AbstractAsset = Corvane.EngineTools.Assets.AbstractAsset;

namespace Corvane.EngineTools.GameDataSystem;

/// <summary>Definition of a stat.</summary>
public sealed class GamePropertyAsset : AbstractAsset, IGameProperty, IDisposable
{
    /// <summary>Icon beside the stat.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Initial value of the stat.</summary>
    [Authored] public int valueDefault;

    /// <summary>Lowest value of the stat.</summary>
    [Authored] public int valueMin;

    /// <summary>Highest value of the stat.</summary>
    [Authored] public int valueMax;

    /// <summary>Format of the value, which is {0}; the plain number when left out.</summary>
    [Authored] public string valueFormat = "";

    /// <summary>Whether the value stands for a decimal.</summary>
    [Authored] public bool isFloat;

    /// <summary>Factor that converts the value to a decimal. Counts only with isFloat.</summary>
    [Authored] public float floatFactor;

    private readonly BoundedValue _value = new();

    public GamePropertyAsset() => _value.Changed += () => onValueChanged.Invoke();

    /// <summary>Raised after the value has changed.</summary>
    [Authored] public BindableEvent onValueChanged { get; } = new();

    public Sprite? Icon => icon;
    public string NameKey => $"Property.{Id}.Name";
    public string DescKey => $"Property.{Id}.Desc";
    public string? ValueFormat => valueFormat;
    public int Value => _value.Value;
    public bool IsFloat => isFloat;
    public float FloatFactor => floatFactor;
    public object ValueObject => BoundedValue.ToObject(Value, isFloat, floatFactor);

    public int ValueDefault
    {
        get => valueDefault;
        set => valueDefault = value;
    }

    public int ValueMin
    {
        get => valueMin;
        set
        {
            if (valueMin == value) return;
            valueMin = value;
            _value.Raise(value);
        }
    }

    public int ValueMax
    {
        get => valueMax;
        set
        {
            if (valueMax == value) return;
            valueMax = value;
            _value.Lower(value);
        }
    }

    public void Dispose() => onValueChanged.Clear();
}
