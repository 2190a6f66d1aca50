using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte;

public interface IEffectCategory
{
    string Id { get; }

    /// <summary>Whether effects of this category help their carrier.</summary>
    bool IsBuff { get; }
}

/// <summary>Something that lasts on a fighter for some time. The fighter calls it at each step of its life.</summary>
public interface IEffect
{
    string Id { get; }
    IEffectCategory Category { get; }

    /// <summary>Returns false when the effect would change nothing; it isn't added then.</summary>
    bool InitializeEffect(EffectLiveData liveData);

    void ApplyEffect(EffectLiveData liveData);
    void UpdateEffect(EffectLiveData liveData, float deltaTime);
    void TickEffect(EffectLiveData liveData);
    void ExpireEffect(EffectLiveData liveData);

    /// <summary>Ends the effect without its usual ending, because its carrier has fallen or left the battle.</summary>
    void DiscardEffect(EffectLiveData liveData);
}

/// <summary>Definition of an effect, with its particles and texts.</summary>
public abstract class Effect : AbstractReference<Effect>, IEffect
{
    /// <summary>Category, by which conditions find the effect and which says whether it helps or harms.</summary>
    [Authored(Required = true)] public EffectCategory category;

    /// <summary>Picture of the effect on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Particles when the effect begins.</summary>
    [Authored] public SkillImpactVisualAsset? initParticle;

    /// <summary>Particles with each tick.</summary>
    [Authored] public SkillImpactVisualAsset? tickParticle;

    /// <summary>Particles when the effect ends.</summary>
    [Authored] public SkillImpactVisualAsset? expirationParticle;

    /// <summary>Text over the carrier when the effect begins; none when left out.</summary>
    [Authored] public FloatingText? applyTooltipTemplate;

    /// <summary>Whether the texts contain the amount.</summary>
    [Authored] public bool formatApplyTooltip;

    /// <summary>Text over the carrier with each tick; none when left out.</summary>
    [Authored] public FloatingText? tickTooltipTemplate;

    /// <summary>Text over the carrier when the effect ends; none when left out.</summary>
    [Authored] public FloatingText? expirationTooltipTemplate;

    public override Sprite? Icon => icon;
    public override string NameKey => $"Effect.{Id}.Name";
    public override string DescKey => $"Effect.{Id}.Desc";
    public IEffectCategory Category => category;

    protected abstract bool AllowApplyVisuals { get; }
    protected abstract bool AllowTickVisuals { get; }
    protected abstract bool AllowExpirationVisuals { get; }

    protected bool FormatApplyTooltip => AllowApplyVisuals && applyTooltipTemplate != null && formatApplyTooltip;

    public bool InitializeEffect(EffectLiveData liveData) => OnInitialize(liveData);

    public void ApplyEffect(EffectLiveData liveData) => Show(liveData, OnApply(liveData), AllowApplyVisuals, initParticle, applyTooltipTemplate);

    public void UpdateEffect(EffectLiveData liveData, float deltaTime) => OnUpdate(liveData);

    public void TickEffect(EffectLiveData liveData) => Show(liveData, OnTick(liveData), AllowTickVisuals, tickParticle, tickTooltipTemplate);

    public void ExpireEffect(EffectLiveData liveData) => Show(liveData, OnExpire(liveData), AllowExpirationVisuals, expirationParticle, expirationTooltipTemplate);

    public void DiscardEffect(EffectLiveData liveData) => OnDiscard(liveData);

    protected virtual bool OnInitialize(EffectLiveData liveData) => true;

    /// <summary>Starts the effect and returns the text to show over its carrier; empty for none.</summary>
    protected virtual string OnApply(EffectLiveData liveData) => "";

    protected virtual void OnUpdate(EffectLiveData liveData) { }

    /// <summary>Runs one tick and returns the text to show over the carrier; empty for none.</summary>
    protected virtual string OnTick(EffectLiveData liveData) => "";

    /// <summary>Ends the effect and returns the text to show over its carrier; empty for none.</summary>
    protected virtual string OnExpire(EffectLiveData liveData) => "";

    protected virtual void OnDiscard(EffectLiveData liveData) { }

    private static void Show(EffectLiveData liveData, string message, bool allows, SkillImpactVisualAsset? particle, FloatingText? tooltip)
    {
        if (!allows) return;
        particle?.SpawnOn(liveData.Target);
        if (tooltip != null && message != "" && FloatingTextBank.HasSingleton) FloatingTextBank.Instance.PlayTooltip(tooltip, liveData.Target, message);
    }
}

public sealed class EffectFactory : AbstractReferenceFactory<EffectFactory, Effect>;

/// <summary>A group of similar effects, such as poison, fear or blessing.</summary>
public sealed class EffectCategory : AbstractReference<EffectCategory>, IEffectCategory
{
    /// <summary>Picture of the category on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Whether effects of this category help their carrier.</summary>
    [Authored] public bool isBuff;

    public override string TypeName => "EffectCategory";
    public override Sprite? Icon => icon;
    public override string NameKey => $"EffectCategory.{Id}.Name";
    public override string DescKey => $"EffectCategory.{Id}.Desc";
    public bool IsBuff => isBuff;
}

/// <summary>Numbers of one application of an effect.</summary>
public class EffectData : SkillActionLevelData
{
    /// <summary>Duration in seconds of the lane's time.</summary>
    [Authored] public float duration;
}
