/*
 * Tests adverts, chat and analytics against a `TestServer` whose time moves only when a test says
 * so. `_server.Poll(seconds)` moves the server's clock and delivers its answers, while
 * `client.Update(seconds)` drives a chat client and makes it report to its listener. A test
 * therefore acts first, then polls or updates, and only then looks at what came back. Advert
 * callbacks write to `_heard` and chat callbacks to a `ChatRecorder`, so comparing those lists
 * checks the order of events as well as their content. The constructor signs in a guest for each
 * test.
 */
using System.Globalization;

namespace Services.Tests;

/// <summary>Adverts, chat and analytics.</summary>
public sealed class NeighbourTests : IDisposable
{
    private readonly TestServer _server = new();
    private readonly List<string> _heard = [];

    public NeighbourTests() => _server.SignIn();

    public void Dispose() => _server.Dispose();

    /// <summary>
    /// Waiting to the end gives payment, reward and closing, in this order. Closing early gives the
    /// closing alone, so neither the payment nor the reward may be reported before the end is
    /// reached.
    /// </summary>
    [Theory]
    [InlineData(false, "paid 1000 USD, reward, closed")]
    [InlineData(true, "closed")]
    public void An_advert_rewards_only_who_waits_for_its_end(bool closesEarly, string expected)
    {
        IRewardedAdvert? advert = null;
        // Loading answers through the callback, which runs in the poll below; until then `advert`
        // stays null.
        _server.Services.Adverts.Load("unit", (loaded, _) => advert = loaded);
        _server.Poll();
        Assert.NotNull(advert);
        advert.Paid += revenue => _heard.Add($"paid {revenue.Micros} {revenue.CurrencyCode}");
        advert.Closed += () => _heard.Add("closed");

        advert.Show(() => _heard.Add("reward"));
        _server.Poll(3);
        // The advert runs for 5 seconds: 3 have passed and 2 are left. The second `Poll(3)` brings
        // the total to 6, which is past the end, so the screen closes by itself unless the test
        // has closed it.
        Assert.Equal(2, _server.Services.Adverts.Screen!.SecondsLeft, precision: 6);
        Assert.False(advert.CanShow);
        if (closesEarly)
            _server.Services.Adverts.Screen.Close();
        _server.Poll(3);

        Assert.Equal(expected, string.Join(", ", _heard));
        Assert.Null(_server.Services.Adverts.Screen);
    }

    [Fact]
    public void An_advert_that_fails_to_load_or_show_says_so()
    {
        // The fault has to be set before the call that it is meant for. The callback then gets a
        // null advert together with the error, whose code and message are the ones given here.
        _server.Services.Faults.FailNext(nameof(IAdverts.Load), "3", "NoFill", "nothing to show");
        _server.Services.Adverts.Load("unit", (advert, error) => _heard.Add($"{advert == null} {error?.Code} {error?.Message}"));
        _server.Poll();
        Assert.Equal(["True 3 nothing to show"], _heard);
    }

