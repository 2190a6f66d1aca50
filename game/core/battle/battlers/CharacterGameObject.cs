using Corvane.EngineTools.GameObjectHelper;
using Corvane.EngineTools.SceneObjectBankSystem;
using Corvane.EngineTools.VisualDirectionSystem;
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>
/// A fighter in a battle, of the player's party or a foe. The game mode takes it from the pool, initializes it, gives it a state machine,
/// and returns it to the pool after the battle.
/// </summary>
public sealed partial class CharacterGameObject : AbstractSceneObject<CharacterGameObject>, IHealthBarClient, IPingSender, IPingReceiver
{
    private static readonly Dictionary<int, CharacterGameObject> Shown = [];

    /// <summary>Plays the fighter's animations; its second layer plays actions.</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Point at which projectiles start; the middle of the body when left out.</summary>
    [Authored] public SceneObject? muzzlePivot;

    /// <summary>Middle of the body.</summary>
    [Authored(Required = true)] public SceneObject centerPivot;

    /// <summary>Position of the speech balloon.</summary>
    [Authored(Required = true)] public SceneObject hudPivot;

    /// <summary>Position of the health bar.</summary>
    [Authored(Required = true)] public SceneObject healthBarPivot;

    /// <summary>Position at which numbers begin to rise.</summary>
    [Authored(Required = true)] public SceneObject floatingTextPivot;

    /// <summary>Radius of the body in searches for targets, in world units.</summary>
    [Authored] public float hitRadius = 40;

    /// <summary>Signs on the fighter that show its state; none when left out.</summary>
    [Authored] public ToggleableVisuals? toggleableVisuals;

    /// <summary>Whether the fighter's art faces left.</summary>
    [Authored] public bool isFacingLeft;

    /// <summary>Identifier of the fighter's template.</summary>
    [Authored] public string uid = "";

    private CharacterGameObjectLevelUpIndicator? _levelUpIndicator;
    private ContextualParticleSettings? _contextualParticles;
    private bool _isStarted;

    static CharacterGameObject() => World.Resetting += static () =>
    {
        Shown.Clear();
        Targets.Clear();
    };

    /// <summary>All fighters that are shown, by the numbers of their scene objects.</summary>
    public static IReadOnlyDictionary<int, CharacterGameObject> Instances => Shown;

    /// <summary>Raised after the fighter has been initialized for a battle.</summary>
    [Authored] public BindableEvent onInitializeEvent { get; } = new();

    public CharacterDefinition type { get; private set; } = null!;

    /// <summary>Id of the player's character, or a generated one for a foe; empty while the fighter waits in its pool.</summary>
    public string ownerId { get; private set; } = "";

    public GameMode? genericMode { get; internal set; }
    public int waveIndex { get; internal set; }

    /// <summary>Index of the fighter's place in the party or in the wave.</summary>
    public int waveSlotIndex { get; internal set; }

    /// <summary>Whether the fighter takes part in a battle and hasn't fallen.</summary>
    public bool isLive { get; internal set; }

    public bool isPlayerCharacter { get; internal set; }
    public bool isBoss { get; internal set; }
    public Element? element { get; internal set; }
    public int level { get; private set; }
    public int grade { get; private set; }
    public ICharacterSnapshot? Snapshot { get; private set; }

    /// <summary>Place of the trial's landscape on which the fighter stands.</summary>
    public TrialCharacterPivotAsset? TrialPivot { get; set; }

    public GameCharacterStateMachine? CharacterAI { get; private set; }
    public bool HasAI => CharacterAI != null;
    public bool HasElement => element != null;
    public string Uid => uid;
    public int Level => level;
    public bool HasLevel => genericMode is { } mode && (isPlayerCharacter ? mode.showPlayerLevel : isBoss ? mode.showBossLevel : mode.showCreepLevel);

    /// <summary>Calculates the damage in the fighter's battle; null outside a battle.</summary>
    public AbstractDamageCreator? DamageCreator => CharacterAI?.GenericModeAI.GenericMode?.damageCreator;

