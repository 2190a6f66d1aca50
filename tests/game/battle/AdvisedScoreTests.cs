using Corvane.Halcyte.GameModes;
using Scenes.Game;

namespace Tests.Game.Battle;

/// <summary>A party with the score that a level advises wins it nine times of ten; with much less it doesn't.</summary>
public sealed class AdvisedScoreTests : PlaygroundTest
{
    private const int Tries = 10, LongestFight = 100, HighestLevel = 199;

    /// <summary>One of each element, so that no land favours or hinders them; one shields, one heals.</summary>
    private static readonly string[] Party = ["Rook", "Tamsin", "Wren", "Tove"];

    /// <param name="grade">What heroes usually have when they come there.</param>
    /// <param name="skills">As the grade.</param>
    /// <param name="arms">Level of weapons and armour, as the grade; artifacts and codex have half of it.</param>
    [Theory]
    [InlineData("WhisperMeadow", 5, 0, 0, 0)]
    [InlineData("WhisperMeadow", 11, 0, 0, 0)]
    [InlineData("WhisperMeadow", 17, 0, 0, 0)]
    [InlineData("WhisperMeadow", 23, 0, 0, 0)]
    [InlineData("WhisperMeadow", 29, 0, 0, 0)]
    [InlineData("WhisperMeadow", 35, 0, 0, 0)]
    [InlineData("WhisperMeadow", 41, 1, 0, 0)]
    [InlineData("WhisperMeadow", 47, 1, 0, 0)]
    [InlineData("WhisperMeadow", 53, 1, 0, 0)]
    [InlineData("WhisperMeadow", 59, 1, 0, 0)]
    [InlineData("GlimmerHollow", 11, 0, 0, 0)]
    [InlineData("GlimmerHollow", 29, 0, 0, 0)]
    [InlineData("HushedPass", 11, 0, 0, 0)]
    [InlineData("HushedPass", 28, 2, 0, 0)]
    [InlineData("HushedPass", 35, 2, 0, 0)]
    [InlineData("AmberOrchard", 29, 2, 0, 0)]
    [InlineData("AmberOrchard", 59, 3, 2, 40)]
    [InlineData("LanternWood", 23, 3, 1, 10)]
    [InlineData("LanternWood", 59, 4, 2, 50)]
    [InlineData("EchoCanyon", 28, 4, 2, 50)]
    [InlineData("EchoCanyon", 59, 6, 3, 80)]
    [InlineData("CinderCrown", 29, 5, 2, 60)]
    [InlineData("MoonlitMoor", 29, 6, 3, 80)]
    [InlineData("SanctumStage", 0, 0, 0, 0)]
    [InlineData("SanctumStage", 30, 3, 1, 10)]
    [InlineData("SanctumStage", 50, 5, 2, 60)]
    [InlineData("MineStage", 50, 5, 2, 60)]
    [InlineData("HallStage", 50, 5, 2, 60)]
    [InlineData("DeepSanctumStage", 50, 5, 2, 60)]
    [InlineData("DeepHallStage", 0, 1, 0, 0)]
    [InlineData("DeepHallStage", 50, 5, 2, 60)]
    [InlineData("TowerStage", 40, 3, 2, 40)]
    [InlineData("OverseerStage", 0, 1, 0, 0)]
    [InlineData("InvasionStage", 0, 0, 0, 0)]
    [InlineData("InvasionStage", 2, 3, 1, 10)]
    [InlineData("GuardianStage", 0, 1, 0, 0)]
    [InlineData("GuardianStage", 1, 1, 0, 0)]
    [InlineData("GuardianStage", 2, 2, 1, 10)]
    [InlineData("MineStage", 0, 1, 0, 0)]
    [InlineData("HallStage", 0, 1, 0, 0)]
    [InlineData("TowerStage", 0, 2, 0, 0)]
    [InlineData("InvasionStage", 1, 2, 0, 0)]
    [InlineData("KeeperStage", 0, 2, 1, 10)]
    [InlineData("GuardianStage", 3, 3, 2, 40)]
    [InlineData("GuardianStage", 4, 4, 2, 50)]
    [InlineData("GuardianStage", 5, 6, 3, 80)]
    [InlineData("GuardianStage", 6, 6, 3, 80)]
    [InlineData("KeeperStage", 1, 3, 2, 40)]
    [InlineData("KeeperStage", 2, 3, 2, 40)]
    public void The_advised_score_is_enough(string stageId, int levelIndex, int grade, int skills, int arms)
    {
        var level = Stage(stageId).Definition.GetLevel(levelIndex);
        foreach (string id in Party) Equip(GameScene.Own(id, 0, grade), skills, arms);
        ReadBooks(arms / 2);
        Game.Step();
        int enough = CountVictories(level, 1), tooLittle = CountVictories(level, 0.6);
        Assert.True(enough >= 8 && tooLittle <= 2, $"{enough} of {Tries} won with the advised score, {tooLittle} with three fifths of it");
    }

