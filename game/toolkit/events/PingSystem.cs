namespace Corvane.EngineTools.GameEventSystem;

public interface IPingSender : IBroadcaster;

public interface IPingReceiver : ISubscriber;

/// <summary>
/// Sends messages between the parts of the game. Components and screens subscribe with their Listen methods, which end by themselves; all
/// other objects hold <see cref="PingSubscriptions"/>. Both are built on the methods for listening in this class.
/// </summary>
public static class PingSystem
{
    /// <summary>Subscribes to a message. Subscriptions with a lower order receive it first.</summary>
    public static EventSubscription<TPingData> Listen<TPingData>(IPingReceiver agent, MessageAction<TPingData> listener, long? group = null, long order = 0) =>
        EventSystem.Instance.Subscribe(agent, listener, group, order);

    public static void Unlisten<TPingData>(IPingReceiver agent, MessageAction<TPingData> listener, long? group = null) =>
        EventSystem.Instance.UnSubscribe(agent, listener, group);

    /// <summary>Sends a message and returns the number of receivers that accepted it.</summary>
    public static int Ping<TPingData>(IPingSender? client, TPingData request, long? group = null) =>
        EventSystem.Instance.Broadcast(client, request, group);

    /// <summary>
    /// Does the same as <see cref="Ping"/>, but logs the exceptions of receivers, so that the other receivers still get the message.
    /// </summary>
    public static int PingSafely<TPingData>(IPingSender? client, TPingData request) =>
        EventSystem.Instance.Broadcast(client, request, onError: static e => Log.Exception(e, typeof(TPingData).Name));
}
