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

    /// <summary>Seconds for which a flag that turns false still counts as true: what comes back at once doesn't blink.</summary>
    [Authored(Min = 0)]
    public float patience;

    private Routine? _waiting;

    /// <summary>Hiding ends the wait.</summary>
    protected override void OnDisable()
    {
        if (_waiting != null) Turn(false);
    }

    protected override void OnValueChanged(object? from, object? to)
    {
        bool isSet = Read(to);
        if (patience <= 0 || isSet || !Read(from) || !IsRunning) Turn(isSet);
        else _waiting ??= CallLater(() => Turn(false), patience);
    }

    private void Turn(bool isSet)
    {
        _waiting?.Stop();
        _waiting = null;
        ActiveStates.Set(isSet, activeOnTrue, activeOnFalse);
    }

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