    /// <summary>A lane after a week of play: half the party has no weapon yet. Such fights are close, and at four times the pace they are easier.</summary>
    [Fact]
    public void The_advised_score_is_enough_also_for_heroes_who_have_little_but_levels()
    {
        const int Artifacts = 13, Codex = 12;
        var level = Stage("LanternWood").Definition.GetLevel(49);
        (string Id, int Level, int Grade, string Item, int ItemLevel)[] heroes = [("Ysolde", 99, 1, "QuillSword", 12), ("Nyx", 113, 2, "DuskCloak", 28), ("Grunda", 107, 3, "StumpAxe", 19), ("Mugwort", 108, 4, "FlowerBand", 9)];
        Character[] party = [.. heroes.Select(static h => GameScene.Own(h.Id, 0, h.Grade))];
        foreach (var (hero, kit) in party.Zip(heroes))
        {
            for (int i = 0; i < hero.SkillLevels.Count; i++) hero.SetSkillLevel(i, 1);
            foreach (var item in hero.Definition.items)
                if (item.category == ItemCategory.Artifact || item.Id == kit.Item) Own(item).SetLevel(item.Id == kit.Item ? kit.ItemLevel : Artifacts);
        }
        ReadBooks(Codex);
        Game.Step();
        for (int more = 0; PartyWorth.ScoreAt(level, party) < level.RecommendedBattleScore; more++)
            foreach (var (hero, kit) in party.Zip(heroes)) hero.SetLevel(kit.Level + more);
        Assert.InRange(CountVictories(level, [.. heroes.Select(static h => h.Id)], 1), 8, Tries);
    }

    /// <summary>In a land heroes are worth up to two fifths more than before its guardian, who has no element: whoever has just won the land's last level is about strong enough.</summary>
    [Fact]
    public void Each_guardian_is_the_crown_of_its_land_and_no_wall_behind_it()
    {
        var conquests = DungeonConquerTrialClearFlowMonitor.Instance.SheetObjects;
        Assert.All(conquests, static row =>
        {
            var land = Stage(row.TargetStageId).Definition;
            float part = (float)Stage(row.ClearedStageId).Definition.GetLevel(row.ClearedStageLevel).RecommendedBattleScore / land.GetLevel(land.LevelLimit).RecommendedBattleScore;
            Assert.InRange(part, 0.65f, 1.5f);
        });
    }

    private static void Equip(Character hero, int skills, int arms)
    {
        for (int i = 0; i < hero.SkillLevels.Count; i++) hero.SetSkillLevel(i, skills);
        if (arms == 0) return;
        foreach (var item in hero.Definition.items) Own(item).SetLevel(item.category == ItemCategory.Artifact ? arms / 2 : arms);
    }

    private static Item Own(ItemDefinition definition)
    {
        if (!ItemFactory.Instance.Instances.TryGetValue(definition.Id, out var item)) ItemFactory.Instance.CreateInstance(definition.CreateSaveData(0, 0), out item);
        return item!;
    }

    private static void ReadBooks(int level)
    {
        foreach (var book in CollectibleFactory.Instance.Instances.Values)
            while (book.Level < level) book.LevelUp();
    }

    private int CountVictories(GameStageLevel level, double part) => CountVictories(level, Gather(level.RecommendedBattleScore * part));

    private int CountVictories(GameStageLevel level, string[] party, float pace = 4)
    {
        var ends = Hear<GameSlotPlayEndedEvent>();
        Game.TimeScale = pace;
        for (int i = 0; i < Tries; i++)
        {
            Chance.Seed(i);
            var lane = GameScene.Send(level.GetStage()!.Definition.mode is Trial ? "TrialLane" : "Lane0", level.StageId, level.StageLevel, party);
            Game.StepUntil(() => ends.Count > i, LongestFight);
            if (lane.Manager is Trial trial) trial.CleanUpCompletely();
            else lane.Stop();
            Game.StepUntil(() => !lane.HasManager);
        }
        return ends.Count(static e => e.IsVictory);
    }

    /// <summary>All alike, until their score fits. Where new heroes have more than that, fewer come.</summary>
    private static string[] Gather(double score)
    {
        for (int level = 0; level <= HighestLevel; level++)
        {
            foreach (string id in Party) GameScene.Own(id).SetLevel(level);
            if (SumUp(Party.Length) >= score) break;
        }
        int count = Party.Length;
        while (count > 1 && SumUp(count - 1) >= score) count--;
        for (int i = count; i < Party.Length; i++) GameScene.Own(Party[i]).Slot?.RemoveCharacter(i);
        return Party[..count];

        static int SumUp(int count) => Party.Take(count).Sum(static id => GameScene.Own(id).BattleScore);
    }
}
