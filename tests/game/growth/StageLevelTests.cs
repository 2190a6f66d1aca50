/*
 * Checks how stage levels without a row of their own are computed from the rows that exist. A
 * getter picks the prototype row and the level difference for an index, and the settings' factor
 * raised to that difference scales scores and rewards. MakeStage gives every row the same score of
 * 10 and reward of 7, so the results show the factor directly. The last test is about the step
 * before this, turning a table row of separated strings into waves, rules and rewards.
 */
namespace Tests.Game.Growth;

public sealed class StageLevelTests : WorldTest
{
    /// <summary>
    /// Normal levels grow by 2 and trials by 3, so a result shows which settings were used.
    /// </summary>
    private static readonly GameStageLevelGetter.Settings Normals = new() { recommendedBattleScoreFactor = 2, victoryRewardAmountFactorOnRetry = [2] };
    private static readonly GameStageLevelGetter.Settings Trials = new() { recommendedBattleScoreFactor = 3, victoryRewardAmountFactorOnRetry = [3] };

    /// <summary>Index, level diff, previous, next, and whether it is a trial.</summary>
    [Fact]
    public void Tours_stop_before_each_trial_and_never_fall_back_behind_one()
    {
        var getter = new FablewickTourStageLevelGetter { normals = Normals, trials = Trials };
        var stage = MakeStage(getter, 100, 0, 5);
        // With rows 0 and 5 every sixth level from 5 on is a trial: 5, 11, 17. Going on stops at 4
        // and 10, just before one, and going back stops at 6, just behind one. The trials
        // themselves lead both ways.
        foreach (var (index, diff, previous, next, isTrial) in new[]
        {
            (0, 0, 0, 1, false), (3, 3, 2, 4, false), (4, 4, 3, 4, false), (5, 0, 4, 6, true), (6, 6, 6, 7, false), (10, 10, 9, 10, false), (11, 6, 10, 12, true), (100, 100, 99, 100, false),
        })
        {
            var prototype = getter.GetPrototype(stage, index, [])!;
            var settings = getter.GetSettings(prototype, index);
            // The index stands on both sides only so that a failure names its case.
            Assert.Equal((index, isTrial ? 5 : 0, diff, previous, next, isTrial), (index, prototype.StageLevel, getter.GetLevelDiff(prototype, index),
                getter.GetPrevLevel(stage, index, prototype, settings), getter.GetNextLevel(stage, index, prototype, settings), settings == Trials));
        }
        // Level 3 is three steps above row 0: 10 * 2 * 2 * 2 = 80. Level 5 is a row itself and
        // keeps its 10.
        Assert.Equal((80, 10), (stage.GetLevel(3).RecommendedBattleScore, stage.GetLevel(5).RecommendedBattleScore));
        // Level 11 is six steps above row 5, and 3 to the power of 6 is 729.
        Assert.Equal(10 * 729, stage.GetLevel(11).RecommendedBattleScore);
        Assert.Equal((8 * 7, 729 * 7), (stage.GetLevel(3).victoryRewardsOnRetry![0].AmountBase, stage.GetLevel(11).victoryRewardsOnRetry![0].AmountBase));
    }

    [Fact]
    public void Later_trials_meet_the_other_bosses_of_their_land_by_turns()
    {
        var bosses = Array.ConvertAll(new[] { "Hare", "Fox", "Goose" }, static id => new CharacterDefinition { Id = id });
        var stage = MakeStage(new FablewickTourStageLevelGetter { normals = Normals, trials = Trials }, 100, 0, 5);
        stage.GetLevel(5).Waves.Add([new EnemyCharacterSpawnData { isBoss = true, asset = bosses[0], properties = [] }]);
        // Without other bosses, later trials repeat the one from the row.
        Assert.Equal("Hare", BossOf(11));
        stage.laterBosses = bosses[1..];
        // The row's own trial keeps Hare. The later ones go through the other two in turn, so the
        // third of them, 23, is back at Fox.
        Assert.Equal(["Hare", "Fox", "Goose", "Fox"], new[] { 5, 11, 17, 23 }.Select(BossOf));

        string BossOf(int index) => stage.GetLevel(index).Waves[0][0]!.asset.Id;
    }

