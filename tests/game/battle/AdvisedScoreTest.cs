using Corvane.Halcyte.GameModes;
using Scenes.Game;

namespace Tests.Game.Battle;

/// <summary>Base of tests that fight levels with parties that are equipped like those of played accounts when they get there.</summary>
public abstract class AdvisedScoreTest : PlaygroundTest
{
    private const int Most = 8, Tries = 10, LongestFight = 200, HighestLevel = 199;

    /// <summary>One of each element, so that no land favours or hinders them; one shields, one heals.</summary>
    private static readonly string[] Party = ["Rook", "Tamsin", "Wren", "Tove"];

    /// <summary>How long an account has been played.</summary>
    public enum After { Minutes, Hour, Days, Week, Month, Quarter }

    private static Kit KitOf(After time) => time switch
    {
        After.Minutes => new(0, 0, null, null, null, 0),
        After.Hour => new(1, 0, 4, null, null, 11),
        After.Days => new(2, 1, 5, null, 7, 13),
        After.Week => new(3, 1, 13, 9, 15, 17),
        After.Month => new(4, 2, 35, 30, 26, 25),
        _ => new(6, 4, 70, 70, 40, 35),
    };

    protected void HoldAdvice(string stageId, int levelIndex, After time)
    {
        var level = Stage(stageId).Definition.GetLevel(levelIndex);
        Equip(KitOf(time));
        Game.Step();
        var enough = Fight(level, Gather(level, 1));
        var tooLittle = Fight(level, Gather(level, 0.6));
        Assert.True(enough.Won == Most && tooLittle.Lost == Most, $"{enough} with the advised score, {tooLittle} with three fifths of it");
    }

    /// <summary>Fights until one side has won eight of ten fights, or until neither side can reach that.</summary>
    protected (int Won, int Lost) Fight(GameStageLevel level, string[] party)
    {
        var ends = Hear<GameSlotPlayEndedEvent>();
        int won = 0, lost = 0;
        while (won < Most && lost < Most && (won <= Tries - Most || lost <= Tries - Most))
        {
            Chance.Seed(ends.Count);
            int before = ends.Count;
            var lane = GameScene.Send(level.GetStage()!.Definition.mode is Trial ? "TrialLane" : "Lane0", level.StageId, level.StageLevel, party);
            Game.StepUntil(() => ends.Count > before, LongestFight);
            if (ends[^1].IsVictory) won++;
            else lost++;
            if (lane.Manager is Trial trial) trial.CleanUpCompletely();
            else lane.Stop();
            Game.StepUntil(() => !lane.HasManager);
        }
        return (won, lost);
    }

    protected static Item Own(ItemDefinition definition)
    {
        if (!ItemFactory.Instance.Instances.TryGetValue(definition.Id, out var item)) ItemFactory.Instance.CreateInstance(definition.CreateSaveData(0, 0), out item);
        return item!;
    }

    protected static void ReadBooks(int level)
    {
        foreach (var book in CollectibleFactory.Instance.Instances.Values)
            while (book.Level < level) book.LevelUp();
    }

    private static void Equip(Kit kit)
    {
        foreach (string id in Party)
        {
            var hero = GameScene.Own(id, 0, kit.Grade);
            for (int i = 0; i < hero.SkillLevels.Count; i++) hero.SetSkillLevel(i, kit.Skills);
            foreach (var item in hero.Definition.items)
                if ((item.category switch { ItemCategory.Weapon => kit.Weapons, ItemCategory.Armor => kit.Armour, _ => kit.Artifacts }) is { } level) Own(item).SetLevel(level);
        }
        ReadBooks(kit.Books);
    }

    /// <summary>
    /// Raises all heroes evenly until the party has the given share of the recommended score. If new heroes already have more, the party is
    /// smaller.
    /// </summary>
    private static string[] Gather(GameStageLevel level, double part)
    {
        Character[] heroes = [.. Party.Select(static id => GameScene.Own(id))];
        for (int heroLevel = 0; heroLevel <= HighestLevel; heroLevel++)
        {
            foreach (var hero in heroes) hero.SetLevel(heroLevel);
            if (IsEnough(heroes.Length)) break;
        }
        int count = heroes.Length;
        while (count > 1 && IsEnough(count - 1)) count--;
        for (int i = count; i < heroes.Length; i++) heroes[i].Slot?.RemoveCharacter(i);
        return Party[..count];

        bool IsEnough(int count) => PartyWorth.ScoreAt(level, heroes.Take(count)) >= level.RecommendedBattleScore * part;
    }

    /// <summary>What heroes have besides their levels; null where they have none.</summary>
    private sealed record Kit(int Grade, int Skills, int? Weapons, int? Armour, int? Artifacts, int Books);
}
