using Corvane.Halcyte.GameModes;

namespace Stellan.DataBind;

/// <summary>
/// Provides a lane to the screens: who fights there, where, how the battle stands, and what to do next. <see cref="LaneProgress"/>
/// determines how the lane gets on.
/// </summary>
public sealed partial class GameSlotContext() : InstanceContext<GameSlotContext, GameSlot>(Table)
{
    public LaneProgress Progress { get; private set; } = null!;

    /// <summary>The stage in which the party fights. Null for a lane without a stage.</summary>
    public GameStage? TargetStage => Progress.Land;

    public GameStageLevel? TargetStageLevel => Progress.Here;

    /// <summary>The trial that opens the lane. Null if the lane is open, or if the trial can't be fought now.</summary>
    private GameStageLevel? UnlockTrial =>
        TargetStage != null && !Owned.IsUnlocked && GameSlotUnlockFlowMonitor.Instance.GetSlotUnlockTrial(ID, out var trial) ? StagePosition.IfOpen(trial) : null;

    /// <summary>The battle. Null before it has begun.</summary>
    private GameMode? Battle => TargetStage != null && Owned.Manager is { IsStarted: true } mode ? mode : null;

    public override void Initialize(GameSlot slot)
    {
        Instance = slot;
        Progress = new LaneProgress(slot);
        Refresh();
        Follow<GameSlotStateChanged>(ID, static e => e.GameSlotId);
        Listen<GameSlotSaveDataChangedEvent>(OnSaveDataChanged);
        Listen<CharacterSpecChangedEvent>(OnFighterChanged);
        Listen<CharacterCreatedEvent>(_ => OnHeroesMoved());
        Listen<NodeSetCharacterEvent>(_ => OnHeroesMoved());
        Follow<GameSlotRuntimeDataChangedEvent>(ID, static e => e.GameSlotId);
        Follow<GameSlotPlayStartedEvent>(ID, static e => e.GameSlotId);
        Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
        Follow<GameSlotPlayStoppedEvent>(ID, static e => e.GameSlotId);
    }

    /// <summary>Opens the shrine. If it is locked, leads to what unlocks it.</summary>
    public static void CallHeroes()
    {
        var ui = ProjectManager.I.UI;
        ui.Context.OpenShrineWindow(0);
        if (!ui.IsShrineUnlocked) ProjectManager.I.Guide.Current?.Navigate();
    }

    /// <summary>Sends the party to its stage, unless it fights already.</summary>
    public void Play()
    {
        if (!Owned.HasManager) Owned.Play(TargetStageLevel);
    }

    /// <inheritdoc cref="LaneProgress.LookForHelp"/>
    public void LookForHelp()
    {
        var before = Progress.Need;
        Progress.LookForHelp();
        if (Progress.Need != before) Refresh();
    }

    public void OpenTourDetail()
    {
        Progress.SeeParty();
        Refresh();
        if (Owned.IsUnlocked) SettingHub.I.UI.OpenTourDetailPopup(Owned, UITourDetailDisplay.Layout.HidePartySelectButton);
        else UIMessageOverlay.ShowRefusal(Owned.Definition.NotUnlockedKey);
    }

    protected override void Refresh(int parts = Always)
    {
        Progress.Follow();
        base.Refresh(parts);
    }

    private void PlayTrial(GameStageLevel? trial)
    {
        if (trial == null || !HasParty() || Pointer.IsSecondClick()) return;
        Owned.GoOnTo(trial);
        Floor.Watch(Owned, trial);
    }

    private static void OpenTrial(GameStageLevel? trial)
    {
        if (trial != null) SettingHub.I.UI.OpenTrialDetailDisplay(trial);
    }

    /// <summary>
    /// Sends a saved party to the lane. If this changes the hero in a kept place, of any lane, the next one isn't kept there without the
    /// player's request.
    /// </summary>
    private void Load(Loadout party)
    {
        var kept = GameSlotFactory.Instance.Tours
            .SelectMany(static lane => lane.CharacterIds.Select((id, place) => (lane, place, id))).Where(static p => KeptPlaces.IsKept(p.lane, p.place)).ToList();
        party.LoadToTargetSlot(Owned);
        foreach (var (lane, place, id) in kept)
            if (lane.CharacterIds[place] != id) KeptPlaces.Release(lane, place);
        if (UITourDetailDisplay.I is { IsActive: true } page) page.SlotLocks.Launch();
    }

    private void OpenSlotSelect() => SettingHub.I.UI.OpenGameSlotSelectDisplay(Existing(nameof(OpenSlotSelect)));

    private void OpenStageSelect()
    {
        var slot = Existing(nameof(OpenStageSelect));
        if (HasParty()) SettingHub.I.UI.OpenGameStageSelectDisplay(slot);
    }

    /// <summary>Returns whether the lane has a party that can be sent somewhere. If not, tells the player.</summary>
    private bool HasParty()
    {
        if (!Owned.HasCharacters) UIMessageOverlay.ShowRefusal(Owned.Definition.NoCharacterKey);
        return Owned.HasCharacters;
    }

    private GameSlot Existing(string operation) => Instance is { Exists: true } slot ? slot : throw new InvalidOperationException($"[GameSlotContext.{operation}] slot not found.");

    private bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (e.GameSlotId != ID) return false;
        Progress.Note(e);
        Refresh();
        CallOthers();
        return true;
    }

    /// <summary>Updates lanes that have nothing left to win, because their parties may now be needed elsewhere.</summary>
    private void CallOthers()
    {
        foreach (var other in DataHub.GameSlotContexts)
            if (other != this && other is { Instance.Exists: true, Progress.IsLandDone: true }) other.Refresh();
    }

    /// <summary>Updates the lane, because a hero may be free for it now, or no longer.</summary>
    private bool OnHeroesMoved()
    {
        Refresh();
        return false;
    }

    /// <summary>Updates the lane after a change of one of its heroes, who can also grow while the party doesn't fight.</summary>
    private bool OnFighterChanged(CharacterSpecChangedEvent e)
    {
        if (!Owned.CharacterIds.Contains(e.CharacterId)) return false;
        Refresh();
        CallOthers();
        return true;
    }

    /// <summary>
    /// Updates the lane after any saved lane has changed, because stages move between lanes, and events in one lane can open another.
    /// </summary>
    private bool OnSaveDataChanged(GameSlotSaveDataChangedEvent e)
    {
        if (e.GameSlotId != ID && (!GameSlotFactory.Instance.Instances.TryGetValue(e.GameSlotId, out var other) || !other.Definition.isPersistent)) return false;
        Refresh();
        return true;
    }
}
