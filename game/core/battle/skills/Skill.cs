using Corvane.EngineTools.AnimatorHelper;
using Corvane.EngineTools.VisualDirectionSystem;

namespace Corvane.Halcyte;

/// <summary>
/// An attack or a skill, shared by all fighters that have it. Active skills play an animation and take effect at its end; passive skills
/// react to events of the battle.
/// </summary>
public sealed class Skill : AbstractReference<Skill>, IActionAnimationVisual
{
    /// <summary>Part of the animation that must have played before the skill takes effect.</summary>
    private const float FiringTime = 0.99f;

    /// <summary>Note for authors; the game never shows it.</summary>
    [Authored] public string note = "";

    /// <summary>Picture of the skill on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Chance that the caster shouts (0 to 1).</summary>
    [Authored] public float chatBalloonChance;

    /// <summary>Seconds between two uses.</summary>
    [Authored] public float cooltime;

    /// <summary>Seconds of the cooltime that have already passed when a battle begins.</summary>
    [Authored] public float initialCooldown;

    /// <summary>Whether the skill reacts to events instead of being cast.</summary>
    [Authored] public bool isPassive;

    /// <summary>Flows of a passive skill, each with the event that starts it.</summary>
    [Authored] public SkillFlowPassive[] passiveFlows = [];

    /// <summary>Flows of an active skill, in the order in which they run when it is cast.</summary>
    [Authored] public SkillFlowActive[] activeFlows = [];

    /// <summary>Animator state of the caster; the skill takes effect when the animation has finished.</summary>
    [Authored] public AnimatorStateNameAsset? animationName;

    /// <summary>Whether the animation's speed depends on the caster's speed stat.</summary>
    [Authored] public bool hasAnimationSpeed;

    /// <summary>Factor of the animation's speed. Counts only with hasAnimationSpeed.</summary>
    [Authored] public float animationSpeedValue = 1;

    /// <summary>Particles on the caster when the cast begins.</summary>
    [Authored] public SkillCastingVisualAsset? castingVisual;

    private string? _cooldownKey;

    public override string TypeName => "Skill";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Skill.{Id}.Name";

    /// <summary>Format of the description's text key, with the kind, the skill's id and its level.</summary>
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

    /// <summary>Returns the text key of the improvement that a new level of the skill brings.</summary>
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

    /// <summary>Starts the cast. Returns false when the skill can't be cast at that target.</summary>
    public bool OnCasterStateEnter(CharacterGameObject caster, int level, CharacterGameObject? pickedTarget)
    {
        if (isPassive || pickedTarget is not { isLive: true }) return false;
        caster.PlayAnimation(AnimationHash);
        var speed = CharacterFactory.Instance.specBase.GetSpeed();
        caster.SpeedFactor = HasAnimationSpeed ? speed.FloatFactor * caster.Spec[speed.Id] * animationSpeedValue : 1;
        castingVisual?.SpawnOn(caster);
        return true;
    }

    /// <summary>Continues the cast. Returns true in the frame in which the skill takes effect.</summary>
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

/// <summary>Base of the parts that skills consist of. Their numbers are arrays with one entry for each skill level.</summary>
public abstract class SkillAsset : Asset
{
    /// <summary>Kinds of messages that the part writes to the log.</summary>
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
