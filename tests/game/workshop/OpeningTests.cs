/*
 * Opens the game's popups and displays and checks what they show and what they leave behind. One
 * test looks for the ways to the mine and the halls in a currency's popup. The other opens and
 * closes one screen again and again and compares the counts of objects and subscriptions. Both
 * work on the shared world and singletons, so state is set before a screen opens.
 */
using Scenes.Game;
using Tests.Shrine;

namespace Tests.Workshop;

/// <summary>Players open and close the screens of collected things all day, so these must leave nothing in memory.</summary>
public sealed class OpeningTests : ShrineTest
{
    private const int Times = 100;

    /// <summary>
    /// Each name needs its own arm in the switch below, except "help", which is the default: a name
    /// without an arm would test the help popup again.
    /// </summary>
    public static TheoryData<string> Names => ["items", "upgrade", "workshop", "artifacts", "artifact", "currency", "letter", "codex", "entry", "help"];

    [Theory]
    [InlineData("Ore", true, false)]
    [InlineData("ElfSigil", false, true)]
    [InlineData("MageBook", false, true)]
    [InlineData("Essence", false, false)]
    [InlineData("ElfSigil", false, true, false)]
    [InlineData("MageBook", false, false, false)]
    public void A_currency_leads_to_the_place_where_it_is_won(string currency, bool toMine, bool toHalls, bool isDeepHallUnlocked = true)
    {
        (ProjectManager.I.UI.IsMineUnlocked, ProjectManager.I.UI.IsHallUnlocked, ProjectManager.I.UI.IsHall2Unlocked) = (true, true, isDeepHallUnlocked);
        Screens.OpenCurrencyDetailPopup(Hold(currency, 5));
        Run(0.5);
        // With the deep hall locked, ElfSigil still leads to the halls, but MageBook leads
        // nowhere.
        Assert.Equal((toMine, toHalls), (World.Find("Gather/ToMine") != null, World.Find("Gather/ToHalls") != null));
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void A_hundred_openings_leave_nothing_behind(string name)
    {
        var hero = GameScene.Own("Bram");
        foreach (string id in new[] { "FirstBlade", "SunDial", "TideBow" }) ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions[id].CreateSaveData(0, 1), out _);
        // The lane is stopped, because its fights would create and destroy objects.
        Slot("Lane0").ResetCharacters();
        Run(5);
        var (blade, dial) = (ItemFactory.Instance.Instances["FirstBlade"], ItemFactory.Instance.Instances["SunDial"]);
        Action open = name switch
        {
            "items" => () => Screens.OpenItemDetailPopup(hero),
            "upgrade" => () => Screens.OpenItemUpgradeDisplay(ItemUpgradeType.Option, blade),
            "workshop" => () => Screens.OpenEquipmentDisplay(1),
            "artifacts" => Screens.OpenArtifactPopup,
            "artifact" => () => Screens.OpenArtifactDetailPopup(dial),
            "currency" => () => Screens.OpenCurrencyDetailPopup(Hold("Gem", 5)),
            "letter" => () => Screens.OpenCharacterPickPopup(hero.Definition.tier!, "Letter"),
            "codex" => Screens.OpenCollectiblesDisplay,
            "entry" => () => Screens.OpenCollectibleDetailPopup(CollectibleFactory.Instance.Instances["BramCodex"]),
            _ => Screens.OpenElementHelpPopup,
        };
        // Two rounds come before the count, so that what is created once and then kept isn't taken
        // for a leak.
        OpenAndClose();
        OpenAndClose();
        var (objects, listeners) = (World.ObjectCount, EventSystem.Instance.SubscriptionCount);
        // One object left by each round would add 100, and only 10 are allowed. A single extra
        // subscription fails the test.
        for (int i = 0; i < Times; i++) OpenAndClose();
        // Meanwhile, home may create a few objects.
        Assert.InRange(World.ObjectCount, objects, objects + Times / 10);
        Assert.Equal(listeners, EventSystem.Instance.SubscriptionCount);

        void OpenAndClose()
        {
            open();
            Run(0.3);
            // The filter runs lazily, so a screen that an earlier exit has made inactive is
            // skipped.
            foreach (var screen in World.FindAll<AbstractUICanvas>().Where(static c => c.IsActive && c.Type is CanvasType.Display or CanvasType.Popup)) screen.OnExitClick();
            Run(0.4);
        }
    }
}
