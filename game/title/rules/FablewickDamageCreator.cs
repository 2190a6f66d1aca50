/*
 * Supplies the parts from which a hit or heal is calculated, read from the stats of caster and
 * target. Defence works in one of two ways, chosen by its isFloat flag: GetBaseValueBonus returns
 * it as a negative amount, or GetResistFactor returns it as a share, and the other of the two
 * returns 0. Stage levels scale only the values of player characters, which therefore need their
 * genericMode set.
 */
namespace Wendmoor.Fablewick;

/// <summary>Calculates the effects of defence, critical hits, elements and lasting effects on a hit or heal.</summary>
public sealed class FablewickDamageCreator : AbstractDamageCreator<FablewickPropertyMatrix>
{
    /// <summary>Effects that multiply the final damage. If a fighter carries several of them, the last one in this list counts.</summary>
    [Authored] public DamageHardResetEffect[] damageHardResetEffects = [];

    protected override FablewickPropertyMatrix Matrix => (FablewickPropertyMatrix)CharacterFactory.Instance.specBase;

    protected override int GetBaseValueBonus(Damage damage)
    {
        if (damage.IsHeal || Matrix.defence.isFloat) return 0;
        var target = damage.Target;
        int defence = Read(target, Matrix.defence);
        // A player's defence of 40 with a stage factor of 1.5 gives -60.
        return target.isPlayerCharacter ? -(int)MathF.Round(defence * target.genericMode!.StageLevel.PlayerDefenceFactor) : -defence;
    }

    protected override float GetCritChanceBase(Damage damage)
    {
        var caster = damage.Caster;
        return (caster.isPlayerCharacter ? caster.genericMode!.StageLevel.PlayerCritChanceFactor : 1) * ReadFloat(caster, Matrix.critChance);
    }

    protected override float GetCritFactorBase(Damage damage)
    {
        var caster = damage.Caster;
        return (caster.isPlayerCharacter ? caster.genericMode!.StageLevel.PlayerCritFactorFactor : 1) * ReadFloat(caster, Matrix.critFactor);
    }

    protected override float GetBoostFactor(Damage damage)
    {
        if (damage.IsHeal || damage.Element is not { relations.Length: > 0 } element || damage.Target.element is not { } targetElement) return 0;
        float sum = element.GetFactorTowards(targetElement);
        var power = Matrix.ElementalPower;
        // A relation of 0.5 and a power of 0.2 give 0.5 * 1.2 = 0.6. A power that isn't float is
        // added as its whole number.
        return power.isFloat ? sum * (ReadFloat(damage.Caster, power) + 1) : sum + Read(damage.Caster, power);
    }

    protected override float GetResistFactor(Damage damage)
    {
        if (damage.IsHeal || !Matrix.defence.isFloat) return 0;
        var target = damage.Target;
        float resist = ReadFloat(target, Matrix.defence);
        // The stage factor can lift a player's share above 1, so it is capped: 0.8 * 1.5 = 1.2
        // gives 1.
        return target.isPlayerCharacter ? MathF.Min(resist * target.genericMode!.StageLevel.PlayerDefenceFactor, 1) : resist;
    }

    protected override float GetHardResetFactor(Damage damage)
    {
        // The search starts at the end and stops at the first match, so the factors of several
        // effects are never multiplied.
        for (int i = damageHardResetEffects.Length - 1; i >= 0; i--)
        {
            var effect = damageHardResetEffects[i];
            if ((damage.IsHeal ? effect.applyToHeal : effect.applyToDamage) && damage.Target.GetHashtableValue(effect.identifier, false)) return effect.hardResetFactor;
        }
        return 1;
    }

    private static int Read(CharacterGameObject fighter, GamePropertyAsset property) => fighter.Spec[property.Id];

    /// <summary>
    /// Stats are held as whole numbers: 25 with a floatFactor of 0.01 is read as 0.25.
    /// </summary>
    private static float ReadFloat(CharacterGameObject fighter, GamePropertyAsset property) => property.floatFactor * Read(fighter, property);
}
