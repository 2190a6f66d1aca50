/*
 * Drives the account panel, the login popup and the nickname popup through a running game and
 * checks how accounts are linked, unlinked, deleted and exchanged. A test usually starts with
 * Play, gets the PlatformDecorator from Panel, acts on it and lets game time pass with Run, Until
 * or UntilOpen before it asserts. Restart begins a later session on the same stored data, so
 * comparing Services.Backend.Account.InDate across sessions shows whether the same game goes on.
 * Faults makes the next call of a named operation fail or answer late, and so has to be set before
 * the action that leads to that call.
 */
using Services;
using Tests.Start;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Account;

public sealed class AccountPanelTests : GameTest
{
    /// <summary>
    /// A property and not a stored value, so that each assertion reads the definition active at
    /// that moment, also after a Restart.
    /// </summary>
    private static AbstractPlatformDefinition Platform => PlatformSettings.Active;

    private static Currency Gems => CurrencyFactory.Instance.Instances["Gem"];

    /// <summary>The purse lies above popups while rewards arrive there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_currency_opens_in_front_of_the_popup_below_the_purse(bool isClimbing)
    {
        Play();
        if (isClimbing)
        {
            Screens.OpenSectorDisplay(SectorType.Mine);
            Run(1);
            // This popup takes the open sector display as its argument, so the display must have
            // come up during the Run before.
            Screens.OpenSectorAutoTryPopup(Popup<UISectorDisplay>());
        }
        else Screens.OpenNicknamePopup("");
        Run(1);
        UIPurseFlight.Begin(default, [CurrencyFactory.Instance.Definitions["Gold"]]);
        // The tap must fall into the time of the flight, because only then can the purse be
        // reached above the popup.
        Run(0.7);
        Tap("Bar/Purse/Gold");
        Run(0.5);
        Assert.IsType<UICurrencyDetailPopup>(ProjectManager.I.UI.TargetEscape);
    }

    [Fact]
    public void The_milestones_come_up_above_the_page_from_which_the_account_was_opened()
    {
        Play();
        Screens.OpenTowerDisplay();
        Run(1);
        Screens.OpenAccountPopup();
        Run(1);
        Tap("Ways/Pass");
        Run(1);
        Assert.IsType<UIBattlepassDisplay>(ProjectManager.I.UI.TargetEscape);
    }

    /// <summary>
    /// Three sessions on one account: link, unlink, then return as a guest and link again. The gems
    /// stand at before + 300 after the first link and again after the second, so the second one
    /// pays nothing.
    /// </summary>
    [Fact]
    public void A_game_is_linked_and_linked_again_and_the_gift_comes_once()
    {
        Play();
        string account = Services.Backend.Account.InDate;
        int before = Gems.Amount;
        Panel();
        Tap("Free/Connect");
        Run(1);
        Assert.True(Platform is { IsConnected: true, LoginMethod: AccountLoginMethod.Platform });
        Assert.Equal(before + 300, Gems.Amount);

        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal(account, Services.Backend.Account.InDate);
        Panel().DisconnectFromPlatform();
        Run(0.5);
        // Unlinking leaves the player authenticated on the platform but resets the login method to
        // None, and so the next start asks with the login popup.
        Assert.True(Platform is { IsConnected: false, IsAuthenticated: true, LoginMethod: AccountLoginMethod.None });

        Restart(FirstDay.AddHours(2));
        UntilOpen<UILoginPopup>();
        // Nobody signed out of the backend, so the guest choice continues the same account instead
        // of creating one.
        Tap("Guest");
        Tap("Confirm");
        Play();
        Assert.Equal(account, Services.Backend.Account.InDate);
        Panel().ConnectToPlatform();
        Run(1);
        Assert.True(Platform.IsConnected);
        Assert.Equal(before + 300, Gems.Amount);
    }

    /// <summary>
    /// Each row breaks one step of linking and names the reason that the alert must show. The fault
    /// hits a single call, so the second ConnectToPlatform goes through without any reset.
    /// </summary>
    [Theory]
    [InlineData(nameof(IPlatformSignIn.SignIn), "PLATFORM_LOGIN_FAILURE")]
    [InlineData(nameof(IBackendAccount.ExchangePlatformCode), "BACKEND_TOKEN_NOT_ACCEPTABLE")]
    [InlineData(nameof(IBackendAccount.CheckFederation), "BACKEND_ACCOUNT_CHECK_FAILURE")]
    [InlineData(nameof(IBackendAccount.LinkFederation), "BACKEND_LOGIN_WITH_TOKEN_FAILURE")]
    public void A_failed_link_is_told_and_the_guest_plays_on(string operation, string reason)
    {
        Play();
        var panel = Panel();
        Faults.FailNext(operation, "500", "InternalServerError");
        panel.ConnectToPlatform();
        UntilOpen<UIAlertPopup>();
        Run(0.3);
        Assert.Contains(reason, AlertText);
        Assert.Contains(Localization.Get(SettingHub.Essential.Platform.loginFailedMessageKey), AlertText);
        Tap("Confirm");
        Run(0.5);
        Assert.False(UILoadOverlay.I!.IsActive);
        Assert.True(Platform is { IsConnected: false, LoginMethod: AccountLoginMethod.Guest });
        panel.ConnectToPlatform();
        Run(1);
        Assert.True(Platform.IsConnected);
        TakeErrors();
    }

