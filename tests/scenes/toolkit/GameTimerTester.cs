namespace Corvane.EngineTools.GameTimeSystem;

/// <summary>Runs a timer for a number of seconds.</summary>
public sealed class GameTimerTester : Component, IGameTimerProvider
{
    public int timeLimitTest;
    public GameTimer timer = null!;

    public string Id => Name;

    public int TimeLimit => timeLimitTest;

    public bool IsPlaying() => true;

    public void Test() => timer.Initialize(this);
}
