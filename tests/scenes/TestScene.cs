namespace Scenes;

/// <summary>
/// A world of its own on a clock that only <see cref="Step"/> moves. Tests use it as it stands. A subclass with a
/// constructor without arguments also opens in the scene browser, where its named steps are buttons, and runs by itself
/// in the tests, step by step.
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

    /// <summary>What <see cref="Add{T}"/> adds stands below it.</summary>
    public SceneObject Root { get; }

    /// <summary>How fast game time runs; 0 stops it, while real time goes on.</summary>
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

    /// <summary>Fills the window with the world about the scene's root.</summary>
    /// <param name="size">World units from the middle to the upper edge.</param>
    public Camera ShowWorld(float size)
    {
        if (_camera == null) Screen.Drawing += DrawWorld;
        return _camera = Add(new Camera { Size = size, ClearColour = Colour.Parse("#3A4658") });
    }

    /// <summary>Runs frames until so many real seconds have passed; at least one.</summary>
    public void Step(double seconds = 0)
    {
        int frames = Math.Max(1, (int)Math.Ceiling(seconds / FrameSeconds - 1e-6));
        for (int i = 0; i < frames; i++) World.Step(seconds / frames, draws: false);
    }

    /// <summary>Something to do: a button in the browser. A run by itself lets some seconds pass after it.</summary>
    public void AddStep(string name, Action action, double secondsAfter = 0.5) => _steps.Add(new SceneStep(name, action, secondsAfter));

    /// <summary>Something that must be true when all steps before it have been done.</summary>
    public void AddCheck(string name, Func<bool> isTrue) => _steps.Add(new SceneStep(name, () =>
    {
        if (!isTrue()) throw new InvalidOperationException($"{GetType().Name}: not true that {name}");
    }, 0));

    /// <summary>Does all steps in order, with the time that passes after each.</summary>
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

    /// <summary>The scene as it stands, as a PNG.</summary>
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

    /// <summary>For scenes that hold more than a world.</summary>
    protected virtual void End() { }

    private void DrawWorld(Painter painter) => painter.DrawView(_camera!.View, new Rect(0, 0, Size.X, Size.Y));
}

public sealed record SceneStep(string Name, Action Action, double SecondsAfter);