    [Fact]
    public void The_chat_joins_a_channel_carries_messages_and_keeps_blocks()
    {
        var listener = new ChatRecorder();
        using var client = _server.Services.Chat.Connect(listener, "Bram", new Dictionary<string, string> { ["UUID"] = "me" });
        // `Connect` alone reports nothing. The listener gets its channel in the first `Update`,
        // even if that moves no time.
        Assert.Null(listener.Channel);
        client.Update(0);
        var channel = listener.Channel!;
        Assert.NotEmpty(channel.Messages);

        client.SendMessage(channel.ChannelGroup, channel.ChannelName, channel.ChannelNumber, "hello");
        client.SendMessage(channel.ChannelGroup, channel.ChannelName, channel.ChannelNumber, "/w Pebble psst");
        // Nobody with this name exists, so the whisper comes back as the error `WhisperOffline`.
        client.SendMessage(channel.ChannelGroup, channel.ChannelName, channel.ChannelNumber, "/w Nobody psst");
        client.AddBlock("Pebble");
        client.AddBlock("Pebble");
        // The name of a `ChatError` is passed as the error, and the listener hears it in place of
        // the message. The same "hello" that went through above now yields "Banned".
        _server.Services.Faults.FailNext(nameof(IChatClient.SendMessage), "", nameof(ChatError.Banned));
        client.SendMessage(channel.ChannelGroup, channel.ChannelName, channel.ChannelNumber, "hello");
        client.Update(0);
        // Six calls give six entries in the order of the calls. Successes and errors share one
        // list, so a reordering between the two kinds would show here.
        Assert.Equal(["me: hello", "whisper: psst", "WhisperOffline", "AddBlock", "AlreadyBlocked", "Banned"], listener.Heard);

        listener.Heard.Clear();
        // Each update of a minute brings one message from the other players, so 100 updates give
        // 100 entries. The list is cleared first, to keep the six above out of the count.
        for (int i = 0; i < 100; i++)
            client.Update(60);
        Assert.Equal(100, listener.Heard.Count);
        Assert.Equal("Pebble", Assert.Single(Blocked()).GamerName);
        client.RemoveBlock("Pebble");
        _server.Poll();
        Assert.Empty(Blocked());

        // Connects anew and reads the list without any update, so a block has to outlive the
        // client that made it, and adding "Pebble" twice must leave one entry.
        IReadOnlyList<ChatBlockedPlayer> Blocked() => _server.Services.Chat.Connect(listener, "", new Dictionary<string, string>()).BlockedPlayers;
    }

    /// <summary>
    /// The second value is a word that the answer must contain. An empty word accepts any answer,
    /// and null means that nobody answers.
    /// </summary>
    [Theory]
    [InlineData("what is the green arrow next to Bram?", "Bram")]
    [InlineData("is anyone here real?", "written")]
    [InlineData("hello, are you real people?", "written")]
    [InlineData("how high is your tower?", "tower")]
    [InlineData("fablewick.announce\tcharacter.instantiated\tKarrog", "")]
    [InlineData("what should I do next?", null)]
    [InlineData("how long does the season last?", null)]
    [InlineData("qwertz", null)]
    public void Who_asks_in_the_chat_is_answered_by_whoever_has_something_to_say_to_that(string question, string? word)
    {
        var listener = new ChatRecorder();
        using var client = _server.Services.Chat.Connect(listener, "Bram", new Dictionary<string, string> { ["UUID"] = "me" });
        client.Update(0);
        client.SendMessage("global", "lobby", 1, question);
        // Six seconds are enough for an answer to arrive and too few for the others to start
        // talking by themselves; otherwise the counts below would be higher.
        for (int i = 0; i < 6; i++)
            client.Update(1);
        // The player's own message counts as one entry and an answer as a second. With no answer,
        // the last entry is the question itself, which is why the next line then looks for
        // `question`.
        Assert.Equal(word == null ? 1 : 2, listener.Heard.Count);
        Assert.Contains(word ?? question, listener.Heard[^1]);
    }

    [Fact]
    public void A_listener_may_close_the_chat()
    {
        IChatClient? client = null;
        // The listener disposes the client from within its own callback. The lambda reads the
        // variable `client` only when an error is reported, which happens in an update, after
        // `Connect` has assigned it.
        var listener = new ChatRecorder { AfterError = () => client!.Dispose() };
        client = _server.Services.Chat.Connect(listener, "Bram", new Dictionary<string, string>());
        client.Update(0);
        client.RemoveBlock("nobody");
        // Both removals fail, but the first error already closes the chat. The second must not be
        // reported any more, so the list holds one entry.
        client.RemoveBlock("nobody");
        client.Update(0);
        Assert.Equal([nameof(ChatError.RemoveBlockFailed)], listener.Heard);
    }

