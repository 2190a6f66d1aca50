using Scenes.Game;

namespace Tests.Game;

/// <summary>Which event runs, and what of the others is forgotten.</summary>
public sealed class EventWorldTests() : GameTest(true, true)
{
    private static ProjectManager.DimensionModule Worlds => ProjectManager.I.Dimension;

    [Fact]
    public void The_running_event_keeps_what_was_won_and_the_others_begin_anew_at_each_start()
    {
        // Each month another one; the first day of tests lies in the lantern fair's.
        Assert.Equal((10000, "LanternFair"), (Worlds.ActiveEventIndex, Worlds.ActiveEventDimension!.Id));
        Assert.True(StellanManager.I.Quest.TryGetValue("LanternFairStart", out _));
        foreach (string id in new[] { "LanternFairStage", "FrostFairStage", "MoonGardenStage" }) Win(id);
        Restart();
        Assert.Equal([0, -1, 0], new[] { "LanternFairStage", "FrostFairStage", "MoonGardenStage" }.Select(static id => Stage(id).LevelCleared));
    }

    [Fact]
    public void Another_event_can_be_looked_at_with_its_quests()
    {
        var heard = Hear<ConsoleDimensionOverride>();
        Worlds.SetDimensionOverride(500);
        Worlds.SetDimensionOverride(12345);
        Assert.Equal((10000, 0), (Worlds.ActiveEventIndex, heard.Count));
        Worlds.SetDimensionOverride(10100);
        Worlds.SetDimensionOverride(10100);
        Assert.Equal((10100, 1), (Worlds.ActiveEventIndex, heard.Count));
        Assert.Equal((false, true), (StellanManager.I.Quest.TryGetValue("LanternFairStart", out _), StellanManager.I.Quest.TryGetValue("FrostFairStart", out _)));
        Worlds.SetDimensionOverride(-5);
        Assert.Equal((10000, -1), (Worlds.ActiveEventIndex, heard[^1].dimensionIndex));
        Assert.True(StellanManager.I.Quest.TryGetValue("LanternFairStart", out _));
    }

    private static void Win(string stageId)
    {
        Stage(stageId).SetLevelCleared(0, false);
        Stage(stageId).SetLevelLock(1);
    }
}
