namespace Corvane.Halcyte.GameModes;

/// <summary>A march whose fighters choose their targets by chance, those in front more often.</summary>
public abstract class WeightedMarchingMode : MarchingMode
{
    /// <summary>One weight for each foe who stands, the first for the one in front.</summary>
    [Authored] public int[] targetingWeights = [];
}

/// <summary>Chooses among those who stand, by their weights.</summary>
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
