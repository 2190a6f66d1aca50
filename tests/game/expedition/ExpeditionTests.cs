/*
 * Plays whole expeditions in which the server or the game breaks down at a chosen moment, and
 * checks floors, wounds, keys and payment afterwards. Faults prepares failures or delays for the
 * next uploads, Restart or Kill ends the game and sets a new time, and Play starts it again.
 * Opening the lobby then asks whether a waiting run goes on, and Answer decides it. Payments are
 * checked as differences from an amount read shortly before. Battles are either fought out, with
 * levels that make the result clear, or ended by force through Mode.
 */
using Tests.Start;

namespace Tests.Expedition;

/// <summary>Expeditions as the player meets them, with a server that fails and a game that is killed.</summary>
public sealed class ExpeditionTests : ExpeditionTest
{
    [Fact]
    public void A_run_goes_on_after_failures_and_a_restart_and_pays_once()
    {
        Play();
        OpenLobby();
        Pack(199);
        // There is a single key, so a double tap on the entrance that started two runs would be
        // noticed.
        int keys = Amount("ExpeditionKey");
        Assert.Equal(1, keys);
        SetOut();
        Assert.Equal((0, 0, 12), (Amount("ExpeditionKey"), Module.FloorIndex, Module.Roster!.Count(static c => c.IsTaken())));

        // The upload caused by choosing a door fails, and the game asks what to do. Yes tries
        // again; no quits the game, as another test shows.
        Faults.FailNext(Upload, "503", "ServiceUnavailable");
        Twice(World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick);
        Answer(true);
        Fight();
        Until(static () => Module.FloorIndex == 1, 120);
        Run(2);
        Assert.True(GameSlotFactory.Instance.Instances[Settings.slot!.Id].Camera!.animator.Fade == 0, "the winners must stay in sight");
        // A won room is not won again.
        Popup<UIRoguelikeBattlePopup>().Data.StartBattleRoomRound();
        // The call above must have no effect, because the floor was already counted when the
        // battle was won.
        Assert.Equal(1, Module.FloorIndex);
        // ToDictionary throws on a repeated id, so this also demands that equal finds are added up
        // in one entry.
        var found = Module.Rewards!.ToDictionary(static r => r.id, static r => r.amount);
        Assert.NotEmpty(found);
        Twice(Popup<UIRoguelikeBattlePopup>().OnCloseClick);
        Until(static () => World.Find<UIRoguelikeBattlePopup>() == null);
        // One hero is wounded and one has fallen, so the restart has to bring back both states.
        Module.Party![0]!.SetHealthPercent(0.25f);
        string fallen = Module.Party[1]!.id;
        Module.Party[1]!.SetHealthPercent(0);
        Module.Store(null);
        // The upload needs this second to arrive before the game is restarted.
        Run(1);
        string doors = Doors;

        Restart(FirstDay.AddHours(1));
        Play();
        // There is no key left, so the badge is there because the expedition can be continued.
        Assert.Equal((0, true), (Amount("ExpeditionKey"), Module.HasAlert));
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Answer(true);
        PassOverlay();
        UntilOpen<UIRoguelikeStationPopup>();
        Assert.Equal((1, doors, 0.25f), (Module.FloorIndex, Doors, Module.Party![0]!.GetHealthPercent()));
        // The fallen hero was still in the party when the run was stored, and has to be taken out
        // by the time it goes on.
        Assert.False(Module.HasCharacterParty(fallen));
        // The stored text lists party and roster separately. After loading, both must share one
        // object per hero, or a wound in the party wouldn't show in the roster.
        Assert.Same(Module.Party[0], Module.Roster![Module.GetCharacterRosterIndex(Module.Party[0]!.id)]);

        // Read before the escape, because the payment is made while the result page opens.
        var before = found.Keys.ToDictionary(static id => id, Amount);
        Faults.FailNext(Upload, "503", "ServiceUnavailable");
        var escape = RoguelikeRoomSaveData.CreateEscapeRoom(1);
        Module.SetNextRooms(1, [escape]);
        Twice(escape.Select);
        Answer(true);
        UntilOpen<UIRoguelikeResultPopup>();
        Run(0.5);
        // The escape pays a part of each find, rounded up, so even a single piece isn't lost. A
        // second payment through the double tap or the repeated upload would exceed this sum.
        foreach (var (id, amount) in found) Assert.Equal(before[id] + (int)MathF.Ceiling(Settings.escape.rewardFactor * amount), Amount(id));
        Assert.Equal((1, false), (Module.FloorMax, Module.IsOut));
        Twice(Popup<UIRoguelikeResultPopup>().OnExitClick);
        PassOverlay();
        Until(static () => World.Find<UIRoguelikeStationPopup>() == null);
        // The ordinary battle has to come back to its lane after the expedition, unless nobody
        // stands there to fight.
        Until(static () => GameSlotFactory.Instance.Instances["Lane0"].HasManager || !GameSlotFactory.Instance.Instances["Lane0"].HasCharacters);
        Assert.Null(World.Find<UIRoguelikeResultPopup>());
    }

