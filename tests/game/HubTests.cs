/*
 * Plays through the menu and the home screen and checks which window is highlighted, where marks
 * appear and what the home buttons offer. Each test calls Play first, sets up its case through the
 * game's singletons or helpers such as Hold and GameScene, and then taps paths in the scene as a
 * player would. Run lets game time pass between a change and the check where the screen has to
 * catch up. Restart followed by Play shows what outlives a session. The private helpers at the end
 * turn scene lookups into answers, with a missing node meaning that a mark isn't shown.
 */
using Corvane.EngineTools.SimpleAudioSystem;
using Scenes.Game;
using Tests.Start;

namespace Tests.Hub;

public sealed class HubTests : GameTest
{
    /// <summary>
    /// Reads the singleton anew at each use, so a test that calls Restart doesn't keep an overlay
    /// from before it.
    /// </summary>
    private static UIMenuOverlay Menu => UIMenuOverlay.I!;

    [Fact]
    public void The_open_windows_button_is_marked_and_its_highlight_goes_for_good()
    {
        Play();
        Assert.Equal("Tours", Marked());
        Assert.NotNull(World.Find("World/NewMark/Mark"));
        var places = ProjectManager.I.GameStage;
        // Takes the mark's reasons away in two steps. After the stage and arena alerts are gone,
        // the roguelike alert and the fairs still stand, so the mark has to remain at the next
        // check.
        places.HasSanctumAlert = places.HasSanctum2Alert = places.HasHallAlert = places.HasHall2Alert = places.HasMineAlert = places.HasGoldAlert = false;
        ProjectManager.I.Arena.ToggleAlert(false);
        Run(1);
        Assert.NotNull(World.Find("World/NewMark/Mark"));
        ProjectManager.I.Roguelike.ToggleAlert(false);
        CloseFairs();

        Tap("World");
        Assert.Equal("World", Marked());
        Assert.Null(World.Find("World/NewMark/Mark"));
        // Only the opened window loses its highlight. The kingdom wasn't opened, and the check
        // after the restart relies on that difference.
        Assert.NotNull(World.Find("Kingdom/NewMark/Mark"));
        Assert.Null(World.Find<UIToursWindow>());

        Tap("Tours");
        Assert.Equal("Tours", Marked());
        // The highlight's end has to be remembered across sessions: an hour later, the world stays
        // plain while the kingdom is still highlighted.
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.True(Menu is { IsWorldHighlighted: false, IsKingdomHighlighted: true });
    }

    [Fact]
    public void Every_button_of_the_menu_opens_its_window()
    {
        Play();
        // Tours comes last because the game starts there. Tapped first, it would pass even if the
        // button did nothing.
        foreach (string window in new[] { "Store", "Shrine", "Manager", "Kingdom", "World", "Tours" })
        {
            Tap($"Buttons/{window}");
            Assert.Equal(window, Marked());
        }
    }

    [Fact]
    public void Marks_stand_as_long_as_something_waits_there()
    {
        Play();
        CloseFairs();
        foreach (string id in new[] { "SummonTicket", "WishTicket", "Letter" }) Hold(id, 0);
        // The player collects tokens automatically until they buy the featured hero, and gets single tickets every day. Smaller amounts
        // aren't marked.
        Hold("Mileage", 99);
        // Both amounts are one short of what the loop below uses, 99 against 100 and 9 against 10.
        // Having two near misses at once also shows that they don't add up to a mark.
        Hold("SummonTicket", 9);
        Run(1);
        Assert.False(IsMarked("Shrine"));
        // Letters are rare, so that one is enough.
        foreach (var (id, least) in new[] { ("SummonTicket", 10), ("Mileage", 100), ("Letter", 1) })
        {
            // One currency is tested per pass and set back to 0 at its end, so that the next pass
            // starts unmarked. In the first pass 99 Mileage is still held, which must not keep the
            // mark alive once the tickets are gone.
            Hold(id, least);
            Run(1);
            Assert.True(IsMarked("Shrine"));
            Assert.True(IsNew("Shrine"));
            // After the player has looked, the mark only says that something is left there. It is new again after the next start.
            Tap("Buttons/Shrine");
            Tap("Buttons/Tours");
            Run(1);
            // Compares both states at once: the mark still stands, but in its seen form.
            Assert.Equal((true, false), (IsMarked("Shrine"), IsNew("Shrine")));
            Restart(FirstDay.AddMinutes(2));
            Play();
            Run(1);
            Assert.True(IsNew("Shrine"));
            Hold(id, 0);
            Run(1);
            Assert.False(IsMarked("Shrine"));
        }
        // Alerts follow the same rule as currencies: after a look at the world, the mark stays as
        // long as the arena alert is on.
        ProjectManager.I.Arena.ToggleAlert(true);
        Tap("Buttons/World");
        Tap("Buttons/Tours");
        Run(1);
        Assert.True(IsMarked("World"));

        // Locks each feature while the arena alert is still on, so a reason behind a lock must not
        // show. The check searches the whole menu for active exclamation marks instead of asking
        // window by window.
        foreach (var type in Enum.GetValues<UILockType>()) ProjectManager.I.UI.SetUnlock(type, false);
        Run(1);
        Assert.DoesNotContain(Menu.Owner.AllBelow<Label>(false), static l => l is { Text: "!", Owner.IsActive: true });
    }

