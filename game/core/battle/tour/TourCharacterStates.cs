/*
 * Gives each fighter of a tour battle its states and picks whom it fights. The tour's two factory
 * methods build one machine per character, party member or foe alike, and DetermineTarget tells
 * the sides apart. The state classes add nothing to their bases; they give the tour its own types.
 */
namespace Corvane.Halcyte.GameModes;

/// <summary>Party members fight the foe in front; foes fight the first party member that stands.</summary>
public sealed class TourCharacterStateMachine : GameCharacterStateMachine
{
    private readonly Tour _mode;

    public TourCharacterStateMachine(CharacterGameObject character, Tour mode) : base(character, mode.ModeAI!, mode.CharacterStateIds)
    {
        _mode = mode;
        InitializeStates([new TourCharacterIdleState(this), new TourCharacterMoveState(this), new TourCharacterAttackState(this), new TourCharacterSkillState(this),
            new TourCharacterDieState(this), new TourCharacterHiddenState(this), new TourCharacterCinematicState(this)]);
    }

    protected override CharacterGameObject? DetermineTarget()
    {
        if (Character.isPlayerCharacter) return _mode.CreepLeader;
        // List order is the priority: if member 0 has fallen and members 1 and 2 stand, foes get
        // member 1. The pattern also skips empty entries.
        for (int i = 0; i < _mode.PlayerCharacters.Count; i++)
            if (_mode.PlayerCharacters[i] is { isLive: true } character) return character;
        // Reached when no member is live, so a foe can be without a target.
        return null;
    }
}

public sealed class TourCharacterIdleState(GameCharacterStateMachine characterAI) : CharacterIdleState(characterAI);
public sealed class TourCharacterMoveState(GameCharacterStateMachine characterAI) : CharacterMoveState(characterAI);
public sealed class TourCharacterAttackState(GameCharacterStateMachine characterAI) : CharacterAttackState(characterAI);
public sealed class TourCharacterSkillState(GameCharacterStateMachine characterAI) : CharacterSkillState(characterAI);
public sealed class TourCharacterDieState(GameCharacterStateMachine characterAI) : CharacterDieState(characterAI);
public sealed class TourCharacterHiddenState(GameCharacterStateMachine characterAI) : CharacterHiddenState(characterAI);
public sealed class TourCharacterCinematicState(GameCharacterStateMachine characterAI) : CharacterCinematicState(characterAI);
