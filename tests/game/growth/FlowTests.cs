/*
 * Checks what follows from a finished battle: stages and lanes that open, lands that are
 * conquered, rewards, fees and account levels. End sends just the message that a battle ended,
 * while Clear first records the level as cleared and then sends it. Handlers that a test builds
 * itself must call Listen before the message goes out. Other tests rely on the flows that the game
 * sets up, or ask their monitors which trial belongs to a lane or level.
 */
using Scenes.Game;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Tests.Game.Growth;

public sealed class FlowTests : PlaygroundTest
{
    [Fact]
    public void The_first_trial_opens_the_second_stage_and_lane()
    {
        // Neither a defeat at the right level nor a victory one level too early may open anything.
        End("WhisperMeadow", 5, isVictory: false);
        End("WhisperMeadow", 4);
        Assert.Equal((false, false), (Stage("GlimmerHollow").IsUnlocked, Slot("Lane1").IsUnlocked));
        End("WhisperMeadow", 5);
        Assert.Equal((true, true), (Stage("GlimmerHollow").IsUnlocked, Slot("Lane1").IsUnlocked));
        // The monitor answers the reverse question, which trial opens a lane. Lane0 has no such
        // trial, so it returns false.
        Assert.True(GameSlotUnlockFlowMonitor.Instance.GetSlotUnlockTrial("Lane1", out var trial));
        Assert.Equal(("WhisperMeadow", 5), (trial!.StageId, trial.StageLevel));
        Assert.False(GameSlotUnlockFlowMonitor.Instance.GetSlotUnlockTrial("Lane0", out _));
    }

    /// <summary>The game ended between a victory and what follows from it.</summary>
    [Fact]
    public void Who_left_halfway_through_finds_it_finished()
    {
        // The level is recorded but no message is sent, so the lane stays closed. The next start
        // has to notice the cleared level and open what it earned, but not Lane2.
        Stage("WhisperMeadow").SetLevelCleared(5, false);
        Assert.False(Slot("Lane1").IsUnlocked);
        Restart();
        Assert.Equal((true, true), (Stage("GlimmerHollow").IsUnlocked, Slot("Lane1").IsUnlocked));
        Assert.False(Slot("Lane2").IsUnlocked);
    }

    [Fact]
    public void A_trial_conquers_its_stage_only_when_all_of_it_is_cleared()
    {
        var stage = Stage("HushedPass");
        // The cleared stage is also the target here, so winning level 5 should conquer the stage
        // itself. The two count handlers wait for one and two conquered stages.
        var handler = new DungeonConquerTrialClearFlowHandler(new() { ClearedStageId = "HushedPass", ClearedStageLevel = 5, TargetStageId = "HushedPass" });
        var next = new DungeonConquerCountHandler(new() { ConqueredDungeonCount = 1, TargetStageId = "AmberOrchard" });
        var later = new DungeonConquerCountHandler(new() { ConqueredDungeonCount = 2, TargetStageId = "EchoCanyon" });
        foreach (FlowHandler one in new FlowHandler[] { handler, next, later }) one.Listen();
        // The message alone is not enough: the handler also looks at the stage's record, which is
        // not yet cleared up to LevelLimit.
        End("HushedPass", 5);
        Assert.False(stage.IsConquered);
        stage.SetLevelCleared(stage.Definition.LevelLimit, false);
        End("HushedPass", 5);
        // One message carries the whole chain: HushedPass is conquered, the count becomes 1, and
        // AmberOrchard opens while EchoCanyon still waits for a second conquest.
        Assert.Equal((true, true, false, 1), (stage.IsConquered, Stage("AmberOrchard").IsUnlocked, Stage("EchoCanyon").IsUnlocked, DungeonConquerCountMonitor.Instance.GetConqueredStageCount()));
        // If the player had conquered enough lands before this rule existed, the land opens at the next start.
        Stage("AmberOrchard").SetIsConquered(true);
        // This handler never listens; its start check is called directly. Two stages are conquered
        // by now and it asks for one, so the count is a minimum and not an exact match.
        var late = new DungeonConquerCountHandler(new() { ConqueredDungeonCount = 1, TargetStageId = "CinderCrown" });
        Assert.Equal((true, true), (late.OnAppReady(new AppReadyEvent()), Stage("CinderCrown").IsUnlocked));
    }

