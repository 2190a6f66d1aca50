using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>While a lane has a hard fight against a boss whom nobody has beaten yet, and there is gold for a level, says that this helps at once. It stays until the fight is over.</summary>
public sealed class UILaneHelp : Component
{
    private const float SecondsBetweenLooks = 0.25f;

    /// <summary>Parts of the party's life, and of the boss's, that are left when help is due: it comes too late for whoever has fallen, and nobody needs it any more who has all but won.</summary>
    private const float Little = 0.75f, Enough = 0.25f;

    /// <summary>The lane whose fights it watches.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The hint, and what stands in its place otherwise.</summary>
    [Authored(Required = true)] public SceneObject help, usual;

    private float _secondsToLook;

    protected override void OnLateFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0) return;
        _secondsToLook = SecondsBetweenLooks;
        bool isFight = contextHolder.GameSlot?.Manager is MarchingMode { IsStarted: true, IsFinished: false, IsBossWave: true, StageLevel: { BossVariantCount: > 0 } level } && !level.IsLevelCleared();
        bool isDue = isFight && (help.ActiveSelf || IsHard(contextHolder.GameSlot!.Manager!));
        (help.ActiveSelf, usual.ActiveSelf) = (isDue, !isDue);
    }

    private static bool IsHard(GameMode battle) => PartOf(battle.PlayerCharacters) < Little && PartOf(battle.Wave) > Enough
        && battle.PlayerCharacters.Any(static hero => hero is { isLive: true } && CharacterLevelUpTools.CanLevelUp(CharacterFactory.Instance.Instances[hero.ownerId], out _));

    /// <summary>What is left of their health.</summary>
    private static float PartOf(IEnumerable<CharacterGameObject?> side)
    {
        long left = 0, full = 0;
        foreach (var fighter in side.OfType<CharacterGameObject>()) (left, full) = (left + (fighter.isLive ? fighter.Health : 0), full + fighter.HealthMax);
        return full == 0 ? 0 : left / (float)full;
    }
}
