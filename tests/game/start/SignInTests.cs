/*
 * Plays the sign-in as guest and with the platform's account, including lost preferences, refused
 * requests, naming, creation of the player's storages and a second sign-in elsewhere. `GameTest`
 * stores the guest method beforehand, so a test that needs the login popup first deletes that
 * preference. Faults are queued before time moves, since sign-in begins by itself. After
 * `Restart`, `Services` is a new instance on the same folder, so an equal `InDate` means that the
 * server knew the account again.
 */
using System.Text.RegularExpressions;
using Services;

namespace Tests.Start;

public sealed partial class SignInTests : GameTest
{
    private static AbstractPlatformDefinition Platform => PlatformSettings.Active;

    /// <summary>
    /// Matches 24 or more lowercase hex digits in a row, the shape in which a secret would show up;
    /// shorter runs count as harmless.
    /// </summary>
    [GeneratedRegex("[0-9a-f]{24,}")]
    private static partial Regex Secret { get; }

    [Fact]
    public void The_platforms_account_is_found_again_and_nothing_secret_reaches_log_or_analytics()
    {
        Preferences.Delete("LoginMethod");
        UntilOpen<UILoginPopup>();
        Tap("Platform");
        Play();
        string account = Services.Backend.Account.InDate;
        Assert.True(Platform is { IsConnected: true, LoginMethod: AccountLoginMethod.Platform });
        Assert.DoesNotContain(Lines, static l => Secret.IsMatch(l.ToString()));
        // Parameters are searched by value, because a secret could hide under an innocent name.
        Assert.DoesNotContain(Services.Analytics.Events.SelectMany(static e => e.Parameters), static p => Secret.IsMatch(p.Value.ToString()!));

        Restart(FirstDay.AddHours(1));
        // No login popup is handled here: the stored method has to be enough to sign in.
        Play();
        Assert.Equal(account, Services.Backend.Account.InDate);
        Assert.True(Platform.IsConnected);
    }

    /// <summary>That happens if the preferences are lost, or if the saved game has been copied to another computer.</summary>
    [Theory]
    [InlineData("Platform")]
    [InlineData("Guest")]
    public void A_guest_finds_his_game_whatever_he_taps(string button)
    {
        Play();
        string account = Services.Backend.Account.InDate;
        // Deleted in `closed`, when the preferences have been saved and the services have ended.
        // Earlier, the save during the restart would write the file again.
        Restart(FirstDay.AddHours(1), closed: () => File.Delete(Path.Combine(Folder, "preferences.json")));
        // Both values went with the file. They are set again before the first frame, so that the
        // missing login method is the one difference from a usual start.
        Preferences.SetInt("IsAgreed", 1);
        Preferences.SetInt("IntroPlayCount", 1);
        UntilOpen<UILoginPopup>();
        Tap(button);
        // The guest button asks for confirmation first; the platform button doesn't.
        if (button == "Guest") Tap("Confirm");
        Play();
        Assert.Equal(account, Services.Backend.Account.InDate);
    }

    [Fact]
    public void A_guest_is_warned_and_may_think_again()
    {
        Preferences.Delete("LoginMethod");
        UntilOpen<UILoginPopup>();
        Tap("Guest");
        Tap("Cancel");
        Popup<UILoginPopup>();
        Tap("Guest");
        // A tap on Guest alone signs nobody in; that waits for Confirm.
        Assert.False(Platform.IsAuthenticated);
        Tap("Confirm");
        Play();
        Assert.Equal(AccountLoginMethod.Guest, Platform.LoginMethod);
        Assert.StartsWith("GUEST-", Services.Backend.Account.Nickname);
    }

    [Theory]
    [InlineData(nameof(IPlatformSignIn.SignIn), null)]
    [InlineData(nameof(IBackendAccount.ExchangePlatformCode), null)]
    [InlineData(nameof(IBackendAccount.SignInWithFederation), "BACKEND_LOGIN_WITH_TOKEN_FAILURE")]
    public void A_failed_platform_sign_in_leads_back_to_the_choice(string operation, string? alert)
    {
        Preferences.Delete("LoginMethod");
        Faults.FailNext(operation, "500", "InternalServerError");
        UntilOpen<UILoginPopup>();
        Tap("Platform");
        // Failures of the platform or the code exchange show a passing message, while a refused
        // federation sign-in opens an alert that has to be confirmed. Both ways lead back to the
        // login popup.
        if (alert != null)
        {
            UntilOpen<UIAlertPopup>();
            Run(0.3);
            Assert.Contains(alert, AlertText);
            Tap("Confirm");
        }
        else Until(static () => World.Find<UIMessageOverlayItem>() != null);
        Until(static () => World.Find<UILoginPopup>() != null);
        Assert.False(Platform.IsAuthenticated);
        Run(0.5);
        // The fault was used up by the first try, so the same button now works.
        Tap("Platform");
        Play();
        TakeErrors();
    }

