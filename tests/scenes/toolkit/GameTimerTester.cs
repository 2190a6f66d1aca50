using Corvane.EngineTools.GameTimeSystem;
using Engine;

namespace Scenes.Toolkit;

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

public sealed class TimerScene : PartsScene
{
    public TimerScene()
    {
        var timer = new GameTimer { label = AddLabel("Time", 90), hurryUpOnSeconds = 3 };
        var events = AddLabel("Events");
        timer.onStartEvent.Add(() => events.Text = "runs");
        timer.onEndEvent.Add(() => events.Text = "over");
        var tester = new GameTimerTester { timeLimitTest = 5, timer = timer };
        AddButton("Start", tester.Test);
        Screen.Add(timer);
        Screen.Add(tester);
        AddStep("Start", () => Tap("Start"), 2.5);
        AddCheck("two seconds are left", () => (timer.label.Text, events.Text) == ("00:02", "runs"));
        AddStep("Wait", () => { }, 3);
        AddCheck("it is over", () => (timer.label.Text, events.Text) == ("00:00", "over"));
    }
}