    [Fact]
    public void Gifts_keep_their_mark_until_they_are_taken_and_upgrades_until_their_page_was_opened()
    {
        Play();
        // Otherwise, new goods would be marked until the player has looked at them.
        foreach (var shelf in new[] { ProjectManager.I.Market.LoftCollection!, ProjectManager.I.Market.OreCollection!, ProjectManager.I.Market.PubCollection! }) shelf.ToggleAlert();
        StellanManager.I.Buff.First.Invoke();
        ProjectManager.I.UI.SetUnlock(UILockType.Collectibles, false);
        // Opens the store and leaves it again, so that the next check proves that looking alone
        // doesn't remove a gift's mark.
        Visit("Store");
        Assert.True(IsMarked("Store"));
        Tap("Buttons/Store");
        Tap("Gift/Pay/Take");
        Run(2);
        CloseRewards();
        Assert.False(IsMarked("Store"));

        // The visit of the day has a reward and a stamp.
        Visit("Kingdom");
        Assert.True(IsMarked("Kingdom"));
        // Takes away one of the two reasons. The stamp is left, so the mark has to outlast the
        // reward.
        StellanManager.I.Quest.CompleteQuests(QuestCategory.Normal);
        Run(2);
        CloseRewards();
        Assert.True(IsMarked("Kingdom"));
        Tap("Buttons/Kingdom");
        Tap("Calendar/Stamps");
        Run(1);
        Tap("Window/Take");
        Run(2);
        CloseRewards();
        // Letters also wait in the kingdom.
        Assert.True(IsMarked("Kingdom"));
        Tap("Town/Mail");
        Run(1);
        // Takes the last reason away. The popup must be closed too before the menu is checked.
        Popup<UIMailboxPopup>().ReceiveAllItems();
        Run(2);
        CloseRewards();
        Popup<UIMailboxPopup>().OnExitClick();
        Run(1);
        Assert.False(IsMarked("Kingdom"));
        // A character who has something to say there also marks the kingdom.
        ProjectManager.I.UI.SetShow(UIShowType.Village, true);
        Run(1);
        Assert.True(IsMarked("Kingdom"));

        // Looks at the window before an upgrade is possible, so that the later check depends on
        // the upgrade set up next and not on an unopened window.
        Visit("Manager");
        Hold("HumanSigil", 1000);
        var hero = CharacterFactory.Instance.Instances["Bram"];
        // A hero at the highest level for the present limit, with 1000 sigils in hand, can have
        // the limit raised. That gives the manager its reason.
        hero.SetLevel(CharacterLevelUpTools.LevelMost(hero));
        Run(1);
        Visit("Manager");
        Assert.True(IsMarked("Manager"));
        Tap("Buttons/Manager");
        // The window was already visited with the upgrade waiting and kept its mark. Only opening
        // the upgrade page ends it, although nothing is bought.
        Tap("Tools/Upgrade");
        Run(1);
        Assert.False(IsMarked("Manager"));

        // Ends on the tours, so that the visited window is closed when its mark is read. The
        // second after each tap lets the menu update.
        static void Visit(string window)
        {
            Tap($"Buttons/{window}");
            Run(1);
            Tap("Buttons/Tours");
            Run(1);
        }
    }

