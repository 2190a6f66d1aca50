namespace Corvane.EngineTools.GameEventSystem;

[Flags]
public enum EventLogLevel
{
    None = 0,
    NoSubscriptions = 1,
    Info = 2,
}

/// <summary>
/// The bus that connects the parts of the game. A message reaches all subscriptions with its key in ascending order; among equal orders,
/// later subscriptions usually come first. While a key is being broadcast, it can't be broadcast again, and subscriptions are only removed
/// or moved after the outermost broadcast has ended. If a subscription is added in front of the current one, the current one gets the
/// message twice. The bus may be used on the main thread only.
/// </summary>
public sealed class EventSystem
{
    /// <summary>
    /// Highest number of subscriptions that can be added during a broadcast. A higher number means that a receiver subscribes again with
    /// each message.
    /// </summary>
    private const int MostJoining = 10_000;

    private readonly Dictionary<EventKey, ISubscriptionList> _subscriptions = [];
    private readonly EventSubscriptionList<EventKey> _broadcastingKeys = new();
    private readonly EventSubscriptionList<IEventSubscription> _queuedGroupUpdates = new();
    private readonly EventSubscriptionList<IEventSubscription> _queuedOrderUpdates = new();
    private readonly EventSubscriptionList<IEventSubscription> _queuedUnSubscribes = new();
    private bool _hasQueuedUpdate;
    private bool _logsInfo;
    private bool _logsNoSubscriptions;

    static EventSystem() => World.Resetting += static () => Instance = new EventSystem();

    public static EventSystem Instance { get; private set; } = new();

    /// <summary>Whether broadcasts reach the subscriptions.</summary>
    public bool Active { get; set; } = true;

    public EventLogLevel LogLevel
    {
        get => (_logsNoSubscriptions ? EventLogLevel.NoSubscriptions : 0) | (_logsInfo ? EventLogLevel.Info : 0);
        set => (_logsNoSubscriptions, _logsInfo) = ((value & EventLogLevel.NoSubscriptions) != 0, (value & EventLogLevel.Info) != 0);
    }

    /// <summary>Number of all subscriptions. If it keeps rising, some of them are never removed.</summary>
    public int SubscriptionCount => _subscriptions.Values.Sum(static l => l.Count);

    public EventSubscription<TEvent> Subscribe<TEvent>(ISubscriber subscriber, MessageAction<TEvent> action, long? group = null, long order = 0)
    {
        var subscription = new EventSubscription<TEvent>(subscriber, action, group, order);
        _QueueUpdateOrder(subscription, order);
        return subscription;
    }

    public EventResponsiveSubscription<TEvent, TResponse> Subscribe<TEvent, TResponse>(
        ISubscriber subscriber, RequestAction<TEvent, TResponse> action, long? group = null, long order = 0)
    {
        var subscription = new EventResponsiveSubscription<TEvent, TResponse>(subscriber, action, group, order);
        _QueueUpdateOrder(subscription, order);
        return subscription;
    }

    /// <summary>Returns true if the subscription was found and removed at once, false if there was none or it is removed later.</summary>
    public bool UnSubscribe<TEvent>(ISubscriber subscriber, MessageAction<TEvent> action, long? group = null)
    {
        if (ListOf<TEvent, NoResponse>(group) is not EventSubscriptionList<EventSubscription<TEvent>> list) return false;
        for (int i = 0; i < list.Count; i++)
            if (ReferenceEquals(list[i].Subscriber, subscriber) && list[i].Action == action) return _QueueUnSubscribe(list[i]);
        return false;
    }

    /// <summary>Returns true if the subscription was found and removed at once, false if there was none or it is removed later.</summary>
    public bool UnSubscribe<TEvent, TResponse>(ISubscriber subscriber, RequestAction<TEvent, TResponse> action, long? group = null)
    {
        if (ListOf<TEvent, TResponse>(group) is not EventSubscriptionList<EventResponsiveSubscription<TEvent, TResponse>> list) return false;
        for (int i = 0; i < list.Count; i++)
            if (ReferenceEquals(list[i].Subscriber, subscriber) && list[i].Action == action) return _QueueUnSubscribe(list[i]);
        return false;
    }

