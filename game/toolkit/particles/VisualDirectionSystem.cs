/*
 * Contracts that describe the visuals of an action in separate stages, so that a class implements
 * only the ones it has. Effects are nullable and stand beside a Has flag that tells whether there
 * is one. A template makes its live copy through Spawn, and the copy is given back with Release.
 */
namespace Corvane.EngineTools.VisualDirectionSystem;

/// <summary>Point of a character at which an effect appears.</summary>
public enum ParticleAttachment
{
    Pivot = 0,
    Center = 1,
    Muzzle = 2,
    Hud = 3,
}

/// <summary>A particle effect, either a template or an object from its pool.</summary>
public interface IParticleGameObject
{
    SceneObject gameObject { get; }

    IParticleGameObject Spawn(Vector3 position, Quaternion rotation, Vector3 scale, float scaleFactor);

    /// <summary>
    /// In ParticleGameObject the flip becomes a half turn, and the bank softens the scale: scale 2
    /// with factor 1.5 asks for 3, and a scaleAdjustment of 0.5 makes that 2.
    /// </summary>
    IParticleGameObject Spawn(Vector3 position, bool flipHorizontal, Vector3 scale, float scaleFactor);

    /// <summary>
    /// In ParticleGameObject, releasing during a flight disposes the flight first, which then
    /// releases the effect.
    /// </summary>
    void Release();
}

public interface IActionAnimationVisual
{
    bool HasAnimation { get; }
    int AnimationHash { get; }
    float AnimationSpeed { get; }
}

public interface IActionCastingVisual
{
    bool HasCastingParticle { get; }
    IParticleGameObject? CastingParticle { get; }
    ParticleAttachment CastingParticleAttachment { get; }
    float CastingParticleScale { get; }
}

public interface IActionFiringVisual
{
    bool HasFiringParticle { get; }
    IParticleGameObject? FiringParticle { get; }
    ParticleAttachment FiringParticleAttachment { get; }
    float FiringParticleScale { get; }
}

public interface IActionImpactVisual
{
    bool HasImpactParticle { get; }
    IParticleGameObject? ImpactParticle { get; }
    ParticleAttachment ImpactParticleAttachment { get; }
    float ImpactParticleScale { get; }
}

public interface IActionProjecticleVisual
{
    bool HasProjectile { get; }
    IParticleGameObject? Projectile { get; }
    ParticleAttachment CasterAttachment { get; }
    ParticleAttachment TargetAttachment { get; }
    float ProjectileScale { get; }
    float ProjectileSpeed { get; }
}
