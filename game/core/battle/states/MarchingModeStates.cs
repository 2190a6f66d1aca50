namespace Corvane.Halcyte.GameModes;

public abstract class MarchingModeState(MarchingModeStateMachine modeAI) : GameModeState(modeAI)
{
    protected MarchingMode Mode => modeAI.Mode;

    protected void GoTo(string stateId) => ModeAI.SetState(stateId);

    protected void Report(bool isVictory) => PingSystem.Ping(Slot, new GameSlotPlayEndedEvent(isVictory, Slot.Id, Mode.StageLevel, Slot.CharacterIds));

    protected void AnnounceSaveData() => PingSystem.Ping(Slot, new GameSlotSaveDataChangedEvent(Slot.Id));

    /// <summary>Fades the picture out after the battle. Returns true when that is finished.</summary>
    protected virtual bool ClosePicture() => FadeOut();
}

/// <summary>Builds the battlefield while the picture is covered, one step a frame, then fades in.</summary>
public abstract class MarchingReadyState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI)
{
    /// <summary>Number of steps: landscape, party, foes.</summary>
    private const int StepsToBuild = 3;

    private int _step;
    private bool _isInSight;

    /// <summary>Health that the party brings from earlier battles; null for full health.</summary>
    protected virtual IReadOnlyList<ICharacterGameObjectSnapshot?>? Snapshots => null;

    protected override void OnEnter()
    {
        _step = 0;
        _isInSight = Slot.BeginsInSight;
        Slot.TimeScale = 1;
        Mode.ReturnToStart();
        ModeAI.ResetTimer();
        if (Slot.PlaceToPlayOn == null) return;
        // All steps in one frame, because the previous battle's picture isn't covered.
        (Fade, _step) = (0, 1);
        while (_step < StepsToBuild) Build();
    }

    protected override void OnUpdate()
    {
        if (_step < StepsToBuild)
        {
            Build();
            return;
        }
        Fade = _isInSight ? 0 : Fade - Clock.Delta * Slot.TimeScale;
        if (Fade > 0) return;
        foreach (var character in Mode.PlayerCharacters) character?.BattleStart();
        GoTo(Mode.StateIds.March);
    }

    protected override void OnExit() => ModeAI.StartTimer();

    private void Build()
    {
        var level = Mode.StageLevel;
        switch (_step++)
        {
            case 0:
                Fade = 1;
                if (Slot.HasTheme) Slot.DisposeTheme();
                Slot.InstantiateTheme(level);
                if (Slot.HasWeather) Slot.DisposeWeather();
                if (level.HasWeatherGameObject) Slot.InstantiateWeather(level);
                // Landscape and weather take their positions from the camera's, so it has to move in the same frame.
                Slot.Camera!.Pivot.WorldPosition = Mode.Pivot.WorldPosition + Mode.CameraPositionOffset;
                break;
            case 1:
                Mode.CreateStartingPlayerCharacters(Snapshots);
                break;
            case 2:
                Mode.CreateStartingEnemyCharacters(level);
                Mode.WaveIndex = 0;
                break;
        }
    }
}

/// <summary>The party walks to the next foe. If it doesn't arrive within some seconds, the battle starts again.</summary>
public abstract class MarchingMarchState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI)
{
    /// <summary>Seconds after which the battle starts again.</summary>
    private const float RefreshThreshold = 5;

    private bool _isDetermined, _isMoved;
    private float _refreshDelta;

    public override bool IsTimerUpdatable => true;

    protected override void OnEnter()
    {
        (_isDetermined, _isMoved, _refreshDelta) = (false, false, 0);
        Mode.OverridePlayerCharacterState(Mode.CharacterStateIds.Idle);
        Mode.OverrideCreepState(Mode.CharacterStateIds.Cinematic);
        if (!Mode.IsRoutine) Mode.AnnounceBoss();
    }

