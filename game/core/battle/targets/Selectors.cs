namespace Corvane.Halcyte;

/// <summary>Range and number of targets at one skill level.</summary>
public class SelectorLevelData
{
    /// <summary>Range in world units; 0 for no limit.</summary>
    [Authored] public float range;

    /// <summary>Highest number of targets; 0 for no limit.</summary>
    [Authored] public int countLimit;

    /// <summary>Order of the targets. It decides which ones are dropped when there are too many.</summary>
    [Authored] public SkillTargetSortContext sort;
}

/// <summary>Selects allies near the skill's owner.</summary>
public sealed class SelectAllies : SkillTargetSelector
{
    /// <summary>Numbers for each skill level; the last entry applies to all higher levels.</summary>
    [Authored(Required = true)] public LevelData[] levels = [];

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) =>
        AddSide(targets, selectorOwner, true, selectorOwner.Pivot.WorldPosition, levels.At(skillLevel).range);

    protected override bool FilterTarget(CharacterGameObject selectorOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
        levels.At(skillLevel).includeSelf || target.ownerId != selectorOwner.ownerId;

    protected override SkillTargetSortContext GetSortContext(int skillLevel) => levels.At(skillLevel).sort;

    protected override int GetCountLimit(int skillLevel) => levels.At(skillLevel).countLimit;

    public sealed class LevelData : SelectorLevelData
    {
        /// <summary>Whether the skill's owner can be selected, too.</summary>
        [Authored] public bool includeSelf;
    }
}

/// <summary>Selects foes near the given target, or near the foe that deals or receives the damage; without either, all foes.</summary>
public sealed class SelectEnemies : SkillTargetSelector
{
    /// <summary>Numbers for each skill level; the last entry applies to all higher levels.</summary>
    [Authored(Required = true)] public SelectorLevelData[] levels = [];

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) =>
        AddSide(targets, selectorOwner, false, default, 0);

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, Damage damage)
    {
        if (Sides.IsEnemy(selectorOwner, damage.Target)) BuildTargets(targets, selectorOwner, skill, skillLevel, damage.Target);
        else if (Sides.IsEnemy(selectorOwner, damage.Caster)) BuildTargets(targets, selectorOwner, skill, skillLevel, damage.Caster);
        else BuildTargets(targets, selectorOwner, skill, skillLevel);
    }

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
        AddSide(targets, selectorOwner, false, target.Pivot.WorldPosition, levels.At(skillLevel).range);

    protected override SkillTargetSortContext GetSortContext(int skillLevel) => levels.At(skillLevel).sort;

    protected override int GetCountLimit(int skillLevel) => levels.At(skillLevel).countLimit;
}

/// <summary>Selects the skill's owner.</summary>
public sealed class SelectSkillOwner : SkillTargetSelector
{
    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) => AddOnce(targets, selectorOwner);
}

/// <summary>Selects the target that the owner had already chosen.</summary>
public sealed class SelectSkillPrePickedTarget : SkillTargetSelector
{
    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) { }

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
        AddOnce(targets, target);
}

/// <summary>Selects the fighter that deals the damage.</summary>
public sealed class SelectDamageCaster : SkillTargetSelector
{
    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) { }

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, Damage damage) => targets.Add(damage.Caster);
}

/// <summary>Selects the fighter that receives the damage.</summary>
public sealed class SelectDamageTarget : SkillTargetSelector
{
    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) { }

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, Damage damage) => targets.Add(damage.Target);
}
