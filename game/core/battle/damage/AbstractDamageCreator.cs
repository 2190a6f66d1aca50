using Corvane.EngineTools.Assets.ActionAssets;

namespace Corvane.Halcyte;

/// <summary>Calculates the factors of new damage; the title supplies the numbers.</summary>
public abstract class AbstractDamageCreator : AbstractActionAsset<Damage>, IPingSender
{
    public override void Invoke(Damage damage)
    {
        damage.AddBaseValue(GetBaseValueBonus(damage));
        damage.SetCritFactor(GetCriticalFactor(damage));
        damage.AddBoost(GetBoostFactor(damage));
        damage.AddResist(GetResistFactor(damage));
        damage.AddModification(GetModificationFactor(damage));
        damage.SetHardResetFactor(GetHardResetFactor(damage));
        PingSystem.Ping(this, new DamageCreatedEvent(damage));
    }

    protected abstract int GetBaseValueBonus(Damage damage);

    /// <summary>Returns the chance of a critical hit (0 to 1).</summary>
    protected abstract float GetCritChanceBase(Damage damage);

    /// <summary>Returns the factor of a critical hit: 0.5 adds half of the damage.</summary>
    protected abstract float GetCritFactorBase(Damage damage);

    /// <summary>Draws whether the hit is critical and returns its factor; 0 when it isn't.</summary>
    protected virtual float GetCriticalFactor(Damage damage)
    {
        float drawn = Chance.Float();
        return drawn > GetCritChanceBase(damage) + damage.CritChanceBonus ? 0 : GetCritFactorBase(damage) + damage.CritFactorBonus;
    }

    protected abstract float GetBoostFactor(Damage damage);

    protected abstract float GetResistFactor(Damage damage);

    /// <summary>Returns the sum of the stage's modifiers that apply.</summary>
    protected virtual float GetModificationFactor(Damage damage)
    {
        if (damage.Caster.genericMode!.StageLevel is not { HasModifiers: true } level) return 0;
        float sum = 0;
        foreach (var modifier in level.Modifiers!) sum += modifier?.Invoke(damage) ?? 0;
        return sum;
    }

    protected virtual float GetHardResetFactor(Damage damage) => 1;
}

public abstract class AbstractDamageCreator<TMatrix> : AbstractDamageCreator where TMatrix : AbstractPropertyMatrix
{
    protected abstract TMatrix Matrix { get; }
}
