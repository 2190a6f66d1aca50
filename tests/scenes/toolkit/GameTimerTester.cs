namespace Corvane.EngineTools.GameTimeSystem;

/// <summary>Lets a timer run for so many seconds.</summary>
public sealed class GameTimerTester : Component, IGameTimerProvider
{
    public int timeLimitTest;
    public GameTimer timer = null!;

    public string Id => Name;

    public int TimeLimit => timeLimitTest;

    public bool IsPlaying() => true;

    public void Test() => timer.Initialize(this);
}
