/*
 * Plays expeditions through their pages, or feeds damaged saves to the game, and then checks the
 * state of Module and the objects in World. Tests that play call Play, OpenLobby, Pack and SetOut
 * in this order, because each step needs the page or the roster that the step before has produced.
 * Tests of saves upload a JSON text first and open the lobby afterwards, since the run is fetched
 * when the lobby opens. Chosen rooms are put behind the doors with SetNextRooms and its variants
 * instead of playing many floors. Settings are shared, so a test that changes them has to put them
 * back.
 */
using Scenes.Game;
using Services;
using Tests.Start;

namespace Tests.Expedition;

/// <summary>Tests what the rooms contain, how a run is saved, and that rooms leave nothing in memory.</summary>
public sealed class ExpeditionRoomTests : ExpeditionTest
{
    /// <summary>
    /// One visit goes ahead of the count, so that whatever is created once and kept is already
    /// there. A leak of one object per visit would add 50, more than the 20 allowed, and one
    /// forgotten listener per visit would exceed the 4.
    /// </summary>
    [Fact]
    public void Room_after_room_leaves_no_object_and_no_listener_behind()
    {
        Play();
        OpenLobby();
        Pack(199);
        SetOut();
        Visit();
        var before = (Objects: World.ObjectCount, Listeners: EventSystem.Instance.SubscriptionCount);
        for (int i = 0; i < 50; i++) Visit();
        Assert.InRange(World.ObjectCount, 0, before.Objects + 20);
        Assert.InRange(EventSystem.Instance.SubscriptionCount, 0, before.Listeners + 4);

        static void Visit()
        {
            // Wounds would otherwise add up over 51 visits until a battle is lost and the wait for
            // floor 1 fails.
            foreach (var hero in Module.Roster!) hero!.SetHealthToMax();
            // Reaching floor 1 further down proves a victory only because the visit starts on
            // floor 0.
            Module.SetNextRoomsBattleOnly(0);
            Run(0.5);
            World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
            Fight();
            Until(static () => Module.FloorIndex == 1, 120);
            Run(2);
            Popup<UIRoguelikeBattlePopup>().OnCloseClick();
            Until(static () => World.Find<UIRoguelikeBattlePopup>() == null);
            var rest = RoguelikeRoomSaveData.CreateRestorationRoom(-1);
            Module.SetNextRooms(0, [rest]);
            rest.Select();
            UntilOpen<UIRoguelikeRestPopup>();
            Run(2);
            Popup<UIRoguelikeRestPopup>().OnExitClick();
            // The curtain has to be gone as well, or its objects would be counted after the last
            // visit.
            Until(static () => World.Find<UIRoguelikeRestPopup>() == null && World.Find<UIRoguelikeCurtainDisplay>() == null);
            // The number of doors is random.
            Module.SetNextRoomsVictoryOnly(0);
            Run(1);
        }
    }

    [Fact]
    public void The_camp_says_where_the_run_began_and_a_rooms_page_how_many_levels_the_party_has()
    {
        Play();
        // With a highest floor of 10 the run starts 6 floors lower, at index 4, which the camp
        // shows as floor 5 because it counts from one. The same distance leads from 59 to 53.
        Module.FloorMax = 10;
        OpenLobby();
        Pack(50);
        SetOut();
        Assert.Equal(Localization.Get("Expedition.StartFloor", 5), World.Find("Floor/From")!.Get<Label>()!.Text);

        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        UntilOpen<UIRoguelikeBattlePopup>();
        Run(1);
        Popup<UIRoguelikeBattlePopup>().Owner.GetBelow<UIRoguelikeBattlePopupParty>()!.AutoFillClick();
        Run(0.2);
        // Pack(50) passes level 50, but the page counts 51 for each hero, so a full party of four
        // has 204.
        Assert.Equal($"{4 * 51}", World.Find("Levels/Value")!.Get<Label>()!.Text);
    }

    /// <summary>The expedition's pages can't be closed for a place that lies below them.</summary>
    [Fact]
    public void No_link_leads_to_a_place_behind_the_expedition()
    {
        Play();
        OpenLobby();
        Pack(50);
        SetOut();
        Run(1);
        Tap("Bar/Account");
        Run(0.5);
        Popup<UIAccountPopup>().OpenBattlepassDisplay();
        Run(0.5);
        // The half second before gives the page time to open, so its absence means that the link
        // was ignored.
        Assert.Null(World.Find<UIBattlepassDisplay>());
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/OpenWindow?Shrine");
        Run(0.5);
        Assert.Null(World.Find<UIShrineWindow>());
    }

