namespace Scenes;

/// <summary>
/// A scene with a world of its own, on a clock that only <see cref="Step"/> moves. Tests can use it directly. A subclass with a constructor
/// without arguments is also listed in the scene browser, where its steps are buttons, and the tests run its steps one after the other.
/// </summary>
public class TestScene : IDisposable
{
    private const double FrameSeconds = 1 / 60.0;

    private readonly List<SceneStep> _steps = [];
    private Camera? _camera;

    public TestScene()
    {
        World.Reset();
        Chance.Seed(1);
        Root = new SceneObject("Scene");
    }

    /// <summary>The object below which <see cref="Add{T}"/> adds new ones.</summary>
    public SceneObject Root { get; }

    /// <summary>Speed of game time. 0 stops it, while real time continues.</summary>
    public float TimeScale
    {
        get => Clock.TimeScale;
        set => Clock.TimeScale = value;
    }

    /// <summary>The window that the scene sees, in pixels.</summary>
    public Vector2 Size
    {
        get => Application.ScreenSize;
        set => Application.ScreenSize = value;
    }

    public IReadOnlyList<SceneStep> Steps => _steps;

    /// <summary>Puts the component on a new object that has its type's name.</summary>
    public T Add<T>(T component, SceneObject? parent = null) where T : Component
    {
        _ = new SceneObject(component.GetType().Name, parent ?? Root, null, component);
        return component;
    }

    /// <summary>Shows the world around the scene's root in the whole window.</summary>
    /// <param name="size">Distance, in world units, from the middle of the window to its upper edge.</param>
    public Camera ShowWorld(float size)
    {
        if (_camera == null) Screen.Drawing += DrawWorld;
        return _camera = Add(new Camera { Size = size, ClearColour = Colour.Parse("#3A4658") });
    }

    /// <summary>Runs at least one frame, and more until a number of real seconds has passed.</summary>
    public void Step(double seconds = 0)
    {
        int frames = Math.Max(1, (int)Math.Ceiling(seconds / FrameSeconds - 1e-6));
        for (int i = 0; i < frames; i++) World.Step(seconds / frames, draws: false);
    }

    /// <summary>Adds an action. In the browser, it is a button. If the steps run automatically, some seconds pass after it.</summary>
    public void AddStep(string name, Action action, double secondsAfter = 0.5) => _steps.Add(new SceneStep(name, action, secondsAfter));

    /// <summary>Adds a condition that must be true after all steps before it.</summary>
    public void AddCheck(string name, Func<bool> isTrue) => _steps.Add(new SceneStep(name, () =>
    {
        if (!isTrue()) throw new InvalidOperationException($"{GetType().Name}: not true that {name}");
    }, 0));

    /// <summary>Runs all steps in order, and lets the time of each pass after it.</summary>
    public void RunSteps(Action<SceneStep>? afterStep = null)
    {
        Step();
        foreach (var step in _steps)
        {
            step.Action();
            Step(step.SecondsAfter);
            afterStep?.Invoke(step);
        }
    }

    /// <summary>Returns a picture of the scene as a PNG.</summary>
    public byte[] TakePicture() => Screen.TakePicture();

    public void SavePicture(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, TakePicture());
    }

    public void Dispose()
    {
        End();
        Screen.Drawing -= DrawWorld;
        World.Reset();
        GC.SuppressFinalize(this);
    }

    /// <summary>Cleans up at the end of a scene that consists of more than a world.</summary>
    protected virtual void End() { }

    private void DrawWorld(Painter painter) => painter.DrawView(_camera!.View, new Rect(0, 0, Size.X, Size.Y));
}

public sealed record SceneStep(string Name, Action Action, double SecondsAfter);
