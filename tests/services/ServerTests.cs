/*
 * Tests what the server answers to a signed-in guest, using the shipped content, so changes to
 * that content can break the numbers here. Most tests go through `_server.Ask`, which sends a
 * call, polls once without moving time and returns the reply. Refusals come back as replies with a
 * status code and not as exceptions, so the tests read codes such as 404. Seasons and mail depend
 * on the date, and those tests move the clock with `_server.Poll`.
 */
namespace Services.Tests;

/// <summary>What the server offers, with the content that ships.</summary>
public sealed class ServerTests : IDisposable
{
    private readonly TestServer _server = new();

    public ServerTests() => _server.SignIn();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void The_start_of_the_game_finds_all_it_asks_for()
    {
        var server = _server.Backend.Server;
        Assert.Equal("", _server.Ask(server.GetTemporaryNotice()).GetText("isUse"));
        Assert.Equal("0", _server.Ask(server.GetServerStatus()).GetText("serverStatus"));
        Assert.Equal("404", _server.Ask(server.GetLatestVersion(BackendStoreKind.PlayStore)).StatusCode);
        // Turns the chart into a lookup. `ToDictionary` throws on a repeated key, so the test also
        // fails if the content lists a key twice.
        var titleData = _server.Ask(server.GetChart("TitleData")).Rows.ToDictionary(row => row.GetText("Key"), row => row.GetText("Value"));
        Assert.Equal("Production", titleData["ServerState"]);

        // 404 is the regular answer for a player without a group, and it must come before
        // `SetMyGroup` below.
        Assert.Equal("404", _server.Ask(_server.Backend.Groups.GetMyGroup()).StatusCode);
        // The title data names the default group by its id, so exactly one group in the list has
        // to carry that id.
        var group = BackendGroup.ReadAll(_server.Ask(_server.Backend.Groups.GetGroups(10))).Single(group => group.Uuid == titleData["Group_Default"]);
        _server.Ask(_server.Backend.Groups.SetMyGroup(group.Uuid, group.Name));
        Assert.Equal([group], BackendGroup.ReadAll(_server.Ask(_server.Backend.Groups.GetMyGroup())));
    }

    [Fact]
    public void The_arena_finds_rivals_with_full_parties_whatever_the_score()
    {
        var rankings = _server.Backend.Rankings;
        // The player enters the arena too, with the same score that is searched for, so the search
        // has to leave the player out by itself.
        _server.Ask(rankings.SetRandomInformation("arena", 50));
        var found = _server.Ask(rankings.GetRandomInformation("arena", score: 50, range: 10, count: 5)).Rows;
        Assert.Equal(5, found.Select(row => row.GetText("gamerInDate")).Distinct().Count());
        Assert.DoesNotContain(found, row => row.GetText("gamerInDate") == _server.Account.InDate);

        // The rivals' rows belong to other accounts. This table may be read that way, unlike
        // "UserData", which `TableTests` expects to be refused with 403.
        var rows = _server.Ask(_server.Tables.ReadLatest("ArenaRival", [.. found.Select(row => row.GetText("gamerInDate"))])).ReturnValue.GetProperty("Responses");
        Assert.Equal(5, rows.GetArrayLength());
        // The column holds JSON as text, so it has to be parsed a second time. A full party has 5
        // entries, and index 4 is the last of them.
        using var roster = System.Text.Json.JsonDocument.Parse(rows[0].GetText("Roster"));
        Assert.Equal(5, roster.RootElement.GetProperty("Data").GetArrayLength());
        var fighter = roster.RootElement.GetProperty("Data")[4].GetProperty("Characters")[0];
        Assert.True(fighter.GetProperty("Properties")[0].GetProperty("Value").GetInt32() > 0);
    }

    [Fact]
    public void An_uploaded_score_takes_its_place_among_the_others()
    {
        var rankings = _server.Backend.Rankings;
        Assert.Equal(5, _server.Ask(rankings.GetLeaderboards()).Rows.Count);
        var top = LeaderboardEntry.ReadAll(_server.Ask(rankings.GetLeaderboardPage("progress", 10, 0)));
        // Without an uploaded score the player has no entry, and that is a 404 and not an empty
        // list.
        Assert.Equal("404", _server.Ask(rankings.GetOwnLeaderboardEntry("progress", 0)).StatusCode);

        // Takes the score of the third entry, so the expected rank is known without fixing any
        // score here: on a tie the player gets rank 3 and isn't put behind.
        var row = new BackendParam().Add("score", long.Parse(top[2].Score)).Add("extraData", "my card");
        string inDate = _server.Ask(_server.Tables.Insert("ProgressRank", row)).InDate;
        Assert.Equal("204", _server.Ask(rankings.UpdateLeaderboardScore("progress", "ProgressRank", inDate, row)).StatusCode);
        // The score must refer to a row of the player's own; an unknown `inDate` is refused even
        // though the score itself is fine.
        Assert.Equal("404", _server.Ask(rankings.UpdateLeaderboardScore("progress", "ProgressRank", "not mine", row)).StatusCode);

        var own = Assert.Single(LeaderboardEntry.ReadAll(_server.Ask(rankings.GetOwnLeaderboardEntry("progress", 0))));
        Assert.Equal(("3", "my card"), (own.Rank, own.ExtraData));
        // The last argument is the number of neighbours on each side: 0 gives the own entry alone,
        // and 1 gives ranks 2 to 4.
        Assert.Equal(3, LeaderboardEntry.ReadAll(_server.Ask(rankings.GetOwnLeaderboardEntry("progress", 1))).Count);
        // The limit of 100 is higher than the number of entries, so all come: 30 others and the
        // player.
        Assert.Equal(31, _server.Ask(rankings.GetLeaderboardPage("progress", 100, 0)).Rows.Count);
    }

