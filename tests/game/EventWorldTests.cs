using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.BackEndTypes;

namespace Tests.Game;

/// <summary>Checks which event is active, and what is deleted of the others.</summary>
public sealed class EventWorldTests() : PlaygroundTest(true, true)
{
    private static ProjectManager.DimensionModule Worlds => ProjectManager.I.Dimension;

    [Fact]
    public void The_running_event_keeps_what_was_won_and_the_others_begin_anew_at_each_start()
    {
        // Each month has another event. The tests begin in the month of the lantern fair.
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

/// <summary>A month ends while the game runs.</summary>
public sealed class EventMonthTests : Start.GameTest
{
    /// <summary>March has 31 days.</summary>
    [Theory]
    [InlineData(24, 0, "Stamps.Tomorrow")]
    [InlineData(29, 3, "Stamps.Tomorrow")]
    [InlineData(31, 1, "Stamps.LastDay")]
    public void A_card_of_the_fair_says_how_far_it_gets_before_the_end_and_a_quest_that_it_comes_too_late(int day, int reach, string next)
    {
        Restart(FirstDay.AddDays(day - FirstDay.Day));
        Play();
        var visits = StellanManager.I.Quest.FindAll(static q => q is { category: QuestCategory.Event, Core: LoginQuest })[0];
        Assert.Equal((reach > 0, reach > 0 ? "Quests.TooLate" : null), (visits.IsClosed, visits.ClosedKey));
        var card = ProjectManager.I.Stamp.Stamps["LanternFairCard"];
        card.OpenPopup();
        Run(1);
        var popup = Popup<UIStampPopup>();
        Assert.Equal(reach > 0 ? Localization.Get("Stamps.Reach", reach, reach) : "", popup.reach.Owner.IsActive ? popup.reach.Text : "");
        card.Consume();
        Run(0.1);
        Assert.Contains(Localization.Get(next), popup.Owner.AllBelow<Label>(false).Select(static l => l.Text));
    }

    [Fact]
    public void A_card_that_is_open_when_the_last_day_begins_promises_no_other_stamp()
    {
        Restart(new DateTimeOffset(2026, 3, 30, 23, 59, 0, TimeSpan.Zero));
        Play();
        ProjectManager.I.Stamp.Stamps["LanternFairCard"].OpenPopup();
        Run(90);
        Assert.Equal((true, false), (Popup<UIStampPopup>().last.ActiveSelf, Popup<UIStampPopup>().next.ActiveSelf));
    }

    [Fact]
    public void The_next_event_comes_once_the_player_is_at_home_and_at_the_latest_at_the_next_start()
    {
        var lastNight = new DateTimeOffset(2026, 3, 31, 23, 58, 0, TimeSpan.Zero);
        Restart(lastNight);
        Play();
        Stage("FrostFairStage").SetLevelCleared(3, false);
        string end = ProjectManager.I.Dimension.ActiveEventDescription;
        SettingHub.I.UI.OpenWorldWindow();
        Run(180);
        // A visit to the arena also loads the title data.
        bool isLoaded = false;
        FablewickTitleDatabase.Instance.LoadTitleData(_ => isLoaded = true);
        Until(() => isLoaded);
        Assert.Equal((10000, 10100), (FablewickTitleDatabase.Instance.GetInt("Event_Active_Index", 0), ProjectManager.I.Dimension.ActiveEventIndex));
        Assert.Equal((end, 3, true), (ProjectManager.I.Dimension.ActiveEventDescription, Stage("FrostFairStage").LevelCleared, Has("FrostFairStart")));

        var heard = Hear<NextEventBegun>();
        SettingHub.I.UI.OpenToursWindow();
        Until(() =>
        {
            if (ProjectManager.I.UI.TargetEscape is { } page and not UIToursWindow) page.Escape();
            return heard.Count > 0;
        });
        Assert.NotEqual(end, ProjectManager.I.Dimension.ActiveEventDescription);
        CheckLanternFair();
        Run(3700, frame: 0.25);
        Assert.Single(heard);

        Restart(lastNight.AddHours(3));
        Play();
        CheckLanternFair();

        static void CheckLanternFair()
        {
            Assert.Equal((10000, -1), (ProjectManager.I.Dimension.ActiveEventIndex, Stage("FrostFairStage").LevelCleared));
            Assert.True(Has("LanternFairStart") && !Has("FrostFairStart"));
            Assert.Equal(1, StellanManager.I.Quest["LanternFairVisit"].Core.CurrentValue);
        }
    }

    [Fact]
    public void Whoever_was_away_for_a_month_finds_the_same_event_as_new()
    {
        var march = new DateTimeOffset(2026, 3, 20, 9, 0, 0, TimeSpan.Zero);
        Restart(march);
        Play();
        Stage("FrostFairStage").SetLevelCleared(30, false);
        Restart(march.AddDays(5));
        Play();
        Assert.Equal((30, true), (Stage("FrostFairStage").LevelCleared, StellanManager.I.Quest["FrostFairBest"].IsAchieved));
        Restart(march.AddMonths(2));
        Play();
        Assert.Equal((10100, -1), (ProjectManager.I.Dimension.ActiveEventIndex, Stage("FrostFairStage").LevelCleared));
        Assert.False(StellanManager.I.Quest["FrostFairStart"].IsAchieved || StellanManager.I.Quest["FrostFairBest"].IsAchieved);
    }

    /// <summary>The banner must show the hero whom the draws bring, and news about the fair must end with it.</summary>
    [Fact]
    public void Each_month_has_a_guest_and_a_fair_of_its_own()
    {
        var guests = new HashSet<string>();
        for (int month = 3; month < 7; month++)
        {
            Restart(new DateTimeOffset(2026, month, 20, 9, 0, 0, TimeSpan.Zero));
            Play();
            string guest = FablewickTitleDatabase.Instance.GetString("PickUp_Normal_Character", "");
            Assert.True(SettingHub.I.Character.TryGetItem(guest, out _) && guests.Add(guest));
            Assert.True(BackEndDropTableManager.Instance.GetDropContextId(DropTableContext.NormalPickUpReward, out string? reward));
            Assert.Equal(guest, BackEndDropTableManager.Instance.PickUp(reward, 1).Contents!.Single().Content);
            Until(static () => ProjectManager.I.ServerEvents.Events.Count > 0);
            Assert.Equal(new DateTime(2026, month + 1, 1), ProjectManager.I.ServerEvents.Events.First(static e => e.Title == "The fair is open").EndDateTime);
        }
    }

    private static bool Has(string questId) => StellanManager.I.Quest.TryGetValue(questId, out _);
}
