using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Shows the engine's world.</summary>
internal abstract class WorldShow : IShow
{
    /// <summary>
    /// Usual length of a step, in seconds. Fights are calculated in steps, and must have the same course and rewards at a low frame rate.
    /// </summary>
    private const double UsualStep = 1 / 60.0;

    /// <summary>
    /// Most steps per frame. A machine that is too slow for more gets longer steps, so that the game doesn't fall further and further
    /// behind.
    /// </summary>
    private const int MostSteps = 4;

    private Action? _draw;

    protected WorldShow() => World.DrawPhase += () => _draw?.Invoke();

    public void Resize(Vector2 size, float density) => Application.ScreenSize = size;

    public void Post(in InputEvent input) => InputQueue.Post(input);

    public void Step(double seconds, Action? draw)
    {
        int steps = Math.Clamp((int)Math.Round(seconds / UsualStep), 1, MostSteps);
        for (int i = 1; i <= steps && !Application.IsQuitting; i++)
        {
            _draw = i == steps ? draw : null;
            World.Step(seconds / steps, _draw != null);
        }
    }

    public void Draw(Painter painter) => Screen.Draw(painter);
}