    [Fact]
    public void A_platform_that_does_not_answer_is_asked_again()
    {
        Faults.FailNext(nameof(IPlatformSignIn.InitializePlatform), "500", "");
        UntilOpen<UIAlertPopup>();
        Tap("Confirm");
        Play();
    }

    [Fact]
    public void A_guest_whom_the_server_has_lost_can_begin_anew()
    {
        // Both faults are needed: the stored token is refused first, and then the guest sign-in
        // that follows it. The 401 makes the game offer a new beginning instead of a plain retry.
        Faults.FailNext(nameof(IBackendAccount.SignInWithStoredToken), "400", "UndefinedParameterException");
        Faults.FailNext(nameof(IBackendAccount.SignInAsGuest), "401", "BadUnauthorizedException", "bad customId, 잘못된 customId 입니다");
        UntilOpen<UIConfirmPopup>();
        Tap("Confirm");
        UntilOpen<UILoginPopup>();
        // The guest method must be forgotten, or the next start would try the lost account again.
        Assert.Equal(AccountLoginMethod.None, Platform.LoginMethod);
        Tap("Guest");
        Tap("Confirm");
        Play();
    }

    [Fact]
    public void Any_other_failure_offers_another_try_or_the_end()
    {
        // One fault for the first try and one for the retry. The first question is answered with
        // Confirm, which tries again, the second with Cancel, which quits.
        Faults.FailNext(nameof(IBackendAccount.SignInAsGuest), "503", "Service Temporarily Unavailable");
        Faults.FailNext(nameof(IBackendAccount.SignInAsGuest), "503", "Service Temporarily Unavailable");
        UntilOpen<UIConfirmPopup>();
        Tap("Confirm");
        UntilOpen<UIConfirmPopup>();
        Run(0.5);
        Tap("Cancel");
        Assert.True(Application.IsQuitting);
        TakeErrors();
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void A_name_is_tried_four_times(int failures, bool ends)
    {
        // With 3 conflicts the fourth try succeeds; with 4 the game gives up. The fourth try
        // reports no further count, so both cases give 1, 2, 3.
        for (int i = 0; i < failures; i++) Faults.FailNext(nameof(IBackendAccount.UpdateNickname), "409", "DuplicatedParameterException");
        if (ends)
        {
            UntilOpen<UIAlertPopup>();
            Tap("Confirm");
            Assert.True(Application.IsQuitting);
        }
        else Play();
        Assert.Equal([1L, 2L, 3L], Services.Analytics.Events.Where(static e => e.Name == "app_validate_nickname")
            .SelectMany(static e => e.Parameters).Where(static p => p.Name == "count").Select(static p => (long)p.Value));
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void A_new_game_gets_its_storages_although_the_server_is_away_for_a_moment()
    {
        for (int i = 0; i < 3; i++) Faults.FailNext(nameof(IBackendTables.Insert), "503", "Service Temporarily Unavailable");
        Play();
        // Comparing the counts shows that no storage was left out when its insert failed at first.
        Assert.Equal(UserDataFactory.Instance.Definitions.Count, UserDataFactory.Instance.Instances.Count);
    }

    [Fact]
    public void A_sign_in_elsewhere_stops_the_game()
    {
        Play();
        // Second services on the same folder find the same stored token, and signing in with it
        // ends the running game's session. They are disposed before the game goes on.
        using (var other = new EmbeddedServices(new EmbeddedServicesOptions { DataFolder = Folder, ContentFolder = Path.Combine(Content.Root, "server") }))
        {
            other.Backend.Initialize().SendNow();
            Assert.True(other.Backend.Account.SignInWithStoredToken().SendNow().IsSuccess);
        }
        // An ordinary question is opened first, so that the alert comes on top of a popup that can
        // still be closed.
        SettingHub.I.UI.OpenConfirmPopup("", "Really?", null, null, false);
        Run(0.5);
        var question = Popup<UIConfirmPopup>();
        // The game learns of the other sign-in from the answer to its next request, so the test
        // sends one.
        Services.Backend.Tables.Query("UserData").Send();
        Until(static () => World.Find<UIAlertPopup>() != null);
        Assert.Equal(0, Clock.TimeScale);
        // Closing the older popup must not set the clock going again while the alert is still
        // open.
        question.OnCancelButtonClick();
        Run(1);
        Assert.Equal(0, Clock.TimeScale);
        Tap("Confirm");
        Assert.True(Application.IsQuitting);
    }
}