    /// <summary>
    /// Sends a message and returns the number of receivers that accepted it. If a receiver throws, the exception reaches the caller, and
    /// the bus stays usable.
    /// </summary>
    /// <param name="broadcaster">Sender of the message.</param>
    /// <param name="signal">The message itself.</param>
    /// <param name="group">Group whose receivers get the message; null for receivers without a group.</param>
    /// <param name="onError">If given, handles exceptions of receivers, and the other receivers still get the message.</param>
    public int Broadcast<TEvent>(IBroadcaster? broadcaster, TEvent signal, long? group = null, Action<Exception>? onError = null)
    {
        if (!PreBroadcast<TEvent, NoResponse>(group, out var key, out var found)) return 0;
        var list = (EventSubscriptionList<EventSubscription<TEvent>>)found!;
        int count = 0, most = list.Count + MostJoining;
        try
        {
            for (int i = 0; i < list.Count; i++)
            {
                if (i == most)
                {
                    Log.Error($"Signaler::{typeof(TEvent).FullName} finds no end: {list[i - 1].Subscriber} hears it anew each time {list[i].Subscriber} takes it. Aborting.");
                    break;
                }
                if (_logsInfo) Log.Info($"Signaler::Broadcasting message signal {typeof(TEvent).FullName}: {i + 1} of {list.Count}");
                var subscription = list[i];
                try
                {
                    if (!subscription.Action(signal)) continue;
                }
                catch (Exception e) when (onError != null)
                {
                    onError(e);
                    continue;
                }
                if (_logsInfo) Log.Info($"Signaler::Message signal {typeof(TEvent).FullName} {i + 1} of {list.Count} received by {subscription.Subscriber}");
                count++;
            }
        }
        finally
        {
            PostBroadcast(key);
        }
        return count;
    }

    /// <summary>Sends a request and returns the number of responses. The list is null if the request wasn't broadcast.</summary>
    public int Broadcast<TEvent, TResponse>(IBroadcaster? broadcaster, out List<EventResponse<TResponse>>? responses, TEvent signal, long? group = null)
    {
        responses = null;
        if (!PreBroadcast<TEvent, TResponse>(group, out var key, out var found)) return 0;
        var list = (EventSubscriptionList<EventResponsiveSubscription<TEvent, TResponse>>)found!;
        responses = [];
        try
        {
            for (int i = 0; i < list.Count; i++)
            {
                if (_logsInfo) Log.Info($"Signaler::Broadcasting request signal {typeof(TEvent).FullName}: {i + 1} of {list.Count}");
                var subscription = list[i];
                if (!subscription.Action(signal, out var response)) continue;
                if (_logsInfo) Log.Info($"Signaler::Request signal {typeof(TEvent).FullName} received by {subscription.Subscriber}");
                responses.Add(new EventResponse<TResponse>(subscription.Subscriber, response));
            }
        }
        finally
        {
            PostBroadcast(key);
        }
        return responses.Count;
    }

    public void Purge()
    {
        foreach (var list in _subscriptions.Values) list.Clear();
        _subscriptions.Clear();
    }

    /// <summary>Returns true if the subscription was removed now, false if it is removed after the broadcast.</summary>
    internal bool _QueueUnSubscribe(IEventSubscription subscription)
    {
        if (Defer(subscription, _queuedUnSubscribes)) return false;
        subscription.SubscriptionList?.Remove(subscription);
        subscription.SubscriptionList = null;
        return true;
    }

    internal bool _QueueUpdateGroup<TEvent, TResponse>(EventSubscriptionBase<TEvent, TResponse> subscription, long? newGroup)
    {
        if (Defer(subscription, _queuedGroupUpdates)) return false;
        _QueueUnSubscribe(subscription);
        AddSubscription(subscription, newGroup);
        return true;
    }

