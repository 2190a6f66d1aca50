using Scenes.Game;
using Tests.Start;

namespace Tests.Guides;

/// <summary>Whoever is new sees one thing after the other.</summary>
public sealed class GrowingHomeTests : GameTest
{
    private static readonly string[] Things = ["Strip/LevelUp", "Strip/Blessings", "Strip/Talk", "Strip/Trials"];

    protected override bool HasGoals => true;

    private static string Seen => string.Join(" ", Things.Where(static name => World.Find(name) != null).Select(static name => name.Split('/')[1]));

    [Fact]
    public void Home_grows_with_the_goals_and_only_the_next_closed_lane_tells_what_opens_it()
    {
        Play();
        Run(2);
        Assert.Equal("Talk", Seen);
        Assert.Equal([false, true, false, false], Conditions());
        foreach (var (goal, things) in new[] { ("OldMossback", "Talk"), ("SecondRoad", "LevelUp Talk"), ("DeeperIn", "LevelUp Blessings Talk"), ("NoCeiling", "LevelUp Blessings Talk Trials") })
        {
            ProjectManager.I.Guide.GoTo(SettingHub.I.Guide[goal]);
            Run(0.2);
            Assert.Equal((goal, things), (goal, Seen));
        }
        Slot("Lane1").SetIsUnlocked(true);
        Run(0.2);
        Assert.Equal([false, false, true, false], Conditions());

        static IEnumerable<bool> Conditions() => UIToursWindow.I!.Cards.Select(static c => c.condition.IsActive);
    }
}
