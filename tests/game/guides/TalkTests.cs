/*
 * Drives the game through simulated time to check dialogues, the guide hand, the shade behind
 * them, and the news, grants and purse that share the screen with them. A test calls Play, queues
 * texts with Say or Screens.OpenDialogueOverlay, lets time pass with Run or Until, and reads what
 * is on the screen. Say adds its name to _heard when the text ends, so comparing the whole list
 * checks the order and also finds an end that is reported twice. OnClick and OnSkip act on an
 * overlay directly, while InputQueue and Pointer go the way of real input.
 */
using System.Numerics;
using Scenes.Game;
using Services;
using Tests.Start;

namespace Tests.Guides;

/// <summary>Dialogues and hands give everything once, and never stop the player for good.</summary>
public sealed class TalkTests : GameTest
{
    /// <summary>
    /// Sets both the number of repeats and the limit in Many_texts_and_hands_leave_nothing_behind:
    /// one listener left behind per round would add 30, and 29 is the most that passes.
    /// </summary>
    private const int Rounds = 30;

    /// <summary>
    /// Holds the names of the texts that have ended, in that order. The test framework creates a
    /// new instance for each test, so the list starts empty.
    /// </summary>
    private readonly List<string> _heard = [];

    [Fact]
    public void Texts_wait_for_each_other_and_each_ends_once()
    {
        Play();
        Say("first", Line());
        // A text without lines shows nothing but must still report its end, or whatever waits for
        // that callback would wait forever.
        Say("empty");
        // The condition returns false, so this text is passed over. "dropped" must appear in
        // neither list below, and the texts behind it must still come.
        Screens.OpenDialogueOverlay([Line()], () => _heard.Add("dropped"), null, static () => false);
        // This text queues another one from its own end callback. "inner" can only be heard after
        // "granted", because it needs a dialogue of its own that is closed first.
        Screens.OpenDialogueOverlay([Line()], () => Say("inner", Line()), () => _heard.Add("granted"));
        UntilOpen<UIDialogueOverlay>();
        Run(0.5);
        var talk = World.Find<UIDialogueOverlay>()!;
        // A request to clear the display canvases arrives in the middle of a talk. The talk has to
        // survive it, since its end callback would otherwise be lost.
        PingSystem.Ping(null, new UICanvasDisposeRequest(CanvasType.Display));
        // The first click leaves the talk open, and the second ends it. The third is one too many:
        // it must neither end "first" again nor end the text that comes next.
        talk.OnClick();
        Assert.True(talk.IsActive);
        talk.OnClick();
        talk.OnClick();
        Run(1);
        Assert.Equal(["first", "empty"], _heard);
        // The same holds for skipping: the second call meets a text that is already ending.
        // "inner" opens during the next second and needs a skip of its own.
        talk.OnSkip();
        talk.OnSkip();
        Run(1);
        talk.OnSkip();
        Run(1);
        Assert.Equal(["first", "empty", "granted", "inner"], _heard);
        // With the queue empty, no claim to the floor may be left, neither for the talk nor for
        // the goal.
        Assert.False(Floor.IsWantedBy(Turn.Talk, Turn.Goal));
    }

