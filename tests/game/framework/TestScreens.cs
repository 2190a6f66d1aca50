namespace Game.Tests.UI;

public readonly record struct TestRegistry(SceneObject Prefab, string Word = "") : IUICanvasRegistry
{
    /// <summary>Returns a screen's arguments, with a template that contains nothing but the screen's class.</summary>
    public static TestRegistry For<T>(string name = "Screen", string word = "") where T : AbstractUICanvas =>
        new(Content.Read($"<Object anchor=\"stretch\"><Canvas/><CanvasScaler/><{typeof(T).Name}/></Object>", name), word);
}

public sealed class FirstWindow : AbstractUIWindowCanvas<FirstWindow, TestRegistry>
{
    protected override void ConstructWindow() { }
}

public sealed class SecondWindow : AbstractUIWindowCanvas<SecondWindow, TestRegistry>
{
    protected override void ConstructWindow() { }
}

public sealed class TestDisplay : AbstractUIDisplayCanvas<TestDisplay, TestRegistry>
{
    public List<string> Words { get; } = [];

    public int Bells { get; private set; }

    protected override void ConstructDisplay()
    {
        activateAction += () => Words.Add(Registry.Word);
        Listen<Bell>(_ => ++Bells > 0);
    }

    /// <summary>A message that open displays count.</summary>
    public readonly record struct Bell;
}

public sealed class TestPooled : AbstractUIPooledCanvas<TestPooled, TestRegistry>
{
    public override CanvasType Type => CanvasType.Popup;

    protected override void Construct() { }
}

/// <summary>Records all steps in the lives of canvases, by the names of their messages.</summary>
public sealed class LifeRecorder : IPingReceiver, IDisposable
{
    private readonly List<Action> _ends = [];

    public LifeRecorder()
    {
        Listen<UICanvasInitializeBegin>(m => m.canvas.IsInitialized);
        Listen<UICanvasInitializeFinish>(m => m.canvas.IsInitialized);
        Listen<UICanvasActivateBegin>(m => m.canvas.IsActivated);
        Listen<UICanvasActivateFinish>(m => m.canvas.IsActivated);
        Listen<UICanvasLaunchBegin>(m => m.canvas.IsLaunched);
        Listen<UICanvasLaunchFinish>(m => m.canvas.IsLaunched);
        Listen<UICanvasEjectBegin>(m => m.canvas.IsLaunched);
        Listen<UICanvasEjectFinish>(m => m.canvas.IsLaunched);
        Listen<UICanvasDeactivateBegin>(m => m.canvas.IsActivated);
        Listen<UICanvasDeactivateFinish>(m => m.canvas.IsActivated);
        Listen<UICanvasDeinitializeBegin>(m => m.canvas.IsInitialized);
        Listen<UICanvasDeinitializeFinish>(m => m.canvas.IsInitialized);
    }

    private List<string> Steps { get; } = [];

    /// <summary>
    /// Returns what was recorded since the last call. "Activate+ Activate-" means that the activation has begun and finished.
    /// </summary>
    public string Take()
    {
        string steps = string.Join(' ', Steps);
        Steps.Clear();
        return steps;
    }

    public void Dispose() => _ends.ForEach(static end => end());

    /// <param name="flag">Returns the flag that must be set when the message comes.</param>
    private void Listen<T>(Func<T, bool> flag) where T : struct
    {
        MessageAction<T> note = message =>
        {
            string name = typeof(T).Name["UICanvas".Length..].Replace("Begin", "+", StringComparison.Ordinal).Replace("Finish", "-", StringComparison.Ordinal);
            Steps.Add(flag(message) ? name : $"{name} without its flag");
            return true;
        };
        PingSystem.Listen(this, note);
        _ends.Add(() => PingSystem.Unlisten(this, note));
    }
}
