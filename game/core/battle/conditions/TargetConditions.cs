namespace Corvane.Halcyte
{
    /// <summary>A condition on a fighter.</summary>
    public abstract class SkillConditionOfTarget : SkillCondition
    {
        public abstract bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target);
    }

    /// <summary>Passes for allies of the skill's owner.</summary>
    public sealed class TargetIsAlly : SkillConditionOfTarget
    {
        /// <summary>Settings for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public AllyLevelData[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            Sides.IsAlly(conditionOwner, target, levels.At(skillLevel).includeSelf);
    }

    /// <summary>Passes for foes of the skill's owner.</summary>
    public sealed class TargetIsEnemy : SkillConditionOfTarget
    {
        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) => Sides.IsEnemy(conditionOwner, target);
    }
}

namespace Corvane.Halcyte.Conditions
{
    /// <summary>Passes for fighters that carry certain effects.</summary>
    public sealed class TargetHasEffects : SkillConditionOfTarget
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public EffectsTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) => levels.At(skillLevel).Holds(target);
    }

    /// <summary>Compares a number that skills have stored with the fighter.</summary>
    public sealed class TargetHashtableValueMatches : SkillConditionOfTarget
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public HashtableTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target)
        {
            var test = levels.At(skillLevel);
            return test.operation.Operate(test.Read(target), test.value);
        }
    }

    /// <summary>Tests the fighter's element, race, job, tier and definition.</summary>
    public sealed class TargetIdentityMatches : SkillConditionOfTarget
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public IdentityTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) => levels.At(skillLevel).Holds(target);
    }

    /// <summary>Passes for fighters with at least the given health.</summary>
    public sealed class TargetIsOverHealth : SkillConditionOfTarget
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public HealthTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            levels.At(skillLevel).value <= levels.At(skillLevel).Read(target);
    }

    /// <summary>Passes for fighters with at most the given health.</summary>
    public sealed class TargetIsUnderHealth : SkillConditionOfTarget
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public HealthTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            levels.At(skillLevel).value >= levels.At(skillLevel).Read(target);
    }
}
