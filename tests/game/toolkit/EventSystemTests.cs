/*
 * Checks how messages reach their listeners by type, order and group, how agents validate a
 * request, and how the underlying list inserts and removes. The Listen helper subscribes a
 * Receiver that writes its name to _calls, and Calls returns those names and empties the list, so
 * each check sees what came since the last one. Many tests hand the receiver an action that
 * changes subscriptions or sends again in the middle of a delivery, because the rules for that
 * moment are the hard part.
 */
namespace Tests.Toolkit;

public sealed class EventSystemTests : WorldTest
{
    private readonly List<string> _calls = [];

    /// <summary>
    /// Among equal orders a newcomer takes the place of the entry that the halving search meets
    /// first, at index (count - 1) / 2. A, B and C go in at 0, D and E at 1, which gives C E D B A.
    /// Equal orders therefore promise no order of arrival.
    /// </summary>
    [Fact]
    public void Equal_orders_are_placed_by_halving_and_lower_orders_come_first()
    {
        foreach (string name in new[] { "A", "B", "C", "D", "E" }) Listen<Gold>(name);
        Assert.Equal(5, PingSystem.Ping(null, new Gold(1)));
        Assert.Equal("C E D B A", Calls());

        Listen<Gold>("first", order: -99);
        Listen<Gold>("last", order: 100);
        PingSystem.Ping(null, new Gold(1));
        Assert.Equal("first C E D B A last", Calls());
    }

    [Fact]
    public void A_type_within_its_own_delivery_is_refused_and_the_outer_one_goes_on()
    {
        // Starting at -1 tells a refused delivery, which returns 0, from one that was not tried.
        int inner = -1, other = -1;
        Listen<Gems>("gems");
        Listen<Gold>("after", order: 2);
        // The inner Gold is refused with a logged error, while Gems, being another type, goes
        // through at once. Then the outer delivery carries on with the next receiver.
        Listen<Gold>("nests", order: 1, then: () =>
        {
            inner = PingSystem.Ping(null, new Gold(2));
            other = PingSystem.Ping(null, new Gems());
        });
        Assert.Equal(2, PingSystem.Ping(null, new Gold(1)));
        Assert.Equal((0, 1), (inner, other));
        Assert.Equal("nests gems after", Calls());
        Assert.Equal("Circular broadcast will result in an overflow. Aborting.", Assert.Single(TakeErrors()).Message);
    }

    [Fact]
    public void Who_leaves_moves_or_changes_group_within_a_delivery_does_so_after_the_outermost_one()
    {
        // The actions below capture these variables before they are filled, so all three must be
        // assigned before the first Ping.
        Receiver leaves = null!, moves = null!, goes = null!;
        Listen<Gold>("starts", order: -1, then: () => PingSystem.Ping(null, new Gems()));
        // These changes happen inside the Gems delivery, which is itself inside the Gold one. They
        // wait until the Gold delivery ends, so all four Gold receivers still hear the first
        // message.
        Listen<Gems>("acts", then: () =>
        {
            PingSystem.Unlisten<Gold>(leaves, leaves.Take);
            moves.Subscription.Order = -5;
            goes.Subscription.Group = 7;
        });
        leaves = Listen<Gold>("leaves", order: 1);
        moves = Listen<Gold>("moves", order: 2);
        goes = Listen<Gold>("goes", order: 3);

        Assert.Equal(4, PingSystem.Ping(null, new Gold(1)));
        Assert.Equal("starts acts leaves moves goes", Calls());

        // Now moves, with order -5, comes before starts with -1, leaves is gone, and goes is
        // reached through group 7 alone. The action runs again here and changes nothing more.
        PingSystem.Ping(null, new Gold(1));
        Assert.Equal("moves starts acts", Calls());
        Assert.Equal(1, PingSystem.Ping(null, new Gold(1), 7));
        Assert.Equal("goes", Calls());
    }

    [Fact]
    public void Who_joins_in_front_makes_the_current_receiver_take_the_message_twice_and_who_joins_behind_takes_it()
    {
        bool hasJoined = false;
        Listen<Gold>("current", then: () =>
        {
            // Without this guard the repeated call would add two more receivers each time.
            if (hasJoined) return;
            hasJoined = true;
            // Joining takes effect at once, unlike leaving. The new entry pushes the current
            // receiver one place back, where the delivery meets it again, and front itself is
            // passed over until the next message.
            Listen<Gold>("front", order: -1);
            Listen<Gold>("behind", order: 1);
        });
        PingSystem.Ping(null, new Gold(1));
        Assert.Equal("current current behind", Calls());
    }

