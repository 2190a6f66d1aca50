namespace Services;

/// <summary>Messages that reach the player while the game is closed.</summary>
public interface IPushMessages
{
    /// <summary>Whether the system lets the game show notifications.</summary>
    bool IsPermitted(string permission);

    /// <summary>Asks the player; the answer shows in <see cref="IsPermitted"/>.</summary>
    void RequestPermission(string permission);

    /// <summary>This device's token, or null when there is none. It must not be logged.</summary>
    void RequestToken(Action<string?> onDone);
}
