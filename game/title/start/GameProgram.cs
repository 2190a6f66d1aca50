using Services;

namespace Wendmoor.Fablewick;

/// <summary>How every host starts the game: in a window, or without one.</summary>
public static class GameProgram
{
    /// <summary>What the embedded server offers.</summary>
    public static string ServerFolder => Path.Combine(Content.Root, "server");

    /// <summary>What the server writes in.</summary>
    private static string LanguageCode => Localization.Language == DeviceLanguage.Korean ? "ko" : "en";

    /// <summary>Makes the services and the first scene. The host steps the world, and disposes the services when it has ended.</summary>
    /// <param name="steppedFrom">For runs without a window: the server's clock starts here and moves with the frames.</param>
    /// <param name="seed">Makes the server's draws repeat.</param>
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