    [Fact]
    public void A_platform_account_with_a_game_of_its_own_takes_no_second_one()
    {
        // Must be stored before Play, so that the first session already runs on a platform account
        // and not on a guest.
        Preferences.SetString("LoginMethod", nameof(AccountLoginMethod.Platform));
        Play();
        string first = Services.Backend.Account.InDate;
        Panel().DisconnectFromPlatform();
        Run(0.5);
        // Without signing out, a player who continues as a guest would keep the game.
        Restart(FirstDay.AddHours(1), () => Services.Backend.Account.SignOut().SendNow());
        UntilOpen<UILoginPopup>();
        Tap("Guest");
        Tap("Confirm");
        Play();
        string second = Services.Backend.Account.InDate;
        Assert.NotEqual(first, second);
        // The platform account already belongs to the first game, so the link is refused with the
        // reason of a failed account check, but under a title of its own.
        Panel().ConnectToPlatform();
        UntilOpen<UIAlertPopup>();
        Run(0.3);
        Assert.Contains(Localization.Get("System.AccountExists.Title"), AlertText);
        Assert.Contains("BACKEND_ACCOUNT_CHECK_FAILURE", AlertText);
        Tap("Confirm");
        Run(0.5);
        // The platform sign-in itself succeeded and remains; only the link is missing, and the
        // guest keeps the second game.
        Assert.True(Platform is { IsConnected: false, IsAuthenticated: true, LoginMethod: AccountLoginMethod.Guest });
        Assert.Equal(second, Services.Backend.Account.InDate);
    }

    /// <summary>
    /// Runs for a guest and for a linked account. The first deletion fails on the server and must
    /// change nothing; the second succeeds, ends the program and must leave nothing of the old game
    /// to the next account.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_deletion_the_next_start_begins_a_new_game(bool isLinked)
    {
        Play();
        string account = Services.Backend.Account.InDate;
        // This and the saved text are the two things remembered on the computer that must not pass
        // to the new account: dimension 1 as seen, and the first of four places in Lane0 as
        // locked.
        ProjectManager.I.GameStage.SetDimensionIndex(1);
        Tools.Data.Save("TourDetail.SlotLock.Lane0", "True;False;False;False");
        var panel = Panel();
        if (isLinked)
        {
            panel.ConnectToPlatform();
            Run(1);
        }
        Faults.FailNext(nameof(IBackendAccount.Withdraw), "500", "InternalServerError");
        Delete(panel);
        UntilOpen<UIAlertPopup>();
        Run(0.3);
        Tap("Confirm");
        Run(0.5);
        // After the failed deletion the account, its link and the running program must all be as
        // before.
        Assert.Equal((account, isLinked), (Services.Backend.Account.InDate, Platform.IsConnected));
        Assert.False(Application.IsQuitting);

        Delete(panel);
        Until(static () => Application.IsQuitting);
        Restart(FirstDay.AddHours(1));
        UntilOpen<UILoginPopup>();
        if (isLinked) Tap("Platform");
        else
        {
            Tap("Guest");
            Tap("Confirm");
        }
        Play();
        Assert.NotEqual(account, Services.Backend.Account.InDate);
        Assert.False(ProjectManager.I.GameStage.GetDimensionState(1));
        // A new player can't see the locks yet, so that "Best party" would keep a hero there without a visible reason.
        Assert.False(KeptPlaces.IsKept(GameSlotFactory.Instance.Instances["Lane0"], 0));
    }

    [Fact]
    public void Another_account_on_the_same_computer_gets_no_locked_places_and_no_seen_worlds()
    {
        Preferences.SetString("LoginMethod", nameof(AccountLoginMethod.Platform));
        // Stored before the computer remembered whose they are.
        Tools.Data.Save("TourDetail.SlotLock.Lane0", "True;False;False;False");
        Play();
        string first = Services.Backend.Account.InDate;
        ProjectManager.I.GameStage.SetDimensionIndex(1);
        // The places were saved without an owner, so the first account that plays takes them over.
        Assert.Equal((true, true), FindRemembered());

        ChangeAccount(1, "Guest", "Confirm");
        Assert.NotEqual(first, Services.Backend.Account.InDate);
        Assert.Equal((false, false), FindRemembered());

        ChangeAccount(2, "Platform");
        Assert.Equal(first, Services.Backend.Account.InDate);
        // Coming back to the first account brings both back, so they are kept for each account and
        // not erased at the change.
        Assert.Equal((true, true), FindRemembered());

        static (bool IsLocked, bool HasSeenFarLands) FindRemembered() => (KeptPlaces.IsKept(Slot("Lane0"), 0), ProjectManager.I.GameStage.GetDimensionState(1));

        // The answers are tapped in the login popup in the given order. Guest needs a Confirm
        // after it, Platform doesn't. The hours count from FirstDay and must grow from call to
        // call, so that time moves forward.
        void ChangeAccount(int hours, params string[] answers)
        {
            Panel().DisconnectFromPlatform();
            Run(0.5);
            Restart(FirstDay.AddHours(hours), () => Services.Backend.Account.SignOut().SendNow());
            UntilOpen<UILoginPopup>();
            foreach (string answer in answers) Tap(answer);
            Play();
        }
    }

