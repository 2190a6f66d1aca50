using Corvane.EngineTools.Components;
using Corvane.EngineTools.GameObjectHelper;

namespace Wendmoor.Fablewick.UI;

/// <summary>Coins hop out of whoever falls and pays gold.</summary>
public sealed class SpoilsMonitor : AbstractSingleton<SpoilsMonitor>
{
    /// <summary>A copy of it hops out of each who falls.</summary>
    [Authored(Required = true)] public ParticleGameObject coins;

    /// <summary>What has to be paid for it.</summary>
    [Authored(Required = true)] public CurrencyDefinition gold;

    protected override void OnAwakeRoutine()
    {
        Listen<CharacterDeadEvent>(OnDead);
    }

    private bool OnDead(CharacterDeadEvent e)
    {
        var fallen = e.Damage.Target;
        if (fallen.isPlayerCharacter || !PaysGold(fallen.genericMode?.StageLevel)) return false;
        fallen.PlayParticleAtCenter(coins, fallen.Pivot.Scale, 1);
        return true;
    }

    private bool PaysGold(GameStageLevel? level)
    {
        foreach (var reward in level?.killRewards ?? [])
            if (reward.Currency == gold) return true;
        return false;
    }
}
