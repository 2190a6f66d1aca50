namespace Services;

/// <summary>Messages that reach the player while the game is closed.</summary>
public interface IPushMessages
{
    /// <summary>Returns whether the system lets the game show notifications.</summary>
    bool IsPermitted(string permission);

    /// <summary>Asks the player for permission. <see cref="IsPermitted"/> returns the answer.</summary>
    void RequestPermission(string permission);

    /// <summary>Requests this device's token; null if there is none. The token must not be logged.</summary>
    void RequestToken(Action<string?> onDone);
}
