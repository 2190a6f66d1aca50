using Corvane.EngineTools.Assets.ActionAssets;
using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte;

/// <summary>Applies damage to its target and reports it. The title decides how shield, health and lives absorb it.</summary>
public abstract class AbstractDamageApplier : AbstractActionAsset<Damage>, IPingSender
{
    /// <summary>Applies the damage, unless the caster or the target has fallen meanwhile.</summary>
    public override void Invoke(Damage damage)
    {
        if (!IsDue(damage)) return;
        if (damage.CanBroadcastBeforeApplyEvent)
        {
            PingSystem.Ping(this, new BeforeDamageApplyEvent(damage));
            // Skills react to the event at once and may kill the caster or the target.
            if (!IsDue(damage)) return;
        }
        damage.SetApplied();
        // Heals of unhurt fighters show no number: it would only hide the important ones.
        bool isNeeded = !damage.IsHeal || damage.Target.Health < damage.Target.HealthMax;
        ApplyDamage(damage);
        if (damage.CanBroadcastAfterApplyEvent) PingSystem.Ping(this, new AfterDamageApplyEvent(damage));
        PingSystem.Ping(this, new DamageAppliedEvent(damage));
        if (isNeeded) ExecuteEffect(damage);
        BroadcastDamageResult(damage);
    }

    /// <summary>Changes the target's stats, then refreshes the damage.</summary>
    protected abstract void ApplyDamage(Damage damage);

    protected virtual string FormatDamage(Damage damage) => damage.ToString();

    protected virtual void ExecuteHealEffect(Damage damage) => ShowText(damage, damage.Target.genericMode!.healText);

    protected virtual void ExecuteCriticalDamageEffect(Damage damage) => ShowHit(damage, damage.Target.genericMode!.criticalDamageText);

    protected virtual void ExecuteDamageEffect(Damage damage) => ShowHit(damage, damage.Target.genericMode!.normalDamageText);

    /// <summary>Shows that the shield has absorbed the whole hit.</summary>
    protected virtual void ExecuteShieldEffect(Damage damage)
    {
        var mode = damage.Target.genericMode!;
        mode.shieldVisual?.SpawnOn(damage.Target);
        ShowText(damage, mode.shieldText ?? mode.normalDamageText);
    }

    protected virtual void BroadcastHeal(Damage damage) { }

    protected virtual void BroadcastDamage(Damage damage) { }

    /// <summary>Lets the target fall, reports its death and pays the reward for a foe.</summary>
    protected virtual void BroadcastDefinitiveDamage(Damage damage)
    {
        var (caster, target) = (damage.Caster, damage.Target);
        // A skill that reacted to this hit may have killed the target already.
        if (!target.isLive) return;
        PingSystem.Ping(caster, new CharacterKillEvent(damage));
        if (caster.isPlayerCharacter && !target.isPlayerCharacter)
        {
            PingSystem.Ping(caster, new PlayerCharacterKillEvent(damage));
            CurrencyExpressionExtensions.Receive(caster.genericMode!.StageLevel.GetKillRewards(true), target.Pivot.WorldPosition);
        }
        PingSystem.Ping(caster, new CharacterDeadEvent(damage));
        if (!caster.isPlayerCharacter && target.isPlayerCharacter) PingSystem.Ping(caster, new PlayerCharacterDeadEvent(damage));
        target.Die();
    }

    protected void ExecuteEffect(Damage damage)
    {
        if (damage.IsHeal)
        {
            ExecuteHealEffect(damage);
            return;
        }
        if (damage.IsShielded && (damage.Target.isPlayerCharacter || !damage.Target.genericMode!.IsForDamage))
        {
            ExecuteShieldEffect(damage);
            return;
        }
        damage.Target.Flinch();
        if (damage.IsCritical) ExecuteCriticalDamageEffect(damage);
        else ExecuteDamageEffect(damage);
    }

    protected void BroadcastDamageResult(Damage damage)
    {
        if (damage.IsHeal) BroadcastHeal(damage);
        else if (damage.IsDefinitive) BroadcastDefinitiveDamage(damage);
        else BroadcastDamage(damage);
    }

    private static bool IsDue(Damage damage) => damage.Caster.isLive && damage.Target.isLive;

    private void ShowHit(Damage damage, FloatingText? template)
    {
        var target = damage.Target;
        ShowText(damage, target.isPlayerCharacter ? target.genericMode!.playerDamageText ?? template : template);
    }

    private void ShowText(Damage damage, FloatingText? template)
    {
        // Some hits do no damage.
        if (damage.AmountTotal != 0 && template != null && FloatingTextBank.HasSingleton) damage.Target.genericMode!.Numbers.Add(damage, template, FormatDamage(damage));
    }
}

public abstract class AbstractDamageApplier<TMatrix> : AbstractDamageApplier where TMatrix : AbstractPropertyMatrix
{
    protected abstract TMatrix Matrix { get; }
}
