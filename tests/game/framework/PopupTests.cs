/*
 * Checks the alerts that follow server errors, and the popups that ask or tell the player
 * something. The error tests hand made-up replies to the settings and compare the popup's texts
 * with the localised ones. The popup tests count confirmations and cancellations in two fields,
 * and Ask opens a question and waits until it can be used. They close popups by button, Escape and
 * dispose request, because each way has different effects.
 */
using Services;
using Tests;

namespace Game.Tests.UI;

public sealed class PopupTests : WorldTest, IPingSender
{
    /// <summary>
    /// xUnit creates a new instance for each case, so both counters start at 0.
    /// </summary>
    private int _confirmed, _cancelled;

    /// <summary>
    /// The wanted texts are looked up through Localization too, so it has to be loaded before any
    /// test runs.
    /// </summary>
    public PopupTests() => Localization.InitializeByAutoLoadedAssets(null, true);

    /// <summary>Status, error code, and the field whose texts the player has to read.</summary>
    public static TheoryData<string, string, string> Failures => new()
    {
        { "400", "BadRequestException", "c400BadRequestException" },
        { "400", "InvalidParameterValue", "c400InvalidParameterValue" },
        { "400", "PreconditionFailed", "c400PreconditionFailed" },
        { "400", "TransactionDataError", "c400TransactionDataError" },
        { "400", "UndefinedParameterException", "c400UndefinedParameterException" },
        { "400", "TransactionSizeError", "c400TransactionSizeError" },
        { "400", "BadParameterException", "c400BadParameterException" },
        { "400", "ValidationException", "c400ValidationException" },
        { "400", "NotFoundException", "c400NotFoundException" },
        { "400", "ConditionalCheckFailedException", "c400ConditionalCheckFailedException" },
        { "400", "accessTokenError", "c400AccessTokenError" },
        { "400", "InitializeFail", "c400InitializeFail" },
        { "401", "BadUnauthorizedException", "c401BadUnauthorizedException" },
        { "403", "Forbidden", "c403Forbidden" },
        { "403", "ForbiddenError", "c403ForbiddenError" },
        { "403", "ForbiddenException", "c403ForbiddenException" },
        { "403", "AnythingElse", "c403ForbiddenByConsole" },
        { "404", "NotFoundException", "c404NotFoundException" },
        { "404", "ResourceNotFoundException", "c404ResourceNotFoundException" },
        { "404", "AnythingElse", "c000Unknown" },
        { "405", "MethodNotAllowedParameterException", "c405MethodNotAllowedParameterException" },
        { "408", "ECONNABORTED|Timeout", "c408EconnAbortedTimeout" },
        { "409", "DuplicatedParameterException", "c409DuplicatedParameterException" },
        { "410", "GoneResourceException", "c410GoneResourceException" },
        { "412", "PreconditionFailed", "c412PreconditionFailed" },
        { "413", "ServerErrorException", "c413ServerErrorException" },
        { "428", "Precondition Required", "c428PreconditionRequired" },
        { "429", "ProvisionThroughputExceededException", "c429ProvisionThroughputExceededException" },
        { "429", "ProvisionThroughputUpdatingException", "c429ProvisionThroughputUpdatingException" },
        { "429", "Too Many Request", "c429TooManyRequest" },
        { "500", "ServerErrorException", "c500ServerErrorException" },
        { "500", "InternalServerError", "c500InternalServerError" },
        { "500", "ParseException", "c000Unknown" },
        { "502", "BadGateway", "c502BadGateway" },
        { "503", "ETIMEDOUT", "c503ETimeOut" },
        { "503", "Service Temporarily Unavailable", "c503ServiceTemporarilyUnavailable" },
        { "999", "ParseException", "c000ParseException" },
        { "999", "AnythingElse", "c000Unknown" },
    };

