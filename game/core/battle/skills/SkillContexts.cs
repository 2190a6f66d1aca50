using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte.SkillContexts
{
    // Quantities that a value can be a part of. "Normal" is the current health as a percentage of full health, "NormalLost" the missing
    // percentage.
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

        /// <summary>Current part of full health (0 to 1).</summary>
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

/// <summary>Converts parts of a quantity into amounts.</summary>
public static class DamageConversionContextExtensions
{
    /// <summary>Returns the amount in points, rounded down.</summary>
    public static int ToDamage(this DamageConversionContext context, CharacterGameObject caster, float factor, CharacterGameObject target) =>
        context is < DamageConversionContext.CasterHealthCurrent or > DamageConversionContext.TargetHealthNormalLost
            ? (int)MathF.Floor(caster.Spec[CharacterFactory.Instance.specBase.GetPower().Id] * factor)
            : FromHealth((int)context, caster, factor, target);

    /// <summary>Returns the time in seconds. Amounts that depend on health are rounded down.</summary>
    public static float ToCooltime(this CooltimeConversionContext context, SkillLiveData targetSkill, float factor, CharacterGameObject caster, CharacterGameObject target) =>
        context is < CooltimeConversionContext.CasterHealthCurrent or > CooltimeConversionContext.TargetHealthNormalLost
            ? targetSkill.Cooltime * factor
            : FromHealth((int)context, caster, factor, target);

    /// <summary>
    /// Returns a part of one of the eight measures of health. Measures count from 1, in the order that all three enumerations share.
    /// </summary>
    internal static int FromHealth(int measure, CharacterGameObject caster, float factor, CharacterGameObject target)
    {
        var owner = measure <= 4 ? caster : target;
        int kind = (measure - 1) % 4;
        int health = owner.Health, most = owner.HealthMax;
        if (kind >= 2 && most < 1) return 0;
        // The multiplication comes first, because it is exact: 3 of 100 missing points are 3 percent, not 2.9999.
        float value = kind switch { 0 => health, 1 => most, 2 => (float)(health * 100.0 / most), _ => (float)((most - health) * 100.0 / most) };
        return (int)MathF.Floor(value * factor);
    }
}

public static class PropertyConversionContextExtensions
{
    /// <summary>Returns the amount in points, rounded down.</summary>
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

    /// <summary>Adds to the target's shield. A limit below 1 counts as none.</summary>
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