    /// <summary>
    /// The text holds a hero and a currency that the game doesn't know, numbers that are far too
    /// high and a surplus field. Loading has to get past them and keep what is still valid, here
    /// Bram and the 3 runes.
    /// </summary>
    [Fact]
    public void A_run_of_an_older_version_is_fitted_to_the_game_of_today()
    {
        Play();
        GameScene.Own("Bram");
        _ = GameServices.Backend.Tables.UploadCloudSave(Settings.tableName, """
            {"fi":99,"fs":120,"lr":{"t":9},"nr":[{"t":0,"fi":99,"vi":"Gone","li":99}],"c0":[{"id":"Nobody","hn":1},{"id":"Bram","hn":0.5}],
            "c1":[{"id":"Bram","hn":0.5},{"id":"Nobody","hn":1}],"rw":[{"id":"OldCoin","amount":9},{"id":"Rune","amount":3}],"gone":5}
            """).SendNow();
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Answer(true);
        PassOverlay();
        UntilOpen<UIRoguelikeStationPopup>();
        Run(1);
        // The unknown hero leaves a free place behind, so Bram stays at index 1 and doesn't move
        // up to 0. The lists are filled up to 4 party places and 12 roster places.
        Assert.Equal(("Bram", 1, 4, 12), (string.Concat(Module.Party!.Select(static c => c?.id)), Module.GetCharacterPartyIndex("Bram"), Module.Party!.Count, Module.Roster!.Count));
        Module.LastRoom?.Deinitialize();
        Module.SetNextRoomsAfterVictory();
        // The saved 99 has been brought down to a floor where one victory ends the run. That sets
        // the record to 59 and pays the 3 runes in full.
        var last = Assert.Single(Module.NextRooms!);
        int runes = Amount("Rune");
        last.Select();
        UntilOpen<UIRoguelikeResultPopup>();
        Assert.Equal((RoguelikeRoomType.Victory, 59, runes + 3), (last.t, Module.FloorMax, Amount("Rune")));
    }

    /// <summary>
    /// The first text has fi -3 and goes on at floor 0. The second stays at 2 although its room
    /// says -5, and the room has to follow the run. The third has fi 50 with fs 3 and goes back to
    /// 10; it also names Bram twice, who may take only one roster place.
    /// </summary>
    [Theory]
    [InlineData("""{"fi":-3,"nr":[{"vi":"NightMarket"}],"c0":[{"id":"Bram","hn":1}],"c1":[{"id":"Bram","hn":1}]}""", 0)]
    [InlineData("""{"fi":2,"fs":1,"nr":[{"t":1,"fi":-5,"hc":1,"hf":1}],"c1":[{"id":"Bram","hn":1}]}""", 2)]
    [InlineData("""{"fi":50,"fs":3,"c1":[{"id":"Bram","hn":1},{"id":"Bram","hn":1}]}""", 10)]
    public void A_run_whose_floors_were_damaged_goes_on_at_the_nearest_one(string text, int floor)
    {
        Play();
        GameScene.Own("Bram");
        _ = GameServices.Backend.Tables.UploadCloudSave(Settings.tableName, text).SendNow();
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Answer(true);
        PassOverlay();
        UntilOpen<UIRoguelikeStationPopup>();
        Assert.Equal(floor, Module.FloorIndex);
        Assert.InRange(Module.FloorStart, 0, floor);
        Assert.All(Module.NextRooms!, r => Assert.Equal(floor, r.fi));
        Assert.Single(Module.Roster!, static c => c.IsTaken());
    }

    /// <summary>The highest floor never decreases, and it is uploaded to the ranking.</summary>
    [Theory]
    [InlineData("""{"fi":2000000000}""")]
    [InlineData("""{"fi":50,"fs":3}""")]
    public void A_run_on_a_floor_that_it_cant_have_reached_sets_no_record_when_it_is_given_up(string text)
    {
        Play();
        _ = GameServices.Backend.Tables.UploadCloudSave(Settings.tableName, text).SendNow();
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Answer(false);
        Run(1);
        // The second text would go on at floor 10 if the answer were yes, yet giving it up must
        // not record even that. The record stays at 0.
        Assert.Equal((true, 0), (Module.IsEnded, Module.FloorMax));
    }

    [Theory]
    [InlineData(int.MinValue, 0)]
    [InlineData(int.MaxValue, 59)]
    public void A_damaged_highest_floor_counts_as_the_nearest_one(int saved, int floor)
    {
        Play();
        // The value goes straight into the storage, past the FloorMax property, so the limit must
        // hold when it is read. From 59 the next run starts at 53; from 0 the subtraction would
        // give a negative floor, which is cut off at 0.
        Module.Storage.SetItemInt(Module.Id, "FloorMax", saved);
        Assert.Equal((floor, Math.Max(0, floor - Settings.floorRollbackAmount)), (Module.FloorMax, Module.NextFloorStart));
    }

