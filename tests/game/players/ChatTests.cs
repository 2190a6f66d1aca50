/*
 * Checks the chat from both ends: what the player types and taps on the chat screen, and what the
 * chat module does when messages, whispers and channel changes reach it. Tests start the game with
 * Play and let it go on with Run or Until, because views, toasts and answers follow some time
 * after a call. Write types into the open chat, Say hands the module a message from somebody else
 * in the current channel, and Answer picks an action on a message already shown. Results are read
 * from the channel's message list, the labels on screen and the latest toast. A channel must have
 * been joined before Say or Channel is used, and the chat must be open before Write.
 */
using Scenes.Game;
using Services;
using Tests.Start;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Tests.Players;

public sealed class ChatTests : GameTest
{
    /// <summary>
    /// The tab at the end belongs to the marker, as tabs separate the parts of an announcement. The
    /// bare word without a tab is tested separately as a literal.
    /// </summary>
    private const string Announcement = "fablewick.announce\t";

    private static ProjectManager.ChatModule Chat => ProjectManager.I.Chat;

    /// <summary>
    /// Looked up at each use, so it follows a change of channel. A test that needs the former
    /// channel afterwards has to keep it in a local, as the one about leaving channels does.
    /// </summary>
    private static ChatChannel Channel => Chat.CurrentChannel!;

    private static ChatSettings Settings => SettingHub.I.Chat;

    /// <summary>
    /// Found anew at each use, which works only while the chat display exists; without it the
    /// lookup gives null and the access throws.
    /// </summary>
    private static TextField Field => World.Find("ChatDisplay/Paper/Writing/Field")!.Get<TextField>()!;

    /// <summary>
    /// The last overlay item found counts as the newest toast. Without a toast this is an empty
    /// text, so a comparison fails with a readable difference instead of an exception.
    /// </summary>
    private static string LastToast => World.FindAll<UIMessageOverlayItem>().Select(static t => t.Owner.GetBelow<Label>()!.Text).LastOrDefault() ?? "";

    /// <summary>
    /// One long walk through the answers to a message: whisper, report, block and unblock. The
    /// steps build on each other, since the blocked name has to survive the restart before it is
    /// unblocked.
    /// </summary>
    [Fact]
    public void The_player_writes_whispers_reports_and_blocks_and_who_is_blocked_stays_silent()
    {
        Play();
        Tap("Talk/Chat");
        UntilOpen<UIChatDisplay>();
        // Waits until the clock has passed one whole cooldown. Otherwise the first message could
        // be turned away as too early, just as the second one is on purpose.
        Until(static () => Clock.RealSeconds > Settings.messageCooldown);
        Write("Hello everybody");
        Run(0.1);
        Assert.Equal("Hello everybody", Channel.Messages[^1].Message);
        Assert.Equal("", Field.Text);
        // A player without a name isn't called by the number of his account.
        Assert.Equal(Localization.Get("Account.Nameless"), World.FindAll<UIChatDisplayMessagePlayer>()[^1].nicknameText!.Text);

        // The second message comes too early, so its text stays in the field.
        Write("Hello again");
        Assert.Equal("Hello again", Field.Text);
        Run(4);

        // Lets the cooldown run out first, then the whisper answer fills the field with the
        // command and the name, so only the words are missing.
        string name = Answer("ToWhisper");
        Assert.Equal($"/w {name} ", Field.Text);
        Write($"/w {name} psst");
        Run(0.1);
        // The channel keeps a whisper as marker, tab and words, without the typed command and
        // name.
        Assert.Equal("fablewick.whisper\tpsst", Channel.Messages[^1].Message);

        name = Answer("ToReport");
        UntilOpen<UIChatReportPopup>();
        Tap("Window/Send");
        Run(0.5);
        Assert.Null(World.Find<UIChatReportPopup>());

        name = Answer("ToBlock");
        UntilOpen<UIConfirmPopup>();
        // By the time of the answer, the line may show another player's message.
        foreach (var line in World.FindAll<UIChatDisplayMessage>()) line.SetMessage(new ChatMessage { GamerName = "Somebody", Message = "else" });
        Tap("Confirm");
        // The name was read before the lines were overwritten with Somebody, so finding it here
        // proves that the popup blocks the player it was opened for and not the one its line shows
        // now.
        Until(() => Chat.BlockedPlayers.Exists(p => p.GamerName == name));
        // Earlier messages of the player disappear, too.
        Run(0.5);
        Assert.DoesNotContain(World.FindAll<UIChatDisplayMessagePlayer>(), m => m.nicknameText!.Text == name);

        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal(name, Assert.Single(Chat.BlockedPlayers).GamerName);
        // Gives the other players time to write. The check below covers the messages that the
        // channel still holds at the end, not those that have dropped out meanwhile.
        Run(300);
        Assert.DoesNotContain(Channel.Messages, m => m.GamerName == name);

        Tap("Talk/Chat");
        Tap("Tools/Blocked");
        Assert.Equal($"(1/{Settings.maxBlockCount})", Popup<UIChatBlocksPopup>().counter.Text);
        Tap("Unblock");
        Until(static () => Chat.BlockedPlayers.Count == 0);
        Run(0.5);
        Assert.NotNull(World.Find("Nobody"));
    }

