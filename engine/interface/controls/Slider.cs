namespace Engine;

/// <summary>A bar whose knob can be dragged, clicked to another place, or moved by the arrow keys.</summary>
public sealed class Slider : ProgressBar, IDragHandler
{
    private const float BarPart = 0.4f;
    private const float StepPart = 0.05f;

    public Slider() => CatchesPointer = true;

    protected internal override bool TakesFocus => true;

    bool IDragHandler.WantsDrag(PointerEvent e) => IsPressed && Math.Abs(e.Travel.X) >= Math.Abs(e.Travel.Y);

    void IDragHandler.OnDrag(PointerEvent e) => MoveTo(e);

    protected override void OnPressed(PointerEvent e) => MoveTo(e);

    protected internal override bool OnKey(in InputEvent key)
    {
        int direction = key.Key switch { "Left" => -1, "Right" => 1, _ => 0 };
        if (direction == 0) return false;
        Value += direction * (HasWholeNumbers ? 1 : (Max - Min) * StepPart);
        return true;
    }

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        float size = area.Height, height = size * BarPart;
        // The bar is filled up to the middle of the knob, where the value is measured.
        var bar = new Rect(area.X, area.Y + (size - height) / 2, area.Width, height);
        alpha *= Look == ControlLook.Off ? 0.5f : 1;
        float filled = (size / 2 + (area.Width - size) * NormalisedValue) / area.Width;
        painter.DrawBar(Style, bar, filled, alpha);
        painter.DrawPanel(PanelStyle.Find("Knob"), new Rect(area.X + (area.Width - size) * NormalisedValue, area.Y, size, size), alpha);
    }

    private void MoveTo(PointerEvent e)
    {
        var rect = Shape.Rect;
        float size = rect.Height, way = rect.Width - size;
        if (way > 0) NormalisedValue = Math.Clamp((e.PointIn(Shape).X - rect.X - size / 2) / way, 0, 1);
    }
}
