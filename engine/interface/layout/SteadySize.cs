using System.Numerics;

namespace Engine;

/// <summary>Keeps the size of its object when the canvas enlarges its content. The pivot stays in place.</summary>
public sealed class SteadySize : Component
{
    private Vector2 _offset;

    /// <summary>
    /// Factor by which the object is enlarged in a window that has room for two phones side by side. Its lower edge stays in place.
    /// </summary>
    [Authored(Min = 1)]
    public float Wide { get; set; } = 1;

    protected override void OnCreate()
    {
        _offset = ((RectShape)Transform).Offset;
        Follow();
    }

    protected override void OnEnable() => Follow();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        if (Owner.GetAbove<Canvas>()?.Top is not { } top) return;
        var shape = (RectShape)Transform;
        float factor = top.Size.X >= 2 * CanvasScaler.DesignSize.X ? Wide : 1, steady = 1 / top.Transform.Scale.X;
        var scale = new Vector3(steady * factor, steady * factor, 1);
        if (shape.Scale == scale) return;
        shape.Scale = scale;
        shape.Offset = _offset + new Vector2(0, shape.Pivot.Y * shape.Size.Y * steady * (factor - 1));
    }
}
