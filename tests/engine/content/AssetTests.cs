/*
 * Checks how XML files become Land and Door objects, and which messages Content.Check gives about
 * mistakes in them. A test writes its files with the inherited Write, then asks Content for
 * objects or for faults. Content is shared static state, so what was read earlier in a test stays
 * known; where a test needs a fresh start, it assigns Content.Root to itself. Errors logged while
 * reading are collected with TakeErrors, apart from the list that Check returns.
 */
using System.Numerics;

namespace Engine.Tests.Contents;

public class AssetTests : ContentFolderTest
{
    [Fact]
    public void Fields_of_every_kind_are_read_and_circles_close()
    {
        // Every way of writing a value occurs here: attributes for single values and lists split
        // at spaces or semicolons, repeated elements for records and dictionary entries, and
        // element names such as Raid that choose the type of an Event.
        Write("lands/North.xml", """
            <Land neighbour="South" size="12" weather="Storm" names="Up Top" islands="South null Isle" place="3 4" border="1 2; 3 4">
              <prices land="South" value="1.5"/>
              <prices land="Isle" value="2"/>
              <trigger><Raid level="3" leader="Odd One"/></trigger>
              <events><Feast level="1"/><Raid leader="Two"/></events>
              <distances key="South" value="7"/>
              <distances key="Isle" value="9"/>
            </Land>
            """);
        Write("lands/South.xml", "<Land neighbour=\"North\"/>");
        Write("lands/Isle.xml", "<Land/>");

        var north = Content.Get<Land>("North");
        var south = Content.Get<Land>("South");
        Assert.Same(south, north.neighbour);
        Assert.Same(north, south.neighbour);
        Assert.True(north.hasNeighbour);
        Assert.True(north.IsLoaded);
        Assert.Equal((12, Weather.Storm, new Vector2(3, 4)), (north.size, north.weather, north.place));
        Assert.Equal(["Up", "Top"], north.names);
        // The word null in a list makes an empty entry and keeps its position, so the list has
        // three entries and not two.
        Assert.Equal<Land?>([south, null, Content.Get<Land>("Isle")], north.islands);
        Assert.Equal([new Vector2(1, 2), new Vector2(3, 4)], north.border);
        Assert.Equal([1.5f, 2f], north.prices.Select(p => p.value));
        Assert.Equal(("Odd One", 3), (Assert.IsType<Raid>(north.trigger).leader, north.trigger.level));
        Assert.Equal([typeof(Feast), typeof(Raid)], north.events.Select(e => e.GetType()));
        Assert.Equal([7, 9], north.distances.Values);
        // The folder "lands" is no part of the Id, and the result is sorted: the files were
        // written in the order North, South, Isle.
        Assert.Equal(["Isle", "North", "South"], Content.All<Land>().Select(l => l.Id));
        Assert.Null(Content.Find<Land>("West"));
    }

