/*
 * Starts rewarded adverts against the embedded services and counts which of the two callbacks
 * answers. The tests call Play, move game time on with Game.Step, and then compare _rewards and
 * _failures with what one advert may give. Faults slows down or breaks the next call of a named
 * service method, so it has to be set up before the Play that it should hit. Strict wraps the
 * current services and changes nothing but the consent.
 */
using Services;
using Tests.Game;

namespace Tests.Adverts;

/// <summary>An advert pays once or not at all, whatever the player and the service do meanwhile.</summary>
public sealed class AdvertTests : PlaygroundTest
{
    /// <summary>
    /// Raised by the callbacks that Play hands over, and by nothing else. Together they tell how
    /// many requests were answered, so a double payment shows up as a 2.
    /// </summary>
    private int _rewards, _failures;

    public AdvertTests() : base(hasScreens: true, isSignedIn: true) => Game.Step(1);

    private static ProjectManager.AdvertisementModule Adverts => ProjectManager.I.Advertisement;

    /// <summary>
    /// The cast holds while the embedded services are installed. A test that puts other services
    /// into GameServices.Current has to use this before it does so.
    /// </summary>
    private static Faults Faults => ((EmbeddedServices)GameServices.Current).Faults;

    private static bool IsWaiting => UILoadOverlay.I!.IsActive;

    [Fact]
    public void Pays_once_however_often_it_is_asked_for()
    {
        // Eight requests, half a second apart, fall into the four seconds in which the first
        // advert is still on the screen.
        for (int i = 0; i < 8; i++)
        {
            Play();
            Game.Step(0.5);
        }
        Assert.Equal((0, true), (_rewards, World.Find<UIAdvertPopup>() is { IsActive: true }));
        Game.Step(3);
        Assert.Equal((1, 0, false, false), (_rewards, _failures, IsWaiting, World.Find<UIAdvertPopup>() is { }));

        // The next advert has already been loaded.
        Play();
        Game.Step(7);
        Assert.Equal((2, 0), (_rewards, _failures));
    }

    [Fact]
    public void Pays_nothing_to_who_leaves_early()
    {
        Play();
        Game.Step(2);
        var popup = World.Find<UIAdvertPopup>()!;
        popup.OnExitClick();
        // The second click must not open a second question, or Assert.Single below fails.
        popup.OnExitClick();
        Game.Step(0.5);
        Assert.Single(World.FindAll<UIConfirmPopup>()).OnConfirmButtonClick();
        // Goes well past the time an advert needs to pay, so that a late reward would still be
        // counted.
        Game.Step(8);
        Assert.Equal((0, 1, false), (_rewards, _failures, IsWaiting));
        Assert.Null(World.Find<UIAdvertPopup>());
    }

    [Fact]
    public void A_question_about_leaving_goes_with_the_advert()
    {
        Play();
        Game.Step(2);
        World.Find<UIAdvertPopup>()!.OnExitClick();
        // The question stays unanswered while the advert runs to its end. A time scale of 1 shows
        // that the game isn't left paused.
        Game.Step(6);
        Assert.Equal((1, 0, 1), (_rewards, _failures, Clock.TimeScale));
        Assert.Null(World.Find<UIConfirmPopup>());
    }

    /// <summary>
    /// An advert that needs 4 seconds is still awaited after 3 and pays within the next 9. One that
    /// needs 30 can't have come after 12, so the failure has to come from giving up the wait.
    /// </summary>
    [Theory]
    [InlineData(4, 1, 0)]
    [InlineData(30, 0, 1)]
    public void Waits_a_while_for_one_that_comes_late(double seconds, int rewards, int failures)
    {
        Adverts.Deactivate();
        Faults.SlowNext(nameof(IAdverts.Load), seconds);
        Play();
        Game.Step(3);
        Assert.True(IsWaiting);
        Game.Step(9);
        Assert.Equal((rewards, failures, false), (_rewards, _failures, IsWaiting));
    }

    [Fact]
    public void One_that_fails_to_show_says_so_and_leaves_the_game_free()
    {
        Faults.FailNext(nameof(IRewardedAdvert.Show), "1", "Broken", "The screen is gone");
        Play();
        Game.Step(1);
        Assert.Equal((0, 1, false), (_rewards, _failures, IsWaiting));
        // The fault hits one call, so this request has to succeed. It would hang if the failure
        // had left the module busy.
        Play();
        Game.Step(8);
        Assert.Equal((1, 1), (_rewards, _failures));
    }

    [Fact]
    public void Who_has_bought_them_away_is_paid_at_once()
    {
        Adverts.Storage.SetItemBool(Adverts.Id, "ia", true);
        Play();
        // No Game.Step comes before this check, so the reward has to be paid within the call
        // itself.
        Assert.Equal((1, true), (_rewards, Adverts.IsAdvertisementFree));
    }

    [Fact]
    public void None_is_asked_for_without_a_consent_that_is_needed()
    {
        var asked = new List<string>();
        // Has to come before the services are replaced, because Faults casts the current ones.
        // Strict passes Adverts on, so a Load would still end up in this list.
        Faults.Asked += asked.Add;
        GameServices.Current = new Strict(GameServices.Current);
        Play();
        Game.Step(8);
        Assert.Equal((0, 1, false), (_rewards, _failures, IsWaiting));
        Assert.DoesNotContain(nameof(IAdverts.Load), asked);
    }

    private void Play() => Adverts.PlayHostedRewardedAd(SettingHub.I.Advertisement.DefaultRewardedAdUnitId, () => _rewards++, () => _failures++);

    /// <summary>Services for players who have to agree to adverts first, and haven't done so.</summary>
    private sealed class Strict(IServices inner) : IServices, IConsent
    {
        public IBackend Backend => inner.Backend;
        public IPlatformSignIn PlatformSignIn => inner.PlatformSignIn;
        public IConsent Consent => this;
        public IAdverts Adverts => inner.Adverts;
        public IAnalytics Analytics => inner.Analytics;
        public IAttribution Attribution => inner.Attribution;
        public ICrashReports CrashReports => inner.CrashReports;
        public IPushMessages PushMessages => inner.PushMessages;
        public IChat Chat => inner.Chat;
        public IPictures Pictures => inner.Pictures;
        public bool CanRequestAds => false;
        public bool IsPrivacyOptionsRequired => true;

        /// <summary>
        /// All three methods answer at once and without an error, yet CanRequestAds stays false.
        /// The request therefore has to look at that flag and not at the missing error.
        /// </summary>
        public void UpdateConsentInfo(Action<string?> onDone) => onDone(null);
        public void LoadAndShowConsentFormIfRequired(Action<string?> onDone) => onDone(null);
        public void ShowPrivacyOptionsForm(Action<string?> onDone) => onDone(null);
    }
}