    [Theory]
    [InlineData("Letter", 1, UILockType.Sanctum, "WishesTab")]
    [InlineData("Mileage", 100, UILockType.Formation, "FeaturedTab")]
    public void What_can_only_be_spent_on_a_locked_page_of_the_shrine_marks_nothing(string price, int amount, UILockType page, string tab)
    {
        Play();
        foreach (string id in new[] { "SummonTicket", "WishTicket", "Letter", "Mileage" }) Hold(id, 0);
        Hold(price, amount);
        // Locked comes first, then open, with the same amount held. The lock is thus the one thing
        // that can make the mark appear.
        foreach (bool isOpen in new[] { false, true })
        {
            ProjectManager.I.UI.SetUnlock(page, isOpen);
            Run(1);
            Assert.Equal(isOpen, IsMarked("Shrine"));
            Screens.OpenShrineWindow(0);
            Run(1);
            // The tab inside has to agree with the menu. With one Letter, for example, neither is
            // marked while Sanctum is locked, and both the menu and WishesTab are marked once it
            // is open.
            Assert.Equal(isOpen, World.Find($"{tab}/Mark") != null);
            Tap("Buttons/Tours");
        }
    }

    [Theory]
    [InlineData("SummonTicket", 10, "HeroesTab")]
    [InlineData("WishTicket", 10, "WishesTab KindsTab")]
    [InlineData("Letter", 1, "WishesTab ExchangeTab")]
    [InlineData("Mileage", 100, "FeaturedTab")]
    public void The_menu_opens_the_shrines_first_page_and_marks_lead_on_to_where_its_reason_pays(string ticket, int amount, string marked)
    {
        Play();
        foreach (string id in new[] { "SummonTicket", "WishTicket", "Letter", "Mileage" }) Hold(id, 0);
        // The player has last looked at another page of the shrine.
        Screens.OpenShrineWindow(2);
        Run(1);
        Tap("Buttons/Tours");
        Hold(ticket, amount);
        Run(1);
        Assert.True(IsMarked("Shrine"));
        Tap("Buttons/Shrine");
        Run(1);
        // The window was left on another page, so finding the heroes here shows that the menu
        // button doesn't return to the last page.
        Assert.NotNull(World.Find("Paper/Heroes"));
        // The marks of KindsTab and ExchangeTab belong to the wishes page, which has to be opened
        // before they are looked up.
        if (marked.StartsWith("Wishes", StringComparison.Ordinal)) Tap("Tabs/WishesTab");
        Run(1);
        // Joins the marked tabs in the order of this array, which the expected strings must
        // follow. Ten WishTickets give "WishesTab KindsTab", and a mark on any other listed tab
        // would fail the comparison.
        Assert.Equal(marked, string.Join(' ', new[] { "HeroesTab", "FeaturedTab", "WishesTab", "KindsTab", "ExchangeTab" }.Where(static tab => World.Find($"{tab}/Mark") != null)));
    }