    /// <summary>
    /// The last value of a case serves twice: as the name of the field in the settings and, with a
    /// capital, as the key of the message. The codes "AnythingElse" check the fallbacks, which for
    /// 403 differ from those for 404 and 999.
    /// </summary>
    [Theory]
    [MemberData(nameof(Failures))]
    public void Each_failure_opens_its_alert(string status, string code, string entry)
    {
        var settings = SettingHub.Essential.ServerError;
        settings.OpenAlert(new BackendReturnObject { StatusCode = status, ErrorCode = code }, null);
        // Opening the alert must log exactly one error, and that error has to name the code.
        Assert.Contains($"errorCode = {code}", Assert.Single(TakeErrors()).Message);
        Run();
        // Turns "c400BadRequestException" into "ServerError.C400BadRequestException".
        string key = $"ServerError.{char.ToUpperInvariant(entry[0])}{entry[1..]}";
        // The field is found by its name at run time and has to be public. Renaming it breaks the
        // test only when it runs, not when it is compiled.
        var wanted = (ServerErrorMessage)typeof(ServerErrorSettings).GetField(entry)!.GetValue(settings)!;
        // The title ends with the status and the message with the error code.
        Assert.Equal($"{Localization.Get(wanted.titleKey)} ({status})", Shown("Title"));
        Assert.Equal($"{Localization.Get(key)} ({code})", Shown("Message"));
        Assert.Equal(wanted.showContactButton, World.Find<UIAlertPopup>()!.Registry.ShowContactButton);
        // There is no contact address yet.
        Assert.Null(World.Find("Contact"));
    }

    /// <summary>
    /// The first four cases are marked by their restriction. The last two have none, so they must
    /// be recognised by the rest of the reply.
    /// </summary>
    [Theory]
    [InlineData(BackendRestriction.Maintenance, "500", "", "", "OnMaintenance")]
    [InlineData(BackendRestriction.TooManyRequests, "429", "Too Many Request", "", "OnTooManyRequest")]
    [InlineData(BackendRestriction.TooManyRequestsByLocal, "429", "Too Many Request", "", "OnTooManyRequestByLocal")]
    [InlineData(BackendRestriction.DeviceBlock, "403", "", "", "OnDeviceBlock")]
    [InlineData(BackendRestriction.None, "403", "403100", "blocked user", "OnUserBlock")]
    [InlineData(BackendRestriction.None, "401", "BadUnauthorizedException", "bad customId", "OnMissingCustomId")]
    public void After_some_failures_the_alert_ends_the_game(BackendRestriction restriction, string status, string code, string message, string entry)
    {
        // The code goes into both ErrorCode and Code, so the test doesn't show which of them is
        // read.
        var reply = new BackendReturnObject { Restriction = restriction, StatusCode = status, ErrorCode = code, Code = code, Message = message };
        Assert.True(ServerErrorSettings.HandleCriticalError(reply));
        Run(0.5);
        Assert.Equal($"{Localization.Get("ServerError." + entry)} ({code})", Shown("Message"));
        // The game must end only through the button: handling the error just opens the alert.
        World.Find<UIAlertPopup>()!.OnConfirmButtonClick();
        Assert.True(Application.IsQuitting);
        // An empty reply and an ordinary 404 aren't critical, so the method returns false for
        // them.
        Assert.False(ServerErrorSettings.HandleCriticalError(new BackendReturnObject()));
        Assert.False(ServerErrorSettings.HandleCriticalError(new BackendReturnObject { StatusCode = "404" }));
    }

    /// <summary>
    /// The server answers three coupon problems with the same status and code, and only its Korean
    /// text tells them apart: already used by this player, all used up, or a wrong number. The last
    /// two begin with the same word, so that word alone can't decide. With another error code the
    /// text doesn't count, and a 502 gets its general message.
    /// </summary>
    [Theory]
    [InlineData("404", "NotFoundException", "이미 사용하신 쿠폰", "UsedCouponError")]
    [InlineData("404", "NotFoundException", "전부 사용된 쿠폰", "ExpiredCouponError")]
    [InlineData("404", "NotFoundException", "전부 틀린 번호", "InvalidCouponError")]
    [InlineData("404", "Other", "이미 사용하신 쿠폰", "InvalidCouponError")]
    [InlineData("502", "BadGateway", "", "C502BadGateway")]
    public void Coupons_have_answers_of_their_own(string status, string code, string message, string entry) =>
        Assert.Equal("ServerError." + entry, SettingHub.Essential.ServerError
            .GetCouponErrorHandler(new BackendReturnObject { StatusCode = status, ErrorCode = code, Message = message }).messageKey);

