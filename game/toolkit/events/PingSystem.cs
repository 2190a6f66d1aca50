namespace Corvane.EngineTools.GameEventSystem;

public interface IPingSender : IBroadcaster;

public interface IPingReceiver : ISubscriber;

/// <summary>
/// How all game code sends messages. Components and screens hear them by their Listen, which ends by itself; all others
/// hold <see cref="PingSubscriptions"/>. What stands here for listening is what these are made of.
/// </summary>
public static class PingSystem
{
    /// <summary>Lower orders are reached first.</summary>
    public static EventSubscription<TPingData> Listen<TPingData>(IPingReceiver agent, MessageAction<TPingData> listener, long? group = null, long order = 0) =>
        EventSystem.Instance.Subscribe(agent, listener, group, order);

    public static void Unlisten<TPingData>(IPingReceiver agent, MessageAction<TPingData> listener, long? group = null) =>
        EventSystem.Instance.UnSubscribe(agent, listener, group);

    /// <summary>How many receivers took the message.</summary>
    public static int Ping<TPingData>(IPingSender? client, TPingData request, long? group = null) =>
        EventSystem.Instance.Broadcast(client, request, group);

    /// <summary>As <see cref="Ping"/>, and an error in one receiver is logged and keeps the message from no other.</summary>
    public static int PingSafely<TPingData>(IPingSender? client, TPingData request) =>
        EventSystem.Instance.Broadcast(client, request, onError: static e => Log.Exception(e, typeof(TPingData).Name));
}