    [Fact]
    public void Whoever_quits_because_the_run_cannot_be_saved_keeps_everything_else()
    {
        Play();
        OpenLobby();
        Pack(199);
        SetOut();
        Run(1);
        // The amount changes just before the upload fails, so finding 501 later shows that
        // quitting stored it.
        CurrencyFactory.Instance.Instances["Gem"].SetAmount(501);
        Faults.FailNext(Upload, "503", "ServiceUnavailable");
        Module.Store(null);
        // No means to leave the game instead of trying the upload again.
        Answer(false);
        Until(static () => Application.IsQuitting);
        Kill(FirstDay.AddHours(1));
        Play();
        Assert.Equal(501, Amount("Gem"));
    }

    [Fact]
    public void Whenever_the_game_is_killed_nothing_is_lost_or_paid_twice()
    {
        Play();
        OpenLobby();
        Pack(0);
        // A record of 59 lets the run start at floor 53, where heroes packed with level 0 lose
        // their battles.
        Module.FloorMax = 59;

        // The key is taken, the run isn't stored yet.
        UIRoguelikeLobbyDisplay.I!.OnEnterClick();
        Until(static () => World.Find<UIRoguelikeOverlayDisplay>() != null);
        // This is the gap in which a key could get lost: it is already taken, but no run exists
        // for it yet.
        Assert.Equal((0, true), (Amount("ExpeditionKey"), Module.IsEnded));
        KillAndReturn(1);
        Assert.Equal((1, true), (Amount("ExpeditionKey"), Module.IsEnded));
        Restart(FirstDay.AddHours(1));
        Play();
        OpenLobby();
        // The key was given back at the first return. A second start must not give it back again,
        // which would make 2.
        Assert.Equal(1, Amount("ExpeditionKey"));

        SetOut();
        string doors = Doors;
        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        Fight();
        // Two seconds are too short for a result, so the game is killed in the middle of the
        // battle. The same doors on the same floor must be offered again.
        Run(2);
        KillAndReturn(2);
        GoOn();
        Assert.Equal((0, 53, doors), (Amount("ExpeditionKey"), Module.FloorIndex, Doors));

        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        Fight();
        // The game is killed only after the four have been taken out of the party, when the lost
        // battle has been counted.
        Until(static () => Module.Roster!.Count(static c => !c.IsStanding()) == 4 && !Module.HasCharacterParty(), 120);
        KillAndReturn(3);
        GoOn();
        // A lost battle can't be undone by killing the game: the four stay down, while floor and
        // doors remain.
        Assert.Equal((4, 53, doors), (Module.Roster!.Count(static c => !c.IsStanding()), Module.FloorIndex, Doors));

        // The server knows that the run is over; the game never hears it.
        Module.AddRewards([new("Rune", 2)]);
        Module.AddRewards([new("Rune", 3)]);
        var escape = RoguelikeRoomSaveData.CreateEscapeRoom(53);
        Module.SetNextRooms(53, [escape]);
        // Uploads that are still under way must end first, or they would use up the delays meant
        // for the escape.
        Run(1);
        int runes = Amount("Rune");
        Faults.SlowNext(Upload, 0.1);
        // The delays apply in turn: the first upload is answered after 0.1 seconds, the second not
        // before the game is killed.
        Faults.SlowNext(Upload, 600);
        escape.Select();
        Run(5);
        // The run has ended for the game, but nothing may be paid until the server has confirmed
        // it.
        Assert.Equal((true, runes), (Module.IsEnded, Amount("Rune")));
        KillAndReturn(4);
        UntilOpen<UIRoguelikeResultPopup>();
        // Of the 5 runes that were found, the escape leaves 4. They are paid now, when the lobby
        // opens after the return.
        Assert.Equal(runes + 4, Amount("Rune"));
        KillAndReturn(5);
        Run(2);
        // The same amount after one more return shows that the payment is no longer owed.
        Assert.Equal((runes + 4, true), (Amount("Rune"), Module.IsEnded));
        Assert.Null(World.Find<UIRoguelikeResultPopup>());

        // The hours count from the first day and not from the last return, so they have to grow
        // from call to call. Only the fifth return finds nothing that is owed or waiting.
        void KillAndReturn(int hours)
        {
            Kill(FirstDay.AddHours(hours));
            Play();
            // The badge is there until nothing is owed to the player any more.
            Assert.Equal(hours < 5, Module.HasAlert);
            OpenLobby();
        }

        // Needs the open lobby that KillAndReturn leaves behind, with the question about the
        // waiting run.
        static void GoOn()
        {
            Answer(true);
            PassOverlay();
            UntilOpen<UIRoguelikeStationPopup>();
            Until(static () => World.FindAll<UIRoguelikeStationPopupDeckItem>().Count > 0);
        }
    }

