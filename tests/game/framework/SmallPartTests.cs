using Services;
using Stellan.Animation;
using Wendmoor.Fablewick.Types;

namespace Tests.Game.Screens;

public sealed class SmallPartTests : ScreenTest
{
    /// <summary>
    /// A date is shown and counted down, other words are shown as they are, and an empty text hides
    /// the chip.
    /// </summary>
    [Theory]
    [InlineData("2030-06-01", true, true)]
    [InlineData("until it snows", true, false)]
    [InlineData("", false, false)]
    public void How_long_something_stays_is_counted_down_when_the_server_names_a_day(string until, bool isShown, bool isCounted)
    {
        var chip = new SceneObject("Chip", null, new RectShape());
        var text = new SceneObject("Text", chip, new RectShape());
        var countdown = text.Add(new Countdown { label = text.Add<Label>() });
        chip.Add(new UntilChip { countdown = countdown }).Show(until);
        Assert.Equal((isShown, isCounted), (chip.ActiveSelf, countdown.Until != null));
        if (!isCounted) Assert.Equal(until, countdown.label!.Text);
    }

    [Fact]
    public void A_season_whose_dates_are_not_known_spans_all_time_and_is_not_counted_down()
    {
        var (arena, ranking) = (ProjectManager.I.Arena, SettingHub.I.arena.seasonLeaderboard);
        // The settings are shared with other tests, so their keys are kept here and restored in
        // the finally block, even if a check fails.
        var keys = (ranking.leaderboardStartDateTimeKey, ranking.leaderboardEndDateTimeKey);
        (ranking.leaderboardStartDateTimeKey, ranking.leaderboardEndDateTimeKey) = ("Nothing", "Nothing");
        try
        {
            // Raises the change by hand, so that the arena takes note of the new keys.
            arena.onPropertyChanged!();
            Assert.Equal((DateTime.MinValue, DateTime.MaxValue), (DateOf("SeasonStartDateTime"), DateOf("SeasonEndDateTime")));
            var chip = new SceneObject("Chip", null, new RectShape());
            chip.Add(new ArenaManagerContextHolder());
            var countdown = chip.Add(new Countdown { label = chip.Add<Label>() });
            // The setter comes last, when the context and the countdown that it needs are already
            // there.
            chip.Add(new CountdownSetter { key = "SeasonEndDateTime", reference = countdown });
            // An end at DateTime.MaxValue must not start a countdown, so the label stays empty.
            Assert.Equal((null, ""), (countdown.Until, countdown.label!.Text));
        }
        finally
        {
            (ranking.leaderboardStartDateTimeKey, ranking.leaderboardEndDateTimeKey) = keys;
        }

        // A value that isn't a date becomes null and fails the comparison instead of throwing a
        // cast error.
        DateTime? DateOf(string key) => ((IProperty)arena.Context[key]!).Value as DateTime?;
    }

    [Fact]
    public void A_chat_message_shows_rank_name_and_words_for_its_time_and_never_their_markup()
    {
        var root = new SceneObject("Message", null, new RectShape());
        var row = new SceneObject("Row", root, new RectShape()).Add(new UIToursWindowChatMessage { messageText = new SceneObject("Text", root, new RectShape()).Add<Label>() });
        // Reuses one row for all messages, so each check also shows that nothing is left of the
        // message before.
        string Shown(string? rank, string words, ChatMessageType type = ChatMessageType.Normal)
        {
            var message = new ChatMessage { GamerName = "Mira", Message = words, MessageType = type };
            if (rank != null) message.Metadata[ChatSettings.metadata_key_progress_rank] = rank;
            row.Refresh(message, 1);
            return row.messageText!.Text;
        }

        // The rank is always written in an opaque colour, whatever alpha the settings have.
        string plain = (SettingHub.I.Chat.normalTier with { A = 1 }).ToString();
        Assert.Equal($"<color={plain}>[22nd]</color> Mira: hello", Shown("22", "hello"));
        // A rank that is no number is shown as a dash.
        Assert.StartsWith($"<color={plain}>[-]</color>", Shown("soon", "hello"));
        Assert.DoesNotContain("<b>", Shown("1", "<b>me"));
        // A message from the system stands alone, without rank or name.
        Assert.Equal("Maintenance", Shown("1", "Maintenance", ChatMessageType.System));
        // The last message was given 1 second, so the row is active after 0.9 and no longer after
        // 1.1.
        Run(0.9);
        Assert.True(row.IsActive);
        Run(0.2);
        Assert.False(row.IsActive);

        // A long message moves past once, up to its end.
        ((RectShape)row.Owner.Transform).Size = new Vector2(200, 40);
        // The row is only 200 wide, and the 60 seconds outlast the 21 that are watched below.
        row.Refresh(new ChatMessage { GamerName = "Mira", Message = new string('a', 40) }, 60);
        Run(1);
        // The text stands still for the first second, so that its beginning can be read.
        Assert.Equal(0, row.messageText!.Shape.LowerLeftOffset.X);
        float furthest = 0;
        // Follows the text for 20 seconds in steps of 0.1 and keeps the smallest offset, since it
        // moves to the left.
        for (int i = 0; i < 200; i++, Run(0.1)) furthest = Math.Min(furthest, row.messageText.Shape.LowerLeftOffset.X);
        // A text 500 wide would move to 200 - 500 = -300, where its end meets the edge of the row.
        // Afterwards it has to be back at 0.
        Assert.Equal((200 - row.messageText.PreferredSize.X, 0), (furthest, row.messageText.Shape.LowerLeftOffset.X));
    }

