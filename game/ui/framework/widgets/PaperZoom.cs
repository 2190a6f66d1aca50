namespace Stellan.UI;

/// <summary>Draws a popup larger where the window has room beside its paper: an object below named "Window", in the middle.</summary>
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
        // One that stands elsewhere has a place to keep, and one that follows the window's height has all there is.
        if (_paper == null || _paper.AnchorMin != new Vector2(0.5f) || _paper.AnchorMax != _paper.AnchorMin) Enabled = false;
    }

    protected override void OnLateFrame()
    {
        var room = _canvas!.Size * PartOfWindow;
        _canvas.MostZoom = Math.Clamp(Math.Min(room.X / _paper!.Width, room.Y / _paper.Height), 1, Most);
    }
}