    [Fact]
    public void A_rest_is_over_even_if_the_game_is_killed_during_it()
    {
        Play();
        OpenLobby();
        Pack(0);
        SetOut();
        Module.Roster![0]!.SetHealthPercent(0.5f);
        var rest = RoguelikeRoomSaveData.CreateRestorationRoom(0);
        Module.SetNextRooms(0, [rest]);
        // Lets earlier uploads finish, so that the delay below hits the one that the rest causes.
        Run(1);
        // The server saves the first state that it receives; the game never hears it, and sends no further one.
        Faults.SlowNext(Upload, 600);
        rest.Select();
        UntilOpen<UIRoguelikeRestPopup>();
        Run(2);
        Kill(FirstDay.AddHours(1));
        Play();
        OpenLobby();
        Answer(true);
        PassOverlay();
        UntilOpen<UIRoguelikeStationPopup>();
        // The healing from 0.5 to 1 and the step to floor 1 have to be part of the first state
        // that is sent. Otherwise the rest could be repeated or lost.
        Assert.Equal((1, 1f), (Module.FloorIndex, Module.Roster![0]!.GetHealthPercent()));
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
        // Waits for the empty party as well, because the fallen leave it only after the battle.
        Until(static () => Module.Roster!.Count(static c => c!.GetHealthPercent() == 0) == 4 && !Module.HasCharacterParty(), 120);
        Run(0.5);
        Popup<UIRoguelikeBattlePopup>().OnExitClick();
        Until(static () => World.Find<UIRoguelikeBattlePopup>() == null);
        Run(0.1);
        // Four of the twelve have fallen, so the camp counts 8.
        Assert.Equal(Localization.Get("Expedition.CanFight", 8, 12), World.Find<UIRoguelikeStationPopupCamp>()!.standing.Text);

        var bell = RoguelikeRoomSaveData.CreateResurrectionRoom(53);
        Module.SetNextRooms(53, [bell]);
        Twice(bell.Select);
        UntilOpen<UIRoguelikeRestPopup>();
        Run(3);
        // The bell takes the run from floor 53 to 54, and the number of the fallen drops by
        // bell.rc.
        Assert.Equal((54, 4 - bell.rc), (Module.FloorIndex, Module.Roster!.Count(static c => !c.IsStanding())));
        // The page has to show as many full health bars as heroes were woken, so display and data
        // are checked against each other.
        Assert.Equal(bell.rc, World.FindAll<UIRoguelikeCharacterStretcher>().Count(static s => s.healthSlider!.Value == 1));
        Twice(Popup<UIRoguelikeRestPopup>().OnExitClick);
        Until(static () => World.Find<UIRoguelikeRestPopup>() == null);

        // Nobody outside the first four can fight any more, so the next lost battle leaves no one
        // standing and ends the run.
        foreach (var hero in Module.Roster!.Skip(4)) hero!.SetHealthPercent(0);
        Run(0.5);
        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        Fight();
        Until(static () => World.Find<UIRoguelikeResultPopup>() != null, 120);
        // The run ended at floor 54, and the record of 59 must not sink to it.
        Assert.Equal((RoguelikeRoomType.Defeat, true, 59), (Module.LastRoom!.t, Module.IsEnded, Module.FloorMax));
    }

