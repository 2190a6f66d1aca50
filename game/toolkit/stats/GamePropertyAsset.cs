using AbstractAsset = Corvane.EngineTools.Assets.AbstractAsset;

namespace Corvane.EngineTools.GameDataSystem;

/// <summary>The definition of one stat.</summary>
public sealed class GamePropertyAsset : AbstractAsset, IGameProperty, IDisposable
{
    /// <summary>Shown beside the stat.</summary>
    [Authored] public Sprite? icon;

    /// <summary>The value that it starts with.</summary>
    [Authored] public int valueDefault;

    /// <summary>Nothing takes the stat below it.</summary>
    [Authored] public int valueMin;

    /// <summary>Nothing takes the stat above it.</summary>
    [Authored] public int valueMax;

    /// <summary>A format with the value as {0}; the plain number when left out.</summary>
    [Authored] public string valueFormat = "";

    /// <summary>The whole number stands for a decimal.</summary>
    [Authored] public bool isFloat;

    /// <summary>What one stands for when it is a decimal.</summary>
    [Authored] public float floatFactor;

    private readonly BoundedValue _value = new();

    public GamePropertyAsset() => _value.Changed += () => onValueChanged.Invoke();

    /// <summary>Called after the value changed.</summary>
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
