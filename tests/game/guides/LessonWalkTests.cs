/*
 * Plays the lessons of the running game through its own screens and checks which step appears,
 * where a lesson resumes after a kill, and what it has paid. A test starts the game with Play,
 * equips the player with Prepare and sets the goal with GoTo, in this order; Lead does the three
 * together and goes on to a chosen step. Wait polls FindNext for the name of the step on screen,
 * Follow skips its words or taps where the hand points, and Rest repeats both until the lesson
 * pauses or another goal takes over. The state lives in the game's singletons and in the save
 * folder, so a restart is tested by exchanging that folder between Kill and Play.
 */
using Scenes.Game;
using Services;
using Tests.Start;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Guides;

/// <summary>Plays every lesson from its first text to its last tap.</summary>
public sealed class LessonWalkTests : GameTest
{
    /// <summary>
    /// RevealOrder is the sorting order by which FindNext recognizes a canvas that it has to close.
    /// Prepare gives heroes HeroLevel up to the goal MeadowsGuardian and LaterLevel from there on.
    /// MostHidden is the exclusive upper limit for the cost of the hand's place.
    /// </summary>
    private const int RevealOrder = 700, HeroLevel = 40, LaterLevel = 90, MostHidden = 250;
    /// <summary>
    /// SecondsOfQuiet is how long nothing may appear or ask for a turn before Wait reports a pause.
    /// SecondsToComplete limits the loops that repeat taps, so a lesson that is stuck ends them.
    /// </summary>
    private const double SecondsOfQuiet = 2, SecondsToComplete = 60;
    /// <summary>
    /// Nothing is both what Wait returns for a pause and the mark after "&gt;" in the step lists,
    /// so the two can be compared directly. Shade names the step at which the overlay blocks input
    /// but points at nothing.
    /// </summary>
    private const string Nothing = "-", Shade = "shade";

    protected override bool HasGoals => true;

    /// <summary>
    /// Read anew at each access, because the guide moves on to another goal once a lesson is
    /// rewarded. Code that must stay with one lesson therefore compares the AssetID, as Rest does.
    /// </summary>
    private static GuideAssetInstance Goal => ProjectManager.I.Guide.Current!;

    /// <summary>
    /// The overlay alone isn't enough: it must not be closing, and its "Touch" object must have a
    /// point that the pointer can hit. Follow taps that same object.
    /// </summary>
    private static bool HasHand => World.Find<UIGuideOverlay>() is { IsClosing: false } && World.Find("Touch") is { } touch && Pointer.FindPoint(touch) != null;

    /// <summary>What lessons give and take, and what results from that.</summary>
    private static string Wealth => string.Join(" ",
        new[] { "SummonTicket", "WishTicket", "WeaponParts" }.Select(static id => $"{id} {CurrencyFactory.Instance.Instances[id].Amount}")
            .Append($"called {CollectibleFactory.Instance.Instances.Values.Where(CollectibleExtensions.IsCharacterCollectible).Sum(static c => c.StackTotal)}")
            .Append($"items {ItemFactory.Instance.Instances.Count}").Append($"Bram {CharacterFactory.Instance.Instances["Bram"].Grade}"));

