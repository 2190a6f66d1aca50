using Corvane.Halcyte.GameModes;

namespace Stellan.DataBind;

/// <summary>One lane, as screens show it: who fights there, where, how the battle stands, and what to do next. How it gets on is <see cref="LaneProgress"/>'s to say.</summary>
public sealed partial class GameSlotContext() : InstanceContext<GameSlotContext, GameSlot>(Table)
{
    public LaneProgress Progress { get; private set; } = null!;

    /// <summary>Where the party fights; null for a lane without a stage.</summary>
    public GameStage? TargetStage => Progress.Land;

    public GameStageLevel? TargetStageLevel => Progress.Here;

    /// <summary>Opens the lane.</summary>
    private GameStageLevel? UnlockTrial =>
        TargetStage != null && !Owned.IsUnlocked && GameSlotUnlockFlowMonitor.Instance.GetSlotUnlockTrial(ID, out var trial) ? StagePosition.IfOpen(trial) : null;

    /// <summary>The battle, once it has begun.</summary>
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

    /// <summary>To the shrine, or to what opens it.</summary>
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
        if (trial == null || !HasParty()) return;
        // What helps takes the button's place: a second click still means the boss.
        Pointer.IgnoreLate();
        Owned.GoOnTo(trial);
        Floor.Watch(Owned, trial);
    }

    private static void OpenTrial(GameStageLevel? trial)
    {
        if (trial != null) SettingHub.I.UI.OpenTrialDetailDisplay(trial);
    }

    private void OpenSlotSelect() => SettingHub.I.UI.OpenGameSlotSelectDisplay(Existing(nameof(OpenSlotSelect)));

    private void OpenStageSelect()
    {
        var slot = Existing(nameof(OpenStageSelect));
        if (HasParty()) SettingHub.I.UI.OpenGameStageSelectDisplay(slot);
    }

    /// <summary>Nobody goes out of an empty lane; who tries hears it.</summary>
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

    /// <summary>Whoever has nothing left to win goes where a party needs help.</summary>
    private void CallOthers()
    {
        foreach (var other in DataHub.GameSlotContexts)
            if (other != this && other is { Instance.Exists: true, Progress.IsLandDone: true }) other.Refresh();
    }

    /// <summary>Somebody may be free for the lane now, or no longer.</summary>
    private bool OnHeroesMoved()
    {
        Refresh();
        return false;
    }

    /// <summary>A party that doesn't fight grows, too.</summary>
    private bool OnFighterChanged(CharacterSpecChangedEvent e)
    {
        if (!Owned.CharacterIds.Contains(e.CharacterId)) return false;
        Refresh();
        CallOthers();
        return true;
    }

    /// <summary>A stage moves between lanes, and what opens one lane happens in another: each kept lane concerns all.</summary>
    private bool OnSaveDataChanged(GameSlotSaveDataChangedEvent e)
    {
        if (e.GameSlotId != ID && (!GameSlotFactory.Instance.Instances.TryGetValue(e.GameSlotId, out var other) || !other.Definition.isPersistent)) return false;
        Refresh();
        return true;
    }
}
