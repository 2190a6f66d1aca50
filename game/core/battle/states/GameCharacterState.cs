using Corvane.EngineTools.AnimatorHelper;
using Corvane.EngineTools.FiniteStateMachine;
using Corvane.Halcyte.Components;

namespace Corvane.Halcyte.GameModes;

/// <summary>One state of a fighter.</summary>
public abstract class GameCharacterState : StateMachine.State
{
    protected GameCharacterState(GameCharacterStateMachine characterAI)
    {
        CharacterAI = characterAI;
        Id = GetType().Name;
    }

    public sealed override string Id { get; }
    public sealed override int Index => -1;

    protected GameCharacterStateMachine CharacterAI { get; }
    protected CharacterGameObject Character => CharacterAI.Character;

    public sealed override void Enter()
    {
        Character.Go.Name = $"{Character.PoolName} [{Id}]";
        OnEnter();
    }

    public override void Update() { }

    public override void Exit() { }

    public override void Dispose() { }

    protected abstract void OnEnter();

    /// <summary>Keeps the fighter at its place in a marching party.</summary>
    protected void KeepPlace()
    {
        if (CharacterAI.GenericModeAI.GenericMode is MarchingMode mode) Character.Pivot.WorldPosition = mode.GetPlayerTargetPosition(Character.waveSlotIndex);
    }

    protected void Stand(CharacterAnimatorHash.SpecialNames animation)
    {
        if (!Character.isLive) return;
        Character.PlayAnimation(animation);
        Character.ResetSpeedFactor();
    }
}

/// <summary>Looks for a target, then uses a skill that is ready, or else the attack.</summary>
public abstract class CharacterIdleState(GameCharacterStateMachine characterAI) : GameCharacterState(characterAI)
{
    public override void Update()
    {
        if (!Character.isLive || !Character.useAttack && !Character.useSkills) return;
        if (CharacterAI.IsRestless || CharacterAI.Target is not { isLive: true }) CharacterAI.FindTarget();
        if (!CharacterAI.HasTarget) return;
        if (Character.useSkills && Character.Skills.Find(static s => s.IsActiveReady) is { } skill)
        {
            CharacterAI.ActiveSkill = skill;
            CharacterAI.SetState(CharacterAI.Ids.Skill);
        }
        else if (Character is { useAttack: true, Attack.IsActiveReady: true })
        {
            CharacterAI.SetState(CharacterAI.Ids.Attack);
        }
    }

    protected override void OnEnter()
    {
        Stand(CharacterAnimatorHash.SpecialNames.Idle);
        if (Character.isLive) CharacterAI.ActiveSkill = null;
    }
}

/// <summary>Walks along with the party.</summary>
public abstract class CharacterMoveState(GameCharacterStateMachine characterAI) : GameCharacterState(characterAI)
{
    public override void Update() => KeepPlace();

    protected override void OnEnter() => Stand(CharacterAnimatorHash.SpecialNames.Move);
}

/// <summary>Casts a skill until it takes effect. The cast continues if the target falls meanwhile.</summary>
public abstract class CharacterCastState(GameCharacterStateMachine characterAI) : GameCharacterState(characterAI)
{
    protected abstract SkillLiveData? Cast { get; }

    public override void Update()
    {
        if (!Character.isLive || Cast is not { } cast || cast.Skill.OnCasterStateUpdate(Character, cast.Level, CharacterAI.Target)) GoIdle();
    }

    protected override void OnEnter()
    {
        if (!Character.isLive || Cast is not { } cast || !cast.Skill.OnCasterStateEnter(Character, cast.Level, CharacterAI.Target)) GoIdle();
    }

    /// <summary>
    /// Returns to the idle state, unless the cast has already changed the state through the caster's death or the end of the battle.
    /// </summary>
    private void GoIdle()
    {
        if (CharacterAI.CurrentState == this) CharacterAI.SetState(CharacterAI.Ids.Idle);
    }
}

public abstract class CharacterAttackState(GameCharacterStateMachine characterAI) : CharacterCastState(characterAI)
{
    protected sealed override SkillLiveData? Cast => Character.Attack;
}

public abstract class CharacterSkillState(GameCharacterStateMachine characterAI) : CharacterCastState(characterAI)
{
    protected sealed override SkillLiveData? Cast => CharacterAI.ActiveSkill;
}

/// <summary>
/// Plays the fall, then hides the fighter after some time. Party members that stay in sight move along with the party instead.
/// </summary>
public abstract class CharacterDieState(GameCharacterStateMachine characterAI) : GameCharacterState(characterAI)
{
    /// <summary>Part of the animation that must have played before the fighter counts as fallen.</summary>
    private const float FallenTime = 0.9f;

    private bool _isStarted, _isEnded;
    private float _dissolveTime;

    private bool StaysInSight => Character.isPlayerCharacter && CharacterAI.GenericModeAI.GenericMode.playerDieState != null;

    private AnimatorStateNameAsset DieState => StaysInSight ? CharacterAI.GenericModeAI.GenericMode.playerDieState! : CharacterAI.GenericModeAI.GenericMode.characterDieState;

    public override void Update()
    {
        if (StaysInSight) KeepPlace();
        if (_isEnded && StaysInSight) return;
        var mode = CharacterAI.GenericModeAI.GenericMode;
        var state = Character.GetStateInfo();
        _isStarted |= state.NameHash == DieState.Value;
        if (!_isStarted) return;
        _isEnded |= state.Time >= FallenTime;
        if (!_isEnded || StaysInSight) return;
        if (_dissolveTime < mode.characterDissolveDuration) _dissolveTime += Clock.Delta * mode.Slot.TimeScale;
        if (_dissolveTime >= mode.characterDissolveDuration) CharacterAI.SetState(CharacterAI.Ids.Hidden);
    }

    public override void Exit() => Character.Go.ActiveSelf = false;

    protected override void OnEnter()
    {
        Character.isLive = false;
        Character.DiscardEffects();
        Character.PlayAnimation(DieState.Value);
        Character.ResetSpeedFactor();
        Character.IsTargettable = false;
        (_isStarted, _isEnded, _dissolveTime) = (false, false, 0);
    }
}

/// <summary>Keeps a fallen fighter hidden until the battle is over.</summary>
public abstract class CharacterHiddenState(GameCharacterStateMachine characterAI) : GameCharacterState(characterAI)
{
    public override void Exit() => Character.IsVisible = true;

    protected override void OnEnter()
    {
        Character.ResetSpeedFactor();
        Character.IsVisible = false;
    }
}

/// <summary>Lets the fighter stand still, for example during a cutscene.</summary>
public abstract class CharacterCinematicState(GameCharacterStateMachine characterAI) : GameCharacterState(characterAI)
{
    protected override void OnEnter() => Stand(CharacterAnimatorHash.SpecialNames.Idle);
}
