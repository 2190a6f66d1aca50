namespace Wendmoor.Fablewick;

/// <summary>The developers' console: F1 opens its page during play. The shipped game never starts it.</summary>
public static class DebugConsole
{
    static DebugConsole() => World.Resetting += static () =>
    {
        IsInitialized = false;
        Keyboard.Shortcut -= OnKey;
    };

    public static bool IsInitialized { get; private set; }

    public static void Initialize()
    {
        IsInitialized = true;
        Keyboard.Shortcut -= OnKey;
        Keyboard.Shortcut += OnKey;
    }

    private static void OnKey(InputEvent input)
    {
        if (input is { Kind: InputKind.KeyDown, Key: "F1", IsRepeat: false } && App.HasSingleton && App.Instance.IsPlaying) SettingHub.I.UI.OpenDebugPopup();
    }
}
