namespace Engine;

/// <summary>Lets everything from its object down fade, stop reacting or let the pointer through, together.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Opacity from 0 to 1, on top of what lies above it.</summary>
    [Authored(Min = 0, Max = 1)]
    public float Alpha { get; set; } = 1;

    /// <summary>Off: buttons and other controls below it look and act switched off.</summary>
    [Authored]
    public bool IsInteractable { get; set; } = true;

    /// <summary>Off: the pointer goes through to what lies behind.</summary>
    [Authored]
    public bool BlocksInput { get; set; } = true;

    /// <summary>Whether controls on the object react, as far as the groups above it say.</summary>
    public static bool Allows(SceneObject o)
    {
        for (SceneObject? at = o; at != null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Enabled: true, IsInteractable: false } || at.Get<Canvas>() is { Opacity: < 1 }) return false;
        return true;
    }
}
