namespace Autoplay;

/// <summary>Opens one screen after the other on the account that plays, and leaves a picture of each.</summary>
public sealed class Album(HeadlessHost host, Script script, string folder)
{
    private const double SecondsToSettle = 1.6;

    private static readonly Dictionary<string, Action> Screens = new()
    {
        ["home"] = static () => UI.OpenToursWindow(),
        ["map"] = static () => UI.OpenWorldWindow(),
        ["kingdom"] = static () => UI.OpenKingdomWindow(),
        ["heroes"] = static () => UI.OpenManagerWindow(),
        ["shrine"] = static () => UI.OpenShrineWindow(0),
        ["shrine-featured"] = static () => UI.OpenShrineWindow(1),
        ["store"] = static () => UI.OpenStoreWindow(),
        ["party"] = static () => UI.OpenTourDetailPopup(Lane, UITourDetailDisplay.Layout.HidePartySelectButton),
        ["hero-select"] = static () => UI.OpenCharacterSelectDisplay(CharacterSelectType.Tour, null, static _ => { }, Hero),
        ["formation-race"] = static () => UI.OpenFormationHelpPopup(FormationCategory.Race, Lane.CharacterIds),
        ["formation-job"] = static () => UI.OpenFormationHelpPopup(FormationCategory.Job, Lane.CharacterIds),
        ["land-select"] = static () => UI.OpenGameStageSelectDisplay(Lane),
        ["lane-select"] = static () => UI.OpenGameSlotSelectDisplay(Lane),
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
            UI.OpenEquipmentDisplay(0);
            UIEquipmentDisplay.I!.ShrineTabSelect(1);
        },
        ["item"] = static () => UI.OpenItemDetailPopup(Hero),
        ["item-grade"] = static () => UI.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel),
        ["item-limit"] = static () => UI.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel),
        ["item-options"] = static () => UI.OpenItemUpgradeDisplay(ItemUpgradeType.Option, ItemFactory.Instance.Instances.Values.FirstOrDefault(static i => i.Category != ItemCategory.Artifact)),
        ["artifacts"] = static () => UI.OpenArtifactPopup(),
        ["currency"] = static () => UI.OpenCurrencyDetailPopup(CurrencyFactory.Instance.Instances["Essence"]),
        ["letter"] = static () => UI.OpenCharacterPickPopup(Hero.Tier!, "Letter"),
        ["artifact"] = static () => UI.OpenArtifactDetailPopup(ItemFactory.Instance.Definitions["SunDial"]),
        ["codex"] = static () => UI.OpenCollectiblesDisplay(),
        ["codex-entry"] = static () => UI.OpenCollectibleDetailPopup(CollectibleFactory.Instance.Instances.Values.First()),
        ["help-defeat"] = static () => UI.OpenDefeatHelpPopup(),
        ["help-element"] = static () => UI.OpenElementHelpPopup(),
        ["help-race"] = static () => UI.OpenRaceHelpPopup(),
        ["help-job"] = static () => UI.OpenJobHelpPopup(),
        ["help-summon"] = static () => UI.OpenSummonHelpPopup(),
        ["land"] = static () => UI.OpenDungeonDetailPopup(GameStageFactory.Instance.Instances["LanternWood"]),
        ["guardian"] = static () => UI.OpenTrialDetailDisplay("GuardianStage", 0),
        ["keeper"] = static () => UI.OpenTrialDetailDisplay("KeeperStage", 2),
        ["mine"] = static () => UI.OpenSectorDisplay(SectorType.Mine),
        ["hall"] = static () => UI.OpenSectorDisplay(SectorType.Hall),
        ["hall-deep"] = static () => UI.OpenSectorDisplay(SectorType.HallNightmare),
        ["sanctum"] = static () => UI.OpenSectorDisplay(SectorType.Sanctum),
        ["sanctum-deep"] = static () => UI.OpenSectorDisplay(SectorType.SanctumNightmare),
        ["tower"] = static () => UI.OpenTowerDisplay(),
        ["gold"] = static () => UI.OpenGoldDisplay(),
        ["arena"] = static () => UI.OpenArenaLobbyPopup(),
        ["arena-parties"] = static () => UI.OpenArenaRosterPopup(),
        ["arena-rewards"] = static () => UI.OpenArenaRewardPopup(),
        ["expedition"] = static () => UI.OpenRoguelikeLobbyDisplay(),
        ["expedition-rewards"] = static () => UI.OpenRoguelikeRewardPopup(),
        ["expedition-bench"] = static () => UI.OpenRoguelikeBenchDisplay(),
        ["fair"] = static () => UI.OpenEventSectorDisplay(GameStageFactory.Instance.Definitions["LanternFairStage"]),
        ["fair-quests"] = static () => UI.OpenEventQuestPopup(),
        ["fair-stamps"] = static () => UI.OpenEventStampPopup(),
        ["fair-store"] = static () => UI.OpenEventStorePopup(),
        ["fair-packs"] = static () => UI.OpenEventPackagePopup(),
        ["parties"] = static () => UI.OpenLoadoutPopup(Lane.CharacterIds, null),
        ["quests"] = static () => UI.OpenQuestDisplay(),
        ["blessings"] = static () => UI.OpenBuffsPopup(),
        ["story"] = static () => UI.OpenVillagePopup(),
        ["chat"] = static () => UI.OpenChatDisplay(),
        ["chat-blocks"] = static () => UI.OpenChatBlocksPopup(),
        ["settings"] = static () => UI.OpenSettingsPopup(),
        ["account"] = static () => UI.OpenAccountPopup(),
        ["account-name"] = static () => UI.OpenNicknamePopup(""),
        ["account-portrait"] = static () => UI.OpenPortraitPopup(),
        ["mail"] = static () => UI.OpenMailboxPopup(),
        ["coupon"] = static () => UI.OpenCouponPopup(),
        ["events"] = static () => UI.OpenEventPopup(),
        ["notices"] = static () => UI.OpenNoticePopup(null),
        ["review"] = static () => UI.OpenReviewThisGamePopup(),
        ["loot"] = static () => UI.OpenLootPopup(),
        ["loft"] = static () => UI.OpenLoftPopup(),
        ["ore"] = static () => UI.OpenOrePopup(),
        ["pub"] = static () => UI.OpenPubPopup(),
        ["no-adverts"] = static () => UI.OpenRemoveAdPopup(),
        ["auto-trials"] = static () => UI.OpenBossTryPackagePopup(),
        ["artifact-pack"] = static () => UI.OpenArtifactPackagePopup(),
        ["offers"] = static () => UI.OpenPopupListDisplay(UIPopupListDisplay.Category.Dynamic),
        ["offers-start"] = static () => UI.OpenPopupListDisplay(UIPopupListDisplay.Category.GenericStart),
        ["pass"] = static () => UI.OpenBattlepassDisplay(BattlepassType.Tour),
        ["store-arena"] = static () => UI.OpenArenaStorePopup(),
        ["store-expedition"] = static () => UI.OpenRoguelikeStorePopup(),
        ["away"] = static () => UI.OpenOfflineRewardPopup(200),
        ["screen-saver"] = static () => UI.ShowScreenSaverOverlay(),
    };

    /// <summary>What is tapped then, for further pictures of a screen.</summary>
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

    private static UISettings UI => SettingHub.I.UI;

    private static Character Hero => CharacterFactory.Instance.Instances.Values.MaxBy(static c => c.BattleScore)!;

    private static GameSlot Lane => GameSlotFactory.Instance.Instances.Values.First(static s => s is { IsUnlocked: true, HasStage: true });

    /// <summary>All screens that can be opened from anywhere, or those whose name begins so.</summary>
    public static IEnumerable<KeyValuePair<string, Action>> FindScreens(string name = "") => Screens
        .Concat(SettingHub.I.Leaderboard.leaderboards.Select(static r => KeyValuePair.Create<string, Action>($"ranking-{r.ID}", () => UI.OpenLeaderboardPopup(r))))
        .Where(s => s.Key.StartsWith(name, StringComparison.Ordinal));

    /// <summary>Opens one and leaves it open.</summary>
    public static void Open(string name)
    {
        if (FindScreens(name).FirstOrDefault(s => s.Key == name).Value is not { } open) throw new ScriptException($"the album has no {name}");
        open();
    }

    /// <summary>What can be tapped on that screen to come to its further pages, each as soon as the one before was.</summary>
    public static IEnumerable<string> FindPages(string screen) => Pages.GetValueOrDefault(screen, []).Where(static p => Script.Sees(p));

    /// <summary>All of them, or those whose name begins so.</summary>
    public void Take(string name = "")
    {
        Directory.CreateDirectory(folder);
        script.CloseAll();
        foreach (var (screen, open) in FindScreens(name))
        {
            open();
            Settle();
            Photograph(screen);
            foreach (string page in FindPages(screen))
            {
                script.Tap(page);
                Settle();
                Photograph($"{screen}-{page.Split('/')[^1]}");
            }
            script.CloseAll();
        }
    }

    /// <summary>At a first visit somebody speaks, and isn't listened to.</summary>
    private void Settle()
    {
        host.Step(SecondsToSettle);
        for (; World.Find<UIDialogueOverlay>() is { IsActive: true }; host.Step(SecondsToSettle)) script.Press("Escape");
    }

    private void Photograph(string name) => File.WriteAllBytes(Path.Combine(folder, $"{name}.png"), Screen.TakePicture());
}
