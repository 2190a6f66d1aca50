/*
 * Checks when observable values and collections tell their listeners of a change. Handlers append
 * words to _events or raise a counter, and the tests compare the whole record, so a missing, extra
 * or misplaced call shows. Starting values are set before the handlers are added and leave no
 * trace. xUnit creates a new instance for each test, which is why _events starts empty.
 */
using Corvane.EngineTools.GamePropertySystem;

namespace Tests.Toolkit;

public sealed class ObservableValueTests
{
    private string _events = "";

    [Fact]
    public void A_reactive_value_tells_before_and_after_a_real_change()
    {
        var level = new ReactiveIntProperty { Value = 5 };
        // The old value is still in place when this runs, hence before5 and then after6. Writing
        // an equal value is silent, while ForcedValue tells even of 6 replacing 6.
        level.BeforeChangeEvent += () => _events += $"before{level.Value} ";
        level.AfterChangeEvent += () => _events += $"after{level.Value} ";
        level.OnChangedEvent += () => _events += "changed ";
        level.Value = 5;
        level.Value = 6;
        level.ForcedValue = 6;
        Assert.Equal("before5 after6 changed before6 after6 changed ", _events);
    }

    [Fact]
    public void What_counts_as_equal_depends_on_the_kind()
    {
        // Floats are compared with a tolerance: a difference of about 0.0000005 is no change, one
        // of 0.00001 is.
        Assert.Equal(0, Changes(new ReactiveFloatProperty(), 1f, 1.0000005f));
        Assert.Equal(1, Changes(new ReactiveFloatProperty(), 1f, 1.00001f));
        Assert.Equal(0, Changes(new ReactiveStringProperty(), null, ""));
        // The two objects are not equal by Equals, which is not overridden, but share a hash code,
        // and that is enough to count as the same.
        Assert.Equal(0, Changes(new ReactiveClassProperty<SameHash>(), new SameHash(), new SameHash()));
        Assert.Equal(1, Changes(new ReactiveClassProperty<SameHash>(), new SameHash(), null));
        // Plain adds no comparison of its own, and so writing 3 over 3 counts as a change.
        Assert.Equal(1, Changes(new Plain(), 3, 3));

        static int Changes<T>(AbstractReactiveProperty<T> property, T first, T second)
        {
            // The first value is set before the handler is added, so the counter sees the second
            // write alone.
            property.Value = first;
            int changes = 0;
            property.OnChangedEvent += () => changes++;
            property.Value = second;
            return changes;
        }
    }

    [Fact]
    public void A_reactive_list_tells_of_vain_changes_and_can_be_closed()
    {
        var list = new ReactiveCollection<string> { "a" };
        Watch(list);
        // Of the three calls from here on, the failed Remove, the rewrite of a and the write of c,
        // two are announced.
        Assert.False(list.Remove("b"));
        list[0] = "a";
        list[0] = "c";
        Assert.Equal("before after changed before after changed ", _events);
        // The flag guards the reactive Add. The cast below reaches the plain list's Add, which
        // adds d without that check and without events.
        list.IsReadOnly = true;
        Assert.Throws<NotSupportedException>(() => list.Add("d"));
        ((List<string>)list).Add("d");
        Assert.Equal(["c", "d"], list);
        Assert.Equal("before after changed before after changed ", _events);
    }

    [Fact]
    public void A_failed_change_of_a_reactive_map_is_announced_only()
    {
        var map = new ReactiveDictionary<string, int> { ["a"] = 1 };
        map.BeforeChangeEvent += () => _events += "before ";
        map.OnChangedEvent += () => _events += "changed ";
        map["a"] = 1;
        Assert.Throws<ArgumentException>(() => map.Add("a", 2));
        Assert.False(map.TryAdd("a", 2));
        // Two announcements stand against one completed change, so a handler must not count on
        // OnChangedEvent following each BeforeChangeEvent.
        Assert.Equal("before before changed ", _events);
    }

    [Fact]
    public void A_bounded_number_passes_its_bounds_before_it_counts()
    {
        var property = new GameIntProperty { Value = 3 };
        property.SubscribeValueExpiration(old => _events += $"-{old} ");
        property.SubscribeValueUpdate(now => _events += $"+{now} ");
        property.SubscribeChange(() => _events += "! ");
        // Raising the minimum above the value moves the value along: 3 expires, 10 arrives, and
        // then the change is told.
        property.ValueMin = 10;
        property.ValueMax = 5;
        // 7 does not appear in the record. After the 10 there is one more step, to 5, the maximum.
        property.Value = 7;
        property.UseValueMin = false;
        // The second argument forces the calls although the value is 5 already.
        property.SetValue(5, true);
        Assert.Equal("-3 +10 ! -10 +5 ! -5 +5 ! ", _events);
        property.UnsubscribeAll();
        // The value is still set, to 1 and below the old minimum, which is switched off by now.
        property.Value = 1;
        Assert.Equal((1, "-3 +10 ! -10 +5 ! -5 +5 ! "), (property.Value, _events));
    }

    [Fact]
    public void Empty_texts_and_infinite_numbers_always_count_as_changed()
    {
        int changes = 0;
        var text = new GameStringProperty { Value = "" };
        text.SubscribeChange(() => changes++);
        // Writing an empty text over an empty text is told, but a over a is not, so three writes
        // make two changes.
        text.Value = "";
        text.Value = "a";
        text.Value = "a";
        Assert.Equal(2, changes);
        var number = new GameDoubleProperty { Value = double.PositiveInfinity };
        number.SubscribeChange(() => changes++);
        number.Value = double.PositiveInfinity;
        Assert.Equal(3, changes);
    }

    [Fact]
    public void Property_collections_tell_of_their_writes()
    {
        int changes = 0;
        var map = new PropertyDictionary<string, int>([KeyValuePair.Create("a", 1)]);
        map.OnCollectionChanged += () => changes++;
        map["a"] = 1;
        Assert.False(map.Remove("b"));
        Assert.True(map.Remove("a"));
        var list = new PropertyList<int>([1, 2, 3]);
        list.OnCollectionChanged += () => changes++;
        // RemoveAll returns how many items went. The first call finds none, the second takes out 2
        // and 3.
        Assert.Equal((0, 2), (list.RemoveAll(static n => n > 3), list.RemoveAll(static n => n > 1)));
        // The three events fit the write to a, its removal and the RemoveAll that found something.
        Assert.Equal(3, changes);
    }

    private void Watch(ReactiveCollection<string> list)
    {
        list.BeforeChangeEvent += () => _events += "before ";
        list.AfterChangeEvent += () => _events += "after ";
        list.OnChangedEvent += () => _events += "changed ";
    }

    /// <summary>
    /// Overrides the hash code alone, so that comparing by hash and comparing by Equals give
    /// different answers.
    /// </summary>
    private sealed class SameHash
    {
        public override int GetHashCode() => 1;
    }

    private sealed class Plain : AbstractReactiveProperty<int>;
}
