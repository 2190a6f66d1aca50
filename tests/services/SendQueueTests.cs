/*
 * Tests when answers of the backend reach their callbacks. A call is made with `Send`, `Enqueue`
 * or `SendNow`: the first two answer only during a poll, and the last returns its answer at once.
 * Faults set on the server make the next call of a named method slow or failing, which lets a test
 * tell the two kinds of waiting apart. Callbacks write to `_answers`, whose order is what the
 * tests compare.
 */
namespace Services.Tests;

public sealed class SendQueueTests : IDisposable
{
    private readonly TestServer _server = new();
    private readonly List<string> _answers = [];

    public void Dispose() => _server.Dispose();

    [Fact]
    public void An_operation_fails_or_waits_once_when_told_to()
    {
        _server.Services.Faults.FailNext(nameof(IBackendServer.GetServerTime), "503", "ETIMEDOUT", "no answer", restriction: BackendRestriction.Maintenance);
        // Both faults hit the same call: it waits 2 seconds and then fails. At 1.9 seconds nothing
        // has come, and at 2.1 the error has.
        _server.Services.Faults.SlowNext(nameof(IBackendServer.GetServerTime), 2);

        _server.Backend.Server.GetServerTime().Send(reply => _answers.Add(reply.ErrorCode));
        _server.Poll(1.9);
        Assert.Empty(_answers);
        _server.Poll(0.2);
        Assert.Equal(["ETIMEDOUT"], _answers);

        _server.Services.Faults.AnswerNext(nameof(IBackendServer.GetServerStatus), new { serverStatus = 2 });
        Assert.Equal("2", _server.Ask(_server.Backend.Server.GetServerStatus()).GetText("serverStatus"));
        // The prepared answer serves one call, so the second gets the server's own.
        Assert.Equal("0", _server.Ask(_server.Backend.Server.GetServerStatus()).GetText("serverStatus"));

        _server.Services.Faults.SlowNext(nameof(IBackendServer.GetServerTime), 1000);
        // `SendNow` doesn't wait for the delay of 1000 seconds, nor does it move the clock, which
        // still stands at the 2.1 seconds polled above.
        Assert.StartsWith("2026-05-20T12:00:02", _server.Backend.Server.GetServerTime().SendNow().GetText("utcTime"));
    }

    [Fact]
    public void On_the_systems_clock_a_poll_delivers_what_is_ready()
    {
        // No `SteppedFrom` is given, so the polls below pass 0 seconds and the work is done in
        // real time. Hence the test polls repeatedly, for at most 30 seconds.
        using var services = new EmbeddedServices(new EmbeddedServicesOptions { DataFolder = _server.Folder, ContentFolder = TestServer.ShippedContent });
        services.Backend.SendQueue.Start(log: false, _server.Thrown.Add);
        services.Backend.Initialize().Send(reply => _answers.Add(reply.StatusCode));
        Assert.Empty(_answers);
        Assert.True(SpinWait.SpinUntil(() => { services.Backend.SendQueue.Poll(0); return _answers.Count > 0; }, TimeSpan.FromSeconds(30)));
        Assert.Equal(["204"], _answers);
    }

    [Fact]
    public void Queued_answers_keep_their_order_and_others_pass_them()
    {
        _server.Services.Faults.SlowNext(nameof(IBackendServer.GetServerTime), 1);
        _server.Backend.Server.GetServerTime().Enqueue(_ => _answers.Add("slow"));
        // This call is ready at once but was enqueued behind the slow one, so it has to wait for
        // it. The call made with `Send` passes both.
        _server.Backend.Server.GetServerStatus().Enqueue(_ => _answers.Add("queued"));
        _server.Backend.Server.GetServerStatus().Send(_ => _answers.Add("sent"));

        _server.Poll(0.5);
        Assert.Equal(["sent"], _answers);
        _server.Poll(0.5);
        Assert.Equal(["sent", "slow", "queued"], _answers);
    }

    [Fact]
    public void A_callback_may_throw_and_ask_again_without_harm_to_the_others()
    {
        _server.Backend.Server.GetServerStatus().Send(_ => throw new InvalidOperationException("from the game"));
        // The inner call is made while a poll is running. Its answer waits for the next poll, so a
        // callback that keeps asking can't hold a single poll forever.
        _server.Backend.Server.GetServerStatus().Send(_ => _server.Backend.Server.GetServerStatus().Send(_ => _answers.Add("second")));

        _server.Poll();
        Assert.Equal("from the game", Assert.Single(_server.Thrown).Message);
        Assert.Empty(_answers);
        _server.Poll();
        Assert.Equal(["second"], _answers);
    }

    [Fact]
    public void A_pause_holds_answers_back_and_a_stop_drops_them_but_not_the_writes()
    {
        _server.SignIn();
        _server.Backend.SendQueue.Pause();
        _server.Tables.Insert("UserData", new BackendParam().Add("id", "a")).Enqueue(_ => _answers.Add("a"));
        _server.Poll();
        Assert.Empty(_answers);
        _server.Backend.SendQueue.Resume();
        _server.Poll();
        Assert.Equal(["a"], _answers);

        _server.Tables.Insert("UserData", new BackendParam().Add("id", "b")).Enqueue(_ => _answers.Add("b"));
        // Stopping discards the callback, but the row has been written. It is counted with
        // `SendNow`, because a stopped queue delivers no answers.
        _server.Backend.SendQueue.Stop();
        _server.Poll();
        Assert.Equal(["a"], _answers);
        Assert.Equal(2, _server.Tables.Query("UserData").SendNow().Rows.Count);
    }
}