    [Fact]
    public void A_level_that_leads_to_itself_waits_for_the_trial_behind_it()
    {
        var monitor = DungeonProgressTrialClearFlowMonitor.Instance;
        // Level 4 is answered with the trial at level 5 behind it, while level 3 has no trial to
        // offer.
        Assert.True(monitor.GetDungeonProgressTrial("WhisperMeadow", 4, out var trial));
        Assert.Equal(5, trial!.StageLevel);
        Assert.False(monitor.GetDungeonProgressTrial("WhisperMeadow", 3, out _));
    }

    [Fact]
    public void A_won_trial_pays_for_the_levels_that_it_skips_once()
    {
        var stage = Stage("WhisperMeadow");
        stage.SetLevelCleared(2, false);
        var gold = Hold("Gold", 0);
        // Counts gold only, since a level's rewards may hold other currencies too.
        int First(int level) => stage.Definition.GetLevel(level).GetVictoryOnFirstRewards(true)!.Where(static r => r.Currency.Id == "Gold").Sum(static r => r.ValueFiltered);
        // Levels up to 2 are cleared, so winning the trial at 5 owes the first-time rewards of 3,
        // 4 and 5 together.
        int expected = First(3) + First(4) + First(5);
        var trial = stage.Definition.GetLevel(5);
        trial.ReceiveVictoryRewards();
        Assert.Equal(expected, gold.Amount);
        // If the skipped level 4 held no gold, the sum above could not show that it was paid.
        Assert.True(First(4) > 0);

        trial.SetLevelCleared();
        // Starting from zero again isolates the second payment, which must be the retry reward of
        // level 5 alone, without the skipped levels.
        gold.SetAmount(0);
        trial.ReceiveVictoryRewards();
        Assert.Equal(trial.GetVictoryOnRetryRewards(true)!.Where(static r => r.Currency.Id == "Gold").Sum(static r => r.ValueFiltered), gold.Amount);
    }

    [Fact]
    public void Eight_cleared_levels_open_a_trial_and_winning_it_moves_the_lanes()
    {
        var trial = Stage("AmberOrchard");
        var progress = new RegionProgressFlowHandler(new()
        {
            TrialStageIdToUnlock = trial.Id,
            ClearedStageId00 = "WhisperMeadow", ClearedStageLevel00 = 1, ClearedStageId01 = "WhisperMeadow", ClearedStageLevel01 = 2,
            ClearedStageId02 = "WhisperMeadow", ClearedStageLevel02 = 3, ClearedStageId03 = "GlimmerHollow", ClearedStageLevel03 = 1,
            ClearedStageId04 = "GlimmerHollow", ClearedStageLevel04 = 2, ClearedStageId05 = "GlimmerHollow", ClearedStageLevel05 = 3,
            ClearedStageId06 = "HushedPass", ClearedStageLevel06 = 1, ClearedStageId07 = "HushedPass", ClearedStageLevel07 = 2,
        });
        progress.Listen();
        // Clearing level 3 also covers levels 1 and 2, so these two calls meet six of the eight
        // conditions although just level 3 is reported. HushedPass 2 then meets the last two.
        foreach (var (stage, level) in new[] { ("GlimmerHollow", 3), ("WhisperMeadow", 3) }) Clear(stage, level);
        Assert.False(trial.IsUnlocked);
        Clear("HushedPass", 2);
        Assert.True(trial.IsUnlocked);

        var row = new RegionConquerTrialClearFlowTable { TrialStageId = trial.Id, TrialStageLevel = 5 };
        // Eight entries cover four lanes, so each lane is named twice with the same target: Lane0
        // goes to GlimmerHollow, the others to WhisperMeadow, all at level index 2.
        foreach (int i in Enumerable.Range(0, 8))
        {
            Set($"TargetSlotId0{i}", $"Lane{i % 4}");
            Set($"TargetSlotFlag0{i}", true);
            Set($"TargetStageId0{i}", i % 4 == 0 ? "GlimmerHollow" : "WhisperMeadow");
            Set($"TargetStageFlag0{i}", true);
            Set($"TargetStageLevel0{i}", 2);
        }
        // Gives Lane0 a manager, to show that he stays when the lane moves. Lane3 has none and
        // must be opened and moved without gaining one.
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        new RegionConquerTrialClearFlowHandler(row).Listen();
        Clear(trial.Id, 5);
        Assert.Equal(("GlimmerHollow", 2, true), (Slot("Lane0").StageId, Slot("Lane0").StageLevelIndex, Slot("Lane0").HasManager));
        Assert.Equal(("WhisperMeadow", 2, false, true), (Slot("Lane3").StageId, Slot("Lane3").StageLevelIndex, Slot("Lane3").HasManager, Slot("Lane3").IsUnlocked));

        // A row that names something missing changes nothing.
        Set("TargetSlotId07", "Lane9");
        // A new trial level lets the next victory trigger the changed row.
        row.TrialStageLevel = 6;
        Set("TargetStageLevel00", 3);
        new RegionConquerTrialClearFlowHandler(row).Listen();
        Assert.Throws<KeyNotFoundException>(() => Clear(trial.Id, 6));
        // Entry 00 was valid and asked for level 3, yet Lane0 is still at 2. The unknown Lane9 in
        // the last entry must therefore be found before any lane is moved.
        Assert.Equal(2, Slot("Lane0").StageLevelIndex);

        // Reflection reaches the numbered fields in a loop. GetField returns null for an unknown
        // name, so a mistyped field fails at once.
        void Set(string field, object value) => typeof(RegionConquerTrialClearFlowTable).GetField(field)!.SetValue(row, value);
    }

