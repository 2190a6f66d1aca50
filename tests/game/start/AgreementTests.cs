using Services;

namespace Tests.Start;

public sealed class AgreementTests : GameTest
{
    public AgreementTests() => Preferences.Delete("IsAgreed");

    private static string Toasts => string.Join("|", World.FindAll<UIMessageOverlayItem>().Select(static t => t.title!.Text));

    [Fact]
    public void Both_required_agreements_are_asked_for()
    {
        UntilOpen<UIAgreementPopup>();
        Tap("Missing");
        Assert.Equal(Localization.Get("Agreement.PrivacyMissing"), Toasts);
        Tap("Privacy/Switch");
        Tap("Missing");
        Assert.Equal(Localization.Get("Agreement.TermsMissing"), Toasts);
        Tap("Terms/Switch");
        Tap("Accept/Confirm");
        Play();
        Assert.False(PlatformSettings.Active.NightPushAgreed);
        Assert.Equal(1, Preferences.GetInt("IsAgreed"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_accepts_all_also_gets_messages_at_night_where_there_are_any(bool areSent)
    {
        Faults.FailNext(nameof(IConsent.UpdateConsentInfo), "500", "", "no network");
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

    [Fact]
    public void Who_declines_leaves()
    {
        UntilOpen<UIAgreementPopup>();
        Tap("Decline");
        Assert.True(Application.IsQuitting);
        Assert.Equal(0, Preferences.GetInt("IsAgreed"));
    }
}
