namespace Corvane.EngineTools;

public sealed class BooleanEqualityComparer : IEqualityComparer<bool>
{
    public bool Equals(bool x, bool y) => x == y;

    public int GetHashCode(bool value) => value ? 1 : 0;
}

public sealed class IntegerEqualityComparer : IEqualityComparer<int>
{
    public bool Equals(int x, int y) => x == y;

    public int GetHashCode(int value) => value;
}

/// <summary>Compares numbers after rounding them to a number of decimal places.</summary>
public sealed class DoubleEqualityComparer(int digits = 3) : IEqualityComparer<double>
{
    public bool Equals(double x, double y) => Math.Round(x, digits) == Math.Round(y, digits);

    public int GetHashCode(double value) => Math.Round(value, digits).GetHashCode();
}

/// <summary>Compares numbers after rounding them to a number of decimal places.</summary>
public sealed class FloatEqualityComparer(int digits = 3) : IEqualityComparer<float>
{
    public bool Equals(float x, float y) => Math.Round((double)x, digits) == Math.Round((double)y, digits);

    public int GetHashCode(float value) => Math.Round((double)value, digits).GetHashCode();
}
