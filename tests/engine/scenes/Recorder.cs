/*
 * Turns each lifecycle callback into a call of Note, which lists it behind Tag and then runs the
 * action that a test has stored for it in Inside.
 */
namespace Engine.Tests.Scenes;

/// <summary>Writes down each lifecycle call, and can do something more inside one.</summary>
internal class Recorder : Component
{
    public List<string> Calls = [];
    public string Tag = "";
    public Dictionary<string, Action> Inside = [];

    public int Frames { get; private set; }

    protected override void OnCreate() => Note("created");
    protected override void OnEnable() => Note("enabled");
    protected override void OnStart() => Note("started");
    /// <summary>
    /// The number of steps depends on the length of a run, so they are not listed, though Inside
    /// still works.
    /// </summary>
    protected override void OnPhysicsStep() => Note("step", false);

    protected override void OnFrame()
    {
        Frames++;
        // Lists the first frame alone, so expected lists don't depend on the number of frames;
        // Frames has the full count.
        Note("frame", Frames == 1);
    }

    protected override void OnLateFrame() => Note("late", false);
    protected override void OnDisable() => Note("disabled");
    protected override void OnDestroy() => Note("destroyed");

    private void Note(string call, bool isWritten = true)
    {
        if (isWritten) Calls.Add(Tag + call);
        // Removed before it runs, so an action that causes the same callback again is not
        // repeated.
        if (Inside.Remove(call, out var action)) action();
    }
}
