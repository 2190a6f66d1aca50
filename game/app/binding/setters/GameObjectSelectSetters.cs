namespace Stellan.DataBind;

/// <summary>Shows the object with the bound index and hides the others. An index outside the list hides all.</summary>
public sealed class GameObjectSelectSetter : AbstractSetter
{
    /// <summary>The objects; the first one has index 0.</summary>
    [Authored]
    public SceneObject?[] candidate = [];

    protected override void OnValueChanged(object? from, object? to)
    {
        if (to is not int index) return;
        for (int i = 0; i < candidate.Length; i++)
        {
            if (candidate[i] is { } o) o.ActiveSelf = i == index;
            else Debug.LogWarning($"{nameof(GameObjectSelectSetter)}: {Owner.Place()} has a null GameObject at index {i}.");
        }
    }
}

/// <summary>
/// Shows the object whose key equals the bound value's text. The others are hidden or, if <see cref="destroyElse"/> is set, destroyed.
/// </summary>
public sealed class GameObjectMatchSelectSetter : AbstractSetter
{
    public sealed class Pair
    {
        /// <summary>The text to match, including its case.</summary>
        [Authored] public string key = "";

        /// <summary>The object that is shown for this text.</summary>
        [Authored] public SceneObject? value;
    }

    /// <summary>The objects by their keys. If several keys match, the first one counts.</summary>
    [Authored]
    public Pair[] pairs = [];

    /// <summary>Whether <see cref="fallback"/> is shown if no key matches.</summary>
    [Authored]
    public bool useFallback;

    /// <summary>The object that is shown if no key matches.</summary>
    [Authored]
    public SceneObject? fallback;

    /// <summary>Whether the first value is final: all objects that don't match it are destroyed.</summary>
    [Authored]
    public bool destroyElse;

    /// <summary>Replaces the pairs. They are used from the next value on.</summary>
    public void SetPairs(Pair[] newPairs) => pairs = newPairs;

    protected override void OnValueChanged(object? from, object? to)
    {
        if (pairs.Length == 0) return;
        string text = to?.ToString() ?? "";
        var target = Array.Find(pairs, p => p.key == text);
        if (target?.value != null) target.value.ActiveSelf = true;
        if (useFallback && fallback != null) fallback.ActiveSelf = target == null;
        foreach (var pair in pairs)
        {
            // Several keys can show the same object.
            if (pair == target || (pair.value != null && pair.value == target?.value)) continue;
            if (pair.value == null) Debug.LogWarning($"ContextView: {Owner.Place()} => {GetType().Name} has a null GameObject for key {pair.key}.");
            else if (destroyElse) pair.value.Destroy();
            else pair.value.ActiveSelf = false;
        }
        if (destroyElse) pairs = [];
    }
}
