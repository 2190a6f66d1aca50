namespace Stellan.DataBind;

/// <summary>Shows the object at the bound index; one outside hides them all.</summary>
public sealed class GameObjectSelectSetter : AbstractSetter
{
    /// <summary>The object at the bound index is shown, all others are hidden; the first one has 0.</summary>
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

/// <summary>Shows the object whose key is the bound value's text and hides, or for good destroys, the others.</summary>
public sealed class GameObjectMatchSelectSetter : AbstractSetter
{
    public sealed class Pair
    {
        /// <summary>The text to match, to the letter.</summary>
        [Authored] public string key = "";

        /// <summary>What is shown for it.</summary>
        [Authored] public SceneObject? value;
    }

    /// <summary>The objects by their keys; the first match counts.</summary>
    [Authored]
    public Pair[] pairs = [];

    /// <summary>Shows <see cref="fallback"/> when no key matches.</summary>
    [Authored]
    public bool useFallback;

    /// <summary>Shown when no key matches.</summary>
    [Authored]
    public SceneObject? fallback;

    /// <summary>The first value decides for good: what does not match it is destroyed.</summary>
    [Authored]
    public bool destroyElse;

    /// <summary>Counts from the next value on.</summary>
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
            // Several keys may show the same object.
            if (pair == target || (pair.value != null && pair.value == target?.value)) continue;
            if (pair.value == null) Debug.LogWarning($"ContextView: {Owner.Place()} => {GetType().Name} has a null GameObject for key {pair.key}.");
            else if (destroyElse) pair.value.Destroy();
            else pair.value.ActiveSelf = false;
        }
        if (destroyElse) pairs = [];
    }
}