    /// <summary>Applies the damage in the fighter's battle; null outside a battle.</summary>
    public AbstractDamageApplier? DamageApplier => CharacterAI?.GenericModeAI.GenericMode?.damageApplier;

    public Transform MuzzlePivot => (muzzlePivot ?? centerPivot).Transform;
    public Transform HudPivot => hudPivot.Transform;
    public Transform FloatingTextPivot => floatingTextPivot.Transform;
    public Vector3 ParticlePosition => centerPivot.Transform.WorldPosition;

    public Vector3 GetPosition(ParticleAttachment context) => context switch
    {
        ParticleAttachment.Center => ParticlePosition,
        ParticleAttachment.Muzzle => MuzzlePivot.WorldPosition,
        ParticleAttachment.Hud => HudPivot.WorldPosition,
        _ => Pivot.WorldPosition,
    };

    /// <summary>Returns the health bar's position. Its height above the ground stays the same during animations.</summary>
    public Vector3 GetHealthBarPosition()
    {
        var bar = healthBarPivot.Transform;
        return bar.WorldPosition with { Y = Pivot.WorldPosition.Y + bar.Position.Y };
    }

    public void SetAI(GameCharacterStateMachine? stateMachine) => CharacterAI = stateMachine;

    public void DisposeAI()
    {
        CharacterAI?.Dispose();
        CharacterAI = null;
    }

    public void InitializePlayerCharacter(PlayerCharacterSpawnEvent data)
    {
        var character = data.Instance;
        genericMode = data.Mode;
        SetIdentity(character, character.Definition, character.Id, 0, data.SlotIndex, true, false);
        (level, grade, element) = (character.Level, character.Grade, character.Element);
        InitializeSpec(character, true);
        SetSkills(character.Definition.attack, character.Skills, character.SkillLevels);
        CompleteInitialization();
        ShowLevelUps();
        data.GameObject = this;
        PingSystem.Ping(this, data);
        genericMode.OnInitializePlayerCharacter(data);
        onInitializeEvent.Invoke();
    }

    public void InitializeEnemyCharacter(EnemyCharacterSpawnEvent data)
    {
        var recipe = data.Recipe;
        var mode = genericMode = data.Mode;
        string id = $"Creep.{mode.Stage.Id}.{mode.Stage.LevelIndex}.{data.WaveIndex}.{data.SlotIndex}.{recipe.isBoss}";
        SetIdentity(recipe, recipe.asset, id, data.WaveIndex, data.SlotIndex, false, recipe.isBoss);
        (level, grade, element) = (recipe.level, recipe.grade, recipe.element);
        var factory = CharacterFactory.Instance;
        var siblings = mode.StageLevel.Waves[waveIndex].Select(static r => (CharacterDefinition?)r?.asset).ToArray();
        SetSpec(factory.playerCharacterSpecCalculator.GetCharacterGameObjectSpec(mode, recipe.asset, factory.creepSpecCalculator.GetSpec(data), siblings));
        SetSkills(recipe.asset.attack, recipe.asset.skills, []);
        useAttack &= isBoss ? mode.bossesUseAttack : mode.creepsUseAttack;
        useSkills &= isBoss ? mode.bossesUseSkills : mode.creepsUseSkills;
        CompleteInitialization();
        PingSystem.Ping(this, new EnemyCharacterSpawnedEvent(data.Mode, data.WaveIndex, data.SlotIndex, recipe, this));
        mode.OnInitializeEnemyCharacter(data);
        onInitializeEvent.Invoke();
    }

    public void BattleStart()
    {
        if (useAttack) Attack?.Skill.OnBattleStarted(this, Attack.Level);
        if (useSkills)
            foreach (var skill in Skills) skill.Skill.OnBattleStarted(this, skill.Level);
        CharacterAI?.OnBattleStart();
    }

    public void Die()
    {
        if (useSkills)
            foreach (var skill in Skills) skill.Skill.OnCasterDie(this, skill.Level);
        DiscardAllEffects();
        CharacterAI?.OnDie();
        if (_contextualParticles == null) return;
        if (isPlayerCharacter) _contextualParticles.PlayParticle(this, ContextualParticleSettings.Context.PlayerDeath);
        else if (isBoss) _contextualParticles.PlayParticle(this, ContextualParticleSettings.Context.BossDeath);
    }