    /// <summary>The settings can be opened above every page of an expedition.</summary>
    [Fact]
    public void Doors_and_rooms_follow_the_players_language()
    {
        Play();
        OpenLobby();
        Pack(199);
        SetOut();
        // The page is already open, so its texts have to change in place.
        Localization.Language = DeviceLanguage.Korean;
        AssertKorean<UIRoguelikeStationPopup>();
        // The room's page is opened in English on purpose, so that it has something to translate
        // when the language changes again.
        Localization.Language = DeviceLanguage.English;
        Run(0.5);
        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        UntilOpen<UIRoguelikeBattlePopup>();
        Run(1);
        Localization.Language = DeviceLanguage.Korean;
        AssertKorean<UIRoguelikeBattlePopup>();

        // The note about a lost battle stays on the room's page.
        Localization.Language = DeviceLanguage.English;
        Fight();
        Until(static () => Mode is { IsPlaying: true });
        // Heroes with level 199 would win here, so the defeat is forced.
        Mode!.SetDefeat();
        Until(static () => World.Find("Lost") is { IsActive: true });
        Localization.Language = DeviceLanguage.Korean;
        AssertKorean<UIRoguelikeBattlePopup>();

        static void AssertKorean<T>() where T : AbstractUICanvas
        {
            Run(0.5);
            // Three small Latin letters in a row count as English text that was left over. Shorter
            // pieces, such as a unit or an abbreviation, pass.
            Assert.DoesNotContain(Popup<T>().Owner.AllBelow<Label>(false), static l => System.Text.RegularExpressions.Regex.IsMatch(l.Text ?? "", "[a-z]{3}"));
        }
    }

    /// <summary>Only wide windows show the loot beside a battle, so a find can come while the list is hidden.</summary>
    [Fact]
    public void The_loot_beside_a_battle_is_complete_after_the_window_was_narrow()
    {
        Play();
        OpenLobby();
        Pack(199);
        SetOut();
        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        UntilOpen<UIRoguelikeBattlePopup>();
        // The wide window lets the list appear once, and the narrow one hides it again before the
        // find comes.
        foreach (float width in (float[])[1500, 540])
        {
            Application.ScreenSize = new(width, 960);
            Run(1);
        }
        Module.AddRewards([new("Rune", 3)]);
        Application.ScreenSize = new(1500, 960);
        Run(1);
        var loot = Popup<UIRoguelikeBattlePopup>().Owner.GetBelow<UIRoguelikeStationPopupInventory>()!.list;
        // Exactly one label is expected, so an entry that is missing or shown twice fails as well.
        Assert.Equal(["3"], loot.Owner.AllBelow<Label>(false).Select(static l => l.Text));
    }

