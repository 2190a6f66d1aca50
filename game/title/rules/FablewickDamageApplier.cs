/*
 * Carries out a calculated hit or heal by writing the target's Shield, Health and Lives directly.
 * Heals are clamped in ApplyDamage, hits go through Hit, and both end with a refresh of the damage
 * object.
 */
namespace Wendmoor.Fablewick;

/// <summary>Takes a hit from the shield first, then from the health, and then takes a life.</summary>
public sealed class FablewickDamageApplier : AbstractDamageApplier<FablewickPropertyMatrix>
{
    protected override FablewickPropertyMatrix Matrix => (FablewickPropertyMatrix)CharacterFactory.Instance.specBase;

    protected override void ApplyDamage(Damage damage)
    {
        // Added as long, so that a large heal can't overflow before it is clamped.
        if (damage.IsHeal) damage.Target.Health = (int)Math.Clamp((long)damage.Target.Health + damage.AmountTotal, 0, damage.Target.HealthMax);
        else Hit(damage, damage.Target);
        damage.Refresh();
    }

    protected override string FormatDamage(Damage damage) => BattleNumbers.Format(damage.AmountTotal);

    private static void Hit(Damage damage, CharacterGameObject target)
    {
        bool isLethal = DebugOptions.OverridePlayerPowerMax && damage.Caster.isPlayerCharacter;
        bool isSafe = !isLethal && DebugOptions.OverridePlayerArmorMax && target.isPlayerCharacter;
        // The part that the shield can't hold: a hit of 30 on a shield of 50 gives -20, so 20
        // shield remains.
        int beyond = damage.AmountTotal - target.Shield;
        if (beyond <= 0)
        {
            if (!isSafe) target.Shield = isLethal ? 0 : -beyond;
            damage.SetShielded();
            return;
        }
        target.Shield = 0;
        if (!isSafe) target.Health = isLethal ? 0 : Math.Max(0, target.Health - beyond);
        if (isLethal || isSafe) damage.OverrideDefinitive(isLethal);
        if (target.Health >= 1 || target.Lives < 1) return;
        // Damage beyond the last point of health is lost, because the next life starts full.
        target.Health = target.HealthMax;
        target.Lives--;
    }
}