    [Fact]
    public void Every_mistake_is_told_with_file_line_and_the_nearest_name()
    {
        // Each mistake has a line of its own, so the number in a message proves which one was
        // found: the misspelt field is on 2, the size above its Max of 100 on 3, the unknown land
        // on 7. Moving a line here changes the expected numbers below.
        Write("Bad.xml", """
            <Land
              neigbour="Good"
              size="200"
              weather="Strom"
              template="Nothing">
              <events><Rade/></events>
              <islands>Goood</islands>
            </Land>
            """);
        Write("Good.xml", "<Land/>");
        Write("Worse.xml", "<Lnd/>");
        Write("Broken.xml", "<Land>");
        Write("elsewhere/Good.xml", "<Land/>");

        var faults = Content.Check().Select(f => f.ToString()).ToList();
        // Assert.Collection also fixes the number and order of faults: first those within files,
        // by file and line, and the name used by two files at the very end.
        Assert.Collection(faults,
            f => Assert.Contains("Bad.xml(2): Land has no field named neigbour. Did you mean neighbour?", f),
            f => Assert.Contains("Bad.xml(3): size is 200", f),
            f => Assert.Contains("Bad.xml(4): \"Strom\" is no Weather. Did you mean Storm?", f),
            f => Assert.Contains("Bad.xml(5): There is no SceneObject named Nothing", f),
            f => Assert.Contains("Bad.xml(6): Rade is no Event. Did you mean Raid?", f),
            f => Assert.Contains("Bad.xml(7): There is no Land named Goood. Did you mean Good?", f),
            f => Assert.Contains("Broken.xml(", f),
            f => Assert.Contains("Worse.xml(1): Lnd is no kind of asset. Did you mean Land?", f),
            f => Assert.Contains("Good.xml: Good stands in Good.xml too", f));

        // The game uses the valid values, and logs errors about the others.
        Content.Root = Content.Root;
        // "Strom" can't be read, so weather keeps Calm, the enum's zero value, and the land is
        // still handed out.
        Assert.Equal(Weather.Calm, Content.Get<Land>("Bad").weather);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void Neighbours_are_whole_before_a_land_is_loaded()
    {
        const int lands = 1500;
        // Sizes run from 0 to 99 to stay within the field's Min and Max. The last land has no
        // neighbour and ends the chain.
        for (int i = 0; i < lands; i++) Write($"L{i}.xml", i + 1 < lands ? $"<Land size=\"{i % 100}\" neighbour=\"L{i + 1}\"/>" : "<Land/>");

        // A long chain of assets must not need more stack than a short one.
        Land? first = null;
        // Reading by one nested call per land would need 1500 levels within 256 KB. An overflow
        // would end the whole test process, not just fail this test.
        var thread = new Thread(() => first = Content.Get<Land>("L0"), 256 * 1024);
        thread.Start();
        thread.Join();

        // L0 has seen L1's size 1, and L1 has seen L2's size 2, so the fields of a neighbour were
        // filled before OnLoaded ran.
        Assert.Equal((1, 2), (first!.NeighbourSize, first.neighbour!.NeighbourSize));
        Assert.Empty(first.taxes);
    }

    [Fact]
    public void A_lazy_reference_reads_its_template_when_asked_for()
    {
        Write("Home.xml", "<Land gate=\"Gate\"/>");
        Write("Gate.xml", "<Object><Door land=\"Missing\"/></Object>");
        var home = Content.Get<Land>("Home");
        // Home names Gate, but Gate.xml has not been read yet, so its missing land is still
        // unreported.
        Assert.Empty(TakeErrors());
        // Arguments are evaluated from left to right: Get reads Gate.xml, and Value must then give
        // the same door without a second error.
        Assert.Same(Content.Get<Door>("Gate"), home.gate!.Value);
        Assert.Single(TakeErrors());

        Write("Other.xml", "<Land gate=\"Gat\"/>");
        Content.Root = Content.Root;
        // The check finds the wrong name although nobody asked for Value. Gate.xml has a fault of
        // its own, hence Contains and not a comparison of the whole list.
        Assert.Contains(Content.Check(), f => f.ToString() == "Other.xml(1): There is no Door named Gat. Did you mean Gate?");
    }

    [Fact]
    public void The_check_tells_everything_wherever_it_was_met_first()
    {
        Write("A.xml", "<Land neighbour=\"Z\" islands=\"Twin\"/>");
        Write("Z.xml", "<Land size=\"1\" colour=\"Red\">Storm<size>2</size></Land>");
        // The rule for mottos accepts "Fall", so the only fault comes from the exception in
        // OnLoaded, whose message is told with file and line.
        Write("Fallen.xml", "<Land motto=\"Fall\"/>");
        Write("one/Twin.xml", "<Land/>");
        Write("two/Twin.xml", "<Land/>");
        Assert.Equal([
            "Fallen.xml(1): The land fell",
            "Z.xml(1): Land has no field named colour.",
            "Z.xml(1): size stands here twice",
            "Z.xml(1): \"Storm\" belongs to no field",
            "two/Twin.xml: Twin stands for one/Twin.xml too: name it by its path",
            "two/Twin.xml: Twin stands in one/Twin.xml too"], Content.Check().Select(f => f.ToString()));
    }

    [Fact]
    public void Rules_of_upper_layers_are_told_with_file_and_line()
    {
        Write("Good.xml", "<Land motto=\"Peace\"/>");
        Write("Greedy.xml", """
            <Land
              motto="More">
              <trigger><Feast level="10"/></trigger>
            </Land>
            """);
        // "More" breaks the rule for marked fields, and level 10 the rule for Feast, which allows
        // up to 9. Good.xml has to stay out of the list.
        Assert.Equal(["Greedy.xml(2): Nobody knows \"More\"", "Greedy.xml(3): Nobody can eat that much"], Content.Check().Select(f => f.ToString()));
    }

    [Fact]
    public void Files_outside_the_folder_are_out_of_reach()
    {
        Write("sheets/Levels.tsv", "a\tb");
        Write("sheets/more/Deep.txt", "x");
        Assert.Equal("a\tb", Content.Text("sheets/Levels"));
        Assert.Equal(["sheets/Levels", "sheets/more/Deep"], Content.Texts("sheets"));
        // The last two paths describe a file that exists, yet give null: a text is found only
        // under the spelling that Texts returns.
        foreach (string path in (string[])["../content/sheets/Levels", "/etc/hostname", "sheets\\Levels", "./sheets/Levels"]) Assert.Null(Content.Text(path));
    }

    [Fact]
    public void A_load_in_the_background_ends_and_gives_the_same_object()
    {
        Write("North.xml", "<Land neighbour=\"South\"/>");
        Write("South.xml", "<Land/>");
        var load = Content.LoadLater<Land>("North");
        // South is asked for while the load of North may still be running, and both ways must end
        // at one object.
        Assert.Same(Content.Get<Land>("South"), load.Value!.neighbour);
        Assert.Same(load.Value, Content.Get<Land>("North"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("<svg width=\"wide\" height=\"1\"/>")]
    public void A_damaged_picture_is_reported_and_drawn_as_a_missing_one(string file)
    {
        Write("art/coin.svg", file);
        Assert.Equal(new Vector2(64), Sprite.Find("coin").Size);
        Picture.Render(8, 8, static painter => painter.DrawSprite(Sprite.Find("coin"), new Rect(0, 0, 8, 8)));
        // The picture was looked up twice and drawn once, but Single demands one error for all of
        // it.
        Assert.Contains("coin can't be read", Assert.Single(TakeErrors()).Message);
    }
}
