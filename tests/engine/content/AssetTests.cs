using System.Numerics;

namespace Engine.Tests.Contents;

public class AssetTests : ContentFolderTest
{
    [Fact]
    public void Fields_of_every_kind_are_read_and_circles_close()
    {
        Write("lands/North.xml", """
            <Land neighbour="South" size="12" weather="Storm" names="Up Top" islands="South Isle" place="3 4">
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
        Assert.Equal([south, Content.Get<Land>("Isle")], north.islands);
        Assert.Equal([1.5f, 2f], north.prices.Select(p => p.value));
        Assert.Equal(("Odd One", 3), (Assert.IsType<Raid>(north.trigger).leader, north.trigger.level));
        Assert.Equal([typeof(Feast), typeof(Raid)], north.events.Select(e => e.GetType()));
        Assert.Equal([7, 9], north.distances.Values);
        Assert.Equal(["Isle", "North", "South"], Content.All<Land>().Select(l => l.Id));
        Assert.Null(Content.Find<Land>("West"));
    }

    [Fact]
    public void Every_mistake_is_told_with_file_line_and_the_nearest_name()
    {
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

        // The game goes on with what is right and says what is wrong.
        Content.Root = Content.Root;
        Assert.Equal(Weather.Calm, Content.Get<Land>("Bad").weather);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void Files_outside_the_folder_are_out_of_reach()
    {
        Write("sheets/Levels.tsv", "a\tb");
        Write("sheets/more/Deep.txt", "x");
        Assert.Equal("a\tb", Content.Text("sheets/Levels"));
        Assert.Equal(["sheets/Levels", "sheets/more/Deep"], Content.Texts("sheets"));
        foreach (string path in (string[])["../content/sheets/Levels", "/etc/hostname", "sheets\\Levels", "./sheets/Levels"]) Assert.Null(Content.Text(path));
    }

    [Fact]
    public void A_load_in_the_background_ends_and_gives_the_same_object()
    {
        Write("North.xml", "<Land neighbour=\"South\"/>");
        Write("South.xml", "<Land/>");
        var load = Content.LoadLater<Land>("North");
        Assert.Same(Content.Get<Land>("South"), load.Value!.neighbour);
        Assert.Same(load.Value, Content.Get<Land>("North"));
    }
}
