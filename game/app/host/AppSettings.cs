namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public AppSettings App = new();
}

/// <summary>General settings of the program.</summary>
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

    /// <summary>The environment for which the game was built.</summary>
    [Authored] public Environments environment = Environments.Production;

    /// <summary>The environment whose builds also run while the server is off.</summary>
    [Authored] public Environments offlineEnvironment = Environments.Development;

    /// <summary>The store for which the game was built.</summary>
    [Authored] public AndroidSubPlatformNames androidSubPlatformName;

    /// <summary>Whether the server's state is read from the title data.</summary>
    [Authored] public bool useServerState = true;

    /// <summary>Title-data key of the server's state.</summary>
    [Authored] public string serverStateKey = "ServerState";

    /// <summary>The server's state if it isn't in the title data.</summary>
    [Authored] public ServerStateType serverState = ServerStateType.Production;

    /// <summary>Templates of objects that exist once and as long as the program runs.</summary>
    [Authored] public SceneObject[] persistantGameObjects = [];

    /// <summary>Paths of templates that are created after all modules have been initialised.</summary>
    [Authored] public string[] gameObjectPaths = [];

    /// <summary>Default font of labels.</summary>
    [Authored] public Font defaultFontAssets = Font.Body;

    /// <summary>Fonts of labels by language.</summary>
    [Authored] public Dictionary<DeviceLanguage, Font> fontAssets = [];

    /// <summary>Text keys of the question before the game ends.</summary>
    [Authored, TextKey] public string exitTitleKey = "", exitMessageKey = "";

    /// <summary>Text keys of the alert that the server is being prepared.</summary>
    [Authored, TextKey] public string preparationTitleKey = "", preparationMessageKey = "", preparationInformationKey = "";

    /// <summary>Text keys of the alert that the server has ended the player's session.</summary>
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
