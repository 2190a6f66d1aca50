using System.Numerics;

namespace Engine;

/// <summary>Keeps the size that it has elsewhere on a canvas that is drawn larger. It stays where its pivot is.</summary>
public sealed class SteadySize : Component
{
    protected override void OnCreate() => Follow();

    protected override void OnEnable() => Follow();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        if (Owner.GetAbove<Canvas>()?.Top is { } top) Transform.Scale = Vector3.One / top.Transform.Scale;
    }
}