    [Fact]
    public void A_receiver_that_throws_reaches_the_sender_and_leaves_the_type_usable()
    {
        Receiver thrower = null!;
        thrower = Listen<Gold>("throws", then: () =>
        {
            // The request to leave is still carried out although the receiver throws right after
            // it. The second Ping returns 1, so Gold is no longer held to be in delivery either.
            PingSystem.Unlisten<Gold>(thrower, thrower.Take);
            throw new InvalidOperationException("broken");
        });
        Listen<Gold>("other", order: 1);
        Assert.Throws<InvalidOperationException>(() => PingSystem.Ping(null, new Gold(1)));
        Assert.Equal("throws", Calls());
        Assert.Equal(1, PingSystem.Ping(null, new Gold(1)));
        Assert.Equal("other", Calls());
    }

    [Fact]
    public void The_same_callback_can_listen_twice_and_leaves_once_at_a_time()
    {
        var receiver = Listen<Gold>("twice");
        PingSystem.Listen<Gold>(receiver, receiver.Take);
        Assert.Equal(2, PingSystem.Ping(null, new Gold(1)));
        // This receiver.Take is a new delegate, but delegates with the same target and method are
        // equal, so it finds the subscription. One call removes one of the two.
        PingSystem.Unlisten<Gold>(receiver, receiver.Take);
        Assert.Equal(1, PingSystem.Ping(null, new Gold(1)));

        // Together these two calls leave none, whichever of the two subscriptions was removed
        // before.
        receiver.Subscription.UnSubscribe();
        PingSystem.Unlisten<Gold>(receiver, receiver.Take);
        Assert.Equal(0, PingSystem.Ping(null, new Gold(1)));
        // A new order adds the subscription again.
        receiver.Subscription.Order = 4;
        Assert.Equal(1, PingSystem.Ping(null, new Gold(1)));
    }

    [Fact]
    public void A_component_hears_until_it_is_hidden_even_by_the_receiver_before_it()
    {
        var view = new View();
        var shown = new SceneObject("View", null, null, view);
        PingSystem.Ping(null, new Gold(1));
        // Hiding works at once, within the running delivery: the view comes later in the order and
        // misses the 10, so Sum stays 1.
        Listen<Gold>("hides", order: -1, then: () => shown.ActiveSelf = false);
        PingSystem.Ping(null, new Gold(10));
        Assert.Equal(1, view.Sum);
        shown.ActiveSelf = true;
        // The two are hides and the view, which subscribes again in OnEnable. A third would mean
        // that hiding had left the old subscription behind.
        Assert.Equal(2, EventSystem.Instance.SubscriptionCount);
    }

    [Fact]
    public void Who_ends_and_begins_anew_before_its_turn_hears_once()
    {
        var receiver = new Receiver("renewed", _calls, null);
        int heard = 0;
        var subscriptions = new PingSubscriptions(receiver);
        // The comparison turns the count into the bool that the callback has to return.
        void Begin() => subscriptions.Listen<Gold>(_ => ++heard > 0);
        Begin();
        Listen<Gold>("renews", order: -1, then: () =>
        {
            // The ended subscription must stay silent and the new one must hear the same message.
            // If both or neither did, heard would be 2 or 0.
            subscriptions.End();
            Begin();
        });
        PingSystem.Ping(null, new Gold(1));
        Assert.Equal(1, heard);
    }

    [Fact]
    public void A_message_that_shows_who_hears_it_and_hides_at_once_comes_to_an_end()
    {
        var shown = new SceneObject("Shy", null, null, new Shy());
        // Showing the object makes Shy subscribe and hide again. Its new entry lands in front of
        // this receiver, which is pushed back and called once more, and so on without end. The
        // delivery has to break off and log the message type and those involved.
        Listen<Gold>("shows", then: () => shown.ActiveSelf = true);
        PingSystem.Ping(null, new Gold(1));
        string error = Assert.Single(TakeErrors()).Message;
        Assert.Contains(typeof(Gold).FullName!, error);
        Assert.Contains("Shy (Shy)", error);
        Assert.Contains(nameof(Receiver), error);
        Assert.Equal(1, EventSystem.Instance.SubscriptionCount);
    }

