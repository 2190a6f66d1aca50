namespace Stellan.UI;

/// <summary>Enlarges a popup if the window has room around its paper, which is a centred object named "Window" below this one.</summary>
public sealed class PaperZoom : Component
{
    private const float Most = 1.5f;
    private const float PartOfWindow = 0.97f;

    private Canvas? _canvas;
    private RectShape? _paper;

    protected override void OnCreate()
    {
        _canvas = Get<Canvas>();
        _paper = Owner.Children.FirstOrDefault(static c => c.Name == "Window")?.Transform as RectShape;
        // A paper that isn't centred has to keep its place, and one that follows the window's height can't grow any further.
        if (_paper == null || _paper.AnchorMin != new Vector2(0.5f) || _paper.AnchorMax != _paper.AnchorMin) Enabled = false;
    }

    protected override void OnLateFrame()
    {
        var room = _canvas!.Size * PartOfWindow;
        _canvas.MostZoom = Math.Clamp(Math.Min(room.X / _paper!.Width, room.Y / _paper.Height), 1, Most);
    }
}