    [Fact]
    public void Whoever_only_watches_sees_the_fights_and_is_told_later()
    {
        Play();
        Say("read", Line());
        Run(1);
        var talk = World.Find<UIDialogueOverlay>()!;
        var sheet = talk.Get<Canvas>()!;
        var next = talk.Owner.Find("Dim")!.Get<Button>()!;
        Assert.Equal((1, true), (sheet.Opacity, next.IsUsable));
        // The 130 seconds pass without any input, which is long enough for the player to count as
        // somebody who only watches.
        Run(130);
        // Opacity and usability have to change together, because an invisible button that still
        // took taps would turn pages unseen.
        Assert.Equal((0, false), (sheet.Opacity, next.IsUsable));
        // The key that brings the dialogue back has no other effect.
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "Shift" });
        Run(1);
        Assert.Equal((1, true, true), (sheet.Opacity, next.IsUsable, talk.IsActive));
        talk.OnClick();
        talk.OnClick();
        // The player is idle again before "later" is queued. This time the text mustn't open at
        // all, so it is missing from the list and no overlay is active.
        Run(130);
        Say("later", Line());
        Run(5);
        Assert.Equal(["read"], _heard);
        Assert.False(World.Find<UIDialogueOverlay>() is { IsActive: true });
    }

    /// <summary>Meanwhile, the lanes have begun to fight a boss, and gold may save a hero there.</summary>
    [Fact]
    public void Whoever_comes_back_to_a_boss_fight_reads_on_behind_it()
    {
        Play();
        Say("read", Line());
        Run(1);
        var talk = World.Find<UIDialogueOverlay>()!;
        // FindPoint returns null when no point of the button can be reached. The talk covers it
        // here, and the same call finds a point as soon as the talk is hidden.
        Assert.Null(Pointer.FindPoint(World.Find("Buttons/Manager")!));
        // Level 5 of this land is a boss, which makes the lane count as a hard fight. The later
        // call with level 0 takes that reason away again.
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 5, "Bram");
        Run(1);
        Assert.True(HardFight.IsOnAnywhere);
        // The second value is true only if the shade is wanted and also visible. Hiding the sheet
        // alone would leave the fight in the dark.
        Assert.Equal((0, false), (talk.Get<Canvas>()!.Opacity, GuideShade.IsDark && World.Find<GuideShade>()!.shade.Alpha > 0));
        Assert.NotNull(Pointer.FindPoint(World.Find("Buttons/Manager")!));
        // The dialogue doesn't return either while the player helps his heroes on the lane's page.
        SettingHub.I.UI.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(2);
        Assert.True(HardFight.IsOnAnywhere);
        Assert.Equal((0, true), (talk.Get<Canvas>()!.Opacity, Pointer.FindPoint(World.Find("Place0/LevelUp")!) != null));
        World.Find<UITourDetailDisplay>()!.OnExitClick();
        lane.Stop();
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Run(2.5);
        // The talk is the same object as before the fight, still on its page. Its two clicks below
        // therefore end "read" once.
        Assert.Equal((1, true), (talk.Get<Canvas>()!.Opacity, talk.IsActive));
        Assert.Null(Pointer.FindPoint(World.Find("Buttons/Manager")!));
        talk.OnClick();
        talk.OnClick();
        Run(1);
        Assert.Equal(["read"], _heard);
    }

    [Fact]
    public void A_dialogue_that_ends_while_it_is_hidden_leaves_no_error()
    {
        Play();
        Say("read", Line());
        Run(1);
        GameScene.Send("Lane0", "WhisperMeadow", 5, "Bram");
        Run(1);
        var talk = World.Find<UIDialogueOverlay>()!;
        Assert.Equal(0, talk.Get<Canvas>()!.Opacity);
        // OnClick is called directly, so the text ends while its sheet has an opacity of 0,
        // whether or not a tap would reach it there.
        talk.OnClick();
        talk.OnClick();
        Run(1);
        Assert.Equal(["read"], _heard);
    }

    [Fact]
    public void Nobody_speaks_over_a_button_that_is_held()
    {
        Play();
        Run(5);
        // The button is held for 6 seconds. After 5 the text still has to wait, and after 8 the
        // finger has been gone for 2, so the talk must be there.
        Pointer.Hold(World.Find("Buttons/Tours")!, 6);
        Say("read", Line());
        Run(5);
        Assert.Null(World.Find<UIDialogueOverlay>());
        Run(3);
        Assert.NotNull(World.Find<UIDialogueOverlay>());
    }

    /// <summary>The player was about to press something else at this place.</summary>
    [Fact]
    public void A_press_that_meets_a_talk_as_it_comes_turns_no_page()
    {
        Play();
        Run(2);
        Say("read", Line());
        UntilOpen<UIDialogueOverlay>();
        var talk = World.Find<UIDialogueOverlay>()!;
        var (early, late) = (new Vector2(150, 700), new Vector2(400, 300));
        // The two clicks come about 0.25 and 0.55 seconds after the talk has opened, and both must
        // be ignored. The next one, at about 1.2 seconds, counts and completes the line. Two
        // different places are used so that the rule doesn't depend on where the player presses.
        foreach (var place in new[] { early, late })
        {
            Run(0.25);
            Click(place);
        }
        Assert.False(talk.arrowRect.ActiveSelf);
        Run(0.6);
        Click(early);
        Assert.True(talk.arrowRect.ActiveSelf);
        Run(0.6);
        Click(early);
        Run(0.5);
        Assert.Equal(["read"], _heard);

        static void Click(Vector2 pixel)
        {
            // Posts a whole press and then lets a few frames pass that read it. Unlike a call of
            // OnClick, this goes through the input queue, where an early press has to be held
            // back.
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = pixel });
            Run(0.05);
        }
    }

    [Fact]
    public void News_and_talk_never_wait_for_each_other()
    {
        Play();
        // The player was faster than the opening text of a new goal, and the closing text waits behind it.
        Screens.OpenDialogueOverlay([Line()], null, null, static () => false, isOpening: true);
        Say("last words", Line());
        // Unlocking a lane brings a news popup. It has to appear after the closing text, although
        // a text that was dropped came before both.
        Slot("Lane1").SetIsUnlocked(true);
        Until(static () => World.Find<UIDialogueOverlay>() is { IsActive: true });
        World.Find<UIDialogueOverlay>()!.OnSkip();
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true });
        Assert.Equal(["last words"], _heard);
    }

    /// <summary>Afterwards, the lane fights by itself, which doesn't delay the dialogue.</summary>
    [Fact]
    public void Nobody_speaks_over_a_fight_that_the_player_has_begun_nor_over_its_end()
    {
        Play();
        Run(2);
        GameScene.Own("Bram").SetLevel(60);
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelLock(20);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram");
        ((Action)DataHub.GameSlotContexts["Lane0"]!["PlayTourProgressTrial"]!)();
        Say("", Line());
        // Zero stands for "not won yet", so that the condition below notes only the first moment
        // at which the victory is seen.
        double wonAt = 0;
        Until(() =>
        {
            if (wonAt == 0 && lane.Manager is { IsVictory: true, StageLevel.StageLevel: 5 }) wonAt = Clock.Seconds;
            return World.Find<UIDialogueOverlay>() is { IsActive: true };
        }, 60);
        // At least 2 seconds leave the player time to see the victory, and at most 5 show that the
        // talk didn't wait for the fights that follow.
        Assert.InRange(Clock.Seconds - wonAt, 2, 5);
        // The lane is still occupied with fighting, so the talk came without the lane having to
        // stop.
        Assert.True(lane.HasManager);
    }

    [Fact]
    public void Rewards_in_a_text_come_once_and_what_the_player_has_is_passed_over()
    {
        Play();
        var gem = CurrencyFactory.Instance.Instances["Gem"];
        int before = gem.Amount;
        // Bram already belongs to the player, so this step has nothing to give and must be passed
        // over without holding up the others.
        var bram = new Dialogue { dialogueType = Dialogue.DialogueType.Summon, summonData = new() { character = CharacterFactory.Instance.Definitions["Bram"] } };
        // A slow write keeps the grant under way while the skip and the click below arrive.
        // Neither of them may pay it a second time.
        Faults.SlowNext(nameof(IBackendTables.WriteTransaction), 3);
        Say("owned", bram, Gems(0), Gems(10));
        Run(1);
        var talk = World.Find<UIDialogueOverlay>()!;
        talk.OnSkip();
        talk.OnClick();
        Until(static () => World.Find<UIGrantOverlay>() != null);
        Assert.Equal(before + 10, gem.Amount);
        // Clicks again and again until the end is reported, because a grant may not be on the
        // screen yet or may not take clicks yet.
        Until(() =>
        {
            World.Find<UIGrantOverlay>()?.OnClick();
            return _heard.Count > 0;
        });
        Say("skipped", Line(), Gems(10), Gems(20), bram);
        // The display of the gems isn't finished yet.
        Until(static () => World.Find<UIDialogueOverlay>() is { IsActive: true });
        // A skip passes over the words but not over the rewards behind them. The second call must
        // not pay them again.
        talk.OnSkip();
        talk.OnSkip();
        Until(() =>
        {
            World.Find<UIGrantOverlay>()?.OnClick();
            return _heard.Count > 1;
        });
        // The sum is 10 from the first text and 10 + 20 from the second. The grant of 0 and Bram
        // add nothing.
        Assert.Equal(before + 40, gem.Amount);
        Assert.Equal(["owned", "skipped"], _heard);
    }

    [Fact]
    public void A_line_names_who_speaks_and_a_tag_takes_one_step()
    {
        Play();
        Say("", new Dialogue { textData = new("Guide.SteadyHands.Closing1") });
        Until(static () => World.Find<UIDialogueOverlay>() is { IsActive: true });
        Run(0.3);
        var talk = World.Find<UIDialogueOverlay>()!;
        Assert.Equal(("Bram", "There. Steady hands."), (talk.nameText!.Text, talk.textbox!.Text));
        Assert.Equal("Bram.Glad", Assert.Single(talk.actorContainer!.AllBelow<UIDialogueOverlayActor>(false)).Name);
        // The line has 20 letters, and only a few may be visible after 0.3 seconds. The lower
        // limit fails if the letters of the tag were typed out one by one before the words.
        Assert.InRange(talk.textbox.VisibleCount, 2, 8);
        // The game's time stands still, but the letters must go on, or a talk that opens during a
        // pause could never be read. The scale is set back before the assertion, so that a failure
        // doesn't leave the clock stopped.
        Clock.TimeScale = 0;
        Run(1.2);
        Clock.TimeScale = 1;
        Assert.True(talk.arrowRect!.ActiveSelf);
    }

    /// <summary>Each text has at most three lines, and its letters are never made smaller.</summary>
    [Theory]
    [InlineData(DeviceLanguage.English)]
    [InlineData(DeviceLanguage.Korean)]
    public void Whatever_is_said_fits_the_balloon(DeviceLanguage language)
    {
        Play();
        Localization.Language = language;
        Say("", Line());
        Until(static () => World.Find<UIDialogueOverlay>() is { IsActive: true });
        var text = World.Find<UIDialogueOverlay>()!.textbox!;
        var place = ((RectShape)text.Transform).Rect;
        // The query runs only inside Assert.Empty, one key after the other, and each key
        // overwrites the text of the open balloon. A key is covered if it starts with "Tale." or
        // if its translation starts with an actor tag, so new texts of these kinds are checked
        // without a change here.
        var tooLong = Localization.Keys.Where(static k => k.StartsWith("Tale.", StringComparison.Ordinal) || Localization.Get(k).StartsWith("<actor=", StringComparison.Ordinal)).Where(key =>
        {
            text.Text = new Dialogue.TextData(key).GetText();
            // The width is fixed, so a longer text wraps into more lines and shows up as height.
            return text.Measure(place.Width).Y > place.Height;
        });
        Assert.Empty(tooLong);
    }

    [Fact]
    public void The_hand_waits_for_its_target_follows_it_and_lets_go()
    {
        Play();
        Run(2);
        var target = World.Find("Buttons/Shrine")!;
        // The target is gone before the hand is asked for. Until it comes, there must be no hand,
        // and the other buttons must stay within reach.
        target.ActiveSelf = false;
        GuidePointer.Begin(new GuidePointing(TrackerType.MenuShrine) { OnTap = () => _heard.Add("tapped") });
        Run(1);
        Assert.Null(World.Find<UIGuideOverlay>());
        Assert.NotNull(Pointer.FindPoint(World.Find("Buttons/Manager")!));
        target.ActiveSelf = true;
        Run(0.5);
        Assert.Null(Pointer.FindPoint(World.Find("Buttons/Manager")!));
        // The target disappears. Meanwhile, everything else can be tapped.
        target.ActiveSelf = false;
        Run(0.5);
        Assert.NotNull(Pointer.FindPoint(World.Find("Buttons/Manager")!));
        target.ActiveSelf = true;
        Run(0.5);
        Application.ScreenSize = new(800, 600);
        Run(1.5);
        // An earlier hand may still be closing, so the search takes the one that isn't.
        var hand = World.FindAll<UIGuideOverlay>().Find(static h => !h.IsClosing)!;
        var (frame, button) = (hand.guideRect!.WorldRect, ((RectShape)target.Transform).WorldRect);
        // The positions are rounded to pixels, which are larger than two units here.
        Assert.All([frame.X - button.X, frame.Y - button.Y, frame.Width - button.Width], static difference => Assert.InRange(difference, -2.4f, 2.4f));
        // Two clicks count as one tap. The tap also has to reach the target, which is why the
        // shrine's window is open afterwards.
        hand.OnClick();
        hand.OnClick();
        Run(1);
        Assert.Equal(["tapped"], _heard);
        Assert.NotNull(World.Find<UIShrineWindow>());

        // This target doesn't turn up. After 10 seconds the hand must have given up its turn, or
        // everything that waits for the floor would be stuck.
        GuidePointer.Begin(new GuidePointing(TrackerType.ArenaChallenge));
        Run(10);
        Assert.False(Floor.IsWantedBy(Turn.Hand) || UIGuideOverlay.IsValid);
    }

    [Fact]
    public void From_words_to_hand_the_screen_stays_dim()
    {
        Play();
        Run(2);
        Say("", Line());
        Run(0.5);
        World.Find<UIDialogueOverlay>()!.OnSkip();
        GuidePointer.Begin(new GuidePointing(TrackerType.MenuShrine));
        float brightest = 0, opacity = Palette.Find("Shade").A;
        // Looks at each of 60 frames within one second, because a flash between the two sheets
        // could last for only one of them.
        for (int i = 0; i < 60; i++)
        {
            Run(1 / 60.0);
            var sheets = new[] { World.Find<UIDialogueOverlay>()?.Get<CanvasGroup>(), World.Find<UIGuideOverlay>()?.Get<CanvasGroup>(), World.Find<GuideShade>()!.shade };
            // Multiplies the light that each active sheet lets through. With an opacity of 0.78,
            // one full sheet leaves 0.22, but two sheets at half their alpha leave 0.61 × 0.61 =
            // 0.37. A plain crossfade would thus be seen as a flash.
            brightest = Math.Max(brightest, sheets.Aggregate(1f, (light, sheet) => light * (sheet is { Owner.IsActive: true } ? 1 - opacity * sheet.Alpha : 1)));
        }
        Assert.NotNull(World.Find<UIGuideOverlay>());
        Assert.InRange(brightest, 0.2f, 0.25f);
        GuidePointer.End();
        Run(1);
        Assert.False(World.Find<GuideShade>()!.shade!.Owner.ActiveSelf);
    }

    [Fact]
    public void A_new_page_is_seen_for_a_second_before_the_hand_comes()
    {
        Play();
        // The same page is opened twice. After one second the hand is still missing on the first
        // visit and already there on the second. The tours window in between makes the second
        // opening a real return.
        foreach (bool isNew in new[] { true, false })
        {
            Screens.OpenShrineWindow(0);
            GuidePointer.Begin(new GuidePointing(TrackerType.NormalSummon_1));
            Run(1);
            Assert.Equal(isNew, World.Find<UIGuideOverlay>() == null);
            Until(static () => World.Find<UIGuideOverlay>() != null);
            GuidePointer.End();
            Screens.OpenToursWindow();
            Run(1);
        }
    }

    [Fact]
    public void Gems_that_nothing_else_shows_are_told_by_the_purse()
    {
        Play();
        Run(2);
        var gem = CurrencyFactory.Instance.Instances["Gem"];
        string before = gem.Amount.ToString(CultureInfo.InvariantCulture);
        // Finds the purse by the number it shows and keeps the label itself, because the text
        // changes afterwards. Single fails if another counter shows the same number.
        var purse = World.FindAll<CountingAmountSetter>().Single(p => p.reference!.Text == before).reference!;
        gem.AddAmount(5);
        Run(0.5);
        Assert.Equal("+5", purse.Text);
        Run(2.5);
        Assert.Equal(gem.Amount.ToString(CultureInfo.InvariantCulture), purse.Text);
        // When more gems follow soon, the purse shows the total at once.
        gem.AddAmount(5);
        Run(1);
        Assert.Equal(gem.Amount.ToString(CultureInfo.InvariantCulture), purse.Text);
    }

    [Fact]
    public void What_came_in_is_in_the_purse_once_the_player_has_seen_it()
    {
        Play();
        Run(2);
        var gem = CurrencyFactory.Instance.Instances["Gem"];
        string before = gem.Amount.ToString(CultureInfo.InvariantCulture);
        var purse = World.FindAll<CountingAmountSetter>().Single(p => p.reference!.Text == before).reference!;
        Say("", Gems(50));
        Until(static () => World.Find<UIGrantOverlay>() is { IsActive: true, IsInteractable: true });
        Run(0.3);
        // The grant is still on the screen, so the purse must not tell the result before the
        // player has seen it.
        Assert.Equal(before, purse.Text);
        World.Find<UIGrantOverlay>()!.OnClick();
        Run(0.2);
        // Shortly after the click the purse still shows the old number, and the reward keeps its
        // turn until the gems have arrived there.
        Assert.Equal((before, true), (purse.Text, Floor.IsWantedBy(Turn.Reward)));
        Run(2);
        Assert.Equal(gem.Amount.ToString(CultureInfo.InvariantCulture), purse.Text);
    }

    [Fact]
    public void Many_texts_and_hands_leave_nothing_behind()
    {
        Play();
        Run(3);
        // The first round isn't counted, since it may create what is then kept for good, such as
        // the one dialogue overlay that is found below.
        Once();
        var bus = Corvane.EngineTools.GameEventSystem.EventSystem.Instance;
        int listeners = bus.SubscriptionCount;
        for (int i = 0; i < Rounds; i++) Once();
        Assert.Empty(World.FindAll<UIGuideOverlay>(includeHidden: true));
        Assert.Single(World.FindAll<UIDialogueOverlay>(includeHidden: true));
        // Single listeners may come and go, but a leak of one per round would reach listeners + 30
        // and fail.
        Assert.InRange(bus.SubscriptionCount, 0, listeners + Rounds - 1);

        void Once()
        {
            Say("", Line());
            Run(0.4);
            World.Find<UIDialogueOverlay>()!.OnSkip();
            Run(0.4);
            GuidePointer.Begin(new GuidePointing(TrackerType.MenuTours));
            Run(0.4);
            World.Find<UIGuideOverlay>()!.OnClick();
            Run(0.4);
        }
    }

    [Fact]
    public void Tales_pay_once_one_by_one_or_all_together()
    {
        Play();
        var gem = CurrencyFactory.Instance.Instances["Gem"];
        int before = gem.Amount;
        var chapter = DataHub.DialogueCollections[0];
        Assert.False(chapter.IsUnlocked);
        // Three tales are enough to unlock the chapter, while the locked ones keep it from being
        // complete.
        foreach (var tale in chapter.dialogues.Take(3)) PingSystem.Ping(null, new DialogueUnlockRequest(tale.ID));
        Assert.True(ProjectManager.I.Dialogue.HasGrantable && chapter is { IsUnlocked: true, IsComplete: false });
        // Only the first of these three calls pays, 20 gems. The second repeats it, and the third
        // meets a tale that is still locked.
        DataHub.Dialogues[chapter.dialogues[0]]!.Complete();
        DataHub.Dialogues[chapter.dialogues[0]]!.Complete();
        DataHub.Dialogues[chapter.dialogues[3]]!.Complete();
        Run(1);
        Assert.Equal(before + 20, gem.Amount);
        chapter.Open();
        Run(0.5);
        var popup = Popup<UIArchiveDetailPopup>();
        Assert.Equal(1, popup.GetFocusIndex(0));
        // The two unlocked tales that are left pay 20 each, which makes 60 in all. The repeated
        // call finds nothing to pay.
        popup.CompleteAll();
        popup.CompleteAll();
        Run(1);
        Assert.Equal((before + 60, 2), (gem.Amount, popup.GetFocusIndex(0)));
        Assert.False(ProjectManager.I.Dialogue.HasGrantable || chapter.IsComplete);
        // Without this mark, the chapter must not close over its tales.
        ProjectManager.I.Dialogue.BackendData.SetItemBool(chapter.AssetID, "IsUnlocked", false);
        Restart(FirstDay.AddMinutes(5));
        Play();
        Assert.True(DataHub.DialogueCollections[0].IsUnlocked);
        // After the restart, the three paid tales must be remembered as paid and the others must
        // still be locked, so the amount stays at 60 more than before.
        foreach (var tale in DataHub.Dialogues) tale.Complete();
        Assert.False(ProjectManager.I.Dialogue.HasGrantable);
        Assert.Equal(before + 60, CurrencyFactory.Instance.Instances["Gem"].Amount);
    }

    private static Dialogue Line() => new() { textData = new("Guide.Awakening.Opening1") };

    /// <summary>
    /// An amount of 0 is allowed on purpose: it builds a grant that has nothing to give.
    /// </summary>
    private static Dialogue Gems(int amount) => new() { dialogueType = Dialogue.DialogueType.Grant, grantData = new() { currency = CurrencyFactory.Instance.Definitions["Gem"], amount = amount } };

    /// <summary>
    /// Without lines this queues an empty text. Tests that don't look at _heard pass an empty name.
    /// </summary>
    private void Say(string name, params Dialogue[] lines) => Screens.OpenDialogueOverlay(lines, () => _heard.Add(name), null);
}
