namespace Stellan.DataBind;

/// <summary>Shows or hides objects by a bound flag. Numbers above 0 and the text "true" also count as true.</summary>
public sealed class GameObjectActiveSetter : AbstractSetter
{
    /// <summary>Objects that are shown while the flag is true.</summary>
    [Authored]
    public SceneObject?[] activeOnTrue = [];

    /// <summary>Objects that are shown while the flag is false.</summary>
    [Authored]
    public SceneObject?[] activeOnFalse = [];

    /// <summary>
    /// Time in seconds for which a flag that turns false still counts as true, so that objects don't blink if it soon turns true again.
    /// </summary>
    [Authored(Min = 0)]
    public float patience;

    private Routine? _waiting;

    /// <summary>Applies a pending change at once, because the wait ends when the object is hidden.</summary>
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