    [Fact]
    public void Other_stages_grow_from_the_nearest_row_or_in_rounds()
    {
        var linear = new FablewickLinearStageLevelGetter { levelDiffStep = 5, settings = Normals };
        var stage = MakeStage(linear, 50, 0, 10);
        // Level 23 grows from row 10, 13 levels below it. In steps of 5 this counts as 3, not 2.
        Assert.Equal((10, 3), (linear.GetPrototype(stage, 23, [])!.StageLevel, linear.GetLevelDiff(stage.GetLevel(10), 23)));
        // A step of 0 must not lead to a division by zero. Each level then counts by itself.
        linear.levelDiffStep = 0;
        Assert.Equal(13, linear.GetLevelDiff(stage.GetLevel(10), 23));
        linear.useNearestPrototype = false;
        Assert.Equal(0, linear.GetPrototype(stage, 23, [])!.StageLevel);

        var rounds = new FablewickRepeativeStageLevelGetter { prototypeIndexStep = 3, settings = Normals };
        stage = MakeStage(rounds, 50, 0, 1, 2);
        // With three rows to a round, 7 is row 1 after two full rounds, since 7 = 2 * 3 + 1. Level
        // 2 is still in the first round and doesn't grow.
        foreach (var (index, row, diff) in new[] { (7, 1, 2), (2, 2, 0) })
            Assert.Equal((row, diff), (rounds.GetPrototype(stage, index, [])!.StageLevel, rounds.GetLevelDiff(stage.GetLevel(row), index)));
        // Very large numbers stop at the highest value instead of overflowing.
        Assert.Equal(int.MaxValue, rounds.GetFactorAppliedValue(1000, 10, 40));
    }

    [Fact]
    public void Computed_levels_have_the_rules_of_their_range()
    {
        var rules = Array.ConvertAll(new[] { "Sun", "Rain", "Fog" }, static id => new FablewickStageModifier { Id = id });
        var getter = new FablewickLinearStageLevelGetter
        {
            settings = Normals,
            overrideModifiers = true,
            modifierPool = [new() { level = 4, modifiers = [rules[0]] }, new() { level = 6, modifiers = rules[..2] }, new() { level = 9, count = 3, modifiers = [rules[2]] }],
        };
        var stage = MakeStage(getter, 20, 0);
        // Levels after the last range keep its rules.
        Assert.Equal(["Sun", "Sun", "Sun Rain", "Fog Fog Fog", "Fog Fog Fog"], new[] { 1, 4, 5, 7, 20 }.Select(RulesOf));
        // With an empty pool the rules of the prototype row apply, even though overriding is still
        // switched on.
        getter.modifierPool = [];
        stage.GetLevel(0).Modifiers = [rules[1]];
        Assert.Equal("Rain", RulesOf(7));

        string RulesOf(int index) => string.Join(' ', stage.GetLevel(index).Modifiers!.Select(static r => r!.Id));
    }

    [Fact]
    public void A_row_becomes_waves_rules_and_rewards()
    {
        var names = Content.Get<FablewickAssetDictionary>("StageNames");
        var row = new GameStageLevelTable
        {
            ThemeId = "Meadow", WaveCreepCounts = "3;0;5", BossAssetNames = "Mossback;Emberking", BossScales = "1.2;1.5", CreepHealth = 70, ModifierIds = ";;", DecoratorNames = "None;;Neither",
            KillRewardCurrencyId_02 = "Gold", EnteringFeeAmount = 50,
        };
        var level = row.ToGameStageLevel(names);
        // A count of 0 makes no wave, and the two bosses form a wave of their own at the end.
        Assert.Equal([3, 5, 2], level.Waves.Select(static w => w.Count));
        Assert.Equal([1.2f, 1.5f], level.Waves[2].Select(static b => b!.scale));
        // Empty parts are treated differently: three empty modifier ids mean no modifiers, while
        // an empty decorator name still holds its place among the three.
        Assert.Equal((2, false, 3), (level.BossVariantCount, level.HasModifiers, level.Decorators!.Length));
        Assert.Equal(70, level.Waves[0][0]!.properties.Single(static p => p.propertyId == "Health").value);
        // Only the last reward column is filled, and the empty ones before it leave no gaps in the
        // list.
        Assert.Equal("Gold", Assert.Single(level.killRewards!).Currency.Id);
        Assert.Null(level.defeatRewards);
        // An amount without a currency is kept but doesn't count as a fee.
        Assert.Equal((false, 50), (level.HasEnteringFee(), level.enteringFee.Amount));

        (row.WaveCreepCounts, row.BossScales) = ("", "");
        // The number of boss variants comes from the names, so it stays 2 although no waves are
        // made.
        Assert.Equal((0, 2), (row.ToWaves(names).Count, row.ToBossVariantCount()));
        row.KillRewardCurrencyId_00 = "Pebbles";
        // An unknown currency id must stop the conversion instead of silently dropping the reward.
        Assert.Throws<KeyNotFoundException>(() => row.ToGameStageLevel(names));
    }

    private static GameStageDefinition MakeStage(GameStageLevelGetter getter, int limit, params int[] rows)
    {
        var stage = new GameStageDefinition { Id = "Stage", computeLevels = true, computeLevelLimit = limit, computeLevelGetter = getter };
        // Only the given rows are stored. Any other level up to the limit has to be computed from
        // them.
        stage.InjectLevelPrototypes(rows.Select(static r => new GameStageLevel { StageId = "Stage", StageLevel = r, RecommendedBattleScore = 10, victoryRewardsOnRetry = [new() { AmountBase = 7 }] }));
        return stage;
    }
}
