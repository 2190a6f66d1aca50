using System.Numerics;

namespace Engine.Tests.Contents;

public enum Weather { Calm, Storm }

public sealed class Land : Asset
{
    [Authored] public Land? neighbour;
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

    public bool IsLoaded { get; private set; }

    protected internal override void OnLoaded() => IsLoaded = true;
}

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

public sealed class Door : Component
{
    [Authored] public string sign = "";
    [Authored] public Door? twin;
    [Authored] public SceneObject[] guards = [];
    [Authored] public Price[] prices = [];
    [Authored] public Land? land;
    [Authored] public BindableEvent OnOpen { get; } = new();
    [Authored] public BindableEvent<float> OnMoved { get; } = new();

    public int Knocks { get; private set; }
    public float Angle { get; set; }
    public string Heard { get; private set; } = "";
    public int Resets { get; private set; }

    protected override void OnReset() => Resets++;

    public void Knock(int times) => Knocks += times;

    public void Hear(string text) => Heard += text;
}
