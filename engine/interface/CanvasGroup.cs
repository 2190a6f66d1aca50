namespace Engine;

/// <summary>Lets its object and everything below it fade, stop reacting, or let the pointer through.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Opacity from 0 to 1, multiplied by that of the groups above.</summary>
    [Authored(Min = 0, Max = 1)]
    public float Alpha { get; set; } = 1;

    /// <summary>Whether buttons and other controls below the object react. If not, they look and act disabled.</summary>
    [Authored]
    public bool IsInteractable { get; set; } = true;

    /// <summary>Whether the object and everything below it catch the pointer. If not, the pointer reaches what lies behind them.</summary>
    [Authored]
    public bool BlocksInput { get; set; } = true;

    /// <summary>Returns whether the groups on the object and above it let its controls react.</summary>
    public static bool Allows(SceneObject o)
    {
        for (SceneObject? at = o; at != null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Enabled: true, IsInteractable: false } || at.Get<Canvas>() is { Opacity: < 1 } or { IsClosing: true }) return false;
        return true;
    }
}
