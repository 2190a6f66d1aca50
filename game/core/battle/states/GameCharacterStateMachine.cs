using Corvane.EngineTools.FiniteStateMachine;

namespace Corvane.Halcyte.GameModes;

/// <summary>The ids of one mode's fighter states; a state's id is its class's name.</summary>
public sealed record CharacterStateIds(string Idle, string Move, string Attack, string Skill, string Die, string Hidden, string Cinematic)
{
    public CharacterStateIds(string family)
        : this($"{family}IdleState", $"{family}MoveState", $"{family}AttackState", $"{family}SkillState", $"{family}DieState", $"{family}HiddenState", $"{family}CinematicState") { }
}

/// <summary>The mind of one fighter. Without a state it does nothing.</summary>
public abstract class GameCharacterStateMachine(CharacterGameObject character, GameModeStateMachine modeAI, CharacterStateIds ids) : StateMachine
{
    public CharacterGameObject Character => character;
    public GameModeStateMachine GenericModeAI => modeAI;
    public CharacterStateIds Ids => ids;

    /// <summary>Whom it acts on.</summary>
    public CharacterGameObject? Target { get; set; }

    public bool HasTarget => Target != null;

    /// <summary>The skill that it is about to cast.</summary>
    public SkillLiveData? ActiveSkill { get; set; }

    /// <summary>It looks for another target whenever it is free, not only when the last one has fallen.</summary>
    public virtual bool IsRestless => !character.isPlayerCharacter;

    public void FindTarget() => Target = DetermineTarget();

    public virtual void OnBattleStart() { }

    public void OnDie() => SetState(ids.Die);

    protected abstract CharacterGameObject? DetermineTarget();
}
