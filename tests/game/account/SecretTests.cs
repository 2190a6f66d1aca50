using System.Text.RegularExpressions;
using Services;
using Tests.Start;

namespace Tests.Account;

/// <summary>
/// Whatever the player does with the account, data with which somebody else could sign in must stay between the game and the server.
/// </summary>
public sealed partial class SecretTests : GameTest
{
    /// <summary>Matches the long numbers that identify tokens, codes, guests and computers.</summary>
    [GeneratedRegex("[0-9a-f]{24,}", RegexOptions.IgnoreCase)]
    private static partial Regex LongNumber { get; }

    private readonly List<string> _told = [];

    [Fact]
    public void Log_and_analytics_never_hold_a_token_a_code_a_guest_or_the_computer()
    {
        Play();
        Assert.Matches(LongNumber, Services.Backend.Account.GuestId);
        Assert.Matches(LongNumber, Device.Id);
        Redeem("WRONG-CODE");
        Tap("Confirm");
        Redeem("EARLYBIRD");
        Until(static () => ProjectManager.I.Mailbox.Mails.Count > 0);
        SettingHub.I.UI.OpenMailboxPopup().ReceiveAllItems();
        Run(1);
        // The mail to the support names the guest and the computer. That is allowed, because it opens in the player's own mail program.
        Assert.Contains(Device.Id, Stellan.Alpha.Actions.OpenContactUrl.LinkOf("mailto:a@b.example"));
        Content.Find<Stellan.Alpha.Actions.OpenContactUrl>("SupportMail")!.Invoke();

        var panel = Panel();
        foreach (string step in new[] { nameof(IBackendAccount.ExchangePlatformCode), nameof(IBackendAccount.CheckFederation), nameof(IBackendAccount.LinkFederation) })
        {
            Faults.FailNext(step, "500", "InternalServerError");
            panel.ConnectToPlatform();
            UntilOpen<UIAlertPopup>();
            Run(0.5);
            Tap("Confirm");
            Run(0.5);
        }
        panel.ConnectToPlatform();
        Run(1);
        Again(FirstDay.AddHours(1));
        Play();
        Panel().DisconnectFromPlatform();
        Run(0.5);

        Again(FirstDay.AddHours(2));
        UntilOpen<UILoginPopup>();
        Faults.FailNext(nameof(IBackendAccount.SignInWithFederation), "500", "InternalServerError");
        Tap("Platform");
        UntilOpen<UIAlertPopup>();
        Run(0.5);
        Tap("Confirm");
        UntilOpen<UILoginPopup>();
        Run(0.5);
        Tap("Platform");
        Play();
        PlatformSettings.Active.DeleteBackEndAccount(App.Instance.Quit, null);
        Until(static () => Application.IsQuitting);

        Again(FirstDay.AddHours(3));
        UntilOpen<UILoginPopup>();
        Listen();
        Assert.NotEmpty(TakeErrors());
        _told.AddRange(Lines.Select(static l => l.ToString()));
        Assert.True(_told.Count > 500);
        Assert.DoesNotContain(_told, static t => LongNumber.IsMatch(t) || t.Contains("EARLYBIRD", StringComparison.Ordinal) || t.Contains("WRONG-CODE", StringComparison.Ordinal));
    }

    private static PlatformDecorator Panel()
    {
        SettingHub.I.UI.OpenAccountPopup();
        Run(0.5);
        return World.Find<PlatformDecorator>()!;
    }

    private static void Redeem(string code)
    {
        var popup = World.Find<UICouponPopup>() ?? SettingHub.I.UI.OpenCouponPopup();
        Run(0.5);
        popup.OnCouponNumberInputUpdated(code);
        popup.SubmitCouponNumber();
        Run(1);
    }

    private void Again(DateTimeOffset at)
    {
        Listen();
        Restart(at);
    }

    /// <summary>Collects what analytics have received. Called before the program ends, because the services lose it then.</summary>
    private void Listen()
    {
        foreach (var events in new[] { Services.Analytics.Events, Services.Attribution.Events })
            _told.AddRange(events.SelectMany(static e => e.Parameters.Select(p => $"{e.Name} {p.Name} {p.Value}")).Append($"user {events.UserId}"));
    }
}
