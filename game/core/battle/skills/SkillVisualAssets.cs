using Corvane.EngineTools.GameObjectHelper;
using Corvane.EngineTools.VisualDirectionSystem;

namespace Corvane.Halcyte;

/// <summary>A particle effect that a skill shows on fighters.</summary>
public abstract class SkillVisualAsset : Asset
{
    /// <summary>A copy of it plays on the fighter.</summary>
    [Authored(Required = true)] public ParticleGameObject particleTemplate;

    /// <summary>Where it stands; for projectiles, where they start.</summary>
    [Authored] public ParticleAttachment attachment;

    /// <summary>Multiplies the particles' size: 2 is twice as large.</summary>
    [Authored] public float scale = 1;

    /// <summary>Units a second, for projectiles.</summary>
    [Authored] public float speed;

    public ParticleGameObject? ParticleTemplate => particleTemplate;
    public ParticleAttachment Attachment => attachment;
    public float Scale => scale;
    public float Speed => speed;

    /// <summary>The player wants to see such effects.</summary>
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

/// <summary>When a cast begins.</summary>
public sealed class SkillCastingVisualAsset : SkillVisualAsset, IActionCastingVisual
{
    public override bool HasPermission => App.Instance.SkillCastingDirection.HasParticle;
    public bool HasCastingParticle => true;
    public IParticleGameObject? CastingParticle => particleTemplate;
    public ParticleAttachment CastingParticleAttachment => attachment;
    public float CastingParticleScale => scale;
}

/// <summary>When a skill has found its targets.</summary>
public sealed class SkillFiringVisualAsset : SkillVisualAsset, IActionFiringVisual
{
    public override bool HasPermission => App.Instance.SkillFiringDirection.HasParticle;
    public bool HasFiringParticle => true;
    public IParticleGameObject? FiringParticle => particleTemplate;
    public ParticleAttachment FiringParticleAttachment => attachment;
    public float FiringParticleScale => scale;
}

/// <summary>Where it hits.</summary>
public sealed class SkillImpactVisualAsset : SkillVisualAsset, IActionImpactVisual
{
    public override bool HasPermission => App.Instance.SkillImpactDirection.HasParticle;
    public bool HasImpactParticle => true;
    public IParticleGameObject? ImpactParticle => particleTemplate;
    public ParticleAttachment ImpactParticleAttachment => attachment;
    public float ImpactParticleScale => scale;
}

/// <summary>What flies from the caster to each target. Always shown: the skill works when it arrives.</summary>
public sealed class SkillProjectileVisualAsset : SkillVisualAsset, IActionProjecticleVisual
{
    /// <summary>The part of the target that it flies to.</summary>
    [Authored] public ParticleAttachment targetAttachment = ParticleAttachment.Center;

    public override bool HasPermission => false;
    public bool HasProjectile => true;
    public IParticleGameObject? Projectile => particleTemplate;
    public ParticleAttachment CasterAttachment => attachment;
    public ParticleAttachment TargetAttachment => targetAttachment;
    public float ProjectileScale => scale;
    public float ProjectileSpeed => speed;
}
