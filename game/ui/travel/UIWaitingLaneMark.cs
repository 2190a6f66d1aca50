namespace Stellan.Beta;

/// <summary>
/// Marks the button that leads home while an open lane has no battle, and tells the player on any screen that a new lane has opened.
/// </summary>
public sealed class UIWaitingLaneMark : Component, IPingReceiver
{
    /// <summary>Shown while an open lane has no battle.</summary>
    [Authored(Required = true)] public SceneObject mark;

    /// <summary>Text key of the message that a new lane has opened.</summary>
    [Authored, TextKey] public string openedKey = "";

    private bool _isDirty;

    protected override void OnEnable()
    {
        _isDirty = true;
        this.Listen<GameSlotUnlockedEvent>(OnUnlocked);
        this.Listen<GameSlotPlayStartedEvent>(_ => _isDirty = true);
        this.Listen<GameSlotPlayStoppedEvent>(_ => _isDirty = true);
    }

    /// <summary>
    /// Updates the mark at the end of the frame, because a lane that goes from one battle to the next stops in between. The mark doesn't
    /// change while the lanes are paused for another fight.
    /// </summary>
    protected override void OnLateFrame()
    {
        if (!_isDirty || GameSlotFactory.Instance.Tours.Any(static lane => !lane.Owner.IsActive)) return;
        _isDirty = false;
        mark.ActiveSelf = GameSlotFactory.Instance.Tours.Any(static lane => lane is { IsUnlocked: true, HasManager: false });
    }

    private bool OnUnlocked(GameSlotUnlockedEvent message)
    {
        if (SettingHub.I.GameSlot.GetTourNumber(message.GameSlotId) == 0) return false;
        // The home screen announces new lanes in its own way.
        if (!UIToursWindow.IsValid) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(openedKey), "");
        return _isDirty = true;
    }
}