    [Fact]
    public void A_won_trial_pays_its_fee_and_opens_the_next_one()
    {
        var (stage, keys) = (Stage("SanctumStage"), Hold("SanctumKey", 3));
        End("SanctumStage", 0, "TrialLane", false);
        // A defeat costs no key and leaves the level where it was.
        Assert.Equal((3, 0), (keys.Amount, stage.LevelIndex));
        End("SanctumStage", 0, "TrialLane");
        Assert.Equal((2, 1, 1), (keys.Amount, stage.LevelIndex, stage.LevelLock));
        // Winning level 4 moves the index to 5, but a lock that is already at 9 is not pulled
        // back.
        stage.SetLevelLock(9);
        End("SanctumStage", 4, "TrialLane");
        Assert.Equal((5, 9), (stage.LevelIndex, stage.LevelLock));
        // The same kind of victory in an ordinary lane does not count for the trial stage.
        End("SanctumStage", 7, "Lane0");
        Assert.Equal(5, stage.LevelIndex);
    }

    [Fact]
    public void Experience_raises_the_account_one_level_a_frame()
    {
        var monitor = AccountLevelMonitor.Instance;
        int first = monitor.ExpRequired, second = monitor.SheetObjects[1].RequiredExp;
        var levels = Hear<AccountLevelChanged>();
        // Enough for two levels with 3 to spare. Each Run may use up one level's requirement, so
        // the first leaves second + 3 and the next leaves 3; the third finds too little and
        // changes nothing.
        Hold("AccountExp", first + second + 3);
        Run();
        Assert.Equal((1, second + 3), (monitor.Level, monitor.Exp));
        Run();
        Run();
        Assert.Equal((2, 3), (monitor.Level, monitor.Exp));
        Assert.Equal([1, 2], levels.Select(static l => l.AccountLevel));
        // On the last row there is no further level: nothing is required, the bar is full, and the
        // experience is kept instead of being used up.
        Hold("AccountLevel", monitor.SheetObjects.Count - 1);
        Hold("AccountExp", 1_000_000);
        Run();
        Assert.Equal((0, 1, 1_000_000), (monitor.ExpRequired, monitor.ExpNormal, monitor.Exp));
    }

    private static void End(string stageId, int level, string slotId = "Lane0", bool isVictory = true) =>
        PingSystem.Ping(null, new GameSlotPlayEndedEvent(isVictory, slotId, GameStageFactory.Instance.Definitions[stageId].GetLevel(level), Slot(slotId).CharacterIds));

    /// <summary>
    /// The record must come before the message, because handlers read the stage's cleared levels
    /// when the message arrives.
    /// </summary>
    private static void Clear(string stageId, int level)
    {
        Stage(stageId).SetLevelCleared(level, false);
        End(stageId, level);
    }
}
