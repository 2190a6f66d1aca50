namespace Corvane.EngineTools.GameEventSystem;

public static class PingReceivers
{
    /// <summary>
    /// Subscribes a component to a message. The subscription ends by itself: when the component is disabled if it began in OnEnable, and
    /// when the component is destroyed if it began in OnCreate.
    /// </summary>
    public static void Listen<TMessage>(this IPingReceiver receiver, MessageAction<TMessage> action, long order = 0)
    {
        if (receiver is not Component component) throw new ArgumentException($"{receiver} is no component: it holds {nameof(PingSubscriptions)} and ends them itself");
        var heard = new PingSubscriptions(receiver);
        heard.Listen(action, order);
        component.AtEnd(heard.End);
    }
}
