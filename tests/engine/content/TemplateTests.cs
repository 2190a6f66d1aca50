/*
 * Checks templates, which are trees of objects and components read from XML, and the copies made
 * from them. Get returns the template itself, which stays out of the world; Copy makes a living
 * object whose references within the tree lead to its own parts, while assets and other templates
 * are shared. Further tests cover parts, which Include puts into a tree with parameters, and the
 * messages for mistakes in trees and event wires. The constructor writes House.xml and Home.xml
 * before each test.
 */
using System.Numerics;

namespace Engine.Tests.Contents;

public class TemplateTests : ContentFolderTest
{
    /// <summary>
    /// Paths such as Yard/Back start at the root, and the name House leads to the root itself. In a
    /// wire, the path before the colon chooses the object; without one, the Door is sought on the
    /// object that has the event.
    /// </summary>
    private const string House = """
        <Object name="Ignored">
          <Door sign="Front" twin="Yard/Back" guards="Dog Yard" land="Home" onOpen="Door.Knock(3); Yard/Back:Door.Hear('a, b')" onMoved="Door.Angle; Door.Hear">
            <prices land="Home" value="2"/>
          </Door>
          <Object name="Dog" position="1 2 0" active="false"/>
          <Object name="Yard">
            <Object name="Back" mirrored="true"><Door twin="House"/></Object>
          </Object>
        </Object>
        """;

    public TemplateTests()
    {
        // These two files are part of each later Content.Check as well. They must stay without
        // mistakes, because several tests compare the complete list of faults.
        Write("House.xml", House);
        Write("Home.xml", "<Land/>");
    }

    [Fact]
    public void Copies_lead_to_their_own_objects_and_share_the_rest()
    {
        var template = Content.Get<Door>("House");
        // One reset, and sign is still "Front" in the copy below, because authored values come
        // after the reset.
        Assert.Equal(1, template.Resets);
        Assert.Empty(World.Roots);

        var copy = template.Copy();
        var back = copy.Owner.Find("Yard/Back")!.Get<Door>()!;
        // The file's name wins over name="Ignored" at the root.
        Assert.Equal("House", copy.Name);
        Assert.Equal("Front", copy.sign);
        Assert.Same(back, copy.twin);
        Assert.Same(copy, back.twin);
        Assert.Equal([copy.Owner.Find("Dog")!, copy.Owner.Find("Yard")!], copy.guards);
        Assert.Same(template.land, copy.land);
        Assert.Same(template.land, copy.prices[0].land);
        Assert.True(back.Transform.IsMirrored);
        Assert.Equal(new Vector3(1, 2, 0), copy.guards[0].Transform.Position);
        Assert.False(copy.guards[0].ActiveSelf);
        Assert.Equal(LifeStage.Enabled, copy.LifeStage);
        Assert.Equal(LifeStage.Made, template.LifeStage);

        copy.OnOpen.Invoke();
        copy.OnMoved.Invoke(1.5f);
        // onOpen has called Knock(3). onMoved has passed 1.5 on twice: as a number to the property
        // Angle, and as the text "1.5" to Hear.
        Assert.Equal((3, 1.5f, "1.5"), (copy.Knocks, copy.Angle, copy.Heard));
        Assert.Equal("a, b", back.Heard);
        // The wires of the copy must not reach into the template it was made from.
        Assert.Equal((0, ""), (template.Knocks, template.twin!.Heard));

        // An object in the scene can be copied, too, with its current values.
        copy.sign = "Painted";
        // The parent is inactive, so the copy is created but not enabled, unlike the first one.
        var second = copy.Copy(new SceneObject("Hidden") { ActiveSelf = false });
        Assert.Equal(("Painted", LifeStage.Created), (second.sign, second.LifeStage));
        Assert.Same(second, second.twin!.twin);
    }

