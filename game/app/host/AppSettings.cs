namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public AppSettings App = new();
}

/// <summary>How the program as a whole runs.</summary>
public sealed class AppSettings : AbstractAsset
{
    public enum ServerStateType
    {
        Development = 0,
        Validation = 1,
        Preparation = 2,
        Production = 3,
    }

    /// <summary>The stores that a build can be made for.</summary>
    public enum AndroidSubPlatformNames
    {
        PlayGamesPlatform = 0,
        OneStore = 1,
    }

    /// <summary>What this build is for.</summary>
    [Authored] public Environments environment = Environments.Production;

    /// <summary>Builds for it run also while the server is off.</summary>
    [Authored] public Environments offlineEnvironment = Environments.Development;

    /// <summary>The store that this build is for.</summary>
    [Authored] public AndroidSubPlatformNames androidSubPlatformName;

    /// <summary>Takes the server's state from the title data.</summary>
    [Authored] public bool useServerState = true;

    /// <summary>The title data's key of the server's state.</summary>
    [Authored] public string serverStateKey = "ServerState";

    /// <summary>The server's state where the title data does not tell.</summary>
    [Authored] public ServerStateType serverState = ServerStateType.Production;

    /// <summary>Objects that are there once and last as long as the program.</summary>
    [Authored] public SceneObject[] persistantGameObjects = [];

    /// <summary>Templates by their paths, made when the service host is ready.</summary>
    [Authored] public string[] gameObjectPaths = [];

    /// <summary>The voice of labels whose language has none of its own.</summary>
    [Authored] public Font defaultFontAssets = Font.Body;

    /// <summary>The voice of labels by language.</summary>
    [Authored] public Dictionary<DeviceLanguage, Font> fontAssets = [];

    /// <summary>Text keys of the question before the game ends.</summary>
    [Authored, TextKey] public string exitTitleKey = "", exitMessageKey = "";

    /// <summary>Text keys of the alert while the server is prepared.</summary>
    [Authored, TextKey] public string preparationTitleKey = "", preparationMessageKey = "", preparationInformationKey = "";

    /// <summary>Text keys of the alert when the server sends the player away.</summary>
    [Authored, TextKey] public string kickTitleKey = "", kickMessageKey = "";

    public override string ID => nameof(AppSettings);

    public Environments Environment => environment;

    public Environments OfflineEnvironment => offlineEnvironment;

    public AndroidSubPlatformNames AndroidSubPlatformName => androidSubPlatformName;

    public bool UseServerState => useServerState;

    public string ServerStateKey => serverStateKey;

    public ServerStateType ServerState => serverState;

    public Font GetFont(DeviceLanguage language) => fontAssets.GetValueOrDefault(language) ?? defaultFontAssets;
}
