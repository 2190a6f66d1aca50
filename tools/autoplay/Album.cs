/*
 * Finds the game's screens, opens them in turn and writes a PNG of each screen and further page.
 * FindScreens joins three sources in this order: public methods of UISettings that begin with Open
 * and take no arguments, less those in Elsewhere; the Screens table; and one ranking for each
 * leaderboard. Its entries pair a name with an action, so nothing opens until the action runs, and
 * the hub and lane are looked up only then. Take closes what is open between screens, because a
 * picture shows whatever the display holds. Find and FindPages are static, so they work without an
 * album.
 */
using System.Reflection;

namespace Autoplay;

/// <summary>Opens every screen with the current account, one after the other, and saves a picture of each.</summary>
public sealed class Album(HeadlessHost host, Script script, string folder)
{
    /// <summary>
    /// Time in the game, not on the wall clock: it is passed to host.Step. Settle spends it once
    /// after each opening or tap and once more after each Escape that it presses, so raising it
    /// lengthens the whole album.
    /// </summary>
    private const double SecondsToSettle = 1.6;

    /// <summary>Names of the screens that open without arguments. Those that aren't listed are named after their method.</summary>
    private static readonly Dictionary<string, string> Names = new()
    {
        [nameof(UISettings.OpenToursWindow)] = "home",
        [nameof(UISettings.OpenWorldWindow)] = "map",
        [nameof(UISettings.OpenKingdomWindow)] = "kingdom",
        [nameof(UISettings.OpenManagerWindow)] = "heroes",
        [nameof(UISettings.OpenStoreWindow)] = "store",
        [nameof(UISettings.OpenArtifactPopup)] = "artifacts",
        [nameof(UISettings.OpenCollectiblesDisplay)] = "codex",
        [nameof(UISettings.OpenDefeatHelpPopup)] = "help-defeat",
        [nameof(UISettings.OpenElementHelpPopup)] = "help-element",
        [nameof(UISettings.OpenRaceHelpPopup)] = "help-race",
        [nameof(UISettings.OpenJobHelpPopup)] = "help-job",
        [nameof(UISettings.OpenSummonHelpPopup)] = "help-summon",
        [nameof(UISettings.OpenTowerDisplay)] = "tower",
        [nameof(UISettings.OpenGoldDisplay)] = "gold",
        [nameof(UISettings.OpenArenaLobbyPopup)] = "arena",
        [nameof(UISettings.OpenArenaRosterPopup)] = "arena-parties",
        [nameof(UISettings.OpenArenaRewardPopup)] = "arena-rewards",
        [nameof(UISettings.OpenRoguelikeLobbyDisplay)] = "expedition",
        [nameof(UISettings.OpenRoguelikeRewardPopup)] = "expedition-rewards",
        [nameof(UISettings.OpenRoguelikeBenchDisplay)] = "expedition-bench",
        [nameof(UISettings.OpenEventQuestPopup)] = "fair-quests",
        [nameof(UISettings.OpenEventStampPopup)] = "fair-stamps",
        [nameof(UISettings.OpenEventStorePopup)] = "fair-store",
        [nameof(UISettings.OpenEventPackagePopup)] = "fair-packs",
        [nameof(UISettings.OpenQuestDisplay)] = "quests",
        [nameof(UISettings.OpenBuffsPopup)] = "blessings",
        [nameof(UISettings.OpenVillagePopup)] = "story",
        [nameof(UISettings.OpenChatDisplay)] = "chat",
        [nameof(UISettings.OpenChatBlocksPopup)] = "chat-blocks",
        [nameof(UISettings.OpenSettingsPopup)] = "settings",
        [nameof(UISettings.OpenAccountPopup)] = "account",
        [nameof(UISettings.OpenPortraitPopup)] = "account-portrait",
        [nameof(UISettings.OpenMailboxPopup)] = "mail",
        [nameof(UISettings.OpenCouponPopup)] = "coupon",
        [nameof(UISettings.OpenEventPopup)] = "events",
        [nameof(UISettings.OpenReviewThisGamePopup)] = "review",
        [nameof(UISettings.OpenLootPopup)] = "loot",
        [nameof(UISettings.OpenLoftPopup)] = "loft",
        [nameof(UISettings.OpenOrePopup)] = "ore",
        [nameof(UISettings.OpenPubPopup)] = "pub",
        [nameof(UISettings.OpenRemoveAdPopup)] = "no-adverts",
        [nameof(UISettings.OpenBossTryPackagePopup)] = "auto-trials",
        [nameof(UISettings.OpenArtifactPackagePopup)] = "artifact-pack",
        [nameof(UISettings.OpenArenaStorePopup)] = "store-arena",
        [nameof(UISettings.OpenRoguelikeStorePopup)] = "store-expedition",
    };

