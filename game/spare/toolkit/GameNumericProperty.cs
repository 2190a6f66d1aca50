using Corvane.EngineTools.BigNumberSystem;

namespace Corvane.EngineTools.GamePropertySystem;

/// <summary>
/// A number with optional bounds. If the lower bound is above the upper one, the upper one applies. Switching a bound off doesn't restore
/// the value that it has limited.
/// </summary>
public abstract class GameNumericProperty<TValue> : GameProperty<TValue> where TValue : struct, IComparisonOperators<TValue, TValue, bool>
{
    private bool _useValueMin;
    private TValue _valueMin;
    private bool _useValueMax;
    private TValue _valueMax;

    public bool UseValueMin
    {
        get => _useValueMin;
        set
        {
            _useValueMin = value;
            SetValue(Value, false);
        }
    }

    /// <summary>The lower bound. Setting it also switches it on.</summary>
    public TValue ValueMin
    {
        get => _valueMin;
        set
        {
            _valueMin = value;
            UseValueMin = true;
        }
    }

    public bool UseValueMax
    {
        get => _useValueMax;
        set
        {
            _useValueMax = value;
            SetValue(Value, false);
        }
    }

    /// <summary>The upper bound. Setting it also switches it on.</summary>
    public TValue ValueMax
    {
        get => _valueMax;
        set
        {
            _valueMax = value;
            UseValueMax = true;
        }
    }

    public override bool Equals(TValue lhs, TValue rhs) => lhs == rhs;

    protected override TValue FilterValue(TValue value)
    {
        if (UseValueMin) value = ClampValueMin(value, ValueMin);
        return UseValueMax ? ClampValueMax(value, ValueMax) : value;
    }

    protected virtual TValue ClampValueMin(TValue value, TValue valueMin) => value < valueMin ? valueMin : value;

    protected virtual TValue ClampValueMax(TValue value, TValue valueMax) => value > valueMax ? valueMax : value;
}

public sealed class GameIntProperty : GameNumericProperty<int>;

public sealed class GameLongProperty : GameNumericProperty<long>;

public sealed class GameUIntProperty : GameNumericProperty<uint>;

public sealed class GameULongProperty : GameNumericProperty<ulong>;

public sealed class GameDecimalProperty : GameNumericProperty<decimal>;

public sealed class GameBigIntegerProperty : GameNumericProperty<BigInteger>;

public sealed class GameBigNumberProperty : GameNumericProperty<BigNumber>;

/// <summary>A number for which values count as equal if they differ by less than a millionth.</summary>
public sealed class GameFloatProperty : GameNumericProperty<float>
{
    public override bool Equals(float lhs, float rhs) => ReactiveFloatProperty.AreClose(lhs, rhs);
}

/// <summary>A number for which infinite values never count as equal.</summary>
public sealed class GameDoubleProperty : GameNumericProperty<double>
{
    public override bool Equals(double lhs, double rhs) => SimpleMath.IsEqualTo(lhs, rhs);
}

public sealed class GameFlagProperty : GameProperty<bool>
{
    public override bool Equals(bool lhs, bool rhs) => lhs == rhs;

    protected override bool FilterValue(bool value) => value;
}

/// <summary>A text for which empty texts never count as equal.</summary>
public sealed class GameStringProperty : GameProperty<string?>
{
    public override bool Equals(string? lhs, string? rhs) => !string.IsNullOrEmpty(lhs) && lhs == rhs;

    protected override string? FilterValue(string? value) => value;
}
