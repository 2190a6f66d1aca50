using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>A lane's fight against a boss whom nobody has beaten yet, while the party loses it.</summary>
public static class LosingFight
{
    /// <summary>Before a party has lost so much of its life, nobody knows how a fight ends.</summary>
    private const float Little = 0.75f;

    /// <summary>So much better than lost a fight must stand before a call for help goes, which would flicker otherwise.</summary>
    private const float Lead = 0.1f;

    /// <summary>Whoever still leads by less may lose yet: where the player watches the fight, and at home.</summary>
    private const float Close = 0.25f, Doubtful = 0.1f;

    /// <summary>Whoever has more of his health left needs no level yet.</summary>
    private const float Well = 0.8f;

    /// <summary>A few new levels make a party no more than so many times faster.</summary>
    private const float MostHaste = 1.4f;

    /// <summary>Somebody stands there against a boss whom nobody has beaten yet, and there is time left.</summary>
    public static bool IsOn(GameSlot? lane) =>
        lane?.Manager is MarchingMode { IsPlaying: true, IsFinished: false, IsBossWave: true, StageLevel: { BossVariantCount: > 0 } level } battle && !level.IsLevelCleared() && battle.PlayerCharacters.Any(static hero => hero is { isLive: true });

    /// <summary>The foe outlives the time by far, however often those who still stand are healed.</summary>
    public static bool IsTooSlow(GameSlot lane)
    {
        var battle = lane.Manager!;
        double blows = battle.PlayerCharacters.Sum(hero => hero is { isLive: true } ? PartyRoles.BlowOf(CharacterFactory.Instance.Instances[hero.ownerId], battle.StageLevel?.Element) : 0);
        return BattleForces.SumUp(battle.Wave).Left > blows * (lane.TimeLimit - lane.TimeElapsed) * MostHaste;
    }

    /// <summary>Whom a level would help, the worst hurt first, whether or not there is gold for him; nobody once the fight is over.</summary>
    public static IEnumerable<Character> FindAllHurt(GameSlot? lane) =>
        !IsOn(lane) ? [] : lane!.Manager!.PlayerCharacters.Where(static hero => hero is { isLive: true, HealthNormal: < Well }).OrderBy(static hero => hero!.HealthNormal)
            .Select(static hero => CharacterFactory.Instance.Instances[hero!.ownerId]).Where(static hero => !CharacterLevelUpTools.IsLevelMost(hero));

    /// <summary>Whom a level would heal most of those who stand and for whom there is gold; null while the fight may still be won, or nobody can rise.</summary>
    /// <param name="lane">Where he fights.</param>
    /// <param name="isCalling">The lane has called for help already.</param>
    /// <param name="isClose">A close fight is enough.</param>
    public static Character? FindHurt(GameSlot? lane, bool isCalling, bool isClose = false) =>
        IsOn(lane) && lane!.Manager is { } battle && IsLosing(battle, isCalling ? Lead : 0, isClose ? Close : Doubtful)
            ? battle.PlayerCharacters.Where(static hero => hero is { isLive: true }).OrderBy(static hero => hero!.HealthNormal)
                .Select(static hero => CharacterFactory.Instance.Instances[hero!.ownerId]).FirstOrDefault(static hero => CharacterLevelUpTools.CanLevelUp(hero, out _))
            : null;

    /// <summary>Early enough that gold still turns the fight: some of those whom it warns win without.</summary>
    private static bool IsLosing(GameMode battle, float lead, float close) => PartOf(battle.PlayerCharacters) is var party && party < Little + lead && party < PartOf(battle.Wave) + lead + close;

    /// <summary>What is left of their health.</summary>
    private static float PartOf(IEnumerable<CharacterGameObject?> side) => BattleForces.SumUp(side) is { Full: > 0 } sum ? sum.Left / (float)sum.Full : 0;
}
