using Corvane.EngineTools.FiniteStateMachine;

namespace Corvane.Halcyte.GameModes;

/// <summary>Ids of the fighters' states in a mode; a state's id is the name of its class.</summary>
public sealed record CharacterStateIds(string Idle, string Move, string Attack, string Skill, string Die, string Hidden, string Cinematic)
{
    public CharacterStateIds(string family)
        : this($"{family}IdleState", $"{family}MoveState", $"{family}AttackState", $"{family}SkillState", $"{family}DieState", $"{family}HiddenState", $"{family}CinematicState") { }
}

/// <summary>State machine of one fighter.</summary>
public abstract class GameCharacterStateMachine(CharacterGameObject character, GameModeStateMachine modeAI, CharacterStateIds ids) : StateMachine
{
    public CharacterGameObject Character => character;
    public GameModeStateMachine GenericModeAI => modeAI;
    public CharacterStateIds Ids => ids;

    /// <summary>Current target.</summary>
    public CharacterGameObject? Target { get; set; }

    public bool HasTarget => Target != null;

    /// <summary>Skill that the fighter is about to cast.</summary>
    public SkillLiveData? ActiveSkill { get; set; }

    /// <summary>Whether the fighter chooses a new target before each action, not only when the previous target has fallen.</summary>
    public virtual bool IsRestless => !character.isPlayerCharacter;

    public void FindTarget() => Target = DetermineTarget();

    public virtual void OnBattleStart() { }

    public void OnDie() => SetState(ids.Die);

    protected abstract CharacterGameObject? DetermineTarget();
}
