namespace Tests.Game.Data;

/// <summary>Base of tests that check which messages a change sends, and in which order.</summary>
public abstract class MessageTest : PlaygroundTest
{
    /// <summary>The messages that have been recorded so far.</summary>
    protected List<object> Told { get; } = [];

    /// <summary>Records all messages of this type from now on.</summary>
    protected void Note<T>() where T : struct => PingSystem.Listen<T>(this, message =>
    {
        Told.Add(message);
        return false;
    });
}
