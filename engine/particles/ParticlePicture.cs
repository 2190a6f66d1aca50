using System.Numerics;

namespace Engine;

/// <summary>Shows the particle system of the same object in the interface, from the middle of its rectangle.</summary>
public sealed class ParticlePicture : Graphic
{
    private ParticleSystem? _system;

    protected override void OnReset() => CatchesPointer = false;

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        _system ??= Get<ParticleSystem>();
        // The painter's y points down, that of particles up.
        var centre = new Vector2(area.Centre.X, -area.Centre.Y);
        _system?.Draw(painter, new ParticleFrame(centre, Vector2.UnitX, Vector2.UnitY, 1), alpha * Colour.A);
    }
}