    internal bool _QueueUpdateOrder<TEvent, TResponse>(EventSubscriptionBase<TEvent, TResponse> subscription, long newOrder)
    {
        if (Defer(subscription, _queuedOrderUpdates)) return false;
        _QueueUnSubscribe(subscription);
        AddSubscription(subscription, subscription.Group);
        return true;
    }

    private ISubscriptionList? ListOf<TEvent, TResponse>(long? group) =>
        _subscriptions.GetValueOrDefault(new EventKey(typeof(TEvent), typeof(TResponse), group));

    private bool Defer(IEventSubscription subscription, EventSubscriptionList<IEventSubscription> queue)
    {
        if (_broadcastingKeys.Count == 0 || !_broadcastingKeys.Contains(subscription.EventKey)) return false;
        queue.Add(subscription);
        _hasQueuedUpdate = true;
        return true;
    }

    private void AddSubscription<TEvent, TResponse>(EventSubscriptionBase<TEvent, TResponse> subscription, long? group)
    {
        subscription.EventKey = new EventKey(typeof(TEvent), typeof(TResponse), group);
        if (!_subscriptions.TryGetValue(subscription.EventKey, out var list))
        {
            list = subscription is EventSubscription<TEvent>
                ? new EventSubscriptionList<EventSubscription<TEvent>>()
                : new EventSubscriptionList<EventResponsiveSubscription<TEvent, TResponse>>();
            _subscriptions.Add(subscription.EventKey, list);
        }
        list.Insert(PlaceOf(list, subscription.Order), subscription);
        subscription.SubscriptionList = list;
    }

    /// <summary>
    /// Returns the index for a new subscription. It is in front of the first equal order that the binary search finds, so equal orders
    /// don't stay in the order of subscribing.
    /// </summary>
    private static int PlaceOf(ISubscriptionList list, long order)
    {
        int low = 0, high = list.Count - 1;
        while (low <= high)
        {
            int middle = low + (high - low) / 2;
            long other = ((IEventSubscription)list[middle]!).Order;
            if (order == other) return middle;
            if (order < other) high = middle - 1;
            else low = middle + 1;
        }
        return low;
    }

    private bool PreBroadcast<TEvent, TResponse>(long? group, out EventKey key, out ISubscriptionList? list)
    {
        key = new EventKey(typeof(TEvent), typeof(TResponse), group);
        list = null;
        if (!Active) return false;
        if (_broadcastingKeys.Count > 0 && _broadcastingKeys.Contains(key))
        {
            Log.Warning($"Signaler::{typeof(TEvent).FullName} was sent while one was on its way: nobody hears it");
            Log.Error("Circular broadcast will result in an overflow. Aborting.");
            return false;
        }
        if (_logsInfo) Log.Info($"Signaler::Broadcast signal {key}");
        if (_subscriptions.TryGetValue(key, out list))
        {
            _broadcastingKeys.Add(key);
            return true;
        }
        if (_logsNoSubscriptions) Log.Warning($"Signaler::No subscriptions for {key}!");
        return false;
    }

    private void PostBroadcast(EventKey key)
    {
        _broadcastingKeys.Remove(key);
        if (_broadcastingKeys.Count == 0 && _hasQueuedUpdate) ProcessQueuedUpdates();
    }

    private void ProcessQueuedUpdates()
    {
        for (int i = 0; i < _queuedUnSubscribes.Count; i++) _QueueUnSubscribe(_queuedUnSubscribes[i]);
        _queuedUnSubscribes.Clear();
        for (int i = 0; i < _queuedGroupUpdates.Count; i++) _queuedGroupUpdates[i].Refile(true);
        _queuedGroupUpdates.Clear();
        for (int i = 0; i < _queuedOrderUpdates.Count; i++) _queuedOrderUpdates[i].Refile(false);
        _queuedOrderUpdates.Clear();
        _hasQueuedUpdate = false;
    }
}
