using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>What runs in the window: the game, or a developer's tool around it.</summary>
internal interface IShow
{
    /// <summary>The window's size in device pixels, and how many of them make a point.</summary>
    void Resize(Vector2 size, float density);

    void Post(in InputEvent input);

    /// <summary>One frame. It calls draw, when there is one, where its picture is ready.</summary>
    void Step(double seconds, Action? draw);

    void Draw(Painter painter);
}
