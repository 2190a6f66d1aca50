using Scenes.Game;
using Tests.Start;

namespace Tests.Screens;

public sealed class MapTests : GameTest
{
    private static UIWorldWindow Map => UIWorldWindow.I!;

    private static int Page => ((IWorld)Map).DimensionIndex;

    [Fact]
    public void It_opens_where_the_player_is_and_does_one_thing_that_others_want()
    {
        Play();
        var done = new List<string>();
        Open();
        Map.launchQueue.Enqueue(() => done.Add("first"));
        Map.launchQueue.Enqueue(() => done.Add("second"));
        Reopen(0);
        Assert.Empty(done);
        Reopen(-1);
        Assert.Equal(["first"], done);
        Reopen(-1);
        Assert.Equal(["first", "second"], done);

        // After ten minutes elsewhere, the map is created anew.
        var former = Map;
        Map.launchQueue.Enqueue(() => done.Add("third"));
        Tap("Buttons/Tours");
        Run(700, frame: 0.25);
        Assert.False(former.Exists);
        Reopen(-1);
        Assert.Equal(["first", "second", "third"], done);
    }

    [Fact]
    public void The_map_turns_to_another_page_even_while_the_last_one_appears()
    {
        Play();
        Reopen(0);
        Map.MoveDimension(1);
        Until(static () => Page == 1);
        Run(0.1);
        Map.MoveDimension(0);
        Run(1);
        Assert.Equal(0, Page);

        // The player leaves just when the new page has been shown.
        Map.MoveDimension(1);
        Until(static () => Page == 1);
        Reopen(0);
        Map.MoveDimension(1);
        Run(1);
        Assert.Equal(1, Page);
    }

    [Fact]
    public void The_menu_shows_where_the_player_has_come_to_and_a_mark_leads_back_to_what_waits_in_the_valley()
    {
        Play();
        foreach (string id in new[] { "WhisperMeadow", "GlimmerHollow", "HushedPass", "AmberOrchard" }) Stage(id).SetLevelCleared(Stage(id).Definition.LevelLimit, false);
        Stage("OverseerStage").SetLevelCleared(0, false);
        Stage("LanternWood").SetIsUnlocked(true);
        ProjectManager.I.Arena.ToggleAlert(true);
        // First, the player is told about these lands.
        for (int i = 0; i < 30; i++, Run(0.5))
            if (ProjectManager.I.UI.HasBufferedCanvas) ProjectManager.I.UI.TargetEscape!.Escape();
        Reopen(1);
        Reopen(0);
        Tap("Buttons/Tours");
        Run(1);
        Tap("Buttons/World");
        Run(1);
        Assert.Equal(1, Page);
        Assert.NotNull(World.Find("Portals/Leave/Mark"));
    }

    [Fact]
    public void An_invasion_is_marked_as_new_until_the_player_has_looked_at_it()
    {
        Play();
        ProjectManager.I.UI.SetShow(UIShowType.Invasion, true);
        ProjectManager.I.GameStage.ToggleInvasionAlert(true);
        Reopen(0);
        Run(1);
        Assert.NotNull(World.Find("News/New/Mark"));
        ProjectManager.I.GameStage.ToggleInvasionAlert(false);
        Run(0.1);
        Assert.Null(World.Find("News/New/Mark"));
    }

    [Fact]
    public void A_place_that_is_won_says_what_it_pays_and_asks_who_stays()
    {
        Play();
        GameScene.Own("Odile", 0, 4);
        Open();
        var mill = NodeFactory.Instance.Instances["MillHill"];
        mill.Unlock();
        mill.Conquer();
        Run(2);
        var news = World.Find<UINewsPopup>()!;
        Assert.Equal(Localization.Get("Map.PlaceWon", Localization.Get(mill.Definition.NameKey)), news.title.Text);
        Assert.EndsWith(Localization.Get("Map.PlaceWon.Body", Localization.Get("Currency.Gold.Name"), "6,000", 10), news.message.Text, StringComparison.Ordinal);
        // This page was used for a party before, and has shown what each hero would add to that party's score.
        Screens.OpenCharacterSelectDisplay(CharacterSelectType.Tour, null, static _ => { }, null);
        Run(1);
        UICharacterSelectDisplay.I!.OnExitClick();
        Run(1);
        news.Go();
        Run(1);
        Assert.NotNull(World.Find("CharacterSelect"));
        // Below each hero, the page shows what the place pays with that hero.
        string promise = World.Find("Item 00/A/Change")!.Get<Label>()!.Text;
        Tap("Item 00/A");
        Run(1);
        Assert.True(mill.HasCharacters && NodeHarvestMonitor.Instance.TryGetNodeReward(mill.Id, out var pay)
            && promise == Localization.Get("Map.GuestBrings", CurrencyFactory.Instance.ToAbbreviatedString(pay![0].ValueFiltered)));
    }

