using Corvane.EngineTools.GameObjectHelper;
using Corvane.EngineTools.VisualDirectionSystem;

namespace Corvane.Halcyte;

/// <summary>Particles that a skill shows on fighters.</summary>
public abstract class SkillVisualAsset : Asset
{
    /// <summary>Template of the particles.</summary>
    [Authored(Required = true)] public ParticleGameObject particleTemplate;

    /// <summary>Point of the fighter at which the particles appear; for projectiles, the point from which they start.</summary>
    [Authored] public ParticleAttachment attachment;

    /// <summary>Factor of the particles' size.</summary>
    [Authored] public float scale = 1;

    /// <summary>Speed of projectiles in world units a second.</summary>
    [Authored] public float speed;

    public ParticleGameObject? ParticleTemplate => particleTemplate;
    public ParticleAttachment Attachment => attachment;
    public float Scale => scale;
    public float Speed => speed;

    /// <summary>Whether the player's settings allow these particles.</summary>
    public abstract bool HasPermission { get; }

    public virtual void SpawnOn(CharacterGameObject target)
    {
        if (!HasPermission) return;
        if (particleTemplate == null) Log.Error($"no particle template: SkillVisualAsset.{Id}");
        else if (target is not { Exists: true }) Log.Error($"no target: SkillVisualAsset.{Id}");
        else if (ParticleGameObjectBank.HasSingleton) particleTemplate.Spawn(target.GetPosition(attachment), !target.isPlayerCharacter, target.Pivot.Scale, scale);
    }

    public Sprite? GetParticlePreview() => particleTemplate?.Go.GetBelow<SpriteView>()?.Sprite;
}

/// <summary>Particles on the caster when a cast begins.</summary>
public sealed class SkillCastingVisualAsset : SkillVisualAsset, IActionCastingVisual
{
    public override bool HasPermission => App.Instance.SkillCastingDirection.HasParticle;
    public bool HasCastingParticle => true;
    public IParticleGameObject? CastingParticle => particleTemplate;
    public ParticleAttachment CastingParticleAttachment => attachment;
    public float CastingParticleScale => scale;
}

/// <summary>Particles on the caster when a skill has selected its targets.</summary>
public sealed class SkillFiringVisualAsset : SkillVisualAsset, IActionFiringVisual
{
    public override bool HasPermission => App.Instance.SkillFiringDirection.HasParticle;
    public bool HasFiringParticle => true;
    public IParticleGameObject? FiringParticle => particleTemplate;
    public ParticleAttachment FiringParticleAttachment => attachment;
    public float FiringParticleScale => scale;
}

/// <summary>Particles on each fighter that a skill hits.</summary>
public sealed class SkillImpactVisualAsset : SkillVisualAsset, IActionImpactVisual
{
    public override bool HasPermission => App.Instance.SkillImpactDirection.HasParticle;
    public bool HasImpactParticle => true;
    public IParticleGameObject? ImpactParticle => particleTemplate;
    public ParticleAttachment ImpactParticleAttachment => attachment;
    public float ImpactParticleScale => scale;
}

/// <summary>Projectile that flies from the caster to each target. Always shown, because the skill takes effect when it arrives.</summary>
public sealed class SkillProjectileVisualAsset : SkillVisualAsset, IActionProjecticleVisual
{
    /// <summary>Point of the target to which the projectile flies.</summary>
    [Authored] public ParticleAttachment targetAttachment = ParticleAttachment.Center;

    public override bool HasPermission => false;
    public bool HasProjectile => true;
    public IParticleGameObject? Projectile => particleTemplate;
    public ParticleAttachment CasterAttachment => attachment;
    public ParticleAttachment TargetAttachment => targetAttachment;
    public float ProjectileScale => scale;
    public float ProjectileSpeed => speed;
}
