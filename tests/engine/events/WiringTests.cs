/*
 * Checks calls that are written as text in the attributes of content files and run when an event
 * is invoked. CopyDoor writes a small house with the attributes of the case, loads it and returns
 * a copy of its door; the test then invokes an event and reads what the door has noted. Wrong
 * names and arguments are already reported on the way through CopyDoor, without any event.
 */
using Engine.Tests.Contents;

namespace Engine.Tests.Events;

public class WiringTests : ContentFolderTest
{
    private Door CopyDoor(string attributes)
    {
        Write("Home.xml", "<Land/>");
        Write("Dog.xml", "<Object/>");
        // The attributes go into the file as they are, so texts within calls need single quotes.
        // The yard has a door too, which gives the calls a second target.
        Write("House.xml", $"<Object><Door {attributes}/><Object name=\"Yard\"><Door/></Object></Object>");
        // The path stays the same; only the setter runs again, after the files have been written
        // and before they are read.
        Content.Root = Content.Root;
        return Content.Get<Door>("House").Copy();
    }

    /// <summary>
    /// Calls are separated by semicolons, so the first case adds 2 and 3. Within quotes semicolons,
    /// commas and brackets are plain text.
    /// </summary>
    [Theory]
    [InlineData("Door.Knock(2); Door.Knock(3)", 5, "")]
    [InlineData("Door.Hear('a; b, (c)')", 0, "a; b, (c)")]
    [InlineData("Door.Show", 0, "shown ")]
    [InlineData("Door.Show(false)", 0, "hidden ")]
    [InlineData("Door.Creak()", 0, "creak ")]
    [InlineData("Object.ActiveSelf(false)", 0, "")]
    public void Fixed_arguments(string call, int knocks, string heard)
    {
        var door = CopyDoor($"onOpen=\"{call}\"");
        door.OnOpen.Invoke();
        Assert.Equal((knocks, heard), (door.Knocks, door.Heard));
        // Only the call on Object switches the owner off; the calls on Door must leave it active.
        Assert.Equal(!call.StartsWith("Object", StringComparison.Ordinal), door.Owner.IsActive);
    }

    /// <summary>
    /// The event passes false. Without brackets the method gets that value, empty brackets keep it
    /// away, and $value names it outright.
    /// </summary>
    [Theory]
    [InlineData("Door.Show", "hidden ")]
    [InlineData("Door.Show()", "shown ")]
    [InlineData("Door.Show($value)", "hidden ")]
    [InlineData("Door.Hear", "False")]
    public void The_events_value(string call, string heard)
    {
        var door = CopyDoor($"onTurned=\"{call}\"");
        door.OnTurned.Invoke(false);
        Assert.Equal(heard, door.Heard);
    }

    [Fact]
    public void Assets_and_objects_as_arguments()
    {
        var door = CopyDoor("onOpen=\"Door.Admit(Home)\" onMoved=\"Door.Admit(Yard, $value)\"");
        door.OnOpen.Invoke();
        Assert.Same(Content.Get<Land>("Home"), door.Visitor);
        door.OnMoved.Invoke(3.7f);
        Assert.Same(door.Owner.Find("Yard")!.Get<Door>(), door.Visitor);
        // The event's 3.7 arrives as 3: the fraction is cut off, not rounded.
        Assert.Equal(3, door.Guests);
    }

    [Fact]
    public void A_target_above_may_come_with_the_place_that_a_copy_gets()
    {
        Write("Knocker.xml", "<Object><Padlock key=\"a\" onTried=\"Door.Knock(2)\"/></Object>");
        // The padlock has no door in its own file, but that is no error yet, since a copy may be
        // placed below one.
        Assert.Empty(Content.Check());
        var knocker = Content.Get<Padlock>("Knocker");
        var door = new Door();
        knocker.Copy(new SceneObject("House", null, null, door)).OnTried.Invoke();
        Assert.Equal(2, door.Knocks);

        // Without a parent there is no door above, which shows only when the event is invoked.
        knocker.Copy().OnTried.Invoke();
        Assert.Contains("No Door on this object or above it", Assert.Single(TakeErrors()).Message);

        // With a canvas on the object, the missing door is already found by the check.
        Write("Knocker.xml", "<Object><Canvas/><Padlock key=\"a\" onTried=\"Door.Knock(2)\"/></Object>");
        Assert.EndsWith("No Door on this object or above it", Assert.Single(Content.Check()).Message);
    }

    [Fact]
    public void A_call_that_throws_or_whose_target_is_gone_holds_up_no_other()
    {
        var door = CopyDoor("onOpen=\"Yard:Door.Hear('x'); Door.Break(); Door.Knock(1)\"");
        var yard = door.Owner.Find("Yard")!;
        yard.Destroy();
        Run();
        door.OnOpen.Invoke();
        // The yard's door has heard nothing, and the knock after the broken call still counts. The
        // only error is that of Break, so a target that is gone is passed over silently.
        Assert.Equal((1, ""), (door.Knocks, yard.Components[0] is Door gone ? gone.Heard : ""));
        Assert.Contains("Broken", Assert.Single(TakeErrors()).Message);
    }

    [Fact]
    public void An_event_that_a_call_clears_finishes_its_calls()
    {
        var door = CopyDoor("onOpen=\"Object.ActiveSelf(false); Door.Knock(2)\"");
        // The first call switches the door off and so clears the event while it is running. Its
        // knock must still come, but the second Invoke finds no calls: 2 knocks, not 4.
        door.AtEnd(door.OnOpen.Clear);
        door.OnOpen.Invoke();
        door.OnOpen.Invoke();
        Assert.Equal(2, door.Knocks);
    }

    [Theory]
    [InlineData("Door.Slam()", "Door has no method Slam.")]
    [InlineData("Dor.Knock(1)", "Dor is no component. Did you mean Door?")]
    [InlineData("Yard:Window.Open()", "House/Yard has no Window.")]
    [InlineData("Nowhere:Door.Knock(1)", "There is no object Nowhere")]
    [InlineData("Door.Knock('many')", "Door.Knock can't be called with ('many')")]
    [InlineData("Door.Knock", "Door.Knock can't be called with ()")]
    [InlineData("Knock", "\"Knock\" is no call: Type.Method(arguments) expected")]
    public void Wrong_names_and_arguments(string call, string message)
    {
        CopyDoor($"onOpen=\"{call}\"");
        Assert.EndsWith("House.xml(1): " + message, Assert.Single(TakeErrors()).Message);
    }
}
