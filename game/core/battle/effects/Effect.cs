using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte;

public interface IEffectCategory
{
    string Id { get; }

    /// <summary>It helps who carries it.</summary>
    bool IsBuff { get; }
}

/// <summary>What lasts on a fighter for a while; the fighter calls it at each moment of its life.</summary>
public interface IEffect
{
    string Id { get; }
    IEffectCategory Category { get; }

    /// <summary>False when it has nothing to do.</summary>
    bool InitializeEffect(EffectLiveData liveData);

    void ApplyEffect(EffectLiveData liveData);
    void UpdateEffect(EffectLiveData liveData, float deltaTime);
    void TickEffect(EffectLiveData liveData);
    void ExpireEffect(EffectLiveData liveData);

    /// <summary>It ends because its carrier does.</summary>
    void DiscardEffect(EffectLiveData liveData);
}

/// <summary>A kind of effect, with what it shows.</summary>
public abstract class Effect : AbstractReference<Effect>, IEffect
{
    /// <summary>What conditions ask for, and whether it helps or harms.</summary>
    [Authored(Required = true)] public EffectCategory category;

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Shown when it begins.</summary>
    [Authored] public SkillImpactVisualAsset? initParticle;

    /// <summary>Shown every second.</summary>
    [Authored] public SkillImpactVisualAsset? tickParticle;

    /// <summary>Shown when it ends.</summary>
    [Authored] public SkillImpactVisualAsset? expirationParticle;

    /// <summary>The text over the carrier when it begins; none when left out.</summary>
    [Authored] public FloatingText? applyTooltipTemplate;

    /// <summary>The texts name the amount.</summary>
    [Authored] public bool formatApplyTooltip;

    /// <summary>The text over the carrier every second; none when left out.</summary>
    [Authored] public FloatingText? tickTooltipTemplate;

    /// <summary>The text over the carrier when it ends; none when left out.</summary>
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

    /// <summary>What to show over the carrier.</summary>
    protected virtual string OnApply(EffectLiveData liveData) => "";

    protected virtual void OnUpdate(EffectLiveData liveData) { }

    /// <summary>What to show over the carrier.</summary>
    protected virtual string OnTick(EffectLiveData liveData) => "";

    /// <summary>What to show over the carrier.</summary>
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

/// <summary>What effects have in common: poison, fear, blessing.</summary>
public sealed class EffectCategory : AbstractReference<EffectCategory>, IEffectCategory
{
    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>It helps who carries it.</summary>
    [Authored] public bool isBuff;

    public override string TypeName => "EffectCategory";
    public override Sprite? Icon => icon;
    public override string NameKey => $"EffectCategory.{Id}.Name";
    public override string DescKey => $"EffectCategory.{Id}.Desc";
    public bool IsBuff => isBuff;
}

/// <summary>The numbers of one application.</summary>
public class EffectData : SkillActionLevelData
{
    /// <summary>Seconds of the lane's time.</summary>
    [Authored] public float duration;
}
