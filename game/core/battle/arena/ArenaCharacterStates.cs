/*
 * Gives an arena fighter its state machine, whose seven states take all their behaviour from the
 * base classes. Arena creates the machines, with the same type for both sides.
 */
namespace Corvane.Halcyte.GameModes;

public sealed class ArenaCharacterStateMachine : WeightedCharacterStateMachine
{
    /// <summary>
    /// The states are created in the body because each needs this machine, and C# doesn't allow
    /// "this" among the arguments to the base constructor.
    /// </summary>
    public ArenaCharacterStateMachine(CharacterGameObject character, Arena mode) : base(character, mode) =>
        InitializeStates([new ArenaCharacterIdleState(this), new ArenaCharacterMoveState(this), new ArenaCharacterAttackState(this), new ArenaCharacterSkillState(this),
            new ArenaCharacterDieState(this), new ArenaCharacterHiddenState(this), new ArenaCharacterCinematicState(this)]);
}

/// <summary>
/// Behaviour for arena fighters alone can be overridden in these classes; a change to a base class
/// reaches whatever else derives from it.
/// </summary>
public sealed class ArenaCharacterIdleState(GameCharacterStateMachine characterAI) : CharacterIdleState(characterAI);
public sealed class ArenaCharacterMoveState(GameCharacterStateMachine characterAI) : CharacterMoveState(characterAI);
public sealed class ArenaCharacterAttackState(GameCharacterStateMachine characterAI) : CharacterAttackState(characterAI);
public sealed class ArenaCharacterSkillState(GameCharacterStateMachine characterAI) : CharacterSkillState(characterAI);
public sealed class ArenaCharacterDieState(GameCharacterStateMachine characterAI) : CharacterDieState(characterAI);
public sealed class ArenaCharacterHiddenState(GameCharacterStateMachine characterAI) : CharacterHiddenState(characterAI);
public sealed class ArenaCharacterCinematicState(GameCharacterStateMachine characterAI) : CharacterCinematicState(characterAI);
