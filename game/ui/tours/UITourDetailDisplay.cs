namespace Stellan.Beta;

public readonly record struct UITourDetailRegistry(SceneObject Prefab, GameSlot GameSlot, UITourDetailDisplay.Layout Layout) : IUICanvasRegistry;

/// <summary>A lane's party: who stands where, which places stay as they are, and where the party goes.</summary>
public sealed partial class UITourDetailDisplay : AbstractUIDisplayCanvas<UITourDetailDisplay, UITourDetailRegistry>, IAutoFill
{
    public enum Layout
    {
        Default = 0,
        HidePartySelectButton = 1,
        HideDungeonSelectButton = 2,
        HideAllButtons = 3,
    }

    /// <summary>Shows the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>One for each place, in their order.</summary>
    [Authored] public UITourDetailPopupSlot[] slots = [];

    /// <summary>Chooses whose party this is, where that isn't known yet. Lanes and lands both lead to a lane's own party, so no screen of this game has such a button.</summary>
    [Authored] public SceneObject? partySelectButton;

    /// <summary>Sends the party elsewhere.</summary>
    [Authored] public SceneObject? dungeonSelectButton;

    /// <summary>Lets the lane change places with another.</summary>
    [Authored] public SceneObject? swapButton;

    /// <summary>Counts the battle's time down.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    /// <summary>On: only scores count when the party is filled.</summary>
    [Authored(Required = true)] public Toggle autoFillClampToggle;

    /// <summary>The fill button, when there is somebody for a place.</summary>
    [Authored(Required = true)] public SceneObject autoFillEnabledButton;

    /// <summary>The fill button, when there is nobody.</summary>
    [Authored(Required = true)] public SceneObject autoFillDisabledButton;

    private GameSlotLock? _slotLocks;
    private bool _autoFillClampTierLevel;
    private bool _isDirty;

    public GameSlot GameSlot => Registry.GameSlot;

    public GameSlotLock SlotLocks => _slotLocks ??= new GameSlotLock(this);

    /// <summary>Only scores count when the party is filled.</summary>
    public bool CountsScores => _autoFillClampTierLevel;

    public bool SkipAutoFillConfirmPopup
    {
        get => Tools.Data.Load(UIAutoFillConfirmPopup.LaneKey, false);
        set => Tools.Data.Save(UIAutoFillConfirmPopup.LaneKey, value);
    }

    private GameStageLevel? TargetStageLevel => contextHolder.Context?.TargetStageLevel;

    /// <summary>The page was opened from there.</summary>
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
        PartyFiller.TellWhoCounts(_autoFillClampTierLevel);
    }

    /// <summary>Looks again whether the fill button would do something.</summary>
    public void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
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

    /// <summary>Where nothing is left to win there is a way on, also for whoever came from the map.</summary>
    private void ShowSwap()
    {
        if (swapButton != null) swapButton.ActiveSelf = !IsPlaceChosen || contextHolder.Context?.Progress.IsLandDone == true;
    }

    private void Launch()
    {
        SlotLocks.Launch();
        // Whoever was kept there may fight elsewhere by now; the next one isn't kept unasked.
        for (int i = 0; i < slots.Length; i++)
            if (SlotLocks[i] && string.IsNullOrEmpty(GameSlot.CharacterIds[i])) slots[i].IsLocked = SlotLocks[i] = false;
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

    /// <summary>Each lane has its own.</summary>
    public sealed class GameSlotLock(UITourDetailDisplay control) : PlaceLocks(control.slots.Length)
    {
        public const string SlotLockKeyFormat = "TourDetail.SlotLock.{0}";

        protected override string Key => KeptPlaces.KeyOf(control.GameSlot);

        protected override void Show(int index, bool isLocked) => control.slots[index].IsLocked = isLocked;
    }
}
