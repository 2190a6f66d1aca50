namespace Stellan.Beta;

/// <summary>The parameters of a question. All texts are already localised.</summary>
public readonly record struct UIConfirmPopupRegistry(
    SceneObject Prefab, string? Title, string? Message, string? Suffix, Action? ConfirmCallback, Action? CancelCallback, bool ShowContactButton)
    : IUICanvasRegistry
{
    public UIConfirmPopupRegistry(SceneObject prefab, string? title, string? message, Action? confirmCallback, Action? cancelCallback, bool showContactButton)
        : this(prefab, title, message, null, confirmCallback, cancelCallback, showContactButton) { }

    /// <summary>Text key of the answer, which says what it does. Null for the usual word.</summary>
    public string? ConfirmKey { get; init; }

    /// <inheritdoc cref="ConfirmKey"/>
    public string? CancelKey { get; init; }

    /// <summary>Whether "no" is the golden button, because "yes" would end or give up something.</summary>
    public bool IsCancelMain { get; init; }

    /// <summary>
    /// Called when the player closes the question without an answer, because the second answer has an effect of its own. Null if closing
    /// the question counts as a "no".
    /// </summary>
    public Action? ExitCallback { get; init; }
}

/// <summary>A question with two buttons. Game time is stopped while one is open.</summary>
public sealed class UIConfirmPopup : AbstractUIPopupCanvas<UIConfirmPopup, UIConfirmPopupRegistry>, IBackHandler
{
    private const float TitleHeight = 110;
    private const float BodyTopWithoutTitle = -60;

    /// <summary>
    /// Pause, in real seconds, after which clicks count as answers. An impatient player goes on clicking where the click has opened the
    /// question, often right on the "yes". Moving the pointer away ends the pause.
    /// </summary>
    private const double SecondsToRead = 1.5;

    /// <summary>Opacity of the "yes" while clicks on it don't count yet.</summary>
    private const float Pale = 0.4f;

    /// <summary>The panel, which is lower if there is no title.</summary>
    [Authored]
    public RectShape? panelRect;

    /// <summary>The title's row.</summary>
    [Authored]
    public RectShape? titleRect;

    /// <summary>Shows the heading.</summary>
    [Authored]
    public Label? title;

    /// <summary>Rectangle of the question's text.</summary>
    [Authored]
    public RectShape? messageRect;

    /// <summary>Shows the question.</summary>
    [Authored]
    public Label? message;

    /// <summary>Show the answers. Left out if the template contains them.</summary>
    [Authored]
    public Label? confirmText, cancelText;

    /// <summary>Group of the "yes" button.</summary>
    [Authored]
    public CanvasGroup? confirm;

    /// <summary>Opens a mail to support.</summary>
    [Authored]
    public SceneObject? contactButton;

    /// <summary>Closes the question. Only shown if that is no answer.</summary>
    [Authored]
    public SceneObject? exitButton;

    /// <summary>Whether only the buttons answer the question, not the back key.</summary>
    [Authored]
    public bool needsButton;

    static UIConfirmPopup() => World.Resetting += static () => IsLive = false;

    /// <summary>Whether a question is open. Another question waits until it is answered.</summary>
    public static bool IsLive { get; private set; }

    public void OnConfirmButtonClick() => Answer(Registry.ConfirmCallback);

    public void OnCancelButtonClick() => Answer(Registry.CancelCallback);

    /// <summary>Closes the question, which counts as a "no" unless the question says otherwise.</summary>
    public override void OnExitClick()
    {
        if (!needsButton) Answer(Registry.ExitCallback ?? Registry.CancelCallback);
    }

    /// <summary>Handles the back key itself until the game is loaded, because nothing else does so before.</summary>
    bool IBackHandler.OnBack() => !(ProjectManager.HasInstance && ProjectManager.I.IsInitialized) && Escape();

    /// <summary>Stops game time while the question is open. If an alert has ended the game, time stays stopped afterwards.</summary>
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
        Pointer.IgnoreLate(Owner, SecondsToRead);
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
        if (exitButton != null) exitButton.ActiveSelf = Registry.ExitCallback != null;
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
