namespace Stellan.UI;

/// <summary>The kinds of screens. A dispose request names one of them.</summary>
public enum CanvasType
{
    Persistant = 0,
    Window = 1,
    Display = 2,
    Popup = 3,
}