    [Fact]
    public void A_run_that_is_given_up_has_reached_the_floors_that_were_won()
    {
        Play();
        OpenLobby();
        Pack(199);
        SetOut();
        // A run that waits at floor 4 has won floors 0 to 3, so giving it up sets the record to 3.
        Module.SetNextRoomsBattleOnly(4);
        Module.Store(null);
        Run(1);
        Restart(FirstDay.AddHours(1));
        Play();
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Answer(false);
        Run(1);
        Assert.Equal((true, 3), (Module.IsEnded, Module.FloorMax));

        // The first run has used the only key, and the second one needs another.
        CurrencyFactory.Instance.Instances["ExpeditionKey"].AddAmount(1);
        SetOut();
        Module.SetNextRoomsBattleOnly(6);
        Module.AddRewards([new("Rune", 5)]);
        int runes = Amount("Rune");
        Popup<UIRoguelikeStationPopup>().OnExitClick();
        Run(0.5);
        Popup<UIConfirmPopup>().OnConfirmButtonClick();
        UntilOpen<UIRoguelikeResultPopup>();
        // Waiting at floor 6 means that 5 was won. Of the 5 runes, 3 remain for a run that is
        // given up.
        Assert.Equal((true, 5, runes + 3), (Module.IsEnded, Module.FloorMax, Amount("Rune")));
    }

    [Fact]
    public void Whoever_neither_wins_nor_falls_fights_on_or_turns_back_with_a_part_of_the_loot()
    {
        Play();
        OpenLobby();
        Pack(199);
        SetOut();
        Module.AddRewards([new("Rune", 5)]);
        int runes = Amount("Rune");
        World.FindAll<UIRoguelikeStationPopupDeckItem>()[0].OnClick();
        Fight();
        Until(static () => Mode is { IsPlaying: true });
        var room = Module.LastRoom;
        // A copy is needed, because the party itself changes when the fallen hero is taken out.
        var fighters = Module.Party!.ToArray();
        fighters[1]!.SetHealthPercent(0);
        fighters[2]!.SetHealthPercent(0.5f);
        Mode!.SetTimeOut();
        Until(() => !Module.HasCharacterParty(fighters[1]!.id), 20);
        Run(0.5);
        // The fallen hero leaves a gap at place 1, and the others don't move up.
        Assert.Equal([fighters[0], null, fighters[2], fighters[3]], Module.Party!);
        Assert.Equal((0.5f, 11), (fighters[2]!.GetHealthPercent(), Module.Roster!.Count(static c => c.IsStanding())));
        // Running out of time doesn't use up the room, so the party can fight in it again.
        Assert.Same(room, Module.LastRoom);
        // The note about the defeat stays until the player changes the party or fights again.
        var note = World.Find<UIRoguelikeBattlePopupDefeat>()!.note.Owner;
        Assert.True(note.IsActive);
        // The gap is filled from the end of the roster. The note has to vanish within this call,
        // since no time passes before it is checked.
        Module.SetCharacterParty(1, Module.Roster!.Last());
        Assert.False(note.IsActive);

        Run(0.2);
        string score = World.Find("Score/Value")!.Get<Label>()!.Text;
        Popup<UIRoguelikeBattlePopup>().OnPlayClick();
        Until(static () => Mode is { IsPlaying: true });
        // This time somebody is wounded but nobody falls, so the party stays complete and only the
        // score can tell the difference.
        fighters[0]!.SetHealthPercent(0.2f);
        Mode!.SetTimeOut();
        Until(static () => !Popup<UIRoguelikeBattlePopup>().IsBattleActive, 20);
        Run(0.2);
        Assert.Equal((4, true), (Module.Party!.Count(static c => c.IsStanding()), note.IsActive));
        // Wounds lower the score even if nobody has fallen.
        Assert.NotEqual(score, World.Find("Score/Value")!.Get<Label>()!.Text);

        Popup<UIRoguelikeBattlePopup>().OnExitClick();
        Until(static () => World.Find<UIRoguelikeBattlePopup>() == null);
        Popup<UIRoguelikeStationPopup>().OnExitClick();
        Answer(true);
        UntilOpen<UIRoguelikeResultPopup>();
        // Turning back keeps 3 of the 5 runes, the same part as for a run given up by the other
        // test.
        Assert.Equal((RoguelikeRoomType.Abort, runes + 3), (Module.LastRoom!.t, Amount("Rune")));
    }

