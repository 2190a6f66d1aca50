namespace Stellan.Beta;

/// <param name="Prefab">Template of the overlay.</param>
/// <param name="type">The occasion: a room for a run that begins, or the way in which the run has ended.</param>
/// <param name="onCovered">Called when the screen is completely covered.</param>
public readonly record struct UIRoguelikeOverlayRegistry(SceneObject Prefab, RoguelikeRoomType type, Action? onCovered) : IUICanvasRegistry;

/// <summary>Covers the screen with a short text while a run begins or is removed. The player closes it.</summary>
public sealed class UIRoguelikeOverlayDisplay : AbstractUIDisplayCanvas<UIRoguelikeOverlayDisplay, UIRoguelikeOverlayRegistry>
{
    /// <summary>The texts, one panel for each occasion.</summary>
    [Authored(Required = true)] public UIRoguelikeOverlayDisplayPanel openingPanel, defeatPanel, abortPanel, escapePanel, victoryPanel;

    private const double SecondsToNotice = 1;

    private bool isCovering;

    private UIRoguelikeOverlayDisplayPanel Panel => Registry.type switch
    {
        RoguelikeRoomType.Battle or RoguelikeRoomType.Restoration or RoguelikeRoomType.Resurrection => openingPanel,
        RoguelikeRoomType.Defeat => defeatPanel,
        RoguelikeRoomType.Abort => abortPanel,
        RoguelikeRoomType.Escape => escapePanel,
        RoguelikeRoomType.Victory => victoryPanel,
        _ => throw new ArgumentOutOfRangeException("type", Registry.type, null),
    };

    /// <summary>
    /// Closes the overlay, but not before it covers the screen, because the action that waits for this would never happen. Further clicks
    /// are ignored for a moment, because the player hasn't seen yet what is below.
    /// </summary>
    public void OnPanelClick()
    {
        if (isCovering || !IsActive) return;
        Pointer.Ignore(SecondsToNotice);
        IsActive = false;
    }

    public override void OnExitClick() { }

    protected override void ConstructDisplay()
    {
        // If the overlay is opened again while it is still visible, it has to cover the screen from the start.
        activateAction += () => animator!.Rebind();
        launchAction += () =>
        {
            foreach (var panel in new[] { openingPanel, defeatPanel, abortPanel, escapePanel, victoryPanel }) panel.Owner.ActiveSelf = false;
            Panel.Owner.ActiveSelf = true;
            isCovering = true;
        };
    }

    protected override void OnAnimationEvent(string eventName)
    {
        if (eventName != "Enter" || !isCovering) return;
        isCovering = false;
        Registry.onCovered?.Invoke();
        Panel.StartText();
    }
}

/// <summary>Writes a text letter by letter. Holding the pointer pressed on it makes this faster.</summary>
public sealed class UIRoguelikeOverlayDisplayPanel : Component
{
    private const float SecondsPerLetter = 0.05f, SlowestSpeed = 0.1f, Haste = 3, SecondsBefore = 1;

    /// <summary>Shows the text.</summary>
    [Authored(Required = true)] public Label textBox;

    /// <summary>Closes the overlay. Shown when half of the text has been written.</summary>
    [Authored(Required = true)] public RectShape button;

    /// <summary>Factor for the speed of writing.</summary>
    [Authored] public float textSpeed = 1;

    private int textIndex;
    private float time, timer;

    private float NormalTime => SecondsPerLetter / Math.Max(textSpeed, SlowestSpeed);

    private float FastTime => SecondsPerLetter / Math.Max(Haste * textSpeed, SlowestSpeed);

    public void StartText() => (timer, textIndex) = (-SecondsBefore, 0);

    public void OnPointerDown() => time = FastTime;

    public void OnPointerUp() => time = NormalTime;

    public void OnClick() => Owner.GetAbove<UIRoguelikeOverlayDisplay>()!.OnPanelClick();

    protected override void OnEnable()
    {
        (textIndex, time) = (int.MaxValue, NormalTime);
        textBox.VisibleCount = 0;
        button.Owner.ActiveSelf = false;
    }

    protected override void OnFrame()
    {
        int length = textBox.Text.Length;
        if (textIndex >= length || (timer += Clock.RealDelta) < time) return;
        timer -= time;
        textBox.VisibleCount = ++textIndex;
        if (textIndex >= length * 0.5f) button.Owner.ActiveSelf = true;
    }
}
