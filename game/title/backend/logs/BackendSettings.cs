namespace Stellan.Server;

/// <summary>What of the talk with the server reaches the log.</summary>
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

    /// <summary>Lets what is meant for developers through.</summary>
    [Authored] public bool showDebug;

    /// <summary>The kinds of messages that are written.</summary>
    [Authored] public Console consoleLevel = Console.None;

    /// <summary>The colour of the tag before each message.</summary>
    [Authored] public Colour consoleTagColor = Colour.White;

    /// <summary>Names the title on the server.</summary>
    [Authored] public string titleKey = "";

    /// <summary>What is said when a log entry does not reach the server.</summary>
    [Authored] public BackendGameLogSettings gameLog = new();

    public override string ID => Id;
}

public sealed class BackendGameLogSettings
{
    /// <summary>A key holds characters that are not allowed.</summary>
    [Authored] public string insertLogV2MethodNotAllowedParameterException = "";

    /// <summary>The entry or its type is empty.</summary>
    [Authored] public string insertLogV2BadParameterException = "";

    /// <summary>The entry is too large.</summary>
    [Authored] public string insertLogV2PreconditionRequired = "";

    /// <summary>Anything else.</summary>
    [Authored] public string insertLogV2UnknownException = "";
}
