namespace Stellan;

/// <summary>A part of something larger, owned by it for its whole life.</summary>
public abstract class AbstractModule<T>(T owner) : IPingReceiver
{
    protected T Owner => owner;

    private PingSubscriptions Subscriptions => field ??= new(this);

    public abstract void Initialize();

    /// <summary>Undoes what <see cref="Initialize"/> did. The base hears nothing any more.</summary>
    public virtual void Deinitialize() => Unlisten();

    protected void Unlisten() => Subscriptions.End();

    /// <summary>Hears a message until the module is deinitialised.</summary>
    protected void Listen<TMessage>(MessageAction<TMessage> action, long order = 0) => Subscriptions.Listen(action, order);

    /// <summary>Acts whenever a day begins: at midnight, after an absence, and once when a new player's game looks at the clock for the first time.</summary>
    protected void ListenToDays(Action onDay)
    {
        Listen<TimerRefreshEvent>(e => e.DayChangeAmount < 0 && Tell());
        Listen<TimerDayChangedEvent>(_ => Tell());

        bool Tell()
        {
            onDay();
            return true;
        }
    }
}
