using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Shows the engine's world.</summary>
internal abstract class WorldShow : IShow
{
    /// <summary>Fights are counted step by step: they must go, and pay, the same however few pictures are shown.</summary>
    private const double UsualStep = 1 / 60.0;

    /// <summary>A machine that is too slow for more takes larger steps instead of falling ever further behind.</summary>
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
