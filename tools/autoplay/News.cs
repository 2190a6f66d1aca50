using Stellan;
using Stellan.Alpha;

namespace Autoplay;

/// <summary>
/// Lists everything that a player has and that was new to him once, by names that never change. An entry that an earlier list didn't have
/// is therefore new. Levels that rise all the time are left out, and so is everything that repeats.
/// </summary>
public static class News
{
    private const int FloorsAnEvent = 10;

    /// <summary>
    /// Stages in which each level is a victory of its own: a land is won, the Hush is driven off, or a place is taken from its keeper.
    /// </summary>
    private static readonly string[] Battles = ["GuardianStage", "InvasionStage", "KeeperStage", "OverseerStage"];

    public static IEnumerable<GameStage> Lands => SettingHub.I.GameStage.Lands;

    public static IEnumerable<GameSlot> Lanes => GameSlotFactory.Instance.Tours.Where(static s => s.IsUnlocked);

    public static IEnumerable<string> FindAll() => [.. FindEvents(), .. FindLevels(), .. FindArms(), .. FindHeroes(), .. FindGoal(), .. FindMilestones()];

    /// <summary>
    /// Returns the events that a player looks forward to and tells others about: lands and places that open or are won, every tenth floor
    /// of the expedition, leagues of the arena, fairs, new heroes, and tales.
    /// </summary>
    public static IEnumerable<string> FindEvents()
    {
        foreach (var land in Lands)
            if (land.IsUnlocked) yield return $"{land.Id} opens";
        foreach (string battle in Battles)
            for (int i = 0; i <= GameStageFactory.Instance.Instances[battle].LevelCleared; i++) yield return $"{battle} {i + 1} won";
        // All leagues up to the current one are listed, so that the lower league in which a new season begins doesn't count as new.
        if (ProjectManager.I.Arena is { PlayCount: > 0 } arena && arena.GetMyTier() is { } league)
            foreach (var tier in SettingHub.I.arena.tiers.Where(t => t.level <= league.level)) yield return $"arena {tier.Id}";
        for (int floor = FloorsAnEvent; floor <= ProjectManager.I.Roguelike.FloorMax; floor += FloorsAnEvent) yield return $"expedition's floor {floor}";
        if (ProjectManager.I.Dimension.ActiveEventDimension is { } fair) yield return $"{fair.ID} {ProjectManager.I.Arena.SeasonIndex}";
        foreach (var hero in CharacterFactory.Instance.Instances.Values) yield return hero.Id;
        foreach (var tale in DataHub.Dialogues)
            if (tale.IsUnlocked) yield return tale.AssetID;
    }

    private static IEnumerable<string> FindLevels()
    {
        foreach (var land in Lands)
            if (land.IsUnlocked) yield return $"{land.Id} {land.LevelMax + 1}";
        foreach (var place in GameStageFactory.Instance.Instances.Values)
            if (place is { LevelCleared: >= 0, Definition.mode: Corvane.Halcyte.GameModes.Trial }) yield return $"{place.Id} {place.LevelCleared + 1}";
        foreach (var lane in Lanes) yield return lane.Id;
        if (ProjectManager.I.Roguelike.FloorMax is > 0 and var floor) yield return $"expedition {floor}";
    }

    private static IEnumerable<string> FindArms()
    {
        foreach (var item in ItemFactory.Instance.Instances.Values)
        {
            yield return item.Id;
            if (item.Grade > 0) yield return $"{item.Id} +{item.Grade}";
            if (item.LimitLevel > 0) yield return $"{item.Id} up to {ItemLevelUpTools.LevelMost(item) + 1}";
        }
    }

    private static IEnumerable<string> FindHeroes()
    {
        foreach (var hero in CharacterFactory.Instance.Instances.Values)
        {
            if (hero.Grade > 0) yield return $"{hero.Id} +{hero.Grade}";
            if (hero.LimitLevel > 0) yield return $"{hero.Id} up to {CharacterLevelUpTools.LevelMost(hero) + 1}";
            if (hero.ElementLevel > 0) yield return $"{hero.Id} element {hero.ElementLevel}";
            if (hero.SkillLevels.Sum() is > 0 and var skills) yield return $"{hero.Id} skills {skills}";
        }
    }

    private static IEnumerable<string> FindGoal()
    {
        if (ProjectManager.I.Guide.Current is { } goal) yield return $"goal {goal.Index + 1} {goal.AssetID}";
    }

    /// <summary>
    /// Returns the achievements that have been reached, the codex entries that have been found, and the number of completed steps of each
    /// pass.
    /// </summary>
    private static IEnumerable<string> FindMilestones()
    {
        foreach (var quest in StellanManager.I.Quest.FindAll(static q => q is { IsAchieved: true, type: QuestType.Achievement })) yield return quest.ID;
        foreach (var entry in CollectibleFactory.Instance.Instances.Values)
            if (entry.IsUnlocked) yield return entry.Id;
        foreach (var pass in DataHub.Memberships)
            if (pass.Levels.Count(static l => l.IsComplete) is > 0 and var steps) yield return $"{pass.AssetID} {steps}";
    }
}
