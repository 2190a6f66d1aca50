/*
 * Checks when a balloon with a help text appears for the thing under the pointer, and when it has
 * to stay away. The tests open a page, post pointer events to InputQueue and let time pass with
 * Run before they look at the result. Told reads the balloon's text from the scene, or null if
 * there is none, and the tests compare it with the localized text. Pixels are worked out from the
 * scene as it is at that moment, so the page must be open before RestOn or PixelOf is called.
 */
using System.Numerics;
using Scenes.Game;

namespace Tests.Game.Screens;

public sealed class TipTests : ScreenTest
{
    private const string Sign = "Item 00/A/Hero/Picture/Element";

    [Fact]
    public void Tells_what_a_sign_means_where_the_pointer_rests()
    {
        OpenHeroes();
        RestOn(Sign);
        Assert.Equal(Localization.Get("Tip.Element"), Told());

        RestOn("Tools/Choose");
        Assert.Null(Told());

        // What covers the sign also hides its tip.
        Tap("Tools/Choose");
        RestOn(Sign);
        Assert.Null(Told());
    }

    [Fact]
    public void Tells_what_the_mark_of_a_tough_boss_means()
    {
        OpenFirst();
        Screens.OpenTrialDetailDisplay("GuardianStage", 0);
        Run(1);
        // Level 0 has no mark at all, so the mark found at level 3 belongs to that level and not
        // to the display as such.
        Assert.Null(World.Find("Place/Difficulty"));
        Screens.OpenTrialDetailDisplay("GuardianStage", 3);
        Run(1);
        RestOn("Place/Difficulty/Icon");
        Assert.Equal(Localization.Get("Tip.Picture", Localization.Get("ToughBoss.Name"), Localization.Get("ToughBoss.Desc")), Told());
    }

    /// <summary>In a wide window, the recommended score is right above the party's own score.</summary>
    [Fact]
    public void Leaves_free_what_it_speaks_of()
    {
        Application.ScreenSize = new Vector2(1600, 900);
        OpenFirst();
        Screens.OpenTrialDetailDisplay("GuardianStage", 0);
        Run(1);
        RestOn("Party/Score/Value");
        Assert.Equal(Localization.Get("Tip.Advised"), Told());
        // Both rectangles are taken in pixels, so they can be compared directly.
        var balloon = Sight.PixelsOf(Named("Tips/Balloon"));
        Assert.False(balloon.Overlaps(Sight.PixelsOf(Named("Advised/Value"))));
    }

    [Fact]
    public void Is_in_no_taps_way()
    {
        OpenHeroes();
        RestOn(Sign);
        Click();
        // RestOn shows a tip after one second, so a wait of 1.5 seconds rules out that the tip is
        // merely not due yet.
        Run(1.5);
        // The page that has opened below the pointer also contains signs.
        Assert.Equal((1, null), (World.FindAll<UICharacterDetailPopup>().Count, Told()));
    }

    /// <summary>A player who has closed a popup looks at the page below it, and hasn't asked for a tip yet.</summary>
    [Fact]
    public void Waits_after_a_click_until_the_pointer_has_moved_on()
    {
        OpenHeroes();
        // The pixel is kept from before the popup opens, because the pointer has to be at the same
        // place before and after the click.
        var sign = PixelOf(Sign);
        Screens.OpenCurrencyDetailPopup(GameScene.Give("Gem", 1));
        Run(1);
        Move(sign);
        // This is much shorter than the second in RestOn, so that the click comes before a tip is
        // due.
        Run(0.1);
        Click();
        Run(1.5);
        Assert.Equal((0, null), (World.FindAll<UICurrencyDetailPopup>().Count, Told()));
        // After a click, such a small movement doesn't count.
        Move(sign + Vector2.One);
        Run(1);
        Assert.Null(Told());
        // Moving 100 pixels away and back counts as a new movement, unlike the single pixel
        // before.
        Move(sign + new Vector2(100, 0));
        Run(0.1);
        Move(sign);
        Run(1);
        Assert.Equal(Localization.Get("Tip.Element"), Told());
    }

    [Fact]
    public void An_ignored_click_is_no_question()
    {
        OpenHeroes();
        // The click ends 0.3 seconds later, well within the half second that is ignored. The popup
        // count of 0 below confirms that it had no effect.
        Pointer.Ignore(0.5);
        Move(PixelOf(Sign));
        Run(0.1);
        Click();
        Run(1.5);
        Assert.Equal((0, null), (World.FindAll<UICharacterDetailPopup>().Count, Told()));
    }

    [Fact]
    public void New_signs_wait_until_the_player_has_looked_at_a_page_that_was_covered()
    {
        OpenFirst();
        Screens.OpenTourDetailPopup(GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Screens.OpenCurrencyDetailPopup(GameScene.Give("Gem", 1));
        Run(5);
        Assert.Null(Told());
        Shown<UICurrencyDetailPopup>().OnExitClick();
        // No pointer event is posted in this test. The two waits put the tip's arrival between 1.2
        // and 2.7 seconds after the popup has closed.
        Run(1.2);
        Assert.Null(Told());
        Run(1.5);
        Assert.NotNull(Told());
    }

    [Fact]
    public void Pictures_of_what_is_owned_say_their_name_but_not_on_a_button_that_was_used()
    {
        OpenFirst();
        Screens.OpenLootPopup();
        Run(1);
        RestOn("Odds/LootOdd/Icon");
        Assert.Contains(Localization.Get("Currency.Essence.Name"), Told());
        Assert.Contains(Localization.Get("Currency.Essence.Hint.Consume"), Told());

        RestOn("One/Can/Icon");
        Assert.Contains(Localization.Get("Currency.Gem.Name"), Told());
        RestOn("Odds/LootOdd/Icon");
        // Only the press is posted, without a release, so the press alone has to keep the tip
        // away.
        InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = PixelOf("One/Can/Icon") });
        Run(1);
        Assert.Null(Told());
    }

    private static void OpenHeroes()
    {
        OpenFirst();
        Screens.OpenManagerWindow();
        Run(1);
    }

    private static void OpenFirst()
    {
        Content.Get<SceneObject>("MessageOverlay").Copy();
        // Home opens by itself first.
        Run(1);
    }

    /// <summary>
    /// A missing balloon gives null and not an empty text, which is what the tests for silence rely
    /// on.
    /// </summary>
    private static string? Told() => World.Find("Tips/Balloon/Text")?.Get<Label>()!.Text;

    private static void RestOn(string name)
    {
        Move(PixelOf(name));
        Run(1);
    }

    private static void Move(Vector2 pixel) => InputQueue.Post(new InputEvent(InputKind.PointerMoved) { Position = pixel });

    private static Vector2 PixelOf(string name)
    {
        var sign = (RectShape)Named(name).Transform;
        return sign.Owner.GetAbove<Canvas>()!.ToPixel(new Vector3(sign.WorldRect.Centre, 0));
    }

    /// <summary>
    /// Clicks where the pointer already is, so a Move has to be followed by Run before this is
    /// called.
    /// </summary>
    private static void Click()
    {
        foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp })
        {
            InputQueue.Post(new InputEvent(kind) { Position = Pointer.Pixel });
            Run(0.1);
        }
    }
}
