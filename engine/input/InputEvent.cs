using System.Numerics;

namespace Engine;

public enum InputKind
{
    PointerMoved,
    PointerDown,
    PointerUp,
    Wheel,
    KeyDown,
    KeyUp,

    /// <summary>Finished text, typed or pasted by the system.</summary>
    Text,

    /// <summary>Text that is still being composed; the next one replaces it, an empty one takes it away.</summary>
    EditingText,
}

public enum PointerButton
{
    Left,
    Right,
    Middle,
}

[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,
    Control = 2,
    Alt = 4,

    /// <summary>The key with the system's mark on it.</summary>
    System = 8,
}

/// <summary>One thing the player did. Only the fields of its kind are set.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    /// <summary>Device pixels of the window, from its upper left corner, y down.</summary>
    public Vector2 Position { get; init; }

    public PointerButton Button { get; init; }

    /// <summary>The press that only brings the window to the front: somebody is there, but nothing is meant by it.</summary>
    public bool IsBlind { get; init; }

    /// <summary>How many notches the wheel turned; up and right are positive.</summary>
    public Vector2 Wheel { get; init; }

    /// <summary>"A", "1", "Return", "Escape", "Backspace", "Left", "F5".</summary>
    public string Key { get; init; } = "";

    public KeyModifiers Modifiers { get; init; }

    /// <summary>The key is being held, and this is not its first event.</summary>
    public bool IsRepeat { get; init; }

    public string Text { get; init; } = "";
}