    [Fact]
    public void A_plain_message_allocates_nothing()
    {
        // Clearing after each call keeps _calls from growing, which would count as an allocation.
        for (int i = 0; i < 100; i++) Listen<Gold>("quiet", then: _calls.Clear);
        // The first round gets the costs of first use out of the way before the measuring starts.
        for (int i = 0; i < 100; i++) PingSystem.Ping(null, new Gold(i));
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) PingSystem.Ping(null, new Gold(i));
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// With no agents registered the request succeeds and carries no message. Silent returns false
    /// from Validate, so its result is left out and the count is 2, not 3. The callback for failure
    /// gets the successful results as well.
    /// </summary>
    [Fact]
    public void A_validation_fails_when_one_agent_refuses()
    {
        var yes = new Agent(true, "rich enough");
        var no = new Agent(false, "too late");
        var silent = new Agent(null, "");
        string? answer = null;
        void Ask() => ValidationSystem.Validate(yes, new Gold(5),
            r => answer = "yes " + ValidationSystem.GetFirstSuccess(r).Message,
            r => answer = $"no {ValidationSystem.GetFirstFail(r).Message}, {ValidationSystem.GetFirstSuccess(r).Message}, {r.Count}");

        Ask();
        Assert.Equal("yes ", answer);
        ValidationSystem.Register<Gold>(yes, yes.Validate);
        ValidationSystem.Register<Gold>(silent, silent.Validate);
        Ask();
        Assert.Equal("yes rich enough", answer);
        ValidationSystem.Register<Gold>(no, no.Validate);
        Ask();
        Assert.Equal("no too late, rich enough, 2", answer);
        ValidationSystem.Unregister<Gold>(no, no.Validate);
        Ask();
        Assert.Equal("yes rich enough", answer);
    }

    [Fact]
    public void Its_list_keeps_order_unless_told_otherwise()
    {
        var list = new EventSubscriptionList<string>();
        list.AddRange(["a", "b", "c", "d", "e"]);
        // Taking out the whole list in one range is refused, and the items stay.
        Assert.Throws<ArgumentException>(() => list.RemoveRange(0, 5));
        Assert.Equal(["b", "c"], list.RemoveRange(1, 2));
        Assert.Equal(["a", "d", "e"], list.ToList());
        list.Insert(1, "x");
        // With ignoreSort the last item fills the gap instead of all others moving up: a x d e
        // becomes e x d.
        Assert.Equal("a", list.RemoveAt(0, ignoreSort: true));
        Assert.Equal(["e", "x", "d"], list);
        // The length is handed over as an argument, so the lambda needs to capture nothing.
        Assert.Equal("x", list.Remove("x".Length, (item, length) => item == "x" && item.Length == length));
        Assert.Null(list.Remove("missing"));
        Assert.Equal(("e", "d"), (list.First(), list.Last()));
    }

    private Receiver Listen<T>(string name, long order = 0, Action? then = null)
    {
        var receiver = new Receiver(name, _calls, then);
        // The subscription is stored once Listen has returned, so tests can later change its order
        // or group or end it.
        receiver.Subscription = PingSystem.Listen<T>(receiver, receiver.Take, order: order);
        return receiver;
    }

    private string Calls()
    {
        string calls = string.Join(' ', _calls);
        _calls.Clear();
        return calls;
    }

    private readonly record struct Gold(int Amount);

    private readonly record struct Gems;

    /// <summary>A component that hides its object as soon as it is shown.</summary>
    private sealed class Shy : Component, IPingReceiver
    {
        protected override void OnEnable()
        {
            this.Listen<Gold>(static _ => true);
            Owner.ActiveSelf = false;
        }
    }

    private sealed class Receiver(string name, List<string> calls, Action? then) : IPingReceiver
    {
        public IEventSubscription Subscription { get; set; } = null!;

        public bool Take<T>(T message)
        {
            // The name is noted before the action runs, so nested calls appear after their cause
            // and a receiver that throws is still listed.
            calls.Add(name);
            then?.Invoke();
            return true;
        }
    }

    private sealed class View : Component, IPingReceiver
    {
        public int Sum { get; private set; }

        protected override void OnEnable() => this.Listen<Gold>(message => (Sum += message.Amount) > 0);
    }

    private sealed class Agent(bool? verdict, string message) : IValidationAgent, IValidationClient
    {
        /// <summary>
        /// The return value says whether the agent has an opinion at all; the verdict itself is in
        /// the response.
        /// </summary>
        public bool Validate(Gold request, out ValidationResult response)
        {
            response = new ValidationResult(this, verdict == true, message);
            return verdict != null;
        }
    }
}
