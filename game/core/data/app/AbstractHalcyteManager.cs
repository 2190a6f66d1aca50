namespace Corvane.Halcyte.AppComponents;

/// <summary>
/// One step of start-up. It begins without blocking and goes on over later frames; one that can't succeed tells the
/// player itself and ends the program.
/// </summary>
public abstract class AbstractHalcyteManager : Component
{
    public abstract void Initialize();

    /// <summary>Turns true once and stays so.</summary>
    public abstract bool IsInitialized { get; }
}

public interface ITourSettings
{
    /// <summary>How fast parties march in tours.</summary>
    float TourMarchSpeedFactor { get; }
}

/// <summary>What a new player gets, and the repairs of an old account.</summary>
public abstract class AbstractHalcyteDefaults : Asset, ITourSettings
{
    public abstract float TourMarchSpeedFactor { get; }

    /// <summary>Queues work on the factories before the player's data is reloaded.</summary>
    public abstract void EnqueueInternalPolyFills();

    /// <summary>Once, when everything is loaded and before play begins.</summary>
    public abstract void FilterEntireUserData();
}
