namespace Corvane.EngineTools.GameEventSystem;

/// <summary>How all that are no components hear messages, and components whose listening is shorter or longer than they are shown: until they end it.</summary>
public sealed class PingSubscriptions(IPingReceiver owner)
{
    private readonly List<IEventSubscription> _all = [];

    public void Listen<TMessage>(MessageAction<TMessage> action, long order = 0) =>
        // The bus still hands a message that is on its way to one who leaves meanwhile.
        _all.Add(PingSystem.Listen<TMessage>(owner, message => _all.Count > 0 && action(message), order: order));

    public void End()
    {
        foreach (var subscription in _all) subscription.UnSubscribe();
        _all.Clear();
    }
}
