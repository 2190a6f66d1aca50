using Corvane.EngineTools.AnimatorHelper;
using Corvane.EngineTools.VisualDirectionSystem;

namespace Corvane.Halcyte;

/// <summary>
/// An attack or an ability, shared by all who have it. Active ones are cast with an animation and fire at its end;
/// passive ones answer moments of the battle.
/// </summary>
public sealed class Skill : AbstractReference<Skill>, IActionAnimationVisual
{
    /// <summary>How far its animation must have played when it fires.</summary>
    private const float FiringTime = 0.99f;

    /// <summary>A reminder for whoever writes skills; the game never shows it.</summary>
    [Authored] public string note = "";

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>How often its caster shouts: 0 to 1.</summary>
    [Authored] public float chatBalloonChance;

    /// <summary>Seconds between two uses.</summary>
    [Authored] public float cooltime;

    /// <summary>Seconds that have passed already when a battle begins.</summary>
    [Authored] public float initialCooldown;

    /// <summary>Works by itself.</summary>
    [Authored] public bool isPassive;

    /// <summary>What it does by itself, each with the moment that begins it; for passive ones.</summary>
    [Authored] public SkillFlowPassive[] passiveFlows = [];

    /// <summary>What a cast does, in this order; for active ones.</summary>
    [Authored] public SkillFlowActive[] activeFlows = [];

    /// <summary>The state that its caster's animator plays; the skill fires when that has played through.</summary>
    [Authored] public AnimatorStateNameAsset? animationName;

    /// <summary>The animation follows the caster's speed.</summary>
    [Authored] public bool hasAnimationSpeed;

    /// <summary>How many times faster than the caster's own speed the animation plays.</summary>
    [Authored] public float animationSpeedValue = 1;

    /// <summary>Shown on the caster when the cast begins.</summary>
    [Authored] public SkillCastingVisualAsset? castingVisual;

    private string? _cooldownKey;

    public override string TypeName => "Skill";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Skill.{Id}.Name";

    /// <summary>A format for the kind, the skill and its level.</summary>
    public override string DescKey => "{0}.{1}.Desc.{2:0000}";

    public string DescLevelUpKey => "{0}LevelUp.{1}.Desc.{2:0000}";
    public string WarCryKey => $"Skill.{Id}.WarCry";
    public bool IsPassive => isPassive;
    public bool IsActive => !isPassive;
    public bool HasAnimation => !isPassive;
    public int AnimationHash => animationName!.Value;
    public bool HasAnimationSpeed => !isPassive && hasAnimationSpeed;
    public float AnimationSpeed => hasAnimationSpeed ? animationSpeedValue : 1;
    public float Cooltime => cooltime;
    public float InitialCooldown => initialCooldown;

    private string CooldownKey => _cooldownKey ??= $"Skill.{Id}.Cooldown";

    public string FormatDescription(int level) => $"Skill.{Id}.Desc.{level:0000}";

    /// <summary>What its levels raise.</summary>
    public string FormatLevelUpName() => $"SkillLevelUp.{Id}.Name";

    public string FormatLevelUpDescription(int level) => $"SkillLevelUp.{Id}.Desc.{level:0000}";

    public float GetCooldown(CharacterGameObject caster) => caster.GetHashtableValue(CooldownKey, initialCooldown);

    public void SetCooldown(CharacterGameObject caster, float value) => caster.SetHashtableValue(CooldownKey, value);

    public void OnBattleStarted(CharacterGameObject caster, int level) => Pass(caster, level, null, static (f, c, s, l, _) => f.OnBattleStarted(c, s, l));
    public void OnCasterChanged(CharacterGameObject caster, int level) => Pass(caster, level, null, static (f, c, s, l, _) => f.OnCasterChanged(c, s, l));
    public void OnCasterDie(CharacterGameObject caster, int level) => Pass(caster, level, null, static (f, c, s, l, _) => f.OnCasterDie(c, s, l));
    public void OnCasterRelease(CharacterGameObject caster, int level) => Pass(caster, level, null, static (f, c, s, l, _) => f.OnCasterRelease(c, s, l));
    public void BeforeDamageApply(CharacterGameObject caster, int level, Damage damage) => Pass(caster, level, damage, static (f, c, s, l, d) => f.BeforeDamageApply(c, s, l, d!));
    public void AfterDamageApply(CharacterGameObject caster, int level, Damage damage) => Pass(caster, level, damage, static (f, c, s, l, d) => f.AfterDamageApply(c, s, l, d!));

    /// <summary>False when it can't be cast at that target.</summary>
    public bool OnCasterStateEnter(CharacterGameObject caster, int level, CharacterGameObject? pickedTarget)
    {
        if (isPassive || pickedTarget is not { isLive: true }) return false;
        caster.PlayAnimation(AnimationHash);
        var speed = CharacterFactory.Instance.specBase.GetSpeed();
        caster.SpeedFactor = HasAnimationSpeed ? speed.FloatFactor * caster.Spec[speed.Id] * animationSpeedValue : 1;
        castingVisual?.SpawnOn(caster);
        return true;
    }

    /// <summary>True once it has fired.</summary>
    public bool OnCasterStateUpdate(CharacterGameObject caster, int level, CharacterGameObject? pickedTarget)
    {
        if (isPassive) return false;
        var state = caster.GetStateInfo();
        if (state.NameHash != AnimationHash || state.Time < FiringTime) return false;
        SetCooldown(caster, 0);
        foreach (var flow in activeFlows) flow.Invoke(caster, this, level, pickedTarget!);
        PingSystem.Ping(caster, new CharacterSkillCastedEvent(caster, this));
        return true;
    }

    private void Pass(CharacterGameObject caster, int level, Damage? damage, Func<SkillFlowPassive, CharacterGameObject, Skill, int, Damage?, bool> offer)
    {
        if (!isPassive || GetCooldown(caster) < cooltime) return;
        bool hasRun = false;
        foreach (var flow in passiveFlows) hasRun |= offer(flow, caster, this, level, damage);
        if (hasRun) PingSystem.Ping(caster, new CharacterSkillCastedEvent(caster, this));
    }
}

public sealed class SkillFactory : AbstractReferenceFactory<SkillFactory, Skill>;

/// <summary>Base of what skills are made of. Numbers lie in arrays by skill level.</summary>
public abstract class SkillAsset : Asset
{
    /// <summary>What it may write to the log.</summary>
    [Authored] public LogLevel logLevel;

    protected void Log(LogLevel logType, string message)
    {
        if ((logType & ~logLevel) != 0) return;
        string text = $"{message}\nname = {Id}";
        if (logType == LogLevel.Warning) Engine.Log.Warning(text);
        else if (logType == LogLevel.Error) Engine.Log.Error(text);
        else Engine.Log.Info(text);
    }
}
