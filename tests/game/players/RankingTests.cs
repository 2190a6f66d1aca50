/*
 * Checks how scores reach the rankings and what the game shows of them: the journey ranking, where
 * the best score counts, and the arena ranking, which starts afresh with each season. An upload
 * first needs a row in a backend table and then updates the ranking; uploads to one ranking wait
 * for each other, and ScoreCache changes once a score has arrived. Season tests start ten minutes
 * before the season ends and run the clock across that moment. They compare the season's Uuid
 * before and after, since the same asset stands for both seasons. OwnScore asks the backend for
 * what really arrived, and Win sends journey scores together.
 */
using System.Text.Json;
using Services;
using Tests.Start;

namespace Tests.Players;

public sealed class RankingTests : GameTest
{
    /// <summary>
    /// The season ends at midnight UTC, 600 seconds after this. The run times below are chosen
    /// against that number: 540 and 595 stop short of the end, 700 goes past it.
    /// </summary>
    private static readonly DateTimeOffset LastEvening = new(2026, 3, 31, 23, 50, 0, TimeSpan.Zero);

    private static ProgressBasedLeaderboardAsset Journey => SettingHub.I.Leaderboard.progressBasedLeaderboard!;

    private static ArenaLeaderboardAsset Season => SettingHub.I.Leaderboard.arenaSeasonLeaderboard!;

    /// <summary>
    /// Waits for the success callback, so a failed download ends in a timeout of Until and not in a
    /// wrong score. The result is null if the player has no place yet.
    /// </summary>
    private static string? OwnScore(AbstractLeaderboardAsset board)
    {
        bool isDone = false;
        board.DownloadMyRecords(() => isDone = true, null, true);
        Until(() => isDone);
        return board.MyRecords?[0].Score;
    }

    /// <returns>The season's identifier, which changes ten minutes later.</returns>
    private string ScoreTenOnTheLastEvening()
    {
        Restart(LastEvening);
        Play();
        Season.UploadMyRecord(10, 5, null, null);
        // Waits until the score has arrived, so that it surely belongs to the season whose
        // identifier is returned.
        Until(static () => Season.ScoreCache == 10);
        return Season.Uuid;
    }

    [Fact]
    public void The_first_victory_brings_a_place_that_later_ones_in_earlier_lands_keep()
    {
        Play();
        Assert.Null(Journey.MyRecords);
        // The journey ranking gets its row by itself after the start. Waiting for it keeps that
        // first upload apart from the victories below.
        Until(static () => Journey.RowInDate.Length > 0, 120);
        // The first score is still being sent while the others wait.
        Win(("WhisperMeadow", 8), ("HushedPass", 6), ("WhisperMeadow", 9));
        // Of the three, level 6 in HushedPass is the farthest and gives 2006. The later win at
        // level 9 in WhisperMeadow is worth less, although its level is higher.
        Assert.Equal("2006", OwnScore(Journey));

        // A crash loses what was saved locally since the last save, but the ranking still has it.
        Journey.ResetScoreCache();
        Restart(FirstDay.AddHours(1));
        Play();
        // After the restart the cache is filled from the ranking. Without that, the lower victory
        // that follows would look like a new best and overwrite 2006.
        Until(static () => Journey.ScoreCache == 2006);
        Win("WhisperMeadow", 9);
        Assert.Equal("2006", OwnScore(Journey));

        // A damaged score would otherwise keep all others away.
        Journey.ResetScoreCache(long.MaxValue);
        Assert.Equal("2006", OwnScore(Journey));
        Assert.Equal(2006, Journey.ScoreCache);
    }

    [Fact]
    public void The_log_says_once_that_lower_scores_stay_behind_the_best()
    {
        Play();
        int lines = 0;
        Log.Written += Count;
        Win("HushedPass", 6);
        // Four scores below the best give a single line in the log. A new best at level 7 starts
        // this over, so the next lower score brings the second line.
        for (int level = 5; level < 9; level++) Win("WhisperMeadow", level);
        Assert.Equal(1, lines);
        Win("HushedPass", 7);
        Win("WhisperMeadow", 9);
        // Takes the handler off again, so that it doesn't go on counting after this test.
        Log.Written -= Count;
        Assert.Equal(2, lines);

        void Count(LogEntry entry) => lines += entry.Message.Contains("score clamped; id = RankingProgress", StringComparison.Ordinal) ? 1 : 0;
    }

