namespace Stellan.UI;

/// <summary>A screen of which each opening makes a new object, destroyed at its end.</summary>
public abstract class AbstractUICanvas<TCanvas, TCanvasRegistry> : AbstractUICanvas
    where TCanvas : AbstractUICanvas<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    /// <summary>What it was opened with; readable from the activate hooks on.</summary>
    public TCanvasRegistry Registry { get; private set; }

    public override string ID => typeof(TCanvas).Name;

    public static TCanvas Open(TCanvasRegistry registry)
    {
        var canvas = registry.Prefab.Get<TCanvas>()!.Copy();
        canvas.Registry = registry;
        canvas.ManualActivate();
        return canvas;
    }

    public override void Dispose() => Owner.Destroy();
}

/// <summary>Base of all popups: two openings show two popups.</summary>
public abstract class AbstractUIPopupCanvas<TCanvas, TCanvasRegistry> : AbstractUICanvas<TCanvas, TCanvasRegistry>
    where TCanvas : AbstractUIPopupCanvas<TCanvas, TCanvasRegistry>
    where TCanvasRegistry : struct, IUICanvasRegistry
{
    public override CanvasType Type => CanvasType.Popup;

    protected override void ConstructCanvas() => ConstructPopup();

    protected abstract void ConstructPopup();
}
