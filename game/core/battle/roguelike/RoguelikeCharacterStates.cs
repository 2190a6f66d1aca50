/*
 * Gives each fighter of an expedition battle, hero or creep, a state machine with seven states.
 * The states add no behaviour to their base classes, but a state's id is its class name, and
 * Roguelike builds the same names from the prefix "RoguelikeCharacter". An idle fighter picks a
 * target by weight, attacks or casts, then returns to idle.
 */
namespace Corvane.Halcyte.GameModes;

public sealed class RoguelikeCharacterStateMachine : WeightedCharacterStateMachine
{
    public RoguelikeCharacterStateMachine(CharacterGameObject character, Roguelike mode) : base(character, mode) =>
        InitializeStates([new RoguelikeCharacterIdleState(this), new RoguelikeCharacterMoveState(this), new RoguelikeCharacterAttackState(this), new RoguelikeCharacterSkillState(this),
            new RoguelikeCharacterDieState(this), new RoguelikeCharacterHiddenState(this), new RoguelikeCharacterCinematicState(this)]);
}

/// <summary>
/// Ids.Idle is "RoguelikeCharacterIdleState", so a renamed class would no longer match the id that
/// SetState receives.
/// </summary>
public sealed class RoguelikeCharacterIdleState(GameCharacterStateMachine characterAI) : CharacterIdleState(characterAI);
public sealed class RoguelikeCharacterMoveState(GameCharacterStateMachine characterAI) : CharacterMoveState(characterAI);
public sealed class RoguelikeCharacterAttackState(GameCharacterStateMachine characterAI) : CharacterAttackState(characterAI);
public sealed class RoguelikeCharacterSkillState(GameCharacterStateMachine characterAI) : CharacterSkillState(characterAI);
public sealed class RoguelikeCharacterDieState(GameCharacterStateMachine characterAI) : CharacterDieState(characterAI);
public sealed class RoguelikeCharacterHiddenState(GameCharacterStateMachine characterAI) : CharacterHiddenState(characterAI);
public sealed class RoguelikeCharacterCinematicState(GameCharacterStateMachine characterAI) : CharacterCinematicState(characterAI);
