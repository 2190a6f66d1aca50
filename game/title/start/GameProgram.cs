using Services;

namespace Wendmoor.Fablewick;

/// <summary>Starts the game, with or without a window.</summary>
public static class GameProgram
{
    /// <summary>Folder with the embedded server's content.</summary>
    public static string ServerFolder => Path.Combine(Content.Root, "server");

    /// <summary>Code of the language in which the server writes.</summary>
    private static string LanguageCode => Localization.Language == DeviceLanguage.Korean ? "ko" : "en";

    /// <summary>Creates the services and the first scene. The host updates the world, and disposes of the services at the end.</summary>
    /// <param name="steppedFrom">Start of the server's clock for runs without a window. The clock then moves with the frames.</param>
    /// <param name="seed">Seed that makes the server's draws repeatable.</param>
    public static EmbeddedServices Begin(DateTimeOffset? steppedFrom = null, int? seed = null)
    {
        var services = new EmbeddedServices(new EmbeddedServicesOptions
        {
            DataFolder = Application.DataFolder,
            ContentFolder = ServerFolder,
            Language = LanguageCode,
            SteppedFrom = steppedFrom,
            Seed = seed,
            Log = Log.Warning,
        });
        GameServices.Current = services;
        Localization.OnLanguageChanged += () => services.Backend.Account.Language = LanguageCode;
        Screen.Ground = Palette.Find("Teal");
        GameScenes.Open(GameScenes.Splash);
        DebugOptions.Register();
        return services;
    }
}
