using System.Numerics;
using Engine;

namespace Desktop;

internal sealed class GameShow : IShow
{
    private Action? _draw;

    public GameShow()
    {
        World.DrawPhase += () => _draw?.Invoke();
        TestPicture.Start();
    }

    public void Resize(Vector2 size, float density) => Application.ScreenSize = size;

    public void Post(in InputEvent input) => InputQueue.Post(input);

    public void Step(double seconds, Action? draw)
    {
        _draw = draw;
        World.Step(seconds, draw != null);
    }

    public void Draw(Painter painter) => Screen.Draw(painter);
}
