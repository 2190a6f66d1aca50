namespace Engine;

/// <summary>What the player did since the last frame, in order. The host, tests and tools post; the interface takes.</summary>
public static class InputQueue
{
    private static readonly Queue<InputEvent> Waiting = new();

    static InputQueue() => World.Resetting += Reset;

    /// <summary>The host sends typed text only while this is on: a text field has the focus.</summary>
    public static bool WantsText { get; set; }

    /// <summary>Where text is being typed, in device pixels: a composing window opens beside it.</summary>
    public static Rect TextArea { get; set; }

    /// <summary>The system's clipboard, where there is one.</summary>
    public static Func<string> ReadClipboard { get; set; } = static () => "";

    public static Action<string> WriteClipboard { get; set; } = static _ => { };

    public static void Post(in InputEvent input) => Waiting.Enqueue(input);

    public static bool TryTake(out InputEvent input) => Waiting.TryDequeue(out input);

    private static void Reset()
    {
        Waiting.Clear();
        (WantsText, TextArea) = (false, default);
    }
}
