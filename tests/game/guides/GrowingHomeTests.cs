using Scenes.Game;
using Tests.Start;

namespace Tests.Guides;

/// <summary>Checks that the parts of home appear one after the other for a new player.</summary>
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

    /// <summary>A note tells the player about the new feature.</summary>
    [Fact]
    public void Automatic_bosses_stand_at_home_as_soon_as_they_are_open()
    {
        Play();
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["DeeperIn"]);
        Hold("AccountLevel", 9);
        Run(0.2);
        Assert.Equal("LevelUp Blessings Talk Trials", Seen);
    }

    [Theory]
    [InlineData(540, 960)]
    [InlineData(1600, 900)]
    public void A_lanes_page_is_as_high_as_what_it_holds(int width, int height)
    {
        Application.ScreenSize = new(width, height);
        Play();
        var heights = new List<float>();
        foreach (string goal in new[] { "SteadyHands", "OldMossback", "DeeperIn", "HomeFires" })
        {
            ProjectManager.I.Guide.GoTo(SettingHub.I.Guide[goal]);
            SettingHub.I.UI.OpenTourDetailPopup(Slot("Lane0"), UITourDetailDisplay.Layout.HidePartySelectButton);
            Run(0.5);
            var window = World.Find("TourDetail/Window")!;
            var page = Sight.PixelsOf(window);
            var things = window.AllBelow<Graphic>(false).Where(g => g.Owner != window && g is Label or Button && Sight.IsSeen(g.Owner)).Select(static g => Sight.PixelsOf(g.Owner)).ToList();
            float free = page.Bottom - things.Max(static t => t.Bottom);
            Assert.True(free >= 0 && free < page.Height * 0.12f, $"{goal}: {free} of {page.Height} are free below");
            heights.Add(page.Height);
            World.Find<UITourDetailDisplay>()!.OnExitClick();
            Run(0.5);
        }
        Assert.Equal(heights.Order(), heights);
    }
}
