namespace Stellan.DataBind;

/// <summary>Which messages of the data binding reach the log.</summary>
public sealed class DataBindSettings : AbstractSingletonAsset<DataBindSettings>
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

    /// <summary>The kinds of messages that are written.</summary>
    [Authored]
    public Console consoleLevel = Console.None;

    /// <summary>The colour of the tag before each message.</summary>
    [Authored]
    public Colour consoleTagColor = Colour.White;

    public override string ID => Id;
}
