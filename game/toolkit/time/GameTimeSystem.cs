namespace Corvane.EngineTools.GameTimeSystem;

/// <summary>Something with a time limit that a timer can show.</summary>
public interface IGameTimerProvider : IIdentifiable
{
    /// <summary>Seconds.</summary>
    int TimeLimit { get; }

    /// <summary>The time runs.</summary>
    bool IsPlaying();
}
