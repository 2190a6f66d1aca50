namespace Stellan.Beta;

/// <summary>Marks the way home while an open lane has no battle, and tells the player on any screen that a new lane has opened.</summary>
public sealed class UIWaitingLaneMark : Component, IPingReceiver
{
    /// <summary>Shown while a lane waits.</summary>
    [Authored(Required = true)] public SceneObject mark;

    /// <summary>Text key: a new lane has opened.</summary>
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
    /// A lane that goes from one battle to the next stops in between: only what the frame ends with counts. While all
    /// rest for another fight, none waits.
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
        // Home tells it in its own way.
        if (!UIToursWindow.IsValid) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(openedKey), "");
        return _isDirty = true;
    }
}
