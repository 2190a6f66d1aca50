namespace Corvane.Halcyte
{
    /// <summary>Looks at a fighter.</summary>
    public abstract class SkillConditionOfTarget : SkillCondition
    {
        public abstract bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target);
    }

    /// <summary>It is a friend.</summary>
    public sealed class TargetIsAlly : SkillConditionOfTarget
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public AllyLevelData[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            Sides.IsAlly(conditionOwner, target, levels.At(skillLevel).includeSelf);
    }

    /// <summary>It is a foe.</summary>
    public sealed class TargetIsEnemy : SkillConditionOfTarget
    {
        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) => Sides.IsEnemy(conditionOwner, target);
    }
}

namespace Corvane.Halcyte.Conditions
{
    /// <summary>It carries effects.</summary>
    public sealed class TargetHasEffects : SkillConditionOfTarget
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public EffectsTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) => levels.At(skillLevel).Holds(target);
    }

    /// <summary>A number that skills keep with it, compared with a value.</summary>
    public sealed class TargetHashtableValueMatches : SkillConditionOfTarget
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public HashtableTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target)
        {
            var test = levels.At(skillLevel);
            return test.operation.Operate(test.Read(target), test.value);
        }
    }

    /// <summary>Who it is.</summary>
    public sealed class TargetIdentityMatches : SkillConditionOfTarget
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public IdentityTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) => levels.At(skillLevel).Holds(target);
    }

    /// <summary>It has so much health or more.</summary>
    public sealed class TargetIsOverHealth : SkillConditionOfTarget
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public HealthTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            levels.At(skillLevel).value <= levels.At(skillLevel).Read(target);
    }

    /// <summary>It has so much health or less.</summary>
    public sealed class TargetIsUnderHealth : SkillConditionOfTarget
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public HealthTest[] levels = [];

        public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            levels.At(skillLevel).value >= levels.At(skillLevel).Read(target);
    }
}
