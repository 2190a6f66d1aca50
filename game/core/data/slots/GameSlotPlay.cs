using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.FactoryTypes;

public sealed partial class GameSlot
{
    /// <summary>Whether a battle is running or about to end.</summary>
    public bool HasManager => Manager != null;

    /// <summary>Current battle; null for none.</summary>
    public GameMode? Manager { get; private set; }

    /// <summary>
    /// Position at which the next battle starts if it takes over the previous one's battlefield; null if it builds its own.
    /// </summary>
    public Vector3? PlaceToPlayOn { get; private set; }

    /// <summary>
    /// Whether the next battle becomes visible at once instead of fading in. Something else hides the lane until its fighters are ready.
    /// </summary>
    public bool BeginsInSight { get; private set; }

    /// <summary>Starts a new battle, at another level if one is given. Doesn't check whether the lane or the level is unlocked.</summary>
    public void Play(GameStageLevel? stageLevelOverride = null)
    {
        StopIfPlaying();
        if ((stageLevelOverride ?? FindMissedStep()) is { } next) SetStageLevel(next);
        if (!HasStage)
        {
            Log.Error("[GameSlot.Play] stage not found.");
            return;
        }
        if (!HasCharacters)
        {
            Log.Error("[GameSlot.Play] characters not found.");
            return;
        }
        if (!TryGetStageLevel(out var level))
        {
            Log.Error($"[GameSlot.Play] the game no longer has this stage or level; {StageId}:{StageLevelIndex}");
            return;
        }
        BossEncounterDirectionsCompleted = false;
        VictoryDirectionsCompleted = false;
        DefeatDirectionsCompleted = false;
        InstantiateManager(level!);
        ResetDamageTotal();
        PingSystem.Ping(this, new GameSlotPlayStartedEvent(Id, level, CharacterIds));
    }

    /// <summary>Starts a new battle without fading in, for a lane that is hidden until the battle begins.</summary>
    public void PlayInSight()
    {
        BeginsInSight = true;
        try
        {
            Play();
        }
        finally
        {
            BeginsInSight = false;
        }
    }

    /// <summary>Starts the next battle, or stops the lane if its party has left meanwhile.</summary>
    public void PlayAgain()
    {
        if (HasCharacters) Play();
        else ForceStop();
    }

    /// <summary>Starts the next battle in the same landscape, at the party's current position and without a fade.</summary>
    public void PlayOn(MarchingMode battle)
    {
        if (HasCharacters) PlaceToPlayOn = battle.Pivot.WorldPosition;
        try
        {
            PlayAgain();
        }
        finally
        {
            PlaceToPlayOn = null;
        }
    }

    /// <summary>Breaks off the battle and plays another level. If that level has the same landscape, the party marches there.</summary>
    public void GoOnTo(GameStageLevel level)
    {
        if (Manager is Tour { IsPlaying: true } march && march.CanMarchOnTo(level))
        {
            SetStageLevel(level);
            march.ModeAI!.SetState(march.StateIds.Pause);
        }
        else
        {
            Play(level);
        }
    }

    /// <summary>Stops the battle, if there is one. Used before the party changes, because nobody can join a running battle.</summary>
    public void StopIfPlaying()
    {
        if (HasManager) Stop();
    }

    /// <summary>Starts a battle, if there are a party and a stage. Used after the party has changed.</summary>
    public void PlayIfReady()
    {
        if (HasCharacters && HasStage) Play();
    }

    /// <summary>Stops the battle. If the battle can't be interrupted, it ends itself later.</summary>
    public void Stop()
    {
        if (Manager is not { } manager)
        {
            Log.Warning("[GameSlot.Stop] manager not found.");
            return;
        }
        if (manager.IsInterruptible) ForceStop();
        else ((IGameModeState)manager.ModeAI!.CurrentState!).OnStopInterrupted(ForceStop);
    }

    public void ForceStop()
    {
        DisposeManager();
        if (!IsPersistent) SetStageLevel(null);
        Owner.Name = Id;
        PingSystem.Ping(this, new GameSlotPlayStoppedEvent(Id, TryGetStageLevel(out var level) ? level : null, CharacterIds));
    }

    /// <summary>Starts or stops the battle, depending on whether the lane can currently play.</summary>
    public void TryToPlayOrStop()
    {
        bool isPlayable = IsUnlocked && HasCharacters && TryGetStageLevel(out var level) && level!.IsLevelUnlocked();
        if (HasManager && !isPlayable) Stop();
        else if (!HasManager && isPlayable) Play();
    }

    protected override void OnDispose()
    {
        DisposeCamera();
        Subscriptions.End();
    }

    /// <summary>
    /// Returns the level to which the party goes on, if its last battle was stopped, or the game was closed, between the victory and that
    /// step. Otherwise null.
    /// </summary>
    private GameStageLevel? FindMissedStep() =>
        GameSlotDefinitionExtensions.IsTourSlot(Definition) && TryGetStageLevel(out var level) && level!.IsLevelCleared() && GetStage()!.LevelMax == StageLevelIndex ? level.GetNextStageLevel() : null;

    private void InstantiateManager(GameStageLevel level)
    {
        DisposeManager();
        var stage = GetStage()!;
        var template = stage.Definition.mode;
        var manager = template.Copy(Owner);
        Manager = manager;
        manager.Initialize(template.Name, this, stage, level);
        PingSystem.Ping(this, new GameSlotSetManager(Id));
        manager.StartManager();
    }

    private void DisposeManager()
    {
        if (Manager is not { } manager) return;
        manager.StopManager();
        PingSystem.Ping(this, new GameSlotUnsetManager(Id));
        Manager = null;
        // Hidden at once, so that it doesn't react to the next battle's rewards.
        manager.Owner.ActiveSelf = false;
        manager.Owner.Destroy();
    }
}