    protected override void OnUpdate()
    {
        if (_isDetermined) return;
        if (_refreshDelta >= RefreshThreshold)
        {
            _isDetermined = true;
            GoTo(Mode.StateIds.Cinematic);
            Slot.PlayAgain();
            return;
        }
        _refreshDelta += Clock.Delta;
        if (!Slot.BossEncounterDirectionsCompleted) return;
        if (!_isMoved)
        {
            Mode.OverridePlayerCharacterState(Mode.CharacterStateIds.Move);
            _isMoved = true;
        }
        else if (Mode.RemainingDistance < Mode.battleDistance)
        {
            GoTo(Mode.StateIds.Battle);
        }
        else
        {
            Mode.March();
        }
    }

    protected override void OnTimeOut()
    {
        _isDetermined = true;
        GoTo(Mode.StateIds.TimeOut);
    }
}

/// <summary>Both sides fight until the foe in front falls.</summary>
public abstract class MarchingBattleState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI)
{
    /// <summary>Seconds between two checks for party members that stand still and have to fight on.</summary>
    private const float ValidationInterval = 1;

    private bool _isDetermined;
    private float _stateValidationDelta;

    public override bool IsTimerUpdatable => true;

    protected override void OnEnter()
    {
        (_isDetermined, _stateValidationDelta) = (false, 0);
        Mode.ForceSetLiveCharacterStates(Mode.CharacterStateIds.Idle);
    }

    protected override void OnUpdate()
    {
        if (_isDetermined) return;
        if (Mode.IsWaveDead) Determine(Mode.StateIds.Victory);
        else if (Mode.IsPartyDead) Determine(Mode.StateIds.Defeat);
        else if (Mode.CreepLeader is not { isLive: true })
        {
            Mode.OverridePlayerCharacterState(Mode.CharacterStateIds.Cinematic);
            Mode.CreepLeader = Mode.Wave.FirstOrDefault(static c => c.isLive);
        }
        else if (Mode.RemainingDistance >= Mode.battleDistance) GoTo(Mode.StateIds.March);
        else if (_stateValidationDelta < ValidationInterval) _stateValidationDelta += Clock.Delta;
        else
        {
            _stateValidationDelta = 0;
            foreach (var character in Mode.PlayerCharacters)
                if (character is { isLive: true, CharacterAI: { CurrentState: CharacterCinematicState } mind }) mind.SetState(mind.Ids.Idle);
        }
    }

    protected override void OnTimeOut() => Determine(Mode.StateIds.TimeOut);

    private void Determine(string stateId)
    {
        _isDetermined = true;
        GoTo(stateId);
    }
}

/// <summary>The time is over. Projectiles in the air still hit, then the state of the field decides.</summary>
public abstract class MarchingTimeOutState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI)
{
    protected sealed override void OnEnter()
    {
        Mode.ForceSetLiveCharacterStates(Mode.CharacterStateIds.Cinematic);
        OnUpdate();
    }

    protected sealed override void OnUpdate()
    {
        if (Mode.ProjectileCount > 0) return;
        bool isVictory = Mode is { IsVictory: true, IsPartyDead: false } || IsVictory();
        GoTo(isVictory ? Mode.StateIds.Victory : Mode.StateIds.Defeat);
    }

    protected abstract bool IsVictory();
}

/// <summary>A wave is beaten. After the last wave: rewards, report and fade-out.</summary>
public abstract class MarchingVictoryState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI)
{
    private bool _isProjectileClean, _isReported, _isFadedOut;
    private float _celebrated;

    /// <summary>Whether the victory is shown for some time before the fade, because a boss has fallen.</summary>
    protected virtual bool IsCelebrated => Mode.StageLevel!.BossVariantCount > 0;

    /// <summary>Whether another wave follows.</summary>
    protected virtual bool HasFurtherWaves => !Mode.IsLastWave;

    /// <summary>Whether the party keeps cheering until the next battle, without a fade.</summary>
    protected virtual bool StaysInSight => false;