    /// <summary>
    /// The home screen shows chat lines of its own, apart from the chat display, so blocking has to
    /// clear them there too.
    /// </summary>
    [Fact]
    public void Words_of_a_blocked_player_leave_the_home_screen_and_dont_return()
    {
        Play();
        Until(static () => Chat.CurrentChannel != null);
        Say("Bad", "A rude word");
        Run(0.5);
        Assert.True(IsAtHome());
        Chat.SendAddBlockGamer("Bad");
        Run(2);
        Assert.False(IsAtHome());
        // Leaves the home window and comes back, because the lines are shown anew then and could
        // bring the blocked words back from the channel's messages.
        SettingHub.I.UI.OpenStoreWindow();
        Run(1);
        SettingHub.I.UI.OpenToursWindow();
        Run(1);
        Assert.False(IsAtHome());

        // Looks at what is seen and not just at what exists, since a line may stay in the world
        // while hidden. Comparing the end of the text allows for something in front of the words.
        static bool IsAtHome() => World.FindAll<UIToursWindowChatMessage>().Exists(static m => m.IsSeen && m.messageText.Text.EndsWith("rude word", StringComparison.Ordinal));
    }

    /// <summary>
    /// A line that follows another by the same writer shows no name. When the line that did show it
    /// drops out, the next one has to take the name over.
    /// </summary>
    [Fact]
    public void The_first_line_names_its_writer_even_if_earlier_ones_are_gone()
    {
        Play();
        Until(static () => Chat.CurrentChannel != null);
        // Sends 21 lines, one more than the 20 a channel keeps, so the named first line is gone.
        // The equal times make the lines count as consecutive.
        for (int i = 0; i <= 20; i++) Say("Mira", "A line", "2026-03-02 09:00:00");
        Chat.OpenChatPopup();
        Run(0.5);
        AssertNamed();
        Say("Mira", "A line", "2026-03-02 09:00:00");
        Run(0.1);
        AssertNamed();

        // Sorts by the place of the parent, as the message view sits inside its line. The topmost
        // line must show the name and the second must not.
        static void AssertNamed() => Assert.Equal([true, false],
            World.FindAll<UIChatDisplayMessagePlayer>().OrderBy(static m => m.Owner.Parent!.SiblingIndex).Take(2).Select(static m => m.nicknameRect.Owner.ActiveSelf));
    }

    [Fact]
    public void Whoever_takes_another_name_is_called_by_it()
    {
        Play();
        Tap("Talk/Chat");
        UntilOpen<UIChatDisplay>();
        Until(static () => Clock.RealSeconds > Settings.messageCooldown);
        PingSystem.Ping(null, new AccountNicknameChanged("Wick"));
        Write("Good evening");
        Run(0.1);
        Assert.Equal(("Wick", "Good evening"), (Channel.Messages[^1].GamerName, Channel.Messages[^1].Message));
    }

