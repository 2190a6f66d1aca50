using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>What runs in the window: the game, or a developer's tool around it.</summary>
internal interface IShow
{
    /// <summary>Sets the window's size in device pixels, and the number of device pixels per point.</summary>
    void Resize(Vector2 size, float density);

    void Post(in InputEvent input);

    /// <summary>Runs one frame. Calls <paramref name="draw"/>, if there is one, when the picture is ready.</summary>
    void Step(double seconds, Action? draw);

    void Draw(Painter painter);
}