    public override void Release()
    {
        if (useSkills)
            foreach (var skill in Skills) skill.Skill.OnCasterRelease(this, skill.Level);
        DiscardAllEffects();
        DisposeAI();
        InitializeEffects();
        toggleableVisuals?.Initialize();
        (type, ownerId, Snapshot, TrialPivot) = (null!, "", null, null);
        ForgetBattle();
        ClearHashtable();
        ClearSkills();
        IsTargettable = false;
        base.Release();
    }

    public void DebugSpec()
    {
        Log.Info($"[{Name}] SpecBase\n{SpecBase}");
        Log.Info($"[{Name}] Spec\n{Spec}");
    }

    internal void ForgetBattle()
    {
        (genericMode, element, waveIndex, waveSlotIndex) = (null, null, 0, 0);
        isLive = isPlayerCharacter = isBoss = false;
    }

    protected override ISceneObjectPool<CharacterGameObject> GetSceneObjectPool() => CharacterGameObjectBank.Instance;

    protected override void OnReset() => animator ??= Owner.Get<Animator>()!;

    protected override void OnEnable()
    {
        this.Listen<CharacterLevelUpSideEffectEvent>(OnPromoted);
        this.Listen<BeforeDamageApplyEvent>(OnBeforeDamageApply);
        this.Listen<AfterDamageApplyEvent>(OnAfterDamageApply);
        if (!_isStarted) return;
        Shown[Go.Number] = this;
        ResetSpeedFactor();
    }

    protected override void OnStart()
    {
        Shown[Go.Number] = this;
        if (toggleableVisuals is { Owner.IsActive: false })
        {
            Log.Error($"[{ownerId}.CharacterGameObject] ToggleableVisuals is not Active!");
            toggleableVisuals.Owner.ActiveSelf = true;
        }
        _isStarted = true;
    }

    protected override void OnFrame()
    {
        CharacterAI?.Update();
        animator.Speed = isLive ? SpeedFactor : 1;
        if (!isLive) return;
        CountCooldowns();
        UpdateEffects();
    }

    protected override void OnLateFrame() => toggleableVisuals?.Refresh(this);

    protected override void OnDisable()
    {
        if (!_isStarted) return;
        Shown.Remove(Go.Number);
        ResetSpeedFactor();
    }

    protected override void OnDestroy()
    {
        Lessons.End();
        PingSystem.Ping(this, new CharacterGameObjectDestroyedEvent(this));
    }

    private void SetIdentity(ICharacterSnapshot snapshot, CharacterDefinition definition, string id, int wave, int place, bool isPlayer, bool boss)
    {
        (Snapshot, type, ownerId, waveIndex, waveSlotIndex) = (snapshot, definition, id, wave, place);
        (isLive, isPlayerCharacter, isBoss) = (true, isPlayer, boss);
        IsVisible = true;
        ClearHashtable();
        toggleableVisuals?.Initialize();
    }

    private void CompleteInitialization()
    {
        RandomizeCooldowns();
        InitializeEffects();
        ResetSpeedFactor();
        IsTargettable = true;
        _contextualParticles = genericMode!.Stage.Definition.contextualParticles;
    }

    private void ShowLevelUps()
    {
        if (_levelUpIndicator != null) _levelUpIndicator.Stop();
        else _levelUpIndicator = CharacterFactory.Instance.levelUpLevelUpIndicatorTemplate?.Copy(Go);
    }

    private bool OnLevelChanged(CharacterLevelChangedEvent e)
    {
        if (!isPlayerCharacter || ownerId != e.CharacterId) return false;
        if (e.LevelChangedAmount > 0 && genericMode is { levelText: { } text } battle) battle.Numbers.Add(this, text, (e.CharacterLevel + 1).ToString(CultureInfo.InvariantCulture));
        if (isLive) _levelUpIndicator?.Play(e.LevelChangedAmount);
        return true;
    }
}
