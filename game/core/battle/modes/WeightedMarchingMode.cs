namespace Corvane.Halcyte.GameModes;

/// <summary>A marching battle whose fighters choose their targets at random, by the targets' places.</summary>
public abstract class WeightedMarchingMode : MarchingMode
{
    /// <summary>Weights of the living opponents, from the front to the back.</summary>
    [Authored] public int[] targetingWeights = [];
}

/// <summary>Chooses a living opponent at random by its weight.</summary>
public abstract class WeightedCharacterStateMachine(CharacterGameObject character, WeightedMarchingMode mode)
    : GameCharacterStateMachine(character, mode.ModeAI!, mode.CharacterStateIds)
{
    private readonly List<CharacterGameObject> _targetBuffer = [];

    protected override CharacterGameObject? DetermineTarget()
    {
        _targetBuffer.Clear();
        var others = Character.isPlayerCharacter ? mode.Wave : mode.PlayerCharacters;
        for (int i = 0; i < others.Count; i++)
            if (others[i] is { isLive: true } other) _targetBuffer.Add(other);
        return SimpleCollectionTools.Pick(_targetBuffer, mode.targetingWeights);
    }
}
