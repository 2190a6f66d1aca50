namespace Stellan.Beta;

/// <summary>
/// All authored settings of the application layer. Each feature declares its group of settings beside the group's class. Settings are never
/// changed at run time.
/// </summary>
public sealed partial class SettingHub : AbstractAsset
{
    private static SettingHub? _instance;
    private static bool _isLoading;

    static SettingHub() => World.Resetting += static () => (_instance, _essential, _isLoading) = (null, null, false);

    public static bool HasInstance => _instance != null;

    public static SettingHub I
    {
        get
        {
            if (_instance != null) return _instance;
            _instance = Content.Get<SettingHub>(nameof(SettingHub));
            Log.Info("Singleton Created: " + nameof(SettingHub));
            return _instance;
        }
    }

    public override string ID => nameof(SettingHub);

    /// <summary>Loads the settings in the background, once. Callers wait for <see cref="HasInstance"/>.</summary>
    public static void LoadAsync(Component host)
    {
        if (_isLoading || HasInstance) return;
        _isLoading = true;
        host.StartRoutine(Load());
    }

    private static IEnumerator<Wait?> Load()
    {
        var load = Content.LoadLater<SettingHub>(nameof(SettingHub));
        yield return load;
        if (HasInstance) Log.Warning("SettingHub already loaded");
        else _instance = load.Value;
        _isLoading = false;
    }
}
