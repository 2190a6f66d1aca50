namespace Corvane.EngineTools.GameEventSystem;

/// <summary>The owner of subscriptions, compared by reference.</summary>
public interface ISubscriber;

/// <summary>The sender of a message.</summary>
public interface IBroadcaster;

/// <summary>Handles a message and returns whether the receiver accepted it.</summary>
public delegate bool MessageAction<in S>(S signal);

/// <summary>Handles a request. The response counts only if the method returns true.</summary>
public delegate bool RequestAction<in TEvent, TResponse>(TEvent signal, out TResponse response);

/// <summary>A receiver's response to a request.</summary>
public readonly struct EventResponse<TResponse>(ISubscriber subscriber, TResponse response)
{
    public readonly ISubscriber subscriber = subscriber;
    public readonly TResponse response = response;
}

public interface IEventSubscription
{
    EventKey EventKey { get; set; }

    /// <summary>List that currently contains the subscription; null for none.</summary>
    ISubscriptionList? SubscriptionList { get; set; }

    /// <summary>
    /// Group of the subscription. Setting another one moves the subscription to that group's list, after the current broadcast of its key,
    /// if there is one.
    /// </summary>
    long? Group { get; set; }

    /// <summary>
    /// Order of the subscription; lower ones come first. Setting another one moves the subscription within its list, after the current
    /// broadcast of its key, if there is one.
    /// </summary>
    long Order { get; set; }

    bool UnSubscribe();

    internal void Refile(bool byGroup);
}

/// <summary>A subscription to one key of the bus.</summary>
public abstract class EventSubscriptionBase<TEvent, TResponse>(ISubscriber subscriber, long? group, long order) : IEventSubscription
{
    private long? _group = group;
    private long _order = order;

    public ISubscriber Subscriber { get; set; } = subscriber;

    public virtual EventKey EventKey { get; set; }

    public virtual ISubscriptionList? SubscriptionList { get; set; }

    public virtual long? Group
    {
        get => _group;
        set
        {
            if (_group == value) return;
            _group = value;
            EventSystem.Instance._QueueUpdateGroup(this, value);
        }
    }

    public virtual long Order
    {
        get => _order;
        set
        {
            if (_order == value) return;
            _order = value;
            EventSystem.Instance._QueueUpdateOrder(this, value);
        }
    }

    public virtual bool UnSubscribe() => EventSystem.Instance._QueueUnSubscribe(this);

    void IEventSubscription.Refile(bool byGroup)
    {
        if (byGroup) EventSystem.Instance._QueueUpdateGroup(this, Group);
        else EventSystem.Instance._QueueUpdateOrder(this, Order);
    }
}

public sealed class EventSubscription<S>(ISubscriber subscriber, MessageAction<S> action, long? group, long order)
    : EventSubscriptionBase<S, NoResponse>(subscriber, group, order)
{
    public MessageAction<S> Action { get; } = action;
}

public sealed class EventResponsiveSubscription<TEvent, TResponse>(ISubscriber subscriber, RequestAction<TEvent, TResponse> action, long? group, long order)
    : EventSubscriptionBase<TEvent, TResponse>(subscriber, group, order)
{
    public RequestAction<TEvent, TResponse> Action { get; } = action;
}
