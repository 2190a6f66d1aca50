namespace Stellan.Beta;

/// <param name="Prefab">Its template.</param>
/// <param name="isOpening">A room is entered; else one is left.</param>
/// <param name="onCovered">Runs when nothing below can be seen.</param>
public readonly record struct UIRoguelikeCurtainRegistry(SceneObject Prefab, bool isOpening, Action? onCovered) : IUICanvasRegistry;

/// <summary>Covers the screen for a moment while a room is entered or left.</summary>
public sealed class UIRoguelikeCurtainDisplay : AbstractUIDisplayCanvas<UIRoguelikeCurtainDisplay, UIRoguelikeCurtainRegistry>
{
    /// <summary>The way in and the way out.</summary>
    [Authored(Required = true)] public UIRoguelikeCurtainDisplayPanel opening, closing;

    public void Invoke() => Registry.onCovered?.Invoke();

    public void OnExit() => IsActive = false;

    public override void OnExitClick() { }

    protected override void ConstructDisplay() => launchAction += () =>
    {
        // Hidden first, it plays anew while it still shows.
        opening.Owner.ActiveSelf = closing.Owner.ActiveSelf = false;
        (Registry.isOpening ? opening : closing).Owner.ActiveSelf = true;
    };
}

/// <summary>One of the curtain's ways. Its animation tells when the screen is covered, and when it is free again.</summary>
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