    /// <summary>
    /// The steps of a lesson: texts by the name of their field, and places by their type. After a ">" is the step with which the next start
    /// begins if the game ends at this step or later. Before the first ">", that is the first step of the lesson.
    /// </summary>
    [Theory]
    [InlineData("Awakening", "opening GuideComplete>GuideComplete")]
    [InlineData("SteadyHands", "shade opening ToursFirstSlotConquering TourDetailFirstLevelUp closing>GuideComplete TourDetailClose GuideComplete")]
    [InlineData("FirstGuest", "opening MenuShrine NormalSummon_1 closing>GuideComplete MenuTours GuideComplete")]
    [InlineData("SideBySide", "opening ToursFirstSlotConquering TourDetailSecondPosition CharacterSelectCandidate closing>closing TourDetailClose>GuideComplete GuideComplete")]
    [InlineData("FourAtTheFire", "opening ToursFirstSlotConquering TourDetailAutoFill TourDetailClose>GuideComplete GuideComplete")]
    [InlineData("TenLanterns", "opening MenuShrine NormalSummon_10 MenuTours ToursFirstSlotConquering TourDetailAutoFill TourDetailClose>GuideComplete GuideComplete")]
    // The first lane of a new player is sent out automatically at the next start.
    [InlineData("OldRoad", "opening>- ToursFirstSlotNoStage TourDetailDispatch GameStageSelectFirstDungeon TourDetailClose GuideComplete")]
    [InlineData("OldMossback", "opening ToursFirstSlotConquering TourDetailPlayTrial closing>-")]
    [InlineData("SecondRoad", "opening ToursSecondSlotNoCharacter TourDetailAutoFill dispatch TourDetailDispatch GameStageSelectSecondDungeon")]
    [InlineData("OneFamily", "opening ToursFirstSlotConquering TourDetailRaceFormation closing>-")]
    [InlineData("BetterTogether", "opening MenuManager>MenuManager ManagerUpgrade closing>-")]
    [InlineData("HomeFires", "MenuKingdom KingdomVillage opening")]
    [InlineData("YourName", "opening")]
    [InlineData("QuietStair", "opening MenuWorld>MenuWorld WorldSanctum closing>- SectorChallenge TrialDetailAutoFill TrialDetailChallenge")]
    [InlineData("OldBook", "opening MenuKingdom>MenuKingdom KingdomCollectibles closing>-")]
    [InlineData("LostAndFound", "opening MenuKingdom KingdomLoot closing>-")]
    [InlineData("HushAtTheGate", "opening MenuWorld>MenuWorld WorldInvasion TrialDetailAutoFill TrialDetailChallenge closing>-")]
    [InlineData("ForgeAgain", "opening MenuKingdom>MenuKingdom KingdomEquipment")]
    [InlineData("BramsBlade", "opening MenuManager>- ManagerCharacter CharacterDetailEquipment ItemDetailWeaponLevelUp")]
    [InlineData("DownBelow", "opening MenuWorld>MenuWorld WorldMine closing>-")]
    [InlineData("OreCart", "opening MenuKingdom KingdomOre closing>-")]
    [InlineData("MeadowsGuardian", "opening ToursFirstSlotConquering TourDetailPlayConquer TrialDetailAutoFill TrialDetailChallenge")]
    [InlineData("Gatekeeper", "opening MenuWorld>MenuWorld WorldOverseer closing>-")]
    [InlineData("RoadGoesOn", "opening ToursFirstSlotConquering TourDetailDispatch GameStageSelectFurthestDungeon")]
    [InlineData("HallOfNames", "opening MenuWorld>MenuWorld WorldHall closing>- SectorChallenge TrialDetailAutoFill TrialDetailChallenge")]
    [InlineData("AWish", "opening MenuShrine>MenuShrine ShrineFixedTab ShrineFixedDesignatedTab ShrineFixedHuman ShrineFixedInvoke")]
    [InlineData("LastRound", "opening MenuKingdom KingdomPub closing>-")]
    [InlineData("FiveParties", "opening MenuWorld>MenuWorld WorldArena lobby ArenaRoster ArenaRosterAutoFill ArenaRosterSave ArenaChallenge "
        + "expedition ArenaExpeditionFirstSwap ArenaExpeditionFifthSwap ArenaExpeditionChallenge")]
    [InlineData("TallTower", "opening MenuWorld>MenuWorld WorldTower closing>-")]
    [InlineData("UnderTheRoof", "opening MenuKingdom KingdomLoft closing>-")]
    [InlineData("DeepStair", "opening MenuWorld>MenuWorld WorldSanctum SectorSanctum2Tab closing>-")]
    [InlineData("DeepNames", "opening MenuWorld>MenuWorld WorldHall SectorHall2Tab closing>-")]
    public void A_lesson_goes_on_where_it_says_and_pays_once(string id, string steps)
    {
        Play();
        Prepare(id);
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide[id]);
        BackEndTransactionManager.Instance.BoostAutoFlushDelta();
        // One entry for each step at which the state to resume from has changed: the step, the
        // step expected after a restart, and the copy of the save folder made there.
        var ends = new List<(string Step, string Next, string Folder)>();
        string next = "", lastStep = "", lastSaved = "";
        foreach (string step in steps.Split(' '))
        {
            string[] parts = step.Split('>');
            // An expectation holds until the next ">" replaces it. "opening MenuWorld>MenuWorld
            // WorldTower closing>-" thus gives opening, MenuWorld, MenuWorld and "-" for its four
            // steps.
            next = parts.Length > 1 ? parts[1] : next == "" ? step : next;
            string? shown = FindNext();
            // Only the previous step is followed again while the expected one is missing. Any
            // other step is left on screen until the time is up, so the assertion below can report
            // it.
            for (double end = Clock.RealSeconds + SecondsToComplete; shown != parts[0] && Clock.RealSeconds < end; shown = FindNext())
            {
                // Some places have to be tapped more than once.
                if (shown == lastStep) Follow();
                else Run(0.1);
            }
            Assert.True(parts[0] == shown, $"{parts[0]} doesn't come; open are {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
            Run(0.5);
            // The hand blocks the rest of the screen, except if it points at a reward or out of a party.
            if (Enum.TryParse<TrackerType>(parts[0], out var place)) Assert.Equal((place, place is not (TrackerType.GuideComplete or TrackerType.TourDetailClose)), (place, GuideShade.IsDark));
            // The hand covers no number, and no text of its target.
            if (GuidePointer.Target != null) Assert.True(World.Find<UIGuideOverlay>()!.Place.Cost < MostHidden, $"the hand at {parts[0]} hides {World.Find<UIGuideOverlay>()!.Place.Cost}");
            // If nothing has been saved since the last step, the next start is the same.
            var lanes = GameSlotFactory.Instance.Instances.Values.Select(static l => l.StageId + string.Join(",", l.CharacterIds));
            // The expected step is part of this text, so a copy is also made if the list expects
            // another resumption while the game's own state has stayed the same. The query for the
            // lanes is evaluated here, by the Join.
            string saved = $"{next} {Goal.Detail} {Goal.IsAchieved} {Wealth} {string.Join(" ", lanes)}";
            // The copy has to be made before Follow, while the step is still on screen. Its folder
            // lies beside the save folder, such as ".0" and ".1" after the same name, so that
            // later copies don't include earlier ones.
            if (saved != lastSaved) ends.Add((parts[0], next, Keep($"{Folder}.{ends.Count}")));
            (lastStep, lastSaved) = (parts[0], saved);
            Follow();
        }
        // The lesson is first played to its end without a kill. This result and the wealth read
        // next are the measure for all restarts below.
        bool isAchieved = Rest(id, null);
        string wealth = Wealth;
        foreach (var (step, expected, folder) in ends)
        {
            Kill(FirstDay.AddMinutes(5), () =>
            {
                // Directory.Move refuses a destination that exists, so the current folder has to
                // go first. The move uses up the copy, which is needed for one restart only.
                Directory.Delete(Folder, true);
                Directory.Move(folder, Folder);
            });
            Play();
            // The step is part of both tuples only so that a failure tells which restart went
            // wrong. The comparisons of wealth and shade do the same.
            Assert.Equal((step, expected), (step, Wait()));
            // If no step is expected, the lesson may pause at once, so null accepts the goal in
            // either state. Otherwise Rest has to go on until the goal is in the same state as
            // after the uninterrupted run.
            Rest(id, expected == Nothing ? null : isAchieved);
            if (isAchieved && !Goal.IsAchieved)
            {
                // The goal's panel continues the lesson.
                Goal.Navigate();
                Rest(id, true);
            }
            // Equal wealth shows both that no reward is lost by the kill and that none is paid a
            // second time, since tickets, parts, heroes, items and Bram's grade are all compared.
            Assert.Equal((step, wealth), (step, Wealth));
        }
    }