    /// <summary>Checks the map while each place shows everything that it can.</summary>
    [Theory]
    [InlineData(540, 960)]
    [InlineData(1600, 900)]
    [InlineData(3440, 1440)]
    public void No_places_name_lies_on_anothers_in_the_far_lands(int width, int height)
    {
        Play();
        Application.ScreenSize = new System.Numerics.Vector2(width, height);
        foreach (var place in NodeFactory.Instance.Instances.Values)
        {
            place.Unlock();
            place.Conquer();
        }
        Reopen(1);
        Run(1);
        var chips = World.FindAll<NodeContextHolder>().Select(static n => n.Owner.Find("Held/Chip")).OfType<SceneObject>().ToList();
        foreach (var chip in chips) chip.Find("Pay/Text")!.Get<Label>()!.SetKey("Map.Harvest", "408.5K", 10);
        Run(0.1);
        Assert.Equal(6, chips.Count);
        var places = chips.ConvertAll(Sight.PixelsOf);
        Assert.DoesNotContain(places, p => places.Exists(other => other != p && other.Overlaps(p)));
    }

    /// <summary>
    /// The next land lies behind the bridge, on another page of the map. The news leads there, but not before the bridge is open.
    /// </summary>
    [Theory]
    [InlineData(true, "OverseerStage")]
    [InlineData(false, "WhisperMeadow")]
    public void Who_conquers_a_land_from_a_lanes_page_hears_of_it_there(bool isBridgeOpen, string shown)
    {
        Play();
        Stage("OverseerStage").SetIsUnlocked(isBridgeOpen);
        foreach (string land in new[] { "GlimmerHollow", "HushedPass", "AmberOrchard" }) Stage(land).SetIsUnlocked(true);
        SettingHub.I.UI.OpenTourDetailPopup(GameSlotFactory.Instance.Instances["Lane0"], UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        Stage("WhisperMeadow").SetIsConquered(true);
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true }, 2);
        Assert.Equal(Localization.Get("Trial.LandConquered", Localization.Get("GameStage.WhisperMeadow.Name")), Popup<UINewsPopup>().title.Text);
        Assert.Equal(isBridgeOpen, Popup<UINewsPopup>().message.Text.Contains(Localization.Get("GameStage.LanternWood.UnlockCondition"), StringComparison.Ordinal));
        Popup<UINewsPopup>().Go();
        UntilOpen<UIWorldWindow>();
        Run(2);
        AssertShown(shown);
    }

    [Fact]
    public void Who_conquers_a_land_from_the_map_hears_of_it_there_and_once()
    {
        Play();
        Open();
        Stage("WhisperMeadow").SetIsConquered(true);
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true });
        Assert.Equal((Localization.Get("Trial.LandConquered", Localization.Get("GameStage.WhisperMeadow.Name")), Localization.Get("Common.Confirm")),
            (Popup<UINewsPopup>().title.Text, Popup<UINewsPopup>().button.Text));
        Popup<UINewsPopup>().Go();
        Run(1);
        Assert.IsType<UIWorldWindow>(ProjectManager.I.UI.TargetEscape);
        Screens.OpenToursWindow();
        Run(6);
        Assert.Null(World.Find<UINewsPopup>());
    }

    [Fact]
    public void A_land_that_was_conquered_from_home_sends_its_party_on_or_leads_to_what_opens_the_next()
    {
        Play();
        var lands = SettingHub.I.GameStage.gameStages.OfType<GameStageDefinition>().Take(5).Select(static d => Stage(d.Id)).ToList();
        foreach (var land in lands)
        {
            land.SetLevelCleared(land.Definition.LevelLimit, false);
            land.SetIsUnlocked(true);
        }
        Stage("EchoCanyon").SetIsUnlocked(true);
        // The party is strong enough for the canyon.
        string[] party = ["Bram", "Odile", "Lirael", "Aldous"];
        foreach (string id in party) GameScene.Own(id, 150, 5);
        GameScene.Send("Lane0", lands[0].Id, lands[0].Definition.LevelLimit, party);
        Screens.OpenToursWindow();
        var left = lands.Find(static l => !l.HasSlot)!;
        var news = Conquer(lands.Find(static l => l.HasSlot)!);
        Assert.Equal(Localization.Get("Tours.SendOn"), news.button.Text);
        Assert.Contains(Localization.Get("GameStage.EchoCanyon.Name"), news.message.Text, StringComparison.Ordinal);
        Popup<UINewsPopup>().OnExitClick();
        Run(1);
        Conquer(left).Go();
        Run(2);
        AssertShown("EchoCanyon");

        static UINewsPopup Conquer(GameStage land)
        {
            land.SetIsConquered(true);
            string title = Localization.Get("Trial.LandConquered", Localization.Get(land.Definition.GetLevel(0).NameKey));
            Until(() =>
            {
                if (World.Find<UINewsPopup>() is not { IsActive: true } news) return false;
                if (news.title.Text == title) return true;
                news.OnExitClick();
                return false;
            }, 40);
            return Popup<UINewsPopup>();
        }
    }

    /// <summary>Checks that the place is visible, and that the finger points at it until the player touches something.</summary>
    private static void AssertShown(string stage)
    {
        var place = World.FindAll<UIWorldNodeInstantiator>(includeHidden: true).Find(n => n.gameStage?.Id == stage)!.Rect;
        Assert.True(((RectShape)Map.scrollView.Transform).WorldRect.Contains(place.WorldRect.Centre));
        Assert.True(Sight.PixelsOf(World.Find<UIGuideOverlay>()!.fingerRect.Owner).Overlaps(Sight.PixelsOf(place.Owner)));
    }

    [Fact]
    public void The_land_that_opens_the_mountain_is_talked_about_once()
    {
        Play();
        Assert.True(DungeonConquerCountMonitor.Instance.GetDungeonUnlockCondition("CinderCrown", out int lands));
        Win(lands - 2);
        Assert.False(Floor.IsWantedBy(Turn.Talk, Turn.Goal));
        Win(lands - 1);
        Assert.True(Floor.IsWantedBy(Turn.Talk, Turn.Goal));
        while (Floor.IsWantedBy(Turn.Talk, Turn.Goal)) Escape();
        Win(lands - 1);
        Assert.False(Floor.IsWantedBy(Turn.Talk, Turn.Goal));

        static void Win(int level)
        {
            Stage("GuardianStage").SetLevelCleared(level, false);
            PingSystem.Ping(null, new UITrialResultPopupRequested(true, "GuardianStage", level));
            Run(1);
        }

        static void Escape()
        {
            World.Find<UIDialogueOverlay>()?.Escape();
            Run(1);
        }
    }

    [Fact]
    public void A_guardian_is_fought_only_for_a_land_that_is_won_to_its_end()
    {
        Play();
        Stage("GuardianStage").SetIsUnlocked(true);
        var (meadow, hollow) = (Stage("WhisperMeadow"), Stage("GlimmerHollow"));
        Assert.Equal((Localization.Get("GameStage.GuardianStage.UnlockCondition"), 0), Look());
        meadow.SetLevelCleared(meadow.Definition.LevelLimit, false);
        hollow.SetLevelCleared(hollow.Definition.LevelLimit, false);
        Assert.Equal((Localization.Get("Trial.GuardianBefore"), 1), Look());
        meadow.SetIsConquered(true);
        Assert.Equal(0, Look().Fights);

        static (string SecondNeeds, int Fights) Look()
        {
            SettingHub.I.UI.OpenCastlePopup();
            Run(1);
            var rows = World.FindAll<UICastlePopupItem>().OrderBy(static r => r.contentIndex).ToArray();
            var seen = (rows[1].condition.Text, rows.Count(static r => r.unclearedButton.Owner.IsActive));
            World.Find<UICastlePopup>()!.OnExitClick();
            Run(1);
            return seen;
        }
    }

    [Fact]
    public void Nodes_are_made_near_the_view()
    {
        Play();
        Open();
        Assert.NotNull(Node("WhisperMeadow"));
        Assert.Null(Node("AmberOrchard"));
        Map.scrollView!.NormalisedPosition = new(0, 1);
        Run(0.1);
        Assert.NotNull(Node("AmberOrchard"));
    }

    [Fact]
    public void While_a_page_turns_no_other_is_asked_for_and_the_last_wish_to_scroll_waits()
    {
        Play();
        Open();
        Map.MoveDimension(1);
        Map.MoveDimension(7);
        Map.MoveRequest(Place("WhisperMeadow"), UIScrollViewContentSnapper.SnappingType.Instant);
        Map.MoveToFrontier();
        Assert.Equal(0, Page);
        Run(1);
        Assert.Equal(1, Page);
        Assert.Null(World.Find("FirstValleyPage/WhisperMeadow"));
        Assert.Null(World.Find("WorldWindow/Cover"));

        Map.MoveDimension(7);
        Run(1);
        Assert.Equal(1, Page);
        Assert.Null(World.Find("WorldWindow/Cover"));
        Assert.Contains(Lines, static l => l.Message.Contains("no page 7"));

        Map.MoveToArena();
        Run(1);
        Assert.Equal(0, Page);
    }

    [Theory]
    [InlineData("", "", "WhisperMeadow", "WhisperMeadow")]
    [InlineData("WhisperMeadow", "", "GlimmerHollow", "GlimmerHollow")]
    [InlineData("WhisperMeadow", "", "", "WhisperMeadow")]
    [InlineData("WhisperMeadow GlimmerHollow", "HushedPass", "AmberOrchard", "AmberOrchard")]
    public void The_frontier_is_the_first_open_stage_that_is_neither_cleared_nor_played(string cleared, string played, string open, string frontier)
    {
        Play();
        Slot("Lane0").ResetStageLevel();
        foreach (string id in cleared.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Stage(id).SetLevelCleared(Stage(id).Definition.LevelLimit, true);
        if (played.Length > 0) Slot("Lane0").SetStageLevel(Stage(played).Definition.GetLevel(0));
        if (open.Length > 0) Stage(open).SetIsUnlocked(true);
        var map = new ListeningMap();
        var page = Content.Get<SceneObject>("FirstValleyPage").Copy(new SceneObject("Map", null, new RectShape(), map)).Get<UIWorldDimension>()!;
        page.ToFrontier(IWorld.WorldType.World);
        Assert.Equal(frontier, map.Asked!.Owner.Name);
    }

    [Fact]
    public void A_stage_leads_to_its_lane_or_to_the_choice_of_one_and_a_closed_one_says_how_it_opens()
    {
        Play();
        Open();
        Map.SelectStage(Stage("GlimmerHollow"));
        Assert.Contains("Whisper Meadow", string.Join("|", World.Find<UIMessageOverlayItem>()!.Owner.AllBelow<Label>().Select(static l => l.Text)));
        Assert.Null(World.Find<UITourDetailDisplay>());
        Run(3);
        Tap("WhisperMeadow/StageNode");
        World.Find<UITourDetailDisplay>()!.OnExitClick();
        Run(1);
        Stage("GlimmerHollow").SetIsUnlocked(true);
        Tap("GlimmerHollow/StageNode");
        Tap("DungeonDetail/Window/Send");
        Assert.NotNull(World.Find<UIGameSlotSelectDisplay>());
    }

    [Fact]
    public void A_lands_page_follows_whoever_fights_there()
    {
        Play();
        var land = Stage("LanternWood");
        land.SetIsUnlocked(true);
        string first = Look();
        land.SetLevelIndex(30);
        Run(0.1);
        string followed = TextOf<UIDungeonDetailPopup>();
        Assert.NotEqual(first, followed);
        UIDungeonDetailPopup.I!.OnExitClick();
        Run(1);
        Assert.Equal(Look(), followed);

        string Look()
        {
            SettingHub.I.UI.OpenDungeonDetailPopup(land);
            Run(1);
            return TextOf<UIDungeonDetailPopup>();
        }
    }

    /// <summary>Even on the first day, the map shows all portals, including the closed ones.</summary>
    [Fact]
    public void A_portal_leads_to_the_other_world_and_back()
    {
        Play();
        ProjectManager.I.UI.LockAll();
        Open();
        Assert.DoesNotContain(null, new[] { "ToEvent", "ToSpecial", "Portals" }.Select(static p => World.Find($"{p}/Enter/Shut/Closed")));
        Assert.Null(World.Find("Portals/Leave"));
        Tap("Portals/Enter");
        Run(1);
        Assert.Equal(0, Page);

        Stage("LanternWood").SetIsUnlocked(true);
        Run(0.1);
        Tap("Portals/Enter");
        Run(1);
        Assert.Equal((1, null), (Page, World.Find("Portals/Enter")));
        Tap("Portals/Leave");
        Run(1);
        Assert.Equal(0, Page);
    }

    [Fact]
    public void The_way_to_a_fair_is_marked_while_something_can_be_taken_there_and_the_way_is_open()
    {
        Play();
        var locks = ProjectManager.I.UI;
        locks.SetUnlock(UILockType.Store, false);
        Open();
        Assert.Equal((false, false), Marks());
        // A tap on a closed portal says what opens it.
        Tap("ToEvent/Enter/Shut/Closed");
        Assert.Contains(Localization.Get("Map.Locked.Event"), World.Find<UIMessageOverlayItem>()!.Owner.AllBelow<Label>().Select(static l => l.Text));
        locks.SetUnlock(UILockType.Store, true);
        Assert.Equal((true, true), Marks());

        var fair = (EventDimensionData)ProjectManager.I.Dimension.ActiveEventDimension!.spec.data;
        DataHub.Products[fair.gift!]!.Purchase();
        if (fair.stamp.IsConsumable) fair.stamp.Consume();
        Assert.Equal((false, true), Marks());
        Stage(fair.stages[0].Id).SetLevelCleared(0, true);
        Assert.Equal((true, true), Marks());
        StellanManager.I.Quest.CompleteQuests(QuestCategory.Event);
        Assert.Equal((false, true), Marks());

        static (bool Fair, bool Garden) Marks()
        {
            Run(1);
            return (World.Find("ToEvent/Enter/Mark") != null, World.Find("ToSpecial/Enter/Mark") != null);
        }
    }

    [Fact]
    public void An_events_world_begins_anew_and_shows_its_card_once_on_the_world_map()
    {
        Play();
        var stage = Stage("WhisperMeadow");
        stage.SetLevelCleared(7, true);
        new DimensionAsset { spec = { index = 1 } }.Renew();
        Assert.Equal((7, true), (stage.LevelCleared, stage.HasSlot));
        var asset = new DimensionAsset
        {
            Id = "Feast",
            spec = { category = DimensionCategory.Event, index = 10100, data = new EventDimensionData { stages = [stage.Definition], stamp = new StampAsset { Id = "FeastCard" } } },
        };
        asset.Renew();
        Assert.Equal((-1, false, false), (stage.LevelCleared, stage.HasSlot, Slot("Lane0").HasStage));

        var feast = asset.GetAssetInstance();
        feast.Initialize();
        foreach (var (type, index) in new[] { (IWorld.WorldType.GameStageSelect, 10100), (IWorld.WorldType.World, 10000), (IWorld.WorldType.World, 10100), (IWorld.WorldType.World, 10100) })
        {
            PingSystem.Ping(null, new DimensionEnter(new ListeningMap { Type = type }, index));
            Run(0.5);
        }
        feast.Deinitialize();
        // The card has no stamp yet.
        Assert.Single(Lines, static l => l.Message.Contains("[FeastCard] not progressed"));
    }

    private static void Open()
    {
        SettingHub.I.UI.OpenWorldWindow();
        Run(0.3);
    }

    private static void Reopen(int index)
    {
        SettingHub.I.UI.OpenToursWindow();
        Run(0.3);
        SettingHub.I.UI.OpenWorldWindow(index);
        Run(0.3);
    }

    private static RectShape Place(string stage) => (RectShape)World.Find("FirstValleyPage/" + stage)!.Transform;

    private static UIWorldGameStageNode? Node(string stage) => World.Find("FirstValleyPage/" + stage)!.GetBelow<UIWorldGameStageNode>();

    private sealed class ListeningMap : Component, IWorld
    {
        public RectShape? Asked { get; private set; }

        public IWorld.WorldType Type { get; init; } = IWorld.WorldType.World;

        public int DimensionIndex => 0;

        public void MoveRequest(RectShape rect) => Asked = rect;

        public void SelectStage(GameStage gameStage) { }

        public void MoveDimension(int index) { }
    }
}
