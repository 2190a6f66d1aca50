/*
 * Wires a multiplier demo to two number fields, a help label, a history label and an animated
 * result label, then drives it with key, button and pointer input. The steps run in the order they
 * are added, and each check reads the label texts that the steps before it have left.
 */
using Corvane.EngineTools.BigNumberSystemDemo;

namespace Scenes.Toolkit;

public sealed class BigNumberScene : PartsScene
{
    public BigNumberScene()
    {
        var demo = new BigNumberDemo
        {
            help = AddLabel("Help", 26), xField = AddField("X", "1234567"), yField = AddField("Y", "1000"),
        };
        AddButton("Multiply", demo.Multiply);
        // Set after the button is made because each label joins the column when it is created,
        // which puts the history below the button.
        demo.history = AddLabel("History", 28);
        // Hangs on the screen itself, so the column's vertical group doesn't place it.
        demo.test = new SceneObject("Test", Screen, new RectShape(), new Animator { Controller = Pop() }).Add(new Label { Size = 60, Wraps = false });
        Screen.Add(demo);
        AddStep("Write with units", () => InputQueue.Post(new InputEvent(InputKind.KeyUp) { Key = "U" }));
        AddStep("Multiply", () => Tap("Multiply"));
        AddStep("Multiply again", () => Tap("Multiply"));
        // The comparison includes the colour markup, so another unit colour would fail it too.
        AddCheck("it is a billion times as much", () => demo.test.Text == "1.23<color=red>C</color>");
        AddStep("Read anew", () => InputQueue.Post(new InputEvent(InputKind.PointerDown) { Button = PointerButton.Right }));
        AddCheck("the history is empty", () => demo.history.Text == "");
    }

    private static AnimationController Pop() => new()
    {
        Parameters = [new() { Name = "Play", Kind = ParameterKind.Trigger }],
        Layers =
        [
            new()
            {
                // The clip starts at 1.6 times the size and settles at 1 by 0.3.
                States = [new() { Name = "Rest" }, new() { Name = "Pop", Clip = new() { Tracks = [new() { Member = "Scale", Keys = "0: 1.6, 0.3: 1" }] } }],
                Transitions = [new() { To = "Pop", When = "Play" }],
            },
        ],
    };
}
