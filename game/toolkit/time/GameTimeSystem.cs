namespace Corvane.EngineTools.GameTimeSystem;

/// <summary>Something with a time limit that a timer can show.</summary>
public interface IGameTimerProvider : IIdentifiable
{
    /// <summary>Time limit in seconds.</summary>
    int TimeLimit { get; }

    /// <summary>Returns whether the time is running.</summary>
    bool IsPlaying();
}
