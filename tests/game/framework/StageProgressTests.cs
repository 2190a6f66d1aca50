/*
 * Checks how the stage module picks the index where the map opens, remembers visited worlds,
 * raises badges and refills keys. The tests change stages, slots and currencies, then read the
 * outcome from the module or from the messages it sends. Some of them replace entries in the
 * shared settings; the fields hold the earlier values and Dispose puts them back. The badge and
 * fee tests make their changes between Module.Initialize and Module.Deinitialize.
 */
namespace Tests.Screens;

public sealed class StageProgressTests : Tests.Game.PlaygroundTest
{
    private static ProjectManager.GameStageModule Module => ProjectManager.I.GameStage;

    private static GameStageSettings Settings => SettingHub.I.GameStage;

    // The settings are restored afterwards, because all tests share them.
    private readonly GameStageDefinition?[] _stages = Settings.gameStages;
    /// <summary>
    /// Field initializers run before the base constructor, so these values are read before a test
    /// can touch them. The stage array above is held by reference, so a test must assign a new
    /// array: a write into the old one would survive the restoring.
    /// </summary>
    private readonly GameStageDefinition? _entrance = Settings.dimensionGameStage, _sanctum = Settings.sanctum, _hall = Settings.hall;
    private readonly int _feeLimit = Settings.sectorFeeLimit;

    protected override void Dispose(bool disposing)
    {
        (Settings.gameStages, Settings.dimensionGameStage, Settings.sanctum, Settings.hall, Settings.sectorFeeLimit) = (_stages, _entrance, _sanctum, _hall, _feeLimit);
        base.Dispose(disposing);
    }

    [Fact]
    public void The_map_opens_at_the_first_stage_that_is_neither_cleared_nor_played()
    {
        Assert.Equal(0, Module.GetFrontierIndex());
        Slot("Lane0").SetStageLevel(Stage("WhisperMeadow").Definition.GetLevel(0));
        // The next one is still closed.
        Assert.Equal(0, Module.GetFrontierIndex());
        Stage("GlimmerHollow").SetIsUnlocked(true);
        Assert.Equal(1, Module.GetFrontierIndex());
        // Indexes 1 and 2 drop out once they are cleared up to LevelLimit, and Lane0 was given
        // index 0, so the newly opened index 3 is the first one left.
        foreach (string id in new[] { "GlimmerHollow", "HushedPass" }) Stage(id).SetLevelCleared(Stage(id).Definition.LevelLimit, false);
        Stage("AmberOrchard").SetIsUnlocked(true);
        Assert.Equal(3, Module.GetFrontierIndex());

        // The next world begins behind the places that this one leaves free.
        Slot("Lane1").SetStageLevel(Stage("AmberOrchard").Definition.GetLevel(0));
        Stage("LanternWood").SetIsUnlocked(true);
        Stage("OverseerStage").SetLevelCleared(0, false);
        Assert.Equal(100, Module.GetFrontierIndex());

        // The second world stays closed until its entrance was won.
        Settings.gameStages = [.. Enumerable.Repeat(Stage("HushedPass").Definition, 150), Stage("AmberOrchard").Definition];
        // Of these 151 stages, 150 are the cleared HushedPass and the last is AmberOrchard, which
        // Lane1 was given. No fresh stage remains, so the result is the last index within reach:
        // 99 without an entrance, 150 once the cleared GlimmerHollow is the entrance.
        Settings.dimensionGameStage = null;
        Assert.Equal(99, Module.GetFrontierIndex());
        Settings.dimensionGameStage = Stage("GlimmerHollow").Definition;
        Assert.Equal(150, Module.GetFrontierIndex());
        Settings.gameStages = [];
        Assert.Equal(0, Module.GetFrontierIndex());
    }

    [Fact]
    public void Worlds_that_were_seen_are_remembered()
    {
        var heard = Hear<GameStageDimensionChangeComplete>();
        // The repeated 1 is not announced, so five calls give four messages. Among the indexes 0
        // to 5, those set here (1, 3 and 4) read as seen, and 0 does not count as seen by default.
        foreach (int index in new[] { 3, 1, 1, 10100, 4 }) Module.SetDimensionIndex(index);
        Assert.Equal([3, 1, 10100, 4], heard.Select(static m => m.dimensionIndex));
        Assert.Equal([false, true, false, true, true, false], Enumerable.Range(0, 6).Select(static i => Module.GetDimensionState(i)));
    }

    [Fact]
    public void A_badge_tells_that_a_special_place_can_be_paid()
    {
        Module.Initialize();
        int changes = 0;
        Module.onPropertyChanged += () => changes++;
        var key = Hold("SanctumKey", 0);
        // Without a key, clearing a level raises neither the badge nor a change, which is why the
        // count is exactly 1 after the key arrives.
        Stage("SanctumStage").SetLevelCleared(0, false);
        Assert.False(Module.HasSanctumAlert);
        key.AddAmount(1);
        Assert.Equal((true, 1, true), (Module.HasSanctumAlert, changes, ((Property<bool>)Module.Context["HasSanctumAlert"]!).Value));
        key.AddAmount(-1);
        Stage("SanctumStage").SetLevelCleared(1, false);
        Assert.False(Module.HasSanctumAlert);

        // All other places keep their badge until the player has looked at them.
        (Settings.hall, Settings.sanctum) = (Settings.sanctum, null);
        // The sanctum's definition now serves as the hall. Spending the key and clearing another
        // level put out the sanctum badge above, but here the badge stays lit until
        // ToggleSectorAlert switches it off.
        key.AddAmount(1);
        Stage("SanctumStage").SetLevelCleared(2, false);
        key.AddAmount(-1);
        Stage("SanctumStage").SetLevelCleared(3, false);
        Assert.True(Module.HasHallAlert);
        Module.ToggleSectorAlert(SectorType.Hall, false);
        Assert.False(Module.HasHallAlert);
        Module.ToggleSectorAlert(SectorType.Tower, true);
        Assert.Distinct(
        [
            Module.SanctumAdvertisementKey, Module.Sanctum2AdvertisementKey, Module.HallAdvertisementKey, Module.Hall2AdvertisementKey,
            Module.MineAdvertisementKey, Module.GoldAdvertisementKey,
        ]);
        Module.Deinitialize();
    }

    /// <summary>
    /// The result is the larger of balance and limit: with a limit of 5, a balance of 2 is filled
    /// up to 5, while 7 stays 7.
    /// </summary>
    [Theory]
    [InlineData(2, 5)]
    [InlineData(7, 7)]
    public void Fees_come_back_every_day_and_never_fall(int before, int after)
    {
        Module.Initialize();
        Settings.sectorFeeLimit = 5;
        var key = Hold("SanctumKey", before);
        Stage("SanctumStage").SetLevelCleared(0, false);
        PingSystem.Ping(null, new TimerRefreshEvent(3, 72));
        Assert.Equal(before, key.Amount);
        PingSystem.Ping(null, new TimerDayChangedEvent(1));
        Assert.Equal(after, key.Amount);
        // Going back to the starting balance lets the refresh event with -1 prove its own refill,
        // apart from the one that the day change made.
        key.SetAmount(before);
        PingSystem.Ping(null, new TimerRefreshEvent(-1, -1));
        Assert.Equal(after, key.Amount);
        Module.Deinitialize();
    }
}
