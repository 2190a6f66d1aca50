namespace Services;

/// <summary>A request to the backend. It does nothing until it is sent, once, in one of three ways.</summary>
public abstract class BackendCall
{
    /// <summary>Sends the request and waits for the reply, without a poll. Use it only where the game may block.</summary>
    public abstract BackendReturnObject SendNow();

    /// <summary>Sends the request and returns at once. The callback runs in a later poll, on the polling thread.</summary>
    public abstract void Send(Action<BackendReturnObject>? onReply = null);

    /// <summary>
    /// Sends the request through the send queue and returns at once. Unlike those of <see cref="Send"/>, replies arrive in the order of the
    /// calls.
    /// </summary>
    public abstract void Enqueue(Action<BackendReturnObject>? onReply = null);
}