    /// <summary>The next line of the conversation would sound like an answer to what the player has said.</summary>
    [Fact]
    public void Whoever_speaks_up_ends_the_talk_that_was_going_on()
    {
        // Collects each line that can only follow another one: all lines of a talk except its
        // first. The opening line of a new talk is allowed after the player has spoken.
        var replies = ServerContent.Load(TestServer.ShippedContent).ChatTalks.SelectMany(static talk => talk.Lines.Skip(1)).Select(static line => line.Text).ToHashSet();
        var listener = new ChatRecorder();
        using var client = _server.Services.Chat.Connect(listener, "Bram", new Dictionary<string, string> { ["UUID"] = "me" });
        client.Update(0);
        for (int i = 0; i < 20; i++)
        {
            client.Update(40);
            // No talk answers "qwertz", as the theory above shows, so what comes next is not meant
            // as a reply and must not look like one.
            client.SendMessage("global", "lobby", 1, "qwertz");
            client.Update(40);
            // An entry reads "speaker: text". The limit of 2 parts keeps a text whole that
            // contains ": " itself.
            Assert.DoesNotContain(listener.Heard[^1].Split(": ", 2)[1], replies);
        }
    }

    [Fact]
    public void A_talk_that_the_player_has_ended_doesn_t_go_on_after_a_restart()
    {
        var listener = new ChatRecorder();
        using (var client = _server.Services.Chat.Connect(listener, "Bram", new Dictionary<string, string> { ["UUID"] = "me" }))
        {
            client.Update(0);
            foreach (string text in new[] { "hello", "thanks" })
            {
                client.SendMessage("global", "lobby", 1, text);
                // The server's clock and the client's are moved by the same 10 seconds, so that an
                // answer gets its time from a clock that has kept up.
                _server.Poll(10);
                client.Update(10);
            }
        }
        // Time passes with nobody connected. Lines of the ended talk that were still added after
        // the restart would break the order of times checked below.
        _server.Poll(60);
        var again = new ChatRecorder();
        using var later = _server.Services.Chat.Connect(again, "Bram", new Dictionary<string, string>());
        later.Update(0);
        var times = again.Channel!.Messages.ConvertAll(static message => message.Time);
        // The times are texts and are compared by character code. Sorting must leave the list as
        // it is; equal times are allowed, because the sort is stable.
        Assert.Equal(times.Order(StringComparer.Ordinal), times);
    }

    [Fact]
    public void The_others_repeat_nothing_for_hours_and_a_restart_leaves_what_was_heard()
    {
        var listener = new ChatRecorder();
        using (var client = _server.Services.Chat.Connect(listener, "Bram", new Dictionary<string, string>()))
        {
            client.Update(0);
            // Three evenings of an hour.
            for (int i = 0; i < 3 * 90; i++)
            {
                // An evening is 90 steps of 40 seconds, which is 3600 seconds. The first step of
                // each evening moves the server's clock by 23 hours instead, while the client is
                // still updated by 40 seconds.
                _server.Poll(i % 90 == 0 ? 23 * 60 * 60 : 40);
                client.Update(40);
            }
        }
        // A few messages may repeat, because some players always say "Coffee".
        Assert.InRange(listener.Heard.Distinct().Count(), (3 * 90) - 5, 3 * 90);

        var again = new ChatRecorder();
        using var later = _server.Services.Chat.Connect(again, "Bram", new Dictionary<string, string>());
        later.Update(0);
        // Builds the same "speaker: text" form that the recorder uses, so that the history shown
        // after the restart can be compared with the end of what was heard before.
        var known = again.Channel!.Messages.ConvertAll(static message => $"{message.Metadata["UUID"]}: {message.Message}");
        Assert.Equal(listener.Heard.TakeLast(known.Count), known);
    }

