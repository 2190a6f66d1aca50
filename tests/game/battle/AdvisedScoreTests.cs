using Scenes.Game;

namespace Tests.Game.Battle;

/// <summary>A party with the score that a land's level advises wins it nine times of ten; with much less it doesn't.</summary>
public sealed class AdvisedScoreTests : AdvisedScoreTest
{
    [Theory]
    [InlineData("WhisperMeadow", 5, After.Minutes)]
    [InlineData("WhisperMeadow", 17, After.Minutes)]
    [InlineData("WhisperMeadow", 29, After.Minutes)]
    [InlineData("WhisperMeadow", 41, After.Minutes)]
    [InlineData("WhisperMeadow", 59, After.Hour)]
    [InlineData("GlimmerHollow", 11, After.Minutes)]
    [InlineData("GlimmerHollow", 29, After.Minutes)]
    [InlineData("GlimmerHollow", 58, After.Hour)]
    [InlineData("HushedPass", 11, After.Minutes)]
    [InlineData("HushedPass", 28, After.Hour)]
    [InlineData("HushedPass", 35, After.Hour)]
    [InlineData("AmberOrchard", 0, After.Minutes)]
    [InlineData("AmberOrchard", 29, After.Hour)]
    [InlineData("AmberOrchard", 59, After.Week)]
    [InlineData("LanternWood", 0, After.Hour)]
    [InlineData("LanternWood", 23, After.Hour)]
    [InlineData("LanternWood", 40, After.Days)]
    [InlineData("LanternWood", 59, After.Month)]
    [InlineData("EchoCanyon", 0, After.Days)]
    [InlineData("EchoCanyon", 28, After.Month)]
    [InlineData("EchoCanyon", 59, After.Quarter)]
    [InlineData("CinderCrown", 0, After.Month)]
    [InlineData("CinderCrown", 29, After.Quarter)]
    [InlineData("CinderCrown", 58, After.Quarter)]
    [InlineData("MoonlitMoor", 0, After.Quarter)]
    [InlineData("MoonlitMoor", 29, After.Quarter)]
    public void The_advised_score_is_enough(string stageId, int levelIndex, After time) => HoldAdvice(stageId, levelIndex, time);

    /// <summary>A lane after a week of play: half the party has no weapon yet.</summary>
    [Fact]
    public void The_advised_score_is_enough_also_for_heroes_who_have_little_but_levels()
    {
        const int Artifacts = 13, Codex = 12;
        var level = Stage("LanternWood").Definition.GetLevel(49);
        (string Id, int Level, int Grade, string Item, int ItemLevel)[] heroes =
            [("Ysolde", 99, 1, "QuillSword", 12), ("Nyx", 113, 2, "DuskCloak", 28), ("Grunda", 107, 3, "StumpAxe", 19), ("Mugwort", 108, 4, "FlowerBand", 9)];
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
        Assert.Equal(8, Fight(level, [.. heroes.Select(static h => h.Id)]).Won);
    }
}
