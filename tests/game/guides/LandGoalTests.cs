/*
 * Moves the guide to chosen goals and checks which lane LaneDestination names as the gainer for a
 * land, and whether it offers a lane a richer land. Each test builds on one running game, so every
 * assertion depends on the moves before it, and their order matters.
 */
using Scenes.Game;
using Tests.Start;

namespace Tests.Guides;

/// <summary>Tests which party is advised to travel, while a goal asks for new levels in a land.</summary>
public sealed class LandGoalTests : GameTest
{
    protected override bool HasGoals => true;

    [Fact]
    public void Nobody_is_advised_to_leave_a_land_that_a_goal_soon_needs_and_somebody_is_to_go_there()
    {
        Play();
        var (pass, orchard) = (Stage("HushedPass"), Stage("AmberOrchard"));
        foreach (var land in new[] { pass, orchard }) land.SetIsUnlocked(true);
        orchard.SetLevelIndex(20);
        foreach (string id in new[] { "Bram", "Lirael", "Aldous", "Odile", "Nyx", "Seren" }) GameScene.Own(id, 150, 5);
        GoTo("AWish");
        // Both lanes get three heroes owned with equal values, so they differ in land and level: 3
        // here against 40 below.
        var poor = GameScene.Send("Lane0", "HushedPass", 3, "Bram", "Lirael", "Aldous");
        var rich = GameScene.Send("Lane1", "WhisperMeadow", 40, "Odile", "Nyx", "Seren");
        Assert.Equal((poor, orchard), (LaneDestination.FindGainer(orchard), LaneDestination.FindRicher(LaneProgress.Of(poor)!)));
        GoTo("LostAndFound");
        // Only the goal has changed since the last check: the poor lane is now kept in the pass,
        // so the orchard's advice falls to the rich one.
        Assert.Equal((rich, null), (LaneDestination.FindGainer(orchard), LaneDestination.FindRicher(LaneProgress.Of(poor)!)));
        // The party has left the land nevertheless. By now, the goal is active, and a party that goes back earns less.
        StageMoves.Take(poor, orchard);
        Assert.Null(LaneDestination.FindGainer(pass));
        GoTo("FreshSnow");
        Assert.Same(rich, LaneDestination.FindGainer(pass));
        // Clearing the pass up to its limit ends the advice, though the goal is the same.
        pass.SetLevelCleared(pass.Definition.LevelLimit, false);
        Assert.Null(LaneDestination.FindGainer(pass));
    }

    [Fact]
    public void Nobody_is_advised_to_leave_a_land_for_one_to_which_free_heroes_go_as_soon_as_a_reward_is_taken()
    {
        Play();
        var orchard = Stage("AmberOrchard");
        orchard.SetIsUnlocked(true);
        // Only Lirael is sent out below. Odile stays free, and the answer after Achieve depends on
        // her.
        foreach (string id in new[] { "Lirael", "Odile" }) GameScene.Own(id, 150, 5);
        var poor = GameScene.Send("Lane0", "WhisperMeadow", 3, "Lirael");
        GoTo("NoCeiling");
        Assert.Same(poor, LaneDestination.FindGainer(orchard));
        ProjectManager.I.Guide.Current!.Achieve();
        Assert.Equal("Lane3", LaneDestination.FindGainer(orchard)?.Id);
        // Those who are left would lose there.
        CharacterFactory.Instance.Instances["Odile"].SetLevel(1);
        Assert.Same(poor, LaneDestination.FindGainer(orchard));
    }

    private static void GoTo(string goal) => ProjectManager.I.Guide.GoTo(SettingHub.I.Guide[goal]);
}
