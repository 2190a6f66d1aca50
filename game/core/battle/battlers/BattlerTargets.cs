namespace Corvane.Halcyte.Components.Characters;

/// <summary>Searches for fighters by their distance.</summary>
public sealed partial class CharacterGameObject
{
    /// <summary>Highest number of fighters that one search finds.</summary>
    private const int MostFound = 99;

    private static readonly List<CharacterGameObject> Targets = [];

    private bool _isTargettable;

    /// <summary>Result of the last search. Only as many entries are valid as that search returned.</summary>
    public static CharacterGameObject?[] FoundTargets { get; } = new CharacterGameObject?[MostFound];

    public bool IsTargettable
    {
        get => _isTargettable;
        set
        {
            if (_isTargettable == value) return;
            _isTargettable = value;
            if (value) Targets.Add(this);
            else Targets.Remove(this);
        }
    }

    /// <summary>
    /// Fills <see cref="FoundTargets"/> with the fighters of one side of a lane that are within range of a position, and returns their
    /// number.
    /// </summary>
    public static int FindTargetsInRange(string slotId, bool isPlayerCharacter, Vector3 position, float range)
    {
        int count = 0, layers = CharacterFactory.Instance.targetingLayer;
        foreach (var target in Targets)
        {
            if (count == MostFound) break;
            if (target.isPlayerCharacter != isPlayerCharacter || target.genericMode?.Slot.Id != slotId || (layers & 1 << target.Go.Layer) == 0) continue;
            float reach = range + target.hitRadius;
            if (Vector3.DistanceSquared(target.ParticlePosition, position) <= reach * reach) FoundTargets[count++] = target;
        }
        return count;
    }
}