    [Fact]
    public void A_filled_party_keeps_those_whom_the_rules_help_and_leaves_no_place_free()
    {
        Play();
        OpenLobby();
        Pack(10);
        SetOut();
        // Only the first four can still fight, so the party has no choice but to take them all.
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
        // The hero whom the rule hinders must be taken, too, because a free place would be worse.
        // Sorting leaves open who stands where, and a free place would appear as null and fail.
        Assert.Equal(four.Select(static c => c.Id).Order(), Module.Party!.Select(static c => c?.id).Order());
    }

    [Fact]
    public void Whoever_is_badly_wounded_rests_while_others_can_fight()
    {
        Play();
        OpenLobby();
        Pack(10);
        SetOut();
        Module.SetNextRooms(0, [RoguelikeRoomSaveData.CreateBattleRoom(0)]);
        Run(0.5);
        Module.NextRooms![0].Select();
        UntilOpen<UIRoguelikeBattlePopup>();
        Run(1);
        var party = Popup<UIRoguelikeBattlePopup>().Owner.GetBelow<UIRoguelikeBattlePopupParty>()!;
        // Without this a fill that replaces somebody would stop at a question, and the party would
        // stay as it is.
        party.SkipAutoFillConfirmPopup = true;
        party.AutoFillClick();
        var wounded = Module.Party![0]!;
        wounded.SetHealthPercent(0.03f);
        party.AutoFillClick();
        Assert.False(Module.HasCharacterParty(wounded.id));

        // If only three other heroes are left, the wounded one is taken, too.
        foreach (var hero in Module.Roster!.Where(c => c != wounded).Skip(3)) hero!.SetHealthPercent(0);
        // Changing the health alone leaves the fallen in the party, so they are removed before the
        // places are filled again.
        Module.RemoveInvalidCharactersParty();
        party.AutoFillClick();
        Assert.True(Module.HasCharacterParty(wounded.id));
    }

