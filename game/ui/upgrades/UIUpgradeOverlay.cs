namespace Stellan.Beta;

public readonly record struct UIUpgradeRegistry(SceneObject Prefab, List<CharacterUpgradeWrapper> Data, Action? Action) : IUICanvasRegistry
{
    public UIUpgradeRegistry(SceneObject prefab, List<AbstractWrapper> wrappers, Action? action)
        : this(prefab, [.. wrappers.OfType<CharacterUpgradeWrapper>()], action) { }
}

/// <summary>Celebrates characters whose grade has risen, one card at a time.</summary>
public sealed class UIUpgradeOverlay : AbstractUIPopupCanvas<UIUpgradeOverlay, UIUpgradeRegistry>
{
    /// <summary>Provides the character to the card.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Shows what the character has gained.</summary>
    [Authored(Required = true)] public CharacterGainSetter gain;

    /// <summary>Skips the remaining cards. Shown if there are several cards.</summary>
    [Authored] public SceneObject? skipRect;

    /// <summary>Flashes with "Flash Trigger".</summary>
    [Authored] public Animator? effectAnimator;

    /// <summary>Brings the card in with "Invoke Trigger".</summary>
    [Authored] public Animator? cardAnimator;

    /// <summary>Shortest time in seconds that a card is shown.</summary>
    [Authored(Min = 0)] public float delay;

    private int _index;
    private float _timer;

    public bool IsInteractable => _timer <= 0;

    /// <summary>Shows the next card, or closes the overlay after the last one.</summary>
    public void OnClick()
    {
        if (IsActive && (IsInteractable || SettingHub.I.App.environment == Environments.Development)) ShowDetail();
    }

    public void OnSkipClick() => Close();

    public override bool Escape()
    {
        OnClick();
        return true;
    }

    protected override void ConstructPopup() => launchAction += Launch;

    protected override void OnFrame()
    {
        if (IsActive && _timer > 0) _timer -= Clock.Delta;
    }

    private void Launch()
    {
        _index = -1;
        if (skipRect != null) skipRect.ActiveSelf = Registry.Data.Count > 1;
        ShowDetail();
    }

    private void ShowDetail()
    {
        if (_index >= Registry.Data.Count - 1)
        {
            Close();
            return;
        }
        _index++;
        gain.StepsMade = Registry.Data[_index].steps;
        contextHolder.SetContext(Registry.Data[_index].character);
        effectAnimator?.SetTrigger("Flash Trigger");
        cardAnimator?.SetTrigger("Invoke Trigger");
        _timer = delay;
    }

    private void Close()
    {
        if (!IsActive) return;
        // The overlay closes first, because the action may open another screen.
        IsActive = false;
        Registry.Action?.Invoke();
    }
}
