/*
 * Plays whole arena sessions through the real screens: heroes are levelled, parties stored, a
 * rival found, five duels fought and the result sent to the embedded server. The helpers build on
 * each other in that order, and BeginDuels runs them all and leaves the duels open. Tests then
 * delay or break single server calls with Faults, leave pages, or end the game with Restart and
 * Kill, and compare score, tickets and laurels with what one session may change. Time passes only
 * in Run and Until, so whatever is posted or tapped between them meets the same state of the game.
 */
using System.Text.Json;
using Scenes.Game;
using Services;
using Tests.Start;
using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.Types;

namespace Tests.Arena;

/// <summary>Tests the arena in the whole game, with a server that fails and seasons that end.</summary>
public sealed class ArenaTests : GameTest
{
    /// <summary>Longest time in seconds for five duels in a row.</summary>
    private const double MostSeconds = 400;

    /// <summary>
    /// Ten minutes before April begins in UTC. Running 590 seconds from here stays just inside the
    /// season, and 700 seconds lead into the next one.
    /// </summary>
    private static readonly DateTimeOffset LastEvening = new(2026, 3, 31, 23, 50, 0, TimeSpan.Zero);

    private static ProjectManager.ArenaModule Arena => ProjectManager.I.Arena;

    /// <summary>
    /// Stores the score with the game's own upload, and returns once that reports success. In this
    /// context the upload counts as neither victory nor defeat. There is no callback for a failure,
    /// so a refused score ends in the timeout of Until.
    /// </summary>
    private static void SetScore(long score)
    {
        bool isDone = false;
        Arena.UploadLocalPlayerMatchmakingData(ProjectManager.ArenaModule.ScoreUpdateContext.Custom, score, () => isDone = true, null);
        Until(() => isDone);
    }

    private static void OpenLobby()
    {
        SettingHub.I.UI.OpenArenaLobbyPopup();
        UntilOpen<UIArenaLobbyPopup>();
        Run(0.5);
    }

