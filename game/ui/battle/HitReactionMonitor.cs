/*
 * Listens for applied damage and sets the "Hit" trigger on the target's animator, unless the
 * damage is a heal or is marked as shielded.
 */
using Corvane.EngineTools.Components;

namespace Wendmoor.Fablewick.UI;

/// <summary>Makes fighters flinch when they are hit.</summary>
public sealed class HitReactionMonitor : AbstractSingleton<HitReactionMonitor>
{
    private static readonly int Hit = Animator.HashOf("Hit");

    protected override void OnAwakeRoutine()
    {
        Listen<DamageAppliedEvent>(OnDamageApplied);
    }

    private bool OnDamageApplied(DamageAppliedEvent e)
    {
        if (e.Damage is { IsHeal: false, IsShielded: false }) e.Damage.Target.Animator.SetTrigger(Hit);
        return true;
    }
}