    [Fact]
    public void A_new_month_is_a_new_season()
    {
        // Asks for the chart on each call, because its value changes with the server's date.
        string Season() => _server.Ask(_server.Backend.Server.GetChart("TitleData")).Rows.First(row => row.GetText("Key") == "Arena_Season_Leaderboard").GetText("Value");
        string first = Season();
        Assert.Equal(10, _server.Ask(_server.Backend.Rankings.GetLeaderboardPage(first, 10, 0)).Rows.Count);
        // From 20 May, 15 days lead to 4 June, so the month changes. The new season must have its
        // own leaderboard, already filled with ten entries or more.
        _server.Poll(15 * 86400);
        Assert.NotEqual(first, Season());
        Assert.Equal(10, _server.Ask(_server.Backend.Rankings.GetLeaderboardPage(Season(), 10, 0)).Rows.Count);
    }

    [Fact]
    public void Mail_is_received_once_and_later_mail_arrives_in_its_time()
    {
        var posts = _server.Backend.Posts;
        // Counts the mail that is waiting now; mail that was received no longer appears.
        int Count() => _server.Ask(posts.GetPosts(PostType.Admin, 10)).ReturnValue.GetProperty("postList").GetArrayLength();
        int atStart = Count();
        var first = _server.Ask(posts.GetPosts(PostType.Admin, 10)).ReturnValue.GetProperty("postList")[0];
        Assert.NotEqual("", first.GetProperty("items")[0].GetProperty("item").GetText("ContentId"));

        Assert.True(_server.Ask(posts.ReceivePost(PostType.Admin, first.GetText("inDate"))).IsSuccess);
        Assert.Equal("404", _server.Ask(posts.ReceivePost(PostType.Admin, first.GetText("inDate"))).StatusCode);
        // One post has already been taken, so the rest is one fewer than at the start. With
        // nothing left, the same call answers 404 and not an empty list.
        Assert.Equal(atStart - 1, _server.Ask(posts.ReceiveAllPosts(PostType.Admin)).ReturnValue.GetProperty("postItems").GetArrayLength());
        var empty = _server.Ask(posts.ReceiveAllPosts(PostType.Admin));
        Assert.Equal("404", empty.StatusCode);
        Assert.Contains("post not found", empty.Message);

        // One day later exactly one new post has become due.
        _server.Poll(86400);
        Assert.Equal(1, Count());
    }

    [Fact]
    public void News_comes_in_pages_and_is_current()
    {
        var page = _server.Ask(_server.Backend.Server.GetEvents(1));
        Assert.NotEqual("", page.ContinuationKey);
        // The key of the first page leads to the second, whose empty key says that it is the last.
        // So the content has exactly two events.
        var last = _server.Ask(_server.Backend.Server.GetEvents(1, page.ContinuationKey));
        Assert.Equal("", last.ContinuationKey);
        // The end date is compared with the test clock's start and not with today's date, so the
        // result doesn't depend on when the tests run.
        Assert.True(last.Rows[0].GetProperty("endDate").GetDateTimeOffset() > TestServer.Start);
        Assert.Equal(2, _server.Ask(_server.Backend.Server.GetNotices(10)).Rows.Count);
    }

    [Fact]
    public void A_game_log_refuses_bad_keys_and_too_much()
    {
        var server = _server.Backend.Server;
        Assert.True(_server.Ask(server.InsertGameLog("Shop.Buy", new BackendParam().Add("Content", "Gem"))).IsSuccess);
        Assert.Equal("405", _server.Ask(server.InsertGameLog("Shop.Buy", new BackendParam().Add("bad key", 1))).StatusCode);
        // 70,000 characters exceed what one log entry may hold. This has its own code, 428, while
        // a key with a blank gives 405.
        Assert.Equal(("428", "Precondition Required"), Codes(_server.Ask(server.InsertGameLog("Shop.Buy", new BackendParam().Add("Text", new string('x', 70_000))))));
    }

    /// <summary>
    /// Joins status and error code, so that one comparison checks both and a failure shows both.
    /// </summary>
    private static (string, string) Codes(BackendReturnObject reply) => (reply.StatusCode, reply.ErrorCode);
}
