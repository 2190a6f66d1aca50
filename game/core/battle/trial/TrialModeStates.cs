namespace Corvane.Halcyte.GameModes;

/// <summary>Base of a trial's states. A trial that is stopped goes through its clean-up, which starts the tours again.</summary>
public abstract class TrialModeState(GameModeStateMachine modeAI) : GameModeState(modeAI)
{
    public override bool IsInterruptible => false;

    protected Trial Mode => (Trial)ModeAI.GenericMode;

    protected static GameSlotFactory Slots => GameSlotFactory.Instance;

    public override void OnStopInterrupted(Action canceledRoutine) => ModeAI.SetState(nameof(TrialModeCleanUpState));

    protected static ISequence ClearBanks() => new Sequence(static () => Slots.ClearGameObjectBanks(), static () => !Slots.IsGameObjectBanksClearing);
}

public sealed class TrialModeCinematicState(GameModeStateMachine modeAI) : TrialModeState(modeAI);

public sealed class TrialModeReadyState(GameModeStateMachine modeAI) : TrialModeState(modeAI)
{
    private bool _battleStarted;

    protected override void OnEnter()
    {
        _battleStarted = false;
        Slot.TimeScale = 1;
        ModeAI.ResetTimer();
    }

    protected override IEnumerable<ISequence> BuildSequences() =>
    [
        new Sequence(() => Fade = 1, static () => true),
        new Sequence(static () => Slots.StopSlotGroup(Slots.tourContext), static () => Slots.IsSlotGroupStopped(Slots.tourContext)),
        ClearBanks(),
        new Sequence(() => Slot.InstantiateTheme(Mode.StageLevel), () => Slot.HasTheme),
        new Sequence(() => Mode.CreateStartingPlayerCharacters(), static () => true),
        new Sequence(() => Mode.CreateStartingEnemyCharacters(Mode.StageLevel), static () => true),
        new Sequence(Mode.InitializeProjectiles, static () => true),
    ];

    protected override void OnUpdate()
    {
        if (_battleStarted) return;
        _battleStarted = true;
        foreach (var character in Mode.PlayerCharacters) character?.BattleStart();
        ModeAI.SetState(nameof(TrialModeBattleState));
    }

    protected override void OnExit() => ModeAI.StartTimer();
}

public sealed class TrialModeBattleState(GameModeStateMachine modeAI) : TrialModeState(modeAI)
{
    /// <summary>Seconds before the boss's name appears, so that the trial's opening text can be read first.</summary>
    private const float SecondsBeforeBoss = 1.2f;

    private bool _isFadedIn, _isDetermined;
    private float _seconds;

    public override bool IsTimerUpdatable => true;

    protected override void OnEnter()
    {
        (_isDetermined, _isFadedIn, _seconds) = (false, Fade <= 0, 0);
        Mode.ForceSetLiveCharacterStates(Mode.CharacterStateIds.Idle);
    }

    protected override void OnUpdate()
    {
        if (_isDetermined) return;
        if (!Mode.IsFirstWave || (_seconds += Clock.Delta * Slot.TimeScale) >= SecondsBeforeBoss) Mode.AnnounceBoss();
        if (!_isFadedIn)
        {
            float duration = Mode.stageDissolveDuration;
            Fade = duration <= 0 ? 0 : Fade - Clock.Delta * Slot.TimeScale / duration;
            _isFadedIn = Fade <= 0;
        }
        // If both sides fall at once, the trial is lost.
        if (Mode.IsPartyDead) Determine(nameof(TrialModeDefeatState));
        else if (Mode.IsWaveDead) Determine(nameof(TrialModeVictoryState));
    }

    protected override void OnTimeOut() => Determine(nameof(TrialModeTimeOutState));

    private void Determine(string stateId)
    {
        _isDetermined = true;
        ModeAI.SetState(stateId);
    }
}

/// <summary>The time is over. Projectiles in the air still hit, then the state of the field decides.</summary>
public sealed class TrialModeTimeOutState(GameModeStateMachine modeAI) : TrialModeState(modeAI)
{
    public override bool IsInterruptible => true;

