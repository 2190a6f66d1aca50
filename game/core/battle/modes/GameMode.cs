using Corvane.EngineTools.AnimatorHelper;
using Corvane.EngineTools.Components;
using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte.GameModes;

/// <summary>
/// One battle of one lane. It keeps the fighters of both sides; its states decide what happens, each fighter's own mind
/// what that one does.
/// </summary>
public abstract partial class GameMode : AbstractComponent, IPingReceiver
{
    /// <summary>Common foes have their normal attack.</summary>
    [Authored] public bool creepsUseAttack = true;

    /// <summary>Common foes use their skills.</summary>
    [Authored] public bool creepsUseSkills = true;

    /// <summary>Bosses have their normal attack.</summary>
    [Authored] public bool bossesUseAttack = true;

    /// <summary>Bosses use their skills.</summary>
    [Authored] public bool bossesUseSkills = true;

    /// <summary>The party's first strikes come at different times.</summary>
    [Authored] public bool playersUseAttack = true;

    /// <summary>The party's first skills come at different times.</summary>
    [Authored] public bool playersUseSkills = true;

    /// <summary>How much of the time to the first strike has passed already, from and to; 0 0 changes nothing.</summary>
    [Authored] public Vector2 playersAttackCooldownRandomizer;

    /// <summary>As playersAttackCooldownRandomizer, for common foes.</summary>
    [Authored] public Vector2 creepsAttackCooldownRandomizer;

    /// <summary>As playersAttackCooldownRandomizer, for bosses.</summary>
    [Authored] public Vector2 bossesAttackCooldownRandomizer;

    /// <summary>How much of the time to the first skills has passed already, from and to; 0 0 changes nothing.</summary>
    [Authored] public Vector2 playersSkillCooldownRandomizer;

    /// <summary>As playersSkillCooldownRandomizer, for common foes.</summary>
    [Authored] public Vector2 creepsSkillCooldownRandomizer;

    /// <summary>As playersSkillCooldownRandomizer, for bosses.</summary>
    [Authored] public Vector2 bossesSkillCooldownRandomizer;

    /// <summary>Works out how much each hit or heal is.</summary>
    [Authored(Required = true)] public AbstractDamageCreator damageCreator;

    /// <summary>Takes from the target, or gives to it, what was worked out.</summary>
    [Authored(Required = true)] public AbstractDamageApplier damageApplier;

    /// <summary>The stage's modifiers count for the party.</summary>
    [Authored] public bool modifiersForPlayers = true;

    /// <summary>The stage's modifiers count for foes.</summary>
    [Authored] public bool modifiersForEnemies;

    /// <summary>Changes rewards of all its battles.</summary>
    [Authored] public AbstractRewardFilerAsset? rewardFilterAsset;

    /// <summary>What the animator of a fighter who falls plays.</summary>
    [Authored(Required = true)] public AnimatorStateNameAsset characterDieState;

    /// <summary>How the party's fighters fall. They stay in sight until the battle is over; when left out they fall as all others.</summary>
    [Authored] public AnimatorStateNameAsset? playerDieState;

    /// <summary>What the party's fallen do when the battle is lost.</summary>
    [Authored] public AnimatorStateNameAsset? beatenState;

    /// <summary>Seconds that the fallen stay.</summary>
    [Authored] public float characterDissolveDuration;

    /// <summary>Seconds of the screen's fade at the end.</summary>
    [Authored] public float stageDissolveDuration = 1;

    private readonly List<List<CharacterGameObject>> _waves = [];
    private readonly List<ProjectilePlayData> _projectiles = [];
    private CharacterGameObject?[] _playerCharacters = [];
    private int _waveIndex;

    public string Id { get; private set; } = "";
    public GameSlot Slot { get; private set; } = null!;
    public GameStage Stage { get; private set; } = null!;
    public GameStageLevel StageLevel { get; private set; } = null!;
    public GameModeStateMachine? ModeAI { get; private set; }
    public bool HasModeAI => ModeAI != null;
    public bool IsStarted { get; private set; }

