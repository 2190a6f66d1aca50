using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Shows the engine's world.</summary>
internal abstract class WorldShow : IShow
{
    private Action? _draw;

    protected WorldShow() => World.DrawPhase += () => _draw?.Invoke();

    public void Resize(Vector2 size, float density) => Application.ScreenSize = size;

    public void Post(in InputEvent input) => InputQueue.Post(input);

    public void Step(double seconds, Action? draw)
    {
        _draw = draw;
        World.Step(seconds, draw != null);
    }

    public void Draw(Painter painter) => Screen.Draw(painter);
}
