namespace Corvane.EngineTools.GameEventSystem;

public static class PingReceivers
{
    /// <summary>
    /// How components hear messages. It ends by itself: what is heard from OnEnable on when the component is hidden, what is
    /// heard from OnCreate on when it is destroyed.
    /// </summary>
    public static void Listen<TMessage>(this IPingReceiver receiver, MessageAction<TMessage> action, long order = 0)
    {
        if (receiver is not Component component) throw new ArgumentException($"{receiver} is no component: it holds {nameof(PingSubscriptions)} and ends them itself");
        var heard = new PingSubscriptions(receiver);
        heard.Listen(action, order);
        component.AtEnd(heard.End);
    }
}