    [Fact]
    public void A_run_with_gaps_in_its_lists_goes_on_and_takes_nothing_away()
    {
        // Nulls stand among the rooms, the heroes and the rewards. The reward of -9 would turn the
        // 20 marks into 11 if it were paid.
        const string Text = """{"fi":2,"nr":[null,{"fi":2,"li":2,"vi":"NightMarket","rw":[null]}],"c0":[null],"c1":[{"id":"Bram","hn":1}],"rw":[null,{"id":"Rune","amount":3},{"id":"TrailMark","amount":-9}]}""";
        Play();
        Hold("TrailMark", 20);
        GameScene.Own("Bram");
        _ = GameServices.Backend.Tables.UploadCloudSave(Settings.tableName, Text).SendNow();
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Answer(true);
        PassOverlay();
        UntilOpen<UIRoguelikeStationPopup>();
        Until(static () => World.FindAll<UIRoguelikeStationPopupDeckItem>().Count > 0);
        int runes = Amount("Rune");
        // A victory room leads straight to the payment, so nothing won in a battle mixes with the
        // saved rewards.
        Module.SetNextRoomsVictoryOnly(2);
        Run(1);
        Module.NextRooms![0].Select();
        UntilOpen<UIRoguelikeResultPopup>();
        Assert.Equal((runes + 3, 20), (Amount("Rune"), Amount("TrailMark")));
    }

    [Fact]
    public void An_interrupted_run_waits_while_its_question_has_no_answer()
    {
        Play();
        GameScene.Own("Bram");
        _ = GameServices.Backend.Tables.UploadCloudSave(Settings.tableName, """{"fi":5,"fs":3,"nr":[{"t":0,"fi":5}],"c0":[{"id":"Bram","hn":1}],"c1":[{"id":"Bram","hn":1}]}""").SendNow();
        // The back key, the close button and a tap on the backdrop are no answers. Each has to
        // close the question together with the lobby and leave the run at floor 5, so that the
        // next round of the loop can be asked again.
        foreach (Action close in (Action[])[static () => Popup<UIConfirmPopup>().Escape(), static () => Tap("ConfirmPopup/Window/Close"), static () => Tap("ConfirmPopup/Backdrop")])
        {
            OpenLobby();
            close();
            Until(static () => World.Find<UIConfirmPopup>() == null && !UIRoguelikeLobbyDisplay.IsValid);
            Assert.Equal((false, 5), (Module.IsEnded, Module.FloorIndex));
        }
    }

    [Fact]
    public void The_lobby_opens_without_a_run_or_with_a_damaged_one_but_not_without_an_answer()
    {
        Play();
        // Only the next download fails. As long as the server hasn't answered, it is unknown
        // whether a run is waiting, so the lobby must not open.
        Faults.FailNext(Download, "503", "ServiceUnavailable");
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Run(2);
        Assert.False(UIRoguelikeLobbyDisplay.IsValid);
        _ = GameServices.Backend.Tables.UploadCloudSave(Settings.tableName, "{\"fi\":\"high\"").SendNow();
        // It had ended, but its payment wasn't saved any more.
        Module.Storage.SetItemString(Module.Id, "Due", "3 9 Escape Rune:4");
        // A text that can't be parsed counts as an ended run, unlike the failed download above, so
        // the lobby opens.
        OpenLobby();
        Assert.Equal((true, false), (Module.IsEnded, Module.IsOut));
    }

    [Fact]
    public void A_rest_heals_as_many_as_it_says()
    {
        Play();
        OpenLobby();
        Pack(0);
        SetOut();
        foreach (var (place, health) in new[] { (0, 0.2f), (1, 0.9f), (2, 0.5f) }) Module.Roster![place]!.SetHealthPercent(health);
        var rest = RoguelikeRoomSaveData.CreateRestorationRoom(0);
        (rest.hc, rest.hf) = (2, 1);
        Module.SetNextRooms(0, [rest]);
        rest.Select();
        UntilOpen<UIRoguelikeRestPopup>();
        // With hc 2 and hf 1, two of the three wounded reach full health, those with 0.9 and 0.5,
        // while 0.2 stays as it was.
        Assert.Equal([0.2f, 1, 1], Module.Roster!.Take(3).Select(static c => c!.GetHealthPercent()));
    }

