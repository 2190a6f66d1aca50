namespace Stellan.UI;

/// <summary>What kind of screen a canvas is; dispose requests name one.</summary>
public enum CanvasType
{
    Persistant = 0,
    Window = 1,
    Display = 2,
    Popup = 3,
}
