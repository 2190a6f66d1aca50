using System.ComponentModel;

namespace Wendmoor.Fablewick;

/// <summary>
/// The developers' console: F1 opens its page during play. The shipped game never starts it. The page shows each property
/// with a category as a field or switch, and each method with one as a button.
/// </summary>
public static class DebugConsole
{
    private static readonly List<INotifyPropertyChanged> Containers = [];

    static DebugConsole() => World.Resetting += static () =>
    {
        IsInitialized = false;
        Containers.Clear();
        Keyboard.Shortcut -= OnKey;
    };

    public static bool IsInitialized { get; private set; }

    /// <summary>Objects whose members are options.</summary>
    public static IReadOnlyList<INotifyPropertyChanged> OptionContainers => Containers;

    public static void Initialize()
    {
        IsInitialized = true;
        Keyboard.Shortcut -= OnKey;
        Keyboard.Shortcut += OnKey;
    }

    /// <summary>Its options are drawn again when it says that one has changed.</summary>
    public static void AddOptionContainer(INotifyPropertyChanged container) => Containers.Add(container);

    private static void OnKey(InputEvent input)
    {
        if (input is { Kind: InputKind.KeyDown, Key: "F1", IsRepeat: false } && App.HasSingleton && App.Instance.IsPlaying) SettingHub.I.UI.OpenDebugPopup();
    }
}
