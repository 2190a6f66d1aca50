using System.Numerics;

namespace Engine.Tests.Interface;

/// <summary>A screen of the design's size, and a hand that posts what a real mouse and keyboard would.</summary>
internal sealed class Hand : IDisposable
{
    public readonly List<string> Errors = [];
    public readonly SceneObject Screen = NewScreen("Screen");

    public Hand() => Log.Written += Note;

    public static SceneObject NewScreen(string name, int order = 0, params Component[] more) =>
        new(name, null, new RectShape(), [new Canvas { SortingOrder = order }, .. more]);

    /// <summary>An object in the middle of its parent unless the attributes say otherwise: "size=100 50;anchor=top".</summary>
    public SceneObject Add(string name, string attributes = "", SceneObject? parent = null, params Component[] components)
    {
        var values = attributes.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(a => a.Split('=')).ToDictionary(a => a[0], a => a[1]);
        return new SceneObject(name, parent ?? Screen, ShapeText.Read(a => values.GetValueOrDefault(a)), components);
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++) World.Step(1 / 60.0);
    }

    /// <summary>Positions are design units from the middle of the screen, y up, as in the interface's world.</summary>
    public void Move(float x, float y) => Post(InputKind.PointerMoved, x, y);

    public void Press(float x, float y) => Post(InputKind.PointerDown, x, y);

    public void Release(float x, float y) => Post(InputKind.PointerUp, x, y);

    public void Click(float x, float y)
    {
        Press(x, y);
        Step();
        Release(x, y);
        Step();
    }

    public void Key(string key, KeyModifiers modifiers = 0)
    {
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = key, Modifiers = modifiers });
        InputQueue.Post(new InputEvent(InputKind.KeyUp) { Key = key, Modifiers = modifiers });
        Step();
    }

    public void Type(string text, InputKind kind = InputKind.Text)
    {
        InputQueue.Post(new InputEvent(kind) { Text = text });
        Step();
    }

    public void Dispose()
    {
        World.Reset();
        Log.Written -= Note;
        Assert.Empty(Errors);
    }

    private void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) Errors.Add(entry.ToString());
    }

    private void Post(InputKind kind, float x, float y)
    {
        InputQueue.Post(new InputEvent(kind) { Position = new Vector2(540 + x, 960 - y) });
        Step();
    }
}
