using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte.SkillContexts
{
    // "Normal" is percent of full health, "NormalLost" what is missing to a hundred.
    public enum CooltimeConversionContext
    {
        SkillCooltime = 0,
        CasterHealthCurrent = 1,
        CasterHealthMax = 2,
        CasterHealthNormal = 3,
        CasterHealthNormalLost = 4,
        TargetHealthCurrent = 5,
        TargetHealthMax = 6,
        TargetHealthNormal = 7,
        TargetHealthNormalLost = 8,
    }

    public enum DamageConversionContext
    {
        CasterPower = 0,
        CasterHealthCurrent = 1,
        CasterHealthMax = 2,
        CasterHealthNormal = 3,
        CasterHealthNormalLost = 4,
        TargetHealthCurrent = 5,
        TargetHealthMax = 6,
        TargetHealthNormal = 7,
        TargetHealthNormalLost = 8,
    }

    public enum PropertyConversionContext
    {
        PropertyCurrent = 0,
        PropertyBase = 1,
        CasterHealthCurrent = 2,
        CasterHealthMax = 3,
        CasterHealthNormal = 4,
        CasterHealthNormalLost = 5,
        TargetHealthCurrent = 6,
        TargetHealthMax = 7,
        TargetHealthNormal = 8,
        TargetHealthNormalLost = 9,
    }

    public enum HealthConversionContext
    {
        HealthCurrent = 0,
        HealthMax = 1,

        /// <summary>1 for full health.</summary>
        HealthNormal = 2,
    }

    public enum HashtableMatchOperation
    {
        Equals = 0,
        GreaterThan = 1,
        LesserThan = 2,
    }

    public enum HashtableUpdateOperation
    {
        Add = 0,
        Subtract = 1,
        Set = 2,
    }
}

/// <summary>Amounts that are a part of something.</summary>
public static class DamageConversionContextExtensions
{
    /// <summary>Rounded down.</summary>
    public static int ToDamage(this DamageConversionContext context, CharacterGameObject caster, float factor, CharacterGameObject target) =>
        context is < DamageConversionContext.CasterHealthCurrent or > DamageConversionContext.TargetHealthNormalLost
            ? (int)MathF.Floor(caster.Spec[CharacterFactory.Instance.specBase.GetPower().Id] * factor)
            : FromHealth((int)context, caster, factor, target);

    /// <summary>Seconds; amounts by health are whole ones.</summary>
    public static float ToCooltime(this CooltimeConversionContext context, SkillLiveData targetSkill, float factor, CharacterGameObject caster, CharacterGameObject target) =>
        context is < CooltimeConversionContext.CasterHealthCurrent or > CooltimeConversionContext.TargetHealthNormalLost
            ? targetSkill.Cooltime * factor
            : FromHealth((int)context, caster, factor, target);

    /// <summary>The eight measures of health in the order that all kinds of context share, from 1 on.</summary>
    internal static int FromHealth(int measure, CharacterGameObject caster, float factor, CharacterGameObject target)
    {
        var owner = measure <= 4 ? caster : target;
        int kind = (measure - 1) % 4;
        int health = owner.Health, most = owner.HealthMax;
        if (kind >= 2 && most < 1) return 0;
        // Multiplied first: 97 of 100 lack 3 percent, not 2.9999.
        float value = kind switch { 0 => health, 1 => most, 2 => (float)(health * 100.0 / most), _ => (float)((most - health) * 100.0 / most) };
        return (int)MathF.Floor(value * factor);
    }
}

public static class PropertyConversionContextExtensions
{
    /// <summary>Rounded down.</summary>
    public static int ToAmount(this PropertyConversionContext context, CharacterGameObject caster, float factor, CharacterGameObject target, string propertyId) => context switch
    {
        PropertyConversionContext.PropertyBase => (int)MathF.Floor(target.SpecBase[propertyId] * factor),
        >= PropertyConversionContext.CasterHealthCurrent and <= PropertyConversionContext.TargetHealthNormalLost =>
            DamageConversionContextExtensions.FromHealth((int)context - 1, caster, factor, target),
        _ => (int)MathF.Floor(target.Spec[propertyId] * factor),
    };
}

public static class HealthConversionContextExtensions
{
    public static float ToHealth(this HealthConversionContext context, CharacterGameObject target) => context switch
    {
        HealthConversionContext.HealthMax => target.HealthMax,
        HealthConversionContext.HealthNormal => target.HealthNormal,
        _ => target.Health,
    };

    /// <summary>A bound below 1 is none.</summary>
    public static void AddShield(CharacterGameObject target, float _shieldAdd, float max, bool maxIsFactor, HealthConversionContext maxContext)
    {
        int amount = (int)_shieldAdd;
        if (amount == 0) return;
        int most = (int)MathF.Floor(maxIsFactor ? maxContext.ToHealth(target) * max : max);
        target.Shield = (int)Math.Clamp((long)target.Shield + amount, int.MinValue, most >= 1 ? most : int.MaxValue);
    }
}

public static class HashtableMatchOperationExtensions
{
    public static bool Operate(this HashtableMatchOperation operation, float x, float y) => operation switch
    {
        HashtableMatchOperation.GreaterThan => x > y,
        HashtableMatchOperation.LesserThan => x < y,
        _ => x == y,
    };
}

public static class HashtableUpdateOperationExtensions
{
    public static void Operate(this HashtableUpdateOperation operation, CharacterGameObject target, string key, float value)
    {
        float stored = target.GetHashtableValue(key, 0f);
        target.SetHashtableValue(key, operation switch
        {
            HashtableUpdateOperation.Add => stored + value,
            HashtableUpdateOperation.Subtract => stored - value,
            _ => value,
        });
    }
}
