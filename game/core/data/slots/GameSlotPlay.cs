using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.FactoryTypes;

public sealed partial class GameSlot
{
    /// <summary>A battle runs, or is about to end.</summary>
    public bool HasManager => Manager != null;

    /// <summary>The battle that runs.</summary>
    public GameMode? Manager { get; private set; }

    /// <summary>Where the next battle begins while it takes over the field of the last one; null while each has its own.</summary>
    public Vector3? PlaceToPlayOn { get; private set; }

    /// <summary>The next battle is seen as soon as everybody stands there, where others fade in: until then something else hides its lane.</summary>
    public bool BeginsInSight { get; private set; }

    /// <summary>Starts a new battle, on another level when one is given. Locks are the caller's matter.</summary>
    public void Play(GameStageLevel? stageLevelOverride = null)
    {
        StopIfPlaying();
        if (stageLevelOverride != null) SetStageLevel(stageLevelOverride);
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

    /// <summary>Starts a new battle whose lane is hidden until it begins.</summary>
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

    /// <summary>A lane whose party went home meanwhile stays empty.</summary>
    public void PlayAgain()
    {
        if (HasCharacters) Play();
        else ForceStop();
    }

    /// <summary>The next battle begins in the same landscape, where the party of this one stands: nothing is covered between them.</summary>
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

    /// <summary>Breaks off a battle for another level. In the same land the party marches there.</summary>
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

    /// <summary>Before somebody comes or goes: nobody joins a battle that has begun.</summary>
    public void StopIfPlaying()
    {
        if (HasManager) Stop();
    }

    /// <summary>Afterwards: whoever stands there now fights, if there is a stage.</summary>
    public void PlayIfReady()
    {
        if (HasCharacters && HasStage) Play();
    }

    /// <summary>A battle that can't be interrupted ends itself later.</summary>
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

    /// <summary>Brings the battle in line with what is allowed.</summary>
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
        // Hidden at once, it no longer hears of the next battle's rewards.
        manager.Owner.ActiveSelf = false;
        manager.Owner.Destroy();
    }
}
