namespace Tests.Game.Battle;

/// <summary>Checks that the recommended score is also enough in special places and against guardians.</summary>
public sealed class AdvisedScoreOfPlacesTests : AdvisedScoreTest
{
    [Theory]
    [InlineData("SanctumStage", 0, After.Minutes)]
    [InlineData("SanctumStage", 30, After.Days)]
    [InlineData("SanctumStage", 50, After.Quarter)]
    [InlineData("MineStage", 0, After.Hour)]
    [InlineData("MineStage", 20, After.Days)]
    [InlineData("MineStage", 35, After.Month)]
    [InlineData("MineStage", 50, After.Quarter)]
    [InlineData("HallStage", 0, After.Hour)]
    [InlineData("HallStage", 26, After.Week)]
    [InlineData("HallStage", 50, After.Quarter)]
    [InlineData("DeepSanctumStage", 20, After.Week)]
    [InlineData("DeepSanctumStage", 50, After.Quarter)]
    [InlineData("DeepHallStage", 0, After.Hour)]
    [InlineData("DeepHallStage", 50, After.Quarter)]
    [InlineData("TowerStage", 0, After.Hour)]
    [InlineData("TowerStage", 40, After.Month)]
    [InlineData("OverseerStage", 0, After.Hour)]
    [InlineData("InvasionStage", 0, After.Minutes)]
    [InlineData("InvasionStage", 1, After.Hour)]
    [InlineData("InvasionStage", 2, After.Days)]
    [InlineData("InvasionStage", 3, After.Month)]
    [InlineData("KeeperStage", 0, After.Days)]
    [InlineData("KeeperStage", 1, After.Week)]
    [InlineData("KeeperStage", 2, After.Month)]
    [InlineData("GuardianStage", 0, After.Minutes)]
    [InlineData("GuardianStage", 1, After.Hour)]
    [InlineData("GuardianStage", 2, After.Days)]
    [InlineData("GuardianStage", 3, After.Week)]
    [InlineData("GuardianStage", 4, After.Month)]
    [InlineData("GuardianStage", 5, After.Quarter)]
    [InlineData("GuardianStage", 6, After.Quarter)]
    public void The_advised_score_is_enough(string stageId, int levelIndex, After time) => HoldAdvice(stageId, levelIndex, time);

    /// <summary>
    /// In a land, heroes are worth up to two fifths more than against its guardian, who has no element. A party that has just won the
    /// land's last level is therefore about strong enough for the guardian.
    /// </summary>
    [Fact]
    public void Each_guardian_is_the_crown_of_its_land_and_no_wall_behind_it()
    {
        var conquests = DungeonConquerTrialClearFlowMonitor.Instance.SheetObjects;
        Assert.All(conquests, static row =>
        {
            var land = Stage(row.TargetStageId).Definition;
            float part = (float)Stage(row.ClearedStageId).Definition.GetLevel(row.ClearedStageLevel).RecommendedBattleScore / land.GetLevel(land.LevelLimit).RecommendedBattleScore;
            Assert.InRange(part, 0.75f, 1.5f);
        });
    }
}
