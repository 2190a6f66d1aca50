using Scenes.Game;
using Tests.Start;

namespace Tests.Screens;

/// <summary>Tests the places of the far lands: how they open, how they are won from their keepers, and what they pay.</summary>
public sealed class HarvestPlaceTests : GameTest
{
    protected override bool HasGoals => true;

    private static Node Place(string id) => NodeFactory.Instance.Instances[id];

    [Fact]
    public void Eight_levels_call_the_first_keeper_and_each_victory_the_next()
    {
        Play();
        End("OverseerStage", 0);
        Assert.Equal((true, false, false), (Place("MillHill").IsUnlocked, Place("MillHill").IsConquered, Stage("KeeperStage").IsUnlocked));
        var lanes = GameSlotFactory.Instance.Instances.Values.Select(static s => (s.Id, s.StageId, s.StageLevelIndex, s.IsUnlocked)).ToList();
        foreach (string land in new[] { "WhisperMeadow", "GlimmerHollow", "HushedPass" }) End(land, 59);
        Assert.False(Stage("KeeperStage").IsUnlocked);
        End("LanternWood", 29);
        Assert.True(Stage("KeeperStage").IsUnlocked);

        // The way to the keeper isn't marked while the player has no chance of winning.
        Assert.False(NodeContext.HasKeeperInReach());
        foreach (string human in new[] { "Aldous", "Anselm", "Odile", "Tove" })
        {
            var heroes = CharacterFactory.Instance;
            if (!heroes.Instances.ContainsKey(human)) heroes.CreateInstance(heroes.Definitions[human].CreateSaveData(0, 0), out _);
            heroes.Instances[human].SetLevel(180);
            heroes.Instances[human].SetGrade(5);
        }
        Assert.True(NodeContext.HasKeeperInReach());
        // Players who have come this far saw this feature open long ago.
        ProjectManager.I.UI.SetUnlock(UILockType.LimitLevelUp, true);
        SettingHub.I.UI.OpenWorldWindow(0);
        Run(2);
        Assert.NotNull(World.Find("Portals/Enter/Mark"));

        End("KeeperStage", 0);
        Assert.Equal((true, true, true, false), (Place("MillHill").IsUnlocked, Place("MillHill").IsConquered, Place("CiderBarn").IsUnlocked, Place("CiderBarn").IsConquered));
        Assert.Equal(lanes, GameSlotFactory.Instance.Instances.Values.Select(static s => (s.Id, s.StageId, s.StageLevelIndex, s.IsUnlocked)));
    }

    [Fact]
    public void Whoever_was_there_before_the_places_were_finds_them_open()
    {
        Play();
        foreach (string land in new[] { "WhisperMeadow", "GlimmerHollow", "HushedPass" }) Stage(land).SetLevelCleared(59, false);
        Stage("LanternWood").SetLevelCleared(29, false);
        Stage("OverseerStage").SetLevelCleared(0, false);
        Assert.False(Place("MillHill").IsUnlocked);
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal((true, true), (Place("MillHill").IsUnlocked, Stage("KeeperStage").IsUnlocked));
    }

    [Fact]
    public void Whoever_held_all_places_finds_the_keeper_of_a_new_one()
    {
        Play();
        Stage("KeeperStage").SetIsUnlocked(true);
        Stage("KeeperStage").SetLevelLock(3);
        Stage("KeeperStage").SetLevelCleared(3, false);
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal((true, true, 4), (Place("SnowBell").IsConquered, Place("EmberBakery").IsUnlocked, Stage("KeeperStage").LevelLock));
    }

    [Fact]
    public void A_place_pays_every_ten_minutes_and_twice_with_a_hero()
    {
        Play();
        Place("MillHill").Unlock();
        Place("MillHill").Conquer();
        var harvest = NodeHarvestMonitor.Instance;
        Assert.True(harvest.TryGetNodeReward("MillHill", out var alone));
        Place("MillHill").SetCharacter(0, CharacterFactory.Instance.Instances["Bram"]);
        Assert.True(harvest.TryGetNodeReward("MillHill", out var guarded));
        Assert.Equal(("Gold", 2 * alone![0].ValueFiltered), (guarded![0].Currency.Id, guarded[0].ValueFiltered));
        // A mythic hero whose grade was raised once: the grade doubles the amount, and the tier adds three tenths.
        Assert.Equal(230, harvest.CalculateCharacterRewardBonus(GameScene.Own("Isha", grade: 3).Id, 100));
    }

