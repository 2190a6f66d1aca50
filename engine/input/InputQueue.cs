namespace Engine;

/// <summary>The player's inputs since the last frame, in order. The host, tests and tools add them; the interface takes them.</summary>
public static class InputQueue
{
    private static readonly Queue<InputEvent> Waiting = new();

    private static long _pressedIn = -1;

    static InputQueue() => World.Resetting += Reset;

    /// <summary>Whether a text field has the focus. The host sends typed text only then.</summary>
    public static bool WantsText { get; set; }

    /// <summary>Area in which text is being typed, in device pixels. The system opens its window for composing text beside it.</summary>
    public static Rect TextArea { get; set; }

    /// <summary>Reads the system's clipboard; returns an empty text where there is none.</summary>
    public static Func<string> ReadClipboard { get; set; } = static () => "";

    public static Action<string> WriteClipboard { get; set; } = static _ => { };

    /// <summary>Whether a key or button was pressed in this frame, or the pointer is being held.</summary>
    public static bool IsPressed => Pointer.IsDown || _pressedIn == Clock.Frame;

    /// <summary>Time of the player's last input, in real seconds. Moving the pointer counts, too.</summary>
    public static double TouchedAt { get; private set; }

    public static void Post(in InputEvent input)
    {
        TouchedAt = Clock.RealSeconds;
        Waiting.Enqueue(input);
    }

    public static bool TryTake(out InputEvent input)
    {
        if (!Waiting.TryDequeue(out input)) return false;
        if (input.Kind is InputKind.PointerDown or InputKind.KeyDown) _pressedIn = Clock.Frame;
        return true;
    }

    private static void Reset()
    {
        Waiting.Clear();
        (WantsText, TextArea, TouchedAt, _pressedIn) = (false, default, 0, -1);
    }
}