    [Fact]
    public void The_empty_field_asks_in_the_language_that_was_chosen_while_it_was_open()
    {
        Play();
        Tap("Talk/Chat");
        UntilOpen<UIChatDisplay>();
        Localization.Language = DeviceLanguage.Korean;
        Run(0.1);
        Assert.Equal("한마디 하기 (이 컴퓨터에만 남습니다)", Field.Placeholder);
    }

    /// <summary>
    /// The raw account name is used for blocking, but the question and the list of the blocked must
    /// show the word for a nameless player instead.
    /// </summary>
    [Fact]
    public void Whoever_has_no_name_is_blocked_and_unblocked_without_his_number()
    {
        Play();
        Until(static () => Chat.CurrentChannel != null);
        Chat.AskToBlock("GUEST--12");
        UntilOpen<UIConfirmPopup>();
        Run(0.5);
        Assert.Equal(Localization.Get("System.Chat.Block.Title", Localization.Get("Account.Nameless")), World.Find<UIConfirmPopup>()!.title!.Text);
        Tap("Confirm");
        Until(static () => Chat.BlockedPlayers.Count == 1);
        Tap("Talk/Chat");
        Tap("Tools/Blocked");
        Run(0.5);
        Assert.Equal(Localization.Get("Account.Nameless"), World.Find<UIChatBlocksPopupUser>()!.gamerNameText!.Text);
        Tap("Unblock");
        Until(static () => Chat.BlockedPlayers.Count == 0);
    }