    [Fact]
    public void Copies_of_interface_objects_keep_place_scale_and_mirroring()
    {
        Write("Bar.xml", """
            <Object size="100 50">
              <Object name="Life" size="40 8" offset="5 6" scale="3 2" mirrored="true"/>
            </Object>
            """);
        // The copy of a copy shows whether values survive being taken from a living object.
        // Mirroring is kept apart from the scale, which stays positive, and the missing third
        // number of "3 2" becomes 1.
        var life = Content.Get<SceneObject>("Bar").Copy().Copy().Find("Life")!.Transform;
        Assert.Equal((new Vector3(3, 2, 1), true), (life.Scale, life.IsMirrored));
        Assert.Equal(new Vector2(5, 6), ((RectShape)life).Offset);
    }

    [Fact]
    public void Parts_are_included_with_their_parameters()
    {
        // $(sign=Closed) falls back to "Closed" if the Include gives no sign. $(onOpen) has no
        // fallback and then simply wires nothing.
        Write("parts/Gate.xml", """
            <Object size="100 50">
              <Door sign="$(sign=Closed)" onOpen="$(onOpen)"/>
              <Object name="Lock"/>
            </Object>
            """);
        Write("Castle.xml", """
            <Object size="1080 1920">
              <Door/>
              <Include part="Gate" name="West" sign="Open" offset="5 0" onOpen="Castle:Door.Knock(2)"/>
              <Include part="Gate" name="East"><Object name="Moat"/><Door land="Home"/></Include>
            </Object>
            """);
        var castle = Content.Get<SceneObject>("Castle").Copy();
        var (west, east) = (castle.Find("West")!, castle.Find("East")!);
        west.Get<Door>()!.OnOpen.Invoke();
        east.Get<Door>()!.OnOpen.Invoke();
        // Both gates were opened, but only West has a wire, so the castle's door has 2 knocks.
        Assert.Equal(2, castle.Get<Door>()!.Knocks);
        Assert.Equal(("Open", "Closed"), (west.Get<Door>()!.sign, east.Get<Door>()!.sign));
        // What stands inside the Include is added after the part's own children.
        Assert.Equal(["Lock", "Moat"], east.Children.Select(c => c.Name));
        // The Door inside the Include doesn't become a second one. It adds its land to the Door of
        // the part, which keeps the sign "Closed".
        Assert.Equal("Home", Assert.Single(east.AllBelow<Door>()).land!.Id);
        Assert.Equal((new Vector2(100, 50), new Vector2(5, 0)), (((RectShape)west.Transform).Size, ((RectShape)west.Transform).Offset));
    }

    [Fact]
    public void Templates_and_assets_that_lead_to_each_other_are_one_object_each()
    {
        // Two circles at once: East and West name each other, and East leads by way of Gateland
        // back to East. Reading must hand out objects that are still unfinished, or it would never
        // end.
        Write("East.xml", "<Object><Door twin=\"West\" land=\"Gateland\"/></Object>");
        Write("West.xml", "<Object><Door twin=\"East\"/></Object>");
        Write("Gateland.xml", "<Land template=\"East\"/>");
        var east = Content.Get<Door>("East");
        Assert.Same(east, east.twin!.twin);
        Assert.Same(east.Owner, east.land!.template);
        Assert.Same(east.land, Content.Get<Land>("Gateland"));
        // West lies outside the copied tree, so the copy's twin is the template West and not a new
        // door.
        Assert.Same(Content.Get<Door>("West"), east.Copy().twin);
    }

