namespace Corvane.Halcyte
{
    /// <summary>Lets some fighters pass as targets.</summary>
    public abstract class SkillTargetFilter : SkillAsset
    {
        public abstract bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target);
    }
}

namespace Corvane.Halcyte.Filters
{
    /// <summary>Those that carry effects.</summary>
    public sealed class TargetHasEffects : SkillTargetFilter
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public EffectsTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target) => levels.At(skillLevel).Holds(target);
    }

    /// <summary>A value, compared with a number that skills keep with them: the other way round than the condition.</summary>
    public sealed class TargetHashtableValueMatches : SkillTargetFilter
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public HashtableTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target)
        {
            var test = levels.At(skillLevel);
            return test.operation.Operate(test.value, test.Read(target));
        }
    }

    /// <summary>Who they are.</summary>
    public sealed class TargetIdentityMatches : SkillTargetFilter
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public IdentityTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target) => levels.At(skillLevel).Holds(target);
    }

    /// <summary>Those with so much health or more.</summary>
    public sealed class TargetIsOverHealth : SkillTargetFilter
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public HealthTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            levels.At(skillLevel).value <= levels.At(skillLevel).Read(target);
    }

    /// <summary>Those with so much health or less.</summary>
    public sealed class TargetIsUnderHealth : SkillTargetFilter
    {
        /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
        [Authored(Required = true)] public HealthTest[] levels = [];

        public override bool ValidateTarget(CharacterGameObject filterOwner, Skill skill, int skillLevel, CharacterGameObject target) =>
            levels.At(skillLevel).value >= levels.At(skillLevel).Read(target);
    }
}
