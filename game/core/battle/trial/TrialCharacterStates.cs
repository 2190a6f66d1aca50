/*
 * Gives each fighter of a trial its states and picks its target: party members draw from the
 * current wave, foes draw among live party members by weight. The foes' candidates come from the
 * trial's settings for its places, whose Character the trial fills in when it creates a party
 * member. The state classes add nothing to their bases.
 */
namespace Corvane.Halcyte.GameModes;

/// <summary>Party members attack any foe of the wave; foes choose by the weights of the party's places.</summary>
public sealed class TrialCharacterStateMachine : GameCharacterStateMachine
{
    private readonly Trial _mode;
    /// <summary>
    /// Parallel to _weights: the same index means the same fighter. Both hold the data of one draw
    /// only.
    /// </summary>
    private readonly List<CharacterGameObject> _targets = [];
    private readonly List<int> _weights = [];

    public TrialCharacterStateMachine(CharacterGameObject character, Trial mode) : base(character, mode.ModeAI!, mode.CharacterStateIds)
    {
        _mode = mode;
        // No move state is registered, because trial fighters stand on fixed places.
        InitializeStates([new TrialCharacterIdleState(this), new TrialCharacterAttackState(this), new TrialCharacterSkillState(this),
            new TrialCharacterDieState(this), new TrialCharacterHiddenState(this), new TrialCharacterCinematicState(this)]);
    }

    public override bool IsRestless => true;

    protected override CharacterGameObject? DetermineTarget()
    {
        if (Character.isPlayerCharacter) return SimpleCollectionTools.Pick(_mode.Wave);
        _targets.Clear();
        _weights.Clear();
        for (int i = 0; i < _mode.PivotSettingsList.Count; i++)
        {
            var place = _mode.PivotSettingsList[i];
            // Leaves empty places and fallen members out of both lists. With weights 3, 1 and 2
            // and the second member fallen, the lists hold two fighters with 3 and 2.
            if (place.Character is not { isLive: true } character) continue;
            _targets.Add(character);
            _weights.Add(place.targetWeight);
        }
        return SimpleCollectionTools.Pick(_targets, _weights);
    }
}

public sealed class TrialCharacterIdleState(GameCharacterStateMachine characterAI) : CharacterIdleState(characterAI);
public sealed class TrialCharacterAttackState(GameCharacterStateMachine characterAI) : CharacterAttackState(characterAI);
public sealed class TrialCharacterSkillState(GameCharacterStateMachine characterAI) : CharacterSkillState(characterAI);
public sealed class TrialCharacterDieState(GameCharacterStateMachine characterAI) : CharacterDieState(characterAI);
public sealed class TrialCharacterHiddenState(GameCharacterStateMachine characterAI) : CharacterHiddenState(characterAI);
public sealed class TrialCharacterCinematicState(GameCharacterStateMachine characterAI) : CharacterCinematicState(characterAI);
