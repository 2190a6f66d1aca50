namespace Stellan.UI;

/// <summary>Base of screens that are hidden instead of destroyed, with one object for each template.</summary>
public abstract class AbstractSingleUICanvas<TCanvas, TCanvasRegistry> : AbstractUICanvas
    where TCanvas : AbstractSingleUICanvas<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    private static readonly List<TCanvas> Instances = [];
    private static TCanvas? _instance;

    static AbstractSingleUICanvas() => World.Resetting += static () =>
    {
        Instances.Clear();
        _instance = null;
    };

    /// <summary>The screen that was opened last, or else the first one in the scene.</summary>
    public static TCanvas? I => HasInstance ? _instance : _instance = World.Find<TCanvas>();

    public static bool HasInstance => _instance is { Exists: true };

    /// <summary>The parameters with which the screen was last opened. Available from the activate hooks on.</summary>
    public TCanvasRegistry Registry { get; private set; }

    public override string ID => typeof(TCanvas).Name;

    /// <summary>Whether closing destroys the object instead of keeping it for the next opening.</summary>
    protected abstract bool IsDestroy { get; }

    public static TCanvas Open(TCanvasRegistry registry)
    {
        Instances.RemoveAll(static c => !c.Exists);
        var canvas = Instances.Find(c => c.Name == registry.Prefab.Name);
        if (canvas == null)
        {
            canvas = _instance = registry.Prefab.Get<TCanvas>()!.Copy();
            canvas.Registry = registry;
            canvas.ManualActivate();
            Instances.Add(canvas);
            return canvas;
        }

        _instance = canvas;
        bool wasActive = canvas.Owner.IsActive;
        canvas.Registry = registry;
        if (wasActive)
        {
            // Other pages may have opened in front of it.
            canvas.Sheet?.Raise();
            canvas.ManualEject();
            canvas.ManualDeactivate();
            canvas.ManualActivate();
            canvas.ManualLaunch();
        }
        else canvas.Owner.ActiveSelf = true;
        return canvas;
    }

    public override void Dispose()
    {
        if (!IsDestroy)
        {
            Owner.ActiveSelf = false;
            return;
        }
        Instances.RemoveAll(c => !c.Exists || c == this);
        _instance = null;
        // In a long frame, further clicks may still meet the screen before it is gone.
        if (Sheet != null) Sheet.IsClosing = true;
        Owner.Destroy();
    }

    /// <summary>
    /// Registers a screen that is in the scene from start-up on and is never opened. If there is one already, the new one is destroyed.
    /// </summary>
    protected void RegisterAsOnly()
    {
        if (HasInstance && _instance != this) Owner.Destroy();
        else _instance = (TCanvas)this;
    }
}

/// <summary>Base of all displays: screens that lie above the window and leave it open.</summary>
public abstract class AbstractUIDisplayCanvas<TCanvas, TCanvasRegistry> : AbstractSingleUICanvas<TCanvas, TCanvasRegistry>
    where TCanvas : AbstractUIDisplayCanvas<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    public override CanvasType Type => CanvasType.Display;

    protected override bool IsDestroy => false;

    protected override void ConstructCanvas() => ConstructDisplay();

    protected abstract void ConstructDisplay();
}

/// <summary>Base of all windows: opening one closes the one that was open before.</summary>
public abstract class AbstractUIWindowCanvas<TCanvas, TCanvasRegistry> : AbstractSingleUICanvas<TCanvas, TCanvasRegistry>
    where TCanvas : AbstractUIWindowCanvas<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    public override CanvasType Type => CanvasType.Window;

    protected override bool IsDestroy => false;

    protected override void ConstructCanvas()
    {
        ListenAlways<UICanvasActivateFinish>(OnOtherActivated);
        ConstructWindow();
    }

    protected abstract void ConstructWindow();

    private bool OnOtherActivated(UICanvasActivateFinish message)
    {
        if (message.canvas.Is(this) || message.canvas.Type != Type) return false;
        if (Owner.IsActive && message.canvas is AbstractUICanvas { Sheet: { } next }) Sheet?.GiveWay(next);
        Dispose();
        return true;
    }
}
