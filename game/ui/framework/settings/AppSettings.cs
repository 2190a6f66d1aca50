using Corvane.EngineTools.LocalizationSystem;
using Engine;

namespace Stellan.Beta;

public enum Environments
{
    Development = 0,
    Production = 1,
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

    /// <summary>Takes the server's state from the title data.</summary>
    [Authored] public bool useServerState = true;

    /// <summary>The title data's key of the server's state.</summary>
    [Authored] public string serverStateKey = "ServerState";

    /// <summary>The server's state where the title data does not tell.</summary>
    [Authored] public ServerStateType serverState = ServerStateType.Production;

    /// <summary>Text key of the title while the server is prepared.</summary>
    [Authored, TextKey] public string preparationTitleKey = "";

    /// <summary>Text key of the body while the server is prepared.</summary>
    [Authored, TextKey] public string preparationMessageKey = "";

    /// <summary>What this build is for.</summary>
    [Authored] public Environments environment = Environments.Production;

    /// <summary>Builds for it run also while the server is off.</summary>
    [Authored] public Environments offlineEnvironment = Environments.Development;

    public override string ID => Id;
}
