/*
 * Lets a tester end the running game mode of a stage or overwrite its lock, levels and counters.
 * The public steps check the range first and then call a private helper, which assigns the values
 * without any check. Each helper changes the state before it pings, so listeners read the new
 * values, and ends with the event for changed save data.
 */
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Test actions that change a stage at run time.</summary>
public sealed partial class GameStage
{
    internal void TestClear() => FindMode()?.SetVictory();

    internal void TestDefeat() => FindMode()?.SetDefeat();

    internal void TestTimeOut() => FindMode()?.SetTimeOut();

    internal void TestAllClear()
    {
        SetIsUnlocked(true);
        // Passes the limit as cleared too, so the last level itself counts as cleared. The single
        // steps below keep cleared one under the level.
        TestSetLevel(Definition.LevelLimit, Definition.LevelLimit);
    }

    internal void TestToggleLock() => SetIsUnlocked(!IsUnlocked);

    internal void TestToggleConquer() => SetIsConquered(!IsConquered);

    internal void TestAddLevel()
    {
        // LevelLock is the highest index that can be reached: with a lock of 5, index 4 moves to 5
        // with 4 cleared, and index 5 stays.
        if (LevelIndex < LevelLock) TestSetLevel(LevelIndex + 1, LevelIndex);
    }

    internal void TestRemoveLevel()
    {
        // Level 3 becomes 2 with 1 cleared. Level 1 becomes 0 with -1 cleared, which means that no
        // level is cleared.
        if (LevelIndex >= 1) TestSetLevel(LevelIndex - 1, LevelIndex - 2);
    }

    internal void TestResetLevel() => TestSetLevel(0, -1);

    internal void TestAddLevelLock()
    {
        if (LevelLock < Definition.LevelLimit) TestSetLevelLock(LevelLock + 1);
    }

    internal void TestRemoveLevelLock()
    {
        // Together with the check in TestAddLevelLock this keeps the steps between 0 and the
        // definition's LevelLimit.
        if (LevelLock >= 1) TestSetLevelLock(LevelLock - 1);
    }

    internal void TestResetLevelLock() => TestSetLevelLock(Definition.levelLock);

    internal void TestAddClearCount() => TestChangeClearCount(1);

    internal void TestRemoveClearCount()
    {
        if (ClearCount >= 1) TestChangeClearCount(-1);
    }

    internal void TestResetClearCount() => ResetClearCount();

    internal void TestAddDefeatCount() => TestChangeDefeatCount(1);

    internal void TestRemoveDefeatCount()
    {
        if (DefeatCount >= 1) TestChangeDefeatCount(-1);
    }

    internal void TestResetDefeatCount() => ResetDefeatCount();

    /// <summary>
    /// Returns null for a locked stage or one without a slot, and the callers then do nothing.
    /// </summary>
    private GameMode? FindMode() => IsUnlocked ? Slot?.Manager : null;

    private void TestSetLevel(int level, int cleared)
    {
        // The maximum follows the level downwards as well, so a removed level no longer counts as
        // reached.
        LevelIndex = LevelMax = level;
        LevelCleared = cleared;
        PingSystem.Ping(this, new GameStageLevelChangedEvent(Id, level));
        PingSystem.Ping(this, new GameStageLevelMaxChangedEvent(Id, level));
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }

    private void TestSetLevelLock(int level)
    {
        LevelLock = level;
        PingSystem.Ping(this, new GameStageLevelLockChangedEvent(Id, level));
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }

    private void TestChangeClearCount(int amount)
    {
        // A negative amount lowers both counters; the event carries it along with the new counts.
        ClearCount += amount;
        TotalClearCount += amount;
        PingSystem.Ping(this, new GameStageClearCountAddedEvent(Id, amount, ClearCount, TotalClearCount));
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }

    private void TestChangeDefeatCount(int amount)
    {
        DefeatCount += amount;
        TotalDefeatCount += amount;
        PingSystem.Ping(this, new GameStageDefeatCountAddedEvent(Id, amount, DefeatCount, TotalDefeatCount));
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }
}