    /// <summary>The player has left the lesson for a moment, and comes to its place by the goal's panel or by himself.</summary>
    [Theory]
    [InlineData("BetterTogether", "closing")]
    [InlineData("QuietStair", "closing")]
    [InlineData("OldBook", "closing")]
    [InlineData("HushAtTheGate", "TrialDetailAutoFill")]
    [InlineData("ForgeAgain", Nothing)]
    [InlineData("DownBelow", "closing")]
    [InlineData("HallOfNames", "closing")]
    [InlineData("FiveParties", "lobby")]
    [InlineData("TallTower", "closing")]
    [InlineData("DeepStair", "closing")]
    public void Who_is_at_the_place_is_not_led_there(string id, string next)
    {
        // Stops at the first menu step, where the hand would begin to lead the way. Navigate then
        // jumps to the place, and the expected step is the first one that is still of use there.
        // ForgeAgain has none after its way, so it expects a pause.
        Lead(id, static step => step.StartsWith("Menu", StringComparison.Ordinal));
        Goal.Navigate();
        Run(0.5);
        Assert.Equal(next, Wait());
    }

    [Fact]
    public void Who_beat_the_boss_before_anybody_asked_for_it_hears_the_last_words()
    {
        Play();
        Prepare("OldMossback");
        // The level has to be cleared before GoTo, so that the goal is already achieved when it
        // begins. That is why "closing" comes first and "opening" is left out.
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(5, false);
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["OldMossback"]);
        Assert.Equal((true, "closing"), (Goal.IsAchieved, Wait()));
    }

    /// <summary>A fight has delayed these words.</summary>
    [Fact]
    public void The_last_words_of_a_visit_never_come_over_a_page_that_is_read_by_then()
    {
        Play();
        Prepare("LostAndFound");
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["LostAndFound"]);
        while (FindNext() != "opening") Run(0.1);
        bool isFighting = true;
        // The claim is tied to the captured variable: setting isFighting to false later ends the
        // fight without another call to Floor.
        Floor.Take(Turn.Fight, () => isFighting);
        Follow();
        Tap("Buttons/Kingdom");
        Run(1);
        Tap("Loot/House");
        Run(5);
        Assert.Null(FindNext());
        isFighting = false;
        Run(5);
        // The goal is achieved and the fight is over, yet the words must still wait, because the
        // loot page is open. Only its exit below lets them come.
        Assert.Equal((true, null), (Goal.IsAchieved, FindNext()));
        World.Find<UILootDisplay>()!.OnExitClick();
        Until(static () => FindNext() == "closing");
    }

    [Fact]
    public void The_hand_at_a_reward_lies_over_no_fight()
    {
        Lead("FirstGuest", static step => step == nameof(TrackerType.GuideComplete));
        bool isFighting = true;
        Floor.Take(Turn.Fight, () => isFighting);
        Run(1);
        // The hand has to vanish while the fight has the floor, and to return without any tap once
        // the predicate turns false.
        Assert.False(UIGuideOverlay.IsValid);
        isFighting = false;
        Assert.Equal(nameof(TrackerType.GuideComplete), Wait());
    }

    /// <summary>The player has chosen a far weaker party, so the button asks whether to replace it.</summary>
    [Fact]
    public void Who_is_asked_on_the_way_is_led_through_the_question()
    {
        // The step is reached but not yet tapped, so the party can still be spoiled before the
        // button compares it with a better one.
        Lead("QuietStair", static step => step == nameof(TrackerType.TrialDetailAutoFill));
        var party = UITrialDetailDisplay.I!.Loadout!;
        string[] weakest = ["Wren", "Pip", "Anselm", "Bram"];
        for (int i = 0; i < weakest.Length; i++)
        {
            GameScene.Own(weakest[i]).SetLevel(0);
            party.SetCharacterId(i, weakest[i]);
        }
        Follow();
        Assert.Equal(nameof(TrackerType.TrialDetailAutoFillConfirm), Wait());
        // The button exists, or Find would give null and fail the test, but the pointer finds no
        // point on it. The player can't refuse by accident while the hand leads him.
        Assert.Null(Pointer.FindPoint(World.Find("Cancel")!));
        Follow();
        Assert.Equal(nameof(TrackerType.TrialDetailChallenge), Wait());
        // The second Follow has tapped the confirmation, so none of the four weak heroes may be
        // left in the party.
        Assert.Empty(party.CharacterIds.Intersect(weakest));
    }

    /// <summary>All such places share one party, which may have been chosen on the first day.</summary>
    [Theory]
    [InlineData("MeadowsGuardian", nameof(TrackerType.TourDetailPlayConquer))]
    [InlineData("HallOfNames", nameof(TrackerType.SectorChallenge))]
    public void Whose_party_has_grown_too_weak_is_led_over_a_better_one(string lesson, string entrance)
    {
        Lead(lesson, step => step == entrance);
        var fight = lesson == "HallOfNames" ? "HallStage" : "GuardianStage";
        GameScene.Own("Anselm").SetLevel(0);
        // The loadout is changed while the hand still points at the entrance. The party is
        // therefore already weak when the next tap opens the page, and the lesson must offer to
        // fill it before the fight.
        ProjectManager.I.GameSlot.GetLoadout(GameStageFactory.Instance.Instances[fight].Definition.GetLevel(0)).SetCharacterId(0, "Anselm");
        Follow();
        Assert.Equal(nameof(TrackerType.TrialDetailAutoFill), Wait());
    }

    [Fact]
    public void A_damaged_step_or_count_holds_no_lesson_up()
    {
        Play();
        Prepare("AWish");
        // The stored detail of this lesson is its step, and 99 lies far beyond the steps it has.
        // The lesson must still begin somewhere useful, here at the shrine.
        Begin("AWish", "99");
        Assert.Equal("MenuShrine", Wait());
        // For this lesson the detail is a count. A negative number and the largest int cover both
        // ends, and the value shown must stay between 0 and the goal's maximum.
        foreach (string count in new[] { "-5", "2147483647" })
        {
            Begin("ForgeAgain", count);
            Assert.InRange(Goal.Value, 0, Goal.Max);
        }

        static void Begin(string id, string detail)
        {
            // The running goal is stopped first, then its stored detail is replaced, and only then
            // does GoTo begin the lesson, so that it meets the damaged text.
            Goal.Deactivate();
            ProjectManager.I.Guide.ActiveBackendData.SetItemString("Guide", "Detail", detail);
            ProjectManager.I.Guide.GoTo(SettingHub.I.Guide[id]);
        }
    }

    [Fact]
    public void Lessons_leave_nobody_who_points_waits_or_listens()
    {
        Play();
        Prepare("DeepNames");
        var guide = ProjectManager.I.Guide;
        int listeners = 0;
        // From the third round on, everything that screens keep in memory is there. The day's news, for example, come only after a while.
        for (int round = 1; round <= 4; round++)
        {
            foreach (var lesson in SettingHub.I.Guide.SortedValues.Where(static g => g.spec.category == ContentCategory.Tutorial))
            {
                guide.GoTo(lesson);
                Rest(lesson.ID, null);
                Leave();
            }
            guide.GoTo(SettingHub.I.Guide["FifthShelf"]);
            Run(3);
            Leave();
            // After a lesson has been left, no speaker, goal or hand may still wait for its turn,
            // because such a claim would hold up whatever comes next.
            Assert.False(Floor.IsWantedBy(Turn.Talk, Turn.Goal, Turn.Hand) || UIGuideOverlay.IsValid);
            // Some listeners exist only for a moment.
            if (round == 4) Until(() => EventSystem.Instance.SubscriptionCount <= listeners + 8, 20);
            // Kept for the next round, so the fourth round is compared with the third. The margin
            // of 8 is for the whole round: if each of more than eight lessons left one listener
            // behind, the count would exceed it.
            listeners = EventSystem.Instance.SubscriptionCount;
        }
    }

    /// <summary>The last steps of the lesson wait for the server. It finds no rival, can't save the party, or isn't even asked.</summary>
    [Theory]
    [InlineData("", "ArenaChallenge")]
    [InlineData(nameof(IBackendRankings.GetRandomInformation), "ArenaChallenge")]
    [InlineData(nameof(IBackendRankings.SetRandomInformation), "ArenaRosterSave")]
    public void An_arena_without_an_answer_holds_nobody(string operation, string step)
    {
        const int MostTries = 3;
        Play();
        Prepare("FiveParties");
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["FiveParties"]);
        while (Wait() is var shown && shown != step) Assert.True(shown != Nothing && !Follow());
        // Remembered before the purse is emptied, because the lesson is played to its end after
        // the restart and needs them again.
        int tickets = CurrencyFactory.Instance.Instances["ArenaTicket"].Amount, gems = CurrencyFactory.Instance.Instances["Gem"].Amount;
        // Without tickets and gems the challenge can't be paid, so the server isn't asked. In the
        // other cases the failure is ordered three times, so that repeated tries fail as well.
        if (operation == "") SetPurse(0, 0);
        else for (int i = 0; i < MostTries; i++) Faults.FailNext(operation, "503", "ServiceUnavailable");
        Follow();
        // The hand, all pending turns and the loading layer have to go by themselves; nothing is
        // tapped meanwhile.
        Until(static () => !UIGuideOverlay.IsValid && !Floor.IsWantedBy(Turn.Talk, Turn.Goal, Turn.Hand) && UILoadOverlay.I is { IsActive: false }, 20);
        // Works in both directions: an empty purse must cause no error, and a failing server must
        // leave at least one.
        Assert.Equal(operation == "", TakeErrors().Count == 0);
        Assert.False(Goal.IsAchieved);
        // The player goes back in the same way as he came.
        for (int i = 0; i < 10 && ProjectManager.I.UI.TargetEscape is not UIToursWindow; i++, Run(0.5)) ProjectManager.I.UI.TargetEscape!.Escape();
        Assert.IsType<UIToursWindow>(ProjectManager.I.UI.TargetEscape);
        Kill(FirstDay.AddMinutes(5));
        Play();
        SetPurse(tickets, gems);
        // The lesson resumes at its menu step, not at the arena step where it was interrupted, and
        // can then be completed.
        Assert.Equal("MenuWorld", Wait());
        Assert.True(Rest("FiveParties", true));

        static void SetPurse(int tickets, int gems)
        {
            Hold("ArenaTicket", tickets);
            Hold("Gem", gems);
        }
    }

    [Theory]
    [InlineData("GlimmerHollow", null, "GameStageSelectFirstDungeon")]
    [InlineData("GlimmerHollow", "WhisperMeadow", Nothing)]
    public void The_second_lane_takes_no_land_from_another(string first, string? third, string shown)
    {
        Play();
        Prepare("SecondRoad");
        // Prepare has sent Lane0 to WhisperMeadow, so this moves it to GlimmerHollow and frees the
        // first land for the hand. If Lane2 takes WhisperMeadow, both lands are occupied and the
        // hand must not appear.
        GameScene.Send("Lane0", first, 0);
        if (third != null) GameScene.Send("Lane2", third, 0, "Hob");
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["SecondRoad"]);
        while (Wait() is var step && step != nameof(TrackerType.TourDetailDispatch)) Assert.True(step != Nothing && !Follow());
        Follow();
        Assert.Equal(shown, Wait());
        Follow();
        // Neither lane may lose its land to the second one. Without a third land, Lane2 is
        // expected to have an empty id.
        Assert.Equal((first, third ?? ""), (GameSlotFactory.Instance.Instances["Lane0"].StageId, GameSlotFactory.Instance.Instances["Lane2"].StageId));
    }

    /// <summary>
    /// Otherwise, the lesson ends with the choice of the land, as in the case above, where the heroes who fill the lane also suit its foes.
    /// </summary>
    [Fact]
    public void The_second_lane_is_filled_once_more_when_somebody_suits_its_land_better()
    {
        Lead("SecondRoad", static step => step == nameof(TrackerType.GameStageSelectSecondDungeon));
        var newcomer = CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).MaxBy(static c => c.BattleScore)!;
        // The hero is raised to level 120, against 40 for the others, only after the lane has been
        // filled. The choice of the land then finds somebody better who is still free.
        newcomer.SetLevel(HeroLevel * 3);
        Follow();
        Assert.Equal("reassign", Wait());
        Follow();
        Assert.Equal(nameof(TrackerType.TourDetailAutoFill), Wait());
        Follow();
        Assert.True(Goal.IsAchieved);
        // The goal is already achieved by the tap on the button. The newcomer joins the lane only
        // when the question about the change is confirmed.
        Tap("Confirm");
        Assert.Equal("Lane1", newcomer.Slot?.Id);
    }

    /// <summary>The form only asks for a name, so all keys belong to it.</summary>
    [Fact]
    public void Whatever_is_typed_is_part_of_the_name()
    {
        Play();
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["YourName"]);
        Rest("YourName", null);
        var form = Popup<UINicknamePopup>();
        Type("N");
        // Neither this key nor the tap on "Story" may close the form or take the input from its
        // field. The letters "N", "o" and "ra" must all arrive and give "Nora".
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "Escape" });
        Run(0.5);
        Type("o");
        Tap("Story");
        Type("ra");
        Tap("Save");
        Run(0.5);
        Assert.Equal(("Nora", true), (App.Instance.AccountData.Nickname, Goal.IsAchieved));

        static void Type(string text)
        {
            InputQueue.Post(new InputEvent(InputKind.Text) { Text = text });
            Run(0.1);
        }
    }

    [Fact]
    public void A_server_that_takes_no_name_holds_nobody()
    {
        Play();
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["YourName"]);
        Rest("YourName", null);
        var form = Popup<UINicknamePopup>();
        // At first the form has no way out except a name. The button appears after the server has
        // failed, and is tapped below.
        Assert.Null(World.Find("Close"));
        form.field.Text = "Mira";
        Faults.FailNext(nameof(IBackendAccount.UpdateNickname), "503", "ServiceUnavailable");
        Tap("Save");
        Assert.NotEmpty(TakeErrors());
        Tap("Confirm");
        Run(0.5);
        Tap("Close");
        Run(0.5);
        Assert.False(form.Exists || Goal.IsAchieved);
        // The goal's panel opens the form again.
        Goal.Navigate();
        Rest("YourName", null);
        // The form has to be looked up again, because the first one no longer exists after it was
        // closed.
        Popup<UINicknamePopup>().field.Text = "Mira";
        Tap("Save");
        Run(0.5);
        Assert.True(Goal.IsAchieved);
    }

    /// <summary>Otherwise, the form would open again and refuse the name, because the player has it already.</summary>
    [Fact]
    public void A_name_that_the_server_stored_just_before_a_kill_counts()
    {
        Play();
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["YourName"]);
        Rest("YourName", null);
        BackEndTransactionManager.Instance.BoostAutoFlushDelta();
        Run(1);
        Popup<UINicknamePopup>().field.Text = "Mira";
        Faults.SlowNext(nameof(IBackendAccount.UpdateNickname), 1);
        Tap("Save");
        // The answer is delayed, so the kill comes after the name was sent but before the game has
        // heard of its success. The next start has to find out by itself that the goal is
        // achieved.
        Kill(FirstDay.AddMinutes(5));
        Play();
        Assert.True(Rest("YourName", true));
        Assert.Null(World.Find<UINicknamePopup>());
    }

    /// <summary>Follows the lesson up to a certain step.</summary>
    private void Lead(string id, Predicate<string> isThere)
    {
        Play();
        Prepare(id);
        // The step that satisfies the predicate stays on screen without being followed, so the
        // caller decides what happens there. A pause before it fails the test.
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide[id]);
        while (Wait() is var step && !isThere(step)) Assert.True(step != Nothing && !Follow());
    }

    /// <summary>Returns to the home screen, even from a fight.</summary>
    private static void Leave()
    {
        World.Find<UINicknamePopup>()?.Exit();
        // The arena is left by its own exit, which may ask for confirmation. Each pass does one of
        // the two, until the popup is inactive or the time is up.
        for (double end = Clock.RealSeconds + SecondsToComplete; World.Find<UIArenaPopup>() is { IsActive: true } duels && Clock.RealSeconds < end; Run(0.5))
        {
            if (World.Find<UIConfirmPopup>() != null) Tap("Confirm");
            else duels.OnExitClick();
        }
        // Popups are disposed of before the displays.
        foreach (var type in new[] { CanvasType.Popup, CanvasType.Display }) PingSystem.Ping(ProjectManager.I.UI, new UICanvasDisposeRequest(type));
        // A victory may still open the map.
        for (int i = 0; i < 2; i++)
        {
            SettingHub.I.UI.OpenToursWindow();
            Run(0.5);
        }
    }

    /// <summary>
    /// Follows the lesson until it pauses or is rewarded, if necessary after a fight. Returns whether its goal is achieved.
    /// </summary>
    private static bool Rest(string id, bool? isAchieved)
    {
        // With null the goal is compared with itself, so the first pause ends the loop. With true,
        // a pause before the goal is achieved doesn't count, and Follow merely lets time pass, for
        // example during a fight. A rewarded lesson gives way to another goal, which ends the loop
        // too.
        for (double end = Clock.RealSeconds + SecondsToComplete; Goal.AssetID == id && Clock.RealSeconds < end; Follow())
            if (Wait() == Nothing && Goal.IsAchieved == (isAchieved ?? Goal.IsAchieved)) return Goal.IsAchieved;
        return true;
    }

    /// <summary>Returns the next step, or that there is none.</summary>
    private static string Wait()
    {
        for (double end = Clock.RealSeconds + SecondsOfQuiet; Clock.RealSeconds < end; Run(0.1))
        {
            if (FindNext() is { } shown) return shown;
            // The quiet time starts again as long as somebody wants to speak or point. If the last
            // claim ends after 5 seconds, the pause is reported after about 7.
            if (Floor.IsWantedBy(Turn.Talk, Turn.Goal, Turn.Hand)) end = Clock.RealSeconds + SecondsOfQuiet;
        }
        return Nothing;
    }

    private static string? FindNext()
    {
        // The order of these cases matters: what covers the screen is closed before anything below
        // is considered. Closing something gives null for this call, and the next poll sees what
        // has appeared.
        if (World.FindAll<AbstractUICanvas>().Find(static c => c is { IsActive: true, Order: RevealOrder }) is { } reveal) reveal.Escape();
        else if (World.Find<UIDialogueOverlay>() is { IsActive: true } talk)
        {
            var data = Goal.Asset.spec.data;
            // The step's name is the public field of the goal's data whose list contains the
            // dialogue on screen, such as "opening". Words that belong to no such list aren't a
            // step and are skipped.
            if (Array.Find(data.GetType().GetFields(), f => f.GetValue(data) is List<Dialogue> lines && lines.Contains(talk.Registry.Dialogues[0])) is { } text) return text.Name;
            talk.OnSkip();
        }
        else if (GuidePointer.Target is { } target && HasHand) return target.ToString();
        // If a hand is about to appear, the dark layer isn't a step of its own.
        else if (GuidePointer.Target == null && World.Find<UIGuideOverlay>() is { IsClosing: false, canvasGroup.BlocksInput: true }) return Shade;
        // The day's news come before any lesson.
        else if (ProjectManager.I.UI.HasBufferedCanvas) ProjectManager.I.UI.TargetEscape!.Escape();
        return null;
    }

    /// <summary>
    /// Words come before the hand, and if there is neither, only 0.3 seconds pass. The result is
    /// false in every case, so that "!Follow()" can stand as the last condition of an assertion in
    /// a loop without a body.
    /// </summary>
    private static bool Follow()
    {
        if (World.Find<UIDialogueOverlay>() is { IsActive: true } talk) talk.OnSkip();
        else if (HasHand) Pointer.Tap(World.Find("Touch")!);
        Run(0.3);
        return false;
    }

    /// <summary>Copies the files as they would be found if the game were killed now.</summary>
    private string Keep(string copy)
    {
        foreach (string file in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories))
        {
            string target = Path.Combine(copy, Path.GetRelativePath(Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            // File.Copy doesn't overwrite, so the copy needs a folder that doesn't have these
            // files yet. The caller numbers the folders for this.
            File.Copy(file, target);
        }
        return copy;
    }

    /// <summary>Gives the player what he typically has when he reaches this goal.</summary>
    private static void Prepare(string id)
    {
        int place = SettingHub.I.Guide[id].index;
        var (slots, stages) = (GameSlotFactory.Instance.Instances, GameStageFactory.Instance.Instances);
        foreach (var (currency, amount) in new[] { ("Gold", 1_000_000), ("SummonTicket", 10) }) Hold(currency, amount);
        if (Comes("SideBySide")) GameScene.Own("Wren");
        if (Comes("FourAtTheFire")) foreach (string hero in new[] { "Pip", "Anselm" }) GameScene.Own(hero);
        // This lesson begins at a lane without a stage, so the lane that is already on its way has
        // to be stopped and reset.
        if (id == "OldRoad")
        {
            slots["Lane0"].Stop();
            slots["Lane0"].ResetStageLevel();
        }
        // Goals before this one need only the currencies and the few heroes above.
        if (!Comes("OldMossback")) return;
        string[] heroes = [.. CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Take(24).Select(static d => d.Id)];
        foreach (string hero in heroes) GameScene.Own(hero).SetLevel(Comes("MeadowsGuardian") ? LaterLevel : HeroLevel);
        // The level grows with the goal: index 4 at first, 6 from SecondRoad on, and 59 from
        // MeadowsGuardian on. The later goal has to be asked first, because it also satisfies the
        // condition of the earlier one.
        stages["WhisperMeadow"].SetLevelIndex(Comes("MeadowsGuardian") ? 59 : Comes("SecondRoad") ? 6 : 4);
        GameScene.Send("Lane0", "WhisperMeadow", stages["WhisperMeadow"].LevelIndex, heroes[..4]);
        if (Comes("SecondRoad"))
        {
            // At OldMossback itself nothing is cleared here, so its boss is still to be beaten.
            // From SecondRoad on, the second land and the second lane must also be open, or the
            // lesson would have nothing to point at.
            stages["WhisperMeadow"].SetLevelCleared(Comes("MeadowsGuardian") ? 59 : 5, false);
            stages["GlimmerHollow"].SetIsUnlocked(true);
            slots["Lane1"].SetIsUnlocked(true);
        }
        if (Comes("BramsBlade")) ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, 0), out _);
        if (Comes("RoadGoesOn")) stages["LanternWood"].SetIsUnlocked(true);

        // True for the named goal and all with a higher index, so a later lesson also gets what
        // the earlier ones needed.
        bool Comes(string goal) => place >= SettingHub.I.Guide[goal].index;
    }
}
