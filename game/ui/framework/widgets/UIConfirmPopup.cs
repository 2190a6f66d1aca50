namespace Stellan.Beta;

/// <summary>What a question shows; all texts are localised already.</summary>
public readonly record struct UIConfirmPopupRegistry(
    SceneObject Prefab, string? Title, string? Message, string? Suffix, Action? ConfirmCallback, Action? CancelCallback, bool ShowContactButton)
    : IUICanvasRegistry
{
    public UIConfirmPopupRegistry(SceneObject prefab, string? title, string? message, Action? confirmCallback, Action? cancelCallback, bool showContactButton)
        : this(prefab, title, message, null, confirmCallback, cancelCallback, showContactButton) { }

    /// <summary>Text key of an answer, which says what it does; null for the usual word.</summary>
    public string? ConfirmKey { get; init; }

    /// <inheritdoc cref="ConfirmKey"/>
    public string? CancelKey { get; init; }

    /// <summary>The "yes" would end or give up something: golden is what goes on.</summary>
    public bool IsCancelMain { get; init; }

    /// <summary>The second answer does something, too: going away is neither.</summary>
    public bool HasTwoWays { get; init; }
}

/// <summary>A question with two buttons. Game time stands still while one is up.</summary>
public sealed class UIConfirmPopup : AbstractUIPopupCanvas<UIConfirmPopup, UIConfirmPopupRegistry>
{
    private const float TitleHeight = 110;
    private const float BodyTopWithoutTitle = -60;

    /// <summary>An impatient hand goes on clicking where it has opened the question, often right on the "yes": until it has rested so long, or moved, that is no answer.</summary>
    private const double SecondsToRead = 1.5;

    /// <summary>How the "yes" looks meanwhile.</summary>
    private const float Pale = 0.4f;

    /// <summary>The panel; lower when there is no title.</summary>
    [Authored]
    public RectShape? panelRect;

    /// <summary>The title's row.</summary>
    [Authored]
    public RectShape? titleRect;

    /// <summary>Gets the heading.</summary>
    [Authored]
    public Label? title;

    /// <summary>The body's rectangle.</summary>
    [Authored]
    public RectShape? messageRect;

    /// <summary>Gets the question.</summary>
    [Authored]
    public Label? message;

    /// <summary>Get the answers; left out where the template has them.</summary>
    [Authored]
    public Label? confirmText, cancelText;

    /// <summary>The "yes".</summary>
    [Authored]
    public CanvasGroup? confirm;

    /// <summary>Leads to the support mail.</summary>
    [Authored]
    public SceneObject? contactButton;

    /// <summary>The back key doesn't answer it.</summary>
    [Authored]
    public bool needsButton;

    static UIConfirmPopup() => World.Resetting += static () => IsLive = false;

    /// <summary>One of them is up: a second question waits for its end.</summary>
    public static bool IsLive { get; private set; }

    public void OnConfirmButtonClick() => Answer(Registry.ConfirmCallback);

    public void OnCancelButtonClick() => Answer(Registry.CancelCallback);

    /// <summary>Going away without an answer is a no.</summary>
    public override void OnExitClick()
    {
        if (!needsButton) Answer(Registry.HasTwoWays ? null : Registry.CancelCallback);
    }

    /// <summary>Time goes on after the answer, but not behind an alert that has ended the game.</summary>
    protected override void OnSwitch(bool isActive) => Clock.TimeScale = isActive || SaveAlerts.IsAtEnd ? 0 : 1;

    protected override void ConstructPopup()
    {
        activateAction += static () => IsLive = true;
        deactivateAction += static () => IsLive = false;
        launchAction += Launch;
    }

    protected override void OnFrame()
    {
        if (confirm != null) confirm.Alpha = Pointer.IsIgnored(Pointer.Pixel) && Sight.PixelsOf(confirm.Owner).Contains(Pointer.Pixel) ? Pale : 1;
    }

    private void Launch()
    {
        Pointer.IgnoreLate(rest: SecondsToRead);
        bool hasTitle = !string.IsNullOrEmpty(Registry.Title);
        if (titleRect != null) titleRect.Owner.ActiveSelf = hasTitle;
        if (hasTitle)
        {
            if (title != null) title.Text = Registry.Title!;
        }
        else
        {
            if (panelRect != null) panelRect.Size -= new Vector2(0, TitleHeight);
            if (messageRect != null) messageRect.UpperRightOffset = messageRect.UpperRightOffset with { Y = BodyTopWithoutTitle };
        }
        if (message != null) message.Text = string.IsNullOrEmpty(Registry.Suffix) ? Registry.Message ?? "" : $"{Registry.Message} {Registry.Suffix}";
        if (confirmText != null) confirmText.Text = Localization.Get(Registry.ConfirmKey ?? "Common.Confirm");
        if (cancelText != null) cancelText.Text = Localization.Get(Registry.CancelKey ?? "Common.Cancel");
        if (contactButton != null) contactButton.ActiveSelf = Registry.ShowContactButton;
        if (Registry.IsCancelMain && confirmText != null && cancelText != null) SwapLooks(confirmText, cancelText);
    }

    private static void SwapLooks(Label one, Label other)
    {
        Panel face = one.Owner.Parent!.Get<Panel>()!, otherFace = other.Owner.Parent!.Get<Panel>()!;
        (face.Style, otherFace.Style) = (otherFace.Style, face.Style);
        (one.Colour, other.Colour) = (other.Colour, one.Colour);
    }

    private void Answer(Action? callback)
    {
        if (!IsActive) return;
        callback?.Invoke();
        IsActive = false;
    }
}