    [Fact]
    public void Each_copy_has_records_and_resets_of_its_own()
    {
        Write("Cell.xml", """
            <Object>
              <Door><hinge strength="5"/><bolts length="1" door="Inner"/><bolts length="2"/></Door>
              <Object name="Inner"><Door sign=""/></Object>
            </Object>
            """);
        var template = Content.Get<Door>("Cell");
        // During these copies, the copying code is compiled, which must not change the result.
        for (int i = 0; i < 50 || !AuthoredType.Of(typeof(Door)).IsCompiled; i++)
        {
            var copy = template.Copy();
            var inner = copy.Owner.Find("Inner")!.Get<Door>()!;
            copy.hinge.Turns++;
            // The count would rise above 1 if copies shared a hinge with each other or with the
            // template.
            Assert.Equal((5, 1), (copy.hinge.strength, copy.hinge.Turns));
            Assert.Equal(("Reset", ""), (copy.sign, inner.sign));
            // The first bolt leads to the Inner of this very copy; the second names no door, so
            // hasDoor stays false.
            Assert.Equal([(1, inner, true), (2, null, false)], copy.bolts.Select(b => (b.length, b.door, b.hasDoor)));
            Assert.Equal(1, copy.Resets);
        }
        Assert.Equal(0, template.hinge.Turns);
    }

    [Fact]
    public void A_short_form_puts_on_what_stands_behind_it()
    {
        Write("Gate.xml", "<Object><Door lockedBy=\"Iron\"/></Object>");
        Write("Shop.xml", "<Object>\n<Door lockedBy=\"Glass\" times=\"2\"/></Object>");
        Assert.Equal("Iron", Content.Get<SceneObject>("Gate").Copy().Get<Padlock>()!.key);
        Assert.Equal("Shop.xml(2): Glass breaks", Assert.Single(Content.Check()).ToString());
    }

    [Fact]
    public void Mistakes_around_parts_name_the_file_in_which_they_stand()
    {
        // A Padlock needs a key, but the gap in the part itself is no fault: only an Include that
        // leaves it open is told, at its own line.
        Write("Gate.xml", """
            <Object>
              <Padlock key="$(key)"/>
              <Door sgin="Open" onOpen="$(onOpen)"/>
            </Object>
            """);
        Write("Torn.xml", "<Object><Door></Object>");
        Write("Wall.xml", """
            <Object>
              <Include part="Gate" key="Iron"/>
              <Include part="Gate"/>
              <Include part="Gate"><Padlock key="Own"/></Include>
              <Include part="Gate" key="Iron"
                       onOpen="Door.Opn()"/>
              <Include part="Torn"/>
              <Object active="ture"/>
              <Object position="1 2 3" size="4 5"/>
            </Object>
            """);
        Assert.Collection(Content.Check().Select(f => f.ToString()),
            f => Assert.Equal("Gate.xml(3): Door has no field named sgin. Did you mean sign?", f),
            f => Assert.StartsWith("Torn.xml(1): ", f),
            f => Assert.Equal("Wall.xml(3): Padlock needs key", f),
            f => Assert.StartsWith("Wall.xml(6): Door has no method Opn.", f),
            f => Assert.Equal("Wall.xml(8): \"ture\" is not true or false", f),
            f => Assert.Equal("Wall.xml(9): An object with a position has no size", f));
    }

    [Fact]
    public void Mistakes_in_trees_and_wires_are_told()
    {
        Write("Odd.xml", """
            <Object>
              <Dor/>
              <Door onOpen="Door.Knok(3)"
                    onMoved="Door.Knock('x')"
                    twin="Missing"/>
              <Object colour="red"/>
              <Include part="Gat"/>
              <Object><Door onOpen="Window.Close()"/></Object>
            </Object>
            """);
        // Exists only so that a name close to "Gat" can be suggested.
        Write("Gate.xml", "<Object/>");
        Assert.Collection(Content.Check().Select(f => f.ToString()),
            f => Assert.Contains("(2): Dor is no component. Did you mean Door?", f),
            f => Assert.Contains("(3): Door has no method Knok. Did you mean Knock?", f),
            f => Assert.Contains("(4): Door.Knock can't be called with", f),
            f => Assert.Contains("(5): There is no Door named Missing", f),
            f => Assert.Contains("(6): An object has no colour", f),
            f => Assert.Contains("(7): There is no part named Gat. Did you mean Gate?", f),
            f => Assert.Contains("(8): Window is no component.", f));
    }
}