    /// <summary>
    /// Screens that can't be opened on their own: parts of every page, and screens that belong to a battle, an expedition or the title.
    /// </summary>
    private static readonly string[] Elsewhere =
    [
        nameof(UISettings.OpenMenuOverlay), nameof(UISettings.OpenStatusOverlay), nameof(UISettings.OpenGuideOverlay),
        nameof(UISettings.OpenRoguelikeStationPopup), nameof(UISettings.OpenRoguelikeRosterDisplay),
        nameof(UISettings.OpenLoginPopup), nameof(UISettings.OpenAgreementPopup), nameof(UISettings.OpenGroupsPopup),
    ];

    /// <summary>Screens that open with arguments, by name.</summary>
    private static readonly Dictionary<string, Action> Screens = new()
    {
        ["screen-saver"] = static () => UI.ShowScreenSaverOverlay(),
        ["shrine"] = static () => UI.OpenShrineWindow(0),
        ["shrine-featured"] = static () => UI.OpenShrineWindow(1),
        ["party"] = static () => UI.OpenTourDetailPopup(Lane, UITourDetailDisplay.Layout.HidePartySelectButton),
        ["hero-select"] = static () =>
        {
            // The lane's page is opened first, so that the hero selection lies on top of it. Both
            // calls run in the same action, with no frame stepped between them.
            UI.OpenTourDetailPopup(Lane, UITourDetailDisplay.Layout.HidePartySelectButton);
            // The callback does nothing, so a choice made here isn't passed on to the lane. The
            // last argument is the lane's first hero, so the lane must have at least one.
            UI.OpenCharacterSelectDisplay(CharacterSelectType.Tour, null, static _ => { }, Lane.GetCharacters()[0]);
        },
        ["formation-race"] = static () => UI.OpenFormationHelpPopup(FormationCategory.Race, Lane.CharacterIds),
        ["formation-job"] = static () => UI.OpenFormationHelpPopup(FormationCategory.Job, Lane.CharacterIds),
        ["land-select"] = static () => UI.OpenGameStageSelectDisplay(Lane),
        ["lane-select"] = static () => UI.OpenGameSlotSelectDisplay(Lane),
        ["lane-send"] = static () => UI.OpenGameSlotSelectDisplay(SettingHub.I.GameStage.Lands.Where(static l => l.IsUnlocked).Reverse().MinBy(static l => l.HasSlot)!),
        ["place-guest"] = static () => Stellan.DataBind.NodeContext.ChooseCharacter(NodeFactory.Instance.Instances["SnowBell"]),
        ["hero"] = static () => UI.OpenCharacterDetailPopup(Hero, null),
        ["hero-unknown"] = static () => UI.OpenCharacterSimpleDetail(Hero.Definition),
        ["hero-skills"] = static () => UI.OpenCharacterSkillPopup(Hero),
        ["hero-upgrade"] = static () => UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel),
        ["hero-grade"] = static () => UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel, Hero),
        ["hero-skill"] = static () => UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, Hero),
        ["hero-limit"] = static () => UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel, Hero),
        ["hero-element"] = static () => UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.ElementLevel, Hero),
        ["hero-element-popup"] = static () => UI.OpenCharacterElementPopup(Hero),
        ["hero-limit-popup"] = static () => UI.OpenCharacterLimitPopup(Hero),
        ["hero-refund"] = static () => UI.OpenCharacterRefundPopup(Hero),
        ["items"] = static () => UI.OpenEquipmentDisplay(1),
        ["items-weapon"] = static () => UI.OpenEquipmentDisplay(0),
        ["items-armour"] = static () =>
        {
            // Opens the same page as items-weapon, and the next line turns it to the other tab.
            UI.OpenEquipmentDisplay(0);
            UIEquipmentDisplay.I!.ShrineTabSelect(1);
        },
        ["item"] = static () => UI.OpenItemDetailPopup(Hero),
        ["item-grade"] = static () => UI.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel),
        ["item-limit"] = static () => UI.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel),
        ["item-options"] = static () => UI.OpenItemUpgradeDisplay(ItemUpgradeType.Option, ItemFactory.Instance.Instances.Values.FirstOrDefault(static i => i.Category != ItemCategory.Artifact)),
        ["currency"] = static () => UI.OpenCurrencyDetailPopup(CurrencyFactory.Instance.Instances["Essence"]),
        ["letter"] = static () => UI.OpenCharacterPickPopup(Hero.Tier!, "Letter"),
        ["artifact"] = static () => UI.OpenArtifactDetailPopup(ItemFactory.Instance.Definitions["SunDial"]),
        ["codex-entry"] = static () => UI.OpenCollectibleDetailPopup(CollectibleFactory.Instance.Instances.Values.First()),
        ["land"] = static () => UI.OpenDungeonDetailPopup(GameStageFactory.Instance.Instances["LanternWood"]),
        ["guardian"] = static () => UI.OpenTrialDetailDisplay("GuardianStage", 0),
        ["keeper"] = static () => UI.OpenTrialDetailDisplay("KeeperStage", 2),
        ["mine"] = static () => UI.OpenSectorDisplay(SectorType.Mine),
        ["hall"] = static () => UI.OpenSectorDisplay(SectorType.Hall),
        ["hall-deep"] = static () => UI.OpenSectorDisplay(SectorType.HallNightmare),
        ["sanctum"] = static () => UI.OpenSectorDisplay(SectorType.Sanctum),
        ["sanctum-deep"] = static () => UI.OpenSectorDisplay(SectorType.SanctumNightmare),
        ["fair"] = static () => UI.OpenEventSectorDisplay(GameStageFactory.Instance.Definitions["LanternFairStage"]),
        ["parties"] = static () => UI.OpenLoadoutPopup(Lane.CharacterIds, null),
        ["account-name"] = static () => UI.OpenNicknamePopup(""),
        ["notices"] = static () => UI.OpenNoticePopup(null),
        ["offers"] = static () => UI.OpenPopupListDisplay(UIPopupListDisplay.Category.Dynamic),
        ["offers-start"] = static () => UI.OpenPopupListDisplay(UIPopupListDisplay.Category.GenericStart),
        ["pass"] = static () => UI.OpenBattlepassDisplay(BattlepassType.Tour),
        ["away"] = static () => UI.OpenOfflineRewardPopup(200),
    };

    /// <summary>Buttons that are tapped, by screen, to reach its further pages.</summary>
    private static readonly Dictionary<string, string[]> Pages = new()
    {
        ["store"] = ["Week", "Trade"],
        ["shrine"] = ["WishesTab", "Wishes/Parts/ExchangeTab"],
        ["heroes"] = ["Tools/Choose"],
        ["items-weapon"] = ["WishTab"],
        ["item-grade"] = ["Item 00/A"],
        ["item-limit"] = ["Item 00/A"],
        ["pass"] = ["Place"],
        ["quests"] = ["Tabs/Repeating", "Tabs/Growing"],
        ["settings"] = ["AccountTab"],
        ["mine"] = ["Start", "FillBox/Fill"],
        ["chat"] = ["Profile"],
    };

    /// <summary>
    /// Looked up on each use and not kept in a field, because the actions in the static tables
    /// outlive a restart of the world and must reach the hub that exists when they run.
    /// </summary>
    private static UISettings UI => SettingHub.I.UI;

    /// <summary>
    /// Id of the hero that Hero picked, or null until it is first asked for. Hero fills it once by
    /// the highest battle score and then looks the id up in Instances each time, so hero-grade,
    /// hero-skill and the rest show the same character. Keeping the id and not the object means
    /// that no character of an earlier world is held here.
    /// </summary>
    private static string? _hero;

    /// <summary>
    /// Forgets the hero when the world resets, because the next account may not own that id and the
    /// lookup in Hero would then fail. The static constructor runs before the first use of any
    /// member, so the handler is in place before _hero can be filled, and it is added only once.
    /// </summary>
    static Album() => World.Resetting += static () => _hero = null;

    /// <summary>The account's strongest hero. It stays the same until the game restarts, even if another one becomes stronger.</summary>
    private static Character Hero => CharacterFactory.Instance.Instances[_hero ??= CharacterFactory.Instance.Instances.Values.MaxBy(static c => c.BattleScore)!.Id];

    /// <summary>
    /// Takes the first lane that is unlocked and has a stage, and throws if there is none. It is
    /// searched for again on each use, so an action that reads it twice gets the same lane only
    /// while no lane's state changes in between.
    /// </summary>
    private static GameSlot Lane => GameSlotFactory.Instance.Instances.Values.First(static s => s is { IsUnlocked: true, HasStage: true });

    /// <summary>
    /// Returns all screens that can be opened from anywhere, or those whose name begins with the given text. New screens are included
    /// automatically if they open without arguments.
    /// </summary>
    public static IEnumerable<KeyValuePair<string, Action>> FindScreens(string name = "") => typeof(UISettings).GetMethods()
        .Where(static m => m.Name.StartsWith("Open", StringComparison.Ordinal) && m.GetParameters().Length == 0 && !Elsewhere.Contains(m.Name))
        .Select(static m => KeyValuePair.Create(Names.GetValueOrDefault(m.Name, m.Name), (Action)(() => m.Invoke(UI, BindingFlags.DoNotWrapExceptions, null, null, null))))
        .Concat(Screens)
        .Concat(SettingHub.I.Leaderboard.leaderboards.Select(static r => KeyValuePair.Create<string, Action>($"ranking-{r.ID}", () => UI.OpenLeaderboardPopup(r))))
        .Where(s => s.Key.StartsWith(name, StringComparison.Ordinal));

    /// <summary>Returns the action that opens the screen.</summary>
    public static Action Find(string name) => FindScreens(name).FirstOrDefault(s => s.Key == name).Value ?? throw new ScriptException($"the album has no {name}");

    /// <summary>
    /// Returns the buttons that lead to a screen's further pages. A button may appear only after the one before it has been tapped.
    /// </summary>
    public static IEnumerable<string> FindPages(string screen) => Pages.GetValueOrDefault(screen, []).Where(static p => Script.Sees(p));

    /// <summary>Takes pictures of all screens, or of those whose name begins with the given text.</summary>
    public void Take(string name = "")
    {
        // Photograph writes straight into this folder, and writing a file doesn't create a missing
        // one. If the folder exists already, this does nothing.
        Directory.CreateDirectory(folder);
        // Whatever was open before the call would otherwise lie in the first picture.
        script.CloseAll();
        // The name is a prefix, not an exact match: item also takes items, items-weapon and
        // item-grade, and the empty default takes all. A text that fits nothing gives no pictures
        // and no error, unlike Find, which throws for an unknown name.
        foreach (var (screen, open) in FindScreens(name))
        {
            // Methods found by reflection are invoked with DoNotWrapExceptions, so a screen that
            // fails to open throws its own exception here. Nothing catches it, so the album ends
            // there, and the pictures taken so far stay in the folder.
            open();
            Settle();
            Photograph(screen);
            // FindPages is lazy: it looks for each button only when the loop asks for the next
            // one, after the page before has been tapped and has settled. For shrine,
            // Wishes/Parts/ExchangeTab is looked for only after WishesTab was tapped. Turning the
            // sequence into a list first would test all buttons on the opening page and lose those
            // that appear later. A button that isn't seen is skipped without a picture.
            foreach (string page in FindPages(screen))
            {
                // The screen isn't closed between pages, so each tap starts from where the last
                // one led. The order of the buttons in Pages therefore matters.
                script.Tap(page);
                Settle();
                // Only the last part of the button's path goes into the name, because a slash
                // would point to a folder that doesn't exist. Shrine with Wishes/Parts/ExchangeTab
                // gives shrine-ExchangeTab, and item-grade with Item 00/A gives item-grade-A. Two
                // buttons of one screen must not end in the same part, or the second picture
                // replaces the first.
                Photograph($"{screen}-{page.Split('/')[^1]}");
            }
            script.CloseAll();
            // Filter panels get a Close of their own after CloseAll, so that one opened by a tap
            // doesn't stay for the next screen.
            foreach (var filter in World.FindAll<UICharacterFilterPanel>()) filter.Close();
        }
    }

    /// <summary>Waits for the screen to come to rest, and skips the dialogue that some screens show on the first visit.</summary>
    private void Settle()
    {
        // Time has to pass before the first look, since a dialogue may appear only some frames
        // after the screen opens.
        host.Step(SecondsToSettle);
        // Each round presses Escape, waits and looks again, until no active dialogue is found. A
        // dialogue that takes two presses makes the wait 1.6 + 2 × 1.6 = 4.8 seconds.
        for (; World.Find<UIDialogueOverlay>() is { IsActive: true }; host.Step(SecondsToSettle)) script.Press("Escape");
    }

    /// <summary>
    /// Replaces a file of the same name, so a second run into the same folder updates the pictures,
    /// while those of screens that no longer exist remain. The name must be valid as a file name,
    /// which also holds for the keys of Screens and the ids of leaderboards.
    /// </summary>
    private void Photograph(string name) => File.WriteAllBytes(Path.Combine(folder, $"{name}.png"), Screen.TakePicture());
}
