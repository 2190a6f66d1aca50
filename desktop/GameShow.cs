using System.Numerics;
using Engine;
using Services;
using Wendmoor.Fablewick;

namespace Desktop;

/// <summary>The game with the services that it brings along.</summary>
internal sealed class GameShow : IShow, IDisposable
{
    private readonly EmbeddedServices _services = GameProgram.Begin();
    private Action? _draw;

    public GameShow() => World.DrawPhase += () => _draw?.Invoke();

    public void Resize(Vector2 size, float density) => Application.ScreenSize = size;

    public void Post(in InputEvent input) => InputQueue.Post(input);

    public void Step(double seconds, Action? draw)
    {
        _draw = draw;
        World.Step(seconds, draw != null);
    }

    public void Draw(Painter painter) => Screen.Draw(painter);

    public void Dispose() => _services.Dispose();
}