    /// <summary>One entry for each place of the party; null for an empty one.</summary>
    public IReadOnlyList<CharacterGameObject?> PlayerCharacters => _playerCharacters;

    /// <summary>The foes of every wave.</summary>
    public IReadOnlyList<IReadOnlyList<CharacterGameObject>> Waves => _waves;

    /// <summary>The foes of the current wave.</summary>
    public IReadOnlyList<CharacterGameObject> Wave => _waveIndex < _waves.Count ? _waves[_waveIndex] : [];

    public bool IsFirstWave => _waveIndex == 0;
    public bool IsLastWave => _waveIndex + 1 == _waves.Count;
    public bool IsBossWave => IsLastWave;

    public bool IsWaveDead => !HasLive(Wave);
    public bool IsPartyDead => !HasLive(_playerCharacters);
    public bool IsVictory => IsStarted && IsLastWave && IsWaveDead;
    public bool IsDefeat => IsStarted && IsPartyDead;
    public bool IsFinished => IsVictory || IsDefeat;

    /// <summary>It may be stopped right now.</summary>
    public bool IsInterruptible => ModeAI != null && ((IGameModeState)ModeAI.CurrentState!).IsInterruptible;

    /// <summary>The slot's directions are due, or done, by what the stage wants of the new wave.</summary>
    public int WaveIndex
    {
        get => _waveIndex;
        set
        {
            _waveIndex = value;
            ShowWave();
            var (slot, stage) = (Slot, Stage);
            slot.BossEncounterDirectionsCompleted = !(stage.Definition.useBossEncounterDirections && IsLastWave && !IsWaveDead);
            slot.VictoryDirectionsCompleted = !(stage.Definition.useVictoryDirections && IsLastWave);
            slot.DefeatDirectionsCompleted = !stage.Definition.useDefeatDirections;
            if (value >= 1) PingSystem.Ping(stage, new WaveChangedEvent(slot.Id, StageLevel.StageId, StageLevel.StageLevel, value));
            PingSystem.Ping(stage, new GameStageSaveDataChangedEvent(stage.Id));
            OnWaveChanged();
        }
    }

    /// <summary>The fight itself goes on.</summary>
    public abstract bool IsPlaying { get; }

    /// <summary>Where the camera stands, seen from the battle's place.</summary>
    public abstract Vector3 CameraPositionOffset { get; }

    /// <summary>Nothing of the battle is left.</summary>
    public bool IsClean
    {
        get
        {
            string? rest = _projectiles.Count > 0 ? "proj remains" : Slot.HasTheme ? "theme remains"
                : Array.Exists(_playerCharacters, static c => c != null) ? "characters remains" : _waves.Count > 0 ? "creeps remains" : !CheckIsClean() ? "wait mode" : null;
            if (rest != null) Log.Info(rest);
            return rest == null;
        }
    }