    [Fact]
    public void Finds_grow_with_the_floor_and_no_two_rules_of_one_group_meet()
    {
        Play();
        Assert.True(Marks(50) > Marks(0));
        // Rooms are drawn at random, so 200 of them are searched for one with two modifiers of the
        // same group. A group may also have none in a room.
        foreach (var room in Rooms(59))
            Assert.All(room.GetVariation()!.modifierGroups, g => Assert.InRange(g.modifiers.Count(m => room.md.Contains(m.Id)), 0, 1));

        static List<RoguelikeRoomSaveData> Rooms(int floor) => [.. Enumerable.Range(0, 200).Select(_ => RoguelikeRoomSaveData.CreateBattleRoom(floor))];
        // First throws if none of the 200 rooms has a TrailMark reward, so the comparison can't
        // pass without one.
        static int Marks(int floor) => Rooms(floor).SelectMany(static r => r.rw).First(static r => r.id == "TrailMark").amount;
    }

    /// <summary>
    /// Walks 10000 random runs through the module alone, without pages or battles, to meet rare
    /// combinations of start floor, doors and wounds.
    /// </summary>
    [Fact]
    public void No_run_leaves_its_tables_whatever_is_drawn()
    {
        Play();
        (Settings.uploadSaveDataOnSetLastRoom, Settings.uploadSaveDataOnSetNextRooms) = (false, false);
        // Uploading is switched on again even if an assertion fails, because later tests use the
        // same Settings and depend on stored runs.
        try
        {
            for (int i = 0; i < 12; i++) Module.SetCharacterRoster(i, new RoguelikeCharacterSaveData($"Hero{i}"));
            int last = Settings.stage!.LevelLimit, mostFloors = Settings.progressTables.Length - 1;
            for (int run = 0; run < 10000; run++)
            {
                foreach (var hero in Module.Roster!) hero!.SetHealthToMax();
                int start = Chance.Int(0, last);
                Module.FloorStart = start;
                Module.SetNextRoomsBattleOnly(start);
                while (Module.NextRooms![0].t != RoguelikeRoomType.Victory)
                {
                    Assert.All(Module.NextRooms, static r => Assert.True(r.t.IsSelectable()));
                    // The final floor is excluded, because its only door is Victory and the loop
                    // has ended by then. A run from 0 may climb mostFloors floors; one that starts
                    // near the top is cut short by last.
                    Assert.InRange(Module.FloorIndex, start, Math.Min(last, start + mostFloors) - 1);
                    var room = SimpleCollectionTools.Pick(Module.NextRooms)!;
                    if (room.t == RoguelikeRoomType.Escape) break;
                    // Nobody fights in these rooms, so the run is moved one floor up by hand.
                    if (room.t != RoguelikeRoomType.Battle) Module.SetNextRoomsBattleOnly(room.fi + 1);
                    else
                    {
                        // Multiples of 0.4 give fallen heroes at 0 and wounded ones at 0.4 or 0.8,
                        // so the next doors are drawn for rosters in different states.
                        SimpleCollectionTools.Pick(Module.Roster!)!.SetHealthPercent(Chance.Int(0, 3) * 0.4f);
                        Module.SetNextRoomsAfterVictory();
                    }
                }
                if (Module.NextRooms[0].t == RoguelikeRoomType.Victory) Assert.Equal(Math.Min(last, start + mostFloors), Module.FloorIndex);
            }
        }
        finally
        {
            (Settings.uploadSaveDataOnSetLastRoom, Settings.uploadSaveDataOnSetNextRooms) = (true, true);
        }
    }

    [Fact]
    public void A_stored_run_has_no_gaps_and_reads_back()
    {
        var run = new RoguelikeModuleSaveData { fi = 3, c0 = [null, new RoguelikeCharacterSaveData("Bram")], c1 = [null] };
        // JSON has no number for NaN, so this health has to be written as 0.
        run.c0[1]!.SetHealthPercent(float.NaN);
        string text = run.ToJson();
        // A missing last room is written as a room with default values, just as a null hero
        // becomes one with an empty id.
        const string LastRoom = """{"t":0,"fi":0,"vi":"","li":0,"el":"","md":[],"rw":[],"hc":0,"hf":0,"rc":0}""";
        Assert.StartsWith($$"""{"fi":3,"fs":0,"lr":{{LastRoom}},"nr":[],"c0":[{"id":"","hn":0},{"id":"Bram","hn":0}]""", text);
        Assert.EndsWith("\"rw\":[],\"ended\":false}", text);
        // Comparing the texts covers the part between the two ends checked above, too.
        Assert.Equal(text, RoguelikeModuleSaveData.FromJson(text)!.ToJson());
    }
}