    /// <summary>No exchange by hand increases the score that the page shows, and the question before has named this score.</summary>
    [Theory]
    [InlineData("Wind", "HindersShaman")]
    [InlineData("Earth", "HelpsWater")]
    public void Nobody_finds_a_better_party_by_hand_whatever_the_wounds_and_rules(string foes, string rule)
    {
        Play();
        OpenLobby();
        Pack(100);
        SetOut();
        var room = RoguelikeRoomSaveData.CreateBattleRoom(0);
        (room.vi, room.el, room.md) = ("NightMarket", foes, [rule]);
        // A misspelt rule would have no effect and the test would check nothing, so it has to be
        // found among the room's modifiers.
        Assert.Single(room.GetVariation()!.GetModifiers(room.md));
        Module.SetNextRooms(0, [room]);
        Run(0.5);
        room.Select();
        UntilOpen<UIRoguelikeBattlePopup>();
        Run(1);
        var page = Popup<UIRoguelikeBattlePopup>().Owner.GetBelow<UIRoguelikeBattlePopupParty>()!;
        page.AutoFillClick();
        float[] wounds = [0.56f, 0.3f, 0.83f, 1];
        for (int i = 0; i < wounds.Length; i++) Module.Party![i]!.SetHealthPercent(wounds[i]);
        // A hero from the end of the roster takes the last place, so that the party can be
        // improved by more than one exchange.
        Module.SetCharacterParty(3, Module.Roster!.Last(static c => !Module.HasCharacterParty(c)));
        int before = ReadScore();
        Assert.True(page.better!.Owner.ActiveSelf);
        // The text has to be read before the fill, because it describes the change that is still
        // to come.
        string question = page.FindChange().DescribeScore();
        // Fills the places directly, while AutoFillClick could stop at a question first.
        page.AutoFill();
        int best = ReadScore();
        // The text may hold non-breaking spaces, which would make the comparison fail although it
        // looks the same.
        Assert.Contains($"{before:N0} › {best:N0}", question.Replace('\u00A0', ' '));
        Assert.True(best > before);
        Assert.False(page.better.Owner.ActiveSelf);
        for (int place = 0; place < wounds.Length; place++)
        {
            var chosen = Module.Party![place];
            // The filter asks who is in the party, and the loop changes that, so the candidates
            // are fixed with ToArray first. Eight heroes for each of four places make 32
            // exchanges.
            foreach (var other in Module.Roster!.Where(static c => !Module.HasCharacterParty(c)).ToArray())
            {
                Module.SetCharacterParty(place, other);
                // An equal score is allowed, since two parties can be equally good.
                Assert.True(ReadScore() <= best, $"{other!.id} for {chosen!.id}");
            }
            // The chosen hero returns before the next place is tried, so that each exchange
            // differs from the best party in one hero.
            Module.SetCharacterParty(place, chosen);
        }

        // Reads the number that the player sees and not the computed one. The page needs a moment
        // to show a change, and the text has commas between thousands.
        int ReadScore()
        {
            Run(0.1);
            return int.Parse(page.scoreText!.Text!, NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
        }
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
        // Rules could help or hinder somebody, so only the element of the foes is left to decide.
        room.md.Clear();
        Module.SetNextRooms(0, [room]);
        Run(0.5);
        room.Select();
        UntilOpen<UIRoguelikeBattlePopup>();
        Run(1);
        var party = Popup<UIRoguelikeBattlePopup>().Owner.GetBelow<UIRoguelikeBattlePopupParty>()!;
        // The other heroes are nearly as strong as the burnt ones.
        foreach (var hero in Module.Roster!.Where(c => !IsBurnt(c))) CharacterFactory.Instance.Instances[hero!.id].SetLevel(40);
        party.AutoFillClick();
        // If the roster had nobody whom the foes burn, the next check would prove nothing.
        Assert.Contains(Module.Roster!, IsBurnt);
        Assert.DoesNotContain(Module.Party!, IsBurnt);

        // A free place is filled without a question when nobody has to leave for it; after that there is nothing left to ask.
        string?[] stay = [.. Module.Party!.Skip(1).Select(static c => c?.id)];
        // Only the first place becomes free. The others must be the same heroes in the same order
        // after the fill, since nobody has to leave.
        Module.RemoveCharacterParty(Module.Party![0]);
        party.AutoFillClick();
        Assert.Null(World.Find<UIAutoFillConfirmPopup>());
        Assert.True(Module.Party!.All(static c => c.IsTaken()));
        Assert.Equal(stay, Module.Party!.Skip(1).Select(static c => c?.id));
        // The party can't be improved now, so another fill has to change nothing and ask nothing.
        string?[] best = [.. Module.Party!.Select(static c => c?.id)];
        party.AutoFillClick();
        Assert.Null(World.Find<UIAutoFillConfirmPopup>());
        Assert.Equal(best, Module.Party!.Select(static c => c?.id));

        // A small wound replaces nobody, because that would improve the score too little.
        for (float health = 1; !party.FindChange().HasLeavers; health -= 0.002f) Module.Party![0]!.SetHealthPercent(health);
        // Takes the whole numbers out of the text, first the score now and then the one after the
        // exchange. Commas are removed before the split so that 12,345 stays one number.
        int[] scores = [.. party.FindChange().DescribeScore().Replace(",", "", StringComparison.Ordinal).Split(' ', '\u00A0')
            .Where(static w => int.TryParse(w, out _)).Select(static w => int.Parse(w, CultureInfo.InvariantCulture))];
        // The gain has to be at least 0.45 percent, for example from 10,000 to 10,045.
        Assert.True(scores[1] >= scores[0] * 1.0045, party.FindChange().DescribeScore());

        // A badly wounded hero is replaced at once, even if another place is free.
        Module.Party![0]!.SetHealthPercent(0.1f);
        Module.RemoveCharacterParty(Module.Party[3]);
        party.AutoFillClick();
        // The free place alone would be filled without a question, so the question shows that the
        // wounded hero is to be replaced in the same step.
        Assert.NotNull(World.Find<UIAutoFillConfirmPopup>());

        // Needs a hero in the place, because a null would throw here.
        bool IsBurnt(RoguelikeCharacterSaveData? hero) => PartyRoles.IsBurntBy(CharacterFactory.Instance.Instances[hero!.id], room.GetElement());
    }
}
