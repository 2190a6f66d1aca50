namespace Services;

/// <summary>Messages that the server sends by itself while the channel is connected. All events are raised in a poll.</summary>
public interface IBackendNotifications
{
    /// <summary>Raised with whether the channel has accepted the player, and the reason as text.</summary>
    event Action<bool, string>? Authorized;

    /// <summary>Raised with the type, title, content and author of a new mail.</summary>
    event Action<PostType, string, string, string>? PostCreated;

    event Action? MessageReceived;

    /// <summary>Raised with the title and content of a new notice.</summary>
    event Action<string, string>? NoticeCreated;

    void Connect(bool reconnect, int delayMilliseconds, int largestDelayMilliseconds, int attempts);
    void Disconnect();
}