    /// <summary>The next message at this place waits until then.</summary>
    [Fact]
    public void A_chat_message_at_home_is_seen_until_it_has_faded()
    {
        var row = Content.Get<SceneObject>("HomeChatLine").Copy().Get<UIToursWindowChatMessage>()!;
        row.Refresh(new ChatMessage { GamerName = "Mira", Message = "hello" }, 1);
        Run(1.1);
        // The row is no longer active but still fading, so whoever wants its place has to ask for
        // IsSeen.
        Assert.Equal((false, true), (row.IsActive, row.IsSeen));
        Run(1);
        Assert.False(row.IsSeen);
    }

    [Fact]
    public void A_clip_that_stands_in_for_another_has_to_be_cleared_before_the_next()
    {
        AnimationClip[] clips = [.. new[] { "Walk", "Limp", "Dance" }.Select(static id => new AnimationClip { Id = id })];
        // "Walk" is the only clip that can be replaced, and null means that nothing stands in for
        // it yet.
        var overrides = new AnimationClipOverrides(1) { (clips[0], null) };
        // A name that isn't in the list is ignored and doesn't count as a change.
        overrides["Run"] = clips[1];
        Assert.False(overrides.isUpdated);
        overrides["Walk"] = clips[1];
        overrides["Walk"] = clips[2];
        Assert.Equal((true, clips[1]), (overrides.isUpdated, overrides["Walk"]));
        overrides["Walk"] = null;
        overrides["Walk"] = clips[2];
        Assert.Equal(clips[2], overrides["Walk"]);
    }

    [Fact]
    public void A_rival_shows_what_his_stored_parties_are_worth()
    {
        var popup = new SceneObject("Arena", null, new RectShape(), new Canvas(), new CanvasScaler());
        Animator NewOverlay() => new SceneObject("Overlay", popup, new RectShape()).Add<Animator>();
        popup.Add(new UIArenaPopup { openingOverlay = NewOverlay(), closingOverlay = NewOverlay() });
        Label NewLabel(string name) => new SceneObject(name, popup, new RectShape()).Add<Label>();
        // The wrapper starts inactive, so the check at the end shows that Initialize has turned it
        // on.
        var wrapper = new SceneObject("Wrapper", popup, new RectShape()) { ActiveSelf = false };
        // The empty place in the roster must count as nothing: 700 + 42 = 742.
        var rival = new ArenaRivalData { User = new() { Nickname = "Mira" }, Roster = [new() { BattleScore = 700 }, null, new() { BattleScore = 42 }] };
        var open = UIArenaPopup.Open(new UIArenaRegistry(popup, 10, new(), [0], 1234, rival, UIArenaRegistry.Mode.Interval));
        // The template itself is never active.
        popup.ActiveSelf = false;
        Run(0.1);
        // The profile is added to the opened popup, not to the template, because the popup was
        // opened with the rival's data.
        var profile = open.Owner.Add(new UIArenaPopupRivalProfile
        {
            hasNickname = true, hasScore = true, hasBattleScore = true, nicknameWrapper = wrapper, nickname = NewLabel("Name"), score = NewLabel("Score"), battleScore = NewLabel("Battle"),
        });
        profile.Initialize();
        Assert.Equal(("Mira", "1,234", "742", true), (profile.nickname!.Text, profile.score!.Text, profile.battleScore!.Text, wrapper.ActiveSelf));
    }

    /// <summary>
    /// Both null and 0 hide the text, so a gain of nothing is never promised.
    /// </summary>
    [Theory]
    [InlineData(null, null)]
    [InlineData(0, null)]
    [InlineData(1200, "1,200")]
    public void Only_a_level_that_brings_a_whole_point_promises_one(int? points, string? shown)
    {
        var text = new SceneObject("Gain", null, new RectShape()).Add<Label>();
        _ = new SceneObject("Level", null, new RectShape()).Add(new Gain { text = text, Points = points });
        Run(0.1);
        // Null stands for a hidden label here, so one comparison covers both the text and whether
        // it is shown.
        Assert.Equal(shown == null ? null : Localization.Get("Heroes.LevelGain", shown), text.Owner.ActiveSelf ? text.Text : null);
    }

    [Fact]
    public void Stored_dates_can_be_written_and_read()
    {
        var calculator = new DateTimeTickCalculator();
        calculator.ToTickString();
        // Without any input the calculator takes local midnight on 1 January 2020 and writes its
        // ticks in UTC. Nine hours east of UTC, that is 324000000000 ticks less than UTC midnight.
        Assert.Equal(new DateTime(2020, 1, 1, 0, 0, 0, DateTimeKind.Local).ToUniversalTime().Ticks.ToString((IFormatProvider?)null), calculator.result);
        // These ticks are midnight on 1 January 2020, and they are read back without a shift to
        // local time.
        calculator.tick = "637134336000000000";
        calculator.ToDateTime();
        Assert.Equal("01/01/2020 00:00:00", calculator.result);
    }

    /// <summary>
    /// Replaces the search for the gain with a fixed number, so that only the display in the base
    /// class is tested.
    /// </summary>
    private sealed class Gain : AbstractLevelGain
    {
        public int? Points { get; init; }

        protected override int? FindGain() => Points;
    }
}
