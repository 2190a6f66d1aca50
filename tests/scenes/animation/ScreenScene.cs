/*
 * Puts a screen together from its root, backdrop and frame, then opens and closes it through its
 * animator's switch. A counter on the animated object shows when closing has really finished.
 */
namespace Scenes.Animation;

/// <summary>Shows how screens open and close.</summary>
public sealed class ScreenScene : TestScene
{
    private const string Switch = "Active Switch";

    public ScreenScene()
    {
        _ = new SceneObject("Ground", Root, new RectShape(), new Canvas(), new Box { Colour = Palette.Find("Teal") });
        var screen = Content.Get<SceneObject>("ScreenRoot").Copy(Root);
        var exits = screen.Add(new ExitCounter());
        Content.Get<SceneObject>("Backdrop").Copy(screen);
        Content.Get<SceneObject>("PopupFrame").Copy(screen).Name = "Window";
        var animator = screen.Get<Animator>()!;
        // Rebinding comes after the parts are added and named, so the animator can take them in.
        animator.Rebind();

        AddStep("Open", () => animator.SetBool(Switch, true), 0.08);
        AddStep("Wait", () => { }, 0.5);
        // After only 0.08 seconds the screen opens again, so this closing is broken off and must
        // not count as an exit.
        AddStep("Close", () => animator.SetBool(Switch, false), 0.08);
        AddStep("Open again", () => animator.SetBool(Switch, true));
        AddCheck("nothing was said", () => exits.Count == 0);
        AddStep("Close for good", () => animator.SetBool(Switch, false));
        AddCheck("it said Exit once", () => exits.Count == 1);
    }

    private sealed class ExitCounter : Component
    {
        public int Count { get; private set; }

        public void AnimationEvent(string text)
        {
            if (text == "Exit") Count++;
        }
    }
}
