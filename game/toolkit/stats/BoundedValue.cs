/*
 * Holds an integer and raises Changed after each real change; Raise and Lower apply a limit once
 * without keeping it, so later writes to Value aren't limited.
 */
namespace Corvane.EngineTools.GameDataSystem;

/// <summary>An integer that is adjusted when its limits change.</summary>
internal sealed class BoundedValue
{
    private int _value;

    public event Action? Changed;

    public int Value
    {
        get => _value;
        set
        {
            if (_value == value) return;
            _value = value;
            Changed?.Invoke();
        }
    }

    /// <summary>
    /// The result is a boxed float either way: 25 with a factor of 0.5 gives 12.5, and 25 without
    /// isFloat.
    /// </summary>
    public static object ToObject(int value, bool isFloat, float factor) => isFloat ? value * factor : (float)value;

    public void Raise(int minimum) => Value = Math.Max(Value, minimum);

    public void Lower(int maximum) => Value = Math.Min(Value, maximum);

    public void Forget() => Changed = null;
}
