using Corvane.Halcyte.GameModes;
using Scenes.Game;
using Services;
using Tests.Start;

namespace Tests.Expedition;

/// <summary>Expeditions as the player meets them, with a server that fails and a game that is killed.</summary>
public sealed class ExpeditionTests : GameTest
{
    private const string Upload = nameof(IBackendTables.UploadCloudSave), Download = nameof(IBackendTables.DownloadCloudSave);

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    private static RoguelikeSettings Settings => SettingHub.I.roguelike;

    private static GameMode? Mode => GameSlotFactory.Instance.Instances[Settings.slot!.Id].Manager;

    private static string Doors => string.Join(' ', Module.NextRooms!.Select(static r => $"{r.t}{r.vi}{r.el}"));

    private static void OpenLobby()
    {
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Until(static () => UIRoguelikeLobbyDisplay.IsValid);
        Run(0.5);
    }

    private static void Pack(int level)
    {
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Take(12)) GameScene.Own(hero.Id).SetLevel(level);
        Tap("Ways/Bench");
        UntilOpen<UIRoguelikeBenchDisplay>();
        Run(0.5);
        Tap("Buttons/Fill");
        Tap("Buttons/Save");
        Run(0.5);
    }

    /// <summary>Each button twice at once.</summary>
    private static void Twice(Action tap)
    {
        tap();
        tap();
    }

    private static void PassOverlay()
    {
        Until(static () => World.Find("GoOn") is { IsActive: true }, 20);
        Tap("GoOn");
        Run(0.6);
    }

    private static void SetOut()
    {
        Twice(UIRoguelikeLobbyDisplay.I!.OnEnterClick);
        PassOverlay();
        UntilOpen<UIRoguelikeStationPopup>();
        Until(static () => World.FindAll<UIRoguelikeStationPopupDeckItem>().Count > 0);
    }

    private static void Answer(bool isYes)
    {
        Until(static () => World.Find<UIConfirmPopup>() != null);
        Run(0.5);
        var question = Popup<UIConfirmPopup>();
        question.Escape();
        Assert.True(question.IsActive, "the back key must not answer");
        if (isYes) question.OnConfirmButtonClick();
        else question.OnCancelButtonClick();
        Until(static () => World.Find<UIConfirmPopup>() == null);
    }

    private static void Fight()
    {
        UntilOpen<UIRoguelikeBattlePopup>();
        Run(1);
        if (!Module.HasCharacterParty()) Popup<UIRoguelikeBattlePopup>().Owner.GetBelow<UIRoguelikeBattlePopupParty>()!.AutoFillClick();
        Run(0.2);
        Twice(Popup<UIRoguelikeBattlePopup>().OnPlayClick);
    }

    [Fact]
    public void A_run_goes_on_after_failures_and_a_restart_and_pays_once()
    {
        Play();
        OpenLobby();
        Pack(199);
        int keys = Amount("ExpeditionKey");
        Assert.Equal(1, keys);
        SetOut();
        Assert.Equal((0, 0, 12), (Amount("ExpeditionKey"), Module.FloorIndex, Module.Roster!.Count(static c => c.IsTaken())));

        Faults.FailNext(Upload, "503", "ServiceUnavailable");
        Twice(World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick);
        Answer(true);
        Fight();
        Until(static () => Module.FloorIndex == 1, 120);
        Run(2);
        // A won room is not won again.
        Popup<UIRoguelikeBattlePopup>().Data.StartBattleRoomRound();
        Assert.Equal(1, Module.FloorIndex);
        var found = Module.Rewards!.ToDictionary(static r => r.id, static r => r.amount);
        Assert.NotEmpty(found);
        Twice(Popup<UIRoguelikeBattlePopup>().OnCloseClick);
        Until(static () => World.Find<UIRoguelikeBattlePopup>() == null);
        Module.Party![0]!.SetHealthPercent(0.25f);
        Module.Store(null);
        Run(1);
        string doors = Doors;

        Restart(FirstDay.AddHours(1));
        Play();
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Answer(true);
        PassOverlay();
        UntilOpen<UIRoguelikeStationPopup>();
        Assert.Equal((1, doors, 0.25f), (Module.FloorIndex, Doors, Module.Party![0]!.GetHealthPercent()));
        Assert.Same(Module.Party[0], Module.Roster![Module.GetCharacterRosterIndex(Module.Party[0]!.id)]);

        var before = found.Keys.ToDictionary(static id => id, Amount);
        Faults.FailNext(Upload, "503", "ServiceUnavailable");
        var escape = RoguelikeRoomSaveData.CreateEscapeRoom(1);
        Module.SetNextRooms(1, [escape]);
        Twice(escape.Select);
        Answer(true);
        UntilOpen<UIRoguelikeResultPopup>();
        Run(0.5);
        foreach (var (id, amount) in found) Assert.Equal(before[id] + (int)MathF.Ceiling(Settings.escape.rewardFactor * amount), Amount(id));
        Assert.Equal(1, Module.FloorMax);
        Twice(Popup<UIRoguelikeResultPopup>().OnExitClick);
        PassOverlay();
        Until(static () => World.Find<UIRoguelikeStationPopup>() == null);
        Until(static () => GameSlotFactory.Instance.Instances["Lane0"].HasManager || !GameSlotFactory.Instance.Instances["Lane0"].HasCharacters);
        Assert.Null(World.Find<UIRoguelikeResultPopup>());
    }

    [Fact]
    public void Whenever_the_game_is_killed_nothing_is_lost_or_paid_twice()
    {
        Play();
        OpenLobby();
        Pack(0);
        Module.FloorMax = 59;

        // The key is taken, the run isn't stored yet.
        UIRoguelikeLobbyDisplay.I!.OnEnterClick();
        Until(static () => World.Find<UIRoguelikeOverlayDisplay>() != null);
        Assert.Equal((0, true), (Amount("ExpeditionKey"), Module.IsEnded));
        KillAndReturn(1);
        Assert.Equal((1, true), (Amount("ExpeditionKey"), Module.IsEnded));

        SetOut();
        string doors = Doors;
        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        Fight();
        Run(2);
        KillAndReturn(2);
        GoOn();
        Assert.Equal((0, 53, doors), (Amount("ExpeditionKey"), Module.FloorIndex, Doors));

        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        Fight();
        Until(static () => Module.Roster!.Count(static c => !c.IsStanding()) == 4 && !Module.HasCharacterParty(), 120);
        KillAndReturn(3);
        GoOn();
        Assert.Equal((4, 53, doors), (Module.Roster!.Count(static c => !c.IsStanding()), Module.FloorIndex, Doors));

        // The server knows that the run is over; the game never hears it.
        Module.AddRewards([new("Rune", 5)]);
        var escape = RoguelikeRoomSaveData.CreateEscapeRoom(53);
        Module.SetNextRooms(53, [escape]);
        Run(1);
        int runes = Amount("Rune");
        Faults.SlowNext(Upload, 0.1);
        Faults.SlowNext(Upload, 600);
        escape.Select();
        Run(5);
        Assert.Equal((true, runes), (Module.IsEnded, Amount("Rune")));
        KillAndReturn(4);
        UntilOpen<UIRoguelikeResultPopup>();
        Assert.Equal(runes + 4, Amount("Rune"));
        KillAndReturn(5);
        Run(2);
        Assert.Equal((runes + 4, true), (Amount("Rune"), Module.IsEnded));
        Assert.Null(World.Find<UIRoguelikeResultPopup>());

        void KillAndReturn(int hours)
        {
            Kill(FirstDay.AddHours(hours));
            Play();
            OpenLobby();
        }

        static void GoOn()
        {
            Answer(true);
            PassOverlay();
            UntilOpen<UIRoguelikeStationPopup>();
            Until(static () => World.FindAll<UIRoguelikeStationPopupDeckItem>().Count > 0);
        }
    }

    [Fact]
    public void The_fallen_stay_down_until_a_bell_wakes_them_and_without_anybody_the_run_is_lost()
    {
        Play();
        OpenLobby();
        Pack(0);
        Module.FloorMax = 59;
        SetOut();
        Assert.Equal(53, Module.FloorIndex);
        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        Fight();
        Until(static () => Module.Roster!.Count(static c => c!.GetHealthPercent() == 0) == 4 && !Module.HasCharacterParty(), 120);
        Run(0.5);
        Popup<UIRoguelikeBattlePopup>().OnExitClick();
        Until(static () => World.Find<UIRoguelikeBattlePopup>() == null);

        var bell = RoguelikeRoomSaveData.CreateResurrectionRoom(53);
        Module.SetNextRooms(53, [bell]);
        Twice(bell.Select);
        UntilOpen<UIRoguelikeRestPopup>();
        Run(3);
        Assert.Equal((54, 4 - bell.rc), (Module.FloorIndex, Module.Roster!.Count(static c => !c.IsStanding())));
        Assert.Equal(bell.rc, World.FindAll<UIRoguelikeCharacterStretcher>().Count(static s => s.healthSlider!.Value == 1));
        Twice(Popup<UIRoguelikeRestPopup>().OnExitClick);
        Until(static () => World.Find<UIRoguelikeRestPopup>() == null);

        foreach (var hero in Module.Roster!.Skip(4)) hero!.SetHealthPercent(0);
        Run(0.5);
        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        Fight();
        Until(static () => World.Find<UIRoguelikeResultPopup>() != null, 120);
        Assert.Equal((RoguelikeRoomType.Defeat, true, 59), (Module.LastRoom!.t, Module.IsEnded, Module.FloorMax));
    }

    [Fact]
    public void A_run_that_is_given_up_has_reached_the_floors_that_were_won()
    {
        Play();
        OpenLobby();
        Pack(199);
        SetOut();
        Module.SetNextRoomsBattleOnly(4);
        Module.Store(null);
        Run(1);
        Restart(FirstDay.AddHours(1));
        Play();
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Answer(false);
        Run(1);
        Assert.Equal((true, 3), (Module.IsEnded, Module.FloorMax));

        CurrencyFactory.Instance.Instances["ExpeditionKey"].AddAmount(1);
        SetOut();
        Module.SetNextRoomsBattleOnly(6);
        Popup<UIRoguelikeStationPopup>().OnExitClick();
        Run(0.5);
        Popup<UIConfirmPopup>().OnConfirmButtonClick();
        UntilOpen<UIRoguelikeResultPopup>();
        Assert.Equal((true, 5), (Module.IsEnded, Module.FloorMax));
    }

    [Fact]
    public void Whoever_neither_wins_nor_falls_comes_home_in_the_end_with_a_part_of_the_loot()
    {
        Play();
        OpenLobby();
        Pack(199);
        SetOut();
        Module.AddRewards([new("Rune", 5)]);
        int runes = Amount("Rune");
        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        while (!Module.IsEnded)
        {
            Fight();
            Until(static () => Mode is { IsPlaying: true });
            var fighters = Module.Party!.OfType<RoguelikeCharacterSaveData>().ToArray();
            Mode!.SetTimeOut();
            Until(static () => !Module.HasCharacterParty(), 20);
            Assert.All(fighters, static c => Assert.False(c.IsStanding()));
            Run(0.5);
        }
        UntilOpen<UIRoguelikeResultPopup>();
        Assert.Equal((RoguelikeRoomType.Defeat, runes + 3), (Module.LastRoom!.t, Amount("Rune")));
    }

    [Fact]
    public void A_filled_party_keeps_those_whom_the_rules_help_and_leaves_no_place_free()
    {
        Play();
        OpenLobby();
        Pack(10);
        SetOut();
        foreach (var hero in Module.Roster!.Skip(4)) hero!.SetHealthPercent(0);
        var four = Module.Roster!.Take(4).Select(static c => CharacterFactory.Instance.Instances[c!.id]).ToArray();
        var room = RoguelikeRoomSaveData.CreateBattleRoom(0);
        (room.vi, room.md) = ("NightMarket", [$"Helps{four[0].Element!.Id}", $"Hinders{four[1].Job!.Id}"]);
        Module.SetNextRooms(0, [room]);
        Run(0.5);
        room.Select();
        UntilOpen<UIRoguelikeBattlePopup>();
        Run(1);
        Popup<UIRoguelikeBattlePopup>().Owner.GetBelow<UIRoguelikeBattlePopupParty>()!.AutoFillClick();
        Assert.Equal(four.Select(static c => c.Id).Order(), Module.Party!.Select(static c => c?.id).Order());
    }

    [Theory]
    [InlineData("Fire")]
    [InlineData("Wind")]
    public void A_filled_party_leaves_those_at_the_fire_whom_the_foes_would_burn(string foes)
    {
        Play();
        OpenLobby();
        Pack(10);
        SetOut();
        var room = RoguelikeRoomSaveData.CreateBattleRoom(0);
        (room.vi, room.el) = ("NightMarket", foes);
        room.md.Clear();
        Module.SetNextRooms(0, [room]);
        Run(0.5);
        room.Select();
        UntilOpen<UIRoguelikeBattlePopup>();
        Run(1);
        Popup<UIRoguelikeBattlePopup>().Owner.GetBelow<UIRoguelikeBattlePopupParty>()!.AutoFillClick();
        Assert.Contains(Module.Roster!, IsBurnt);
        Assert.DoesNotContain(Module.Party!, IsBurnt);

        bool IsBurnt(RoguelikeCharacterSaveData? hero) => PartyRoles.IsBurntBy(CharacterFactory.Instance.Instances[hero!.id], room.GetElement());
    }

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
            foreach (var hero in Module.Roster!) hero!.SetHealthToMax();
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
            Until(static () => World.Find<UIRoguelikeRestPopup>() == null && World.Find<UIRoguelikeCurtainDisplay>() == null);
            // The number of doors is drawn.
            Module.SetNextRoomsVictoryOnly(0);
            Run(1);
        }
    }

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
        Assert.Equal(("Bram", 1, 4, 12), (string.Concat(Module.Party!.Select(static c => c?.id)), Module.GetCharacterPartyIndex("Bram"), Module.Party!.Count, Module.Roster!.Count));
        Module.LastRoom?.Deinitialize();
        Module.SetNextRoomsAfterVictory();
        var last = Assert.Single(Module.NextRooms!);
        int runes = Amount("Rune");
        last.Select();
        UntilOpen<UIRoguelikeResultPopup>();
        Assert.Equal((RoguelikeRoomType.Victory, 59, runes + 3), (last.t, Module.FloorMax, Amount("Rune")));
    }

    [Fact]
    public void The_lobby_opens_without_a_run_or_with_a_damaged_one_but_not_without_an_answer()
    {
        Play();
        Faults.FailNext(Download, "503", "ServiceUnavailable");
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Run(2);
        Assert.False(UIRoguelikeLobbyDisplay.IsValid);
        _ = GameServices.Backend.Tables.UploadCloudSave(Settings.tableName, "{\"fi\":\"high\"").SendNow();
        OpenLobby();
        Assert.True(Module.IsEnded);
    }

    [Fact]
    public void No_run_leaves_its_tables_whatever_is_drawn()
    {
        Play();
        (Settings.uploadSaveDataOnSetLastRoom, Settings.uploadSaveDataOnSetNextRooms) = (false, false);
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
                    Assert.InRange(Module.FloorIndex, start, Math.Min(last, start + mostFloors) - 1);
                    var room = SimpleCollectionTools.Pick(Module.NextRooms)!;
                    if (room.t == RoguelikeRoomType.Escape) break;
                    if (room.t != RoguelikeRoomType.Battle) Module.SetNextRoomsBattleOnly(room.fi + 1);
                    else
                    {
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
        run.c0[1]!.SetHealthPercent(float.NaN);
        string text = run.ToJson();
        Assert.StartsWith("{\"fi\":3,\"fs\":0,\"lr\":{\"t\":0,\"fi\":0,\"vi\":\"\",\"li\":0,\"el\":\"\",\"md\":[],\"rw\":[],\"hc\":0,\"hf\":0,\"rc\":0},\"nr\":[],\"c0\":[{\"id\":\"\",\"hn\":0},{\"id\":\"Bram\",\"hn\":0}]", text);
        Assert.EndsWith("\"rw\":[],\"ended\":false}", text);
        Assert.Equal(text, RoguelikeModuleSaveData.FromJson(text)!.ToJson());
    }
}
