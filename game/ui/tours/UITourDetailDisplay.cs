namespace Stellan.Beta;

public readonly record struct UITourDetailRegistry(SceneObject Prefab, GameSlot GameSlot, UITourDetailDisplay.Layout Layout) : IUICanvasRegistry;

/// <summary>Shows a lane's party: who stands where, which places are locked, and where the party fights.</summary>
public sealed partial class UITourDetailDisplay : AbstractUIDisplayCanvas<UITourDetailDisplay, UITourDetailRegistry>, IAutoFill
{
    public enum Layout
    {
        Default = 0,
        HidePartySelectButton = 1,
        HideDungeonSelectButton = 2,
        HideAllButtons = 3,
    }

    /// <summary>Provides the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The party's places, in their order.</summary>
    [Authored] public UITourDetailPopupSlot[] slots = [];

    /// <summary>
    /// Lets the player choose which lane's party is shown. None of the game's screens has this button, because lanes and lands both lead to
    /// a certain lane's party.
    /// </summary>
    [Authored] public SceneObject? partySelectButton;

    /// <summary>Sends the party to another stage.</summary>
    [Authored] public SceneObject? dungeonSelectButton;

    /// <summary>Lets the lane exchange its stage with another one.</summary>
    [Authored] public SceneObject? swapButton;

    /// <summary>Counts down the battle's time.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    /// <summary>If on, only battle scores count when the party is filled.</summary>
    [Authored(Required = true)] public Toggle autoFillClampToggle;

    /// <summary>The button that fills the party, shown while there is a hero for a free place.</summary>
    [Authored(Required = true)] public SceneObject autoFillEnabledButton;

    /// <summary>The disabled form of the button, shown while there is no hero for a free place.</summary>
    [Authored(Required = true)] public SceneObject autoFillDisabledButton;

    private GameSlotLock? _slotLocks;
    private bool _autoFillClampTierLevel;
    private bool _isDirty;

    public GameSlot GameSlot => Registry.GameSlot;

    public GameSlotLock SlotLocks => _slotLocks ??= new GameSlotLock(this);

    /// <summary>Whether only battle scores count when the party is filled.</summary>
    public bool CountsScores => _autoFillClampTierLevel;

    public bool SkipAutoFillConfirmPopup
    {
        get => Tools.Data.Load(UIAutoFillConfirmPopup.LaneKey, false);
        set => Tools.Data.Save(UIAutoFillConfirmPopup.LaneKey, value);
    }

    private GameStageLevel? TargetStageLevel => contextHolder.Context?.TargetStageLevel;

    /// <summary>Whether the page was opened from a place, so that the player doesn't have to choose one.</summary>
    private bool IsPlaceChosen => Registry.Layout is Layout.HideDungeonSelectButton or Layout.HideAllButtons;

    public void Select(int index, Character selection)
    {
        if (!IsActive) return;
        GameSlot.SetCharacter(index, selection);
        GameSlot.SetStageLevel(TargetStageLevel);
        GameSlot.PlayIfReady();
    }

    /// <summary>Empties every place that isn't locked.</summary>
    public void Clear()
    {
        for (int i = 0; i < GameSlot.CharacterIds.Count; i++)
            if (!SlotLocks[i] && !string.IsNullOrEmpty(GameSlot.CharacterIds[i])) GameSlot.RemoveCharacter(i);
    }

    public void OnClampToggleClick()
    {
        if (!IsActive || _autoFillClampTierLevel == autoFillClampToggle.IsOn) return;
        _autoFillClampTierLevel = autoFillClampToggle.IsOn;
        UIAutoFillConfirmPopup.TellWhoCounts(_autoFillClampTierLevel);
    }

    /// <summary>Updates the locks and the button that fills the party, after a change of the party or of the player's heroes.</summary>
    public void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
        // A hero whose place was locked may fight elsewhere by now. The next hero in that place isn't locked without the player's request.
        for (int i = 0; i < slots.Length; i++)
            if (SlotLocks[i] && string.IsNullOrEmpty(GameSlot.CharacterIds[i])) slots[i].IsLocked = SlotLocks[i] = false;
        if (ClearsBeforeAutoFill) return;
        bool canFill = GameSlot.HasEmptySlot
            && CharacterFactory.Instance.Instances.Values.Any(c => !c.HasNode && (!c.HasSlot || c.Slot == GameSlot));
        autoFillEnabledButton.ActiveSelf = canFill;
        autoFillDisabledButton.ActiveSelf = !canFill;
    }

    protected override void ConstructDisplay()
    {
        activateAction += Activate;
        Listen<GameSlotSetCharacterEvent>(OnSetCharacter);
        Listen<CharacterCreatedEvent>(OnCharacterCreated);
        Listen<GameSlotPlayStartedEvent>(OnPlayStarted);
        Listen<GameSlotPlayStoppedEvent>(OnPlayStopped);
        launchAction += Launch;
    }

    protected override void OnFrame() => Refresh();

    private void Activate()
    {
        contextHolder.SetContext(GameSlot.Definition);
        if (partySelectButton != null) partySelectButton.ActiveSelf = Registry.Layout is not (Layout.HidePartySelectButton or Layout.HideAllButtons);
        if (dungeonSelectButton != null) dungeonSelectButton.ActiveSelf = !IsPlaceChosen;
        ShowSwap();
    }

    /// <summary>
    /// Shows the button that exchanges stages. A party with nothing left to win always has it, even if the page was opened from the map.
    /// </summary>
    private void ShowSwap()
    {
        if (swapButton != null) swapButton.ActiveSelf = !IsPlaceChosen || contextHolder.Context?.Progress.IsLandDone == true;
    }

    private void Launch()
    {
        SlotLocks.Launch();
        _isDirty = true;
        Refresh();
        timer.SetTimer(TargetStageLevel);
    }

    private bool OnSetCharacter(GameSlotSetCharacterEvent message) => MarkDirty(message.GameSlotId == GameSlot.Id);

    private bool OnCharacterCreated(CharacterCreatedEvent message) => MarkDirty(true);

    private bool MarkDirty(bool isConcerned)
    {
        if (!IsActive || !isConcerned) return false;
        _isDirty = true;
        return true;
    }

    private bool OnPlayStarted(GameSlotPlayStartedEvent message)
    {
        if (message.GameSlotId != GameSlot.Id) return false;
        ShowSwap();
        timer.SetTimer(TargetStageLevel);
        return true;
    }

    private bool OnPlayStopped(GameSlotPlayStoppedEvent message)
    {
        if (message.GameSlotId != GameSlot.Id) return false;
        timer.StopTimer();
        return true;
    }

    /// <summary>The locks of one lane's places.</summary>
    public sealed class GameSlotLock(UITourDetailDisplay control) : PlaceLocks(control.slots.Length)
    {
        public const string SlotLockKeyFormat = KeptPlaces.KeyFormat;

        protected override string Key => KeptPlaces.KeyOf(control.GameSlot);

        protected override void Show(int index, bool isLocked) => control.slots[index].IsLocked = isLocked;
    }
}