    protected override void OnEnter()
    {
        Mode.ForceSetLiveCharacterStates(Mode.CharacterStateIds.Cinematic);
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (Mode.ProjectileCount > 0) return;
        bool isVictory = Mode.Stage.Definition.victoryOnTimeOut || Mode is { IsVictory: true, IsPartyDead: false };
        ModeAI.SetState(isVictory ? nameof(TrialModeVictoryState) : nameof(TrialModeDefeatState));
    }
}

/// <summary>Pays rewards and reports the result in one frame, then waits for the clean-up.</summary>
public abstract class TrialModeResultState(GameModeStateMachine modeAI) : TrialModeState(modeAI)
{
    private bool _isProjectileClean, _isReported;

    public override bool IsDone => _isReported;

    protected abstract bool IsVictory { get; }

    /// <summary>Whether another wave follows. A victory by time leaves foes alive and ends the battle.</summary>
    private bool HasFurtherWaves => IsVictory && !Mode.IsLastWave && Mode.IsWaveDead;

    public override void OnStopInterrupted(Action canceledRoutine) { }

    protected override void OnEnter()
    {
        _isProjectileClean = _isReported = false;
        Mode.ForceSetLiveCharacterStates(Mode.CharacterStateIds.Cinematic);
        if (!HasFurtherWaves) Mode.Cheer(IsVictory);
        if (!IsVictory) Mode.PlayFallen(Mode.beatenState);
    }

    protected override void OnUpdate()
    {
        if (_isReported) return;
        if (!_isProjectileClean)
        {
            _isProjectileClean = Mode.ProjectileCount == 0;
            return;
        }
        if (HasFurtherWaves)
        {
            Mode.WaveIndex++;
            ModeAI.SetState(nameof(TrialModeBattleState));
            return;
        }
        _isReported = true;
        // The game may be saved after any frame: rewards must never be saved without the victory's mark and the trial's fee.
        var (stage, level) = (Mode.Stage, Mode.StageLevel);
        if (IsVictory)
        {
            level.ReceiveVictoryRewards();
            level.SetLevelCleared();
            stage.AddClearCount(1);
        }
        else
        {
            level.ReceiveDefeatRewards();
            stage.AddDefeatCount(1);
        }
        PingSystem.Ping(Slot, new GameSlotPlayEndedEvent(IsVictory, Slot.Id, level, Slot.CharacterIds));
        PingSystem.Ping(Slot, new GameSlotSaveDataChangedEvent(Slot.Id));
    }
}

public sealed class TrialModeVictoryState(GameModeStateMachine modeAI) : TrialModeResultState(modeAI)
{
    protected override bool IsVictory => true;
}

public sealed class TrialModeDefeatState(GameModeStateMachine modeAI) : TrialModeResultState(modeAI)
{
    protected override bool IsVictory => false;
}

public sealed class TrialModeCleanUpState(GameModeStateMachine modeAI) : TrialModeState(modeAI)
{
    private const float ToursMostSeconds = 2;

    private bool _isReported;

    public override void OnStopInterrupted(Action canceledRoutine) { }

    protected override void OnEnter() => _isReported = false;

    protected override IEnumerable<ISequence> BuildSequences() =>
    [
        new Sequence(null, () => !Mode.Stage.Definition.useVictoryDirections || Slot.VictoryDirectionsCompleted),
        new Sequence(() => Fade = 0, FadeOut),
        new Sequence(Mode.CleanUpManager, () => Mode.IsClean),
        new Sequence(Slot.ResetCharacters, static () => true),
        new YieldFrame(3),
        // Lanes that already play again would lose their fighters.
        Slots.IsSlotGroupStopped(Slots.tourContext) ? ClearBanks() : new YieldFrame(1),
        new YieldFrame(3),
        // Limited to some seconds, because a locked tour with a party never starts to play.
        new Sequence(static () => Slots.PlaySlotGroup(Slots.tourContext), static () => Slots.IsSlotGroupPlaying(Slots.tourContext), ToursMostSeconds),
    ];

    protected override void OnUpdate()
    {
        if (_isReported) return;
        _isReported = true;
        PingSystem.Ping(Slot, new GameSlotCleanUpCompleteEvent(Slot.Id));
        // A listener may have started the next battle already.
        if (Slot.Manager == Mode) Slot.ForceStop();
    }
}
