using Stellan;
using Stellan.Alpha;

namespace Autoplay;

/// <summary>
/// All that a player has and once felt as new, by names that never change: whatever a list has more than the one before
/// has come meanwhile. Levels that rise all the time are no news, nor is what repeats.
/// </summary>
public static class News
{
    public static IEnumerable<GameSlot> Lanes =>
        SettingHub.I.GameSlot.tours.Select(static d => GameSlotFactory.Instance.Instances[d.Id]).Where(static s => s.IsUnlocked);

    public static IEnumerable<string> FindAll() => [.. FindPlaces(), .. FindArms(), .. FindHeroes(), .. FindStory(), .. FindMilestones()];

    private static IEnumerable<string> FindPlaces()
    {
        foreach (var definition in SettingHub.I.GameStage.gameStages.OfType<GameStageDefinition>())
            if (GameStageFactory.Instance.Instances[definition.Id] is { IsUnlocked: true } stage) yield return $"{stage.Id} {stage.LevelMax + 1}";
        foreach (var place in GameStageFactory.Instance.Instances.Values)
            if (place is { LevelCleared: >= 0, Definition.mode: Corvane.Halcyte.GameModes.Trial }) yield return $"{place.Id} {place.LevelCleared + 1}";
        foreach (var lane in Lanes) yield return lane.Id;
        if (ProjectManager.I.Arena is { PlayCount: > 0 } arena) yield return $"arena {arena.GetMyTier()?.Id}";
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
            yield return hero.Id;
            if (hero.Grade > 0) yield return $"{hero.Id} +{hero.Grade}";
            if (hero.LimitLevel > 0) yield return $"{hero.Id} up to {CharacterLevelUpTools.LevelMost(hero) + 1}";
            if (hero.ElementLevel > 0) yield return $"{hero.Id} element {hero.ElementLevel}";
            if (hero.SkillLevels.Sum() is > 0 and var skills) yield return $"{hero.Id} skills {skills}";
        }
    }

    private static IEnumerable<string> FindStory()
    {
        if (ProjectManager.I.Guide.Current is { } goal) yield return $"goal {goal.Index + 1} {goal.AssetID}";
        foreach (var tale in DataHub.Dialogues)
            if (tale.IsUnlocked) yield return $"tale {tale.AssetID}";
    }

    /// <summary>Achievements when they are reached for the first time; what the codex found; passes' steps, which pay.</summary>
    private static IEnumerable<string> FindMilestones()
    {
        foreach (var quest in StellanManager.I.Quest.FindAll(static q => q is { IsAchieved: true, type: QuestType.Achievement })) yield return quest.ID;
        foreach (var entry in CollectibleFactory.Instance.Instances.Values)
            if (entry.IsUnlocked) yield return entry.Id;
        foreach (var pass in DataHub.Memberships)
            if (pass.Levels.Count(static l => l.IsComplete) is > 0 and var steps) yield return $"{pass.AssetID} {steps}";
    }
}
