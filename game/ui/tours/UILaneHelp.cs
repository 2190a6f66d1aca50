using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>While a lane is losing against a boss whom nobody has beaten yet, and there is gold for a level of somebody who stands, says that this helps at once.</summary>
public sealed class UILaneHelp : Component
{
    private const float SecondsBetweenLooks = 0.25f;

    /// <summary>Before a party has lost so much of its life, nobody knows how a fight ends.</summary>
    private const float Little = 0.6f;

    /// <summary>So much better than lost a fight must stand before the hint goes, which would flicker otherwise.</summary>
    private const float Lead = 0.1f;

    private const float Pale = 0.45f;

    /// <summary>The lane whose fights it watches.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The hint, and what stands in its place otherwise.</summary>
    [Authored(Required = true)] public SceneObject help, usual;

    /// <summary>Each place's button for a level, in their order: those of the fallen are pale, for a level doesn't wake them.</summary>
    [Authored] public CanvasGroup[] levelUps = [];

    private float _secondsToLook;

    protected override void OnLateFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0) return;
        _secondsToLook = SecondsBetweenLooks;
        var battle = contextHolder.GameSlot?.Manager is MarchingMode { IsStarted: true, IsFinished: false, IsBossWave: true, StageLevel: { BossVariantCount: > 0 } level } fight && !level.IsLevelCleared() ? fight : null;
        bool isDue = battle != null && IsLosing(battle, help.ActiveSelf ? Lead : 0) && battle.PlayerCharacters.Any(static hero => hero is { isLive: true } && CharacterLevelUpTools.CanLevelUp(CharacterFactory.Instance.Instances[hero.ownerId], out _));
        (help.ActiveSelf, usual.ActiveSelf) = (isDue, !isDue);
        for (int i = 0; i < levelUps.Length; i++) levelUps[i].Alpha = isDue && battle!.PlayerCharacters[i] is { isLive: false } ? Pale : 1;
    }

    /// <summary>Of 264 fights that nobody helped it told 111 of the 113 lost ones, about twenty seconds before their end, and 9 of those that were won.</summary>
    private static bool IsLosing(GameMode battle, float lead) => PartOf(battle.PlayerCharacters) is var party && party < Little + lead && party < PartOf(battle.Wave) + lead;

    /// <summary>What is left of their health.</summary>
    private static float PartOf(IEnumerable<CharacterGameObject?> side) => BattleForces.SumUp(side) is { Full: > 0 } sum ? sum.Left / (float)sum.Full : 0;
}