    /// <summary>Creates twenty strong heroes, and sets up and stores their parties like a player.</summary>
    private static void SetUpParties()
    {
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer)) GameScene.Own(hero.Id).SetLevel(80);
        OpenLobby();
        Tap("SetUp");
        UntilOpen<UIArenaRosterPopup>();
        Run(0.5);
        Tap("Buttons/Fill");
        Tap("Buttons/Save");
        // The page closes itself after a successful save, so its absence tells that the parties
        // are stored. With a gap in a party, it would stay open.
        Until(static () => World.Find<UIArenaRosterPopup>() == null);
    }

    /// <summary>
    /// Makes the player's heroes stronger than the stored parties. Rivals are about as strong as the stored ones, so that the player wins.
    /// </summary>
    private static void Grow()
    {
        foreach (var hero in CharacterFactory.Instance.Instances.Values) hero.SetLevel(140);
        Arena.RecalculateParties();
    }

    /// <summary>
    /// Expects the open lobby. The entry is paid here and not when the duels begin, so a test has
    /// to note its tickets before this call.
    /// </summary>
    private static void FindRival()
    {
        Tap("Fight");
        UntilOpen<UIArenaExpeditionPopup>();
        Until(static () => UIArenaExpeditionPopup.IsValid);
    }

    /// <summary>
    /// The weaker side of a meeting shows its battle score in the faded colour.
    /// </summary>
    private static bool IsPale(UIArenaExpeditionPopupParty party) => party.detail.battleScoreText.Colour == Palette.Find("Faded");

    /// <summary>
    /// Has to begin without an open arena page, and ends with the duels running. The parties are
    /// stored at level 80 before Grow raises the heroes to 140. In the other order, the rivals
    /// would be as strong as the player.
    /// </summary>
    private static void BeginDuels()
    {
        SetUpParties();
        Grow();
        FindRival();
        Tap("Enter");
        UntilOpen<UIArenaPopup>();
    }

    /// <summary>
    /// Confirms the next question, whatever it asks: to try a failed step again, or to really give
    /// up. The long limit covers duels that have to end first. Waiting for the question to vanish
    /// keeps a second call from answering the same one twice.
    /// </summary>
    private static void Retry()
    {
        Until(static () => World.Find<UIConfirmPopup>() != null, MostSeconds);
        Run(0.5);
        Popup<UIConfirmPopup>().OnConfirmButtonClick();
        Until(static () => World.Find<UIConfirmPopup>() == null);
    }

    [Fact]
    public void Others_read_the_parties_as_their_owner_left_them()
    {
        Play();
        SetUpParties();
        string me = Services.Backend.Account.InDate;
        Assert.True(ArenaRivalData.TryParseDictionary(Services.Backend.Tables.ReadLatest(SettingHub.I.arena.rivalTableName, [me]).SendNow(), out var rivals));
        // Compared as JSON, so that the nested arrays count by their content and not by reference.
        Assert.Equal(JsonSerializer.Serialize(ArenaRivalData.CreateInstance(Arena)), JsonSerializer.Serialize(rivals[me]));
        // The last place of the last party has to be filled, and its values must have been stored
        // too.
        Assert.True(rivals[me].Roster[4]!.Characters![3]!.Properties.Length > 3);
        Assert.Equal(Arena.Slots[4].GetCharacters().Select(static c => c!.Id), new GameStageWaveGeneratorFromArenaRivalData(rivals[me], 4).BuildWave().Select(static e => e!.asset.Id));
    }

    [Fact]
    public void Who_has_grown_since_the_parties_were_set_up_defends_them_at_full_strength()
    {
        Play();
        SetUpParties();
        int before = Arena.Slots[0].BattleScore;
        Assert.True(CollectibleExtensions.TryFindCollectible(Arena.Slots[0].CharacterIds[0]!, out var page));
        // Strengthens a hero without opening the page of the parties. UploadDefence therefore has
        // to calculate the stored strength anew instead of sending the one from the last save.
        page!.AddStack(159);
        Assert.True(CollectibleExtensions.TryCollectiblesLevelUp([page], out _));
        bool isDone = false;
        Arena.UploadDefence(() => isDone = true, null);
        Until(() => isDone);
        string me = Services.Backend.Account.InDate;
        Assert.True(ArenaRivalData.TryParseDictionary(Services.Backend.Tables.ReadLatest(SettingHub.I.arena.rivalTableName, [me]).SendNow(), out var rivals));
        Assert.True(rivals[me].Roster[0]!.BattleScore > before);
    }

    /// <summary>Otherwise, the lobby could never open again.</summary>
    [Fact]
    public void Parties_whose_row_is_lost_get_a_new_one_when_the_lobby_opens()
    {
        Play();
        SetUpParties();
        Popup<UIArenaLobbyPopup>().Escape();
        Until(static () => World.Find<UIArenaLobbyPopup>() == null);
        // The game now points to a row that the server doesn't have, and believes that its last
        // upload lies in the far future. Neither may keep the lobby from storing the parties
        // again.
        Arena.Storage.SetItemString(Arena.Id, "PlayerArenaRivalDataInDate", "lost");
        Arena.UploadDate = DateTime.MaxValue;
        OpenLobby();
        Assert.Equal(FirstDay.UtcDateTime.Date, Arena.UploadDate);
        // The old row still exists on the server, so the new one makes two.
        Assert.Equal(2, Services.Backend.Tables.Query(SettingHub.I.arena.rivalTableName).SendNow().Rows.Count);
    }

    [Fact]
    public void Quick_clicks_that_close_a_page_above_the_lobby_use_up_no_ticket()
    {
        Play();
        SetUpParties();
        int tickets = Amount("ArenaTicket");
        // Looked up while nothing covers the button. The clicks below go to this place on the
        // screen and hit whatever lies on top at that moment.
        var fight = Pointer.FindPoint(World.Find("Paper/Fight")!)!.Value;
        Tap("Season/Place");
        UntilOpen<UIArenaLeaderboardPopup>();
        Run(0.7);
        // One click is enough to close the page, and the others follow every 0.2 seconds while it
        // disappears. One that came through to the lobby would buy an entry.
        for (int i = 0; i < 6; i++)
        {
            InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = fight });
            InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = fight });
            Run(0.2);
        }
        Assert.Null(World.Find<UIArenaLeaderboardPopup>());
        Run(1);
        Assert.Equal(tickets, Amount("ArenaTicket"));
        // The same button must still work once the page is gone.
        FindRival();
    }

    /// <summary>The lobby would look for a rival when it no longer exists, and cover the screen forever.</summary>
    [Fact]
    public void A_click_that_follows_in_the_frame_in_which_the_lobby_was_left_finds_no_rival()
    {
        Play();
        SetUpParties();
        // No frame runs between the two clicks, so the game receives both in the same one. The
        // first leaves the lobby, and the second hits the button for a rival.
        foreach (string button in (string[])["MenuOverlay/Buttons/Tours", "Paper/Fight"])
        {
            var at = Pointer.FindPoint(World.Find(button)!)!.Value;
            InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = at });
            InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = at });
        }
        Run(3);
        Assert.Equal((false, false), (UIArenaLobbyPopup.IsValid, UILoadOverlay.I!.IsActive));
    }

    [Fact]
    public void A_session_costs_one_ticket_and_counts_and_pays_once_though_every_step_of_its_result_fails_once()
    {
        Play();
        SetUpParties();
        Assert.All(Arena.Slots, static s => Assert.False(s.HasEmptySlot));
        int tickets = Amount("ArenaTicket"), laurels = Amount("Laurel");
        Grow();
        FindRival();
        // A click can hit any part of the card.
        Tap("Mine/Mine0/Power/Score");
        Tap("Mine/Mine2");
        var duel = Popup<UIArenaExpeditionPopup>();
        // The two taps have swapped the first and the third party, so own party 0 now meets rival
        // party 2 and the other way round. The colours have to follow the new meetings.
        Assert.All([(0, 2), (1, 1), (2, 0)], meeting =>
        {
            var (own, rival) = (duel.playerParties[meeting.Item1], duel.rivalParties[meeting.Item2]);
            // Below zero, the own party is expected to lose and is pale. Above zero, it's the
            // rival's. At zero, neither is.
            int outlook = DuelForecast.Of(own.SlotData, rival.SlotData);
            Assert.Equal((outlook < 0, outlook > 0), (IsPale(own), IsPale(rival)));
        });
        Tap("Mine/Mine0");
        Tap("Mine/Mine1");
        Tap("Enter");
        UntilOpen<UIArenaPopup>();
        int[] order = Popup<UIArenaPopup>().Registry.PlayerSlotOrder;
        // The order began as 0, 1, 2, 3, 4. Swapping parties 0 and 2 gave 2, 1, 0, 3, 4, and
        // swapping 0 and 1 afterwards gives this one.
        Assert.Equal([2, 0, 1, 3, 4], order);
        // Each party fights on the stage of its place in the order, so party 2 is on the first
        // stage.
        Assert.Equal(Arena.Stages.Select(static s => s.Id), order.Select(static i => Arena.Slots[i].StageId));

        // The calls that a result makes, from checking the season to reading the player's own
        // place. A step that is added to the result belongs here too, or its failure goes
        // untested.
        string[] steps =
        [
            nameof(IBackendServer.GetChart), nameof(IBackendRankings.SetRandomInformation), nameof(IBackendRankings.UpdateLeaderboardScore),
            nameof(IBackendRankings.GetLeaderboardPage), nameof(IBackendRankings.GetOwnLeaderboardEntry),
        ];
        foreach (string step in steps)
        {
            Faults.FailNext(step, "503", "ServiceUnavailable");
            Faults.SlowNext(step, 2);
        }
        // Each failed step asks once whether to try again. A question too few or too many makes
        // this loop or the wait after it run into its time limit.
        foreach (string _ in steps) Retry();
        Until(static () => World.Find("Victory/Window/Confirm") is { IsActive: true });
        Run(0.5);
        Assert.Equal(ArenaTier.GetTier(Popup<UIArenaPopup>().NewScore)!.GetNextTier().icon, World.Find("Victory/Window/Season/Next/Badge")!.Get<Image>()!.Sprite);
        Tap("Victory/Window/Confirm");
        Until(static () => World.Find<UIArenaPopup>() == null);

        // One ticket, one victory and 24 laurels, although steps were repeated five times. A
        // repeat that counted again would show here.
        Assert.Equal((1, 0, tickets - 1, laurels + 24), (Arena.SeasonVictoryCount, Arena.SeasonDefeatCount, Amount("ArenaTicket"), Amount("Laurel")));
        Assert.InRange(Arena.SeasonScore, 10, 100);
        // The ordinary lanes have to be fighting again after the duels.
        Assert.Contains(GameSlotFactory.Instance.Instances.Values, static s => GameSlotExtensions.IsTourSlot(s) && s.HasManager);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void A_result_waits_for_the_player_while_his_lanes_earn_again()
    {
        Play();
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Wren");
        BeginDuels();
        Until(static () => World.Find<UIArenaPopupResult>() is { Owner.IsActive: true }, MostSeconds);
        int gold = Amount("Gold");
        // The lanes stay still for at least the first ten seconds of the result. Within the
        // following minute they have to earn gold, with the result still on the screen.
        Run(10);
        Assert.Equal(gold, Amount("Gold"));
        Run(60);
        Assert.True(Amount("Gold") > gold);
        Assert.True(World.Find<UIArenaPopupResult>() is { Owner.IsActive: true });
        Popup<UIArenaPopup>().Escape();
        Until(static () => World.Find<UIArenaPopup>() == null);
    }

    [Fact]
    public void Whoever_gives_up_on_a_result_gets_home_and_the_lanes_fight_again_after_the_next_start_too()
    {
        Play();
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Wren");
        BeginDuels();
        Faults.FailNext(nameof(IBackendRankings.SetRandomInformation), "503", "ServiceUnavailable");
        Until(static () => World.Find<UIConfirmPopup>() != null, MostSeconds);
        Run(0.5);
        // Refuses to try again, which gives up the result.
        Popup<UIConfirmPopup>().OnExitClick();
        Until(static () => World.Find<UIArenaPopup>() == null && World.Find<UIArenaLobbyPopup>() == null);
        AssertLanesFight();
        // The victory was never stored, so neither the count nor the score may have moved on this
        // device.
        Assert.Equal((0, 0L), (Arena.SeasonVictoryCount, Arena.SeasonScore));
        Assert.NotEmpty(TakeErrors());

        // Checks the same again after a start, because a stored state that still had the arena's
        // parties in place of the lanes would show only then.
        Restart(FirstDay.AddHours(1));
        Play();
        Run(2);
        AssertLanesFight();
        OpenLobby();
        FindRival();

        static void AssertLanesFight()
        {
            Assert.True(GameSlotFactory.Instance.Instances["Lane0"] is { HasManager: true, Owner.IsActive: true });
            Assert.DoesNotContain(Arena.Slots, static s => s.HasManager);
            // An overlay that doesn't exist gives null, which fails here as well. It has to be
            // there and be switched off.
            Assert.False(UILoadOverlay.I?.IsActive);
        }
    }

    [Theory]
    // In the first case, the server never receives the score. In the second one, it has just stored the score, but the game hasn't received
    // the answer.
    [InlineData(nameof(IBackendServer.GetChart), 0)]
    [InlineData(nameof(IBackendRankings.UpdateLeaderboardScore), 1)]
    public void A_session_killed_before_its_pay_counts_and_pays_once_at_the_next_start(string slowStep, int counted)
    {
        Play();
        int laurels = Amount("Laurel");
        BeginDuels();
        // Far longer than the three seconds that follow the duels, so the kill below comes while
        // the answer is still missing.
        Faults.SlowNext(slowStep, 30);
        // Five results together mean that all duels are over, whoever won them.
        Until(static () => Popup<UIArenaPopup>() is var duels && duels.VictoryCount + duels.DefeatCount == 5, MostSeconds);
        Run(3);
        Assert.Equal((counted, laurels), (Arena.SeasonVictoryCount, Amount("Laurel")));
        // The first start has to make up for the lost pay. The second one proves that it was then
        // struck off and isn't paid again.
        foreach (int hours in new[] { 1, 2 })
        {
            Kill(FirstDay.AddHours(hours));
            Play();
            Run(2);
            Assert.Equal((1, 0, laurels + 24), (Arena.SeasonVictoryCount, Arena.SeasonDefeatCount, Amount("Laurel")));
            Assert.InRange(Arena.SeasonScore, 10, 100);
            // Score and count on the device could be right while the leaderboard still lacks the
            // points, so the server is asked as well.
            var ranked = Services.Backend.Rankings.GetOwnLeaderboardEntry(Arena.SeasonLeaderboardUuid, 0).SendNow();
            Assert.Equal($"{Arena.SeasonScore}", Assert.Single(LeaderboardEntry.ReadAll(ranked)).Score);
        }
    }

    [Fact]
    public void Whoever_leaves_before_the_result_is_shown_gets_it_all_the_same()
    {
        Play();
        int laurels = Amount("Laurel");
        BeginDuels();
        // Leaves ten seconds in which the page can be closed before the server has answered.
        Faults.SlowNext(nameof(IBackendRankings.SetRandomInformation), 10);
        Until(static () => Popup<UIArenaPopup>() is var duels && duels.VictoryCount + duels.DefeatCount == 5, MostSeconds);
        Popup<UIArenaPopup>().Escape();
        Until(static () => World.Find<UIArenaPopup>() == null);
        // Nothing may be counted before the answer. Victory and pay then have to arrive without
        // the page that started the upload.
        Assert.Equal(0, Arena.SeasonVictoryCount);
        Until(static () => Arena.SeasonVictoryCount == 1);
        Until(() => Amount("Laurel") == laurels + 24);
    }

    [Fact]
    public void Whoever_leaves_early_and_looks_for_the_next_rival_at_once_has_the_new_score_there()
    {
        Play();
        BeginDuels();
        Faults.SlowNext(nameof(IBackendRankings.SetRandomInformation), 20);
        Until(static () => Popup<UIArenaPopup>() is var duels && duels.VictoryCount + duels.DefeatCount == 5, MostSeconds);
        Popup<UIArenaPopup>().Escape();
        Until(static () => World.Find<UIArenaPopup>() == null);
        Tap("Fight");
        // The search has to wait for the score that is still on its way, up to 20 seconds, which
        // is why the limit is longer here.
        Until(static () => World.Find<UIArenaExpeditionPopup>() != null, 30);
        Until(static () => Arena.SeasonVictoryCount == 1, 30);
        // The points to win or lose are worked out from this score. An old one would make the next
        // result undo the last.
        Assert.Equal(Arena.SeasonScore, Popup<UIArenaExpeditionPopup>().Scores.Player);
    }

    [Fact]
    public void A_result_that_is_on_its_way_outlives_a_kill_even_if_the_parties_were_saved_meanwhile()
    {
        Play();
        BeginDuels();
        Faults.SlowNext(nameof(IBackendRankings.SetRandomInformation), 30);
        Until(static () => Popup<UIArenaPopup>() is var duels && duels.VictoryCount + duels.DefeatCount == 5, MostSeconds);
        Popup<UIArenaPopup>().Escape();
        Until(static () => World.Find<UIArenaPopup>() == null);
        // Saves the parties while the result is still unanswered, which writes the arena's state a
        // second time.
        Tap("SetUp");
        UntilOpen<UIArenaRosterPopup>();
        Run(0.5);
        Tap("Buttons/Save");
        Until(static () => World.Find<UIArenaRosterPopup>() == null);
        // Writes out whatever is waiting. The next start then reads the state after the save, and
        // that one has to contain the open result as well.
        BackEndTransactionManager.Instance.FlushAll();
        Run(1);
        Kill(FirstDay.AddHours(1));
        Play();
        Run(2);
        Assert.Equal(1, Arena.SeasonVictoryCount);
    }

    [Fact]
    public void Whoever_saves_the_parties_while_a_result_is_stored_keeps_its_points()
    {
        Play();
        BeginDuels();
        long before = Arena.SeasonScore;
        Faults.SlowNext(nameof(IBackendRankings.SetRandomInformation), 10);
        Until(static () => Popup<UIArenaPopup>() is var duels && duels.VictoryCount + duels.DefeatCount == 5, MostSeconds);
        Popup<UIArenaPopup>().Escape();
        Until(static () => World.Find<UIArenaPopup>() == null);
        Tap("SetUp");
        UntilOpen<UIArenaRosterPopup>();
        Run(0.5);
        // The first delay already holds the call of the result, so this one hits the next call,
        // which is the one that Save leads to.
        Faults.SlowNext(nameof(IBackendRankings.SetRandomInformation), 20);
        // Makes sure that the save really begins with the old score. If it sent that score along
        // and came last, the new points would be lost.
        Assert.Equal(before, Arena.SeasonScore);
        Tap("Buttons/Save");
        // Both delays can follow each other, which makes 30 seconds.
        Until(static () => World.Find<UIArenaRosterPopup>() == null, 40);
        Assert.Equal(1, Arena.SeasonVictoryCount);
        Assert.True(Arena.SeasonScore > before);
    }

    [Fact]
    public void A_damaged_reward_takes_nothing_from_the_purse()
    {
        Play();
        Hold("Laurel", 50);
        // Stored like a pay that is still due, but with a negative amount. If it were paid out, 50
        // laurels would become 26. It has to be dropped, so that it doesn't come back at each
        // start.
        Arena.Storage.SetItemString(Arena.Id, "DuePay", "Laurel:-24");
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal((false, 50), (Arena.HasDue, Amount("Laurel")));
    }

    [Fact]
    public void Whoever_leaves_early_and_then_gives_up_on_the_result_gets_nothing_later()
    {
        Play();
        int laurels = Amount("Laurel");
        BeginDuels();
        // The call fails only after ten seconds, when the page has long been closed. The question
        // then has to appear without it.
        Faults.FailNext(nameof(IBackendRankings.SetRandomInformation), "503", "ServiceUnavailable");
        Faults.SlowNext(nameof(IBackendRankings.SetRandomInformation), 10);
        Until(static () => Popup<UIArenaPopup>() is var duels && duels.VictoryCount + duels.DefeatCount == 5, MostSeconds);
        Popup<UIArenaPopup>().Escape();
        Until(static () => World.Find<UIArenaPopup>() == null);
        Until(static () => World.Find<UIConfirmPopup>() != null);
        Run(0.5);
        Popup<UIConfirmPopup>().OnExitClick();
        Run(1);
        Assert.NotEmpty(TakeErrors());

        // Giving up has to remove the stored result too. Otherwise this start would take it for
        // one that was cut off by a kill, and pay it.
        Restart(FirstDay.AddHours(1));
        Play();
        Run(2);
        Assert.Equal((0, laurels), (Arena.SeasonVictoryCount, Amount("Laurel")));
    }

    [Fact]
    public void Whoever_gives_up_sees_all_five_duels_lost_also_those_that_were_won()
    {
        Play();
        BeginDuels();
        var duels = Popup<UIArenaPopup>();
        // One duel has to be won already, so that giving up must turn a victory into a defeat.
        Until(() => duels.VictoryCount == 1, MostSeconds);
        duels.OnExitClick();
        Retry();
        // In another duel, the last blow has already been struck.
        var lane = Arena.Slots[1];
        // Reports a finished duel after all five have been given up. The totals and the marks
        // mustn't change any more.
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(true, lane.Id, lane.GetStageLevel(), lane.CharacterIds));
        Run(0.1);
        Assert.Equal((0, 5), (duels.VictoryCount, duels.DefeatCount));
        Assert.All(duels.Owner.AllBelow<UIArenaPopupMark>(), static m => Assert.Equal((true, false), (m.lost.ActiveSelf, m.won.ActiveSelf)));
    }

    [Fact]
    public void A_hero_stands_in_one_place_of_all_parties_and_the_lanes_change_only_when_they_are_saved()
    {
        Play();
        SetUpParties();
        // Copies of the ids, which later changes to the parties can't reach.
        string?[] first = [.. Arena.Slots[0].CharacterIds], second = [.. Arena.Slots[1].CharacterIds];
        Tap("SetUp");
        UntilOpen<UIArenaRosterPopup>();
        var roster = Popup<UIArenaRosterPopup>();
        Tap("Buttons/Fill");
        // The parties are the best ones already, so the button only says so and asks nothing.
        Until(() => World.Find<UIMessageOverlayItem>()?.Owner.GetBelow<Label>()!.Text == Localization.Get("Party.Best"));
        var hero = CharacterFactory.Instance.Instances[second[2]!];
        // The hero stood in the second party. Setting him into the first has to take him out
        // there, which leaves a gap and breaks that party's formations.
        roster.parties[0].SetCharacter(0, hero);
        Assert.True(roster.TryGetCharacterSlot(hero.Id, out var slot) && slot == Arena.Slots[0] && roster.parties[1].HasEmptySlot);
        Run();
        Assert.All(roster.parties[1].formations, static f => Assert.Equal(Localization.Get("Formation.Message.NotFound"), f.title.Text));
        Tap("Buttons/Save");
        // A party with a gap can't be saved, so the page stays open. Leaving it then throws the
        // changes away, and the lanes keep their heroes.
        Assert.True(roster.IsActive);
        roster.OnExitClick();
        Until(static () => UIArenaRosterPopup.Instance == null);
        Assert.Equal([first, second], Arena.Slots.Take(2).Select(static s => s.CharacterIds));
    }

    [Theory]
    [InlineData("Hero")]
    [InlineData("Kept")]
    public void A_click_on_the_parties_while_their_page_closes_opens_no_other(string button)
    {
        Play();
        SetUpParties();
        Tap("SetUp");
        UntilOpen<UIArenaRosterPopup>();
        Run(0.5);
        var roster = Popup<UIArenaRosterPopup>();
        roster.OnExitClick();
        // No time passes after the exit click, so the page is still there and takes the tap. Its
        // button must not open another page any more.
        Assert.True(Pointer.Tap(roster.parties[0].Owner.AllBelow<Button>(false).First(b => b.Owner.Name == button).Owner));
        Run(1);
        // Whatever the escape key would close is the topmost page, and that has to be the lobby
        // again.
        Assert.IsType<UIArenaLobbyPopup>(ProjectManager.I.UI.TargetEscape);
    }

    [Fact]
    public void The_best_parties_take_in_whoever_has_become_stronger_and_leave_all_others_in_their_places()
    {
        Play();
        SetUpParties();
        Tap("SetUp");
        UntilOpen<UIArenaRosterPopup>();
        var roster = Popup<UIArenaRosterPopup>();
        string[] before = [.. roster.parties.SelectMany(static p => p.CharacterIds)];
        // The one hero who has to make room. All in the parties have level 80, so the rookie with
        // level 120 is stronger than him.
        var weakest = before.Select(static id => CharacterFactory.Instance.Instances[id]).MinBy(static c => c.BattleScore)!;
        var rookie = CharacterFactory.Instance.Instances.Values.First(c => !before.Contains(c.Id));
        rookie.SetLevel(120);
        Tap("Buttons/Fill");
        UntilOpen<UIAutoFillConfirmPopup>();
        Run(0.5);
        // The question alone changes nothing. The heroes move when it's confirmed.
        Assert.Equal(before, roster.parties.SelectMany(static p => p.CharacterIds));
        Popup<UIAutoFillConfirmPopup>().OnConfirmClick();
        string[] now = [.. roster.parties.SelectMany(static p => p.CharacterIds)];
        // The rookie takes exactly the place of the weakest, and the order of the others stays.
        // Sorting the parties anew would tear apart what the player has arranged.
        Assert.Equal(before.Select(id => id == weakest.Id ? rookie.Id : id), now);
        Run(1);
        Tap("Buttons/Fill");
        Run(0.5);
        // A second try finds nothing to improve, so it must not ask again.
        Assert.Null(World.Find<UIAutoFillConfirmPopup>());
        Assert.Equal(now, roster.parties.SelectMany(static p => p.CharacterIds));
    }

    [Fact]
    public void Sending_the_rival_away_is_a_defeat_and_without_a_rival_no_ticket_is_gone()
    {
        Play();
        SetUpParties();
        SetScore(100);
        int tickets = Amount("ArenaTicket");
        // Each attempt to find a rival reads rows once. An empty answer for every attempt makes
        // the whole search fail.
        for (int i = 0; i < SettingHub.I.arena.matchmakingTrialCount; i++) Faults.AnswerNext(nameof(IBackendTables.ReadLatest), new { Responses = Array.Empty<int>() });
        Tap("Fight");
        Run(3);
        Assert.Equal((true, tickets), (World.Find<UIArenaExpeditionPopup>() == null, Amount("ArenaTicket")));

        // Two taps must find only one rival.
        Popup<UIArenaLobbyPopup>().OnEnterClick();
        Popup<UIArenaLobbyPopup>().OnEnterClick();
        Until(static () => UIArenaExpeditionPopup.IsValid);
        var rival = Popup<UIArenaExpeditionPopup>();
        // The most that can be won is a session of five to nothing. The page shows the gain and
        // not the new score, hence the 100 that are taken off.
        ArenaTier.GetTier(100)!.GetVictoryScore(100, rival.Scores.Rival, 5, 0, out long best);
        Assert.Contains($"up to {best - 100} points", TextOf<UIArenaExpeditionPopup>());
        rival.OnAbortClick();
        Retry();
        Until(static () => World.Find<UIArenaExpeditionPopup>() == null);
        // One ticket is gone for the two taps and the search that failed before them.
        Assert.Equal((0, 1, tickets - 1), (Arena.SeasonVictoryCount, Arena.SeasonDefeatCount, Amount("ArenaTicket")));
        // The defeat costs between 5 and 30 of the 100 points.
        Assert.InRange(Arena.SeasonScore, 70, 95);
    }

    [Fact]
    public void Without_a_ticket_each_entry_costs_more_gems()
    {
        Play();
        SetUpParties();
        Hold("ArenaTicket", 0);
        // A damaged number counts as none.
        Arena.AlternateCount = -3;
        foreach (int price in (int[])[50, 100, 150])
        {
            // Filled up before each entry, so that 150, 100 and 50 gems have to be left.
            Hold("Gem", 200);
            Popup<UIArenaLobbyPopup>().OnEnterClick();
            Until(static () => UIArenaExpeditionPopup.IsValid);
            Assert.Equal(200 - price, Amount("Gem"));
            // The session has to be ended before the lobby lets the player in again.
            Popup<UIArenaExpeditionPopup>().OnAbortClick();
            Retry();
            Until(static () => World.Find<UIArenaExpeditionPopup>() == null);
        }
    }

    [Fact]
    public void A_new_season_begins_once_and_a_wrong_clock_or_a_silent_server_begins_none()
    {
        Restart(LastEvening);
        Play();
        OpenLobby();
        SetScore(1450);
        // The clock goes an hour on, into April, then back to the last evening of March, and on
        // again. The first step turns 1450 points into 500. The others must not cut them again.
        foreach (var at in new[] { LastEvening.AddHours(1), LastEvening, LastEvening.AddHours(2) })
        {
            Restart(at);
            Play();
            OpenLobby();
            Assert.Equal((500, 500), (Arena.SeasonScore, SettingHub.I.Leaderboard.arenaSeasonLeaderboard!.ScoreCache));
        }
        Popup<UIArenaLobbyPopup>().OnExitClick();
        Until(static () => World.Find<UIArenaLobbyPopup>() == null);
        // The answer has no content, so the season can't be checked. The lobby then stays closed,
        // and the score remains as it is.
        Faults.AnswerNext(nameof(IBackendServer.GetChart), new { });
        SettingHub.I.UI.OpenArenaLobbyPopup();
        Run(2);
        Assert.Equal((500, true), (Arena.SeasonScore, World.Find<UIArenaLobbyPopup>() == null));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_clock_that_was_a_month_ahead_costs_no_points_once_it_is_right_again()
    {
        Play();
        OpenLobby();
        SetScore(1450);
        // Day 31 lies in the next season and cuts 1450 points to 500. On day 1, the clock is right
        // again but the score is still cut. The start on day 2 brings the 1450 points back, and
        // the real change on day 31 cuts them as before.
        foreach (var (days, score) in new[] { (31, 500), (1, 500), (2, 1450), (31, 500) })
        {
            Restart(FirstDay.AddDays(days));
            Play();
            bool isDone = false;
            Arena.ValidateSeason(() => isDone = true, null);
            Until(() => isDone);
            // The day stands on both sides so that a failure names the step in which it happened.
            Assert.Equal((days, score, days == 31), (days, Arena.SeasonScore, Arena.HasSeasonNews));
            // Cleared by hand, so that the next step shows whether the check sets it anew.
            Arena.HasSeasonNews = false;
        }
    }

    [Fact]
    public void A_season_that_ends_while_the_lobby_stands_open_makes_way_for_the_next()
    {
        Restart(LastEvening);
        Play();
        OpenLobby();
        SetScore(950);
        // Passes midnight by more than a minute and a half, with the lobby open all the time.
        // Longer frames keep the number of steps low.
        Run(700, frame: 0.25);
        var lobby = Assert.Single(World.FindAll<UIArenaLobbyPopup>(), static l => l.IsActive);
        Assert.Equal(200, Arena.SeasonScore);
        // The visible page has to show the new score too, not just the arena's data.
        Assert.Contains("200", lobby.Owner.AllBelow<Label>(false).Select(static l => l.Text));
        // The season that has just ended can't end in 20 days, so this has to be the date of the
        // next one.
        Assert.True(SettingHub.I.arena.seasonLeaderboard.EndDateTime > ProjectManager.I.ServerTime.UtcNow.AddDays(20));
    }

    [Fact]
    public void Rewards_that_stand_open_over_a_seasons_end_count_the_days_of_the_next_one()
    {
        Restart(LastEvening);
        Play();
        SettingHub.I.UI.OpenArenaRewardPopup();
        Run(700);
        bool isLoaded = false;
        // The page isn't opened again after the new data has come, so its countdown has to take
        // over the new end by itself.
        FablewickTitleDatabase.Instance.LoadTitleData(_ => isLoaded = true);
        Until(() => isLoaded);
        Run(1);
        Assert.Contains(World.Find<UIArenaRewardPopup>()!.Owner.AllBelow<Countdown>(false), static c => c.Until > ProjectManager.I.ServerTime.UtcNow.AddDays(20));
    }

    [Fact]
    public void A_session_that_outlasts_its_season_is_paid_and_leaves_the_new_score_alone()
    {
        Restart(LastEvening);
        Play();
        SetUpParties();
        SetScore(950);
        int laurels = Amount("Laurel");
        Grow();
        FindRival();
        // The rival was found in the old season, and the duels begin in the new one.
        Run(700);
        Tap("Enter");
        Until(static () => World.FindAll<UIArenaPopupResult>().Any(static r => r.Owner.IsActive), MostSeconds);
        // The new season starts with 200 of the 950 points. The victory belongs to the old one, so
        // it moves neither score nor counts, but the laurels are paid.
        Assert.Equal((200, 0, 0), (Arena.SeasonScore, Arena.SeasonVictoryCount, Arena.SeasonDefeatCount));
        Assert.True(Amount("Laurel") > laurels);
        Assert.Equal(950, Popup<UIArenaPopup>().NewScore);

        // The arena explains why the score has changed, and shows no place from the last season.
        Run(1);
        Tap("Confirm");
        Until(static () => World.FindAll<UIMessageOverlayItem>().Any(static t => t.Owner.AllBelow<Label>(false).Any(static l => l.Text == Localization.Get("Arena.NewSeason"))), MostSeconds);
        // The news is used up once it has been shown, so that it doesn't appear again.
        Assert.Equal((false, null), (Arena.HasSeasonNews, Arena.Settings.seasonLeaderboard.MyRecords));
    }

    [Theory]
    // The lobby begins the new season at once. At home, the game only learns of it. Elsewhere, it doesn't until the server refuses the score.
    [InlineData("Lobby", 200, 0)]
    [InlineData("Home", 1000, 1)]
    [InlineData("World", 1000, 1)]
    public void A_score_that_is_stored_only_after_its_season_leaves_the_new_one_alone(string place, int score, int victories)
    {
        Restart(LastEvening);
        Play();
        OpenLobby();
        SetScore(950);
        if (place != "Lobby") Popup<UIArenaLobbyPopup>().OnExitClick();
        if (place == "World") Screens.OpenWorldWindow();
        string former = Arena.Settings.seasonLeaderboard.Uuid;
        // At most ten seconds of the season are left now. The upload begins within it, and the
        // delay of 60 seconds below makes its answer come after the end.
        Run(590);
        bool isStored = false;
        var upload = new ArenaScoreUpload(ProjectManager.ArenaModule.ScoreUpdateContext.SessionVictory, 1000);
        Faults.SlowNext(nameof(IBackendRankings.SetRandomInformation), 60);
        upload.Begin(() => isStored = true, static () => { });
        Until(() => isStored, 70);
        Assert.NotEqual(former, Arena.Settings.seasonLeaderboard.Uuid);
        // A score that is left out of the season must not call itself counted, because the
        // result's page relies on it.
        Assert.Equal((score, victories, victories > 0), (Arena.SeasonScore, Arena.SeasonVictoryCount, upload.IsCounted));
        // Quests count the victory in any case.
        Assert.Equal(1, StellanManager.I.Quest["ArenaWins"].Core.CurrentValue);
        // Whatever the device shows, the new leaderboard must hold no entry of the player.
        Assert.Equal("404", Services.Backend.Rankings.GetOwnLeaderboardEntry(Arena.Settings.seasonLeaderboard.Uuid, 0).SendNow().StatusCode);
        // Only from the world does the game send the score to a season that is over, and that
        // refusal is logged.
        Assert.Equal(place == "World", TakeErrors().Count > 0);
    }

    [Fact]
    public void Duels_against_odd_parties_end()
    {
        Play();
        SetUpParties();
        ArenaCharacterData Hero(string id, params (string Id, int Value)[] stats) => new() { Id = id, Properties = [.. stats.Select(static s => new GamePropertyData(s.Id, s.Value))] };
        // No heroes, unknown and empty ids, empty places, the same hero twice, an unknown value,
        // no health with the greatest power, the greatest health without speed, and a party that
        // is missing altogether.
        ArenaSlotData?[] roster =
        [
            new() { Characters = [] }, new() { Characters = [Hero("Nobody"), null, Hero(""), null] }, new() { Characters = [Hero("Bram"), Hero("Bram", ("Nothing", 7))] },
            new() { Characters = [Hero("Odile", ("Health", 0), ("Power", int.MaxValue)), Hero("Nyx", ("Health", int.MaxValue), ("Speed", 0))] }, null,
        ];
        Arena.Play(0, ArenaRivalData.CreateInstance(Arena), [0, 1, 2, 3, 4], 0, new ArenaRivalData { Roster = roster }, UIArenaRegistry.Mode.StartOnBegin);
        // The result appears only when all five duels are over, so none of these parties may crash
        // a duel or let it run forever.
        Until(static () => World.FindAll<UIArenaPopupResult>().Any(static r => r.Owner.IsActive), 100);
    }

    [Fact]
    public void Nobody_is_much_stronger_than_one_rival_and_much_weaker_than_the_next()
    {
        Play();
        bool isRead = false;
        // Asks for rivals around score 0 with the widest range. The second download needs the
        // owners that the first one finds, so it has to wait for its callback.
        Arena.DownloadMatchmakingTable(0, int.MaxValue, 100, () => Arena.DownloadRivalTable(Arena.MatchmakingTable, () => isRead = true, null), null);
        Until(() => isRead);
        int[] scores = [.. Arena.RivalTable.Values.Select(static r => r.Roster.Sum(static p => p!.BattleScore)).Order()];
        Assert.NotEmpty(scores);
        // Sorted by strength, each rival may be at most a tenth stronger than the one before.
        // After 1000 comes 1100 at the most.
        for (int i = 1; i < scores.Length; i++) Assert.InRange(scores[i] / (double)scores[i - 1], 1, 1.1);
    }

    [Fact]
    public void Every_day_fills_the_tickets_up()
    {
        Play();
        var tickets = CurrencyFactory.Instance.Instances["ArenaTicket"];
        // One ticket is filled up to 5, but 7 stay 7, because the daily filling must not take away
        // what goes beyond it.
        foreach (var (before, after) in new[] { (1, 5), (7, 7) })
        {
            tickets.SetAmount(before);
            // Counts the entries paid with gems. The new day has to set it back, so that the price
            // starts at its lowest again.
            Arena.AlternateCount = 2;
            PingSystem.Ping(null, new TimerDayChangedEvent(1));
            Assert.Equal((after, 0), (tickets.Amount, Arena.AlternateCount));
        }
    }
}