    [Fact]
    public void The_way_to_a_beaten_party_stays_on_its_card_until_it_was_used_whatever_ends_the_game()
    {
        Play();
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram");
        // Nothing else changes the lane meanwhile, and the boss is within reach.
        lane.Stop();
        // Bram is raised level by level until the party reaches 85 percent of the score
        // recommended for level 5. If that score were 1000, the loop would stop at the first level
        // that gives 850 or more.
        var trial = lane.GetStage()!.Definition.GetLevel(5);
        while (PartyWorth.ScoreAt(trial, lane.GetCharacters()) < trial.RecommendedBattleScore * 0.85) GameScene.Own("Bram").SetLevel(GameScene.Own("Bram").Level + 1);
        Assert.Equal((false, true), Buttons());
        // Reports the end of the level directly instead of playing it, so the test doesn't depend
        // on how a fight goes.
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, lane.GetStage()!.Definition.GetLevel(5), lane.CharacterIds));
        Run(0.1);
        // A press that was meant for the former button is ignored.
        Assert.True(Pointer.IsIgnored(Pointer.FindPoint(World.Find("Ask/Advice")!)!.Value));
        // Presses are still ignored 0.1 seconds after the change and must count again after this
        // further second.
        Run(1);
        Assert.False(Pointer.IsIgnored(Pointer.FindPoint(World.Find("Ask/Advice")!)!.Value));
        Assert.Equal((true, false), Buttons());
        // The first restart comes before the button was used, so the advice must still be there.
        // The second one, after its use, must bring back the trial.
        Restart(FirstDay.AddMinutes(5));
        Play();
        Assert.Equal((true, false), Buttons());
        Tap("Ask/Advice");
        Run(1);
        Popup<UITourDetailDisplay>().OnExitClick();
        Restart(FirstDay.AddMinutes(10));
        Play();
        Assert.Equal((false, true), Buttons());

        // Lets half a second pass before it looks, so each call also moves the game on. Exactly
        // one of the two values is expected to be true at each check.
        static (bool Party, bool Trial) Buttons()
        {
            Run(0.5);
            return (World.Find("Ask/Advice") != null, World.Find("Goals/Progress") != null);
        }
    }

    [Fact]
    public void Any_hero_who_could_rise_marks_the_way_there_until_the_player_has_looked()
    {
        Play();
        var hero = CharacterFactory.Instance.Instances["Bram"];
        // Empties the purse and clears the alert of each kind of upgrade, so that the test starts
        // without a mark and only the sigils can bring one.
        foreach (var price in CurrencyFactory.Instance.Instances.Values) price.SetAmount(0);
        foreach (var way in Enum.GetValues<CharacterUpgradeType>()) ProjectManager.I.Character.ToggleAlert(way);
        // The hero's lane has nothing left to win, and the hero has left it.
        var lane = hero.Slot!;
        lane.GetStage()!.SetLevelCleared(lane.GetStage()!.Definition.LevelLimit, false);
        lane.SetCharacter(0, null);
        Run(1);
        Assert.False(IsMarked("Manager"));
        Assert.True(CharacterLimitLevelUpTools.GetLimitLevelUpCurrency(hero, out var sigils));
        sigils.SetAmount(1000);
        Run(1);
        Assert.True(IsMarked("Manager"));
        // The mark isn't withdrawn when the sigils are gone again. It stays until the player has
        // opened the upgrades.
        sigils.SetAmount(0);
        Run(1);
        Assert.True(IsMarked("Manager"));
        Screens.OpenManagerWindow();
        UIManagerWindow.I!.OpenUpgrades();
        Run(1);
        // Checks both that the upgrades open on the kind that caused the mark and that this look
        // has ended it.
        Assert.Equal((CharacterUpgradeType.LimitLevel, false), (UICharacterUpgradeDisplay.I!.UpgradeType, IsMarked("Manager")));
    }

    [Fact]
    public void Whatever_rises_has_its_own_tone_and_many_play_a_scale()
    {
        Play();
        foreach (string id in (string[])["Odile", "Wren", "Tove"]) GameScene.Own(id).SetGrade(3);
        foreach (var price in CurrencyFactory.Instance.Instances.Values) price.SetAmount(100_000);
        SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, CharacterFactory.Instance.Instances["Odile"]);
        Run(1);
        Tap("First/Next/Raise");
        Run(0.2);
        Assert.Contains("rise-skill", Heard());
        // Raises several heroes in one go, which must give the numbered tones. Superset only
        // requires these three among the sounds found, so other sounds may play too.
        UICharacterUpgradeDisplay.I!.Panel!.InvokeAll([.. CharacterFactory.Instance.Instances.Values]);
        Run(0.4);
        Assert.Superset(new HashSet<string> { "rise-1", "rise-2", "rise-3" }, Heard());
    }

    [Fact]
    public void The_first_heros_grades_call_nobody()
    {
        Play();
        // With a lower level, Bram could be replaced by trained heroes, for whom the menu would be marked.
        CharacterFactory.Instance.Instances["Bram"].SetLevel(20);
        // Bram and Odile both have their currencies from the start, and the others are set to 0.
        // Odile isn't owned yet, so Bram alone could use them, which must not raise the alert.
        foreach (var price in CurrencyFactory.Instance.Instances.Values) price.SetAmount(price.Id is "Essence" or "BramSoul" or "OdileSoul" ? 10_000 : 0);
        foreach (var way in Enum.GetValues<CharacterUpgradeType>().Where(static w => w != CharacterUpgradeType.GradeLevel)) ProjectManager.I.Character.ToggleAlert(way);
        Run(1);
        Assert.Equal((false, false), (ProjectManager.I.Character.HasGradeLevelUpAlert, IsMarked("Manager")));
        // Nothing but her arrival changes here, so the alert and the mark must come from her.
        GameScene.Own("Odile");
        Run(1);
        Assert.Equal((true, true), (ProjectManager.I.Character.HasGradeLevelUpAlert, IsMarked("Manager")));
    }

    [Fact]
    public void Homes_level_up_button_leads_to_the_limits_where_gold_helps_nobody_or_few()
    {
        Play();
        var hero = CharacterFactory.Instance.Instances["Bram"];
        Assert.Null(World.Find("LevelUp/Limits"));
        ProjectManager.I.UI.SetUnlock(UILockType.LimitLevelUp, false);
        // Reaching the highest level isn't enough on its own: the button may lead to the limits
        // only once that feature is unlocked too.
        hero.SetLevel(CharacterLevelUpTools.LevelMost(hero));
        Assert.Null(World.Find("LevelUp/Limits"));
        ProjectManager.I.UI.SetUnlock(UILockType.LimitLevelUp, true);
        Assert.Null(World.Find("LevelUp/Button"));
        // No limit can be raised yet, so that the page shows the hero for whom the sigils are missing.
        Hold("HumanSigil", CharacterLimitLevelUpTools.GetLimitLevelUpCost(hero) - 1);
        Tap("LevelUp/Limits");
        Assert.Equal((CharacterUpgradeType.LimitLevel, hero), (UICharacterUpgradeDisplay.I!.UpgradeType, UICharacterUpgradeDisplay.I.Character));
        Hold("HumanSigil", 1000);
        // An arrow marks heroes who have reached their limit.
        GameScene.Own("Tove");
        Run(0.1);
        // Bram is at his limit and Tove isn't, so exactly one arrow is expected.
        Assert.Single(World.FindAll<UICharacterUpgradeDisplayGroupItem>(), static c => c.due.IsActive);
        // Holds the exact price of one raise, so that raising as often as possible still ends at
        // limit level 1.
        Hold("HumanSigil", CharacterLimitLevelUpTools.GetLimitLevelUpCost(hero));
        UICharacterUpgradeDisplay.I.Panel!.InvokeAll([hero]);
        Assert.Equal(1, hero.LimitLevel);
        Run(0.1);
        Assert.Contains(World.FindAll<UIMessageOverlayItem>(), static t => t.title!.Text == "Raised: Bram");
        UICharacterUpgradeDisplay.I.OnExitClick();
        Tap("Tours");
        Assert.NotNull(World.Find("LevelUp/Button"));

        // Gold would only raise this hero, while the others just wait for their sigils to be used.
        Hold("HumanSigil", 0);
        // Fills places 1 and 2 with Odile and Wren at the highest level that limit 0 allows.
        // Bram's limit is already 1, so he alone can still gain levels from gold.
        for (int i = 1; i < 3; i++) Slot("Lane0").SetCharacter(i, GameScene.Own(i == 1 ? "Odile" : "Wren", CharacterLevelUpTools.LevelMost(hero, 0)));
        Assert.NotNull(World.Find("LevelUp/Button"));
        Hold("HumanSigil", 100);
        hero.LevelUp();
        Assert.NotNull(World.Find("LevelUp/Limits"));
    }

    /// <summary>
    /// The button says beforehand that the hero's lane has nothing left to win, because the player may want to use the hero elsewhere.
    /// </summary>
    [Fact]
    public void Homes_level_up_button_also_raises_whoever_has_won_all_in_his_lane()
    {
        Play();
        Hold("Gold", 1_000_000);
        var land = GameStageFactory.Instance.Instances["WhisperMeadow"].Definition;
        land.GetLevel(land.LevelLimit).SetLevelCleared();
        var hero = CharacterFactory.Instance.Instances["Bram"];
        // With these heroes, the party has the recommended score. Otherwise, it would still need levels.
        foreach (string id in new[] { "Lirael", "Seren" }) GameScene.Own(id, 100, 3);
        GameScene.Send("Lane0", land.Id, land.LevelLimit, hero.Id, "Lirael", "Seren");
        // This lane is too weak for its next level.
        GameScene.Own("Odile").SetLevel(90);
        GameScene.Send("Lane1", "GlimmerHollow", 10, "Odile");
        // The news about what opens after the land comes first.
        for (Run(3); World.Find<UINewsPopup>() is { } news; Run(1.5)) news.OnExitClick();
        // Makes sure that the setup holds before the button is pressed: the other lane needs
        // levels, and the price says that Bram's lane is won.
        Assert.Equal((true, true), (DataHub.GameSlotContexts["Lane1"]!.Progress.IsTooWeak, World.Find("Price/Won") != null));
        Tap("LevelUp/Button");
        Assert.Equal(10, hero.Level);
        // The button pauses after its price has jumped.
        Run(2.5);
        var place = Pointer.FindPoint(World.Find("LevelUp/Button")!)!.Value;
        // Posts the press and the release separately to keep the button down for 0.75 seconds. One
        // tap has brought Bram to level 10, and holding must carry him past 20.
        InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = place });
        Run(0.75);
        InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = place });
        Run(0.5);
        Assert.True(hero.Level > 20);
    }

    [Fact]
    public void Homes_level_up_button_fills_while_gold_is_short_and_says_so()
    {
        Play();
        var gold = CurrencyFactory.Instance.Instances["Gold"];
        gold.SetAmount(1_000_000);
        Run(0.5);
        Assert.Null(World.Find("LevelUp/Button/Row/Words/Next"));
        var hero = CharacterFactory.Instance.Instances["Bram"];
        hero.SetLevel(20);
        int price = CharacterLevelUpTools.GetLevelUpCost(hero);
        gold.SetAmount(price / 2);
        Run(0.5);
        // Half the price should fill about half the bar, and the range allows for some drift. At a
        // price of 300, the gold is set to 150 and values from 120 to 270 pass.
        Assert.InRange(World.Find("LevelUp/Button/Row/Words/Next")!.GetBelow<ProgressBar>()!.Value / price, 0.4f, 0.9f);
        // The button pauses after its price has jumped.
        Run(2);
        // The button still takes a tap while gold is short, but answers with a message and leaves
        // the level as it was.
        Tap("LevelUp/Button");
        Assert.Equal(20, hero.Level);
        Assert.Contains(World.FindAll<Label>(), static l => l.Text == Localization.Get("Currency.Gold.NotEnough"));
    }

    [Fact]
    public void The_chats_line_at_home_never_lies_on_the_menu()
    {
        Play();
        foreach (int width in new[] { 540, 1080, 1280, 1600 })
        {
            // The height stays at 960, so the widths run from a narrow upright screen to a wide
            // one. The wait gives the layout time to follow.
            Application.ScreenSize = new(width, 960);
            Run(1.2);
            // Takes the parent of one button to measure the whole row, not just that button.
            var (line, menu) = (Sight.PixelsOf(World.Find("Strip/Talk")!), Sight.PixelsOf(World.Find("Buttons/World")!.Parent!));
            Assert.False(line.Overlaps(menu), $"{width}: {line} on {menu}");
        }
    }

    /// <summary>
    /// Collects the clip names of the sound agents in the scene. An agent without a clip adds an
    /// empty name, which doesn't disturb checks that only ask whether certain names are present.
    /// </summary>
    private static HashSet<string> Heard() => [.. World.FindAll<SoundEffectAgent>().Select(static a => a.source!.Clip?.Name ?? "")];

    /// <summary>Closes the fairs, because their gifts would mark the map until they are taken.</summary>
    private static void CloseFairs() => ProjectManager.I.UI.SetUnlock(UILockType.Store, false);

    /// <summary>
    /// True for both forms of the mark, new or already seen. Use IsNew where the difference
    /// matters.
    /// </summary>
    private static bool IsMarked(string window) => IsNew(window) || World.Find($"{window}/NewMark/Seen") != null;

    private static bool IsNew(string window) => World.Find($"{window}/NewMark/Mark") != null;

    /// <summary>
    /// Assert.Single fails unless exactly one button is switched on, so each call also checks that
    /// no two windows are highlighted together.
    /// </summary>
    private static string Marked() => Assert.Single(Menu.buttonAnimators, static a => a.GetBool("Active Switch")).Name;
}
