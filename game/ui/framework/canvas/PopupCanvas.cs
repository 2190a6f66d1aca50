namespace Stellan.UI;

/// <summary>Base of screens that are created at each opening and destroyed when they close.</summary>
public abstract class AbstractUICanvas<TCanvas, TCanvasRegistry> : AbstractUICanvas
    where TCanvas : AbstractUICanvas<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    /// <summary>The parameters with which the screen was opened. Available from the activate hooks on.</summary>
    public TCanvasRegistry Registry { get; private set; }

    public override string ID => typeof(TCanvas).Name;

    public static TCanvas Open(TCanvasRegistry registry)
    {
        var canvas = registry.Prefab.Get<TCanvas>()!.Copy();
        canvas.Registry = registry;
        canvas.ManualActivate();
        return canvas;
    }

    public override void Dispose()
    {
        // In a long frame, further clicks may still meet the screen before it is gone.
        if (Sheet != null) Sheet.IsClosing = true;
        Owner.Destroy();
    }
}

/// <summary>Base of all popups. Opening one twice shows two popups.</summary>
public abstract class AbstractUIPopupCanvas<TCanvas, TCanvasRegistry> : AbstractUICanvas<TCanvas, TCanvasRegistry>
    where TCanvas : AbstractUIPopupCanvas<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    public override CanvasType Type => CanvasType.Popup;

    protected override void ConstructCanvas() => ConstructPopup();

    protected abstract void ConstructPopup();
}
