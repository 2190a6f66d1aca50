namespace Stellan.Beta;

/// <param name="Prefab">Template of the curtain.</param>
/// <param name="isOpening">Whether a room is entered. If not, one is left.</param>
/// <param name="onCovered">Called when the screen is completely covered.</param>
public readonly record struct UIRoguelikeCurtainRegistry(SceneObject Prefab, bool isOpening, Action? onCovered) : IUICanvasRegistry;

/// <summary>Covers the screen for a moment while a room is entered or left.</summary>
public sealed class UIRoguelikeCurtainDisplay : AbstractUIDisplayCanvas<UIRoguelikeCurtainDisplay, UIRoguelikeCurtainRegistry>
{
    /// <summary>The curtain's animations for entering and for leaving a room.</summary>
    [Authored(Required = true)] public UIRoguelikeCurtainDisplayPanel opening, closing;

    public void Invoke() => Registry.onCovered?.Invoke();

    public void OnExit() => IsActive = false;

    public override void OnExitClick() { }

    protected override void ConstructDisplay() => launchAction += () =>
    {
        // The panels are hidden first, so that the animation starts again even if it is still playing.
        opening.Owner.ActiveSelf = closing.Owner.ActiveSelf = false;
        (Registry.isOpening ? opening : closing).Owner.ActiveSelf = true;
    };
}

/// <summary>One of the curtain's two animations. It raises "Enter" when the screen is covered, and "Exit" when it is free again.</summary>
public sealed class UIRoguelikeCurtainDisplayPanel : Component
{
    private UIRoguelikeCurtainDisplay Curtain => Owner.GetAbove<UIRoguelikeCurtainDisplay>()!;

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Enter") Enter();
        else if (eventName == "Exit") Exit();
    }

    public void Enter() => Curtain.Invoke();

    public void Exit() => Curtain.OnExit();
}
