/*
 * Supplies the assets, records and components that the content tests describe in XML, with a short
 * form and rules for them. The assembly attribute names SampleSetup, whose static constructor
 * registers these with the engine. Fields marked Authored take their values from the files. Door
 * also keeps a record of calls and resets, from which tests see what a wired event reached.
 */
using System.Numerics;
using Engine.Tests.Contents;

[assembly: Engine.ContentSetup(typeof(SampleSetup))]

namespace Engine.Tests.Contents;

public static class SampleSetup
{
    /// <summary>
    /// A static constructor runs at most once per process, so the rules aren't added again for each
    /// test.
    /// </summary>
    static SampleSetup()
    {
        // lockedBy="Glass" times="2" gives the key "Glass2", while lockedBy="Iron" alone gives
        // "Iron". After Take, times is not reported as an unknown field of Door.
        ShortForms.Add("lockedBy", form => form.Object.Add(new Padlock { key = form.Value + form.Take("times") }));
        ContentRules.Add<Padlock>((found, tell) => { if (found.key == "Glass2") tell("Glass breaks"); });
        ContentRules.Add<Feast>((feast, tell) => { if (feast.level > 9) tell("Nobody can eat that much"); });
        // A field rule returns its message, or null if the value is fine, whereas the rules above
        // call tell.
        ContentRules.AddForFields<KnownWordAttribute>((word, _) => word is "Peace" or "Fall" ? null : $"Nobody knows \"{word}\"");
    }
}

public enum Weather { Calm, Storm }

public sealed class Land : Asset
{
    [Authored] public Land? neighbour;
    /// <summary>
    /// No test writes this one in XML: it becomes true when neighbour is set. Bolt.hasDoor follows
    /// door in the same way.
    /// </summary>
    [Authored] public bool hasNeighbour;
    [Authored(Min = 0, Max = 100)] public int size;
    [Authored] public Weather weather;
    [Authored] public string[] names = [];
    [Authored] public List<Land> islands = [];
    [Authored] public Price[] prices = [];
    [Authored] public Event? trigger;
    [Authored] public Event[] events = [];
    [Authored] public Dictionary<Land, int> distances = [];
    [Authored] public SceneObject? template;
    [Authored] public Vector2 place;
    [Authored] public Vector2[] border = [];
    [Authored] public Lazy<Door?>? gate;
    [Authored, KnownWord] public string? motto;
    /// <summary>
    /// Starts as null on purpose of the test: reading a land without taxes must leave an empty
    /// array here.
    /// </summary>
    [Authored] public int[] taxes = null!;

    public bool IsLoaded { get; private set; }

    /// <summary>Size of the neighbour at the time when this land had been loaded.</summary>
    public int NeighbourSize { get; private set; }

    protected internal override void OnLoaded()
    {
        // Thrown before IsLoaded is set, so a fallen land never counts as loaded.
        if (motto == "Fall") throw new InvalidOperationException("The land fell");
        IsLoaded = true;
        NeighbourSize = neighbour?.size ?? -1;
    }
}

/// <summary>Marks texts that are checked by a rule of these tests.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KnownWordAttribute : Attribute;

public sealed class Price
{
    [Authored] public Land? land;
    [Authored] public float value;
}

public abstract class Event
{
    [Authored] public int level;
}

public sealed class Raid : Event
{
    [Authored] public string leader = "";
}

public sealed class Feast : Event;

/// <summary>A record with a value that isn't authored.</summary>
public sealed class Hinge
{
    [Authored] public int strength = 1;

    /// <summary>
    /// Not authored, so a copy must start at 0 whatever was counted elsewhere.
    /// </summary>
    public int Turns { get; set; }
}

/// <summary>
/// A struct within an array: copying has to redirect the door inside each element, not just a
/// reference to a record.
/// </summary>
public struct Bolt
{
    [Authored] public int length;
    [Authored] public Door? door;
    [Authored] public bool hasDoor;
}

public sealed class Padlock : Component
{
    [Authored(Required = true)] public string? key;
    [Authored] public BindableEvent OnTried { get; } = new();
}

public sealed class Door : Component
{
    [Authored] public Hinge hinge = new();
    [Authored] public Bolt[] bolts = [];
    [Authored] public string sign = "";
    [Authored] public Door? twin;
    [Authored] public SceneObject[] guards = [];
    [Authored] public Price[] prices = [];
    [Authored] public Land? land;
    [Authored] public BindableEvent OnOpen { get; } = new();
    [Authored] public BindableEvent<float> OnMoved { get; } = new();
    [Authored] public BindableEvent<bool> OnTurned { get; } = new();

    public int Knocks { get; private set; }
    public float Angle { get; set; }
    /// <summary>
    /// Texts are appended, so a call too many or in the wrong order shows up.
    /// </summary>
    public string Heard { get; private set; } = "";
    public int Resets { get; private set; }

    public int Guests { get; private set; }
    public object? Visitor { get; private set; }

    protected override void OnReset()
    {
        // Runs before the authored values are set: a door without a sign attribute keeps "Reset",
        // while sign="" replaces it with an empty text.
        Resets++;
        sign = "Reset";
    }

    public void Knock(int times) => Knocks += times;

    public void Hear(string text) => Heard += text;

    public void Show(bool isShown = true) => Heard += isShown ? "shown " : "hidden ";

    public void Admit(Land from) => Visitor = from;

    public void Admit(Door from, int guests) => (Visitor, Guests) = (from, guests);

    public void Break() => throw new InvalidOperationException("Broken");

    [Authored] private void Creak() => Heard += "creak ";

    private void Slam() => Heard += "slam ";
}
