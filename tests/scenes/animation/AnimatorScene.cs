/*
 * Gives each ease a row with a text that its own animator moves away and back, so the curves can
 * be compared side by side. One parameter, "Is Away", drives all controllers: the steps set it,
 * and the checks read where the movers stand.
 */
namespace Scenes.Animation;

/// <summary>Shows one controller with a state for each way to interpolate between two keys.</summary>
public sealed class AnimatorScene : TestScene
{
    public AnimatorScene()
    {
        ShowWorld(500);
        var eases = Enum.GetValues<Ease>();
        for (int i = 0; i < eases.Length; i++)
        {
            // The row carries the offset, so each mover's own position runs from 0 to 400,
            // whatever its row.
            var row = new SceneObject("Row", Root, new Transform { Position = new Vector3(-200, 320 - 80 * i, 0) });
            var text = new WorldText { Text = { Text = eases[i].ToString(), Size = 36 } };
            _ = new SceneObject("Mover", row, null, text, new Animator { Controller = Mover(eases[i]) });
        }
        var animators = World.FindAll<Animator>();
        // The clip's only key lies at 1, so 1.5 seconds let the move end before the check.
        AddStep("Go", () => animators.ForEach(a => a.SetBool("Is Away", true)), 1.5);
        AddCheck("all arrived", () => animators.TrueForAll(a => Math.Abs(a.Transform.Position.X - 400) < 0.01f));
        AddStep("Come back", () => animators.ForEach(a => a.SetBool("Is Away", false)), 1.5);
        AddCheck("all rest", () => animators.TrueForAll(a => a.Transform.Position == Vector3.Zero));
    }

    private static AnimationController Mover(Ease ease) => new()
    {
        Id = ease.ToString(),
        Parameters = [new() { Name = "Is Away" }],
        Layers =
        [
            new()
            {
                States =
                [
                    new() { Name = "Rest", Transitions = [new() { To = "Go", When = "Is Away" }] },
                    new() { Name = "Go", Clip = Move("1: 400 0", ease), Transitions = [new() { To = "Return", When = "!Is Away" }] },
                    new() { Name = "Return", Clip = Move("1: 0 0", ease), Transitions = [new() { To = "Rest", AtEnd = true }] },
                ],
            },
        ],
    };

    private static AnimationClip Move(string keys, Ease ease) => new() { Tracks = [new() { Member = "Position", Keys = keys, Ease = ease }] };
}
