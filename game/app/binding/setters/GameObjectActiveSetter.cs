namespace Stellan.DataBind;

/// <summary>Shows or hides objects by a value read as a flag: numbers above 0 and the text "true" count.</summary>
public sealed class GameObjectActiveSetter : AbstractSetter
{
    /// <summary>Shown while the flag is true.</summary>
    [Authored]
    public SceneObject?[] activeOnTrue = [];

    /// <summary>Shown while the flag is false.</summary>
    [Authored]
    public SceneObject?[] activeOnFalse = [];

    protected override void OnValueChanged(object? from, object? to) => ActiveStates.Set(Read(to), activeOnTrue, activeOnFalse);

    private bool Read(object? value)
    {
        switch (value)
        {
            case bool flag: return flag;
            case int number: return number > 0;
            case long number: return number > 0;
            case float number: return number > 0;
            case string text when text.Equals("true", StringComparison.OrdinalIgnoreCase): return true;
        }
        Debug.LogError($"ContextView: {Owner.Root.Name}.{Name} => {key} is not a comparable type.");
        return false;
    }
}
