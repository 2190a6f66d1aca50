/*
 * Brings the particle settings of four kinds of skill visuals into one shape, so that later code
 * can treat them alike. Each public constructor picks the properties of its moment and hands them
 * to the private one, which fills the shared fields.
 */
namespace Corvane.EngineTools.VisualDirectionSystem;

/// <summary>The particle effect of a skill at one moment: casting, firing, flying or hitting.</summary>
public readonly struct ParticleVisual
{
    public readonly bool Enabled;
    /// <summary>
    /// Copied independently of Enabled, so it can be null even when Enabled is true.
    /// </summary>
    public readonly IParticleGameObject? EffectTemplate;
    public readonly ParticleAttachment Attachment;
    public readonly float Scale;
    /// <summary>
    /// Only the projectile constructor assigns this; for casting, firing and impact it stays 0.
    /// </summary>
    public readonly float Speed;

    public ParticleVisual(IActionCastingVisual visual) : this(visual.HasCastingParticle, visual.CastingParticle, visual.CastingParticleAttachment, visual.CastingParticleScale) { }

    public ParticleVisual(IActionFiringVisual visual) : this(visual.HasFiringParticle, visual.FiringParticle, visual.FiringParticleAttachment, visual.FiringParticleScale) { }

    public ParticleVisual(IActionImpactVisual visual) : this(visual.HasImpactParticle, visual.ImpactParticle, visual.ImpactParticleAttachment, visual.ImpactParticleScale) { }

    public ParticleVisual(IActionProjecticleVisual visual) : this(visual.HasProjectile, visual.Projectile, visual.CasterAttachment, visual.ProjectileScale) =>
        Speed = visual.ProjectileSpeed;

    private ParticleVisual(bool enabled, IParticleGameObject? template, ParticleAttachment attachment, float scale) =>
        (Enabled, EffectTemplate, Attachment, Scale) = (enabled, template, attachment, scale);
}
