using System.Numerics;
using Tests;

namespace Engine.Tests.Interface;

/// <summary>Base of tests with a screen of the design's size. Its methods post the same inputs as a real mouse and keyboard.</summary>
public abstract class ScreenTest : WorldTest
{
    protected ScreenTest() => Sheet = NewScreen("Sheet");

    protected SceneObject Sheet { get; }

    protected static SceneObject NewScreen(string name, int order = 0, params Component[] more) =>
        new(name, null, new RectShape(), [new Canvas { SortingOrder = order }, .. more]);

    /// <summary>An object in the middle of its parent unless the attributes say otherwise: "size=100 50;anchor=top".</summary>
    protected SceneObject Add(string name, string attributes = "", SceneObject? parent = null, params Component[] components)
    {
        var values = attributes.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(a => a.Split('=')).ToDictionary(a => a[0], a => a[1]);
        return new SceneObject(name, parent ?? Sheet, ShapeText.Read(a => values.GetValueOrDefault(a)), components);
    }

    protected static void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++) World.Step(1 / 60.0);
    }

    /// <summary>Positions are design units from the middle of the screen, y up, as in the interface's world.</summary>
    protected static void Move(float x, float y) => Post(InputKind.PointerMoved, x, y);

    protected static void Press(float x, float y) => Post(InputKind.PointerDown, x, y);

    protected static void Release(float x, float y) => Post(InputKind.PointerUp, x, y);

    protected static void Click(float x, float y)
    {
        Press(x, y);
        Step();
        Release(x, y);
        Step();
    }

    protected static void Key(string key, KeyModifiers modifiers = 0)
    {
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = key, Modifiers = modifiers });
        InputQueue.Post(new InputEvent(InputKind.KeyUp) { Key = key, Modifiers = modifiers });
        Step();
    }

    protected static void Write(string text, InputKind kind = InputKind.Text)
    {
        InputQueue.Post(new InputEvent(kind) { Text = text });
        Step();
    }

    private static void Post(InputKind kind, float x, float y)
    {
        InputQueue.Post(new InputEvent(kind) { Position = new Vector2(540 + x, 960 - y) });
        Step();
    }
}
