namespace Stellan.Server;

/// <summary>Settings for log messages about the server.</summary>
public sealed class BackendSettings : AbstractSingletonAsset<BackendSettings>
{
    [Flags]
    public enum Console
    {
        None = 0,
        Log = 2,
        Warning = 4,
        Assert = 8,
        Error = 16,
        Exception = 32,
    }

    /// <summary>Whether messages for developers are written.</summary>
    [Authored] public bool showDebug;

    /// <summary>Kinds of messages that are written.</summary>
    [Authored] public Console consoleLevel = Console.None;

    /// <summary>Colour of the tag before each message.</summary>
    [Authored] public Colour consoleTagColor = Colour.White;

    /// <summary>Name of the game on the server.</summary>
    [Authored] public string titleKey = "";

    /// <summary>Messages about log entries that the server doesn't accept.</summary>
    [Authored] public BackendGameLogSettings gameLog = new();

    public override string ID => Id;
}

public sealed class BackendGameLogSettings
{
    /// <summary>Message if a key contains characters that aren't allowed.</summary>
    [Authored] public string insertLogV2MethodNotAllowedParameterException = "";

    /// <summary>Message if the entry or its type is empty.</summary>
    [Authored] public string insertLogV2BadParameterException = "";

    /// <summary>Message if the entry is too large.</summary>
    [Authored] public string insertLogV2PreconditionRequired = "";

    /// <summary>Message for any other error.</summary>
    [Authored] public string insertLogV2UnknownException = "";
}
