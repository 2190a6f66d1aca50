namespace Corvane.Halcyte.FactoryTypes;

/// <summary>The figures of a lane's current battle; never saved.</summary>
public sealed class GameSlotRuntimeData(GameSlotDefinition definition)
{
    public GameSlotDefinition Definition => definition;

    public int battleScore;
    public long damageTotal;
    public long healTotal;

    /// <summary>Time limit in seconds; 0 for none.</summary>
    public float timeLimit;

    public float timeElapsed;
    public float timeRemaining;
}
