namespace Stellan;

/// <summary>A module of a larger object, which owns it for its whole life.</summary>
public abstract class AbstractModule<T>(T owner) : IPingReceiver
{
    protected T Owner => owner;

    private PingSubscriptions Subscriptions => field ??= new(this);

    public abstract void Initialize();

    /// <summary>Reverses <see cref="Initialize"/>. The base implementation ends all subscriptions.</summary>
    public virtual void Deinitialize() => Unlisten();

    protected void Unlisten() => Subscriptions.End();

    /// <summary>Subscribes to a message until the module is deinitialised.</summary>
    protected void Listen<TMessage>(MessageAction<TMessage> action, long order = 0) => Subscriptions.Listen(action, order);

    /// <summary>
    /// Calls an action at the beginning of each day: at midnight, after an absence, and once when a new player's game reads the clock for
    /// the first time.
    /// </summary>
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
