namespace Corvane.Halcyte
{
    /// <summary>Decides which fighters a skill can select as targets.</summary>
    public abstract class SkillTargetFilter : SkillAsset
    {
        public abstract bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target);
    }
}

namespace Corvane.Halcyte.Filters
{
    /// <summary>Passes fighters that carry certain effects.</summary>
    public sealed class TargetHasEffects : SkillTargetFilter
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public EffectsTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target) => levels.At(skillLevel).Holds(target);
    }

    /// <summary>
    /// Compares a value with a number that skills have stored with the fighter. The value is the left operand here; in the condition of the
    /// same name it is the right one.
    /// </summary>
    public sealed class TargetHashtableValueMatches : SkillTargetFilter
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public HashtableTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target)
        {
            var test = levels.At(skillLevel);
            return test.operation.Operate(test.value, test.Read(target));
        }
    }

    /// <summary>Tests the fighter's element, race, job, tier and definition.</summary>
    public sealed class TargetIdentityMatches : SkillTargetFilter
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public IdentityTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target) => levels.At(skillLevel).Holds(target);
    }

    /// <summary>Passes fighters with at least the given health.</summary>
    public sealed class TargetIsOverHealth : SkillTargetFilter
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public HealthTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            levels.At(skillLevel).value <= levels.At(skillLevel).Read(target);
    }

    /// <summary>Passes fighters with at most the given health.</summary>
    public sealed class TargetIsUnderHealth : SkillTargetFilter
    {
        /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
        [Authored(Required = true)] public HealthTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            levels.At(skillLevel).value >= levels.At(skillLevel).Read(target);
    }
}