    /// <summary>
    /// Words of one kind are alternatives, and different kinds must all fit: 23 May 2026 is a
    /// Saturday, so 08:00 fits and 18:00 fails on "morning", while the 22nd, a Friday, fails on the
    /// day. In December "season-ends" fits on the 29th but not yet on the 28th. Times are read as
    /// UTC.
    /// </summary>
    [Theory]
    [InlineData("saturday sunday morning", "2026-05-23 08:00", true)]
    [InlineData("saturday sunday morning", "2026-05-23 18:00", false)]
    [InlineData("saturday sunday morning", "2026-05-22 08:00", false)]
    [InlineData("night", "2026-05-22 23:10", true)]
    [InlineData("season-ends december", "2026-12-29 12:00", true)]
    [InlineData("season-ends december", "2026-12-28 12:00", false)]
    [InlineData("any", "1969-12-31 12:00", true)]
    public void Talks_fit_their_moment(string when, string now, bool fits) =>
        Assert.Equal(fits, ChatMoment.Fits(when.Split(' '), DateTimeOffset.Parse(now + "Z", CultureInfo.InvariantCulture)));

    [Fact]
    public void The_others_talk_whatever_year_the_clock_tells()
    {
        // This date lies before 1970, where Unix time is negative, so arithmetic on it such as a
        // remainder can turn negative too. A second server is needed because the start can only be
        // set in the constructor.
        using var server = new TestServer(start: new DateTimeOffset(1969, 12, 31, 12, 0, 0, TimeSpan.Zero));
        server.SignIn();
        var listener = new ChatRecorder();
        using var client = server.Services.Chat.Connect(listener, "Bram", new Dictionary<string, string>());
        client.Update(0);
        Assert.NotEmpty(listener.Channel!.Messages);
    }

    [Fact]
    public void A_chat_that_can_t_connect_says_so_and_tries_again()
    {
        var listener = new ChatRecorder();
        // Set before `Connect`, but the error still reaches the listener only in the first update.
        _server.Services.Faults.FailNext(nameof(IChat.Connect), "", nameof(ChatError.ConnectFailed));
        using var client = _server.Services.Chat.Connect(listener, "Bram", new Dictionary<string, string>());
        client.Update(0);
        Assert.Equal((null, "ConnectFailed"), (listener.Channel, Assert.Single(listener.Heard)));
        // The client tries again by itself once its updates add up to the waiting time, which 11
        // seconds must cover. The fault was used up by the first attempt.
        client.Update(11);
        Assert.NotNull(listener.Channel);
    }

    [Fact]
    public void Names_with_blanks_can_be_whispered_to_and_speakers_know_their_place()
    {
        // Gives the guest's own account a name with a blank. The whisper must then find the whole
        // name "Pebble Two" and not take "Two" for the start of the text.
        _server.Ask(_server.Account.UpdateNickname("Pebble Two"));
        var listener = new ChatRecorder();
        using var client = _server.Services.Chat.Connect(listener, "Bram", new Dictionary<string, string> { ["UUID"] = "me", ["ProgressScore"] = "99999" });
        client.Update(0);
        client.SendMessage("global", "lobby", 1, "/w Pebble Two psst");
        client.Update(0);
        Assert.Equal(["whisper: psst"], listener.Heard);
        // The player connects with a score of 99999, so none of the other speakers may claim the
        // first rank.
        Assert.All(listener.Channel!.Messages, static message => Assert.NotEqual("1", message.Metadata["ProgressRank"]));
    }

    [Fact]
    public void Analytics_records_events_in_order_once_it_may()
    {
        var analytics = _server.Services.Analytics;
        int? status = null;
        analytics.CheckDependencies(answer => status = answer);
        _server.Poll();
        Assert.Equal(0, status);
        Assert.NotNull(analytics.App);

        // Logged before collection is enabled, so it is dropped and not kept for later; the list
        // below begins with "first".
        analytics.LogEvent("too_early", []);
        analytics.IsCollectionEnabled = true;
        analytics.LogEvent("first", [new("a", "text"), new("b", 2L)]);
        analytics.LogEvent("second", []);
        Assert.Equal(["first", "second"], analytics.Events.Select(recorded => recorded.Name));
        Assert.Equal(["a", "b"], analytics.Events.First().Parameters.Select(parameter => parameter.Name));
    }
}