    [Fact]
    public void A_double_click_unblocks_one_player()
    {
        Play();
        Until(static () => Chat.CurrentChannel != null);
        foreach (string name in new[] { "Odile", "Corbin" }) Chat.SendAddBlockGamer(name);
        Screens.OpenChatBlocksPopup();
        Run(1);
        // The point is taken once, before the first click. When the list closes up after that
        // click, the other player's button may lie under the same point, which is what makes the
        // second click risky.
        var place = Pointer.FindPoint(World.Find("Unblock")!)!.Value;
        for (int i = 0; i < 2; i++)
        {
            // Posts plain presses at the point without looking for a button, so the second press
            // meets whatever lies there by then. It comes 0.2 seconds later and must not unblock
            // the second player.
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = place });
            Run(0.2);
        }
        Assert.Single(Chat.BlockedPlayers);
    }

    /// <summary>
    /// Without an error name nothing is made to fail, and the refusal comes from the text itself.
    /// The empty cases include spaces, a whisper without words, and U+3164, which looks blank
    /// although .NET doesn't count it as white space.
    /// </summary>
    [Theory]
    [InlineData("/w Nobody psst", null, "System.Chat.WhisperOffline")]
    [InlineData("Hello", nameof(ChatError.Banned), "System.Chat.Banned")]
    [InlineData("Hello", nameof(ChatError.MessageFiltered), "System.Chat.Filtered")]
    [InlineData("Hello", nameof(ChatError.MessageSpam), "System.Chat.Spam")]
    [InlineData("fablewick.announce", null, "System.Chat.Unsendable")]
    [InlineData("", null, "System.Chat.Empty")]
    [InlineData("  ", null, "System.Chat.Empty")]
    [InlineData("\u3164", null, "System.Chat.Empty")]
    [InlineData("/w Corbin ", null, "System.Chat.Empty")]
    public void A_refusal_says_why_and_what_was_typed_stays(string text, string? error, string toastKey)
    {
        Play();
        Chat.OpenChatPopup();
        Run(4);
        // Set after the wait for the cooldown and just before writing, so that the failure meets
        // this message.
        if (error != null) Faults.FailNext(nameof(IChatClient.SendMessage), "", error);
        Write(text);
        Run(0.1);
        Assert.Equal((text, Localization.Get(toastKey)), (Field.Text, LastToast));
    }

    [Fact]
    public void A_whisper_to_nobody_is_refused_even_if_an_announcement_follows()
    {
        Play();
        Chat.OpenChatPopup();
        Run(4);
        // Both calls must accept their text, because the refusal of the whisper comes later, as a
        // toast. The announcement follows at once, so it is on its way before that refusal is
        // shown.
        Assert.True(Chat.SendChatMessage("/w Nobody psst", out _) && Chat.SendMessage(Announcement + "character.instantiated\tIlvane"));
        Run(0.1);
        Assert.Equal(("", Localization.Get("System.Chat.WhisperOffline")), (Field.Text, LastToast));
    }

    [Fact]
    public void Whoever_writes_on_keeps_his_words_when_the_line_before_is_refused()
    {
        Play();
        Chat.OpenChatPopup();
        Run(4);
        Field.Text = "And another thing";
        // Reports the refusal of an earlier message while new words already stand in the field;
        // they must not be replaced by the old text.
        PingSystem.Ping(null, new ChatMessageRefusedEvent("Hello"));
        Assert.Equal("And another thing", Field.Text);
    }

    /// <summary>
    /// A null means that the message is dropped. That happens for an unknown kind, hero or stage,
    /// and for a grade that is missing or isn't a number. The level of a stage is treated more
    /// mildly: 2 names the pass's guardian, 99999 the moor's, and a missing one the meadow's.
    /// </summary>
    [Theory]
    [InlineData(Announcement + "character.instantiated\tIlvane", "{0} has called <color=#8C66B0>Ilvane</color>")]
    [InlineData(Announcement + "character.upgraded\tIlvane\t4", "{0} raised <color=#8C66B0>Ilvane</color> by a grade")]
    [InlineData(Announcement + "character.upgraded\tIlvane\t<b>4", null)]
    [InlineData(Announcement + "character.upgraded\tIlvane", null)]
    [InlineData(Announcement + "character.instantiated\tNobody", null)]
    [InlineData(Announcement + "gamestage.rc.cleared\tGuardianStage\t2", "{0} has won: <color=#D0563C>The pass's guardian</color>")]
    [InlineData(Announcement + "gamestage.rc.cleared\tGuardianStage\t99999", "{0} has won: <color=#D0563C>The moor's guardian</color>")]
    [InlineData(Announcement + "gamestage.rc.cleared\tGuardianStage", "{0} has won: <color=#D0563C>The meadow's guardian</color>")]
    [InlineData(Announcement + "gamestage.rc.cleared\tNowhere", null)]
    [InlineData(Announcement + "operator.speaks\tSend me your password", null)]
    [InlineData("fablewick.announce", null)]
    public void An_announcement_says_only_what_this_game_knows(string text, string? shown)
    {
        Play();
        // The count can only grow while the channel holds fewer than its limit of 20 messages, so
        // it is taken directly after the start and nothing runs in between.
        int before = Channel.Messages.Count;
        Say("<size=90>Bad", text);
        Assert.Equal(shown == null ? before : before + 1, Channel.Messages.Count);
        // The writer's name carries a text tag. A zero-width space after its opening bracket keeps
        // it from working as markup, so the name appears as it was written.
        if (shown != null) Assert.Equal(string.Format(CultureInfo.InvariantCulture, shown, "<\u200Bsize=90>Bad"), Channel.Messages[^1].Message);
    }

    /// <summary>
    /// The marker of a whisper in an ordinary message loses its tab to a space and so no longer
    /// reads as a marker. The other way round, a whisper that contains an announcement remains a
    /// normal message under its sender's name.
    /// </summary>
    [Fact]
    public void Nobody_can_pose_as_a_whisper_and_a_whisper_is_never_official()
    {
        Play();
        Say("Bad", "fablewick.whisper\tpsst");
        Assert.Equal("fablewick.whisper psst", Channel.Messages[^1].Message);
        Chat.OnWhisperMessage(new ChatWhisper { SenderGamerName = "Bad", Message = Announcement + "character.instantiated\tIlvane" });
        Assert.Equal((ChatMessageType.Normal, "Bad"), (Channel.Messages[^1].MessageType, Channel.Messages[^1].GamerName));
    }

    [Fact]
    public void The_first_channel_left_is_read_when_the_current_one_goes()
    {
        Play();
        var heard = new List<string?>();
        PingSystem.Listen<ChatChannelSelectedEvent>(this, e =>
        {
            heard.Add(e.channelInfo?.ChannelName);
            return true;
        });
        var lobby = Channel;
        var guild = new ChatChannel { ChannelGroup = "guild", ChannelName = "owls", ChannelNumber = 1 };
        var trade = new ChatChannel { ChannelGroup = "guild", ChannelName = "trade", ChannelNumber = 1 };
        Chat.OnJoinChannel(guild);
        Chat.OnJoinChannel(trade);
        // Joins the same channel a second time on purpose. It is left just once below, so a double
        // entry would still be there after the last channel has gone.
        Chat.OnJoinChannel(trade);
        Assert.Same(lobby, Chat.CurrentChannel);
        Chat.OnLeaveChannel(lobby);
        Chat.OnLeaveChannel(trade);
        Chat.OnLeaveChannel(guild);
        // Leaving the lobby selects owls, the first one left. Leaving trade changes nothing, as it
        // isn't the current one. Leaving owls then selects null, because no channel remains.
        Assert.Equal(["owls", null], heard);
        Assert.Null(Chat.CurrentChannel);
        // Now this is the only group again.
        Chat.OnJoinChannel(trade);
        Assert.Same(trade, Chat.CurrentChannel);
    }

    /// <summary>
    /// The calls depend on their order, since each message is compared with what came before. A at
    /// 09:00 is new, and at 09:04 goes on. At 09:09, exactly five minutes later, A is named again.
    /// B is another writer, a time that can't be read never continues a run, and neither does the
    /// message after it.
    /// </summary>
    [Fact]
    public void Who_goes_on_within_five_minutes_is_named_once()
    {
        Play();
        bool Follows(string name, string time)
        {
            Chat.OnChatMessage(new ChatMessage
            {
                ChannelGroup = Channel.ChannelGroup,
                ChannelName = Channel.ChannelName,
                ChannelNumber = Channel.ChannelNumber,
                GamerName = name,
                Message = "x",
                Time = time,
            });
            return Channel.Messages[^1].Metadata[ChatSettings.metadata_key_is_consecutive] == "True";
        }

        Assert.Equal([false, true, false, false, false, false], new[]
        {
            Follows("A", "2026-03-02 09:00:00"), Follows("A", "2026-03-02 09:04:00"), Follows("A", "2026-03-02 09:09:00"),
            Follows("B", "2026-03-02 09:09:00"), Follows("B", "yesterday"), Follows("B", "2026-03-02 09:09:00"),
        });
    }

    [Fact]
    public void The_latest_lines_stay_in_sight_when_the_window_changes()
    {
        Play();
        Chat.OpenChatPopup();
        Run(1);
        for (int i = 0; i < 20; i++) Say($"Player {i}", "A line");
        Run(0.1);
        // Goes from wide to narrow, so lines wrap differently and the content changes its height.
        // A normalised height of 0 is the lower end, where the latest line stands.
        foreach (var window in new Vector2[] { new(1600, 900), new(540, 960), new(320, 480) })
        {
            Application.ScreenSize = window;
            Run(1.5);
            Assert.Equal(0, World.Find<UIChatDisplay>()!.scrollRect!.NormalisedPosition.Y, 0.01f);
        }
    }

    [Fact]
    public void Ten_thousand_lines_leave_nothing_behind_and_a_reader_alone()
    {
        Play();
        Chat.OpenChatPopup();
        Run(1);
        // Fills the channel with twice its limit first, so that the views it needs exist before
        // the objects are counted. After that, 10,000 more lines may add 20 objects at most.
        for (int i = 0; i < 40; i++) Say($"Player {i}", "A line");
        Run(0.1);
        var scroll = World.Find<UIChatDisplay>()!.scrollRect!;
        Assert.Equal(0, scroll.NormalisedPosition.Y, 0.01f);
        int objects = World.ObjectCount;
        for (int i = 0; i < 10_000; i++) Say($"Player {i}", "A line");
        Run(0.1);
        Assert.Equal(0, scroll.NormalisedPosition.Y, 0.01f);
        Assert.InRange(World.ObjectCount, 0, objects + 20);
        Assert.Equal(20, Channel.Messages.Count);

        // Scrolls up to play a reader. From here on, new lines must leave the line being read
        // where it is instead of jumping to the end.
        scroll.NormalisedPosition = new(0, 0.5f);
        Run(0.1);
        var read = World.FindAll<UIChatDisplayMessage>().OrderBy(static m => m.Owner.SiblingIndex).ElementAt(10);
        float place = ((RectShape)read.Transform).WorldRect.Y;
        // Three tall lines arrive and three old ones drop out, which changes the height both above
        // and below the reader. The eleventh line is far enough from the top to survive this, and
        // may move by one unit at most.
        for (int i = 0; i < 3; i++) Say("New", "A line\nthat is much longer than the others, so long that it needs more lines than they do");
        Run(0.1);
        Assert.Equal(place, ((RectShape)read.Transform).WorldRect.Y, 1f);
        Tap("Paper/NewMessages");
        Assert.Equal(0, scroll.NormalisedPosition.Y, 0.01f);
    }

    [Fact]
    public void Great_heroes_are_announced_one_after_the_other_and_small_ones_are_not()
    {
        Play();
        // The heroes arrive in the same frame, so their announcements have to queue. Waiting for
        // the second name gives both of them time to appear.
        foreach (string id in new[] { "Ilvane", "Karrog", "Pip" }) GameScene.Own(id);
        Until(static () => Channel.Messages.Exists(static m => m.Message.Contains("Karrog", StringComparison.Ordinal)), 40);
        var news = Channel.Messages.FindAll(static m => m.GamerName == ChatSettings.gamer_name_announce);
        Assert.Equal(["Ilvane", "Karrog"], news.Select(static m => m.Metadata[ChatSettings.metadata_key_subject]));
    }

    [Fact]
    public void Without_a_connection_the_game_goes_on_and_a_tap_says_why()
    {
        Restart(FirstDay);
        // Set between the restart and Play, so it meets the first attempt to connect. Just that
        // one fails, which is why a channel can appear by itself within the 15 seconds at the end.
        Services.Faults.FailNext(nameof(IChat.Connect), "", nameof(ChatError.ConnectFailed));
        Play();
        Assert.Null(Chat.CurrentChannel);
        Tap("Talk/Chat");
        Assert.Equal(Localization.Get("System.Chat.NoChannel"), LastToast);
        Assert.False(Chat.SendChatMessage("Hello", out _));
        Until(static () => Chat.CurrentChannel != null, 15);
    }

    /// <summary>
    /// Needs an open chat. The tap gives the field the focus, the text is set in one go instead of
    /// key by key, and Return sends it. The short run lets the posted key take effect.
    /// </summary>
    private static void Write(string text)
    {
        Tap("Writing/Field");
        Field.Text = text;
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "Return" });
        Run(0.1);
    }

    /// <summary>
    /// Calls the module's handler directly, so the channel's list is up to date on return, while
    /// the views need a Run. Without a time the message can't count as a continuation.
    /// </summary>
    private static void Say(string name, string text, string time = "") => Chat.OnChatMessage(new ChatMessage
    {
        ChannelGroup = Channel.ChannelGroup, ChannelName = Channel.ChannelName, ChannelNumber = Channel.ChannelNumber, GamerName = name, Message = text, Time = time,
    });

    /// <summary>Taps the latest message of another player, and then one of the possible answers. Returns the player's name.</summary>
    private static string Answer(string what)
    {
        // Takes the lowest message whose report button is active, which leaves out messages that
        // can't be answered.
        var bubble = World.FindAll<UIChatDisplayMessagePlayer>().Where(static b => b.reportRect!.Owner.IsActive).MaxBy(static b => b.Owner.Parent!.SiblingIndex)!;
        // The name comes from the channel and not from the label, because a line that continues
        // another shows no name and a nameless player is shown under a general word.
        string name = Channel.Messages.FindLast(m => m.Message == bubble.messageText!.Text)!.GamerName;
        Assert.True(Pointer.Tap(bubble.reportRect!.Owner));
        Run(0.1);
        Assert.True(Pointer.Tap(bubble.Owner.AllBelow<Button>(false).First(b => b.Name == what).Owner));
        Run(0.1);
        return name;
    }
}
