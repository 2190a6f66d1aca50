namespace Engine;

/// <summary>What the player did since the last frame, in order. The host, tests and tools post; the interface takes.</summary>
public static class InputQueue
{
    private static readonly Queue<InputEvent> Waiting = new();

    private static long _pressedIn = -1;

    static InputQueue() => World.Resetting += Reset;

    /// <summary>The host sends typed text only while this is on: a text field has the focus.</summary>
    public static bool WantsText { get; set; }

    /// <summary>Where text is being typed, in device pixels: a composing window opens beside it.</summary>
    public static Rect TextArea { get; set; }

    /// <summary>The system's clipboard, where there is one.</summary>
    public static Func<string> ReadClipboard { get; set; } = static () => "";

    public static Action<string> WriteClipboard { get; set; } = static _ => { };

    /// <summary>A key or a button went down in this frame, or the pointer is held.</summary>
    public static bool IsPressed => Pointer.IsDown || _pressedIn == Clock.Frame;

    /// <summary>Real seconds of the last thing that the player did, be it a move of the pointer.</summary>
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
