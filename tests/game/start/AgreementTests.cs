/*
 * Takes the player through the agreement page that appears before the game loads. Each test waits
 * for the popup, taps its controls by name and then checks the saved answer, the settings or
 * whether the application is quitting. The page only appears while no answer is saved, so the
 * constructor deletes it before each test.
 */
using Services;

namespace Tests.Start;

public sealed class AgreementTests : GameTest
{
    public AgreementTests() => Preferences.Delete("IsAgreed");

    /// <summary>
    /// Joins all visible messages, so a comparison with one text also fails if an earlier message
    /// is still on screen.
    /// </summary>
    private static string Toasts => string.Join("|", World.FindAll<UIMessageOverlayItem>().Select(static t => t.title!.Text));

    [Fact]
    public void Both_required_agreements_are_asked_for()
    {
        UntilOpen<UIAgreementPopup>();
        // With both switches off only privacy is named; terms follow once privacy is on.
        Tap("Missing");
        Assert.Equal(Localization.Get("Agreement.PrivacyMissing"), Toasts);
        Tap("Privacy/Switch");
        Tap("Missing");
        Assert.Equal(Localization.Get("Agreement.TermsMissing"), Toasts);
        Tap("Terms/Switch");
        Tap("Accept/Confirm");
        Play();
        // Night messages are optional and were not switched on, so confirming the required two
        // must leave them declined.
        Assert.False(PlatformSettings.Active.NightPushAgreed);
        Assert.Equal(1, Preferences.GetInt("IsAgreed"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_accepts_all_also_gets_messages_at_night_where_there_are_any(bool areSent)
    {
        // The consent service fails in both cases, and the game must still reach play.
        Faults.FailNext(nameof(IConsent.UpdateConsentInfo), "500", "", "no network");
        // Set before the page opens, because it decides whether the row for night messages is
        // there.
        PlatformSettings.Active.sendsMessages = areSent;
        UntilOpen<UIAgreementPopup>();
        Assert.Equal(areSent, World.Find("Contents/Night") != null);
        Tap("All");
        // The page is closing, so it is too late to decline.
        World.FindAll<UIAgreementPopup>().Single().Decline();
        Assert.False(Application.IsQuitting);
        Play();
        PlatformSettings.Active.sendsMessages = false;
        Assert.Equal(areSent, PlatformSettings.Active.NightPushAgreed);
        // There are no adverts, so the player wasn't asked about them.
        Assert.False(FablewickAgreementsValidator.I.CanRequestAds);
    }

    /// <summary>Nothing of the game is loaded at that time.</summary>
    [Fact]
    public void The_page_fits_a_window_that_becomes_wide()
    {
        UntilOpen<UIAgreementPopup>();
        Application.ScreenSize = new(1600, 900);
        Run(0.1);
        // The window is 900 pixels high, so the upper limit means that the page does not reach
        // beyond it.
        Assert.InRange(Sight.PixelsOf(Popup<UIAgreementPopup>().Owner.Find("Window")!).Height, 500, 900);
    }

    [Fact]
    public void Who_declines_leaves()
    {
        UntilOpen<UIAgreementPopup>();
        Tap("Decline");
        Assert.True(Application.IsQuitting);
        Assert.Equal(0, Preferences.GetInt("IsAgreed"));
    }
}