    /// <summary>The server no longer knows the account, but the game hasn't been told yet.</summary>
    [Fact]
    public void Saving_waits_until_it_is_certain_that_the_account_stays()
    {
        Play();
        var panel = Panel();
        bool isSaved = false;
        Faults.FailNext(nameof(IBackendAccount.Withdraw), "500", "InternalServerError");
        // Both faults apply to the same Withdraw: it fails, but only after a delay of 4. The save
        // requested meanwhile must still be waiting after 2 and may finish once the failure is
        // known.
        Faults.SlowNext(nameof(IBackendAccount.Withdraw), 4);
        Delete(panel);
        BackEndTransactionManager.Instance.FlushAll(_ => isSaved = true);
        Run(2);
        Assert.False(isSaved);
        UntilOpen<UIAlertPopup>();
        Run(0.5);
        Assert.True(isSaved);
        Tap("Confirm");
        Run(0.5);

        // This time Withdraw succeeds after a delay of 8. The save requested after 3 falls into
        // the wait, and no alert about it may come up before the program quits.
        Faults.SlowNext(nameof(IBackendAccount.Withdraw), 8);
        Delete(panel);
        Run(3);
        BackEndTransactionManager.Instance.FlushAll();
        Until(static () => Application.IsQuitting);
        Assert.Null(World.Find<UIAlertPopup>());
    }

    /// <summary>The program was killed before the guest had been deleted from the computer.</summary>
    [Fact]
    public void A_guest_whose_account_is_being_deleted_is_offered_a_new_game()
    {
        Play();
        string account = Services.Backend.Account.InDate;
        // Sent to the backend directly, past the panel, so the computer still holds the guest when
        // Kill ends the session. The next start finds the account in deletion and asks for a
        // confirmation before the login popup.
        Assert.True(Services.Backend.Account.Withdraw(24 * 7).SendNow().IsSuccess);
        Kill(FirstDay.AddHours(1));
        UntilOpen<UIConfirmPopup>();
        Run(0.5);
        Tap("Confirm");
        UntilOpen<UILoginPopup>();
        Tap("Guest");
        Run(0.5);
        Tap("Confirm");
        Play();
        Assert.NotEqual(account, Services.Backend.Account.InDate);
    }

    /// <summary>
    /// Names are judged after trimming: "  A " counts as one character, and characters that show
    /// nothing count as empty. The long example has 21 characters. A semicolon would also break the
    /// profile text, where it separates fields.
    /// </summary>
    [Theory]
    [InlineData("", "System.Nickname.Empty")]
    [InlineData("\u3164 \u202E\u2800", "System.Nickname.Empty")]
    [InlineData("\u034F\uFE0F\U000E0100", "System.Nickname.Empty")]
    [InlineData("  A ", "System.Nickname.TooShort")]
    [InlineData("Twenty letters and 1!", "System.Nickname.TooLong")]
    [InlineData("a<>b", "System.Nickname.Filtered")]
    [InlineData("a;b", "System.Nickname.Filtered")]
    [InlineData("  Mira  ", null)]
    public void A_name_is_checked_before_it_is_sent(string name, string? refusal)
    {
        Play();
        var popup = SettingHub.I.UI.OpenNicknameTutorialPopup("");
        Run(0.5);
        // The player has to choose a name here, so Escape must not close the popup.
        popup.Escape();
        Assert.True(popup.IsActive);
        popup.OnNicknameInputUpdated(name);
        Assert.Equal(refusal == null, popup.ValidateNickname(out string message));
        Assert.StartsWith(refusal == null ? "" : Localization.Get(refusal), message);
        // Called for refused names too: the popup must then stay open and the backend must not
        // have received the name.
        popup.SaveNickname();
        Run(1);
        Assert.Equal(refusal != null, popup.Exists);
        Assert.Equal(refusal == null, Services.Backend.Account.Nickname == name.Trim());
    }

    /// <summary>
    /// Needs a game in progress, so Play comes first. The pause lets the popup come up before the
    /// decorator is looked for.
    /// </summary>
    private static PlatformDecorator Panel()
    {
        SettingHub.I.UI.OpenAccountPopup();
        Run(0.5);
        return World.Find<PlatformDecorator>()!;
    }

    /// <summary>
    /// Answers both questions of a deletion. It returns right after the last tap without letting
    /// time pass, so callers can act while Withdraw is still under way.
    /// </summary>
    private static void Delete(PlatformDecorator panel)
    {
        panel.DeleteAccount();
        Run(0.5);
        Tap("Confirm");
        Until(static () => UIConfirmPopup.IsLive);
        // A double click answers the first question only.
        Tap("Confirm");
        Assert.True(UIConfirmPopup.IsLive);
        // The second question ignores a tap that comes too early; after this pause it accepts one.
        Run(0.5);
        Tap("Confirm");
    }
}