    [Fact]
    public void Nobody_fights_in_a_lane_and_stays_at_a_place()
    {
        Play();
        Place("MillHill").Unlock();
        Place("MillHill").Conquer();
        var hero = GameScene.Own("Odile");
        Place("MillHill").SetCharacter(0, hero);
        string Shown() => (string)((IProperty)DataHub.NodeContexts["MillHill"]!["Harvest"]!).Value!;
        string before = Shown();
        hero.SetGrade(4);
        Assert.NotEqual(before, Shown());

        Slot("Lane0").SetCharacter(1, hero);
        Assert.Equal((false, false), (hero.HasNode, Place("MillHill").HasCharacters));
        // Older saved data can still contain such a combination.
        Place("MillHill").SetCharacter(0, hero);
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal(("Lane0", false), (CharacterFactory.Instance.Instances["Odile"].Slot?.Id, Place("MillHill").HasCharacters));
    }

    [Fact]
    public void Minutes_of_a_place_last_over_a_restart()
    {
        Play();
        Place("MillHill").Unlock();
        Place("MillHill").Conquer();
        Run(45);
        // The harvest doesn't depend on how long the game was closed, nor on the clock.
        foreach (int hours in new[] { 30, -20 })
        {
            Restart(FirstDay.AddHours(hours));
            var harvests = Hear<NodeHarvestedEvent>();
            Play();
            NodeHarvestMonitor.Instance.intervalInSeconds = 60;
            Run(1);
            Assert.Empty(harvests);
            if (hours > 0) continue;
            Run(20);
            Assert.Equal("MillHill", Assert.Single(harvests).NodeId);
        }
    }

    [Fact]
    public void A_finished_land_says_which_one_is_conquered_first()
    {
        Play();
        foreach (string id in new[] { "WhisperMeadow", "GlimmerHollow", "GuardianStage" }) Stage(id).SetIsUnlocked(true);
        Stage("GlimmerHollow").SetLevelCleared(59, false);
        Slot("Lane0").SetStageLevel("GlimmerHollow", 59);
        Run(0.1);
        (bool CanConquer, bool HasLandBefore) Look() => (Flag("HasStageConquerTrial"), Flag("HasLandBefore"));
        Assert.Equal((false, true), Look());
        Screens.OpenTourDetailPopup(Slot("Lane0"), UITourDetailDisplay.Layout.Default);
        Run(1);
        World.Find("Sky/Wait")!.Get<Button>()!.OnClick.Invoke();
        Run(0.1);
        Assert.Equal(Localization.Get("Tours.ConquerFirst", Localization.Get("GameStage.WhisperMeadow.Name")), World.Find<UIMessageOverlayItem>()!.title!.Text);

        Stage("WhisperMeadow").SetLevelCleared(59, false);
        Stage("GuardianStage").SetLevelLock(1);
        End("GuardianStage", 0);
        Assert.True(Stage("WhisperMeadow").IsConquered);
        // A lane sends this message all the time while it fights.
        PingSystem.Ping(null, new GameSlotRuntimeDataChangedEvent("Lane0"));
        Assert.Equal((true, false), Look());
        Assert.True(Flag("HasGuardian"));

        // The guardian's trial stays open, but the lane no longer leads there.
        End("GuardianStage", 1);
        Assert.Equal((true, false), Look());
        Assert.Equal((true, false), (Stage("GlimmerHollow").IsConquered, Flag("HasGuardian")));

        static bool Flag(string key) => (bool)((IProperty)DataHub.GameSlotContexts["Lane0"]![key]!).Value!;
    }

    [Fact]
    public void They_stand_on_the_map_but_not_where_a_lane_is_sent()
    {
        Play();
        Stage("LanternWood").SetIsUnlocked(true);
        Screens.OpenWorldWindow(1);
        Run(1);
        UIWorldWindow.I!.MoveRequest((RectShape)World.Find("FarLandsPage/MillHill")!.Transform, UIScrollViewContentSnapper.SnappingType.Instant);
        Run(1);
        // The pay flies to the purse only from a place that is visible on the map.
        NodeHarvestMonitor.Instance.Harvest("SnowBell");
        Assert.False(Floor.IsWantedBy(Turn.Reward));
        NodeHarvestMonitor.Instance.Harvest("MillHill");
        Assert.True(Floor.IsWantedBy(Turn.Reward));
        Screens.OpenGameStageSelectDisplay(Slot("Lane0"));
        Run(1);
        UIGameStageSelectDisplay.I!.MoveDimension(1);
        Run(1);
        Assert.NotNull(World.Find("GameStageSelect/Map/FarLandsPage/LanternWood"));
        Assert.Null(World.Find("GameStageSelect/Map/FarLandsPage/MillHill"));
    }

    private static void End(string stageId, int level)
    {
        if (Stage(stageId).LevelCleared < level) Stage(stageId).SetLevelCleared(level, false);
        PingSystem.Ping(null, new GameSlotPlayEndedEvent(true, "TrialLane", Stage(stageId).Definition.GetLevel(level), []));
        Run(0.1);
    }
}
