namespace Tests.Game.Data;

/// <summary>Base of tests that look at what a change tells, and in which order.</summary>
public abstract class MessageTest : PlaygroundTest
{
    /// <summary>The noted messages so far.</summary>
    protected List<object> Told { get; } = [];

    /// <summary>Adds all messages of a kind from now on.</summary>
    protected void Note<T>() where T : struct => PingSystem.Listen<T>(this, message =>
    {
        Told.Add(message);
        return false;
    });
}
