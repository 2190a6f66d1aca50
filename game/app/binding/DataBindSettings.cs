namespace Stellan.DataBind;

/// <summary>Settings of the data binding's log.</summary>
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

    /// <summary>The kinds of messages that are logged.</summary>
    [Authored]
    public Console consoleLevel = Console.None;

    /// <summary>Colour of the tag in front of each message.</summary>
    [Authored]
    public Colour consoleTagColor = Colour.White;

    public override string ID => Id;
}
