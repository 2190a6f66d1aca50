/*
 * Switches the game to Korean while a page is open and checks that the whole page follows without
 * being reopened. Each name in the table of openers is one theory case. The test reads the page's
 * texts after the switch, turns the page off and on, and reads them again. A text that takes the
 * new language only when it is shown again differs between the two readings.
 */
using Tests.Start;

namespace Tests.Screens;

public sealed class LanguageTests : GameTest
{
    /// <summary>
    /// Only the names are theory data, so each case has a readable label, and the test looks up the
    /// action by its name.
    /// </summary>
    public static TheoryData<string> Pages => [.. Openers.Keys];

    /// <summary>
    /// The actions run only when a test calls them, so stages, characters and settings are looked
    /// up after Play().
    /// </summary>
    private static Dictionary<string, Action> Openers { get; } = new()
    {
        ["lanes"] = static () => Screens.OpenGameSlotSelectDisplay(Stage("WhisperMeadow")),
        ["expeditions"] = static () => Screens.OpenRoguelikeLobbyDisplay(),
        ["arena"] = static () => Screens.OpenArenaLobbyPopup(),
        ["store"] = static () => Screens.OpenStoreWindow(),
        ["goods"] = static () => Screens.OpenLoftPopup(),
        ["heroes"] = static () => Screens.OpenManagerWindow(),
        ["town"] = static () => Screens.OpenKingdomWindow(),
        ["shrine"] = static () => Screens.OpenShrineWindow(),
        ["quests"] = static () => Screens.OpenQuestDisplay(),
        ["passes"] = static () => Screens.OpenBattlepassDisplay(BattlepassType.Tour),
        ["codex"] = static () => Screens.OpenCollectiblesDisplay(),
        ["tower"] = static () => Screens.OpenTowerDisplay(),
        ["gold"] = static () => Screens.OpenGoldDisplay(),
        ["mine"] = static () => Screens.OpenSectorDisplay(SectorType.Mine),
        ["chat"] = static () => Screens.OpenChatDisplay(),
        ["ranking"] = static () => Screens.OpenLeaderboardPopup(SettingHub.I.Leaderboard.progressBasedLeaderboard!),
        ["who comes along"] = static () => Screens.OpenRoguelikeBenchDisplay(),
        ["grades"] = static () => Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel, CharacterFactory.Instance.Instances.Values.First()),
        ["map"] = static () => Screens.OpenWorldWindow(),
    };

    /// <summary>The settings can be opened over every page.</summary>
    [Theory]
    [MemberData(nameof(Pages))]
    public void A_page_below_the_settings_changes_its_language_whole(string name)
    {
        Play();
        Openers[name]();
        Run(1);
        // Both readings use this one reference, taken before the language changes.
        var page = ProjectManager.I.UI.TargetEscape!;
        Localization.Language = DeviceLanguage.Korean;
        Run(1.1);
        // The texts are copied into an array here, so later changes to the labels can't alter the
        // first reading.
        string[] texts = TextsOf(page);
        page.Owner.ActiveSelf = false;
        page.Owner.ActiveSelf = true;
        Run(1);
        // The arrays must agree in length and order too, so a label that appears or vanishes also
        // fails.
        Assert.Equal(TextsOf(page), texts);
    }

    /// <summary>Returns the texts of a page without their digits, because times change.</summary>
    private static string[] TextsOf(AbstractUICanvas page) =>
        [.. page.Owner.AllBelow<Label>(false).Select(static l => string.Concat((l.Text ?? "").Where(static c => !char.IsDigit(c))))];
}
