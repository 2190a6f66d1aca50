using Corvane.EngineTools.AnimatorHelper;
using Corvane.EngineTools.Components;
using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte.GameModes;

/// <summary>
/// One battle in one lane. It owns the fighters of both sides. Its state machine controls the course of the battle; each fighter has a
/// state machine of its own.
/// </summary>
public abstract partial class GameMode : AbstractComponent, IPingReceiver
{
    /// <summary>Whether common foes use their normal attack.</summary>
    [Authored] public bool creepsUseAttack = true;

    /// <summary>Whether common foes use their skills.</summary>
    [Authored] public bool creepsUseSkills = true;

    /// <summary>Whether bosses use their normal attack.</summary>
    [Authored] public bool bossesUseAttack = true;

    /// <summary>Whether bosses use their skills.</summary>
    [Authored] public bool bossesUseSkills = true;

    /// <summary>Whether the cooldowns of the party's attacks start at random values.</summary>
    [Authored] public bool playersUseAttack = true;

    /// <summary>Whether the cooldowns of the party's skills start at random values.</summary>
    [Authored] public bool playersUseSkills = true;

    /// <summary>
    /// Range of the part of the attack's cooltime that has already passed at the start of the battle, from 0 to 1; "0 0" changes nothing.
    /// </summary>
    [Authored] public Vector2 playersAttackCooldownRandomizer;

    /// <summary>The same as playersAttackCooldownRandomizer, for common foes.</summary>
    [Authored] public Vector2 creepsAttackCooldownRandomizer;

    /// <summary>The same as playersAttackCooldownRandomizer, for bosses.</summary>
    [Authored] public Vector2 bossesAttackCooldownRandomizer;

    /// <summary>
    /// Range of the part of each skill's cooltime that has already passed at the start of the battle, from 0 to 1; "0 0" changes nothing.
    /// </summary>
    [Authored] public Vector2 playersSkillCooldownRandomizer;

    /// <summary>The same as playersSkillCooldownRandomizer, for common foes.</summary>
    [Authored] public Vector2 creepsSkillCooldownRandomizer;

    /// <summary>The same as playersSkillCooldownRandomizer, for bosses.</summary>
    [Authored] public Vector2 bossesSkillCooldownRandomizer;

    /// <summary>Calculates each hit and heal.</summary>
    [Authored(Required = true)] public AbstractDamageCreator damageCreator;

    /// <summary>Applies each hit and heal to its target.</summary>
    [Authored(Required = true)] public AbstractDamageApplier damageApplier;

    /// <summary>Whether the stage's modifiers apply to the party.</summary>
    [Authored] public bool modifiersForPlayers = true;

    /// <summary>Whether the stage's modifiers apply to foes.</summary>
    [Authored] public bool modifiersForEnemies;

    /// <summary>Changes the rewards of all battles of this mode; none when left out.</summary>
    [Authored] public AbstractRewardFilerAsset? rewardFilterAsset;

    /// <summary>Animator state of fighters that fall.</summary>
    [Authored(Required = true)] public AnimatorStateNameAsset characterDieState;

    /// <summary>
    /// Animator state of party members that fall. They then stay in sight until the battle is over. When left out, they fall like foes and
    /// disappear.
    /// </summary>
    [Authored] public AnimatorStateNameAsset? playerDieState;

    /// <summary>Animator state of the fallen party members when the battle is lost.</summary>
    [Authored] public AnimatorStateNameAsset? beatenState;

    /// <summary>Seconds until a fallen fighter disappears.</summary>
    [Authored] public float characterDissolveDuration;

    /// <summary>Seconds that a fade of the picture takes.</summary>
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

    /// <summary>The party's fighters by their place; null for an empty place.</summary>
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

    /// <summary>Whether the battle can be stopped at once.</summary>
    public bool IsInterruptible => ModeAI != null && ((IGameModeState)ModeAI.CurrentState!).IsInterruptible;

    /// <summary>
    /// Index of the current wave. The setter also decides, by the stage's settings, whether the lane has to wait for cutscenes of the boss,
    /// the victory or the defeat.
    /// </summary>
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

    /// <summary>Whether the fight is running, not its preparation or its end.</summary>
    public abstract bool IsPlaying { get; }

    /// <summary>Position of the camera relative to the battle's.</summary>
    public abstract Vector3 CameraPositionOffset { get; }

    /// <summary>Whether everything of the battle has been removed. Logs the first thing that is left.</summary>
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

    /// <summary>Removes the fighters and the landscape but keeps the battle's state machine.</summary>
    public void CleanUpManager()
    {
        SetCinematic(false);
        RemoveEverything();
        if (!Slot.IsPersistent) Slot.ResetCharacters();
    }

    /// <summary>Ends the battle as if its time had run out.</summary>
    public void SetTimeOut()
    {
        if (Stage.Definition.victoryOnTimeOut) SetVictory();
        else OnSetTimeOut();
    }

    /// <summary>Makes all fighters hold still and, with includeMode, suspends the battle itself, too.</summary>
    public abstract void SetCinematic(bool includeMode);
    public abstract void SetVictory();
    public abstract void SetDefeat();

    /// <summary>Returns the formations that the given party members make in this mode; null for none.</summary>
    public virtual List<Formation>? GetFormations(IReadOnlyList<CharacterDefinition?> siblings) => null;

    public virtual void OnInitializePlayerCharacter(PlayerCharacterSpawnEvent data) { }
    public virtual void OnInitializeEnemyCharacter(EnemyCharacterSpawnEvent data) { }

    public void AddProjectile(ProjectilePlayData data) => _projectiles.Add(data);

    public void RemoveProjectile(ProjectilePlayData data) => _projectiles.Remove(data);

    public int ProjectileCount => _projectiles.Count;

    public void DisposeProjectiles()
    {
        // Disposing of a projectile removes it from the list.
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

    /// <summary>Applies the mode's reward filter, then the stage's.</summary>
    private bool Filter(FilterStageRewardsRequest request, Action<AbstractRewardFilerAsset, GameMode, IReadOnlyList<CurrencyExpression>> filter)
    {
        if (Id == "" || request.Stage.Id != Stage.Id) return false;
        var ofStage = Stage.Definition.rewardFilterAsset;
        if (rewardFilterAsset != null) filter(rewardFilterAsset, this, request.Expressions);
        if (ofStage != null) filter(ofStage, this, request.Expressions);
        return rewardFilterAsset != null || ofStage != null;
    }
}
