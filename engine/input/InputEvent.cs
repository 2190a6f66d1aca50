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

    /// <summary>Text that is still being composed. The next event replaces it; an empty text removes it.</summary>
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

    /// <summary>The key with the operating system's logo.</summary>
    System = 8,
}

/// <summary>A single input of the player. Only the fields that belong to its kind are set.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    /// <summary>Position of the pointer in device pixels, from the window's upper left corner with y pointing down.</summary>
    public Vector2 Position { get; init; }

    public PointerButton Button { get; init; }

    /// <summary>
    /// Whether the press only brings the window to the front. It shows that the player is there, but mustn't click anything.
    /// </summary>
    public bool IsBlind { get; init; }

    /// <summary>Number of notches by which the wheel was turned; up and right are positive.</summary>
    public Vector2 Wheel { get; init; }

    /// <summary>Name of the key: "A", "1", "Return", "Escape", "Backspace", "Left", "F5".</summary>
    public string Key { get; init; } = "";

    public KeyModifiers Modifiers { get; init; }

    /// <summary>Whether the key is being held, and this isn't its first event.</summary>
    public bool IsRepeat { get; init; }

    public string Text { get; init; } = "";
}
