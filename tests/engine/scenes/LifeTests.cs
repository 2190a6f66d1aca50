/*
 * Checks which lifecycle calls reach components, and in which order, when scene objects are built,
 * shown, hidden, moved and destroyed. The tests attach Recorder components, drive the world with
 * Run or by setting ActiveSelf, and compare the recorded calls with an expected list. Code that
 * must act in the middle of a callback is put into Recorder.Inside under the name of that
 * callback. Building, showing and hiding call back at once, but Destroy takes effect in the next
 * Run, so a Run stands between Destroy and the checks of its result.
 */
using Tests;

namespace Engine.Tests.Scenes;

public class LifeTests : WorldTest
{
    [Fact]
    public void Stages_come_in_order_and_parents_before_children()
    {
        // Both recorders write into one list, so the order between parent and child can be
        // compared and not just the order within one object.
        var calls = new List<string>();
        var root = SceneObject.NewDormant("Root", null, null);
        root.Place(new Recorder { Calls = calls, Tag = "root " });
        SceneObject.NewDormant("Child", root, null).Place(new Recorder { Calls = calls, Tag = "child " });
        root.Live();
        // Live goes through the whole tree once per stage: the child is created before the root is
        // enabled.
        Assert.Equal(["root created", "child created", "root enabled", "child enabled"], calls);

        calls.Clear();
        Run();
        root.Destroy();
        // Destroy leaves the object in existence until the next Run has called OnDisable and
        // OnDestroy on the tree.
        Assert.True(root.Exists);
        Run();
        Assert.Equal(
            ["root started", "child started", "root frame", "child frame", "root disabled", "child disabled", "root destroyed", "child destroyed"],
            calls);
        Assert.False(root.Exists);
        Assert.Null(World.Find("Root"));
    }

    [Fact]
    public void Hidden_objects_are_created_but_neither_enabled_nor_started_until_shown()
    {
        var hidden = new SceneObject("Parent") { ActiveSelf = false };
        var child = new SceneObject("Child", hidden);
        var recorder = child.Add(new Recorder());
        Run(0.1);
        Assert.Equal(["created"], recorder.Calls);

        hidden.ActiveSelf = true;
        Assert.Equal(["created", "enabled"], recorder.Calls);
        hidden.ActiveSelf = false;
        Run();
        Assert.Equal(["created", "enabled", "disabled"], recorder.Calls);

        hidden.ActiveSelf = true;
        Run();
        // Hiding and showing between two runs disables and enables again, but OnStart must not
        // come a second time.
        hidden.ActiveSelf = false;
        hidden.ActiveSelf = true;
        Run();
        Assert.Single(recorder.Calls, "started");
        // The two frames come from the two runs that began with the object shown; the runs while
        // it was hidden add none.
        Assert.Equal(2, recorder.Frames);
    }

    [Theory]
    [InlineData("created")]
    [InlineData("enabled")]
    [InlineData("started")]
    [InlineData("step")]
    [InlineData("frame")]
    [InlineData("late")]
    [InlineData("disabled")]
    [InlineData("destroyed")]
    public void Every_callback_may_make_hide_and_destroy_objects(string callback)
    {
        var other = new SceneObject("Other", null, null, new Recorder());
        SceneObject? made = null;
        Recorder recorder = new(), added = new();
        recorder.Inside[callback] = () =>
        {
            made = new SceneObject("Made", null, null, new Recorder());
            recorder.Owner.Add(added);
            recorder.Owner.ActiveSelf = false;
            other.Destroy();
        };
        var o = new SceneObject("Object", null, null, recorder);
        // The run is long enough to hold physics steps, without which the "step" case would not
        // get its callback and made would stay null.
        Run(0.1);
        if (o.Exists) o.Destroy();
        Run(0.1);

        Assert.NotNull(made);
        Assert.False(other.Exists);
        Assert.False(o.Exists);
        Assert.Equal("destroyed", recorder.Calls[^1]);
        // A component added in the middle of a callback, even during the destruction of its
        // object, is still taken through to its own end.
        Assert.Equal("destroyed", added.Calls[^1]);
        Assert.Equal(["created", "enabled", "started", "frame"], made.Get<Recorder>()!.Calls);
        // Object and Other are gone, which leaves Made: it was created inside the callback and
        // does not share the fate of its maker.
        Assert.Equal(1, World.ObjectCount);
    }

