#if SCENES
using System.Numerics;
using Engine;
using Scenes;

namespace Desktop;

/// <summary>The browser of test scenes.</summary>
internal sealed class ScenesShow : IShow
{
    private readonly SceneBrowser _browser = new();

    public void Resize(Vector2 size, float density) => _browser.Resize(size, density);

    public void Post(in InputEvent input) => _browser.Post(input);

    public void Step(double seconds, Action? draw)
    {
        _browser.Step(seconds);
        draw?.Invoke();
    }

    public void Draw(Painter painter) => _browser.Draw(painter);
}
#endif
