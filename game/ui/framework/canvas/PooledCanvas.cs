namespace Stellan.UI;

/// <summary>Base of screens that can be open several times at once. Closed ones are reused.</summary>
public abstract class AbstractPooledUICanvas<TCanvas, TCanvasRegistry> : AbstractUICanvas
    where TCanvas : AbstractPooledUICanvas<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    private static readonly List<TCanvas> Instances = [];

    private bool _isAlive;

    static AbstractPooledUICanvas() => World.Resetting += Instances.Clear;

    public TCanvasRegistry Registry { get; private set; }

    public override string ID => typeof(TCanvas).Name;

    public static TCanvas Open(TCanvasRegistry registry)
    {
        Instances.RemoveAll(static c => !c.Exists);
        var canvas = Instances.Find(c => !c._isAlive && c.Name == registry.Prefab.Name);
        if (canvas != null)
        {
            canvas.Registry = registry;
            // A screen that was closed before its first frame is only activated in the next one.
            canvas._isAlive = true;
            canvas.Owner.ActiveSelf = true;
            return canvas;
        }

        canvas = registry.Prefab.Get<TCanvas>()!.Copy();
        canvas.activateAction += () => canvas._isAlive = true;
        canvas.deactivateAction += () => canvas._isAlive = false;
        canvas.Registry = registry;
        canvas.ManualActivate();
        Instances.Add(canvas);
        return canvas;
    }

    public override void Dispose()
    {
        Owner.ActiveSelf = false;
        _isAlive = false;
    }
}

/// <summary>Base of pooled overlays.</summary>
public abstract class AbstractUIPooledCanvas<TCanvas, TCanvasRegistry> : AbstractPooledUICanvas<TCanvas, TCanvasRegistry>
    where TCanvas : AbstractUIPooledCanvas<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    protected override void ConstructCanvas() => Construct();

    protected abstract void Construct();
}
