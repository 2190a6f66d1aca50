/*
 * Each test gets a new FirstBlade and the open option page from the constructor, then sets options
 * and runes and draws through Panel.Invoke. An open place costs one rune while nothing is locked,
 * and the price rises to three with one of three options locked. The covers over the places are
 * checked after Run, because they change with time, while runes and options change at the draw
 * itself.
 */
using Tests.Shrine;

namespace Tests.Workshop;

/// <summary>Tests the drawing of new options: the price, the options that are kept, and what the page shows.</summary>
public sealed class ItemOptionTests : ShrineTest
{
    private readonly Item _item;

    public ItemOptionTests()
    {
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, 5), out var item);
        _item = item!;
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.Option, _item);
        Run(0.5);
    }

    private static UIItemUpgradeDisplayOptionPanel Panel => World.Find<UIItemUpgradeDisplayOptionPanel>()!;

    /// <summary>
    /// Takes the last message that is found, so at least one has to be on the screen.
    /// </summary>
    private static string Toast => World.FindAll<UIMessageOverlayItem>()[^1].title!.Text;

    [Fact]
    public void A_draw_costs_runes_keeps_what_is_locked_and_is_saved_at_once()
    {
        var runes = Hold("Rune", 20);
        _item.SetOptions(["Speed3", "Power3", "Health3"]);
        _item.SetOptionFav(0, true);
        Panel.Invoke();
        // One locked option of three makes the draw cost 3 of the 20 runes, and the locked one
        // keeps its place and its lock.
        Assert.Equal((17, "Speed3", true), (runes.Amount, _item.OptionData[0].id, _item.OptionData[0].isFaved));
        // The places are revealed one after the other.
        Run(0.1);
        Assert.Equal([false, true, false], Panel.items.Select(static i => i.wrapOverlay.ActiveSelf));
        Run(2);
        Assert.DoesNotContain(Panel.items, static i => i.wrapOverlay!.ActiveSelf);
        string options = _item.OptionString;
        // The objects from before the restart are no proof of what was saved, so runes and options
        // are read from the factories again.
        Restart();
        Assert.Equal((17, options), (CurrencyFactory.Instance.Instances["Rune"].Amount, ItemFactory.Instance.Instances["FirstBlade"].OptionString));
    }

    [Fact]
    public void A_click_on_the_closing_page_draws_nothing()
    {
        var runes = Hold("Rune", 20);
        _item.SetOptions(["Speed3", "Power3", "Health3"]);
        Run(0.5);
        UIItemUpgradeDisplay.I!.OnExitClick();
        Run(0.05);
        Assert.True(Pointer.Tap(World.Find("Draw/Replace")!));
        Run(0.05);
        Assert.Equal(20, runes.Amount);
    }

    [Fact]
    public void Without_anything_to_draw_nobody_speaks_of_runes()
    {
        Hold("Rune", 0);
        _item.SetOptions(["Speed3", "Power3", "Health3"]);
        // With all options locked and no runes, both reasons to refuse hold. The message about the
        // locks has to win, and the one about runes comes only once a place is open.
        for (int i = 0; i < 3; i++) _item.SetOptionFav(i, true);
        Panel.Invoke();
        Assert.Equal(Localization.Get("System.Item.OptionsLocked"), Toast);
        _item.SetOptionFav(1, false);
        Panel.Invoke();
        Assert.Equal(Localization.Get("Currency.Rune.NotEnough"), Toast);
    }

    [Fact]
    public void Drawing_by_itself_ends_at_the_first_good_option_or_with_the_last_rune()
    {
        var runes = Hold("Rune", 1000);
        _item.SetOptions(["Speed3", "Power3", "Health3"]);
        Panel.OnToggle(true);
        Panel.Invoke();
        // The run stops by itself at an option of tier level 3 or higher. At least one rune is
        // spent, and at least one has to be left, or it could have ended for lack of runes.
        Assert.Contains(_item.Options, static o => o.Tier!.level >= 3);
        Assert.InRange(runes.Amount, 1, 999);
        Run(1);

        // No option is ever good enough. All runes are spent, and the last options stay.
        Panel.autoInvokeStopGrade = 9;
        runes.SetAmount(4);
        Panel.Invoke();
        Assert.Equal((0, 3), (runes.Amount, _item.Options.Count));
        // The covers have to be still there at this moment, or the change of the item below would
        // prove nothing.
        Run(0.3);
        Assert.Contains(Panel.items, static i => i.wrapOverlay!.ActiveSelf);

        // Another item shows its own options, not those that are still being revealed.
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["TideBow"].CreateSaveData(0, 5), out var bow);
        UIItemUpgradeDisplay.I!.OnItemSelect(bow);
        Run(0.3);
        Assert.DoesNotContain(Panel.items, static i => i.wrapOverlay!.ActiveSelf);
    }

    [Fact]
    public void A_warning_protects_good_options_until_the_player_has_enough_of_it()
    {
        var runes = Hold("Rune", 10);
        _item.SetOptions(["Power10", "Power3", "Health3"]);
        // Power10 is good enough for the warning, so this draw only asks and no rune is spent yet.
        Panel.Invoke();
        Run(0.5);
        Assert.Equal(10, runes.Amount);
        Assert.True(Pointer.Tap(World.Find("Silence/Switch")!));
        Pointer.Tap(World.Find("Answers/Confirm")!);
        Run(1);
        Assert.Equal(9, runes.Amount);
        // A good option stands there again, but the switch was set before the answer, so this draw
        // goes through at once.
        _item.SetOptions(["Power10", "Power3", "Health3"]);
        Panel.Invoke();
        Assert.Equal((8, true), (runes.Amount, UIItemUpgradeDisplayOptionPanel.skipConfirmation));
    }
}
