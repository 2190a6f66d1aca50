namespace Services;

/// <summary>One request to the backend. Nothing happens until it is sent, in one of three ways, once.</summary>
public abstract class BackendCall
{
    /// <summary>Sends and waits. Needs no poll; use it only where the game may stand still for a moment.</summary>
    public abstract BackendReturnObject SendNow();

    /// <summary>Sends and returns at once. The answer comes in a later poll, on the polling thread.</summary>
    public abstract void Send(Action<BackendReturnObject>? onReply = null);

    /// <summary>As <see cref="Send"/>, through the send queue: answers come in the order of the calls and wait while the queue is paused.</summary>
    public abstract void Enqueue(Action<BackendReturnObject>? onReply = null);
}
