/*
 * Gives derived scenes a canvas with a centred column, and helpers that fill it from top to bottom
 * in the order of the calls. Fields and buttons are copies of shared content parts, while labels
 * are built directly. The name given to a part is also the one by which Tap finds it later.
 */
namespace Scenes.Toolkit;

/// <summary>Shows a column of the game's shared parts. Base of scenes in which components are tried out by hand.</summary>
public abstract class PartsScene : TestScene
{
    private readonly SceneObject _column;

    protected PartsScene()
    {
        Screen = new SceneObject("Screen", Root, new RectShape(), new Canvas(), new CanvasScaler(), new Box { Colour = Palette.Find("Parchment") });
        // Anchors and pivot share the top centre, so the column hangs 60 below the screen's upper
        // edge.
        _column = new SceneObject("Column", Screen, new RectShape { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1), Offset = new(0, -60), Size = new(900, 0) },
            new VerticalGroup { Spacing = 28, Align = HorizontalAlign.Centre });
    }

    protected SceneObject Screen { get; }

    protected TextField AddField(string name, string text)
    {
        var field = AddPart("InputBox", name).Get<TextField>()!;
        field.Text = text;
        return field;
    }

    protected Button AddButton(string name, Action action)
    {
        var part = AddPart("GoldButton", name);
        // The name doubles as the caption, so changing one changes what steps must tap.
        part.GetBelow<Label>()!.Text = name;
        part.Get<Button>()!.OnClick.Add(action);
        return part.Get<Button>()!;
    }

    protected Label AddLabel(string name, float size = 34) =>
        new SceneObject(name, _column, new RectShape { Size = new Vector2(900, 0) }).Add(new Label { Size = size });

    protected SceneObject AddPart(string part, string name)
    {
        var copy = Content.Get<SceneObject>(part).Copy(_column);
        copy.Name = name;
        return copy;
    }

    protected static void Tap(string name)
    {
        // Throws at once when the tap doesn't land, so that the step fails and not some later
        // check.
        if (!Pointer.Tap(World.Find(name)!)) throw new InvalidOperationException($"{name} can't be reached");
    }
}