    [Fact]
    public void Scores_that_come_together_go_one_after_the_other_and_the_last_one_stays()
    {
        Play();
        var heard = new List<string>();
        // Slows down both the creation of the row and the first update, so the other three scores
        // arrive while the first is still on its way.
        Services.Faults.SlowNext(nameof(IBackendTables.Insert), 2);
        Services.Faults.SlowNext(nameof(IBackendRankings.UpdateLeaderboardScore), 2);
        for (int i = 1; i <= 4; i++)
        {
            // Copied inside the loop because the callback runs later, when the loop variable has
            // already moved on to its last value.
            int score = i * 10;
            Season.UploadMyRecord(score, 5, () => heard.Add($"{score}"), null);
        }
        Until(() => heard.Count == 4);
        Assert.Equal(["10", "20", "30", "40"], heard);
        Assert.Equal("40", OwnScore(Season));
        // Four scores share one row. Had they not waited for each other, each might have created
        // its own.
        Assert.Single(Services.Backend.Tables.Query("ArenaSeasonRank").SendNow().Rows);
    }

    [Fact]
    public void A_row_without_a_name_is_a_failure_and_the_next_score_tries_again()
    {
        Play();
        int failures = 0;
        // The answer counts as a success but doesn't name the new row. The first score must fail
        // on that, and the second has to ask for a row again instead of using an empty name.
        Services.Faults.AnswerNext(nameof(IBackendTables.Insert), new { });
        Season.UploadMyRecord(10, 5, null, _ => failures++);
        Season.UploadMyRecord(20, 5, null, _ => failures++);
        Until(static () => Season.ScoreCache == 20);
        Assert.Equal(1, failures);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_score_whose_row_is_lost_gets_a_new_one()
    {
        Play();
        Season.UploadMyRecord(10, 5, null, null);
        Until(static () => Season.ScoreCache == 10);
        // Replaces the stored name of the row with one the backend doesn't have. The next upload
        // has to notice that and create a new row without reporting a failure to the player.
        ProjectManager.I.Leaderboard.Storage.SetItemString(Season.Id, "r", "lost");
        Season.UploadMyRecord(20, 5, null, null);
        Until(static () => Season.ScoreCache == 20);
        Assert.Equal("20", OwnScore(Season));
    }

    [Fact]
    public void After_a_seasons_end_the_new_one_is_shown_and_scores_go_there_from_the_next_one_on()
    {
        string former = ScoreTenOnTheLastEvening();
        // At home, the game would notice the new season by itself.
        SettingHub.I.UI.OpenWorldWindow();
        Run(700);
        int failures = 0;
        // The game still holds the former season here. The upload fails, and through it the game
        // learns of the new season; the score of 12 isn't carried over, and 15 is the first to
        // count there.
        Season.UploadMyRecord(12, 5, null, _ => failures++);
        Until(() => failures == 1);
        Assert.NotEqual(former, Season.Uuid);
        Season.UploadMyRecord(15, 5, null, null);
        Until(static () => Season.ScoreCache == 15);
        Assert.Equal("15", OwnScore(Season));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_score_that_waits_for_another_over_the_seasons_end_stays_out_of_the_new_one()
    {
        string former = ScoreTenOnTheLastEvening();
        Run(595);
        int failures = 0;
        // Five seconds before the end, 12 is sent with an answer that takes 30 seconds, and 15 has
        // to wait behind it. The next 15 seconds cross the end with both still open.
        Faults.SlowNext(nameof(IBackendRankings.UpdateLeaderboardScore), 30);
        Season.UploadMyRecord(12, 5, null, null);
        Season.UploadMyRecord(15, 5, null, _ => failures++);
        Run(15);
        // Brings the new season in while the uploads are pending. When the turn of 15 comes, its
        // season is over, so it must fail and leave both the ranking and the cache of the new one
        // empty.
        ProjectManager.I.Arena.ValidateSeason(null, null);
        Until(() => failures == 1, 30);
        Assert.NotEqual(former, Season.Uuid);
        Assert.Equal((null, 0), (OwnScore(Season), Season.ScoreCache));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Whoever_looks_at_the_ranking_after_the_seasons_end_sees_the_new_one()
    {
        string former = ScoreTenOnTheLastEvening();
        Assert.Equal("10", OwnScore(Season));
        Run(700);
        // Opens the ranking with the former season's identifier still in place, and its own record
        // too. The page has to find the new season itself, without asking the player anything.
        SettingHub.I.UI.OpenLeaderboardPopup(Season);
        Until(() => Season.Uuid != former && Season.TopRecords != null);
        Run(1);
        Assert.Equal((null, null), (Season.MyRecords, World.Find<UIConfirmPopup>()));
        Assert.True(World.Find<UILeaderboardPopup>()!.season.Until > ProjectManager.I.ServerTime.UtcNow);
    }

    [Fact]
    public void A_ranking_that_stands_open_over_the_seasons_end_goes_over_into_the_new_one()
    {
        Restart(LastEvening);
        Play();
        var page = SettingHub.I.UI.OpenLeaderboardPopup(Season);
        Until(static () => Season.TopRecords != null);
        var end = page.season.Until;
        Assert.Equal(Season.EndDateTime, end);
        Run(700);
        Assert.True(page.season.Until > end);
        Assert.Null(World.Find<UIConfirmPopup>());
    }

    [Fact]
    public void A_late_answer_about_the_former_season_isnt_taken_for_the_new_one()
    {
        string former = ScoreTenOnTheLastEvening();
        Run(595);
        Faults.SlowNext(nameof(IBackendRankings.GetLeaderboardPage), 30);
        Faults.SlowNext(nameof(IBackendRankings.GetOwnLeaderboardEntry), 30);
        // Both answers come 30 seconds later, about 25 seconds after the season's end. They still
        // describe the former season, so its 10 points must not appear as the player's record in
        // the new one.
        Season.DownloadTopRecords(0, null, null, true);
        Season.DownloadMyRecords(null, null, true);
        Run(60);
        Assert.NotEqual(former, Season.Uuid);
        Assert.Null(Season.MyRecords);
    }

    [Fact]
    public void Places_seen_just_before_the_seasons_end_arent_shown_after_it()
    {
        string former = ScoreTenOnTheLastEvening();
        // One minute before the end, the records loaded here are still fresh when the season
        // changes. Age alone wouldn't remove them, so the change itself has to.
        Run(540);
        SettingHub.I.UI.OpenLeaderboardPopup(Season);
        Until(static () => Season is { TopRecords: not null, MyRecords: not null });
        World.Find<UILeaderboardPopup>()!.Escape();
        // At home, the game notices the new season by itself.
        Until(() => Season.Uuid != former, 120);
        SettingHub.I.UI.OpenLeaderboardPopup(Season);
        Run(1);
        Assert.Null(Season.MyRecords);
    }

    /// <summary>
    /// 2000 points are enough for the first page, so the player's row appears twice: once in the
    /// list and once below it.
    /// </summary>
    [Fact]
    public void The_players_own_place_is_below_the_list_even_if_the_list_shows_it()
    {
        Play();
        Season.UploadMyRecord(2000, 5, null, null);
        Until(static () => Season.ScoreCache == 2000);
        SettingHub.I.UI.OpenLeaderboardPopup(Season);
        Until(static () => Season is { TopRecords: not null, MyRecords: not null });
        Run(0.5);
        Assert.Equal(2, World.FindAll<UILeaderboardPopupListItem>().Count(static r => r.IsOwn));
    }

    [Fact]
    public void A_new_name_stands_in_the_rankings_before_the_next_score()
    {
        Play();
        Season.UploadMyRecord(10, 5, null, null);
        Until(static () => Season.ScoreCache == 10);
        Assert.Equal("10", OwnScore(Season));
        SettingHub.I.UI.OpenLeaderboardPopup(Season);
        Until(static () => World.FindAll<UILeaderboardPopupListItem>().Exists(static r => r.IsOwn));
        // No score is sent after this. The open list must take over the new name by itself.
        App.Instance.AccountData.SetNickname("Ada", true);
        Until(static () => App.Instance.AccountData.Nickname == "Ada");
        Run(0.1);
        Assert.Contains(World.FindAll<UILeaderboardPopupListItem>().Find(static r => r.IsOwn)!.Owner.AllBelow<Label>(false), static l => l.Text == "Ada");
    }

    /// <summary>
    /// The tries are one second apart, so the seconds show how many there were. Two failures
    /// succeed after 2 seconds. Five retries make six tries, and six failures use them up after 5
    /// seconds. With 0 there is a single try, and -1 sets no limit.
    /// </summary>
    [Theory]
    [InlineData(2, 5, true, 2)]
    [InlineData(6, 5, false, 5)]
    [InlineData(1, 0, false, 0)]
    [InlineData(9, -1, true, 9)]
    public void A_row_is_asked_for_again_a_limited_number_of_times(int failures, int retries, bool succeeds, int seconds)
    {
        Play();
        for (int i = 0; i < failures; i++) Faults.FailNext(nameof(IBackendTables.Insert), "503", "Service Temporarily Unavailable");
        var heard = new List<bool>();
        AllocateRowInDate.QuickInvoke("ArenaSeasonRank", new BackendParam().Add("score", 1), r => heard.Add(r.InDate.Length > 0), _ => heard.Add(false), ProjectManager.I, 1, retries);
        double start = Clock.Seconds;
        Until(() => heard.Count > 0, 20);
        Assert.Equal(seconds, Clock.Seconds - start, 0.5);
        // Runs on after the result, to be sure that no second callback follows.
        Run(3);
        Assert.Equal(succeeds, Assert.Single(heard));
    }

    /// <summary>
    /// A repeated player keeps the first score, 5 and not 9. Scores may come as text or as numbers,
    /// a missing guild gives null, and rows without a player or with an unreadable score are left
    /// out.
    /// </summary>
    [Fact]
    public void A_player_drawn_twice_counts_once_and_a_bad_row_not_at_all()
    {
        string[] rows =
        [
            """{"gamerInDate":"A","score":"5"}""", """{"gamerInDate":"B","score":7,"guildName":"Owls"}""", """{"gamerInDate":"A","score":9}""",
            """{"score":9}""", """{"gamerInDate":"C","score":"many"}""",
        ];
        var players = RandomInformation.ParseDictionary(new BackendReturnObject { Rows = [.. rows.Select(static r => JsonDocument.Parse(r).RootElement)] });
        Assert.Equal([("A", 5, null), ("B", 7, "Owls")], players.Select(static p => (p.Key, p.Value.Score, p.Value.GuildName)));
    }

    [Fact]
    public void A_fresh_page_is_shown_again_without_asking()
    {
        Play();
        int pages = 0;
        Journey.DownloadTopRecords(2, () => pages++, null, false);
        Until(() => pages == 1);
        var page = Journey.TopRecords![2];
        // Pages count from 0 and have ten entries, so page 2 holds the indexes 20 to 29.
        Assert.Equal(Enumerable.Range(20, 10).Select(static i => $"{i}"), page.Select(static e => e.Index));
        Journey.DownloadTopRecords(2, () => pages++, null, false);
        // Checked without waiting, as a page that is still fresh calls back at once. After 301
        // seconds it is too old, and a new list replaces it.
        Assert.Equal(2, pages);
        Assert.Same(page, Journey.TopRecords[2]);
        Run(301);
        Journey.DownloadTopRecords(2, () => pages++, null, false);
        Until(() => pages == 3);
        Assert.NotSame(page, Journey.TopRecords[2]);
    }

    [Fact]
    public void The_first_three_stand_above_the_rows_and_no_page_leaves_anybody_out()
    {
        Play();
        var page = SettingHub.I.UI.OpenLeaderboardPopup(Journey);
        // Ranks count from 0 here. The first page lists 3 to 9, as 0 to 2 are on the stands, and
        // the second goes on with 10 to 19 without a gap.
        Assert.Equal(Enumerable.Range(3, 7), Shown(0));
        page.OnNextPageClick();
        Assert.Equal(Enumerable.Range(10, 10), Shown(1));

        int[] Shown(int index)
        {
            // Waits for the page number and for a visible row, since the number alone doesn't tell
            // that the rows have arrived.
            Until(() => page.pageIndexCurrent!.Text == $"{index + 1}" && page.topRecordsContainer!.Children.Any(static c => c.ActiveSelf));
            return [.. page.topRecordsContainer!.Children.Where(static c => c.ActiveSelf).Select(RankOf)];
        }

        // Takes the first label that is a number and subtracts one, so a row marked 4 gives 3.
        // Labels that aren't numbers become -1 and are passed over.
        static int RankOf(SceneObject row) => row.AllBelow<Label>(false).Select(static l => int.TryParse(l.Text, out int rank) ? rank - 1 : -1).First(static rank => rank >= 0);
    }

    /// <summary>
    /// Scores of other players can be anything. Those that are too high, negative or below the
    /// first land give no level instead of an exception.
    /// </summary>
    [Theory]
    [InlineData(2006, "HushedPass", 6)]
    [InlineData(99999999, null, 0)]
    [InlineData(-1, null, 0)]
    [InlineData(999, null, 0)]
    public void A_foreign_score_names_a_level_or_none(long score, string? land, int level)
    {
        Play();
        var found = Journey.GetStageLevelFromScore(score);
        Assert.Equal((land, level), (found?.StageId, found?.StageLevel ?? 0));
    }

    private static void Win(string land, int level) => Win((land, level));

    /// <summary>Wins all levels in the same frame, like lanes that win at the same time.</summary>
    private static void Win(params (string Land, int Level)[] wins)
    {
        int uploads = 0;
        // Starts the uploads without letting the game run in between. Scores below the best call
        // back as well, so the count reaches the number of wins; a failed upload would leave Until
        // waiting.
        foreach (var level in wins.Select(static w => Level(w.Land, w.Level))) Journey.UploadMyRecord(Journey.GetScoreFromStageLevel(level), level, () => uploads++, null);
        Until(() => uploads == wins.Length);
    }

    private static GameStageLevel Level(string land, int level) => GameStageFactory.Instance.Definitions[land].GetLevel(level);
}
