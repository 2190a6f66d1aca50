/*
 * Runs the account calls of an embedded server end to end: guest, token and platform sign-in,
 * deletion, sessions, logging and nicknames. A test queues a call on the account, sends it with
 * Ask and compares status codes. InDate serves as the identity of an account: equal values mean
 * that a sign-in led back to the same one. Tests that need a platform account get a token through
 * PlatformToken, and some open a second TestServer on the same folder to play a later start or
 * another session.
 */
namespace Services.Tests;

public sealed class AccountTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance of the class for each test case, so no account or row carries over
    /// from one case to the next.
    /// </summary>
    private readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_guest_comes_back_to_the_same_account_by_token_and_by_guest_sign_in()
    {
        // Nothing has signed in yet, so there is no token to use and the call must leave the
        // account signed out.
        Assert.Equal("400", _server.Ask(_server.Account.SignInWithStoredToken()).StatusCode);
        Assert.False(_server.Account.IsSignedIn);
        _server.SignIn();
        string inDate = _server.Account.InDate;
        _server.Ask(_server.Account.UpdateNickname("Wren"));
        // The next server opens the same folder, so this one closes its services first.
        _server.Services.Dispose();

        using var later = new TestServer(_server.Folder);
        Assert.True(later.Ask(later.Account.SignInWithStoredToken()).IsSuccess);
        Assert.Equal((inDate, "Wren"), (later.Account.InDate, later.Account.Nickname));
        later.Ask(later.Account.SignOut());
        // Signing out ends the session, so the table refuses the query, but the stored token must
        // still lead back to the same account.
        Assert.Equal("401", later.Ask(later.Tables.Query("UserData")).StatusCode);
        Assert.True(later.Ask(later.Account.SignInWithStoredToken()).IsSuccess);
        Assert.Equal(inDate, later.Account.InDate);
    }

    [Fact]
    public void A_deleted_account_answers_gone_until_its_grace_ends_and_then_a_missing_customId()
    {
        _server.SignIn();
        string inDate = _server.Account.InDate;
        // This row belongs to the account that is about to be deleted. The last assertion needs it
        // to show that the new account doesn't inherit it.
        _server.Ask(_server.Tables.Insert("UserData", new BackendParam().Add("id", "a")));
        _server.Ask(_server.Account.Withdraw(graceHours: 2));
        Assert.False(_server.Account.IsSignedIn);

        // The device still signs in with its old guest id, which belongs to an account in its
        // grace period.
        var gone = _server.SignIn();
        Assert.Equal(("410", "GoneResourceException"), (gone.StatusCode, gone.ErrorCode));
        Assert.Contains("Gone user", gone.Message);

        // Poll takes seconds, so this moves the clock by exactly the two hours of grace.
        _server.Poll(2 * 3600);
        var missing = _server.SignIn();
        Assert.Equal(("401", "BadUnauthorizedException"), (missing.StatusCode, missing.ErrorCode));
        Assert.Contains("customId", missing.Message);

        // As long as the device keeps the guest id of the removed account, signing in fails with
        // 401. Only after it is forgotten does signing in create a new account.
        _server.Account.DeleteGuestInfo();
        Assert.True(_server.SignIn().IsSuccess);
        Assert.NotEqual(inDate, _server.Account.InDate);
        Assert.Empty(_server.Ask(_server.Tables.Query("UserData")).Rows);
    }

    /// <summary>A full disk is noticed only when everything is written, at the end.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_account_that_could_not_be_deleted_or_left_stays_signed_in(bool isDeleted)
    {
        _server.SignIn();
        // The trigger below lets the deletion itself succeed but breaks the commit: it inserts a 1
        // that refers to no row of known, and a deferred foreign key is checked only when the
        // transaction ends. The tables and the trigger are temporary, so they exist only on this
        // connection.
        string inDate = _server.Account.InDate;
        ((EmbeddedBackend)_server.Backend).Data.Execute("""
            create temp table known (id primary key);
            create temp table wrong (id references known (id) deferrable initially deferred);
            create temp trigger fail after delete on device begin insert into wrong values (1); end
            """);
        Assert.False(_server.Ask(isDeleted ? _server.Account.Withdraw(graceHours: 2) : _server.Account.SignOut()).IsSuccess);
        Assert.Equal(inDate, _server.Account.InDate);
        // A write must still be accepted, which shows that the session survived on the server's
        // side and not just in the account's fields.
        Assert.True(_server.Ask(_server.Tables.Insert("UserData", new BackendParam().Add("id", "a"))).IsSuccess);
    }

    [Fact]
    public void A_platform_account_is_linked_once_and_then_signs_in_to_the_guests_account()
    {
        _server.SignIn();
        string guest = _server.Account.InDate;
        string token = PlatformToken(out string code);
        // PlatformToken has already exchanged this code, and a code is good for one exchange only.
        Assert.Equal("401", _server.Ask(_server.Account.ExchangePlatformCode(code)).StatusCode);

        Assert.Equal("204", _server.Ask(_server.Account.CheckFederation(token, FederationType.GamesServices)).StatusCode);
        Assert.True(_server.Ask(_server.Account.LinkFederation(token, FederationType.GamesServices)).IsSuccess);
        // The answer is still 204 after linking, because the platform account belongs to the very
        // account that asks. Once another guest asks, further down, it becomes 200, and linking
        // becomes 409.
        Assert.Equal("204", _server.Ask(_server.Account.CheckFederation(token, FederationType.GamesServices)).StatusCode);

        _server.ForgetGuest();
        _server.SignIn();
        Assert.NotEqual(guest, _server.Account.InDate);
        Assert.Equal("200", _server.Ask(_server.Account.CheckFederation(token, FederationType.GamesServices)).StatusCode);
        Assert.Equal("409", _server.Ask(_server.Account.LinkFederation(token, FederationType.GamesServices)).StatusCode);
        _server.Ask(_server.Account.SignInWithFederation(PlatformToken(out _), FederationType.GamesServices));
        Assert.Equal(guest, _server.Account.InDate);
        Assert.Equal("401", _server.Ask(_server.Account.SignInWithFederation("made up", FederationType.GamesServices)).StatusCode);
    }

    /// <summary>The device no longer knows how its player has signed in. Each way to sign in must lead to his game.</summary>
    [Fact]
    public void A_guests_game_is_behind_every_door_until_it_is_deleted()
    {
        _server.SignIn();
        string guest = _server.Account.InDate;
        // LinkFederation isn't called in this test. The first platform sign-in must nevertheless
        // lead to the guest's account and not to an empty new one.
        Assert.Equal(guest, SignInByPlatform());
        Assert.Equal(guest, SignInByToken());

        // A second account on the same device, as it exists after another linked account has signed in there.
        _server.ForgetGuest();
        _server.SignIn();
        string second = _server.Account.InDate;
        Assert.Equal(guest, SignInByPlatform());
        // The platform sign-in just before led to the first account, yet the stored token must
        // still belong to the second.
        Assert.Equal(second, SignInByToken());

        SignInByPlatform();
        // With no grace the account is gone at once. The platform sign-in before it chose the
        // first account, so the second must survive and still be reached by token.
        _server.Ask(_server.Account.Withdraw(graceHours: 0));
        _server.Account.DeleteGuestInfo();
        Assert.Equal(second, SignInByToken());
        _server.Ask(_server.Account.Withdraw(graceHours: 0));
        _server.Account.DeleteGuestInfo();
        Assert.True(_server.SignIn().IsSuccess);
        Assert.DoesNotContain(_server.Account.InDate, (string[])[guest, second]);

        string SignInByPlatform()
        {
            Assert.True(_server.Ask(_server.Account.SignInWithFederation(PlatformToken(out _), FederationType.GamesServices)).IsSuccess);
            return _server.Account.InDate;
        }

        string SignInByToken()
        {
            Assert.True(_server.Ask(_server.Account.SignInWithStoredToken()).IsSuccess);
            return _server.Account.InDate;
        }
    }

    [Fact]
    public void A_second_session_stops_the_first_from_writing()
    {
        _server.SignIn();
        int raised = 0;
        _server.Account.SignedInElsewhere += () => raised++;
        // The second session is already closed when the first one writes. Having signed in is
        // enough to end the first.
        using (var second = new TestServer(_server.Folder))
            second.Ask(second.Account.SignInWithStoredToken());

        for (int i = 0; i < 3; i++)
            Assert.Equal("401", _server.Ask(_server.Tables.Insert("UserData", new BackendParam().Add("id", "old"))).StatusCode);
        // Three writes were refused, but the event must be raised just once, so that the player
        // isn't told again for each call.
        Assert.Equal(1, raised);
    }

    [Fact]
    public void Nothing_secret_is_logged()
    {
        _server.SignIn();
        string token = PlatformToken(out string code);
        _server.Ask(_server.Account.SignInWithFederation(token, FederationType.GamesServices));
        _server.Ask(_server.Account.SignInWithFederation("wrong-" + token, FederationType.GamesServices));
        // The exception's message is the token itself. The log must show the fault with the name
        // of this method, which the lambda's stack frame carries, but must leave the message out.
        _server.Ask(((EmbeddedBackend)_server.Backend).Call(() => throw new InvalidOperationException(token)));
        _server.Poll();

        string log = string.Join('\n', _server.Log);
        Assert.Contains("bad platform token", log);
        // An unexpected fault is still logged.
        Assert.Contains(nameof(Nothing_secret_is_logged), log);
        Assert.All([token, code, _server.Account.GuestId], secret => Assert.DoesNotContain(secret, log));
    }

    /// <summary>
    /// A nickname may not be empty, begin with a space or contain a semicolon, a tab or the pair
    /// &lt;&gt;. U+202E, which reverses the direction of text, and U+3164, which looks blank, are
    /// refused as well. A single &lt; is allowed. This test creates no Pebble, so the 409 relies on
    /// the name being taken in the server's own data.
    /// </summary>
    [Theory]
    [InlineData("", "400")]
    [InlineData(" Wren", "400")]
    [InlineData("Wr;en", "400")]
    [InlineData("Wr\ten", "400")]
    [InlineData("Wr<>en", "400")]
    [InlineData("Wr\u202Een", "400")]
    [InlineData("\u3164\u3164", "400")]
    [InlineData("Wren <3", "204")]
    [InlineData("Pebble", "409")]
    [InlineData("Wren", "204")]
    public void A_nickname_is_well_formed_and_nobody_elses(string nickname, string status)
    {
        _server.SignIn();
        Assert.Equal(status, _server.Ask(_server.Account.UpdateNickname(nickname)).StatusCode);
    }

    /// <summary>
    /// The callback runs during Poll, so the code can be read only afterwards. It is returned
    /// already used, because the token was obtained with it.
    /// </summary>
    private string PlatformToken(out string code)
    {
        _server.Services.PlatformSignIn.SignIn(isSignedIn => Assert.True(isSignedIn));
        _server.Poll();
        code = _server.Services.PlatformSignIn.ServerAuthCode;
        return _server.Ask(_server.Account.ExchangePlatformCode(code)).GetText("access_token");
    }
}