    protected override void OnEnter()
    {
        _isProjectileClean = _isReported = _isFadedOut = false;
        _celebrated = 0;
        Mode.ForceSetLiveCharacterStates(Mode.CharacterStateIds.Cinematic);
        if (!HasFurtherWaves) Mode.Cheer(true);
    }

    protected override void OnUpdate()
    {
        if (!_isProjectileClean)
        {
            _isProjectileClean = Mode.ProjectileCount == 0;
            return;
        }
        if (HasFurtherWaves)
        {
            Mode.WaveIndex++;
            Mode.CreepLeader = null;
            GoTo(Mode.StateIds.March);
            return;
        }
        var level = Mode.StageLevel;
        if (!_isReported)
        {
            _isReported = true;
            bool isNews = IsCelebrated && !Mode.IsRoutine;
            // All in one frame: the game may be saved after any frame, and the reward of a first victory must never be saved without the
            // mark that it has been paid.
            level.ReceiveVictoryRewards();
            level.SetLevelCleared();
            Mode.Stage.AddClearCount(1);
            Report(true);
            AnnounceSaveData();
            if (isNews) Mode.ShowVictory();
        }
        if (StaysInSight || IsCelebrated && (_celebrated += Clock.Delta * Slot.TimeScale) < Mode.celebrationDuration) return;
        if (_isFadedOut || Mode.Stage.Definition.useVictoryDirections && !Slot.VictoryDirectionsCompleted) return;
        _isFadedOut = ClosePicture();
        if (_isFadedOut) OnFadedOut();
    }

    /// <summary>Called once, when the picture is covered.</summary>
    protected virtual void OnFadedOut() { }
}

/// <summary>
/// The party is beaten. The field stays visible for some time, then follow the fade-out, the report and the consolation rewards.
/// </summary>
public abstract class MarchingDefeatState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI)
{
    /// <summary>Seconds until the last party member lies on the ground.</summary>
    private const float SecondsOfFall = 0.5f;

    private bool _isProjectileClean, _isFadedOut, _isReported, _isOver;
    private float _mourned;

    protected override void OnEnter()
    {
        _isProjectileClean = _isFadedOut = _isReported = _isOver = false;
        _mourned = 0;
        Mode.ForceSetLiveCharacterStates(Mode.CharacterStateIds.Cinematic);
        Mode.Cheer(false);
        Mode.PlayFallen(Mode.beatenState);
    }

    protected override void OnUpdate()
    {
        float before = _mourned;
        _mourned += Clock.Delta * Slot.TimeScale;
        if (before < SecondsOfFall && _mourned >= SecondsOfFall) Mode.ShowDefeat();
        if (!_isProjectileClean) _isProjectileClean = Mode.ProjectileCount == 0;
        else if (_mourned < Mode.mourningDuration) return;
        else if (Mode.Stage.Definition.useDefeatDirections && !Slot.DefeatDirectionsCompleted) return;
        else if (!_isFadedOut) _isFadedOut = ClosePicture();
        else if (!_isReported)
        {
            _isReported = true;
            Mode.Stage.AddDefeatCount(1);
            Report(false);
            Mode.StageLevel.ReceiveDefeatRewards();
            AnnounceSaveData();
        }
        else if (!_isOver)
        {
            _isOver = true;
            OnOver();
        }
    }

    /// <summary>Called once, when the picture is covered.</summary>
    protected virtual void OnOver() { }
}

/// <summary>Removes everything from the battlefield and starts the next battle.</summary>
public abstract class MarchingCleanUpState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI)
{
    private bool _isReported;

    protected override void OnEnter()
    {
        _isReported = false;
        Mode.CleanUpManager();
    }

    protected override void OnUpdate()
    {
        if (_isReported || !Mode.IsClean) return;
        _isReported = true;
        Slot.PlayAgain();
    }
}
