using Corvane.Halcyte.Interfaces;

namespace Corvane.Halcyte.AppComponents;

/// <summary>
/// One step of the start-up. It starts without blocking and continues over the next frames. A step that can't succeed tells the player and
/// ends the program.
/// </summary>
public abstract class AbstractHalcyteManager : Component
{
    public abstract void Initialize();

    /// <summary>Whether the step is finished; it stays true.</summary>
    public abstract bool IsInitialized { get; }
}

/// <summary>What a new player gets, and corrections of older accounts' data.</summary>
public abstract class AbstractHalcyteDefaults : Asset, ITourSettings
{
    public abstract float TourMarchSpeedFactor { get; }

    /// <summary>
    /// Queues work that completes the player's data. Called before the data is loaded; the factories do the work afterwards.
    /// </summary>
    public abstract void EnqueueInternalPolyFills();

    /// <summary>Called once, after everything has been loaded and before play begins.</summary>
    public abstract void FilterEntireUserData();
}
