namespace Stellan.UI;

/// <summary>
/// Arguments of a <see cref="UISimplePopup"/>. The message is the key of a text. Without parameters, this text isn't formatted.
/// </summary>
public readonly record struct UISimpleRegistry(SceneObject Prefab, Action? OnConfirmAction, Action? OnAbortAction, string Message, object?[]? MessageParameters) : IUICanvasRegistry
{
    public UISimpleRegistry(UISimplePopup prefab, string message, Action? onConfirmAction, Action? onAbortAction, object?[]? messageParameters)
        : this(prefab.Owner, onConfirmAction, onAbortAction, message, messageParameters) { }
}

/// <summary>A simple popup: a message with two answers, which can also be closed without an answer.</summary>
public sealed class UISimplePopup : AbstractUIPopupCanvas<UISimplePopup, UISimpleRegistry>, ILocalizationContext
{
    /// <summary>Shows the message.</summary>
    [Authored(Required = true)] public Label messageText;

    /// <summary>Raised when the player confirms.</summary>
    [Authored] public BindableEvent onConfirmEvent { get; } = new();

    /// <summary>Raised when the player refuses.</summary>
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
