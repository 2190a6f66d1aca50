using Corvane.EngineTools.Components;
using Corvane.EngineTools.GameObjectHelper;

namespace Wendmoor.Fablewick.UI;

/// <summary>Lets coins hop out of fallen foes that pay gold.</summary>
public sealed class SpoilsMonitor : AbstractSingleton<SpoilsMonitor>
{
    /// <summary>Effect that is played at each of these foes.</summary>
    [Authored(Required = true)] public ParticleGameObject coins;

    /// <summary>The currency that the level has to pay for fallen foes.</summary>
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
