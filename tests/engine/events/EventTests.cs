/*
 * Checks how bindable events treat their listeners: in the order of adding, unharmed by changes
 * during a call, and each shielded from the exceptions of the others.
 */
using Tests;

namespace Engine.Tests.Events;

public class EventTests : WorldTest
{
    [Fact]
    public void Listeners_run_in_order_and_changes_count_from_the_next_call_on()
    {
        var happened = new BindableEvent<int>();
        var heard = new List<string>();
        Action<int> second = n => heard.Add($"second {n}");
        happened.Add(n =>
        {
            heard.Add($"first {n}");
            // The second listener is removed while the event is running, yet still hears 1, and
            // only misses 2.
            happened.Remove(second);
        });
        happened.Add(second);

        happened.Invoke(1);
        happened.Invoke(2);
        Assert.Equal(["first 1", "second 1", "first 2"], heard);
        Assert.True(happened.HasListeners);
    }

    [Fact]
    public void One_that_throws_is_logged_and_holds_up_no_other()
    {
        var happened = new BindableEvent();
        int calls = 0;
        happened.Add(() => throw new InvalidOperationException("Broken"));
        // Added after the one that throws, so it counts only if the event goes on.
        happened.Add(() => calls++);
        happened.Invoke();
        Assert.Equal(1, calls);
        Assert.Contains("Broken", Assert.Single(TakeErrors()).Message);
    }
}