    [Fact]
    public void Only_its_button_closes_an_alert_that_must_be_read()
    {
        SettingHub.Essential.OpenAlertPopup("", "Read this", () => _confirmed++, false, false);
        Run(0.5);
        var alert = World.Find<UIAlertPopup>()!;
        // An empty title leaves no title object to be found.
        Assert.Null(World.Find("Title"));
        // Escape returns true although the alert stays open, as the check a second later shows.
        Assert.True(alert.Escape());
        // A request to dispose of all popups must not remove the alert either.
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Popup));
        Run(1);
        Assert.True(alert.Exists);
        alert.OnConfirmButtonClick();
        // The second click comes before the alert has gone, and it must not confirm again.
        alert.OnConfirmButtonClick();
        Run(1);
        Assert.Equal((false, 1), (alert.Exists, _confirmed));
    }

    [Fact]
    public void A_question_stops_game_time_until_it_is_answered_or_gone()
    {
        var popup = Ask("Sure?");
        // Game time stands still while the question is live, yet the popup itself goes on, since
        // Ask has already run half a second.
        Assert.Equal((0, true), (Clock.TimeScale, UIConfirmPopup.IsLive));
        popup.Escape();
        // Time has to go on as soon as the question is answered, before the popup has disappeared.
        Assert.Equal(1, Clock.TimeScale);
        Run(1);
        // Escape counts as a cancellation, so _cancelled is 1 from here on.
        Assert.Equal((false, false, 0, 1), (popup.Exists, UIConfirmPopup.IsLive, _confirmed, _cancelled));

        Ask("Sure?");
        // Being disposed of is no answer: time goes on, but neither callback is called and
        // _cancelled stays at 1.
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Popup));
        Run();
        Assert.Equal((1, false, 1), (Clock.TimeScale, UIConfirmPopup.IsLive, _cancelled));

        // The game isn't loaded here, so the question handles the back key itself.
        Ask("Sure?");
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "Escape" });
        Run();
        // The key cancels the third question, which raises the count to 2.
        Assert.Equal((0, 2), (_confirmed, _cancelled));
    }

    [Fact]
    public void A_question_without_title_is_lower_and_a_suffix_follows_its_text()
    {
        // The first popup stays open while the next ones are asked. That works because Ask returns
        // the last one found.
        var titled = (RectShape)Ask("Sure?").Owner.Find("Window")!.Transform;
        var bare = Ask("").Owner.Find("Window")!;
        // Without a title the window is 110 lower, and the top of the message lies 60 below that
        // of the window.
        Assert.Equal(titled.Height - 110, ((RectShape)bare.Transform).Height);
        Assert.Equal(-60, ((RectShape)bare.Find("Message")!.Transform).UpperRightOffset.Y);
        // The suffix is added after a space. With null, as in the next check, the text stays as it
        // is.
        Assert.Equal("All of it? Really?", bare.Find("Message")!.Get<Label>()!.Text);
        Assert.Equal("All of it?", Ask("", null).Owner.Find("Window/Message")!.Get<Label>()!.Text);
    }

    /// <summary>
    /// The paper is 1500 high in the upright windows, and 1862.4, which is 97% of 1920, in the wide
    /// one. The last size is upright again, so the test also shows that the growth is undone.
    /// </summary>
    [Fact]
    public void A_popup_is_as_large_as_the_window_lets_it_be_also_when_that_changes()
    {
        var popup = Content.Read("""<Include part="ScreenRoot"><Object name="Window" size="1000 1500"/></Include>""", "Popup").Copy();
        var paper = (RectShape)popup.Find("Window")!.Transform;
        foreach (var (width, height, shown) in new[] { (540, 1200, 1500f), (1600, 900, 1920 * 0.97f), (540, 960, 1500f) })
        {
            Application.ScreenSize = new Vector2(width, height);
            // The scaler follows the height in a wide window and the width in an upright one, and
            // this has to be set again with each size.
            popup.Get<CanvasScaler>()!.Match = width > height ? 1 : 0;
            Run();
            Assert.Equal(shown, paper.WorldRect.Height, 0.1f);
        }
    }

    /// <summary>
    /// Searches only below the alert's window, and fails with a null reference if no alert is open
    /// or no label has this name.
    /// </summary>
    private static string Shown(string name) => World.Find<UIAlertPopup>()!.Owner.Find("Window")!.AllBelow<Label>().Find(l => l.Name == name)!.Text;

    /// <summary>
    /// The callbacks only count, so the tests can tell an answer from a popup that just went away.
    /// </summary>
    private UIConfirmPopup Ask(string title, string? suffix = "Really?")
    {
        SettingHub.Essential.OpenConfirmPopup(title, "All of it?", suffix, () => _confirmed++, () => _cancelled++, false);
        Run(0.5);
        return World.FindAll<UIConfirmPopup>()[^1];
    }
}