    [Theory]
    [InlineData("created")]
    [InlineData("enabled")]
    [InlineData("started")]
    [InlineData("frame")]
    [InlineData("disabled")]
    [InlineData("destroyed")]
    public void A_callback_that_throws_is_logged_and_stops_nothing_else(string callback)
    {
        // Recorder lists the call before it runs the action and drops the action first, so the
        // exception comes once and the list of calls stays complete.
        var recorder = new Recorder { Inside = { [callback] = () => throw new InvalidOperationException("oops") } };
        var after = new Recorder();
        var o = new SceneObject("Broken", null, null, recorder, after);
        Run(0.1);
        o.Destroy();
        Run();
        Assert.Equal(["created", "enabled", "started", "frame", "disabled", "destroyed"], after.Calls);
        // The component that threw goes on getting its later calls too, in the same order as its
        // neighbour.
        Assert.Equal(after.Calls, recorder.Calls);
        Assert.Contains("Broken", Assert.Single(TakeErrors()).Message);
    }

    [Fact]
    public void What_begins_while_shown_is_undone_at_the_hiding_and_what_begins_before_at_the_end()
    {
        // An action given to AtEnd belongs to the stage in which it was registered. From OnCreate
        // it waits for the destruction, from OnEnable it runs at the next hiding, ahead of
        // OnDisable. Recorder uses an Inside action once, so the second enabling registers nothing
        // and "undone" appears a single time. After the destruction AtEnd runs its action
        // immediately.
        var recorder = new Recorder();
        recorder.Inside["created"] = () => recorder.AtEnd(() => recorder.Calls.Add("undone for good"));
        recorder.Inside["enabled"] = () => recorder.AtEnd(() => recorder.Calls.Add("undone"));
        var o = new SceneObject("Object", null, null, recorder);
        o.ActiveSelf = false;
        o.ActiveSelf = true;
        o.Destroy();
        Run();
        recorder.AtEnd(() => recorder.Calls.Add("undone at once"));
        Assert.Equal(["created", "enabled", "undone", "disabled", "enabled", "started", "frame", "disabled", "undone for good", "destroyed", "undone at once"], recorder.Calls);
    }

    [Fact]
    public void What_is_undone_may_show_the_object_again()
    {
        var recorder = new Recorder();
        var o = new SceneObject("Object", null, null, recorder);
        int undone = 0;
        recorder.AtEnd(() =>
        {
            // This shows the object while its hiding is still under way. The hiding is completed
            // first, so the list has "disabled" before the second "enabled", and the object ends
            // up active. The inner AtEnd then counts for the new showing, which is why undone is
            // still 0 until the next hiding.
            o.ActiveSelf = true;
            recorder.AtEnd(() => undone++);
        });
        o.ActiveSelf = false;
        Assert.Equal((true, 0), (o.IsActive, undone));
        o.ActiveSelf = false;
        Assert.Equal((false, 1), (o.IsActive, undone));
        Assert.Equal(["created", "enabled", "disabled", "enabled", "disabled"], recorder.Calls);
    }

