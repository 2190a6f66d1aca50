/*
 * Runs a 5-second timer through its tester and compares the time label and the event label midway
 * and after the end.
 */
using Corvane.EngineTools.GameTimeSystem;

namespace Scenes.Toolkit;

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
        // After 2.5 of 5 seconds 2.5 remain, shown as "00:02", so fractions are cut off.
        AddCheck("two seconds are left", () => (timer.label.Text, events.Text) == ("00:02", "runs"));
        // Brings the total to 5.5, past the limit.
        AddStep("Wait", () => { }, 3);
        AddCheck("it is over", () => (timer.label.Text, events.Text) == ("00:00", "over"));
    }
}
