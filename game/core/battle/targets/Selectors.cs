namespace Corvane.Halcyte;

/// <summary>How far a skill looks at one level, and for how many.</summary>
public class SelectorLevelData
{
    /// <summary>How far it reaches, in units of the battle; 0 for no bound.</summary>
    [Authored] public float range;

    /// <summary>How many it takes at most; 0 for no bound.</summary>
    [Authored] public int countLimit;

    /// <summary>Who is taken first when there are more than it takes.</summary>
    [Authored] public SkillTargetSortContext sort;
}

/// <summary>Friends near the owner.</summary>
public sealed class SelectAllies : SkillTargetSelector
{
    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
    [Authored(Required = true)] public LevelData[] levels = [];

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) =>
        AddSide(targets, selectorOwner, true, selectorOwner.Pivot.WorldPosition, levels.At(skillLevel).range);

    protected override bool FilterTarget(CharacterGameObject selectorOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
        levels.At(skillLevel).includeSelf || target.ownerId != selectorOwner.ownerId;

    protected override SkillTargetSortContext GetSortContext(int skillLevel) => levels.At(skillLevel).sort;

    protected override int GetCountLimit(int skillLevel) => levels.At(skillLevel).countLimit;

    public sealed class LevelData : SelectorLevelData
    {
        /// <summary>Whoever has the skill is taken, too.</summary>
        [Authored] public bool includeSelf;
    }
}

/// <summary>Foes near the one that it is about, or all of them.</summary>
public sealed class SelectEnemies : SkillTargetSelector
{
    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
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

/// <summary>The owner.</summary>
public sealed class SelectSkillOwner : SkillTargetSelector
{
    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) => AddOnce(targets, selectorOwner);
}

/// <summary>Whom the owner has picked already.</summary>
public sealed class SelectSkillPrePickedTarget : SkillTargetSelector
{
    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) { }

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
        AddOnce(targets, target);
}

/// <summary>Who deals the damage that it is about.</summary>
public sealed class SelectDamageCaster : SkillTargetSelector
{
    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) { }

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, Damage damage) => targets.Add(damage.Caster);
}

/// <summary>Who takes the damage that it is about.</summary>
public sealed class SelectDamageTarget : SkillTargetSelector
{
    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel) { }

    protected override void BuildTargets(List<CharacterGameObject?> targets, CharacterGameObject selectorOwner, Skill skill, int skillLevel, Damage damage) => targets.Add(damage.Target);
}
