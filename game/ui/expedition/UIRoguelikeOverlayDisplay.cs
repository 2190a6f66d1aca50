namespace Stellan.Beta;

/// <param name="Prefab">Its template.</param>
/// <param name="type">What it is about: a fighting room for a run that begins, else how the run ended.</param>
/// <param name="onCovered">Runs when nothing below can be seen.</param>
public readonly record struct UIRoguelikeOverlayRegistry(SceneObject Prefab, RoguelikeRoomType type, Action? onCovered) : IUICanvasRegistry;

/// <summary>Covers the screen with a few words while a run begins or is put away. The player sends it off.</summary>
public sealed class UIRoguelikeOverlayDisplay : AbstractUIDisplayCanvas<UIRoguelikeOverlayDisplay, UIRoguelikeOverlayRegistry>
{
    /// <summary>The words, one for each moment.</summary>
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

    /// <summary>Until all is covered it can't be sent off: what it waits for would never happen. Whoever clicks on has not seen yet what lies below it.</summary>
    public void OnPanelClick()
    {
        if (isCovering || !IsActive) return;
        Pointer.Ignore(SecondsToNotice);
        IsActive = false;
    }

    public override void OnExitClick() { }

    protected override void ConstructDisplay()
    {
        // Shown again while it still stands there, it covers the screen anew.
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

/// <summary>Words that are written letter by letter; holding a finger on them hurries.</summary>
public sealed class UIRoguelikeOverlayDisplayPanel : Component
{
    private const float SecondsPerLetter = 0.05f, SlowestSpeed = 0.1f, Haste = 3, SecondsBefore = 1;

    /// <summary>Gets the words, letter by letter.</summary>
    [Authored(Required = true)] public Label textBox;

    /// <summary>Goes on; shown when half of the words are there.</summary>
    [Authored(Required = true)] public RectShape button;

    /// <summary>How fast they are written.</summary>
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
