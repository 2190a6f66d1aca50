using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>Judges fights against bosses whom the player has never beaten, in lanes and in special places.</summary>
public static class HardFight
{
    /// <summary>Part of the health above which a hero doesn't need a new level for healing.</summary>
    private const float Well = 0.8f;

    /// <summary>
    /// The same limit for a hero to whom a level is already offered. It is higher, so that the offer stays while other heroes heal this
    /// one.
    /// </summary>
    private const float Healed = 0.95f;

    /// <summary>Part of the health below which a hero may fall with the next blows.</summary>
    private const float Weak = 0.35f;

    /// <summary>
    /// How many times as long as its foes a party has to last in order to win safely, although a hero may fall. The second value is for a
    /// party that has already lost a hero, because each fallen hero deals no more damage.
    /// </summary>
    private const double SafeLead = 2, SafeLeadOfFewer = 5;

    /// <summary>Factor by which a few new levels can speed up a party at most.</summary>
    private const float MostHaste = 1.4f;

    /// <summary>
    /// Returns whether the lane's party fights such a boss now, there is time left, and the fight is decided by health, not by lasting long
    /// enough.
    /// </summary>
    public static bool IsOn(GameSlot? lane) =>
        lane?.Manager is { IsPlaying: true, IsFinished: false, IsBossWave: true, Stage.Definition.victoryOnTimeOut: false, StageLevel: { BossVariantCount: > 0 } level } battle
        && !level.IsLevelCleared() && battle.PlayerCharacters.Any(static hero => hero is { isLive: true });

    /// <summary>
    /// Whether any lane is on its way to such a boss, fights him, or has just lost. The player may have to heal heroes there.
    /// </summary>
    public static bool IsOnAnywhere => Array.Exists(SettingHub.I.GameSlot.tours, static lane =>
        GameSlotFactory.Instance.Instances[lane.Id] is { HasManager: true } slot && LaneProgress.Of(slot)?.Here is { BossVariantCount: > 0 } level && !level.IsLevelCleared());

    /// <summary>
    /// Returns whether the first hero has less than half as much health left as the second one, relative to their full health.
    /// </summary>
    public static bool IsMuchWorse(GameSlot lane, Character one, Character other)
    {
        return HealthOf(one) < HealthOf(other) / 2;

        float HealthOf(Character hero) => lane.Manager!.PlayerCharacters.First(c => c?.ownerId == hero.Id)!.HealthNormal;
    }

    /// <summary>Returns whether the foes will outlast the time limit by far, however often the remaining heroes are healed.</summary>
    public static bool IsTooSlow(GameSlot lane)
    {
        var battle = lane.Manager!;
        double blows = battle.PlayerCharacters.Sum(hero => hero is { isLive: true } ? PartyRoles.BlowOf(CharacterFactory.Instance.Instances[hero.ownerId], battle.StageLevel?.Element) : 0);
        return BattleForces.SumUp(battle.Wave).Left > blows * (lane.TimeLimit - lane.TimeElapsed) * MostHaste;
    }

    /// <summary>Returns whether a hero may soon fall, and the fight isn't being won anyway.</summary>
    public static bool IsAnybodyFalling(GameSlot lane) =>
        lane.Manager is { } battle && battle.PlayerCharacters.Any(static hero => hero is { isLive: true, HealthNormal: < Weak }) && !IsBeingWon(battle);

    /// <summary>Returns whether the foes will fall long before the party if both sides go on losing health as they have so far.</summary>
    private static bool IsBeingWon(GameMode battle)
    {
        var (own, foes) = (BattleForces.SumUp(battle.PlayerCharacters), BattleForces.SumUp(battle.Wave));
        double lead = battle.PlayerCharacters.Any(static hero => hero is { isLive: false }) ? SafeLeadOfFewer : SafeLead;
        return (double)foes.Left * (own.Full - own.Left) * lead < (double)own.Left * (foes.Full - foes.Left);
    }

    /// <summary>
    /// Returns the heroes who are badly hurt, the worst first, whether or not a level is available for them. Empty once the fight is over.
    /// </summary>
    /// <param name="lane">The lane in which the fight takes place.</param>
    /// <param name="offered">Heroes to whom a level is already offered. They count as hurt until they are almost healthy.</param>
    public static IEnumerable<Character> FindHurt(GameSlot? lane, params Character[] offered) =>
        !IsOn(lane) ? [] : lane!.Manager!.PlayerCharacters.Where(static hero => hero is { isLive: true, HealthNormal: < Healed }).OrderBy(static hero => hero!.HealthNormal)
            .Select(static hero => (hero!.HealthNormal, Hero: CharacterFactory.Instance.Instances[hero.ownerId]))
            .Where(h => h.HealthNormal < Well || offered.Contains(h.Hero)).Select(static h => h.Hero);
}
