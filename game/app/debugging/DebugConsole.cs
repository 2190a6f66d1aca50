using System.ComponentModel;

namespace Wendmoor.Fablewick;

/// <summary>
/// The developers' console, whose page opens with F1 during play. The released game never initialises it. The page shows each property with
/// a category as a field or switch, and each method with a category as a button.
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

    /// <summary>Objects whose members are shown as options.</summary>
    public static IReadOnlyList<INotifyPropertyChanged> OptionContainers => Containers;

    public static void Initialize()
    {
        IsInitialized = true;
        Keyboard.Shortcut -= OnKey;
        Keyboard.Shortcut += OnKey;
    }

    /// <summary>Adds the options of an object. They are updated when the object reports a change.</summary>
    public static void AddOptionContainer(INotifyPropertyChanged container) => Containers.Add(container);

    private static void OnKey(InputEvent input)
    {
        if (input is { Kind: InputKind.KeyDown, Key: "F1", IsRepeat: false } && App.HasSingleton && App.Instance.IsPlaying) SettingHub.I.UI.OpenDebugPopup();
    }
}
