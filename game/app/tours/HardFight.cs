using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>A fight against a boss whom nobody has beaten yet, in a lane or in a special place.</summary>
public static class HardFight
{
    /// <summary>Whoever has more of his health left needs no level yet.</summary>
    private const float Well = 0.8f;

    /// <summary>The same for somebody whose level is already on offer: his healers may be busy with him.</summary>
    private const float Healed = 0.95f;

    /// <summary>Whoever has less of his health left may fall with the next blows.</summary>
    private const float Weak = 0.35f;

    /// <summary>A party that would last so many times as long as its foes wins, though somebody may fall. Each who has fallen already strikes no more.</summary>
    private const double SafeLead = 2, SafeLeadOfFewer = 5;

    /// <summary>A few new levels make a party no more than so many times faster.</summary>
    private const float MostHaste = 1.4f;

    /// <summary>Somebody stands there against the boss, there is time left, and it is life that decides.</summary>
    public static bool IsOn(GameSlot? lane) =>
        lane?.Manager is { IsPlaying: true, IsFinished: false, IsBossWave: true, Stage.Definition.victoryOnTimeOut: false, StageLevel: { BossVariantCount: > 0 } level } battle
        && !level.IsLevelCleared() && battle.PlayerCharacters.Any(static hero => hero is { isLive: true });

    /// <summary>A lane is on its way to a boss whom nobody has beaten yet, fights him, or mourns: whoever plays may have to heal there.</summary>
    public static bool IsOnAnywhere => Array.Exists(SettingHub.I.GameSlot.tours, static lane =>
        GameSlotFactory.Instance.Instances[lane.Id] is { HasManager: true } slot && LaneProgress.Of(slot)?.Here is { BossVariantCount: > 0 } level && !level.IsLevelCleared());

    /// <summary>A boss waits for the player's word, and the party has what he advises. Whom the player's own goal asks for isn't meant.</summary>
    public static bool IsReadyAnywhere
    {
        get
        {
            var goal = ProjectManager.I.Guide.Current?.Asset.spec.data as ILandLevelGoal;
            return GameSlotFactory.Instance.Tours.Any(lane => LaneProgress.Of(lane) is { IsBossWaiting: true, HasLost: false } progress
                && progress.IsInReach(progress.Boss) && !(goal?.Land.Id == progress.Boss.StageId && goal.Level == progress.Boss.StageLevel));
        }
    }

    /// <summary>The one has less than half as much of his health left as the other.</summary>
    public static bool IsMuchWorse(GameSlot lane, Character one, Character other)
    {
        return HealthOf(one) < HealthOf(other) / 2;

        float HealthOf(Character hero) => lane.Manager!.PlayerCharacters.First(c => c?.ownerId == hero.Id)!.HealthNormal;
    }

    /// <summary>The foe outlives the time by far, however often those who still stand are healed.</summary>
    public static bool IsTooSlow(GameSlot lane)
    {
        var battle = lane.Manager!;
        double blows = battle.PlayerCharacters.Sum(hero => hero is { isLive: true } ? PartyRoles.BlowOf(CharacterFactory.Instance.Instances[hero.ownerId], battle.StageLevel?.Element) : 0);
        return BattleForces.SumUp(battle.Wave).Left > blows * (lane.TimeLimit - lane.TimeElapsed) * MostHaste;
    }

    /// <summary>Somebody may soon fall, and the fight isn't being won all the same.</summary>
    public static bool IsAnybodyFalling(GameSlot lane) =>
        lane.Manager is { } battle && battle.PlayerCharacters.Any(static hero => hero is { isLive: true, HealthNormal: < Weak }) && !IsBeingWon(battle);

    /// <summary>If both sides go on losing health as they have so far, the foes are gone long before the party.</summary>
    private static bool IsBeingWon(GameMode battle)
    {
        var (own, foes) = (BattleForces.SumUp(battle.PlayerCharacters), BattleForces.SumUp(battle.Wave));
        double lead = battle.PlayerCharacters.Any(static hero => hero is { isLive: false }) ? SafeLeadOfFewer : SafeLead;
        return (double)foes.Left * (own.Full - own.Left) * lead < (double)own.Left * (foes.Full - foes.Left);
    }

    /// <summary>Who stands there badly hurt, the worst first, whether or not a level is to be had for him; nobody once the fight is over.</summary>
    /// <param name="lane">Where the fight is.</param>
    /// <param name="offered">They count as hurt until they are nearly whole.</param>
    public static IEnumerable<Character> FindHurt(GameSlot? lane, params Character[] offered) =>
        !IsOn(lane) ? [] : lane!.Manager!.PlayerCharacters.Where(static hero => hero is { isLive: true, HealthNormal: < Healed }).OrderBy(static hero => hero!.HealthNormal)
            .Select(static hero => (hero!.HealthNormal, Hero: CharacterFactory.Instance.Instances[hero.ownerId]))
            .Where(h => h.HealthNormal < Well || offered.Contains(h.Hero)).Select(static h => h.Hero);
}
