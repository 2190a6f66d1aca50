namespace Corvane.EngineTools.GameEventSystem;

/// <summary>
/// Subscriptions that last until <see cref="End"/> is called. Meant for objects that aren't components, and for components that don't
/// listen exactly as long as they are enabled.
/// </summary>
public sealed class PingSubscriptions(IPingReceiver owner)
{
    private readonly List<IEventSubscription> _all = [];
    private int _endCount;

    public void Listen<TMessage>(MessageAction<TMessage> action, long order = 0)
    {
        // The bus still sends the current message to subscriptions that end during its broadcast.
        int before = _endCount;
        _all.Add(PingSystem.Listen<TMessage>(owner, message => before == _endCount && action(message), order: order));
    }

    public void End()
    {
        _endCount++;
        foreach (var subscription in _all) subscription.UnSubscribe();
        _all.Clear();
    }
}
