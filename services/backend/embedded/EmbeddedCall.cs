/*
 * Runs one backend operation on the worker and delivers its reply, either by blocking in SendNow
 * or through the answer queue. The worker side only reports a changed account state in the
 * Outcome; Receive applies it to ShownAccount when the reply is delivered, so the game sees both
 * together.
 */
namespace Services;

/// <summary>A call to the backend in the same process. Faults are looked up when it is sent.</summary>
internal sealed class EmbeddedCall(EmbeddedBackend backend, string operation, Func<BackendReturnObject> work) : BackendCall
{
    /// <summary>A reply and, if the operation has changed it, the account's new state.</summary>
    private readonly record struct Outcome(BackendReturnObject Reply, AccountState? Account);

    public override BackendReturnObject SendNow()
    {
        // The returned delay is ignored, so a blocking call isn't held up by it.
        backend.Faults.TakeDelay(operation);
        return Receive(Start().GetAwaiter().GetResult());
    }

    public override void Send(Action<BackendReturnObject>? onReply = null) => Send(onReply, inOrder: false);
    public override void Enqueue(Action<BackendReturnObject>? onReply = null) => Send(onReply, inOrder: true);

    private void Send(Action<BackendReturnObject>? onReply, bool inOrder)
    {
        double delay = backend.Faults.TakeDelay(operation);
        // Work starts at once; the delay is handed to the queue with the answer.
        var task = Start();
        backend.Answers.Add(task, () =>
        {
            var reply = Receive(task.GetAwaiter().GetResult());
            onReply?.Invoke(reply);
        }, delay, inOrder);
    }

    /// <summary>
    /// A fault's answer replaces the work, which then never runs and changes nothing.
    /// </summary>
    private Task<Outcome> Start() => backend.Faults.TakeAnswer(operation) is { } failure
        ? Task.FromResult(new Outcome(failure, null))
        : backend.Worker.Run(CarryOut);

    private Outcome CarryOut()
    {
        var before = backend.Session.State;
        var reply = backend.CarryOut(work);
        return new Outcome(reply, backend.Session.State == before ? null : backend.Session.State);
    }

    private BackendReturnObject Receive(Outcome outcome)
    {
        if (outcome.Account != null)
            backend.ShownAccount = outcome.Account;
        backend.Answers.Log(operation, outcome.Reply);
        return outcome.Reply;
    }
}
