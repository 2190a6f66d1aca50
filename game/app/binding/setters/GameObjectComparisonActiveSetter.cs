namespace Stellan.DataBind;

/// <summary>Shows or hides objects by comparing a bound number with a threshold.</summary>
public sealed class GameObjectComparisonActiveSetter : AbstractSetter
{
    public enum Comparison
    {
        Greater = 0,
        GreaterOrEqual = 1,
        Equal = 2,
        Less = 3,
        LessOrEqual = 4,
    }

    /// <summary>The threshold.</summary>
    [Authored]
    public float value;

    /// <summary>How the bound number is compared with the threshold.</summary>
    [Authored]
    public Comparison comparison;

    /// <summary>Objects that are shown while the comparison is true.</summary>
    [Authored]
    public SceneObject?[] activeOnTrue = [];

    /// <summary>Objects that are shown while the comparison is false.</summary>
    [Authored]
    public SceneObject?[] activeOnFalse = [];

    private float _to;

    public void SetValue(float threshold)
    {
        value = threshold;
        Compare();
    }

    protected override void OnValueChanged(object? from, object? to)
    {
        if (!Numbers.TryRead(to, out _to)) Debug.LogError($"ContextView: {Owner.Root.Name}.{Name} => {key} is not a comparable type.");
        Compare();
    }

    private void Compare()
    {
        bool holds = comparison switch
        {
            Comparison.Greater => _to > value,
            Comparison.GreaterOrEqual => _to >= value,
            Comparison.Equal => _to == value,
            Comparison.Less => _to < value,
            _ => _to <= value,
        };
        ActiveStates.Set(holds, activeOnTrue, activeOnFalse, $"{nameof(GameObjectComparisonActiveSetter)}: {Owner.Place()}");
    }
}
