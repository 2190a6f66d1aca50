namespace Stellan.DataBind;

/// <summary>
/// Shows the objects of the first flag that is true, and hides those of all others. "!IsOpen" is true while IsOpen is false. Flags without
/// a name are skipped.
/// </summary>
public sealed class GameObjectFirstTrueSetter : ContextFollower
{
    public sealed class Choice
    {
        /// <summary>Name of the entry that is read as a flag.</summary>
        [Authored] public string key = "";

        /// <summary>Objects that are shown while this is the first flag that is true.</summary>
        [Authored] public SceneObject?[] show = [];
    }

    /// <summary>The flags in the order in which they are checked.</summary>
    [Authored] public Choice[] choices = [];

    /// <summary>Objects that are shown while no flag is true.</summary>
    [Authored] public SceneObject?[] fallback = [];

    private readonly List<IProperty> _followed = [];

    protected override void OnCreate()
    {
        Draw();
        if (Array.Exists(choices, static c => c.key.Length > 0)) base.OnCreate();
    }

    protected override void OnContextSet(AbstractContext context)
    {
        foreach (var choice in choices)
        {
            if (choice.key.Length == 0) continue;
            if (!context.TryGetValue(NameOf(choice.key), out object? entry)) Debug.LogError($"ContextView: {Owner.Place()} => {context.GetType().Name} has no property named {choice.key}.");
            if (entry is not IProperty property) continue;
            property.OnValueChangedAction += OnValueChanged;
            _followed.Add(property);
        }
        Draw();
    }

    protected override void OnContextRemove(AbstractContext? context)
    {
        foreach (var property in _followed) property.OnValueChangedAction -= OnValueChanged;
        _followed.Clear();
    }

    private void OnValueChanged(object? from, object? to) => Draw();

    private void Draw()
    {
        var context = contextHolder?.Context;
        var chosen = context == null ? null : Array.Find(choices, c => IsTrue(context, c.key));
        // Shows the chosen objects last, because an object can belong to several flags.
        foreach (var choice in choices)
            if (choice != chosen) Show(choice.show, false);
        Show(fallback, chosen == null);
        if (chosen != null) Show(chosen.show, true);
    }

    private static void Show(SceneObject?[] objects, bool isActive)
    {
        foreach (var o in objects)
            if (o != null) o.ActiveSelf = isActive;
    }

    internal static string NameOf(string key) => key.TrimStart('!');

    private static bool IsTrue(AbstractContext context, string key)
    {
        if (key.Length == 0 || context[NameOf(key)] is not { } entry) return false;
        bool flag = (entry is IProperty property ? property.Value : entry) switch
        {
            bool value => value,
            { } value => Numbers.TryRead(value, out float number) && number > 0,
            null => false,
        };
        return flag != (key[0] == '!');
    }
}