    [Fact]
    public void What_leaves_a_tree_that_ends_continues_and_what_joins_it_ends()
    {
        Recorder parent = new(), child = new(), saved = new(), late = new();
        var o = new SceneObject("Object", null, null, parent);
        _ = new SceneObject("Child", o, null, child);
        var leaving = new SceneObject("Saved", o, null, saved);
        // Leaving the tree during the parent's OnDisable is early enough to escape the
        // destruction, so Saved gets a frame in both runs.
        parent.Inside["disabled"] = () => leaving.Parent = null;
        // The opposite case: a component that joins an object already being destroyed is destroyed
        // with it.
        child.Inside["destroyed"] = () => o.Add(late);
        o.Destroy();
        Run();
        Run();
        Assert.Equal(2, saved.Frames);
        Assert.False(late.Exists);
    }

    [Fact]
    public void Destroying_one_component_leaves_its_object()
    {
        var o = new SceneObject("Object");
        var gone = o.Add(new Recorder());
        var stays = o.Add(new Recorder());
        // Hiding and showing the object from within the OnDisable of the component being destroyed
        // must not bring that component back. It has the one frame before its end, while its
        // neighbour has two.
        gone.Inside["disabled"] = () =>
        {
            o.ActiveSelf = false;
            o.ActiveSelf = true;
        };
        gone.Destroy();
        Run();
        Run();
        Assert.False(gone.Exists);
        Assert.Same(stays, o.Get<Recorder>());
        Assert.Equal(1, gone.Frames);
        Assert.Equal(2, stays.Frames);
    }

    [Fact]
    public void Detached_children_are_gone_from_the_count_at_once_and_destroyed_at_the_end_of_the_frame()
    {
        var parent = new SceneObject("Parent");
        var child = new SceneObject("Child", parent, null, new Recorder());
        // The children leave the parent's list immediately, but their callbacks wait for the Run.
        // Unlike an object given to Destroy before its first frame, the child here gets neither
        // OnStart nor OnFrame.
        parent.DestroyChildren();
        Assert.Empty(parent.Children);
        Run();
        Assert.False(child.Exists);
        Assert.Equal(["created", "enabled", "disabled", "destroyed"], child.Get<Recorder>()?.Calls ?? ((Recorder)child.Components[0]).Calls);
    }

    [Fact]
    public void Nothing_can_be_put_below_what_is_destroyed()
    {
        var gone = new SceneObject("Gone");
        gone.Destroy();
        Run();
        var o = new SceneObject("Object");
        // The refusal comes before anything is changed, so the object keeps its former place and
        // can still be found.
        Assert.Throws<InvalidOperationException>(() => o.SetParent(gone));
        Assert.Same(o, World.Find("Object"));
    }

    [Fact]
    public void What_is_destroyed_comes_back_neither_by_sorting_nor_by_moving()
    {
        SceneObject list = new("List"), other = new("Other"), row = new("Row", list);
        row.Destroy();
        Run();
        // Neither setter throws on a destroyed object; they just must not enter it into a list of
        // children again.
        row.SiblingIndex = 0;
        row.Parent = other;
        Assert.Empty(list.Children);
        Assert.Empty(other.Children);
    }

    [Fact]
    public void Moving_under_a_hidden_parent_hides_and_can_keep_the_place_in_the_world()
    {
        var hidden = new SceneObject("Hidden") { ActiveSelf = false };
        hidden.Transform.Position = new(10, 0, 0);
        hidden.Transform.Rotation = Transform.HalfTurn;
        hidden.Transform.Scale = new(2, 2, 2);
        var o = new SceneObject("Object", null, null, new Recorder());
        o.Transform.Position = new(4, 6, 0);

        o.SetParent(hidden, keepsWorldPlace: true);
        Assert.Equal("disabled", o.Get<Recorder>()!.Calls[^1]);
        Assert.Equal(new(4, 6, 0), o.Transform.WorldPosition);
        // The local place undoes the parent's transform: 4 - 10 = -6, the half turn makes it 6,
        // and the scale of 2 makes it 3.
        Assert.Equal(3, o.Transform.Position.X, 4);
        // A parent cannot go below its own child, as that would close the tree into a ring.
        Assert.Throws<InvalidOperationException>(() => hidden.SetParent(o));
    }
}
