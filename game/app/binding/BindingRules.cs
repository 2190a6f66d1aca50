using Corvane.EngineTools.SimpleAudioSystem;

namespace Stellan.DataBind;

/// <summary>Checks bound templates in the content check: every entry must exist in a context that the holder can have.</summary>
internal static class BindingRules
{
    /// <summary>Entries that exist but never have a value: stages are named by their levels.</summary>
    private static readonly HashSet<(Type, string)> AlwaysEmpty = [(typeof(GameStageContext), "NameKey"), (typeof(GameStageContext), "DescriptionKey")];

    public static void Add()
    {
        ContentRules.Add<AbstractSetter>(static (setter, tell) => Check(setter, setter.contextHolder, setter.key, tell));
        ContentRules.Add<TextLabelFormatStringTextSetter>(static (setter, tell) =>
        {
            if (setter.formatIsLocalizationKey) TextRules.TellMissing(setter.format, tell);
        });
        ContentRules.Add<SliderSetter>(static (setter, tell) =>
        {
            Check(setter, setter.contextHolder, setter.maxKey, tell);
            if (setter.minKey.Length > 0) Check(setter, setter.contextHolder, setter.minKey, tell);
            Check(setter, setter.contextHolder, setter.valueKey, tell);
        });
        ContentRules.Add<GameObjectFirstTrueSetter>(static (setter, tell) =>
        {
            foreach (var choice in setter.choices)
                if (choice.key.Length > 0) Check(setter, setter.contextHolder, GameObjectFirstTrueSetter.NameOf(choice.key), tell);
        });
        ContentRules.Add<GameObjectActiveSetter>(static (setter, tell) => CheckShown([.. setter.activeOnTrue, .. setter.activeOnFalse], tell));
        ContentRules.Add<GameObjectComparisonActiveSetter>(static (setter, tell) => CheckShown([.. setter.activeOnTrue, .. setter.activeOnFalse], tell));
        ContentRules.Add<GameObjectFirstTrueSetter>(static (setter, tell) => CheckShown([.. setter.choices.SelectMany(static c => c.show), .. setter.fallback], tell));
        ContentRules.Add<Button>(static (button, tell) =>
        {
            if (button.Owner is { ActiveSelf: true, Parent.ActiveSelf: true } && button.Owner.GetAbove<AbstractUICanvas>() != null && !Reacts(button))
                tell("Nothing happens when this button is tapped");
        });
    }

    /// <summary>
    /// Returns whether a click has an effect: by the button's event, or by another component on the same object that handles the pointer.
    /// </summary>
    private static bool Reacts(Button button) =>
        button.OnClick.HasListeners || button.Owner.Components.Any(c => c != button && c is (IClickHandler or IPressHandler) and not UISoundClient);

    /// <summary>
    /// Reports objects that show and hide themselves, because two components that control the same object would undo each other's work.
    /// </summary>
    private static void CheckShown(SceneObject?[] objects, Action<string> tell)
    {
        foreach (var o in objects)
            if (o?.Components.FirstOrDefault(static c => c is IShowsItself) is { } other) tell($"{other.GetType().Name} shows {o.Name} as well; put it on an object inside");
    }

    private static void Check(Component setter, ContextHolder? holder, string key, Action<string> tell)
    {
        var kind = KindOf(holder ?? setter.Owner.GetAbove<ContextHolder>());
        var keys = ContextKeys.Of(kind);
        if (AlwaysEmpty.Contains((kind, key))) tell($"{kind.Name}'s entry \"{key}\" is always empty");
        if (keys.Contains(key)) return;
        string near = keys.FirstOrDefault(k => k.Equals(key, StringComparison.OrdinalIgnoreCase)) is { } same ? $" Did you mean {same}?" : "";
        tell(kind == typeof(AbstractContext) ? $"No context has an entry named \"{key}\".{near}" : $"{kind.Name} has no entry named \"{key}\".{near}");
    }

    /// <summary>Returns the kind of context that the holder has. A plain holder, or one outside the template, can have any.</summary>
    private static Type KindOf(ContextHolder? holder)
    {
        for (var type = holder?.GetType(); type != null; type = type.BaseType)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ContextHolder<>)) return type.GetGenericArguments()[0];
        return typeof(AbstractContext);
    }
}
