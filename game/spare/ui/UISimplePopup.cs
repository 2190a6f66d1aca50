namespace Stellan.UI;

/// <summary>The message is a text key; without parameters its text is shown as it stands.</summary>
public readonly record struct UISimpleRegistry(SceneObject Prefab, Action? OnConfirmAction, Action? OnAbortAction, string Message, object?[]? MessageParameters) : IUICanvasRegistry
{
    public UISimpleRegistry(UISimplePopup prefab, string message, Action? onConfirmAction, Action? onAbortAction, object?[]? messageParameters)
        : this(prefab.Owner, onConfirmAction, onAbortAction, message, messageParameters) { }
}

/// <summary>The smallest whole popup: a message with two answers and a way out.</summary>
public sealed class UISimplePopup : AbstractUIPopupCanvas<UISimplePopup, UISimpleRegistry>, ILocalizationContext
{
    /// <summary>The message.</summary>
    [Authored(Required = true)] public Label messageText;

    /// <summary>The player agreed.</summary>
    [Authored] public BindableEvent onConfirmEvent { get; } = new();

    /// <summary>The player refused.</summary>
    [Authored] public BindableEvent onAbortEvent { get; } = new();

    public SceneObject gameObject => Owner;

    public void OnConfirmClick() => Answer(Registry.OnConfirmAction, onConfirmEvent);

    public void OnAbortClick() => Answer(Registry.OnAbortAction, onAbortEvent);

    protected override void ConstructPopup() => launchAction += () => messageText.Text = Registry.MessageParameters is { } values
        ? Localization.GetLocalizedString(this, Registry.Message, values)
        : Localization.GetLocalizedString(this, Registry.Message);

    private void Answer(Action? action, BindableEvent told)
    {
        if (!IsActive) return;
        action?.Invoke();
        told.Invoke();
        IsActive = false;
    }
}
