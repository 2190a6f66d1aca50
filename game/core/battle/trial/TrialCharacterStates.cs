using Corvane.Halcyte.Components.Characters;

namespace Corvane.Halcyte.GameModes;

/// <summary>The party strikes any foe of the wave; foes choose by the weights of the party's places.</summary>
public sealed class TrialCharacterStateMachine : GameCharacterStateMachine
{
    private readonly Trial _mode;

    public TrialCharacterStateMachine(CharacterGameObject character, Trial mode) : base(character, mode.ModeAI!, mode.CharacterStateIds)
    {
        _mode = mode;
        InitializeStates([new TrialCharacterIdleState(this), new TrialCharacterAttackState(this), new TrialCharacterSkillState(this),
            new TrialCharacterDieState(this), new TrialCharacterHiddenState(this), new TrialCharacterCinematicState(this)]);
    }

    public override bool IsRestless => true;

    protected override CharacterGameObject? DetermineTarget() => Character.isPlayerCharacter
        ? SimpleCollectionTools.Pick(_mode.Wave)
        : SimpleCollectionTools.Pick(_mode.PivotSettingsList.Where(static s => s.Character is { isLive: true }).Select(static s => (s.Character, s.targetWeight)));
}

public sealed class TrialCharacterIdleState(GameCharacterStateMachine characterAI) : CharacterIdleState(characterAI);
public sealed class TrialCharacterAttackState(GameCharacterStateMachine characterAI) : CharacterAttackState(characterAI);
public sealed class TrialCharacterSkillState(GameCharacterStateMachine characterAI) : CharacterSkillState(characterAI);
public sealed class TrialCharacterDieState(GameCharacterStateMachine characterAI) : CharacterDieState(characterAI);
public sealed class TrialCharacterHiddenState(GameCharacterStateMachine characterAI) : CharacterHiddenState(characterAI);
public sealed class TrialCharacterCinematicState(GameCharacterStateMachine characterAI) : CharacterCinematicState(characterAI);