    public void Initialize(string id, GameSlot slot, GameStage stage, GameStageLevel level)
    {
        (Id, StageLevel, Slot, Stage) = (id, level, slot, stage);
        Owner.Name = $"[GameManager] {id}";
        (Pivot.Position, Pivot.Rotation, Pivot.Scale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        ModeAI = CreateGameModeStateMachine();
        _playerCharacters = new CharacterGameObject?[slot.Definition.GetRosterLimit(level)];
    }

    public void StartManager()
    {
        ModeAI!.SetState(GetInitialStateId());
        IsStarted = true;
    }

    public void StopManager()
    {
        IsStarted = false;
        SetCinematic(true);
        RemoveEverything();
        ModeAI!.Dispose();
        ModeAI = null;
    }

    /// <summary>The battle's states stay.</summary>
    public void CleanUpManager()
    {
        SetCinematic(false);
        RemoveEverything();
        if (!Slot.IsPersistent) Slot.ResetCharacters();
    }

    /// <summary>Ends the battle as if its time were over.</summary>
    public void SetTimeOut()
    {
        if (Stage.Definition.victoryOnTimeOut) SetVictory();
        else OnSetTimeOut();
    }

    /// <summary>Everyone holds still, and the battle too when wanted.</summary>
    public abstract void SetCinematic(bool includeMode);
    public abstract void SetVictory();
    public abstract void SetDefeat();

    /// <summary>The formations that a party makes here; null for none.</summary>
    public virtual List<Formation>? GetFormations(IReadOnlyList<CharacterDefinition?> siblings) => null;

    public virtual void OnInitializePlayerCharacter(PlayerCharacterSpawnEvent data) { }
    public virtual void OnInitializeEnemyCharacter(EnemyCharacterSpawnEvent data) { }

    public void AddProjectile(ProjectilePlayData data) => _projectiles.Add(data);

    public void RemoveProjectile(ProjectilePlayData data) => _projectiles.Remove(data);

    public int ProjectileCount => _projectiles.Count;

    public void DisposeProjectiles()
    {
        // Each takes itself out of the list.
        for (int i = _projectiles.Count - 1; i >= 0; i--) _projectiles[i].Dispose();
        _projectiles.Clear();
    }

    public void InitializeProjectiles() => DisposeProjectiles();

    public void OverridePlayerCharacterState(string stateId) => Override(_playerCharacters, stateId);

    public void OverrideCreepState(string stateId) => Override(Wave, stateId);

    public void ForceSetLiveCharacterStates(string stateId)
    {
        OverridePlayerCharacterState(stateId);
        OverrideCreepState(stateId);
    }

    protected abstract void OnSetTimeOut();
    protected abstract GameModeStateMachine CreateGameModeStateMachine();
    protected abstract string GetInitialStateId();
    protected virtual bool CheckIsClean() => true;
    protected virtual void OnWaveChanged() { }

    protected override void OnEnable()
    {
        this.Listen<FilterKillRewardsRequest>(OnFilterKillRewards);
        this.Listen<FilterVictoryRewardsRequest>(OnFilterVictoryRewards);
        this.Listen<FilterDefeatRewardsRequest>(OnFilterDefeatRewards);
    }

    protected override void OnFrame() => ModeAI?.Update();

    protected override void OnLateFrame()
    {
        ModeAI?.LateUpdate();
        Numbers.Update();
    }

    protected override void OnPhysicsStep() => ModeAI?.FixedUpdate();

    private static bool HasLive(IReadOnlyList<CharacterGameObject?> characters)
    {
        for (int i = 0; i < characters.Count; i++)
            if (characters[i] is { isLive: true }) return true;
        return false;
    }

    private static void Override(IReadOnlyList<CharacterGameObject?> characters, string stateId)
    {
        for (int i = 0; i < characters.Count; i++)
            if (characters[i] is { isLive: true } character) character.CharacterAI?.SetState(stateId);
    }

    private void RemoveEverything()
    {
        DisposeProjectiles();
        DeSpawnPlayerCharacters();
        DeSpawnCreeps();
        if (Slot.PlaceToPlayOn != null) return;
        if (Slot.HasTheme) Slot.DisposeTheme();
        if (Slot.HasWeather) Slot.DisposeWeather();
    }

    private bool OnFilterKillRewards(FilterKillRewardsRequest e) => Filter(e, static (f, m, r) => f.FilterKillRewards(m, r));
    private bool OnFilterVictoryRewards(FilterVictoryRewardsRequest e) => Filter(e, static (f, m, r) => f.FilterVictoryRewards(m, r));
    private bool OnFilterDefeatRewards(FilterDefeatRewardsRequest e) => Filter(e, static (f, m, r) => f.FilterDefeatRewards(m, r));

    /// <summary>The mode's own filter first, then the stage's.</summary>
    private bool Filter(FilterStageRewardsRequest request, Action<AbstractRewardFilerAsset, GameMode, IReadOnlyList<CurrencyExpression>> filter)
    {
        if (Id == "" || request.Stage.Id != Stage.Id) return false;
        var ofStage = Stage.Definition.rewardFilterAsset;
        if (rewardFilterAsset != null) filter(rewardFilterAsset, this, request.Expressions);
        if (ofStage != null) filter(ofStage, this, request.Expressions);
        return rewardFilterAsset != null || ofStage != null;
    }
}
